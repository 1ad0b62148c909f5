#include "core/config.hpp"
#include "engine/scene/real_time.hpp"
#include "games/common/show/card.hpp"
#include "games/common/show/number.hpp"
#include "lobbyproto/messages_channel_server.hpp"
#include "lobbyproto/socket_process.hpp"
#include "tests/games/common/sample_table.hpp"
#include <gmock/gmock.h>
#include <random>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct TableFrame : SampleTable {
    void sit_with_two() {
        enter(2);
        say(R_CHAIRSTATE<5>{{chair(0, "Bao"), chair(1, ""), chair(2, "Minh", 2'500'000, -1500), chair(3, "Ha")}});
        pass(.6);
        heard.clear();
    }
    std::string names() { // by place
        std::string all;
        for (int place = 0; place < 4; ++place) {
            const std::string person = "seats/" + std::to_string(place) + "/body/person";
            all += (shown(person) ? text(person + "/plate/name") : "-") + " ";
        }
        return all;
    }
    std::string scene_soon() {
        pass(1.2);
        return stage.scene_name();
    }
    void pick_from_menu(const std::string &entry) {
        tap("hud/menu/toggle");
        pass(.4);
        tap("hud/menu/" + entry);
        pass(.4);
    }
};

struct Counter final : Component {
    int count = 0;
    void add(const Any<R_GAMESTEP> &) { ++count; }
};

} // namespace

TEST_F(TableFrame, HandlesTenMessagesAFrameAndNoneAfterLeaving) {
    enter(0);
    EXPECT_THAT(asked(), ElementsAre(S_GAMESYNC<5>::ID));
    Counter &counter = stage.scene().add().add_component<Counter>();
    table()->on(&counter, &Counter::add);
    send(R_GAMESTEP<1>{}); // of another family
    for (int i = 0; i < 12; i++)
        send(R_GAMESTEP<5>{});
    send(R_MESSAGE<5>{"Hết giờ", 0, 1, 0});
    send(R_GAMESTEP<5>{});
    pass(.02);
    EXPECT_EQ(counter.count, 9);
    pass(.1);
    EXPECT_EQ(counter.count, 12);
    EXPECT_FALSE(SubGameSocket.isActive());
    EXPECT_EQ(scene_soon(), "Lobby");
    EXPECT_EQ(text("dialogs/system-message-box/frame/message"), "Hết giờ") << "it can still be read";
}

TEST_F(TableFrame, ALineThatSendsMeAwayIsReadInTheLobby) {
    const auto leave_with = [&](const auto &notice) {
        sit_with_two();
        say(notice);
        EXPECT_EQ(scene_soon(), "Lobby");
        pass(1.5); // until the scene has opened
        return shown("dialogs/scroll-message/line") ? text("dialogs/scroll-message/line/text") : "";
    };
    EXPECT_EQ(leave_with(R_MESSAGE<5>{.szMSG = "Hết giờ", .nTYPE = 1, .nDISCONNECT = 1}), "Hết giờ");
    EXPECT_EQ(leave_with(R_GAMEMESSAGE<5>{.szMSG = "Hết gold", .nTYPE = 1, .nDISCONNECT = 1}), "Hết gold");
}

TEST_F(TableFrame, OnlyTheAnswerToAPingKeepsTheConnection) {
    sit_with_two();
    pass(8);
    say(R_PING<5>{});
    for (int second = 0; second < 15; second++) {
        say(R_GAMESTEP<5>{});
        pass(.98);
    }
    EXPECT_THAT(asked(), testing::Each(S_PING<5>::ID));
    EXPECT_TRUE(SubGameSocket.isActive());
    pass(.5);
    EXPECT_FALSE(SubGameSocket.isActive());
    pass(.5);
    tap("table/lost/frame/ok");
    pass(.5);
    EXPECT_FALSE(shown("table/lost"));
    EXPECT_EQ(scene_soon(), "Lobby");
}

