#include "web/asset_bundle_manager.hpp"
#include "core/text_tables.hpp"
#include "engine/basics/hex.hpp"
#include "engine/device/options.hpp"
#include "engine/device/store.hpp"
#include "engine/scene/stage.hpp"
#include "web/reply.hpp"
#include <openssl/evp.h>
#include <set>

namespace fs = std::filesystem;

constexpr size_t largest_bundle = 512 << 20;

static std::string name_of(const std::string &address) {
    std::string digest(32, '\0');
    EVP_Digest(address.data(), address.size(), reinterpret_cast<unsigned char *>(digest.data()), nullptr, EVP_sha256(),
               nullptr);
    return hex_of(digest);
}
static fs::path folder() { return store().folder() / "bundles"; }
static fs::path file_of(const std::string &address, int version) {
    return folder() / (name_of(address) + "-" + std::to_string(version));
}

static void remove_other_versions(const std::string &address, int version) {
    std::error_code missing;
    for (auto &entry : fs::directory_iterator(folder(), missing))
        if (entry.path().filename().string().starts_with(name_of(address)) && entry.path() != file_of(address, version))
            fs::remove(entry.path(), missing);
}

static const std::string local = "file:///";

void AssetBundleManager::Start() {
    std::error_code missing;
    if (setting("clear_bundles", false))
        fs::remove_all(folder(), missing);
    if (setting("clear_settings", false))
        store().clear();
}

std::string AssetBundleManager::DebugPath(const std::string &path) {
    for (const std::string &entry : fields(setting("test_bundles")))
        if (const Reply test = fields(entry, '='); test.size() == 2 && path.find(test[0]) != path.npos)
            return local + test[1];
    return path;
}

static std::set<fs::path> arrived; // in this run: they count also where the disk has no room for them

// A server's own address never counts as a file of this machine.
static bool is_here(const std::string &address, int version) {
    const std::string test = AssetBundleManager::DebugPath(address);
    std::error_code unreadable;
    const fs::path file = test == address ? file_of(address, version) : fs::path(test.substr(local.size()));
    return arrived.contains(file) || fs::exists(file, unreadable);
}

bool AssetBundleManager::CheckAndLoad(const std::string &path, int version) {
    return std::ranges::all_of(fields(path), [&](auto &address) { return is_here(address, version); });
}

Result<std::string> AssetBundleManager::Load(const std::string &path, int version) {
    if (!Instance)
        stage().survivors().add("asset-bundles").add_component<AssetBundleManager>();
    Result<std::string> result;
    Instance->start(Instance->LoadAsset(path, version, result, Instance->cancels));
    return result;
}

double AssetBundleManager::progress() { return Instance && Instance->loading ? Instance->m_current.progress() : 0; }

void AssetBundleManager::Cancel() {
    if (Instance)
        Instance->cancels++;
}

Routine AssetBundleManager::LoadAsset(std::string path, int version, Result<std::string> result, int before) {
    using enum LTEXTUIIDX;
    while (loading)
        co_await next_frame();
    loading = true;
    std::string why;
    for (const std::string &address : fields(path)) {
        if (setting("nothing_load", false) || CheckAndLoad(address, version))
            continue;
        m_current = get(
            {.url = DebugPath(address), .seconds = 0, .most_bytes = largest_bundle, .file = file_of(address, version)});
        co_await until([this, before] { return m_current.ready() || cancels != before; });
        if (cancels != before)
            m_current.cancel();
        if (cancels != before || !m_current.value().good) {
            why = LTEXTUI::get(cancels != before ? ASSET_CANCELED_DOWNLOAD : ASSET_FAILED_DOWNLOAD);
            break;
        }
        arrived.insert(file_of(address, version));
        remove_other_versions(address, version);
    }
    loading = false;
    result.set(why);
}
