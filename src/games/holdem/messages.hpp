#pragma once
#include "games/common/messages.hpp"

// What Hold'em (03) says beside the messages of all tables.

TABLE_MESSAGES(03)
using st03_CARD = st_CARD;
using st03_SESSIONUSERINFO = st_SESSIONUSERINFO;
using st03_DM_REBUYINCNT = st_DM_REBUYINCNT;
using R_03_DMREBUYINCNT = R_DMREBUYINCNT<3>;
using S_03_REQ_SENDTO_TIP = S_REQ_SENDTO_TIP<3>;
using R_03_SENDTO_TIP = R_SENDTO_TIP<3>;
using S_03_REQ_MOVEROOM = S_REQ_MOVEROOM<3>;
using R_03_MOVEOK = R_MOVEOK<3>;
using S_03_SET_VOICE = S_SETVOICE<3>;
using R_03_CHECKOK = R_CHECKOK<3>;
using R_03_BETBUTTON = R_BETBUTTON<3>;
using S_03_REQ_AUTOINFO = S_REQ_AUTOINFO<3>;
using R_03_AUTOINFO = R_AUTOINFO<3>;

enum class JOKBO1_03 {
    _TOP,
    _ONEPAIR,
    _TWOPAIR,
    _TRIPLE,
    _STRAIGHT,
    _FLUSH,
    _FULLHOUSE,
    _POKER,
    _NORMAL_SF,
    _ROYAL_SF,
    _JOKBO_MAX
};

// Buttons, and the bets that they stand for
// clang-format off
enum class BTN_IDX_03 {
    BTN_MENU, BTN_EXIT, BTN_JOKBO, BTN_SOUND_ON, BTN_SOUND_OFF, BTN_MENU_END, BTN_STANDUP, BTN_EMO, BTN_CHAT,
    BTN_NPC_TIP, BTN_ROOM_CHANGE,
    BTN_RAISE, BTN_RAISE_ALLIN, BTN_RAISE_POT, BTN_RAISE_POTX5, BTN_RAISE_POTX10, BTN_RAISE_POTX20, BTN_RAISE_OK,
    BTN_CHECK, BTN_CALL, BTN_FOLD, BTN_ANYCALL, BTN_CHECKFOLD,
    BTN_MACRO, BTN_MACRO_W1, BTN_MACRO_W2, BTN_MACRO_W3, BTN_MACRO_W4, BTN_MACRO_W5, BTN_MACRO_L1, BTN_MACRO_L2,
    BTN_MACRO_L3, BTN_MACRO_L4, BTN_MACRO_L5,
    BTN_MACRO_T1, BTN_MACRO_T2, BTN_MACRO_T3, BTN_MACRO_T4, BTN_MACRO_T5, BTN_MACRO_E1, BTN_MACRO_E2, BTN_MACRO_E3,
    BTN_MACRO_E4, BTN_MACRO_E5, BTN_NORMAL_END,
    BTN_LIKE, BTN_FRIEND, BTN_FRIEND_BLOCK, BTN_SEND_EMO1, BTN_SEND_EMO2, BTN_SEND_EMO3, BTN_SEND_EMO4, BTN_SEND_EMO5,
    BTN_SEND_EMO6, BTN_SEND_EMO7, BTN_SEND_EMO8, BTN_SEND_EMO9, BTN_SEND_EMO10,
    BTN_AUTO_SET, BTN_AUTO_CANCEL, BTN_AUTO_BUYIN, BTN_AUTO_BUYIN_1, BTN_AUTO_BUYIN_2, BTN_AUTO_BUYIN_3,
    BTN_AUTO_BUYIN_4,
    BTN_AUTO_KEEP, BTN_AUTO_KEEP_1, BTN_AUTO_KEEP_2, BTN_AUTO_KEEP_3, BTN_AUTO_KEEP_4,
    BTN_AUTO_STYLE_1, BTN_AUTO_STYLE_2, BTN_AUTO_STYLE_3, BTN_AUTO_START, BTN_HELP, BTN_MAX
};
// clang-format on