TEST_F(TableFrame, WhoAsksAgainLeavesAServerThatIgnoresItButNotOneThatAnswers) {
    sit_with_two();
    const auto ask_and_wait = [&](const auto &answer) {
        pick_from_menu("exit");
        say(answer);
        pass(6);
        say(R_PING<5>{});
        return stage.scene_name();
    };
    EXPECT_EQ(ask_and_wait(R_EXITBOOKING<5>{{2, "Minh"}, 1}), "Game05");
    EXPECT_EQ(ask_and_wait(R_GAMEMESSAGE<5>{.szMSG = "Chưa được", .nTYPE = 1}), "Game05");
    pick_from_menu("exit"); // twice in a row is only impatience
    EXPECT_EQ(ask_and_wait(R_EXITBOOKING<5>{{0, "Bao"}, 1}), "Game05");
    pick_from_menu("exit");
    EXPECT_EQ(scene_soon(), "Lobby");
}

TEST_F(TableFrame, OnlyThePauseThatHasJustEndedCounts) {
    sit_with_two();
    const auto pause = [&](double seconds) {
        stage.paused(true);
        stand_still(seconds);
        stage.paused(false);
        pass(.1);
    };
    pause(10);
    pause(10);
    stand_still(60);
    stage.focused(true);
    stage.paused(false);
    EXPECT_TRUE(SubGameSocket.isActive());
    stage.paused(true); // a minimised client goes on
    for (int pings = 0; pings < 4; ++pings) {
        pass(5);
        say(R_PING<5>{});
    }
    stage.paused(false);
    pass(.1);
    EXPECT_TRUE(SubGameSocket.isActive());
    pause(20);
    EXPECT_FALSE(SubGameSocket.isActive());
    EXPECT_TRUE(shown("table/lost"));
}

TEST_F(TableFrame, EveryWayOutEndsConnectionAndDeathMatch) {
    const auto lost = [&] {
        pass(.4);
        tap("table/lost/frame/ok");
    };
    const std::pair<std::function<void()>, const char *> ways[] = {
        {[&] { say(R_EXIT<5>{{2, "Minh"}}); }, "Lobby"},
        {[&] { say(R_EXIT<5>{{99, ""}}); }, "Lobby"},
        {[&] { say(R_OTHERPLAYERLEFT<5>{{2, "Minh"}}); }, "Lobby"},
        {[&] { say(R_GAMEMESSAGE<5>{.nTYPE = 1, .nDISCONNECT = 1}); }, "Lobby"},
        {[&] { say(R_CONNECT_ERROR<5>{}), lost(); }, "Lobby"},
        {[&] { server().drop(), lost(); }, "Lobby"},
        {[&] { say(R_99_CR_EXE_SENDMESSAGE_TEXT01{.nMESSAGEFORM = 1, .nDISCONNECT = 1}), lost(); }, "Lobby"},
        {[&] {
             say(R_99_CR_EXE_SENDMESSAGE_TEXT01{.nOKBTNACTION = 1, .szNEXTSCENE = "Main"});
             pass(.4);
             tap("table/dialogs/system-message-box/frame/ok");
         },
         "Main"},
        {[&] {
             table()->death_match_started = true;
             cGlobalInfos::_g_strBeforeScene = "Main";
             say(R_EXIT<5>{{2, "Minh"}});
         },
         "Main"}};
    for (const auto &way : ways) {
        SCOPED_TRACE(&way - ways);
        sit_with_two();
        cGlobalInfos::_g_bDeathMatch = true;
        way.first();
        EXPECT_EQ(scene_soon(), way.second);
        EXPECT_FALSE(SubGameSocket.isActive());
        EXPECT_FALSE(cGlobalInfos::_g_bDeathMatch);
    }
}

TEST_F(TableFrame, AnotherRoomIsANewSceneOnTheSameConnection) {
    sit_with_two();
    send(R_INTOROOMOK<5>{.nMAXUSER = 4, .nSERIAL = 1});
    send(R_CHAIRSTATE<5>{{chair(0, "Lan"), chair(1, "Minh")}}); // waits for the new scene
    pass(2);
    EXPECT_TRUE(table()->moved_in);
    EXPECT_THAT(asked(), ElementsAre(S_GAMESYNC<5>::ID));
    EXPECT_EQ(names(), "0 - - Lan ");
}

