/*
 * Sets out what a separate server for both mini-games would exchange with its clients. After
 * registration a player opens a game and receives its state, then asks for history, ranks or bets
 * and places bets of their own. Many messages name the player by szID and szNICK, while those
 * about a round as a whole, such as the dice or the clock, name nobody. The ids are grouped:
 * 500601 to 500607 serve both games, 500610 to 500624 Tai Xiu, and 500630 to 500643 the snail
 * race. Most records are aliases of the lobby's and change with them.
 */
#pragma once
#include "lobbyproto/messages_snail.hpp"
#include "lobbyproto/messages_taixiu.hpp"

// Offered, but nothing calls it.
//
// What a mini-game server of its own says and is asked, family 50. The client plays both games over the lobby
// connection and opens none to such a server; a request would go out by SubGameSocket.send(). None is numbered.

using st50_INT64 = Int64;
using st50_BUTTONSET = st00_BUTTONSET;
using st50_DS_BET = st00_DS_BET;
using st50_DS_BETLIST = st00_DS_BETLIST;
using st50_DS_HISTORY = st00_DS_HISTORY;
using st50_DS_RANK = st00_DS_RANK;
using st50_DS_TOTALBETINFO = st00_DS_TOTALBETINFO;
using st50_DS_USERBETINFO = st00_DS_USERBETINFO;
using st50_SR_BET = st00_SR_BET;
using st50_SR_HISTORY = st00_SR_HISTORY;
using st50_SR_RACE = st00_SR_RACE;
using st50_SR_RANK = st00_SR_RANK;
using st50_SR_RESULT = st00_SR_RESULT;
using st50_SR_TOTALBETINFO = st00_SR_TOTALBETINFO;
// Tai Xiu sends three sequence numbers with a bet; the snail race sends a single nBETSEQ.
struct st50_DS_BETSEQ {
    Long nSEQ_HI, nSEQ_LOW, nSEQ_LIST;
};

// Has no fields; the ID alone tells one such message from another.
template <int Id> struct MecEmpty {
    static constexpr int ID = Id;
};
// Used in both directions, with an id for each, so the sender's szID and szNICK come back with the
// line.
template <int Id> struct MecChat {
    static constexpr int ID = Id;
    String szGAMECODE, szID, szNICK;
    Byte nCHATTYPE;
    String szMESSAGE;
};
// Every plain question about a game has this form. The answers with game data, history, ranks and
// bet lists return szID, szNICK and nSVR_IDX, which match them to the question.
template <int Id> struct MecRequest {
    static constexpr int ID = Id;
    String szGAMECODE, szID, szNICK;
    Long nSVR_IDX;
};
// Also used in both directions. nCLOSE travels apart from the text, so whether to close doesn't
// depend on reading szMSG.
template <int Id> struct MecError {
    static constexpr int ID = Id;
    String szGAMECODE, szID, szNICK;
    Long nMSGTYPE;
    Byte nCLOSE;
    String szMSG;
};

// ---- the connection, and both games

using R_50_MEC_CONNECTED = MecEmpty<500001>;
// Has the same five fields in the same order as AuthChannelRequest but is a type of its own, so a
// change to one doesn't reach the other.
struct S_50_MEC_REQ_AUTHCHANNEL01 {
    static constexpr int ID = 500002;
    Byte nCHANNELTYPE;
    String szIP;
    Long nPORT, nCHNO;
    String szAUTHKEY;
};
using R_50_MEC_SUCC_AUTHCHANNEL01 = MecEmpty<500003>;
using S_50_MEC_REQ_PING01 = MecEmpty<500004>;
using R_50_MEC_REC_PING01 = MecEmpty<500005>;
using S_50_MEC_DICONNECTED = MecEmpty<500501>;
using S_50_MEC_MINI_CHAT = MecChat<500601>;
using R_50_MEC_MINI_CHAT = MecChat<500602>;
// Names its game because both games use it; the STATE messages further down belong to one game
// each and give the round instead.
struct R_50_MEC_MINI_STEP {
    static constexpr int ID = 500604;
    String szGAMECODE;
    Long nSTEP, nTIME;
};
using S_50_MEC_REQ_OPENGAME = MecRequest<500605>;
using S_50_MEC_ERROR_MSG = MecError<500606>;
using R_50_MEC_ERROR_MSG = MecError<500607>;

// ---- Tai Xiu

