/*
 * Plays the lobby against a listener in the server's place: messages go in through tell(), taps by
 * object path, and the requests that come out are compared by ID or content. asked() and only()
 * empty what was heard and stop the loading circle, so a check covers just what happened since the
 * last one. LobbyCrowd adds helpers for the people on show and their balloons. Config,
 * cSocketProcess and cGlobalInfos hold static state that can outlive a test, so tests set the
 * parts they depend on.
 */
#include "core/config.hpp"
#include "engine/widgets/input.hpp"
#include "hub/death_match_button.hpp"
#include "lobbyproto/messages_chat.hpp"
#include "lobbyproto/messages_free_gold.hpp"
#include "lobbyproto/messages_profile.hpp"
#include "lobbyproto/messages_reward.hpp"
#include "lobbyproto/messages_session.hpp"
#include "lobbyproto/messages_shop.hpp"
#include "lobbyproto/socket_process.hpp"
#include "tests/lobby/lobby.hpp"
#include "ui/dialogs/questions.hpp"
#include <set>

using Ids = std::vector<int>;

TEST_F(GameLobby, TheOwnInfoOpensABookedShopOnceAndAsksForTheTutorial) {
    Config::setInt(CONFIGIDX::TUTORIAL_SHOW_GAME_01, 0);
    // The booking is used up by the first own info, which asks for the shop and then for the
    // tutorial. After the change to game 04 the same message asks for nothing.
    cSocketProcess::_bBookReqShop = true;
    tell(R_00_REF_LOBBYMYINFO01{.szNICK = "me"});
    EXPECT_EQ(asked(), (Ids{S_00_REQ_SHOPINFO01::ID, S_00_REQ_TUTORIALPOP01::ID}));
    tell(R_00_REF_LOBBYINFO01{"04"});
    tell(R_00_REF_LOBBYMYINFO01{.szNICK = "me"});
    EXPECT_EQ(asked(), Ids{});
    EXPECT_EQ(Sprite(&at("art/title")).sprite(), "TITLE_XITO");
}

TEST_F(GameLobby, EitherAnswerEndsTheAskingForTheTutorial) {
    const std::pair<std::string, Ids> answers[] = {{"tutorial", {S_00_REQ_TUTORIALSTART01::ID}}, {"close", {}}};
    for (const auto &[button, sent] : answers) {
        Config::setInt(CONFIGIDX::TUTORIAL_SHOW_GAME_01, 0);
        PANEL_QuestionTutorial::Instance->Show("Hướng dẫn", "Xem cách chơi?");
        run(.5);
        tap("dialogs/tutorial/frame/" + button);
        run(.5);
        EXPECT_FALSE(shown("dialogs/tutorial"));
        tell(R_00_REF_LOBBYMYINFO01{.szNICK = "me"});
        // This covers the tap as well as the own info after it. With "tutorial" only the start is
        // sent, with "close" nothing, and in neither case is S_00_REQ_TUTORIALPOP01 sent again.
        EXPECT_EQ(asked(), sent);
    }
}

TEST_F(GameLobby, TheWayBackNeedsATableThatWasEntered) {
    // The same message is told twice, and only the second time, with a game channel at hand, does
    // the button appear.
    cGlobalInfos::_g_pacGameChannel = nullptr;
    tell(R_00_REF_RECENTROOM01{1});
    EXPECT_FALSE(shown("play/rejoin"));
    cGlobalInfos::_g_pacGameChannel = std::make_shared<R_00_RECON_GAMECHANNEL01>();
    tell(R_00_REF_RECENTROOM01{1});
    tap("play/rejoin");
    EXPECT_EQ(asked(), Ids{S_00_REQ_RECENTROOM01::ID});
}

