/*
 * Carries one round of the dice game and the windows around it. R_00_DS_GAMEINFO gives the whole
 * state at once, and smaller messages then update it: the start of a game, the seconds, bets, the
 * dice and the player's own result. stGAME_IDX ties the start, the dice and the history to one
 * game. History, ranking and bet list are each asked for separately. HI in a name stands for Xiu
 * and LOW for Tai.
 */
#pragma once
#include "lobbyproto/messages_minigame.hpp"

// Tai Xiu: three dice, a bet on the low side (Tai) or the high one (Xiu).

enum class TAIXIUSTEP { // of R_00_MINI_STEP
    // The values follow from the order: IS_STAY is 0, IS_BET is 3, IS_STOP_WAIT is 15. A step put
    // in the middle would shift all that follow.
    IS_STAY,
    IS_STOP,
    IS_READY,
    IS_BET,
    IS_BET_WAIT,
    IS_BET_END,
    IS_DISPLAY_WAIT,
    IS_DISPLAY_END,
    // This is 8, the same number as IS_SNAIL_RESULT in the snail race, so a bare step number means
    // nothing without its game.
    IS_DICE_RESULT,
    IS_DICE_RESULT_WAIT,
    IS_DICE_RESULT_END,
    IS_PERSONAL_RESULT,
    IS_PERSONAL_RESULT_WAIT,
    IS_PERSONAL_RESULT_END,
    IS_CLEAR,
    IS_STOP_WAIT
};

struct st00_DS_BET {
    Long nORDER;
    Byte nBETPOS; // BetPosition
    String szNICK, szBETTIME;
    st00_INT64 stBETMONEY;
    // Part of stBETMONEY, not added to it: a stake of 1000 with 300 booked leaves 700.
    st00_INT64 stBOOKING_BET; // the booked part of the stake
};
struct st00_DS_USERBETINFO {
    // Both fields have the same type, so swapping their order would still compile where the struct
    // is filled by position, and would exchange the sums.
    st00_INT64 stTOTAL, stBOOKING;
};
struct st00_DS_TOTALBETINFO {
    st00_INT64 stTOTAL;
    st00_DS_USERBETINFO stUSERBET;
    Long nBETCOUNT;
};
struct st00_DS_HISTORY {
    st00_INT64 stGAME_IDX;
    Byte nDICE1, nDICE2, nDICE3, nSCORE;
    Byte nWINTYPE; // BetPosition
};
using st00_DS_RANK = MiniGameRank;
struct st00_DS_BETLIST {
    Long nORDER;
    Byte nBETPOS; // BetPosition
    String szTIME, szNICK;
    st00_INT64 stBETMONEY;
    Byte nIN_BETTING; // 1: the other side covers it
};

struct R_00_DS_SEC {
    static constexpr int ID = 611;
    Long nSEC;
};
struct R_00_DS_RESULT_DICE {
    static constexpr int ID = 612;
    st00_INT64 stGAME_IDX;
    Byte nDICE1, nDICE2, nDICE3, nSCORE;
    Byte nWINTYPE; // BetPosition
    Long nTIME;
};
struct R_00_DS_RESULT_MONEY {
    static constexpr int ID = 613;
    String szNICK;
    // Not a yes or no: a plain test for non-zero would take a loss for a win.
    Long nWINLOSE; // 1 won, 2 lost, 3 did not bet
    String szTIME;
    st00_INT64 stRESULTMONEY, stHAVEMONEY;
};
struct R_00_DS_GAMEINFO {
    static constexpr int ID = 614;
    String szNICK;
    Long nSTEP, nSEC;
    List<st00_BUTTONSET> lBTNS;
    st00_DS_TOTALBETINFO stHI;  // Xiu
    st00_DS_TOTALBETINFO stLOW; // Tai
    st00_INT64 stGAME_IDX, stHAVEMONEY;
};
using S_00_REQ_DS_HISTORY = EmptyRequest<615>;
struct R_00_DS_HISTORY {
    static constexpr int ID = 616;
    String szNICK;
    Long nHICNT, nLOWCNT;
    List<st00_DS_HISTORY> lHISTORYS; // the newest last
};
using S_00_REQ_DS_RANK = EmptyRequest<617>;
struct R_00_DS_RANK {
    static constexpr int ID = 618;
    String szNICK;
    List<st00_DS_RANK> lRANKS;
};
using S_00_REQ_DS_BETLIST = EmptyRequest<619>;
struct R_00_DS_BETLIST {
    static constexpr int ID = 620;
    String szNICK;
    Byte nCUR, nTOTAL;
    List<st00_DS_BETLIST> lLIST;
};
struct S_00_REQ_DS_BET {
    static constexpr int ID = 621;
    Seq nIDX;
    st00_DS_BET stBET;
};
// The two aliases below have the same fields but different numbers, which makes them separate
// types; a handler for a new bet does not receive a changed one by accident.
template <int Id> struct PlayerBet {
    static constexpr int ID = Id;
    String szNICK;
    st00_DS_BET stBET;
};
using R_00_DS_BET = PlayerBet<622>;
using R_00_DS_BETCHANGE = PlayerBet<623>;
struct R_00_DS_GAMESTART {
    static constexpr int ID = 624;
    st00_INT64 stGAME_IDX;
    Long nSEC;
};
struct R_00_DS_OTHERBET {
    static constexpr int ID = 625;
    List<st00_DS_BET> lBET;
};

using TaiXiuMessages =
    Messages<R_00_DS_SEC, R_00_DS_RESULT_DICE, R_00_DS_RESULT_MONEY, R_00_DS_GAMEINFO, S_00_REQ_DS_HISTORY,
             R_00_DS_HISTORY, S_00_REQ_DS_RANK, R_00_DS_RANK, S_00_REQ_DS_BETLIST, R_00_DS_BETLIST, S_00_REQ_DS_BET,
             R_00_DS_BET, R_00_DS_BETCHANGE, R_00_DS_GAMESTART, R_00_DS_OTHERBET>;