struct R_50_MEC_DS_SEC {
    // Carries no round index, so it can only be read against the round already known.
    static constexpr int ID = 500610;
    Long nSEC;
};
// Goes to nobody in particular: it is the round's outcome. Score and winning side come ready
// beside the dice, and what each player gains follows in R_50_MEC_DS_RESULT_MONEY.
struct R_50_MEC_DS_RESULT_DICE {
    static constexpr int ID = 500611;
    st50_INT64 stGAME_IDX;
    Byte nDICE1, nDICE2, nDICE3, nSCORE, nWINTYPE;
    Long nTIME;
};
// One player's outcome. stRESULTMONEY and stHAVEMONEY are separate amounts, so the balance need
// not be added up from earlier messages.
struct R_50_MEC_DS_RESULT_MONEY {
    static constexpr int ID = 500612;
    String szID, szNICK;
    Long nWINLOSE;
    String szTIME;
    st50_INT64 stRESULTMONEY, stHAVEMONEY;
};
// A full picture of the round for one player: step, seconds, chips, totals and balance. Tai Xiu
// has two sides, so the totals are two fixed fields, not the list that the snail race uses.
struct R_50_MEC_DS_GAMEINFO {
    static constexpr int ID = 500613;
    String szID, szNICK;
    Long nSTEP, nSEC;
    List<st50_BUTTONSET> lBTNS;
    st50_DS_TOTALBETINFO stHI, stLOW;
    st50_INT64 stGAME_IDX, stHAVEMONEY;
    Long nSVR_IDX;
};
using S_50_MEC_REQ_DS_HISTORY = MecRequest<500614>;
struct R_50_MEC_DS_HISTORY {
    static constexpr int ID = 500615;
    String szID, szNICK;
    Long nHICNT, nLOWCNT;
    List<st50_DS_HISTORY> lHISTORYS;
    Long nSVR_IDX;
};
using S_50_MEC_REQ_DS_RANK = MecRequest<500616>;
struct R_50_MEC_DS_RANK {
    static constexpr int ID = 500617;
    String szID, szNICK;
    List<st50_DS_RANK> lRANKS;
    Long nSVR_IDX;
};
using S_50_MEC_REQ_DS_BETLIST = MecRequest<500618>;
// The request holds no position, so nCUR and nTOTAL are set by the answering side alone.
struct R_50_MEC_DS_BETLIST {
    static constexpr int ID = 500619;
    String szID, szNICK;
    Byte nCUR, nTOTAL;
    List<st50_DS_BETLIST> lLIST;
    Long nSVR_IDX;
};
// stGAME_IDX ties the bet to its round. The answer returns the bet but neither the round nor the
// sequence numbers, so the asker has to remember those.
struct S_50_MEC_REQ_DS_BET {
    static constexpr int ID = 500620;
    String szGAMECODE;
    st50_INT64 stGAME_IDX;
    String szID, szNICK;
    st50_DS_BET stBET;
    st50_DS_BETSEQ stBET_SEQ;
};
struct R_50_MEC_DS_BET {
    static constexpr int ID = 500621;
    String szGAMECODE, szID, szNICK;
    st50_DS_BET stBET;
};
// Like R_50_MEC_DS_BET without the game code; the id already says that it is Tai Xiu.
struct R_50_MEC_DS_BETCHANGE {
    static constexpr int ID = 500622;
    String szID, szNICK;
    st50_DS_BET stBET;
};
// Brings the new round's index, which later bets must carry.
struct R_50_MEC_DS_GAMESTART {
    static constexpr int ID = 500623;
    st50_INT64 stGAME_IDX;
    Long nSEC;
};
struct R_50_MEC_DS_STATE {
    static constexpr int ID = 500624;
    st50_INT64 stGAME_IDX;
    Long nSTEP, nSEC;
};

// ---- the snail race

