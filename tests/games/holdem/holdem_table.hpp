#pragma once
#include "games/holdem/game_main.hpp"
#include "games/holdem/ui_manager.hpp"
#include "tests/games/common/sample_table.hpp"
#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;
using enum BTN_IDX_03;

// The real table, with a server that says what the stand-in never would. I have chair 0, the other player chair 1.
struct HoldemTable : SampleTable {
    using Bet = std::pair<BTN_IDX_03, int64_t>;
    static constexpr int64_t booking = -1; // in the place of a bet's amount
    const std::string other = "seats/2/", slots = "hud/bets/slots/", pad = "hud/bets/raise/pad/";

    HoldemTable() {
        enter(R_INTOROOMOK<3>{.nMAXUSER = 5});
        say(R_03_CHAIRSTATE{{chair(0, "Minh", 900'000), chair(1, "Lan", 900'000)}});
        say(R_03_STARTPLAYER{{{0}, {1}}});
    }

    static st03_BUTTONSET on(BTN_IDX_03 index, int64_t money = 0) {
        return {int(index), int(BTN_STATE::BTN_ENABLE), "", Money::of(money)};
    }
    void deal() {
        say(R_03_DIVIDE{.nSTEP = 11, .lUSERS = {{.stUSER = {0}, .lCARDS = {{1, 1}, {13, 4}}}}});
        pass(.1);
    }
    void offer_bookings() { say(R_03_BETBUTTON{{on(BTN_CHECKFOLD), on(BTN_CALL, 2000), on(BTN_ANYCALL)}}); }
    void my_turn() {
        say(R_03_CURRENTTURN{.stUSER = {0},
                             .nTIME = 15'000,
                             .lBTNS = {on(BTN_FOLD), on(BTN_CALL, 2000), on(BTN_RAISE)},
                             .stRAISE = {.lBTN = {on(BTN_RAISE_ALLIN), on(BTN_RAISE_POT, 150'900)},
                                         .stBUYIN_MONEY = Money::of(900'000),
                                         .stRAISE_MONEY = Money::of(4000)}});
        pass(.3);
    }
    std::vector<Bet> sent() {
        settle(SubGameSocket);
        std::vector<Bet> bets;
        for (const auto &packet : std::exchange(heard, {}))
            if (packet.iProtocol == S_03_BETTING::ID) {
                const auto bet = read<S_03_BETTING>(packet.body);
                bets.emplace_back(BTN_IDX_03(bet.nBTNIDX), bet.stBETMONEY.value());
            } else if (packet.iProtocol == S_03_BET_BOOKING::ID) {
                bets.emplace_back(BTN_IDX_03(read<S_03_BET_BOOKING>(packet.body).nBTNIDX), booking);
            }
        return bets;
    }
    int looks() { // how often the server has heard that I have looked at my cards
        settle(SubGameSocket);
        return int(std::ranges::count_if(std::exchange(heard, {}), [](const auto &packet) {
            return packet.iProtocol == S_03_GAMESYNC::ID && read<S_03_GAMESYNC>(packet.body).nSTEP == 14;
        }));
    }
    void step(GAME_STEP_03 next) { say(R_03_GAMESTEP{.nSTEP = int(next)}); }
    std::string sprite_at(const std::string &path) { return Sprite(stage.find(path)).sprite(); }
    std::string digits_at(const std::string &path) { return shown(path) ? Digits(stage.find(path)).text() : ""; }
    UIManager_03 &hud() { return static_cast<UIManager_03 &>(game_03().ui()); }
};
