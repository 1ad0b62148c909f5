#include "games/holdem/death_match.hpp"
#include "games/holdem/game_main.hpp"
#include "games/pokercommon/money_texts.hpp"

static void take_step(int nSTEP) { game_03().set_step(nSTEP); }

static void set_dealer(int serial) {
    game_03().round.nSunPlayer = serial;
    game_03().show_places();
}

static void show_room(const std::string &title, int64_t ante) {
    table()->ui().set_room(title, PokerMoney::GetGameMoneyString(ante));
}

const DeathMatchRule DeathMatch_03{.take_step = take_step,
                                   .set_dealer = set_dealer,
                                   .show_room = show_room,
                                   .hand_ends = int(GAME_STEP_03::IS_GAME_END),
                                   .texts = {.start = "$LTEXTHOLDEM.DM_START",
                                             .no_re_buy = "$LTEXTHOLDEM.DEATHMATCH_NONEREBUYIN",
                                             .round = "$LTEXTHOLDEM.DM_ROUND",
                                             .after_round = " ",
                                             .my_gold = "$LTEXTHOLDEM.DM_MYGOLD",
                                             .cost = "$LTEXTHOLDEM.DM_GOLDBUYIN",
                                             .give_up = "$LTEXTHOLDEM.DM_GIVEUP",
                                             .ante = "$LTEXTHOLDEM.DM_ANTI"},
                                   .prize_in_thousands = 1'000'000,
                                   .coin_unit = 100,
                                   .dealer_sells = true,
                                   .plate_stands_up = true,
                                   .greets = true};
