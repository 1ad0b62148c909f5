#include "engine/basics/log.hpp"
#include "tests/games/common/sample_table.hpp"

namespace {

// The games' own scenes.
struct EveryTable : SampleTable {
    EveryTable() {
        std::filesystem::copy(source_assets("layouts/maubinh/Game05.xml"), folder.path,
                              std::filesystem::copy_options::overwrite_existing);
    }

    template <int F> void sit_down() {
        enter(R_INTOROOMOK<F>{.nMAXUSER = bets<F> ? 5 : 2});
        say(R_CHAIRSTATE<F>{{chair(0, "Minh"), chair(1, "Lan")}});
    }
    void get_up() {
        std::exchange(forget_room, [] {})();
        SubGameSocket.End();
    }

    template <int F> std::string password_after_a_new_one() {
        cGlobalInfos::_g_strLoginPassword = "old";
        sit_down<F>();
        say(R_SESSIONID<F>{"new"});
        get_up();
        return std::exchange(cGlobalInfos::_g_strLoginPassword, "");
    }

    template <int F> std::string sight_after_a_refusal() {
        sit_down<F>();
        say(R_CONNECT_ERROR<F>{});
        pass(1.2);
        EXPECT_FALSE(SubGameSocket.isActive()) << F;
        get_up();
        return shown("table/lost") ? "the panel" : stage.scene_name();
    }

    template <int F> bool offers_the_shop() {
        sit_down<F>();
        say(R_GAMEMESSAGE<F>{.nREQ_GOSHAP = 1});
        pass(.4);
        get_up();
        return shown("table/shop");
    }
};

} // namespace

TEST_F(EveryTable, TakesANewPasswordButTienLenAndSolo) {
    EXPECT_EQ(password_after_a_new_one<1>(), "old");
    EXPECT_EQ(password_after_a_new_one<2>(), "old");
    EXPECT_EQ(password_after_a_new_one<3>(), "new");
    EXPECT_EQ(password_after_a_new_one<4>(), "new");
    EXPECT_EQ(password_after_a_new_one<5>(), "new");
    EXPECT_EQ(password_after_a_new_one<7>(), "new");
}

TEST_F(EveryTable, LeavesOrSaysSoWhenItIsRefused) {
    EXPECT_EQ(sight_after_a_refusal<1>(), "Lobby");
    EXPECT_EQ(sight_after_a_refusal<2>(), "Lobby");
    EXPECT_EQ(sight_after_a_refusal<3>(), "the panel");
    EXPECT_EQ(sight_after_a_refusal<4>(), "the panel");
    EXPECT_EQ(sight_after_a_refusal<5>(), "the panel");
    EXPECT_EQ(sight_after_a_refusal<7>(), "Lobby");
}

TEST_F(EveryTable, LogsOddMessagesByTheNumbersOfItsOwnFamily) {
    sit_down<3>();
    const LogCapture log;
    for (const int id : {R_CHAT<3>::ID, R_LEVELGAGE<3>::ID, 39999, 39999}) {
        server().send(frame(cipher, id, ""));
        pass(.1);
    }
    EXPECT_EQ(log.text(),
              "message 30014 of a server is shorter than its fields\nmessage 39999 of a server is unknown\n");
    get_up();
}

TEST_F(EveryTable, OffersTheShopButMauBinhAndDomino) {
    EXPECT_TRUE(offers_the_shop<1>());
    EXPECT_TRUE(offers_the_shop<2>());
    EXPECT_TRUE(offers_the_shop<3>());
    EXPECT_TRUE(offers_the_shop<4>());
    EXPECT_FALSE(offers_the_shop<5>());
    EXPECT_FALSE(offers_the_shop<7>());
}
