#include "tests/games/maubinh/maubinh_table.hpp"
#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

struct MauBinhResults : MauBinhTable {
    const List<st05_TIME> times{{int(EM_TIME_05::JOKBO_VIEW), 400}, {int(EM_TIME_05::MONEY_MOVE), 400}};

    // What the three others have won against me. Nothing else is filled in than is needed.
    R_05_RESULTPART line(std::array<int64_t, 3> theirs) const {
        R_05_RESULTPART message{.nSTEPTIME = 3'000};
        st05_RESULT_PARTINFO mine{.stUSER = {0}, .lANITIME = times, .lWINLOSE = {{.stUSER = {0}}}};
        for (int serial = 1; const int64_t won : theirs) {
            message.lCARDS.push_back({.stUSER = {serial}, .lCARDS = to_wire(Cards(dealt).first(line_length))});
            mine.lWINLOSE.push_back({.stUSER = {serial++},
                                     .stRESULTMONEY = Money::of(won),
                                     .stRESULTTOTAL = Money::of(won),
                                     .stHAVEMONEY = {Money::of(5'000 + won)}});
        }
        message.lWINLOSE = {mine};
        return message;
    }
    static st05_ALLKILL share(int serial, int64_t won) { return {{serial}, Money::of(won), Money::of(won)}; }
    R_05_RESULTALLKILL all_kill(List<st05_ALLKILL> beaten, List<st05_ALLKILL> killers, List<st05_ALLKILL> others) {
        const st05_RESULT_ALLKILL mine{.stUSER = {0}, .lANITIME = times, .lKILL = beaten, .lKILLED = killers};
        return {int(IS_RESULT_ALLKILL), 0, {mine, {.stUSER = {1}}, {.stUSER = {2}}, {.stUSER = {3}}}, others};
    }

    // For each place, mine first; "" where it is out of sight.
    template <class Read> std::vector<std::string> each_place(const std::string &thing, Read read) {
        std::vector<std::string> found;
        for (int place = 0; place < 4; place++) {
            const std::string path = fmt::format("seats/{}/round/{}", place, thing);
            found.emplace_back(shown(path) ? std::string(read(stage.find(path))) : "");
        }
        return found;
    }
    auto amounts(const std::string &of = "amount") {
        return each_place(of + "/body/digits", [](Object *digits) { return std::string(Digits(digits).text()); });
    }
    auto totals() {
        return each_place("total/text", [](Object *label) { return std::string(Label(label).text()); });
    }
    auto kill_words() {
        return each_place("all-kill/word", [](Object *word) { return std::string(Sprite(word).sprite()); });
    }
    std::string money(int place) { return text(fmt::format("seats/{}/body/person/plate/money", place)); }
};

TEST_F(MauBinhResults, WhoHasLeftStillCountsAndANewcomerOnThatChairIsNotPaid) {
    say(R_05_OTHERPLAYERLEFT{{1, "Lan"}});
    say(R_05_OTHERPLAYERLEFT{{2, "Huy"}});
    say(R_05_CHAIRMOD{.nNEXTSTATE = int(USERSTATE::US_SIT), .stFROM = chair(9, "Nam"), .stTO = chair(2, "Nam", 77)});
    EXPECT_TRUE(shown("seats/1/round/hand/cards") && shown("seats/2/round/hand/cards"));

    say(line({-100, -20, 3}));
    pass(.8);
    EXPECT_THAT(amounts(), ElementsAre("+117", "-100", "-20", "+3"));
    EXPECT_THAT((std::vector{money(2), money(3)}), ElementsAre("77", "5,003"));

    say(all_kill({share(1, -300), share(2, -300)}, {}, {}));
    pass(.7);
    EXPECT_THAT(amounts(), ElementsAre("+600", "-300", "-300", ""));

    R_05_RESULT result{int(IS_RESULT_TOTAL)};
    for (int serial = 0; const int64_t won : {717, -400, -320, 3})
        result.lUSER.push_back({.stUSER = {serial++}, .stHAVEMONEY = {Money::of(9)}, .stRESULTMONEY = Money::of(won)});
    say(result);
    pass(1.2);
    EXPECT_THAT(amounts("result"), ElementsAre("+717", "-400", "-320", "+3"));
    EXPECT_THAT((std::vector{money(2), money(3)}), ElementsAre("77", "9"));
}

TEST_F(MauBinhResults, AllKillsHaveTheirSignsAndWords) {
    using Four = std::vector<std::string>;
    const auto entry = [](int serial, List<st05_ALLKILL> shares) {
        return st05_ALLKILL{.stUSER = {serial}, .lTOUSER = shares};
    };
    const struct {
        R_05_RESULTALLKILL message;
        Four amounts, words;
    } cases[] = {{all_kill({share(2, -30)}, {}, {}), {"+30", "", "-30", ""}, {"", "", "word-killed", ""}},
                 {all_kill({share(2, -30)}, {share(1, 50)}, {}),
                  {"-20", "+50", "-30", ""},
                  {"word-killed", "", "word-killed", ""}},
                 {all_kill({}, {share(1, 10), share(2, 20), share(3, 30)}, {}),
                  {"-60", "+10", "+20", "+30"},
                  {"word-killed-by-all", "", "", ""}},
                 {all_kill({}, {}, {entry(1, {share(2, -30), share(3, -40)})}),
                  {"", "+70", "-30", "-40"},
                  {"", "word-kills", "", ""}},
                 {all_kill({}, {}, {entry(1, {share(2, 30)})}), {"", "-30", "+30", ""}, {"", "word-killed", "", ""}}};
    for (const auto &one : cases) {
        deal();
        say(one.message);
        EXPECT_EQ(kill_words(), one.words);
        pass(1.48);
        EXPECT_EQ(amounts(), one.amounts);
        EXPECT_EQ(totals(), one.amounts);
        EXPECT_EQ(text("seats/0/body/person/plate/name"), one.amounts[0].empty() ? "0" : one.amounts[0]);
        seat_all();
    }
}

TEST_F(MauBinhResults, ASecondLinesTotalsReplaceThoseOfTheFirst) {
    say(line({-100, -20, 3}));
    pass(.8);
    say(line({-50, -10, 5}));
    pass(1.2);
    EXPECT_EQ(totals()[1] + totals()[2] + totals()[3], "-50-10+5");
}

TEST_F(MauBinhResults, WhoOnlyWatchesSeesEachOnesOwnTotal) {
    say(R_05_GAMESTEP{int(IS_STOP)});
    R_05_DIVIDE divide{int(IS_DIVIDE)};
    for (int serial : {1, 2, 3})
        divide.lUSERS.push_back({.stUSER = {serial}});
    say(divide);
    pass(.5);
    R_05_RESULTALLKILL message = all_kill({}, {}, {{.stUSER = {1}, .lTOUSER = {share(2, 30)}}});
    message.lUSER.erase(message.lUSER.begin());
    message.lUSER[0].lANITIME = times;
    say(message);
    pass(1.48);
    EXPECT_EQ(totals()[2], "+30");
}

TEST_F(MauBinhResults, AnInstantWinIsPaidByTheOthersAndNamedAsMyRecordSays) {
    R_05_RESULTPART message{.nMAUBINH = 1};
    for (int serial = 0; serial < 4; serial++) {
        const st05_RESULT_PART own{.stUSER = {serial}, .stRESULTTOTAL = Money::of(serial == 3 ? 180 : 60)};
        message.lWINLOSE.push_back(
            st05_RESULT_PARTINFO{.stUSER = {serial}, .lANITIME = times, .nMAUBINH = serial == 3, .lWINLOSE = {own}});
    }
    message.lWINLOSE[0].lWINLOSE.push_back(st05_RESULT_PART{.stUSER = {3}, .nJOKBO = 12, .nMULTI = 6, .nMAUBINH = 1});
    say(message);
    pass(1.8);
    EXPECT_THAT(amounts(), ElementsAre("-60", "-60", "-60", "+180"));
    EXPECT_EQ(Sprite(stage.find("seats/3/round/label/word")).sprite(), "F_JSP12");
}

TEST_F(MauBinhResults, AfterAnInstantWinNobodyHasWonANought) {
    for (const int winner : {0, 3}) {
        deal();
        R_05_RESULTPART at_once{.nMAUBINH = 1};
        R_05_RESULTPART next = line({0, 0, 0});
        for (int serial = 0; serial < 4; serial++)
            at_once.lWINLOSE.push_back(st05_RESULT_PARTINFO{
                .stUSER = {serial}, .nMAUBINH = serial == winner, .lWINLOSE = {{.stUSER = {serial}}}});
        next.lWINLOSE[0].nMAUBINH = winner == 0;
        next.lWINLOSE[0].lWINLOSE[size_t(winner)].nMAUBINH = 1;
        say(at_once);
        say(next);
        pass(.8);
        EXPECT_THAT(amounts(), ElementsAre("", "", "", "")) << winner;
    }
}

TEST_F(MauBinhResults, WhatIsToldAgainIsNoSecondLineAndNoSecondKill) {
    const R_05_GAMESTATE state{.nSTEP = int(IS_RESULT_1), .lUSERSTATE = {{.stUSER = {0}}, {.stUSER = {1}}}};
    for (int times = 0; times < 2; times++) {
        R_05_RESULTPART first = line({-100, -20, 3});
        first.nSTEPTIME = 3'000 - times;
        say(first);
        say(state);
    }
    EXPECT_EQ(Sprite(stage.find("round/banner/word")).sprite(), "word-line-1");
    EXPECT_TRUE(shown("seats/1/round/hand/line")) << "the line stays lit";
    for (int times = 0; times < 2; times++)
        say(all_kill({share(2, -30)}, {}, {}));
    pass(1.5);
    EXPECT_EQ(text("seats/0/body/person/plate/name"), "+30");
}

TEST_F(MauBinhResults, AKillIsInMyGainOnceThoughTheChairsToldItBefore) {
    say(R_05_CHAIRSTATE{{chair(0, "Minh", 1030, 30)}});
    say(all_kill({share(2, -30)}, {}, {}));
    pass(1.5);
    EXPECT_EQ(text("seats/0/body/person/plate/name"), "+30");
}

TEST_F(MauBinhResults, ASnapshotLeavesTheLineBeforeItOnShow) {
    say(line({-100, -20, 3}));
    say(R_05_GAMESTATE{.nSTEP = int(IS_RESULT_1), .lUSERSTATE = {{.stUSER = {0}}, {.stUSER = {1}}}});
    pass(.8);
    EXPECT_THAT(amounts(), ElementsAre("+117", "-100", "-20", "+3"));
    say(line({1, 1, 1}));
    EXPECT_EQ(Sprite(stage.find("round/banner/word")).sprite(), "word-line-2");
}

TEST_F(MauBinhResults, AfterASnapshotALinesOwnStepOnlyTellsThatOneWasMissed) {
    const std::tuple<GAME_STEP_05, GAME_STEP_05, std::string_view> cases[] = {
        {IS_RESULT_2, IS_STOP, "word-line-2"},
        {IS_RESULT_2, IS_RESULT_1, "word-line-2"},
        {IS_RESULT_1, IS_RESULT_3_WAIT, "word-line-1"},
        {IS_RESULT_2_WAIT, IS_RESULT_3, "word-line-3"}};
    for (const auto &[of_snapshot, of_line, word] : cases) {
        say(R_05_GAMESTEP{int(IS_STOP)});
        say(R_05_GAMESTATE{.nSTEP = int(of_snapshot), .lUSERSTATE = {{.stUSER = {0}}, {.stUSER = {1}}}});
        R_05_RESULTPART message = line({1, 1, 1});
        message.nSTEP = int(of_line);
        say(message);
        EXPECT_EQ(Sprite(stage.find("round/banner/word")).sprite(), word) << int(of_snapshot) << " " << int(of_line);
    }
}

} // namespace
