#pragma once
#include "lobbyproto/messages_minigame.hpp"

// The snail race: red, blue and yellow.

enum class SNAIL_STEP { // of R_00_MINI_STEP
    IS_STAY,
    IS_STOP,
    IS_READY,
    IS_BET,
    IS_BET_WAIT,
    IS_BET_END,
    IS_DISPLAY_WAIT,
    IS_DISPLAY_END,
    IS_SNAIL_RESULT,
    IS_SNAIL_RESULT_WAIT,
    IS_SNAIL_RESULT_END,
    IS_PERSONAL_RESULT,
    IS_PERSONAL_RESULT_WAIT,
    IS_PERSONAL_RESULT_END,
    IS_CLEAR,
    IS_STOP_WAIT
};

struct st00_SR_BET {
    Long nORDER;
    Byte nBETPOS; // BetPosition
    String szNICK, szBETTIME;
    st00_INT64 stBETMONEY;
};
// A section of a snail's way; times in milliseconds.
struct st00_SR_RACE {
    Byte nORDER;
    Long nSTARTTIME, nMOVETIME;
    Long nTRAVELRANGE; // its length, as a weight
    Byte nEVENT;       // 1: something happens on it
};
struct st00_SR_RESULT {
    Long nSNAIL; // BetPosition
    st00_INT64 stRESULTMONEY;
    Long nWINLOSE; // 1 won, 2 lost, 3 did not bet
};
struct st00_SR_TOTALBETINFO {
    Byte nSNAIL; // BetPosition
    st00_INT64 stTOTAL, stUSERBET;
    Long nPER; // its share of all stakes, in 1/10 percent
};
struct st00_SR_HISTORY {
    st00_INT64 stGAME_IDX;
    Byte nWINNER, nSECOND, nTHIRD;
};
using st00_SR_RANK = MiniGameRank;

// Until the race, and since its start.
struct R_00_SR_SEC {
    static constexpr int ID = 630;
    Long nRAST_SEC, nRACE_PAST_SEC;
};
struct R_00_SR_RACE_INFO {
    static constexpr int ID = 631;
    st00_INT64 stGAME_IDX;
    List<st00_SR_RACE> lSNAIL_RED, lSNAIL_BLUE, lSNAIL_YELLOW;
    Byte nWINNER;        // BetPosition
    Long nRACE_PAST_SEC; // above 0 for who comes late
};
struct R_00_SR_RESULT_MONEY {
    static constexpr int ID = 632;
    String szID, szNICK;
    Long nWINLOSE; // 1 won, 2 lost, 3 did not bet
    String szTIME;
    st00_INT64 stRESULTMONEY, stHAVEMONEY;
    List<st00_SR_RESULT> lBETSNAIL;
};
struct R_00_SR_GAMEINFO {
    static constexpr int ID = 633;
    String szID, szNICK;
    Long nSTEP, nRAST_SEC;
    Long nRACERANGESEC; // the whole countdown
    List<st00_BUTTONSET> lBTNS;
    List<st00_SR_TOTALBETINFO> lBETINFO;
    st00_INT64 stGAME_IDX, stHAVEMONEY, stMIN_BET, stMAX_BET;
    Long nWIN_MULT;   // in 1/1000
    Long nBETEND_SEC; // the second of the countdown that ends the betting
};
// The requests of this game carry no sequence number.
template <int Id> struct SnailRequest {
    static constexpr int ID = Id;
    String szGAMECODE, szID, szNICK; // empty
};
using S_00_REQ_SR_HISTORY = SnailRequest<634>;
struct R_00_SR_HISTORY {
    static constexpr int ID = 635;
    String szID, szNICK;
    Byte nRED_PER, nBLUE_PER, nYELLOW_PER;
    List<st00_SR_HISTORY> lHISTORYS; // the newest last
};
using S_00_REQ_SR_RANK = SnailRequest<636>;
struct R_00_SR_RANK {
    static constexpr int ID = 637;
    String szID, szNICK;
    List<st00_SR_RANK> lRANKS;
};
using S_00_REQ_SR_BETLIST = SnailRequest<638>;
struct R_00_SR_BETLIST {
    static constexpr int ID = 639;
    String szID, szNICK;
    Byte nCUR, nTOTAL;
    List<st00_SR_BET> lLIST;
};
struct S_00_REQ_SR_BET {
    static constexpr int ID = 640;
    String szGAMECODE, szID, szNICK;
    st00_SR_BET stBET;
};
struct R_00_SR_BET {
    static constexpr int ID = 641;
    String szGAMECODE, szID, szNICK;
    st00_SR_BET stBET;
};
struct R_00_SR_BETSTART {
    static constexpr int ID = 642;
    st00_INT64 stGAME_IDX;
    Long nRAST_SEC;
};
struct R_00_SR_OTHERBET {
    static constexpr int ID = 643;
    List<st00_SR_BET> lBET;
};

using SnailMessages =
    Messages<R_00_SR_SEC, R_00_SR_RACE_INFO, R_00_SR_RESULT_MONEY, R_00_SR_GAMEINFO, S_00_REQ_SR_HISTORY,
             R_00_SR_HISTORY, S_00_REQ_SR_RANK, R_00_SR_RANK, S_00_REQ_SR_BETLIST, R_00_SR_BETLIST, S_00_REQ_SR_BET,
             R_00_SR_BET, R_00_SR_BETSTART, R_00_SR_OTHERBET>;