struct st03_COMCARD {
    Byte nISNEW;
    st03_CARD stCARD;
};
struct st03_RAISE_BTN {
    List<st03_BUTTONSET> lBTN;
    Money stBUYIN_MONEY, stRAISE_MONEY; // the most and the least
    Long nGAGE_CELL_COUNT;
    Money stGAGE_CELL_MONEY;
};
struct st03_BET_DATA {
    st03_USER_BASE stUSER;
    Money stMONEY, stGAP_MONEY, stTOTALBETMONEY;
    Long nBEFOREBETTYPE;
};
struct st03_DIVIDEDATA {
    st03_USER_BASE stUSER;
    Long nMOVE_TIME, nDELAY_TIME; // those of the first player hold for the whole deal
    Byte nJOKBO1, nTOPNO;
    List<st03_CARD> lCARDS;
};
struct st03_OPENDATA {
    st03_USER_BASE stUSER;
    Long nTIME;
    Byte nJOKBO, nWIN;
    List<st03_CARD> lCARDS;
};
struct st03_RESULTANI {
    st03_USER_BASE stUSER;
    Byte nWINLOSE, nJOKBO;
    List<st03_CARD> lJOKBOCARD, lRESULTCARD;
};
struct st03_RESULTDATA {
    st03_USER_BASE stUSER;
    Money stMONEY, stGAP_MONEY;
    Byte nWINLOSE;
    Long nMOVETIME;
    Byte nJOKBO;
    Money stRESULTMONEY;
};
struct st03_STATE_PLAYER {
    st03_USER_BASE stUSER;
    Byte nISPLAYER, nDIS, nDIE, nGIVEUP, nISOPEN, nJOKBO, nRANK, nRESULT_STATE;
    Money stRESULTMONEY;
    List<st03_CARD> lCARDS;
    st03_BET_DATA stCURBET;
};

// Sitting down, buying in and standing up

struct S_03_REQ_SITDOWN {
    static constexpr int ID = 30109;
    Seq nIDX;
    Byte nSERIAL;
};
struct R_03_SITERR {
    static constexpr int ID = 30110;
    String szERRMSG;
    Byte nCLOSESEC;
};
struct R_03_BUYININFO {
    static constexpr int ID = 30120;
    Long nSIT_NO;
    Money stMONEY, stMIN_BUYIN, stMAX_BUYIN;
    Long nBUYIN_PER;
    Byte nAUTOBUYIN;
};
struct S_03_REQ_BUYINSET {
    static constexpr int ID = 30121;
    Seq nIDX;
    Long nSIT_NO;
    Money stBUYINMONEY;
    Long nBUYIN_PER;
    Byte nAUTOBUYIN;
};
struct R_03_BUYIN {
    static constexpr int ID = 30122;
    st03_USER_BASE stUSER;
    Money stBUYIN;
};
struct R_03_STANDUPBOOKING {
    static constexpr int ID = 30112;
    st03_USER_BASE stUSER;
    Byte nSTANDUP;
};
struct R_03_STANDUPERR {
    static constexpr int ID = 30113;
    String szERRMSG;
};
struct R_03_ASKMESSAGE {
    static constexpr int ID = 30156;
    Byte nKIND; // 0: fold and stand up? 1: no place to watch, leave?
};

// Dealing

struct R_03_STARTPLAYER {
    static constexpr int ID = 30149;
    List<st03_USER_BASE> lUSER;
};
struct R_03_CURRENTSUN {
    static constexpr int ID = 30127;
    st03_USER_BASE stUSER;
    Long nTIME;
};
struct R_03_BLINDBET {
    static constexpr int ID = 30124;
    Byte nSTEP;
    Long nBETTIME, nMOVETIME, nBBDELAY;
    List<st03_BET_DATA> lBLINDBET;
};
struct R_03_DIVIDE {
    static constexpr int ID = 30125;
    Byte nSTEP;
    Long nDIVIDETIME, nCHECKTIME;
    List<st03_DIVIDEDATA> lUSERS;
};
struct R_03_CARDADD {
    static constexpr int ID = 30137;
    Byte nSTEP;
    Long nDIVIDETIME, nCHECKTIME;
    List<st03_DIVIDEDATA> lUSER;
};
struct R_03_COMCARDOPEN {
    static constexpr int ID = 30147;
    Byte nSTEP;
    Long nOPENTIME, nDELAYTIME;
    List<st03_COMCARD> lCARDS;
};
struct R_03_JOKBONOTICE {
    static constexpr int ID = 30148;
    Byte nISHAND;
    String szHAND;
    Byte nHANDLEVEL, nJOKBO, nJOKBOLEVEL;
    List<st03_CARD> lJOKBOCARD;
};

