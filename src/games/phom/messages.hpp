#pragma once
#include "games/common/messages.hpp"

// What Phom (06) says beside the messages of all tables. The client has no such table: it only enters the room.

TABLE_MESSAGES(06)
using st06_RANK = st_RANK;
using st06_SESSIONUSERINFO = st_SESSIONUSERINFO;
using S_06_REQ_SENDTO_TIP = S_REQ_SENDTO_TIP<6>;
using R_06_SENDTO_TIP = R_SENDTO_TIP<6>;
using S_06_SETVOICE = S_SETVOICE<6>;
using R_06_CURRENTSUN = R_CURRENTSUN<6>;
using S_06_CHOICE_CARD = S_CHOICE_CARD<6>;
using R_06_CHOICE_ERROR = R_CHOICE_ERROR<6>;
using R_06_CHECKOK = R_CHECKOK<6>;

struct st06_CARDBASE {
    Byte nNO, nTYPE, nJOKER_NO, nJOKER_TYPE;
};
struct st06_CARD {
    Byte nUSERPOS, nCARDPOS;
    st06_CARDBASE stINFO;
};
struct st06_RCARD {
    Byte nMULTI;
    st06_CARDBASE stINFO;
};
struct st06_MOVECARD {
    st06_USER_BASE stFROM, stTO;
    Byte nFROMPOS, nTOPOS;
    st06_CARDBASE stINFO;
};
struct st06_DIVIDEDATA {
    st06_USER_BASE stUSER;
    List<st06_TIME> lTIME;
    List<st06_CARD> lCARDS;
};
struct st06_HEART_INFO {
    Byte nFROM, nTO;
    Long nMULT;
    st06_TIME stTIME;
};
struct st06_PENALTY_INFO {
    Byte nGETPOS, nLOSTPOS;
    Money stMONEY;
};
struct st06_RESULT {
    st06_USER_BASE stUSER;
    List<st06_RCARD> lCARDS;
    Byte nSCORE, nNO_REG_MULTI, nU_MULTI, nRANK;
    Money stHAVEMONEY, stRESULTMONEY;
};
struct st06_STATE_PLAYER {
    st06_USER_BASE stUSER;
    Byte nISPLAYER, nDIS, nEXITBOOKING;
    Money stHAVEMONEY;
    List<st06_CARD> lCARDS, lSTANDBY1, lSTANDBY2, lSTANDBY3, lDROPCARD;
    Long nTAKECOUNT;
};

// The first player and the deal

struct R_06_CHOICE_SUN {
    static constexpr int ID = 60116;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st06_TIME> lANITIME;
    List<st06_CARD> lCARDS;
};
struct R_06_CHOICE_CARD {
    static constexpr int ID = 60118;
    st06_USER_BASE stUSER;
    Byte nCHOICE;
    st06_CARD stCARD;
};
struct R_06_DIVIDE {
    static constexpr int ID = 60120;
    Byte nSTEP;
    Long nDIVIDETIME;
    List<st06_DIVIDEDATA> lUSERS;
    Long nDECKCOUNT;
};

// Turns: drop a card, draw one or take one for a phom

struct R_06_CURRENTTURN {
    static constexpr int ID = 60121;
    Byte nSTEP;
    st06_USER_BASE stUSER;
    Long nTIME;
    st06_CARD stDROPCARD;
};
struct S_06_CARDDROP {
    static constexpr int ID = 60122;
    Seq nIDX;
    st06_CARD stDROPCARD;
};
struct R_06_CARDDROP {
    static constexpr int ID = 60123;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st06_TIME> lANITIME;
    st06_USER_BASE stUSER;
    st06_CARD stDROPCARD;
};
struct S_06_CARDREC {
    static constexpr int ID = 60124;
    Seq nIDX;
};
struct R_06_CARDREC {
    static constexpr int ID = 60125;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st06_TIME> lANITIME;
    st06_USER_BASE stADDUSER;
    st06_CARD stADDCARD;
    Long nDECKCOUNT;
};
struct S_06_REQ_PHOM {
    static constexpr int ID = 60126;
    Seq nIDX;
    List<st06_CARD> lCARDS;
};
struct R_06_PHOM {
    static constexpr int ID = 60127;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st06_TIME> lANITIME;
    st06_USER_BASE stDROPUSER;
    st06_CARD stDROPCARD;
    Byte nDROP_TAKECOUNT;
    st06_USER_BASE stPHOMUSER;
    List<st06_CARD> lPHOMCARDS;
    Long nPHOMTYPE;
    Byte nCARDPOS;
    st06_USER_BASE stSUN;
    Byte nMOVECARD;
    st06_CARD stMOVECARD;
    st06_PENALTY_INFO stPENALTY;
    st06_HEART_INFO stHEART;
};
struct S_06_CARDCHANGE {
    static constexpr int ID = 60133;
    Seq nIDX;
    Byte nCARDPOS;
    Long nPHOMTYPE;
    List<st06_CARD> lHANDCARD, lPHOMCARD;
};
struct R_06_CARDCHANGE {
    static constexpr int ID = 60134;
    st06_USER_BASE stUSER;
    List<st06_TIME> lANITIME;
    Byte nCARDPOS;
    Long nPHOMTYPE;
    List<st06_CARD> lHANDCARD, lPHOMCARD;
};

