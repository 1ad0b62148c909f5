#pragma once
#include "games/common/messages.hpp"

// What Domino (07) says beside the messages of all tables. Each entry of lANITIME times the phase that its nINDEX
// names.

TABLE_MESSAGES(07)
using S_07_REQ_SENDTO_TIP = S_REQ_SENDTO_TIP<7>;
using R_07_SENDTO_TIP = R_SENDTO_TIP<7>;
using S_07_SETVOICE = S_SETVOICE<7>;
using R_07_CURRENTSUN = R_CURRENTSUN<7>;
using R_07_CHOICE_ERROR = R_CHOICE_ERROR<7>;
using R_07_CHECKOK = R_CHECKOK<7>;
using R_07_RESULTJACKPOT = R_RESULTJACKPOT<7>;

enum class _emRULE_07 { _DRAW = 1, _BLOCK };                  // nRULE1 of the room
enum class _emBONESEQ_07 { _BS_NONE, _BS_FIRST, _BS_SECOND }; // a half of a bone

// The bones on the board are a chain. A bone is named by its nIDX, a half of it by _emBONESEQ_07.

struct st07_BONE {
    Long nFIRST, nSECOND; // 0 to 6
    Long nIDX;
};
struct st07_REGBONE {
    st07_USER_BASE stUSER;
    st07_BONE stREG_BONE;
};
struct st07_BONECHAIN_NODE {
    Long nMYIDX;
    Long nFIRSTIDX; // the bones joined to this one, -1 for none, and which half of them touches it
    Byte nFIRSTSEQ;
    Long nSECONDIDX;
    Byte nSECONDSEQ;
};
// A free half at an end of the line, where the next bone may go
struct st07_REGPLACE {
    Long nREGPLACE_NO, nBONEIDX;
    Byte nBONESEQ;
};
struct st07_UPDATE_BONECHAIN {
    st07_BONE stREG_BONE;
    st07_BONECHAIN_NODE stREG_CHAIN_INFO;
    List<st07_REGPLACE> lNEW_PLACE_INFOS;
    st07_BONECHAIN_NODE stLINKED_CHAIN_INFO; // the bone it was joined to
    st07_REGPLACE stTARGET_PLACE_INFO;       // the place it took
};
struct st07_STATE_BONECHAIN {
    List<st07_BONE> lREG_BONES;
    List<st07_BONECHAIN_NODE> lCHAIN_INFOS;
    List<st07_REGPLACE> lREG_PLACE_INFOS;
};

struct st07_DIVIDEDATA {
    st07_USER_BASE stUSER;
    List<st07_BONE> lBONES;
};
struct st07_STATE_PLAYER {
    st07_USER_BASE stUSER;
    Byte nISPLAYER, nDIS, nEXITBOOKING, nISWINNER;
    Money stHAVEMONEY;
    List<st07_BONE> lBONES;
    Byte nMISSION_MULTI;
};
struct st07_RESULT {
    st07_USER_BASE stUSER;
    st07_USERMONEY stHAVEMONEY;
    Money stRESULTMONEY;
};
using st07_OPENDATA = st07_DIVIDEDATA;

// The first player, the deal and the mission

struct R_07_CHOICE_SUN {
    static constexpr int ID = 70116;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st07_TIME> lANITIME;
    List<st07_BONE> lBONES;
};
struct S_07_CHOICE_BONE {
    static constexpr int ID = 70117;
    Seq nIDX;
    Byte nCHOICE;
};
struct R_07_CHOICE_BONE {
    static constexpr int ID = 70118;
    st07_USER_BASE stUSER;
    Byte nCHOICE;
    st07_BONE stBONE;
};
struct R_07_CHOICERESULT {
    static constexpr int ID = 70145;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st07_TIME> lANITIME;
    st07_USER_BASE stSUN;
};
struct R_07_DIVIDE {
    static constexpr int ID = 70120;
    Byte nSTEP;
    Long nDIVIDETIME;
    List<st07_TIME> lANITIME;
    List<st07_DIVIDEDATA> lUSERS;
    Long nDECKCOUNT;
};
struct R_07_SETMISSION {
    static constexpr int ID = 70127;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st07_TIME> lANITIME;
    Byte nMISSION_NUMBER;
};
struct R_07_MISSIONSTATE {
    static constexpr int ID = 70128;
    Byte nSTEP, nMISSION;
    st07_USER_BASE stTO;
    Byte nMULTI;
    List<st07_TIME> lANITIME;
};