TEST_F(TableFrame, PlayersComeAndGo) {
    sit_with_two();
    EXPECT_EQ(names(), "-1,500 Ha Bao - ");
    EXPECT_EQ(text("seats/0/body/person/plate/money"), "2,500K");
    tap("seats/1/body/person/photo");
    settle(SubGameSocket);
    EXPECT_EQ(read<S_REQ_USERINFO<5>>(heard.at(0).body).szID, "Ha");

    stage.input({InputEvent::press, table()->my_seat()->money_place()});
    pass(.02);
    EXPECT_EQ(names(), "Minh Ha Bao - ");
    stage.input({InputEvent::release, {}});

    say(R_EXITBOOKING<5>{{3, "Ha"}, 1});
    EXPECT_TRUE(shown("seats/1/body/person/booking"));
    table()->seat("Ha")->start_timer(10);
    table()->seat("Ha")->show_money(5, 1, 1);
    send(R_OTHERPLAYERLEFT<5>{{3, "Ha"}});
    send(R_OTHERPLAYERLEFT<5>{{7, "a watcher"}});
    send(R_EXIT<5>{{0, "Bao"}});
    say(R_CHAIRMOD<5>{.nNEXTSTATE = 2, .stFROM = chair(2, ""), .stTO = chair(3, "Lan", 77)});
    pass(3);
    EXPECT_EQ(names(), "-1,500 Lan - - ");
    EXPECT_EQ(text("seats/1/body/person/plate/money"), "77");
    EXPECT_FALSE(shown("seats/1/body/person/booking"));
    EXPECT_FALSE(shown("seats/1/body/person/timer"));
    EXPECT_EQ(table()->seat(0), nullptr);
    EXPECT_EQ(table()->seat(""), nullptr);
}

TEST_F(TableFrame, SittingDownAndStandingUpTurnTheTable) {
    for (const bool by_serials : {false, true}) {
        SampleGame::rules.chairs = {.by_serials = by_serials, .turns_back = !by_serials, .glide = by_serials};
        enter(9);
        say(R_CHAIRSTATE<5>{{chair(0, "Bao"), chair(0, ""), chair(255, ""), chair(3, "Ha")}});
        EXPECT_EQ(names(), "Bao - - Ha ");
        EXPECT_EQ(table()->my_seat(), nullptr);
        say(R_CHAIRMOD<5>{.nNEXTSTATE = 2, .stFROM = chair(9, "Minh"), .stTO = chair(1, "Minh")});
        EXPECT_EQ(names(), "0 - Ha Bao ");
        say(R_CHAIRMOD<5>{.nNEXTSTATE = 2, .stFROM = chair(1, "Minh"), .stTO = chair(2, "Minh")});
        EXPECT_EQ(names(), "0 Ha Bao - ");
        say(R_CHAIRMOD<5>{.nNEXTSTATE = 1, .stFROM = chair(2, "Minh"), .stTO = chair(8, "Minh")});
        say(R_CHAIRMOD<5>{.nNEXTSTATE = 2, .stFROM = chair(7, "Lan"), .stTO = chair(2, "Lan")});
        pass(1.9);
        EXPECT_EQ(names(), by_serials ? "Lan Ha Bao - " : "Bao - Lan Ha ");
        EXPECT_EQ(stage.find("seats/0/body")->position, Vec2{});
        EXPECT_EQ(SampleGame::Instance->settled, 3);
        say(R_OTHERPLAYERLEFT<5>{{8, ""}});
        EXPECT_EQ(scene_soon(), "Lobby");
    }
}

TEST_F(TableFrame, WhoeverGetsMyChairIsNotMe) {
    sit_with_two();
    say(R_CHAIRSTATE<5>{{chair(0, "Bao"), chair(1, ""), chair(2, "Lan"), chair(3, "Ha")}});
    EXPECT_EQ(names(), "Lan Ha Bao - ");
    say(R_OTHERPLAYERLEFT<5>{{2, "Lan"}});
    EXPECT_EQ(scene_soon(), "Game05");
}

TEST_F(TableFrame, ADroppedPlayerKeepsChairAndState) {
    SampleGame::rules.chairs.ignores_drops = true;
    sit_with_two();
    const Chair &ha = *table()->seating.chair(3);
    table()->seating.chair(3)->state = USERSTATE::US_PLAY;
    say(R_CHAIRMOD<5>{.nNEXTSTATE = 4, .stFROM = chair(3, "Ha")});
    EXPECT_TRUE(ha.taken() && ha.playing());
}

