#include "tests/web/portal.hpp"
#include "web/avt_downloader.hpp"
#include "web/picture_manager.hpp"

namespace {

struct WithWindow {
    Window window{{.w = 64, .h = 36, .headless = true}};
};
struct Photos : WithWindow, Portal {
    Photos() : Portal(&window) { stage.unseen = true; }
    void TearDown() override {
        for (auto *name : {"man-1.png", "man-2.png", "woman-1.png"})
            cAvtDownloader::ReSet(name);
        Portal::TearDown();
    }
    Picture widget() {
        Object &o = stage.scene().add();
        o.look = std::make_unique<PictureLook>();
        return &o;
    }
    static TextureP photo(const char *name) { return cPictureManager::TexListFind(name, false); }
    TextureP portrait(const char *sprite) { return stage.atlases->find(sprite)->page->texture(); }
    static bool fetching() { return http().running() > 0; }
};

TEST_F(Photos, LandWhereTheyWereLastAskedFor) {
    Picture row = widget(), dead = widget(), other = widget();
    servers.fault("web slow 2");
    cAvtDownloader::reqTexture(row, {"man-1.png"});
    cAvtDownloader::reqTexture(dead, {"man-1.png"});
    frame();
    servers.fault("web well");
    cAvtDownloader::reqTexture(row, {"man-2.png"});
    cAvtDownloader::reqTexture(other, {"man-2.png"});
    dead->destroy();
    wait([&] { return row.texture() && photo("man-1.png"); });
    EXPECT_EQ(row.texture(), photo("man-2.png"));
    EXPECT_EQ(other.texture(), photo("man-2.png"));
    stage.frame(.5);
    cAvtDownloader::reqTexture(row, {"man-2.png"});
    EXPECT_EQ(row.alpha(), 1) << "shown already: it does not fade in again";

    cAvtDownloader::reqTexture(row, {"man-1.png"});
    EXPECT_EQ(row.texture(), photo("man-1.png")) << "at once: it is in memory";
}

TEST_F(Photos, OneDownloadServesAllAndTenRunAtOnce) {
    std::vector<Picture> rows;
    for (int i = 0; i < 40; i++) {
        rows.push_back(widget());
        cAvtDownloader::reqTexture(rows.back(), {i < 20 ? "woman-1.png" : "no-photo-" + std::to_string(i), 1});
    }
    stage.frame(0);
    EXPECT_EQ(http().running(), 10);
    wait([&] { return std::ranges::all_of(rows, [](auto &row) { return row.texture() != nullptr; }); });
    EXPECT_EQ(rows[19].texture(), photo("woman-1.png"));
    EXPECT_EQ(rows[39].texture(), portrait("portrait-woman"));
}

TEST_F(Photos, WhoHasNoneLooksLikeAManOrAWoman) {
    Picture man = widget(), icon = widget(), again = widget();
    servers.fault("web down");
    cAvtDownloader::reqTexture(man, {"man-1.png", 0});
    cAvtDownloader::reqTexture(icon, {"man-2.png", 9});
    wait([&] { return man.texture() && !fetching(); });
    EXPECT_EQ(man.texture(), portrait("portrait-man"));
    EXPECT_FALSE(icon.texture());
    servers.fault("well");
    cAvtDownloader::reqTexture(again, {"man-1.png", 0});
    EXPECT_TRUE(again.texture()) << "not asked again so soon";
    stage.frame(61);
    cAvtDownloader::reqTexture(again, {"man-1.png", 0});
    wait([&] { return photo("man-1.png") != nullptr; });
    EXPECT_EQ(again.texture(), photo("man-1.png"));
}

TEST_F(Photos, ARefreshGoesItsOwnWay) {
    Picture old = widget(), fresh = widget();
    servers.fault("web down");
    cAvtDownloader::reqTexture(old, {"man-1.png"});
    wait([&] { return old.texture() && !fetching(); });
    servers.fault("well");
    cAvtDownloader::reqTexture(fresh, {.m_strPhotoName = "man-1.png", .m_bRefresh = true});
    wait([&] { return fresh.texture() != nullptr; });
    EXPECT_NE(fresh.texture(), portrait("portrait-man")) << "it does not wait out the pause after a failure";

    servers.fault("web slow 2");
    cAvtDownloader::reqTexture(old, {"man-2.png"});
    frame();
    cAvtDownloader::ReSet("man-2.png");
    cAvtDownloader::reqTexture(fresh, {"man-2.png"});
    wait([&] { return old.texture() && fresh.texture(); });
    EXPECT_EQ(photo("man-2.png"), fresh.texture());
    EXPECT_NE(old.texture(), fresh.texture()) << "what was on its way when the photo changed is not used again";
}

} // namespace
