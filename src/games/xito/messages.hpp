#pragma once
#include "games/common/messages.hpp"

// What Xi To (04) says beside the messages of all tables. The "sun" is the player who leads the hand.

TABLE_MESSAGES(04)
using st04_DM_REBUYINCNT = st_DM_REBUYINCNT;
using R_04_DMREBUYINCNT = R_DMREBUYINCNT<4>;
using S_04_REQ_MOVEROOM = S_REQ_MOVEROOM<4>;
using R_04_MOVEOK = R_MOVEOK<4>;
using S_04_SET_VOICE = S_SETVOICE<4>;
using R_04_BETBUTTON = R_BETBUTTON<4>;
using S_04_REQ_AUTOINFO = S_REQ_AUTOINFO<4>;
using R_04_AUTOINFO = R_AUTOINFO<4>;

struct st04_CARD {
    Byte nNO, nTYPE; // number and suit; both 53 when the player may not see the card
    Byte nISJOKBO;   // 1: belongs to the player's hand
};
struct st04_DIVIDCARD {
    st04_USER_BASE stUSER;
    Byte nLIVE, nMOVETYPE;
    Long nMOVE_FRONT, nMOVE_TIME, nDELAY_TIME, nSDELAY_TIME;
    List<st04_CARD> lCARDS;
    Byte nJOKBO, nISHIDDEN;
};
struct st04_ALL_USER_CARD {
    List<st04_DIVIDCARD> lDIVIDUSERCARD;
};
struct st04_USERBET {
    st04_USER_BASE stUSER;
    Money stBET, stRACE;
    Byte nRACE_CNT;
    st04_USERMONEY stHAVEMONEY;
    Money stCHIPMONEY; // what this action puts in
};
struct st04_BETINFO {
    Money stTOTAL, stBET;
    Byte nCURRENT, nCHECK;
    st04_USERBET stUSRBET;
};
struct st04_USERSTATE {
    st04_USER_BASE stUSER;
    Byte nDIS, nLIVE, nEXIT; // nLIVE 0: has folded
    Money stBET, stRACE;
    Byte nRACE_CNT;
    List<st04_CARD> lCARDS;
    st04_USERMONEY stHAVEMONEY;
};
struct st04_RESULT_INFO {
    st04_USER_BASE stUSER;
    Money stBET, stSIDE, stRESULT;
    Byte nRANK; // 1 is the winner
    List<st04_CARD> lJOKBOCARD;
    Byte nSHOWJOKBOANI, nJOKBO;
    st04_USERMONEY stHAVEMONEY;
};
struct st04_SESSIONUSERINFO {
    st04_USER_BASE stUSER;
    Byte nUSERSTATE, nISHOST;
    st04_LEVEL stLV;
    st04_PHOTO_INFO stPHOTO;
    Byte nSEX;
    Money stMONEY;
    String szUSERIP;
    Byte nDISCONNECT;
};

// Cards

struct R_04_GAMESTART {
    static constexpr int ID = 40112;
    Byte nSTEP;
    st04_USER_BASE stSUNUSER;
    Money stANTE, stTOTAL, stBET;
    List<st04_USERBET> lUSRBET;
    List<st04_DIVIDCARD> lDIVIDUSERCARD;
};
struct S_04_CARDACTION {
    static constexpr int ID = 40113;
    Seq nIDX;
    Byte nACTION;
    st04_USER_BASE stUSER;
    Byte nCARDPOS;
};
struct R_04_CARDACTION {
    static constexpr int ID = 40114;
    Byte nSTEP;
    st04_USER_BASE stSUNUSER;
    st04_ALL_USER_CARD stCARDDATA;
};
struct S_04_CARDREQUEST {
    static constexpr int ID = 40116;
    Seq nIDX;
    Byte nTYPE, nNOWCARDCNT;
};
struct R_04_CARDREQUEST {
    static constexpr int ID = 40117;
    Byte nSTEP;
    st04_USER_BASE stSUNUSER;
    st04_ALL_USER_CARD stCARDDATA;
};

// Bets

struct R_04_BATTINGSTART {
    static constexpr int ID = 40115;
    Byte nSTEP;
    st04_USER_BASE stSUNUSER;
    st04_ALL_USER_CARD stCARDDATA;
};
struct R_04_CURRENTSUN {
    static constexpr int ID = 40122;
    st04_USER_BASE stSUNUSER;
};
struct R_04_CURRENTBET {
    static constexpr int ID = 40123;
    Byte nSTEP;
    Long nTIME;
    st04_USER_BASE stSUN;
    st04_BETINFO stCURRENT;
};
struct S_04_USERBATTING {
    static constexpr int ID = 40119;
    Seq nIDX;
    Byte nBETSTAT;
};
struct R_04_USERBATTING {
    static constexpr int ID = 40120;
    st04_USER_BASE stUSER;
    Byte nSTEP, nBETSTAT;
    Money stTOTAL;
    st04_USERBET stCURRENT;
};
struct R_04_AUTOBET_STAT {
    static constexpr int ID = 40125;
    Byte nSTAT;
};

// The end of a hand

struct S_04_GAMEEND {
    static constexpr int ID = 40121;
    Seq nIDX;
};
struct R_04_RESULT {
    static constexpr int ID = 40124;
    Byte nSTEP, nLIVECNT;
    List<st04_RESULT_INFO> lRESULT;
    Long nRESULTTIME;
};
struct R_04_RESULTJACKPOT {
    static constexpr int ID = 40150;
    Byte nSTEP;
    Long nSTEPTIME;
    Byte nISJACKPOT;
    Long nANITIME, nMOVETIME, nROLLTIME;
    Byte nTO_POS;
    Money stJACKPOTMONEY, stRESULT_TOTAL;
    st04_USERMONEY stHAVEMONEY;
};

// The whole table, for a player who joins or comes back
struct R_04_USERGAMESTATE {
    static constexpr int ID = 40118;
    Byte nSTEP;
    st04_USER_BASE stSUNUSER;
    Money stANTE, stTOTAL, stBET;
    Byte nCHECK, nCURRENTBET;
    List<st04_USERSTATE> lUSRBET;
};

using XitoMessages =
    Messages<R_04_DMREBUYINCNT, S_04_REQ_MOVEROOM, R_04_MOVEOK, S_04_SET_VOICE, R_04_BETBUTTON, S_04_REQ_AUTOINFO,
             R_04_AUTOINFO, R_04_GAMESTART, S_04_CARDACTION, R_04_CARDACTION, S_04_CARDREQUEST, R_04_CARDREQUEST,
             R_04_BATTINGSTART, R_04_CURRENTSUN, R_04_CURRENTBET, S_04_USERBATTING, R_04_USERBATTING, R_04_AUTOBET_STAT,
             S_04_GAMEEND, R_04_RESULT, R_04_RESULTJACKPOT, R_04_USERGAMESTATE>;
