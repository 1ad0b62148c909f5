#pragma once
#include "lobbyproto/records.hpp"

// What both mini-games say alike.

enum class BetPosition { NONE, TAI, XIU, RED, BLUE, YELLOW }; // a side of the dice or a snail

struct st00_MINIGAME01 {
    String szGAMECODE; // 51 Tai Xiu, 52 snail race
    Byte nBTNSTATE;    // 1 enables the icon, 3 moves all of them out of view
    Byte nISNEW, nISHOT, nISCOMINGSOON, nISMAINTENANCE;
};
// A chip; those of index 7 to 14 are shown.
struct st00_BUTTONSET {
    Byte nINDEX, nSTATE;
    String szMSG;
    st00_INT64 stMONEY;
};
struct MiniGameRank {
    Long nRANK;
    String szNICK, szPHOTO;
    st00_INT64 stBETMONEY;
};
struct st00_BET_RESULT_HIS {
    st00_INT64 stGAME_IDX;
    String szDATE;
    Byte nWINTYPE;             // BetPosition of the bet
    st00_INT64 stRESULT_MONEY; // negative if lost
};

struct R_00_MINIGAMELIST {
    static constexpr int ID = 601;
    List<st00_MINIGAME01> lLIST;
};
using S_00_REQ_OPENMINIGAME = GameRequest<602>;
using S_00_REQ_CLOSEMINIGAME = GameRequest<603>;
struct S_00_REQ_MINI_CHAT {
    static constexpr int ID = 604;
    Seq nIDX;
    String szGAMECODE, szMESSAGE;
};
struct R_00_MINI_CHAT {
    static constexpr int ID = 605;
    String szGAMECODE; // empty: both windows
    Byte nCHATTYPE;
    String szNICK, szMESSAGE;
};
struct R_00_MINI_STEP {
    static constexpr int ID = 606;
    String szGAMECODE;
    Long nSTEP, nTIME;
};
struct R_00_MINI_CLOSEGAME {
    static constexpr int ID = 607;
    String szGAMECODE;
};
using S_00_REQ_MINI_BET_RESULT_HIS = GameRequest<608>;
struct R_00_MINI_BET_RESULT_HIS {
    static constexpr int ID = 609;
    String szGAMECODE;
    List<st00_BET_RESULT_HIS> lHIS; // the newest first
};

using MiniGameMessages =
    Messages<R_00_MINIGAMELIST, S_00_REQ_OPENMINIGAME, S_00_REQ_CLOSEMINIGAME, S_00_REQ_MINI_CHAT, R_00_MINI_CHAT,
             R_00_MINI_STEP, R_00_MINI_CLOSEGAME, S_00_REQ_MINI_BET_RESULT_HIS, R_00_MINI_BET_RESULT_HIS>;
