#include "games/maubinh/death_match.hpp"
#include "core/text_tables.hpp"
#include "games/maubinh/game_main.hpp"

static void take_step(int nSTEP) { game_05().round.gStep = GAME_STEP_05(nSTEP); }

static void set_dealer(int serial) { game_05().set_dealer(serial); }

static void show_room(const std::string &title, int64_t ante) { table()->ui().set_room(title, GetRoomAnti(ante)); }

static std::string round_banner(int round) {
    if (round == last_death_round)
        return "Last Vòng tiếp theo";
    return round == 1 ? "Vòng tiếp theo 1st" : RoundSet(round);
}

static std::string GetRoundString(int nRound) {
    if (nRound == last_death_round)
        return GAMELTEXTUI::get(GAMELTEXTUIIDX::T_DMLASTBUYIN);
    return nRound >= 1 && nRound < last_death_round ? "Vé vòng " + std::to_string(nRound) : "";
}

const DeathMatchRule DeathMatch_05{.take_step = take_step,
                                   .set_dealer = set_dealer,
                                   .show_room = show_room,
                                   .hand_ends = int(GAME_STEP_05::IS_STOP),
                                   .texts = {.start = "$GAMELTEXTUI.T_DMSTARTMSG",
                                             .no_re_buy = "Đang xử lý số gold mang vào phòng tiếp theo.",
                                             .round = "$GAMELTEXTUI.T_DMTITLE",
                                             .after_round = " ",
                                             .my_gold = "$GAMELTEXTUI.T_DMMYGOLD",
                                             .cost = "$GAMELTEXTUI.T_DMGOLDBUYIN",
                                             .give_up = "$GAMELTEXTUI.T_DMGIVEUP"},
                                   .round_banner = round_banner,
                                   .GetRoundString = GetRoundString,
                                   .money = short_money,
                                   .only_full_buys = false,
                                   .pots_need_takings = false,
                                   .money_is_heard = false,
                                   .result_empties = true,
                                   .seat_timers = false,
                                   .money_has_steps = true,
                                   .counts_players = true,
                                   .notes_give_up = true,
                                   .hidden_are_mute = true,
                                   .shows_my_name = true,
                                   .ante_from_zero = true,
                                   .music_with_round = true,
                                   .room_shows_round = true};
