#include "core/build_variant.hpp"
#include "core/global_infos.hpp"
#include "engine/device/options.hpp"
#include <nlohmann/json.hpp>

void BuildApplier::Apply(const std::vector<std::string> &launcher) {
    using Infos = cGlobalInfos;
    Infos::SetBuildInfo(setting("version"), setting("game_code"), setting("debug_code"));
    Infos::_g_strClientCode = setting("client_code");
    Infos::_g_strPartnerID = setting("partner_id");
    Infos::_g_strWebServerSetURL = setting("server");
    Infos::SetPlatform(setting("platform"));
    autoSet = Infos::IsPlatformPC() && launcher.size() >= 3;
    id = autoSet ? launcher[1] : "";
    password = autoSet ? launcher[2] : "";
}

// ---- offered, but nothing calls them

int PluginInfoItem::FindMyBundle(std::string_view google_services) const {
    auto file = nlohmann::json::parse(google_services, nullptr, false);
    if (file.is_discarded())
        throw std::runtime_error("json파일을 찾지 못했습니다.");
    const nlohmann::json::json_pointer name("/client_info/android_client_info/package_name");
    auto clients = file.value("client", nlohmann::json::array());
    for (size_t i = 0; i < clients.size(); ++i)
        if (clients[i].value(name, "").find(package) != std::string::npos)
            return int(i);
    throw std::runtime_error("json 파일안에 " + package + " 가 없습니다.");
}

std::vector<std::string> SceneCollection::OptionBundles() const {
    auto all = mainBundle;
    all.insert(all.end(), gameBundles.begin(), gameBundles.end());
    return all;
}
