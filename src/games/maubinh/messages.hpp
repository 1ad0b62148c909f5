#pragma once
#include "games/common/messages.hpp"

// What Mau Binh (05) says beside the messages of all tables. Each entry of lANITIME times the phase that its nINDEX
// names.

TABLE_MESSAGES(05)
using st05_CARD = st_CARD;
using st05_SESSIONUSERINFO = st_SESSIONUSERINFO;
using S_05_REQ_SENDTO_TIP = S_REQ_SENDTO_TIP<5>;
using R_05_SENDTO_TIP = R_SENDTO_TIP<5>;
using S_05_SETVOICE = S_SETVOICE<5>;
using R_05_CURRENTSUN = R_CURRENTSUN<5>;
using R_05_CHECKOK = R_CHECKOK<5>;
using R_05_RESULTJACKPOT = R_RESULTJACKPOT<5>;

struct st05_BCARD {
    st05_CARD stINFO;
    Byte nJOKBO;
};
struct st05_DIVIDEDATA {
    st05_USER_BASE stUSER;
    List<st05_TIME> lANITIME;
    List<st05_BCARD> lCARDS;
};
struct st05_OPENDATA {
    st05_USER_BASE stUSER;
    Long nTIME;
    List<st05_BCARD> lCARDS;
};
struct st05_STATE_PLAYER {
    st05_USER_BASE stUSER;
    Byte nISPLAYER, nDIS, nEXITBOOKING, nSET, nJOKBO, nMULTI, nMAUBINH;
    Money stRESULTMONEY;
    List<st05_BCARD> lCARDS;
};

struct st05_RESULTCARD {
    st05_USER_BASE stUSER;
    Byte nJOKBO;
    List<st05_BCARD> lCARDS;
};
struct st05_RESULT_PART {
    st05_USER_BASE stUSER;
    Byte nWINLOSE, nJOKBO, nMULTI, nSETFAILED, nMAUBINH;
    Money stRESULTMONEY, stRESULTTOTAL;
    st05_USERMONEY stHAVEMONEY;
};
struct st05_RESULT_PARTINFO {
    st05_USER_BASE stUSER;
    List<st05_TIME> lANITIME;
    Byte nSETFAILED, nMAUBINH;
    List<st05_RESULT_PART> lWINLOSE;
};
struct st05_RESULT_DATA {
    st05_USER_BASE stUSER;
    List<st05_TIME> lANITIME;
    st05_USERMONEY stHAVEMONEY;
    Byte nMAUBINH, nSETFAILED;
    Money stRESULTMONEY;
};
struct st05_ALLKILL {
    st05_USER_BASE stUSER;
    Money stKILLMONEY, stRESULTTOTAL;
    st05_USERMONEY stHAVEMONEY;
    List<st05_ALLKILL> lTOUSER;
};
struct st05_RESULT_ALLKILL {
    st05_USER_BASE stUSER;
    List<st05_TIME> lANITIME;
    Byte nKILL, nKILLED;
    Money stKILLEDMONEY;
    List<st05_ALLKILL> lKILL, lKILLED;
};

// Dealing and arranging: five cards behind, five in the middle, three in front

struct R_05_DIVIDE {
    static constexpr int ID = 50116;
    Byte nSTEP;
    Long nDIVIDETIME;
    List<st05_DIVIDEDATA> lUSERS;
};
struct R_05_MODSTART {
    static constexpr int ID = 50122;
    Byte nSTEP;
    Long nTIME;
    List<st05_BCARD> lCARDS;
};
struct R_05_AUTOJOKBO {
    static constexpr int ID = 50117;
    st05_USER_BASE stUSER;
    Byte nOVER;
    List<st05_BCARD> lLINE1, lLINE2, lLINE3;
};
struct S_05_SETJOKBO {
    static constexpr int ID = 50118;
    Seq nIDX;
    Byte nOVER;
    List<st05_BCARD> lCARDS;
};
struct R_05_SETJOKBO {
    static constexpr int ID = 50119;
    st05_USER_BASE stUSER;
    Byte nOVER;
};
struct S_05_CARDINFO {
    static constexpr int ID = 50120;
    Seq nIDX;
    Byte nSTEP;
    List<st05_BCARD> lCARD;
};
struct R_05_CARDINFO {
    static constexpr int ID = 50121;
    List<st05_BCARD> lCARD;
    Byte nSETFAILED;
};

// Results: line by line, all-kills, the sum

struct R_05_RESULTPART {
    static constexpr int ID = 50123;
    Byte nSTEP;
    Long nSTEPTIME;
    Byte nMAUBINH;
    List<st05_TIME> lANITIME;
    List<st05_RESULTCARD> lCARDS;
    List<st05_RESULT_PARTINFO> lWINLOSE;
};
struct R_05_RESULTALLKILL {
    static constexpr int ID = 50124;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st05_RESULT_ALLKILL> lUSER;
    List<st05_ALLKILL> lKILLINFO;
};
struct R_05_RESULT {
    static constexpr int ID = 50125;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st05_RESULT_DATA> lUSER;
};

// The whole table, for a player who joins or comes back
struct R_05_GAMESTATE {
    static constexpr int ID = 50127;
    Byte nSTEP;
    Long nTIME;
    st05_USER_BASE stSUN;
    List<st05_STATE_PLAYER> lUSERSTATE;
    Byte nISJACKPOT, nTO_POS;
    Money stJACKPOTMONEY;
};

using MauBinhMessages =
    Messages<S_05_REQ_SENDTO_TIP, R_05_SENDTO_TIP, S_05_SETVOICE, R_05_CURRENTSUN, R_05_CHECKOK, R_05_RESULTJACKPOT,
             R_05_DIVIDE, R_05_MODSTART, R_05_AUTOJOKBO, S_05_SETJOKBO, R_05_SETJOKBO, S_05_CARDINFO, R_05_CARDINFO,
             R_05_RESULTPART, R_05_RESULTALLKILL, R_05_RESULT, R_05_GAMESTATE>;
