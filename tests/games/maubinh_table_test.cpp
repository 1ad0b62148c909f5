#include "engine/scene/real_time.hpp"
#include "games/common/social/panel_chat.hpp"
#include "games/maubinh/game_main.hpp"
#include "tests/games/read_cards.hpp"
#include "tests/games/sample_table.hpp"
#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using enum GAME_STEP_05;
using Hand = std::vector<int>;

// Mau Binh's own scene with four players, of whom I am serial 0. My cards lie in order, and there are ten seconds left.
struct MauBinhTable : SampleTable {
    const Hand dealt = read_cards("Ah Jh 9h 6h 3h Tc 9d 8s 7c 6d Ks Kd 4c");
    const std::string submit = "round/arrange/controls/submit";

    MauBinhTable() {
        std::filesystem::copy(source_assets("layouts/maubinh/Game05.xml"), folder.path,
                              std::filesystem::copy_options::overwrite_existing);
        enter(0);
        say(R_05_CHAIRSTATE{{chair(0, "Minh"), chair(1, "Lan"), chair(2, "Huy"), chair(3, "Mai")}});
        deal();
    }
    void deal() {
        R_05_DIVIDE message{int(IS_DIVIDE)};
        for (int serial = 0; serial < 4; serial++)
            message.lUSERS.push_back({.stUSER = {serial}});
        say(message);
        say(R_05_MODSTART{int(IS_MAKE), 10'000, to_wire(dealt)});
        pass(.5);
    }

    Object &card(int slot, int place = 0) {
        return *stage.find(fmt::format("seats/{}/round/hand/cards/{}", place, slot));
    }
    Vec2 at(int slot) { return card(slot).canvas_position(); }
    void pointer(InputEvent::Kind kind, Vec2 where) {
        stage.input({kind, where});
        pass(.02);
    }
    void hold_over(int slot, int other) {
        const Vec2 to = at(other);
        pointer(InputEvent::press, at(slot));
        pointer(InputEvent::move, to);
    }
    void let_go() { pointer(InputEvent::release, ::pointer().at); }
    Hand exchanged(int slot, int other) const {
        Hand hand = dealt;
        std::swap(hand[size_t(slot)], hand[size_t(other)]);
        return hand;
    }
    Hand faces() {
        Hand hand;
        for (int slot = 0; slot < slot_count; slot++)
            hand.push_back(std::stoi(Sprite(card(slot).find("body/face")).sprite().substr(sizeof "card")));
        return hand;
    }
    std::vector<Hand> sent() {
        settle(SubGameSocket);
        std::vector<Hand> hands;
        const auto take = [&](const List<st05_BCARD> &cards) {
            std::ranges::transform(cards, std::back_inserter(hands.emplace_back()),
                                   [](const st05_BCARD &one) { return card_from(one); });
        };
        for (const auto &packet : std::exchange(heard, {}))
            if (packet.iProtocol == S_05_SETJOKBO::ID)
                take(read<S_05_SETJOKBO>(packet.body).lCARDS);
            else if (packet.iProtocol == S_05_CARDINFO::ID)
                take(read<S_05_CARDINFO>(packet.body).lCARD);
        return hands;
    }
    void all_win_at_once() {
        R_05_RESULTPART message{.nSTEP = int(IS_MAUBINH), .nMAUBINH = 1};
        for (int serial = 0; serial < 4; serial++) {
            const st05_RESULT_PART own{.stUSER = {serial}, .nJOKBO = 13, .nMULTI = 6, .nMAUBINH = 1};
            message.lCARDS.push_back({.stUSER = {serial}, .lCARDS = to_wire(dealt)});
            message.lWINLOSE.push_back(st05_RESULT_PARTINFO{.stUSER = {serial}, .nMAUBINH = 1, .lWINLOSE = {own}});
        }
        say(message);
    }
};

TEST_F(MauBinhTable, ACardThatIsStillHeldAtTheEndIsReportedAtItsPlace) {
    for (const bool first_game : {true, false}) { // later the client leaves the end of the time to the server
        hold_over(0, 12);
        stand_still(first_game ? 11 : 0);
        pass(.02);
        say(R_05_GAMESTEP{int(IS_CARDINFO)});
        let_go();
        pass(.5);
        EXPECT_THAT(sent(), ElementsAre(dealt));
        EXPECT_EQ(faces(), dealt);
        EXPECT_EQ(at(0).y, at(1).y);
        all_win_at_once();
        deal();
    }
}

TEST_F(MauBinhTable, AnExchangeThatIsUnderWayAtTheEndCounts) {
    hold_over(0, 12);
    let_go();
    say(R_05_GAMESTEP{int(IS_CARDINFO)});
    EXPECT_THAT(sent(), ElementsAre(exchanged(0, 12)));
    EXPECT_EQ(faces(), exchanged(0, 12));
}

TEST_F(MauBinhTable, AFingerThatSlipsALittleHasTapped) {
    for (const int slot : {1, 2}) {
        pointer(InputEvent::press, at(slot));
        pointer(InputEvent::move, at(slot) + Vec2{12, 9});
        let_go();
    }
    EXPECT_EQ(faces(), exchanged(1, 2));
}

TEST_F(MauBinhTable, TheClickThatBringsTheWindowBackKeepsItsCard) {
    hold_over(3, 4);
    stage.focused(false);
    pass(.2);
    EXPECT_LT(at(3).x, at(4).x - 100) << "the held card has gone back";
    stage.focused(true);
    pointer(InputEvent::release, {600, 0});
    tap(at(1));
    pass(1.2);
    tap(at(2));
    EXPECT_EQ(faces(), exchanged(1, 2));
}

TEST_F(MauBinhTable, CardsThatTheServerDoesNotConfirmCanBeHandedInAgain) {
    tap(submit);
    tap(submit);
    hold_over(1, 2);
    let_go();
    EXPECT_THAT(sent(), ElementsAre(dealt));
    EXPECT_EQ(faces(), dealt);
    pass(3.1);
    hold_over(1, 2);
    let_go();
    pass(.4);
    tap(submit);
    EXPECT_THAT(sent(), ElementsAre(exchanged(1, 2)));
}

TEST_F(MauBinhTable, TheChatMakesRoomForTheResults) {
    Panel_Chat::Instance->Show(true);
    say(R_05_GAMESTEP{int(IS_CARDINFO)});
    pass(.5);
    EXPECT_FALSE(Panel_Chat::Instance->IsOpen());
}

TEST_F(MauBinhTable, NoBannerLiesOnACardAtAnEarlyResult) {
    all_win_at_once();
    R_05_RESULT result{int(IS_RESULT_TOTAL)};
    for (int serial = 0; serial < 4; serial++) {
        EXPECT_TRUE(shown(fmt::format("seats/{}/round/instant", serial)));
        result.lUSER.push_back({.stUSER = {serial}});
    }
    say(result);
    pass(.7);
    for (int place = 0; place < 4; place++) {
        const Object &banner = *stage.find(fmt::format("seats/{}/round/instant/silk", place));
        for (int slot = 0; slot < slot_count; slot++)
            EXPECT_FALSE(banner.rect().contains(banner.to_canvas().inverse()(card(slot, place).canvas_position())))
                << place << " " << slot;
    }
}

TEST_F(MauBinhTable, AProfileShowsTheGoldInFull) {
    say(R_05_USERINFO{.stUSER = {1, "Lan"}, .stMONEY = Money::of(1'234'567)});
    EXPECT_EQ(text("table/social/profile/frame/gold"), "1,234,567");
}

TEST_F(MauBinhTable, FreeChairsCanBeHiddenButForTheLast) {
    say(R_05_CHAIRSTATE{{chair(0, "Minh"), chair(1, ""), chair(2, ""), chair(3, "")}});
    ASSERT_TRUE(shown("seats/1/body/free"));
    game_05().SitBtnOff();
    EXPECT_FALSE(shown("seats/1/body/free") || shown("seats/2/body/free"));
    EXPECT_TRUE(shown("seats/3/body/free"));
}

} // namespace