// Laying down and attaching

struct S_06_CARDREG {
    static constexpr int ID = 60128;
    Seq nIDX;
    List<st06_CARD> lREG_STCARDS, lREG_BUNCARDS, lATT_STCARD, lATT_BUNCARD;
};
struct R_06_CARDREG {
    static constexpr int ID = 60129;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st06_TIME> lANITIME;
    st06_USER_BASE stREGUSER;
    List<st06_CARD> lREG_STCARDS, lREG_BUNCARDS, lATT_STCARD, lATT_BUNCARD;
    Byte nREG, nDROP;
};
struct R_06_3PHOM_REG {
    static constexpr int ID = 60130;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st06_TIME> lANITIME;
    st06_USER_BASE stREGUSER;
    List<st06_CARD> lREG1;
    Long nREGTYPE1;
    List<st06_CARD> lREG2;
    Long nREGTYPE2;
    List<st06_CARD> lREGTYPE3;
    Long nREGTYPE3;
    Byte nREG, nDROP;
};
struct S_06_CARD_U {
    static constexpr int ID = 60131;
    Seq nIDX;
};
struct R_06_CARD_U {
    static constexpr int ID = 60132;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st06_TIME> lANITIME;
    st06_USER_BASE stREGUSER;
    st06_CARD stDROP;
    List<st06_CARD> lPHOM, lREG_STR, lREG_BUN, lATT_STR, lATT_BUN;
    st06_CARD stDODROP;
};
struct R_06_DISPLAYU {
    static constexpr int ID = 60145;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st06_TIME> lANITIME;
    st06_USER_BASE stU_USER;
};

// The end of a game

struct R_06_RESULT {
    static constexpr int ID = 60135;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st06_TIME> lANITIME;
    List<st06_RESULT> lUSER;
    Byte nHEART_MULTI;
    Long nTOTALMULTI;
    Byte nISJACKPOT;
    Money stJACKPOTMONEY;
};
struct R_06_RESULTJACKPOT {
    static constexpr int ID = 60142;
    Byte nSTEP;
    Long nSTEPTIME;
    Byte nISJACKPOT;
    List<st06_TIME> lANITIME;
    Byte nTO_POS;
    Money stHAVEMONEY, stJACKPOTMONEY, stRESULTTOTAL;
};

// The whole table, for a player who comes back
struct R_06_GAMESTATE {
    static constexpr int ID = 60143;
    Byte nSTEP;
    Long nTIME;
    st06_USER_BASE stSUN;
    List<st06_STATE_PLAYER> lUSERSTATE;
    List<st06_CARD> lREG_STCARDS, lREG_BUNCARDS, lATT_STCARD, lATT_BUNCARD;
    Long nDECKCOUNT;
    st06_HEART_INFO stHEART;
};

using PhomMessages = Messages<S_06_REQ_SENDTO_TIP, R_06_SENDTO_TIP, S_06_SETVOICE, R_06_CURRENTSUN, S_06_CHOICE_CARD,
                              R_06_CHOICE_ERROR, R_06_CHECKOK, R_06_CHOICE_SUN, R_06_CHOICE_CARD, R_06_DIVIDE,
                              R_06_CURRENTTURN, S_06_CARDDROP, R_06_CARDDROP, S_06_CARDREC, R_06_CARDREC, S_06_REQ_PHOM,
                              R_06_PHOM, S_06_CARDCHANGE, R_06_CARDCHANGE, S_06_CARDREG, R_06_CARDREG, R_06_3PHOM_REG,
                              S_06_CARD_U, R_06_CARD_U, R_06_DISPLAYU, R_06_RESULT, R_06_RESULTJACKPOT, R_06_GAMESTATE>;
