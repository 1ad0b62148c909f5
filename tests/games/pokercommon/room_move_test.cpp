#include "tests/games/holdem/holdem_table.hpp"
#include "ui/loading.hpp"

TEST_F(HoldemTable, TheWallOfAnotherRoomGoesWithTheAnswerANoticeMyTurnOrItsButton) {
    const struct {
        const char *name;
        std::function<void()> comes;
        bool ends = true;
    } cases[] = {
        {"another's turn", [&] { say(R_03_CURRENTTURN{.stUSER = {1}, .nTIME = 15'000}); }, false},
        {"another button", [&] { say(R_03_BUTTONSET{{on(BTN_CHAT)}}); }, false},
        {"my turn", [&] { my_turn(); }},
        {"the button", [&] { say(R_03_BUTTONSET{{on(BTN_ROOM_CHANGE)}}); }},
        {"a notice", [&] { say(R_03_GAMEMESSAGE{.szMSG = "Không được", .nTYPE = 1}); }},
        {"a room on this server", [&] { say(R_03_MOVEOK{}); }},
        {"five seconds", [&] { pass(5); }},
    };
    for (const auto &one : cases) {
        SCOPED_TRACE(one.name);
        say(R_03_PING{});
        say(R_03_CURRENTTURN{.stUSER = {1}});
        pass(5);
        asked();
        stage.scene().get<RoomMove>()->ask();
        pass(.02);
        EXPECT_THAT(asked(), testing::Contains(S_03_REQ_MOVEROOM::ID));
        EXPECT_TRUE(PANEL_Loading::IsLoadingActive());
        one.comes();
        pass(.02);
        EXPECT_EQ(PANEL_Loading::IsLoadingActive(), !one.ends);
    }
}

TEST_F(HoldemTable, InMyTurnNoWallStandsUntilAnotherServerIsOnItsWay) {
    deal();
    my_turn();
    stage.scene().get<RoomMove>()->ask();
    pass(.02);
    EXPECT_FALSE(PANEL_Loading::IsLoadingActive());
    tap(slots + "1");
    EXPECT_THAT(sent(), ElementsAre(Bet{BTN_CALL, 2000}));
    say(R_03_MOVEOK{.nRECONNECT = 1});
    EXPECT_TRUE(PANEL_Loading::IsLoadingActive());
}
