#include "games/xito/death_match.hpp"
#include "games/pokercommon/money_texts.hpp"
#include "games/xito/game_main.hpp"

static void take_step(int nSTEP) { game_04().round.gStep = GAME_STEP_04(nSTEP); }

static void set_dealer(int serial) {
    game_04().round.dealer = serial;
    for (Player_04 *place : game_04().places)
        place->show_round_marks();
}

static void show_room(const std::string &title, int64_t ante) {
    table()->ui().set_room("", "[FFFFFF]" + title + "\n[FFD25E]" + PokerMoney::GetMoneyString(ante, true, true));
}

static std::string GetRoundString(int nRound) {
    constexpr const char *tickets[] = {"1st Buy-in ", "2nd Buy-in ", "3th Buy-in ", "4th Buy-in ", "Last Buy-in "};
    return nRound >= 1 && nRound <= last_death_round ? tickets[nRound - 1] : "";
}

const DeathMatchRule DeathMatch_04{.take_step = take_step,
                                   .set_dealer = set_dealer,
                                   .show_room = show_room,
                                   .hand_ends = int(GAME_STEP_04::IS_GAME_END),
                                   .texts = {.start = "$LTEXTXITO.DM_START_WAIT_MSG",
                                             .no_re_buy = "$LTEXTXITO.DEATHMATCH_NONEREBUYIN",
                                             .round = "$LTEXTXITO.DM_ROUND",
                                             .after_round = "",
                                             .my_gold = "$LTEXTXITO.DM_MYGOLD",
                                             .cost = "$LTEXTXITO.DM_GOLDBUYIN",
                                             .give_up = "$LTEXTXITO.DM_GIVEUP",
                                             .ante = "$LTEXTXITO.DM_ANTI"},
                                   .GetRoundString = GetRoundString,
                                   .coin_unit = 1'000,
                                   .buy_in_with_ante = true};