TEST_F(TableFrame, SeatsShowTheChairsWhateverTheServerSays) {
    std::minstd_rand luck(7);
    const auto below = [&](int count) { return int(luck() % unsigned(count)); };
    const auto any_chair = [&] {
        st_CHAIR any = chair(below(6), std::array{"", "Minh", "Ha", "Bao"}[size_t(below(4))], below(900));
        any.nSTATE = below(7);
        return any;
    };
    for (const ChairRule rule : {ChairRule{.glide = true}, {.count = 6, .by_serials = true}, {.ignores_drops = true}}) {
        SampleGame::rules.chairs = rule;
        enter(below(6));
        for (int step = 0; step < 500; ++step) {
            if (below(5) == 0)
                say(R_CHAIRSTATE<5>{{any_chair(), any_chair(), any_chair(), any_chair()}});
            else
                say(R_CHAIRMOD<5>{.nNEXTSTATE = below(7), .stFROM = any_chair(), .stTO = any_chair()});
            say(R_PING<5>{});
            for (const Player *player : table()->players) {
                const std::string plate = "seats/" + std::to_string(player->place()) + "/body/person/plate/";
                ASSERT_EQ(text(plate + "name"), player->mine() ? "0" : player->chair().id) << step;
                ASSERT_EQ(text(plate + "money"), player->taken() ? std::to_string(player->chair().money) : "") << step;
            }
            if (table()->seating.sits())
                ASSERT_EQ(table()->my_seat(), table()->players[0]) << step;
        }
    }
}

TEST_F(TableFrame, MenuAndServerButtons) {
    SampleGame::rules.buttons = {.heeded = {{2, "menu/sound"}, {6, "chat"}}, .ignored_under_auto = true};
    sit_with_two();
    tap("hud/menu/exit"); // folded, it lies under the menu's button
    pass(.4);
    tap(Vec2{});
    pass(.4);
    EXPECT_FALSE(shown("hud/menu/back"));
    EXPECT_THAT(asked(), IsEmpty());

    for (const int wanted : {0, 1}) {
        pick_from_menu("sound");
        EXPECT_EQ(Config::getInt(CONFIGIDX::SOUND_EFF), wanted);
    }
    say(R_BUTTONSET<5>{{{2, 3}, {6, 2}, {4, 3, "guide.png"}, {50, 3}}});
    EXPECT_FALSE(shown("hud/menu/sound"));
    EXPECT_TRUE(shown("hud/chat"));
    EXPECT_FALSE(Button(stage.find("hud/chat")).enabled());
    EXPECT_EQ(table()->ui().helpUrl, "guide.png");

    heard.clear();
    tap("hud/auto");
    EXPECT_THAT(asked(), ElementsAre(S_REQ_AUTOSET<5>::ID));
    EXPECT_FALSE(table()->bAuto);
    say(R_AUTOSET<5>{1});
    say(R_BUTTONSET<5>{{{2, 1}}});
    EXPECT_TRUE(shown("hud/auto/ring"));
    EXPECT_FALSE(shown("hud/menu/sound"));
    pick_from_menu("exit");
    EXPECT_THAT(asked(), testing::Contains(S_OUTTOSESSIONROOM<5>::ID));
}

TEST_F(TableFrame, QuestionsOfTheServer) {
    sit_with_two();
    say(R_AFK<5>{1});
    pass(.4);
    tap("table/idle/frame/yes");
    pass(.4);
    EXPECT_EQ(read<S_REQ_AFKOFF<5>>(heard.at(0).body).nONAUTO, 1);
    EXPECT_TRUE(shown("table/idle"));
    heard.clear();
    say(R_AFK<5>{0});
    say(R_GAMEMESSAGE<5>{.nDISCONNECT = 1, .nREQ_GOSHAP = 1});
    pass(.4);
    EXPECT_FALSE(shown("table/idle"));
    tap("table/shop/frame/yes");
    EXPECT_THAT(asked(), ElementsAre(S_OUTTOSESSIONROOM<5>::ID));
    EXPECT_TRUE(cSocketProcess::_bBookReqShop);
    table()->ask_to_leave(); // later, as the server has refused
    EXPECT_FALSE(cSocketProcess::_bBookReqShop);
}

