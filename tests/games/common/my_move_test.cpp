#include "games/domino/bones/card_manager.hpp"
#include "games/domino/game_main.hpp"
#include "games/holdem/messages.hpp"
#include "games/maubinh/game_main.hpp"
#include "games/tienlencommon/tienlen_main.hpp"
#include "games/xito/game_main.hpp"
#include "peer/tables/domino/chain.hpp"
#include "tests/games/common/read_cards.hpp"
#include "tests/games/common/sample_table.hpp"

namespace {

// The games' own scenes. I have chair 0, under the id of my account.
struct MoveAtTable : SampleTable {
    using Step = std::function<void()>;
    static constexpr int ENABLED = int(BTN_STATE::BTN_ENABLE);

    MoveAtTable() { cGlobalInfos::_g_strLoginID = "m77"; }
    ~MoveAtTable() { cGlobalInfos::_g_strLoginID.clear(); }

    template <int F> void sit() {
        enter(R_INTOROOMOK<F>{.nMAXUSER = bets<F> ? 5 : F == 2 ? 2 : 4});
        say(R_CHAIRSTATE<F>{{chair(0, "m77", 900'000), chair(1, "Lan", 900'000)}});
    }

    // A double tap sends once, and after each kind of refusal the move can be made again.
    template <int F> void try_refusals(int request, const Step &move, std::vector<Step> refusals) {
        refusals.push_back([this] { say(R_MESSAGE<F>{.szMSG = "Không được", .nTYPE = 1}); });
        refusals.push_back([this] { say(R_GAMEMESSAGE<F>{.szMSG = "Không được", .nTYPE = 1}); });
        refusals.push_back([this] { say(R_BUTTONSET<F>{}); });
        refusals.push_back([this] { pass(3); });
        refusals.push_back([] {});
        for (const Step &refuse : refusals) {
            pass(.2);
            asked();
            move();
            move();
            EXPECT_EQ(std::ranges::count(asked(), request), 1) << "before refusal " << &refuse - refusals.data();
            refuse();
        }
    }

    template <int F> void try_a_pass() {
        sit<F>();
        say(R_DIVIDE<F>{
            .nSTEP = int(GAME_STEP::IS_REG),
            .lUSERS = {{.stUSER = {0}, .lCARDS = on_wire("3s 4s")}, {.stUSER = {1}, .lCARDS = on_wire("Kh Ah")}}});
        say(R_CARDREG<F>{.stREG = {{1}, on_wire("Kh"), PT_SINGLE}});
        const Step turn = [this] { say(R_CURRENTTURN<F>{.nTIME = 60'000}); };
        turn();
        try_refusals<F>(S_GAMEPASS<F>::ID, [this] { tap("hud/pass"); }, {turn, [this] { say(R_CARDREGERROR<F>{}); }});
    }
};

} // namespace

TEST_F(MoveAtTable, TienLen) { try_a_pass<1>(); }

TEST_F(MoveAtTable, Solo) { try_a_pass<2>(); }

TEST_F(MoveAtTable, Holdem) {
    sit<3>();
    say(R_03_STARTPLAYER{{{0}, {1}}});
    say(R_03_DIVIDE{.nSTEP = 11, .lUSERS = {{.stUSER = {0}, .lCARDS = {{1, 1}, {13, 4}}}}});
    const List<st_BUTTONSET> fold{{int(BTN_IDX_03::BTN_FOLD), ENABLED}};
    const Step turn = [&] { say(R_03_CURRENTTURN{.nTIME = 60'000, .lBTNS = fold}); };
    turn();
    try_refusals<3>(S_03_BETTING::ID, [this] { tap("hud/bets/slots/0"); }, {turn, [&] { say(R_03_BETBUTTON{fold}); }});
}

TEST_F(MoveAtTable, XiTo) {
    sit<4>();
    const Step offer = [this] { say(R_04_BETBUTTON{{{int(bet_places[0]), ENABLED}}}); };
    const Step bet = [this] { tap("hud/bets/panel/places/0"); };
    offer();
    try_refusals<4>(S_04_USERBATTING::ID, bet, {offer, [this] { say(R_04_CURRENTBET{.nTIME = 60'000}); }});
    say(R_04_USERBATTING{});
    bet();
    EXPECT_EQ(std::ranges::count(asked(), S_04_USERBATTING::ID), 0) << "the answer came between two taps";
}

TEST_F(MoveAtTable, MauBinh) {
    std::filesystem::copy(source_assets("layouts/maubinh/Game05.xml"), folder.path,
                          std::filesystem::copy_options::overwrite_existing);
    sit<5>();
    const auto cards = read_cards("Ah Jh 9h 6h 3h Tc 9d 8s 7c 6d Ks Kd 4c");
    say(R_05_MODSTART{int(GAME_STEP_05::IS_MAKE), 60'000, to_wire(cards)});
    pass(.5);
    try_refusals<5>(S_05_SETJOKBO::ID, [this] { tap("round/arrange/controls/submit"); }, {});
}

TEST_F(MoveAtTable, Domino) {
    sit<7>();
    const st07_BONE bone = peer::bone_numbered(peer::bone_named("3-5")).on_wire();
    say(R_07_GAMESTATE{.nSTEP = int(GAME_STEP_07::IS_NEXT_WAIT), .lUSERSTATE = {st07_STATE_PLAYER{.lBONES = {bone}}}});
    const Step turn = [this] { say(R_07_CURRENTTURN{.nTIME = 60'000}); };
    const Step play = [this] {
        tap(domino().cards().hand(0)[0]->object()->canvas_position());
        pass(.15);
        tap("round/pad");
    };
    turn();
    try_refusals<7>(S_07_BONEREG::ID, play, {turn, [this] { say(R_07_BONEREGERROR{}); }});
    turn();
    play();
    settle(SubGameSocket);
    EXPECT_EQ(read<S_07_BONEREG>(heard.back().body).stREG.stUSER.szID, "m77");
}
