#include "core/text_tables.hpp"
#include "engine/device/options.hpp"
#include "engine/device/store.hpp"
#include "peer/line.hpp"
#include "tests/temporary_folder.hpp"
#include "tests/web/portal.hpp"
#include "web/asset_bundle_manager.hpp"

namespace {

struct AssetBundles : Portal {
    TemporaryFolder folder;
    std::string base = servers.web_url().substr(0, servers.web_url().find("/baseinfo"));
    std::string a = base + "/bundles/a", b = base + "/bundles/b";
    void SetUp() override {
        store().open(folder.path);
        Portal::SetUp();
    }
    void TearDown() override {
        store() = {};
        Portal::TearDown();
    }
    size_t files() const {
        std::error_code none;
        return std::distance(std::filesystem::directory_iterator(folder.path / "bundles", none), {});
    }
};

TEST_F(AssetBundles, AreFetchedOnceForEachVersion) {
    EXPECT_FALSE(AssetBundleManager::CheckAndLoad(a, 3));
    EXPECT_EQ(wait(AssetBundleManager::Load(a, 3)), "");
    EXPECT_EQ(wait(AssetBundleManager::Load(a + "|" + b, 3)), "");
    servers.fault("web down");
    EXPECT_TRUE(AssetBundleManager::CheckAndLoad(a + "|" + b, 3));
    EXPECT_EQ(wait(AssetBundleManager::Load(a, 3)), "");
    EXPECT_FALSE(AssetBundleManager::CheckAndLoad(a, 4));
    servers.fault("well");
    EXPECT_EQ(wait(AssetBundleManager::Load(a, 4)), "");
    EXPECT_EQ(files(), 2u) << "the new version has replaced the old one";
}

TEST_F(AssetBundles, LeaveNothingWhenTheyFailOrAreCancelled) {
    const std::string failed = LTEXTUI::get(LTEXTUIIDX::ASSET_FAILED_DOWNLOAD);
    EXPECT_EQ(wait(AssetBundleManager::Load(base + "/no-such-page", 1)), failed);
    EXPECT_EQ(wait(AssetBundleManager::Load("file:///etc/passwd", 1)), failed);

    servers.fault("web slow 2");
    auto first = AssetBundleManager::Load(a, 1), second = AssetBundleManager::Load(b, 1);
    frame(.1);
    AssetBundleManager::Cancel();
    for (auto &load : {first, second})
        EXPECT_EQ(wait(load), LTEXTUI::get(LTEXTUIIDX::ASSET_CANCELED_DOWNLOAD));
    EXPECT_EQ(wait(AssetBundleManager::Load(a, 1)), "") << "a cancel is over with the loads that it ended";
    wait([&] { return files() == 1; });
}

TEST_F(AssetBundles, MayTakeAsLongAsTheyArrive) {
    static constexpr int pause = 25; // seconds
    struct Pieces : peer::Talk {
        explicit Pieces(peer::Line &line) : line(line) {}
        size_t take(std::string_view question) override {
            line.send("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\n");
            for (int piece = 0; piece < 4; piece++) {
                line.delay(piece * pause);
                line.send("x");
            }
            return question.size();
        }
        peer::Line &line;
    };
    peer::Ports ports;
    const int port = ports.listen(0, [](peer::Line &line) { return std::make_unique<Pieces>(line); });
    const auto load = AssetBundleManager::Load("http://127.0.0.1:" + std::to_string(port), 1);
    double arrived = 0;
    wait([&] {
        ports.poll(stage.now, .001);
        if (const double now = AssetBundleManager::progress(); now > arrived) {
            arrived = now;
            frame(pause);
        }
        return load.ready();
    });
    EXPECT_EQ(load.value(), "");
}

TEST_F(AssetBundles, CountForThisRunWhereTheyCannotBeKept) {
    std::ofstream(folder.path / "bundles") << "no folder";
    EXPECT_EQ(wait(AssetBundleManager::Load(a, 1)), "");
    EXPECT_TRUE(AssetBundleManager::CheckAndLoad(a, 1));
    EXPECT_FALSE(AssetBundleManager::CheckAndLoad(b, 1));
}

TEST_F(AssetBundles, FollowADevelopersSettings) {
    const auto with = [](const char *name, const std::string &value, auto step) {
        const std::string before = setting(name);
        set_setting(name, value);
        step();
        set_setting(name, before);
    };
    const auto load_a = [&] { EXPECT_EQ(wait(AssetBundleManager::Load(a, 1)), ""); };
    with("nothing_load", "yes", load_a);
    std::ofstream(folder.path / "mine") << "data";
    with("test_bundles", "other=none|bundles/a=" + (folder.path / "mine").string(), load_a);
    EXPECT_EQ(files(), 0u);

    load_a();
    store().set("kept", 1);
    with("clear_settings", "yes", AssetBundleManager::Start);
    EXPECT_FALSE(store().has("kept"));
    EXPECT_EQ(files(), 1u);
    with("clear_bundles", "yes", AssetBundleManager::Start);
    EXPECT_EQ(files(), 0u);
}

} // namespace