TEST_F(TableFrame, RollsEndExactAlsoInNoTime) {
    sit_with_two();
    Number &number = *stage.find("amount")->get<Number>();
    const Digits digits(stage.find("amount/body/digits"));
    const std::tuple<int64_t, double, const char *> rolls[] = {
        {999'999, .3, "+999.999"}, {-9'876'543'210'999, .3, "-9.876.543.210K"}, {-5, 0, "-5"}, {0, .3, "0"}};
    for (const auto &[amount, seconds, words] : rolls) {
        number.roll(amount, seconds, .1);
        pass(.5);
        EXPECT_EQ(digits.text(), words);
    }
    number.Clear();
    number.roll(7, 1, 1);
    table()->my_seat()->show_money(1, 1, 1);
    number.Clear();
    table()->settle();
    pass(3);
    EXPECT_FALSE(number.shown());
    EXPECT_EQ(text("seats/0/body/person/plate/money"), "2,500K");
    EXPECT_EQ(GetRoomAnti(0) + GetRoomAnti(1000) + GetRoomAnti(2'500'000), "0 G1,000 G2,500 K");
}

TEST_F(TableFrame, CardsTurnAndAcesAreDressedUp) {
    sit_with_two();
    Card &card = *stage.find("card")->get<Card>();
    const Sprite face(stage.find("card/body/face"));
    card.CardOpen(14, .2, .1);
    pass(.16);
    EXPECT_EQ(face.sprite(), "card-53");
    pass(.2);
    EXPECT_EQ(face.sprite(), "card-tight-14");
    Card::set_golden_aces(1);
    EXPECT_EQ(face.sprite(), "card-tight-14");
    Card::set_golden_aces(2);
    EXPECT_EQ(face.sprite(), "card-tight-56");
    card.CardClose();
    pass(.1);
    card.show(200);
    pass(.3);
    EXPECT_EQ(face.sprite(), "card-53");
    EXPECT_EQ(face->parent()->scale, (Vec2{1, 1}));
}

TEST_F(TableFrame, ATintLeavesGoldAndFacesTheirColours) {
    sit_with_two();
    Card &card = *stage.find("card")->get<Card>();
    const Sprite face(stage.find("card/body/face")), figure(stage.find("card/body/figure"));
    Card::set_golden_aces(1);
    card.SetTintColor(Card::lifted);
    card.show(13);
    EXPECT_EQ(face->color, Card::lifted);
    EXPECT_TRUE(figure->active());
    EXPECT_EQ(figure.sprite(), "card-figure-13");
    EXPECT_EQ(figure->color, Card::plain);
    card.show(1);
    EXPECT_EQ(face->color, Card::plain);
    EXPECT_TRUE(shown("card/body/rim"));
    EXPECT_FALSE(figure->active());
    card.SetTintColor(Card::folded);
    EXPECT_EQ(face->color, Card::folded);
    EXPECT_FALSE(shown("card/body/rim"));
}

TEST_F(TableFrame, CoinsLandInTimeAndAreUsedAgain) {
    sit_with_two();
    const auto &air = stage.find("table/coins/air")->children();
    const auto flying = [&] { return std::ranges::count_if(air, &Object::active); };
    table()->coins().CoinEff({-500, 0}, {500, 0}, 10, 1, .3, Vec2{0, 200});
    pass(.32);
    EXPECT_EQ(flying(), 0);
    pass(.5);
    EXPECT_EQ(flying(), 10);
    pass(.5);
    EXPECT_FALSE(table()->coins().flying());
    table()->coins().CoinEff({}, {500, 0}, 10, 1);
    pass(.3);
    table()->coins().ClearCoin();
    pass(.1);
    EXPECT_EQ(flying(), 0);
    EXPECT_EQ(air.size(), 10u);

    for (int flight = 0; flight < 1'000; ++flight)
        table()->coins().CoinEff({}, {500, 0}, 45, 1);
    pass(1.1);
    EXPECT_LE(air.size(), 500u);
    EXPECT_FALSE(table()->coins().flying());
}