// Betting

struct R_03_CURRENTTURN {
    static constexpr int ID = 30126;
    Byte nSTEP;
    st03_USER_BASE stUSER;
    Long nTIME;
    List<st03_BUTTONSET> lBTNS;
    st03_RAISE_BTN stRAISE;
    Money stCALL_MONEY;
};
struct S_03_BETTING {
    static constexpr int ID = 30128;
    Seq nIDX;
    Byte nBTNIDX;
    Money stBETMONEY;
};
struct R_03_BETTING {
    static constexpr int ID = 30131;
    st03_USER_BASE stUSER;
    Byte nBTNIDX, nISDIE;
    Money stMONEY, stGAP_MONEY;
    Long nMOVETIME;
    Money stBETMONEY, stTOTALBETMONEY;
    st03_VOICE stVOICETYPE;
};
struct S_03_BET_BOOKING {
    static constexpr int ID = 30129;
    Seq nIDX;
    Byte nBTNIDX;
};
struct R_03_BET_BOOKING {
    static constexpr int ID = 30130;
    Byte nBTNIDX, nISBOOKING;
};
struct R_03_GIVEUP {
    static constexpr int ID = 30138;
    st03_USER_BASE stUSER;
    Long nMOVETIME;
    Money stBETMONEY;
};

// The end of a hand

struct R_03_CARDOPEN {
    static constexpr int ID = 30132;
    Byte nSTEP;
    Long nOPENTIME;
    List<st03_OPENDATA> lUSER;
};
struct R_03_RESULTANI {
    static constexpr int ID = 30133;
    Byte nSTEP;
    Long nANITIME;
    List<st03_RESULTANI> lANIUSER;
};
struct R_03_RESULTINFO {
    static constexpr int ID = 30134;
    Byte nSTEP;
    Long nTIME;
    Money stPOTMONEY;
    List<st03_RESULTDATA> lRESULT;
};
struct R_03_RESULTJACKPOT {
    static constexpr int ID = 30150;
    Byte nSTEP;
    Long nSTEPTIME;
    Byte nISJACKPOT;
    Long nANITIME, nMOVETIME, nROLLTIME;
    Byte nTO_POS;
    Money stJACKPOTMONEY, stRESULTTOTAL;
};

// The whole table, for a player who joins or comes back
struct R_03_GAMESTATE {
    static constexpr int ID = 30135;
    Byte nSTEP;
    Long nTIME;
    Money stPOTMONEY;
    st03_USER_BASE stSUN, stTURN;
    List<st03_STATE_PLAYER> lUSERSTATE;
};

using HoldemMessages =
    Messages<S_03_REQ_STANDUP, S_03_REQ_BUYIN_INFO, R_03_DMREBUYINCNT, S_03_REQ_SENDTO_TIP, R_03_SENDTO_TIP,
             S_03_REQ_MOVEROOM, R_03_MOVEOK, S_03_SET_VOICE, R_03_CHECKOK, R_03_BETBUTTON, S_03_REQ_AUTOINFO,
             R_03_AUTOINFO, S_03_REQ_SITDOWN, R_03_SITERR, R_03_BUYININFO, S_03_REQ_BUYINSET, R_03_BUYIN,
             R_03_STANDUPBOOKING, R_03_STANDUPERR, R_03_ASKMESSAGE, R_03_STARTPLAYER, R_03_CURRENTSUN, R_03_BLINDBET,
             R_03_DIVIDE, R_03_CARDADD, R_03_COMCARDOPEN, R_03_JOKBONOTICE, R_03_CURRENTTURN, S_03_BETTING,
             R_03_BETTING, S_03_BET_BOOKING, R_03_BET_BOOKING, R_03_GIVEUP, R_03_CARDOPEN, R_03_RESULTANI,
             R_03_RESULTINFO, R_03_RESULTJACKPOT, R_03_GAMESTATE>;
