#pragma once
#include "games/common/messages.hpp"

// What Tien Len (01) and Tien Len Solo (02) say beside the messages of all tables. Of lANITIME the entries count by
// their place.

enum class PENALTY_TYPE {
    PENALTY_NULL,
    PENALTY_NOREG,
    PENALTY_PAIR,
    PENALTY_QUAD,
    PENALTY_NO2_S,
    PENALTY_NO2_C,
    PENALTY_NO2_D,
    PENALTY_NO2_H,
    SPECIAL_WIN,
    MISSION_SUCCESS,
    PENALTY_NOREG_S3,
    LASTREG_S3_SUCCESS
};

struct st_PT_CARD {
    Byte nCARD_IDX; // the card's value less 1
};
struct st_PENALTY_INFO {
    Byte nTYPE, nMULT;
    List<st_PT_CARD> lCARDS;
};
struct st_DIVIDEDATA {
    st_USER_BASE stUSER;
    Long nMOVE_TIME, nDELAY_TIME, nCOLLECTTIME; // those of the first player hold for the whole deal
    List<st_CARD> lCARDS;
};
struct st_REGCARD {
    st_USER_BASE stUSER;
    List<st_CARD> lCARDS;
    Byte nPATTERN;
};
struct st_SP_REGCARD {
    st_USER_BASE stUSER;
    List<st_CARD> lCARDS;
    Byte nPATTERN, nANI_IDX;
};
struct st_OPENDATA {
    st_USER_BASE stUSER;
    List<st_TIME> lANITIME;
    List<st_CARD> lCARDS;
    List<st_PENALTY_INFO> lPENALTY;
};
struct st_RESULT {
    st_USER_BASE stUSER;
    Byte nRANK;
    Long nSCORE;
    st_USERMONEY stHAVEMONEY;
    Money stRESULTMONEY;
    List<st_PENALTY_INFO> lPENALTY;
    Byte nSPECIAL, nLAST3SPADE, n13PENALTY;
};
struct st_RESULTCARD {
    st_USER_BASE stUSER;
    Byte nJOKBO;
    List<st_CARD> lCARDS;
};
struct st_STATE_PATTERN {
    Byte nPATTERN;
    List<st_CARD> lCARDS;
};
struct st_STATE_PLAYER {
    st_USER_BASE stUSER;
    Byte nISPLAYER; // USERSTATE
    Byte nDIS, nEXITBOOKING, nPASS, nRANK;
    Money stHAVEMONEY;
    List<st_CARD> lCARDS;
    Byte nIS13PENALTY;
};

// Drawing for the first turn, and the deal

template <int F> struct R_CHOICE_SUN {
    static constexpr int ID = F * 10000 + 116;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st_TIME> lANITIME;
    List<st_CARD> lCARDS;
};
template <int F> struct R_CHOICE_CARD {
    static constexpr int ID = F * 10000 + 118;
    st_USER_BASE stUSER;
    Byte nCHOICE;
    st_CARD stCARD;
};
template <int F> struct R_DIVIDE {
    static constexpr int ID = F * 10000 + 120;
    Byte nSTEP;
    Long nDIVIDETIME;
    List<st_DIVIDEDATA> lUSERS;
};
template <int F> struct R_SP_REG {
    static constexpr int ID = F * 10000 + 126;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st_TIME> lANITIME;
    List<st_SP_REGCARD> lREGUSER;
    Byte nANI_IDX;
};

// Turns and plays

template <int F> struct R_CURRENTTURN {
    static constexpr int ID = F * 10000 + 144;
    Byte nSTEP;
    st_USER_BASE stUSER;
    Long nTIME;
};
template <int F> struct S_CARDREG {
    static constexpr int ID = F * 10000 + 121;
    Seq nIDX;
    st_REGCARD stREG;
};
template <int F> struct R_CARDREG {
    static constexpr int ID = F * 10000 + 122;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st_TIME> lANITIME;
    st_REGCARD stREG;
    Byte nANI_IDX, nISPENALTY;
    st_USER_BASE stGET, stLOST; // of the chop
    Byte nMULT, nBOOM_ANI_IDX;
};
template <int F> struct R_CARDREGERROR {
    static constexpr int ID = F * 10000 + 123;
};
template <int F> struct S_GAMEPASS {
    static constexpr int ID = F * 10000 + 124;
    Seq nIDX;
};
template <int F> struct R_GAMEPASS {
    static constexpr int ID = F * 10000 + 125;
    Byte nSTEP;
    st_USER_BASE stUSER;
    List<st_TIME> lANITIME;
};
template <int F> struct S_VIEW_CARDCNT {
    static constexpr int ID = F * 10000 + 141;
    Seq nIDX;
};
template <int F> struct R_VIEW_CARDCNT {
    static constexpr int ID = F * 10000 + 142;
    st_USER_BASE stUSER;
    Byte nCARDCNT;
    List<st_TIME> lANITIME;
};
template <int F> struct R_ALLCARDDROP {
    static constexpr int ID = F * 10000 + 130;
    st_USER_BASE stUSER;
    Byte nRANK, nLAST3SPADE;
    List<st_TIME> lANITIME;
};

