#pragma once

// clang-format off
// How far a game is. Only the server moves it on; most steps have a twin in which it waits for their show.
enum class GAME_STEP_05 {
    IS_STOP, IS_READY, IS_START_WAIT,
    IS_DM_ROUND_ANI, IS_DM_ROUND_ANI_WAIT, IS_DM_DEALER_ANI, IS_DM_DEALER_ANI_WAIT,
    IS_DIVIDE, IS_DIVIDE_WAIT, IS_MAKE, IS_MAKE_WAIT, IS_CARDINFO, IS_CARDINFO_WAIT,
    IS_RESULT_WAIT, IS_RESULT, IS_RESULT_START_WAIT, IS_MAUBINH, IS_MAUBINH_WAIT, IS_RESULT_ONCE, IS_RESULT_ONCE_WAIT,
    IS_RESULT_1, IS_RESULT_1_WAIT, IS_RESULT_2, IS_RESULT_2_WAIT, IS_RESULT_3, IS_RESULT_3_WAIT,
    IS_RESULT_CHOICE_A, IS_RESULT_ALLKILL, IS_RESULT_ALLKILL_WAIT, IS_RESULT_TOTAL, IS_RESULT_TOTAL_WAIT,
    IS_RESULT_CHOICE_J, IS_RESULT_JACKPOT, IS_RESULT_JACKPOT_WAIT, IS_STOP_WAIT,
    IS_DM_REBUYIN, IS_DM_REBUYIN_WAIT, IS_DM_GIVEUP_ANI, IS_DM_GIVEUP_ANI_WAIT, IS_DM_EXILE_WAIT, IS_DM_RESULT,
    IS_DM_RESULT_MONEY_ANI, IS_DM_RESULT_MONEY_ANI_WAIT, IS_DM_RESULT_WINNER_ANI, IS_DM_RESULT_WINNER_ANI_WAIT,
    _STEP_MAX
};

// What an entry of a message's lANITIME times.
enum class EM_TIME_05 {
    CARD_MOVE, CARD_MOVE_DELAY, MONEY_MOVE, DIVIDE_WAIT, MAkE_TIME, CARDINFO_WAIT, MAUBINH_WAIT,
    RESULT_1_WAIT, RESULT_2_WAIT, RESULT_3_WAIT, RESULT_ALLKILL_WAIT, RESULT_TOTAL_WAIT, RESULT_JACKPOT_WAIT,
    STOP_WAIT, START_DELAY, STEP_DELAY, TIME_DELAY, PING_TIME, CHAT_BLOCK, CHAT_INPUT_LIMIT, AUTORUN_TIME,
    PREVIEW_TIME, JACKPOTOPEN_TIME, JACKPOTMOVE_TIME, JACKPOTSUCESS_TIME, CARD_OPEN, JOKBO_VIEW, RESULT_START_WAIT,
    JACKPOT_ROLLTIME, JACKPOT_ANI,
    DM_DEALER_ANI_TIME, DM_REBUYIN_TIME, DM_EXILE_TIME, DM_ROUND_ANI_TIME, DM_RESULT_ANI_TIME, DM_RESULT_MONEY_MOVE,
    DM_GIVEUP_MONEY_MOVE, DM_START_READY_TIME, DM_START_READY_DELAY, MAX_TIME
};

// The server's grades of a line, and of all 13 cards.
enum class GRADE_POINT_05 {
    _TOP, _ONEPAIR, _TWOPAIR, _TRIPLE, _STRAIGHT, _STRAIGHT_MT, _FLUSH, _FULLHOUSE, _POKER, _NORMAL_SF, _ROYAL_SF,
    _SPECIAL_PAIR6, _SPECIAL_ST3, _SPECIAL_FLUSH3, _SPECIAL_ST13, _SPECIAL_ST_FL13
};
// clang-format on
static_assert(int(GAME_STEP_05::_STEP_MAX) == 45 && int(EM_TIME_05::MAX_TIME) == 39);

constexpr int extra_grade = 100; // is added to the grade of a hand that counts extra in its line

constexpr bool instant_grade(int grade) {
    return grade >= int(GRADE_POINT_05::_SPECIAL_PAIR6) && grade <= int(GRADE_POINT_05::_SPECIAL_ST_FL13);
}
constexpr bool big_grade(int grade) { return grade >= int(GRADE_POINT_05::_POKER) && grade <= 150; }

// Lines are counted from 0: back, middle, front.
constexpr GAME_STEP_05 step_of_line(int line) { return GAME_STEP_05(int(GAME_STEP_05::IS_RESULT_1) + 2 * line); }
constexpr int line_of_step(GAME_STEP_05 step) { // -1: it belongs to none
    const bool in_lines = step >= GAME_STEP_05::IS_RESULT_1 && step <= GAME_STEP_05::IS_RESULT_3_WAIT;
    return in_lines ? (int(step) - int(GAME_STEP_05::IS_RESULT_1)) / 2 : -1;
}

enum class BTN_IDX_05 {
    _BTN_HELP = 4,
    _BTN_AUTO_SET = 7,
    _BTN_LIKE = 10
}; // the server's other buttons do nothing here
