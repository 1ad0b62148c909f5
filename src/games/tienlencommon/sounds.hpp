#pragma once
#include "games/common/frame/game_main.hpp"

// The clips and spoken remarks of Tien Len and Solo:  EffPlay(GS_CARDMOVE);  VoicePlay(M_HA_PASS_01, sex);

namespace tienlen_sounds {

// clang-format off
constexpr std::string_view
    CS_CLICK = "e_Click", GS_CARDMOVE = "e_card", GS_CARDMOVE_SP = "cardmove", GS_CARDSUFFLE = "e_CardShuffle",
    GS_CARDSORT = "e_SORT", GS_CARDCOLLECT = "e_SORT", GS_ONECARD = "e_onecard", GS_STRAIGHT = "Gold_box_move",
    GS_TRIPLE = "e_Triple", GS_3PAIR = "e_3Pair", GS_2 = "e_2", GS_SP_ONECARD = "s_onecard", GS_SP_TRIPLE = "s_triple",
    GS_SP_STRAIGHT = "e_Straight", GS_LASTCARD = "cardimpact", GS_ALLCARD = "e_allcard",
    GS_EXIT_BOOKING = "NS_OUT_VOL", GS_EXIT_BOOKING_CANCLE = "NS_OUT_CAN", GS_WIN = "e_win", GS_LOSE = "lose",
    GS_J_WIN = "j_win", GS_J_LOSE = "j_lose", GS_MISSION_START = "CreateMission", GS_MISSION_MOVE = "MovingHeart",
    GS_BOMB_MOVE = "boom_move", GS_BOMB = "boom", GS_TIMER = "e_timer", GS_TURN = "myturn", GS_AUTO_ON = "AUTO_ON",
    GS_AUTO_OFF = "AUTO_OFF", GS_13STRAIGHT = "Straight13", GS_SPJOKBO = "Pedigree", GS_RESULT_MONEY = "growth",
    GS_RESULT_HEART = "HeartDrainage", GS_VIEW_CARD = "ShowCard",
    GS_COMBO = "NS_Combo_", GS_PENALTY = "NS_Combo_10", GS_PENALTY_MOVE = "Drainage", GS_GROWTH = "growth_penalty";

struct Remark { // so many lines that say the same
    int first, lines;
    std::string_view set = "DA";
};
constexpr Remark
    M_HA_PASS_01{1, 4}, M_HA_PASS2_01{5, 3}, M_HA_RANK1_01{8, 2}, M_HA_PENATLY_01{10, 1}, M_HA_RANK_2_01{22, 2},
    M_HA_RANK_3_01{24, 2}, M_HA_TIMEOVER_01{26, 2}, M_HA_PENALTY_1_01{28, 3}, M_HA_PENALTY_2_01{31, 3},
    M_HA_PENALTY_3_01{34, 3}, M_HA_PENALTY_BOMB_01{37, 3}, M_HA_13STRAIGHT_01{40, 3}, M_HA_5PAIR_01{43, 1},
    M_HA_12STARIGHT_01{44, 1}, M_HA_2POKER_01{45, 1}, M_HA_6PAIR_01{46, 1}, M_HA_WIN_BIG_01{47, 2}, M_HA_WIN_01{49, 2},
    M_HA_LOSE_01{51, 2}, M_HA_LOSE_JOKBO_01{53, 2},
    M_HA_WIN_1_01{1, 3, "DS"}, M_HA_WIN_2_01{4, 3, "DS"}, M_HA_WIN_3_01{7, 2, "DS"}, M_HA_WIN_4_01{9, 3, "DS"},
    M_HA_LOSE_1_01{12, 1, "DS"}, M_HA_LOSE_2_01{13, 1, "DS"}, M_HA_LOSE_3_01{14, 2, "DS"}, M_HA_LOSE_4_01{16, 2, "DS"},
    M_HA_LASTCARD_01{18, 4, "DS"};
// clang-format on

inline void EffPlay(std::string_view clip) { table()->sound().EffPlay(clip); }
inline void VoicePlay(Remark remark, int sex) { table()->sound().say(remark.first, remark.lines, sex, remark.set); }

} // namespace tienlen_sounds