TEST_F(GameLobby, QuickJoinAsksForTheAnteOfItsButtonAndWhatTheSwitchesShow) {
    // The places fill from the end of the list: of the antes 1 to 5, place 1 takes 5 and place 4
    // takes 2. In the next message 500 is therefore at place 1 and 1,000,000,005 at place 2, with
    // 40 as a fill of .4. Place 3 is left empty, and its button must send nothing.
    R_00_REF_ANTECCUDATA01 crowds{{{Money::of(1), 90}, {Money::of(2), 90}, {Money::of(3), 90}, {Money::of(4), 90}}};
    crowds.lANTECCULIST.push_back({Money::of(5), 90});
    tell(crowds);
    EXPECT_EQ(text("play/antes/4/join/label"), "2");
    run(2);
    tell(R_00_REF_ANTECCUDATA01{{{Money::of(1'000'000'005), 40}, {Money::of(500), 70}}});
    run(2);
    EXPECT_NEAR(Sprite(&at("play/antes/2/gauge")).fill(), .4, 1e-4);
    EXPECT_EQ(Sprite(&at("play/antes/3/gauge")).fill(), 0);
    tap("play/antes/3/join");
    EXPECT_EQ(asked(), Ids{});

    // The switch starts at "any size", which is 0, and goes round the three entries: 5, 9, back to
    // 0, then 5. Each step asks for the crowds again.
    for (const int seats : {5, 9, 0, 5}) {
        tap("play/seats");
        EXPECT_EQ(only<S_00_REQ_ANTECCUINFO01>().nPLAYERCOUNT, seats);
    }
    tap("play/option");
    EXPECT_EQ(only<S_00_REQ_ANTECCUINFO01>().nOPTIONIDX, 1);
    tap("play/antes/2/join");
    const auto join = only<S_00_REQ_QUICKJOIN01>();
    // The ante travels in two parts split at 100,000,000: 1,000,000,005 is 10 times that and 5
    // over. The seats and the option are the ones last switched to.
    EXPECT_EQ(std::tuple(join.nPLAYERCOUNT.v, join.nANTEMONEY.nHI.v, join.nANTEMONEY.nLO.v, join.nOPTIONIDX.v),
              std::tuple(5, 10, 5, 1));

    auto lists = settings<R_00_REF_GAMEPLAYSET01>();
    // Now two entries are marked as current, "any size" and "nine". The first one wins, so the
    // request carries 0, and the 5 chosen before is forgotten.
    lists.lPLAYERLIST[2].nCURRENTSET = 1;
    lists.nUSEFILTER_ANTE = lists.nUSEFILTER_OPTION = 0;
    tell(lists);
    EXPECT_EQ(only<S_00_REQ_ANTECCUINFO01>().nPLAYERCOUNT, 0);
    EXPECT_EQ(text("play/seats/label"), "any size");
    EXPECT_FALSE(enabled("play/antes/1/join") || enabled("play/option"));
    EXPECT_TRUE(enabled("play/seats"));
}

TEST_F(GameLobby, TheChannelsShowThemselvesOnceAndCloseWhenLeftAlone) {
    // The third value marks the current channel, level 3. The others close ranks without it, so
    // others/3 is level 4: it shows 80 as .8, and a tap on it asks for 4.
    const R_00_REF_CHANNELLEVEL01 levels{{{1}, {2}, {3, "", 1}, {4}, {5}}};
    tell(levels);
    tell(R_00_REF_CHLVCCUINFO01{{{3, 30}, {4, 80}}});
    EXPECT_EQ(text("play/channels/current/name"), "Chuyên nghiệp");
    EXPECT_FLOAT_EQ(Sprite(&at("play/channels/current/gauge")).fill(), .3f);
    run(1);
    EXPECT_FLOAT_EQ(Sprite(&at("play/channels/others/3/gauge")).fill(), .8f);
    // A pointer resting on the list keeps it open past its time. Once the pointer has left, the
    // list still stands after 2.8 seconds and is closing after 3.2; telling the levels again must
    // not reopen it.
    stage.input({InputEvent::move, at("play/channels/others/3").canvas_position()});
    run(5);
    stage.input({InputEvent::move, {}});
    run(2.8);
    EXPECT_TRUE(shown("play/channels/others/3"));
    run(.4);
    tell(levels);
    run(1);
    EXPECT_FALSE(shown("play/channels/others/3"));

    tap("play/channels/current");
    run(.3);
    tap("play/channels/others/3");
    EXPECT_EQ(only<S_00_REQ_CHANGECHANNEL01>().nCHANNELLEVEL, 4);
    EXPECT_FALSE(shown("play/channels/wall"));
}

namespace {

struct LobbyCrowd : GameLobby {
    using Names = std::multiset<std::string>;
    // A multiset, so that a nick standing in two places shows up as a difference.
    Names names(const char *with = "main") const { // of the places that show that
        Names all;
        for (const auto &place : at("crowd").children())
            if (place->find(with)->live())
                all.insert(Label(place->find("main/name")).text());
        return all;
    }
    // Lists "me" and a second "0" on purpose: fill(2) sends me, 0, 0, 1, and the crowd has to come
    // out as 0 and 1.
    void fill(int count) {
        R_00_REF_LOBBYUSERLIST01 list{{{"me"}, {"0"}}};
        for (int i = 0; i < count; i++)
            list.lUSERLIST.push_back({std::to_string(i)});
        tell(list);
    }
    void say(const std::string &nick, const std::string &words, __CHATTYPE type = __CHATTYPE::NORMAL) {
        tell(R_00_REF_LOBBYCHAT01{int(type), nick, words});
    }
};

} // namespace

TEST_F(LobbyCrowd, EverybodyHasOnePlaceAtMost) {
    fill(2);
    for (const char *nick : {"me", "1", "2"})
        tell(R_00_REF_LOBBYUSERIN01{{nick}});
    EXPECT_EQ(names(), (Names{"0", "1", "2"}));
    for (const char *nick : {"0", "1", "nobody"})
        tell(R_00_REF_LOBBYUSEROUT01{nick});
    tell(R_00_REF_LOBBYUSERIN01{{"1"}}); // back while fading
    run(2);
    EXPECT_EQ(names(), (Names{"1", "2"}));

    // With the crowd full, somebody already listed changes nothing when told again, but a newcomer
    // still gets a place.
    fill(20);
    run(2);
    const Names full = names();
    tell(R_00_REF_LOBBYUSERIN01{{"3"}});
    EXPECT_EQ(names(), full);
    tell(R_00_REF_LOBBYUSERIN01{{"new"}});
    EXPECT_EQ(names().count("new"), 1u);
    tap("crowd/4/main/photo");
    EXPECT_EQ(only<S_00_REQ_USERINFO01>().szNICK, text("crowd/4/main/name"));
}

TEST_F(LobbyCrowd, IAmNeverInItWhicheverMessageComesFirst) {
    const R_00_REF_LOBBYMYINFO01 mine{.szNICK = "me"};
    const std::pair<std::function<void()>, Names> cases[]{
        {[&] { fill(2); }, {"0", "1"}},
        {[&] {
             fill(2);
             tell(R_00_REF_LOBBYUSERIN01{{"me"}});
             tell(R_00_REF_LOBBYUSERIN01{{"2"}});
         },
         {"0", "1", "2"}},
        {[&] {
             fill(3);
             tell(R_00_REF_LOBBYUSEROUT01{"1"});
         },
         {"0", "2"}},
        {[&] {
             tell(R_00_REF_LOBBYUSERIN01{{"me"}});
             fill(1);
         },
         {"0"}},
    };
    // With late, the own nick is unknown while the messages arrive, so "me" has to be taken out
    // again afterwards. Each round clears the own info and shows the lobby anew, or the nick from
    // the round before would still be known.
    for (const bool late : {true, false})
        for (const auto &[messages, expected] : cases) {
            cGlobalInfos::_g_pacLobbyMyInfo = nullptr;
            show("Lobby");
            if (!late)
                tell(mine);
            messages();
            tell(mine);
            run(2);
            EXPECT_EQ(names(), expected) << late;
        }
}

TEST_F(LobbyCrowd, ASpeakerTakesThePlaceOfSomebodyQuiet) {
    fill(20);
    run(7);
    // Somebody who is not listed gets no balloon in the crowd, and my own words go to my-balloon.
    say("stranger", "hello");
    say("me", "hello");
    EXPECT_EQ(names("main/box"), Names{});
    EXPECT_TRUE(shown("my-balloon/box"));

    // All eight must have a balloon at the same time. One more speaker then has to get a place
    // even though these are still talking.
    const Names speakers{"0", "1", "2", "3", "10", "11", "12", "13"};
    for (const char *nick : {"0", "1", "2", "3", "10", "11", "12", "13"})
        say(nick, "hello");
    EXPECT_EQ(names("main/box"), speakers);
    say("19", "nobody is quiet");
    EXPECT_EQ(names("main/box").count("19"), 1u);
}

TEST_F(LobbyCrowd, EachKindOfLineGoesToItsPlaces) {
    cGlobalInfos::ChatLogClear();
    // Markup from players must not take effect: the opening bracket in the nick is doubled, and
    // the brackets in the words become round ones.
    say("[b]x", "[FF0000]red");
    say("me", "mine");
    EXPECT_EQ(text("chat/strip/older"), "[b][EEEEEE][[b]x[-][/b] [FFFFFF](FF0000)red[-]");
    // Five lines are told in all. The last two, a jackpot and a whisper, leave the strip as it
    // was; the window's log ends up with four lines and listChatLog with two.
    say("all", "soon", __CHATTYPE::SYSTEM);
    say("x", "won", __CHATTYPE::JACKPOT);
    say("x", "psst", __CHATTYPE::WHISPER);
    EXPECT_EQ(text("chat/strip/older"), "[b][FFC000]me[-][/b] [FFFFFF]mine[-]");
    EXPECT_EQ(text("chat/strip/newer"), "[b][FF1515]all[-][/b] [FF1515]soon[-]");
    EXPECT_EQ(at("chat/window/log/content").children().size(), 4u);
    EXPECT_EQ(cGlobalInfos::listChatLog.size(), 2u);
}

TEST_F(LobbyCrowd, NothingIsSentWhileBlankLockedOrPlaying) {
    const Input input(&at("chat/window/input"));
    const auto submit = [&](const char *words) {
        input.set_text(words);
        tap("chat/window/send");
        return asked();
    };
    tap("chat/strip");
    EXPECT_EQ(submit("   "), Ids{});
    EXPECT_EQ(input.text(), "");
    tell(R_00_REF_LOBBYCHATLOCK{2});
    // A lock stops the sending but keeps the words, whereas a line of blanks is thrown away.
    EXPECT_EQ(submit("kept"), Ids{});
    EXPECT_EQ(input.text(), "kept");
    tell(R_00_REF_LOBBYCHATLOCK{1});
    EXPECT_EQ(submit("sent"), Ids{S_00_REQ_LOBBYCHAT01::ID});

    // While my own face is playing, a tap on another sends nothing; 2.2 seconds later the same tap
    // does.
    tell(R_00_SHOW_LOBBYEMOTICON01{"me", 7});
    tap("chat/window/open-faces");
    tap("chat/faces/page/5");
    EXPECT_EQ(asked(), Ids{});
    run(2.2);
    tap("chat/faces/page/5");
    EXPECT_EQ(only<S_00_REQ_LOBBYEMOTICON01>().nEMOTICONIDX, 5);
}

TEST_F(GameLobby, SavedGoldThatCannotBeTakenHasNoButton) {
    for (const int state : {1, 2, 3, 1, 0}) {
        tell(R_00_REF_MYFEEINFO01{.nBTN_RECEIVE = state});
        EXPECT_EQ(shown("saved/take"), state == 1) << state;
    }
    // The fixture's destructor does not clear this pointer, so it is done here to keep the last
    // state from the next test.
    cGlobalInfos::_g_pacSaveMoneyInfo = nullptr;
}

TEST_F(GameLobby, APlayersLineBreaksBecomeBlanks) {
    // Each line break character becomes one blank, so the "\r\n" at the end leaves two.
    tell(R_00_REF_LOBBYCHAT01{0, "x\ny", "one\ntwo\r\n"});
    EXPECT_EQ(text("chat/strip/newer"), "[b][EEEEEE]x y[-][/b] [FFFFFF]one two  [-]");
    tell(R_00_REF_LOBBYMYINFO01{.szNICK = "me"});
    tell(R_00_REF_LOBBYCHAT01{int(__CHATTYPE::WHISPER), "me", "one\ntwo"});
    EXPECT_EQ(text("my-balloon/box/text"), "one two");
}

TEST_F(GameLobby, AnEmptyWordOnTheDeathMatchLeavesItsButtonAlone) {
    tell(R_00_REF_DEATHMATCHBTN01{});
    EXPECT_TRUE(Button(Btn_DMAni::Instance->object()).enabled());
    tell(R_00_REF_DEATHMATCHBTN01{0, 60, 120});
    EXPECT_FALSE(Button(Btn_DMAni::Instance->object()).enabled());
}