// Missions and penalties

template <int F> struct R_SETMISSION {
    static constexpr int ID = F * 10000 + 127;
    Byte nSTEP;
    List<st_TIME> lANITIME;
    Byte nMISSION_TYPE;
};
template <int F> struct R_MISSIONSTATE {
    static constexpr int ID = F * 10000 + 128;
    Byte nSTEP, nMISSION;
    st_USER_BASE stFROM, stTO;
    List<st_TIME> lANITIME;
};
template <int F> struct R_PENALTY {
    static constexpr int ID = F * 10000 + 129;
    Byte nISPENALTY;
    st_USER_BASE stGET, stLOST;
    Money stGET_PENALTY, stLOSE_PENALTY;
    st_USERMONEY stGET_HAVEMONEY, stLOSE_HAVEMONEY;
    Byte nMULT, nANI_IDX;
    List<st_TIME> lANITIME;
};
template <int F> struct R_13PENALTY {
    static constexpr int ID = F * 10000 + 145;
    List<st_USER_BASE> lUSER;
    Byte nRANK;
    List<st_TIME> lANITIME;
};

// The end of a game

template <int F> struct R_RANKINFO {
    static constexpr int ID = F * 10000 + 146;
    List<st_RANK> lUSERS;
    List<st_TIME> lANITIME;
};
template <int F> struct R_CARDOPEN {
    static constexpr int ID = F * 10000 + 143;
    Byte nSTEP;
    Long nOPENTIME;
    List<st_OPENDATA> lUSER;
};
template <int F> struct R_RESULT {
    static constexpr int ID = F * 10000 + 131;
    Byte nSTEP;
    Long nSTEPTIME;
    Byte nGAMETYPE;
    List<st_TIME> lANITIME;
    List<st_RESULT> lUSER;
    Byte nISJACKPOT;
    Money stJACKPOTMONEY;
};
template <int F> struct R_SYSTEMJACKPOT {
    static constexpr int ID = F * 10000 + 147;
    Byte nSTEP;
    Long nSTEPTIME;
    Byte nISJACKPOT;
    List<st_TIME> lANITIME;
    st_USER_BASE stUSER;
    Money stJACKPOTMONEY, stRESULTTOTAL;
    st_USERMONEY stHAVEMONEY;
};

// The whole table, for a player who comes back
template <int F> struct R_GAMESTATE {
    static constexpr int ID = F * 10000 + 133;
    Byte nSTEP;
    Long nTIME;
    st_USER_BASE stSUN;
    List<st_STATE_PLAYER> lUSERSTATE;
    List<st_STATE_PATTERN> lREG, lPENALTYCARD;
    Byte nISPENALTY;
    st_USER_BASE stGET, stLOST;
    Byte nMULT, nANI_IDX, nMISSION_TYPE;
    st_USER_BASE stMISSIONPOS; // a serial above 3 is nobody
};

// clang-format off
#define TIENLEN_NAMES(ST, S, R, NN)                                                                                    \
    ST(NN, CARD) ST(NN, RANK) ST(NN, SESSIONUSERINFO) ST(NN, PT_CARD) ST(NN, PENALTY_INFO) ST(NN, DIVIDEDATA)          \
    ST(NN, REGCARD) ST(NN, SP_REGCARD) ST(NN, OPENDATA) ST(NN, RESULT) ST(NN, RESULTCARD) ST(NN, STATE_PATTERN)        \
    ST(NN, STATE_PLAYER)                                                                                               \
    R(NN, CURRENTSUN) R(NN, CHOICE_SUN) S(NN, CHOICE_CARD) R(NN, CHOICE_CARD) R(NN, CHOICE_ERROR) R(NN, DIVIDE)        \
    R(NN, SP_REG) R(NN, CURRENTTURN) S(NN, CARDREG) R(NN, CARDREG) R(NN, CARDREGERROR) S(NN, GAMEPASS)                 \
    R(NN, GAMEPASS) S(NN, VIEW_CARDCNT) R(NN, VIEW_CARDCNT) R(NN, ALLCARDDROP) R(NN, SETMISSION)                       \
    R(NN, MISSIONSTATE) R(NN, PENALTY) R(NN, 13PENALTY) R(NN, RANKINFO) R(NN, CARDOPEN) R(NN, RESULT)                  \
    R(NN, RESULTJACKPOT) R(NN, SYSTEMJACKPOT) R(NN, GAMESTATE) R(NN, CHECKOK) S(NN, SETVOICE)                          \
    S(NN, REQ_SENDTO_TIP) R(NN, SENDTO_TIP)
// clang-format on

#define TIENLEN_MESSAGES(NN)                                                                                           \
    TABLE_MESSAGES(NN)                                                                                                 \
    using PENALTY_TYPE_##NN = PENALTY_TYPE;                                                                            \
    TIENLEN_NAMES(NAME_RECORD, NAME_REQUEST, NAME_REPLY, NN)

template <int F> using TienLenMessages = decltype(Messages<>() TIENLEN_NAMES(NO_MESSAGE, ADD_REQUEST, ADD_REPLY, F));