struct R_50_MEC_SR_SEC {
    static constexpr int ID = 500630;
    Long nRAST_SEC, nRACE_PAST_SEC;
};
// Gives each snail its own list and includes the winner in the same message, so the outcome is
// known to the receiver as soon as this arrives.
struct R_50_MEC_SR_RACE_INFO {
    static constexpr int ID = 500631;
    String szID, szNICK;
    Long nSVR_IDX;
    st50_INT64 stGAME_IDX;
    List<st50_SR_RACE> lSNAIL_RED, lSNAIL_BLUE, lSNAIL_YELLOW;
    Byte nWINNER;
    Long nRACE_PAST_SEC;
};
// Adds to the Tai Xiu form a list of results by snail, since one total can't show how bets on
// several snails turned out.
struct R_50_MEC_SR_RESULT_MONEY {
    static constexpr int ID = 500632;
    String szID, szNICK;
    Long nWINLOSE;
    String szTIME;
    st50_INT64 stRESULTMONEY, stHAVEMONEY;
    List<st50_SR_RESULT> lBETSNAIL;
};
// Bet limits and the win multiplier are sent with the game's data, so a client should take them
// from here and not fix them in code.
struct R_50_MEC_SR_GAMEINFO {
    static constexpr int ID = 500633;
    String szID, szNICK;
    Long nSTEP, nRAST_SEC, nRACERANGESEC;
    List<st50_BUTTONSET> lBTNS;
    List<st50_SR_TOTALBETINFO> lBETINFO;
    st50_INT64 stGAME_IDX, stHAVEMONEY, stMIN_BET, stMAX_BET;
    Long nWIN_MULT, nBETEND_SEC, nSVR_IDX;
};
using S_50_MEC_REQ_SR_HISTORY = MecRequest<500634>;
// Sums up the past in three percentages, one for each snail, where Tai Xiu sends two counts.
struct R_50_MEC_SR_HISTORY {
    static constexpr int ID = 500635;
    String szID, szNICK;
    Byte nRED_PER, nBLUE_PER, nYELLOW_PER;
    List<st50_SR_HISTORY> lHISTORYS;
    Long nSVR_IDX;
};
using S_50_MEC_REQ_SR_RANK = MecRequest<500636>;
struct R_50_MEC_SR_RANK {
    static constexpr int ID = 500637;
    String szID, szNICK;
    List<st50_SR_RANK> lRANKS;
    Long nSVR_IDX;
};
using S_50_MEC_REQ_SR_BETLIST = MecRequest<500638>;
struct R_50_MEC_SR_BETLIST {
    static constexpr int ID = 500639;
    String szID, szNICK;
    Byte nCUR, nTOTAL;
    List<st50_SR_BET> lLIST;
    Long nSVR_IDX;
};
// Has the form of the Tai Xiu bet except for the single sequence number; here too the answer
// leaves out round and sequence.
struct S_50_MEC_REQ_SR_BET {
    static constexpr int ID = 500640;
    String szGAMECODE;
    st50_INT64 stGAME_IDX;
    String szID, szNICK;
    st50_SR_BET stBET;
    Long nBETSEQ;
};
struct R_50_MEC_SR_BET {
    static constexpr int ID = 500641;
    String szGAMECODE, szID, szNICK;
    st50_SR_BET stBET;
};
struct R_50_MEC_SR_BETSTART {
    static constexpr int ID = 500642;
    st50_INT64 stGAME_IDX;
    Long nRAST_SEC;
};
// Gives the step with both clocks for one round, where R_50_MEC_SR_SEC sends the clocks alone.
struct R_50_MEC_SR_STATE {
    static constexpr int ID = 500643;
    st50_INT64 stGAME_IDX;
    Long nSTEP, nRAST_SEC, nRACE_PAST_SEC;
};

using MiniGameServerMessages =
    Messages<R_50_MEC_CONNECTED, S_50_MEC_REQ_AUTHCHANNEL01, R_50_MEC_SUCC_AUTHCHANNEL01, S_50_MEC_REQ_PING01,
             R_50_MEC_REC_PING01, S_50_MEC_DICONNECTED, S_50_MEC_MINI_CHAT, R_50_MEC_MINI_CHAT, R_50_MEC_MINI_STEP,
             S_50_MEC_REQ_OPENGAME, S_50_MEC_ERROR_MSG, R_50_MEC_ERROR_MSG, R_50_MEC_DS_SEC, R_50_MEC_DS_RESULT_DICE,
             R_50_MEC_DS_RESULT_MONEY, R_50_MEC_DS_GAMEINFO, S_50_MEC_REQ_DS_HISTORY, R_50_MEC_DS_HISTORY,
             S_50_MEC_REQ_DS_RANK, R_50_MEC_DS_RANK, S_50_MEC_REQ_DS_BETLIST, R_50_MEC_DS_BETLIST, S_50_MEC_REQ_DS_BET,
             R_50_MEC_DS_BET, R_50_MEC_DS_BETCHANGE, R_50_MEC_DS_GAMESTART, R_50_MEC_DS_STATE, R_50_MEC_SR_SEC,
             R_50_MEC_SR_RACE_INFO, R_50_MEC_SR_RESULT_MONEY, R_50_MEC_SR_GAMEINFO, S_50_MEC_REQ_SR_HISTORY,
             R_50_MEC_SR_HISTORY, S_50_MEC_REQ_SR_RANK, R_50_MEC_SR_RANK, S_50_MEC_REQ_SR_BETLIST, R_50_MEC_SR_BETLIST,
             S_50_MEC_REQ_SR_BET, R_50_MEC_SR_BET, R_50_MEC_SR_BETSTART, R_50_MEC_SR_STATE>;