// Turns and plays

struct R_07_CURRENTTURN {
    static constexpr int ID = 70144;
    Byte nSTEP;
    Long nTIME;
    List<st07_TIME> lANITIME;
    st07_USER_BASE stUSER;
    List<st07_BONE> lAVALIABLE_REG_BONES;
};
struct S_07_BONEREG {
    static constexpr int ID = 70121;
    Seq nIDX;
    st07_REGBONE stREG;
    Long nREPLACE_NO; // the nREGPLACE_NO chosen, 0 for the first bone
};
struct R_07_BONEREG {
    static constexpr int ID = 70122;
    Byte nSTEP;
    st07_REGBONE stREG;
    Long nSTEPTIME;
    List<st07_TIME> lANITIME;
    st07_UPDATE_BONECHAIN stUPDATE_INFO;
};
struct R_07_BONEREGERROR {
    static constexpr int ID = 70123;
};
struct R_07_GETBONEFROMDECK {
    static constexpr int ID = 70126;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st07_TIME> lANITIME;
    st07_USER_BASE stUSER;
    List<st07_BONE> lBONES;
    Long nDECKCOUNT;
};
struct R_07_BONEPASS {
    static constexpr int ID = 70125;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st07_TIME> lANITIME;
    st07_USER_BASE stUSER;
};
struct R_07_PASSPANALTY {
    static constexpr int ID = 70124;
    st07_USER_BASE stGET, stLOST;
    Money stGET_PENALTY, stLOSE_PENALTY;
    st07_USERMONEY stGET_HAVEMONEY, stLOSE_HAVEMONEY;
    Byte nMULTI;
    st07_BONE stLAST_BONE; // the one that the payer could not answer
    List<st07_TIME> lANITIME;
};

// The end of a round

struct R_07_SHOWWINNER {
    static constexpr int ID = 70146;
    Byte nSTEP;
    Long nSTEPTIME;
    List<st07_TIME> lANITIME;
    st07_USER_BASE stWINNER;
    Byte nISALLREG;
};
struct R_07_BONEOPEN {
    static constexpr int ID = 70143;
    Byte nSTEP, nSTEPTIME; // one byte only, unlike all others
    List<st07_TIME> lANITIME;
    List<st07_OPENDATA> lBONEDATA;
};
struct R_07_RESULT {
    static constexpr int ID = 70131;
    Byte nSTEP;
    Long nSTEPTIME;
    Byte nGAMETYPE;
    List<st07_TIME> lANITIME;
    List<st07_RESULT> lUSER;
    Byte nISJACKPOT;
    Money stJACKPOTMONEY;
    Byte nMISSION_MULTI;
};

// The whole table, for a player who joins or comes back
struct R_07_GAMESTATE {
    static constexpr int ID = 70133;
    Byte nSTEP;
    Long nTIME;
    st07_USER_BASE stSUN;
    List<st07_STATE_PLAYER> lUSERSTATE;
    st07_STATE_BONECHAIN stREG_BONE_INFO;
    Byte nMISSION_NUMBER;
    Long nDECKCOUNT;
};

using DominoMessages = Messages<S_07_REQ_SENDTO_TIP, R_07_SENDTO_TIP, S_07_SETVOICE, R_07_CURRENTSUN, R_07_CHOICE_ERROR,
                                R_07_CHECKOK, R_07_RESULTJACKPOT, R_07_CHOICE_SUN, S_07_CHOICE_BONE, R_07_CHOICE_BONE,
                                R_07_CHOICERESULT, R_07_DIVIDE, R_07_SETMISSION, R_07_MISSIONSTATE, R_07_CURRENTTURN,
                                S_07_BONEREG, R_07_BONEREG, R_07_BONEREGERROR, R_07_GETBONEFROMDECK, R_07_BONEPASS,
                                R_07_PASSPANALTY, R_07_SHOWWINNER, R_07_BONEOPEN, R_07_RESULT, R_07_GAMESTATE>;

// ---- offered, but nothing calls them

using st07_SESSIONUSERINFO = st_SESSIONUSERINFO;
using st07_RESULTBONE = st07_DIVIDEDATA;
