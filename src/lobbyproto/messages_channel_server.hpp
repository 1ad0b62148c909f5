/*
 * Defines what channels exchange with the server that knows their rooms and players. A channel
 * registers through AuthChannelRequest, reports its rooms and user count, and passes on requests
 * to list, enter, create or change rooms. Each type carries its ID as a static constant, so one
 * layout under two ids needs two types; the templates supply them. No struct here holds a Seq:
 * where a request concerns one player, szTARGETID or szID names that player. The occupancy records
 * are aliases of the lobby's, so a change there alters these messages too.
 */
#pragma once
#include "lobbyproto/messages_room.hpp"

// The server of channels and rooms. Of all these, only R_99_CR_EXE_SENDMESSAGE_TEXT01 reaches a client.

struct st99_CR_ROOMUSER01 {
    String szNICK;
    Byte nSEX;
    String szPHOTO;
};
// The counts are fields of their own: nothing here ties nCURCOUNT to the length of lUSERLIST, so
// whoever fills a room has to keep the two in step.
struct st99_CR_ROOM01 {
    Long nROOMNO;
    Money nANTEMONEY;
    Long nOPTIONIDX;
    Byte nCURCOUNT, nMAXCOUNT, nCUROBSCNT, nMAXOBSCNT;
    List<st99_CR_ROOMUSER01> lUSERLIST;
};
using st99_CR_ANTECCU01 = st00_ANTECCU01;
using st99_CR_CHLVCCU01 = st00_CHLVCCU01;

using R_99_CR_CONNECTED = EmptyMessage<990001>;
// A channel registers with a server.
template <int Id> struct AuthChannelRequest {
    static constexpr int ID = Id;
    Byte nCHANNELTYPE;
    String szIP;
    Long nPORT, nCHNO;
    String szAUTHKEY;
};
using S_99_CR_REQ_AUTHCHANNEL01 = AuthChannelRequest<990002>;
using R_99_CR_SUCC_AUTHCHANNEL01 = EmptyMessage<990003>;
using S_99_CR_REQ_PING01 = EmptyMessage<990004>;
using R_99_CR_REC_PING01 = EmptyMessage<990005>;
// Can be aimed by target type, game, channel level or room, while S_99_CR_REQ_DISCONNECTUSER01
// names just one szID. Title and message are numbers, not text.
struct R_99_CR_EXE_DISCONNECTUSER01 {
    static constexpr int ID = 990006;
    String szTARGETID;
    Byte nTARGETTYPE; // __CR_TARGETTYPE
    String szGAMECODE;
    Byte nCHANNELLEVEL;
    Long nROOMNO;
    Byte nMESSAGEFORM;
    Long nTITLE, nMESSAGE;
};
// Aimed by szTARGETID alone; unlike the two SENDMESSAGE messages it has no target type, game code
// or channel level.
struct S_99_CR_REQ_PASSMESSAGE01 {
    static constexpr int ID = 990007;
    Long nMSGTYPE;
    String szTARGETID;
    Byte nMESSAGEFORM;
    String szTITLE, szMESSAGE, szJACKPOT_ID, szJACKPOT_NICK, szJACKPOT_PHOTO;
    Money nJACKPOT_GMONEY, nJACKPOT_JMONEY, nJACKPOT_ANTE;
    Long nJACKPOT_ROOMNO;
};
// Sends title and message as numbers, where R_99_CR_EXE_SENDMESSAGE_TEXT01 sends the text itself.
// The two also order their fields differently, so positional initialisers can't be copied from one
// to the other.
struct R_99_CR_EXE_SENDMESSAGE_IDX01 {
    static constexpr int ID = 990008;
    Byte nCR_TARGETTYPE;
    String szCR_TARGETID, szCR_GAMECODE;
    Byte nCR_CHANNELLEVEL;
    Long nCR_CHNO, nCR_ROOMNO;
    Byte nCR_MESSAGEFORM; // __MESSAGEFORM
    Byte nSKIP;
    Long nCR_TITLE, nCR_MESSAGE;
    Byte nOKBTNACTION;
    String szNEXTSCENE, szOPENURL;
    Byte nDISCONNECT, nCLOSESEC;
    Long nCR_MSGTYPE;
};
struct R_99_CR_SET_CHANNELSERVICE01 {
    static constexpr int ID = 990009;
    Byte nTARGETTYPE; // __CR_TARGETTYPE
    Byte nSERVICE;
    String szGAMECODE;
    Byte nCHLV;
    Long nCHANNELNO;
    String szMSG;
};
// The answer repeats only szTARGETID; an asker that needs the game code or channel level again
// must keep them.
struct S_99_CR_REQ_ROOMLIST01 {
    static constexpr int ID = 990010;
    String szTARGETID;
    Byte nLANG; // __LANGCODE
    Byte nPLATFORMCODE, nCLIENTCODE;
    String szGAMECODE;
    Byte nCHANNELLEVEL;
};
// One layout for two ids. They are separate types because a handler's id is taken from the type of
// its parameter.
template <int Id> struct ChannelRoomList {
    static constexpr int ID = Id;
    String szTARGETID;
    List<st99_CR_ROOM01> lROOMLIST;
};
using R_99_CR_REC_ROOMLIST01 = ChannelRoomList<990011>;
// Names a room by nROOMNO and also carries the ante, option and player count. The player's money
// comes before the ante here.
struct S_99_CR_REQ_ENTERROOM01 {
    static constexpr int ID = 990012;
    String szTARGETID, szTARGETNICK;
    Byte nLANG; // __LANGCODE
    Byte nPLATFORMCODE, nCLIENTCODE, nENTERTYPE;
    String szGAMECODE;
    Byte nCHANNELLEVEL;
    Long nROOMNO;
    Money nTARGETMONEY, nANTE;
    Long nOPTIONIDX;
    Byte nPLAYERCNT, nBUYINPER, nANTEQUICK;
};
// Has no room number, as the room does not exist yet. The ante comes before the player's money,
// the reverse of S_99_CR_REQ_ENTERROOM01; both are Money, so the compiler won't notice a swap.
struct S_99_CR_REQ_CREATEROOM01 {
    static constexpr int ID = 990013;
    String szTARGETID, szTARGETNICK;
    Byte nLANG; // __LANGCODE
    Byte nPLATFORMCODE, nCLIENTCODE;
    String szGAMECODE;
    Byte nCHANNELLEVEL;
    Money nANTEMONEY, nTARGETMONEY;
    Long nOPTIONIDX;
    Byte nPLAYERCNT;
};
// Wraps a complete lobby message as a field and puts the id of its receiver before it.
struct R_99_CR_REC_RECON_CHANNEL01 {
    static constexpr int ID = 990014;
    String szTARGETID;
    R_00_RECON_GAMECHANNEL01 stCHANNEL;
};
// One nUPDATETYPE holds for the whole list, so changes of different kinds need separate messages.
struct S_99_CR_REQ_UPDATEROOM01 {
    static constexpr int ID = 990015;
    Byte nUPDATETYPE; // __CR_UPDATETYPE
    List<st99_CR_ROOM01> lROOMLIST;
};
// Doesn't say which channel is meant; the channel gives its nCHNO when it registers.
struct S_99_CR_REQ_UPDATECHANNELSTAT01 {
    static constexpr int ID = 990016;
    Long nCURUSER;
};
struct R_99_CR_REF_UNIFIEDROOMNO01 {
    static constexpr int ID = 990017;
    Long nCHANNELROOMNO, nUNIFIEDROOMNO;
};
// Tables pass this on to their players; the receivers are named first.
struct R_99_CR_EXE_SENDMESSAGE_TEXT01 {
    static constexpr int ID = 990018;
    Byte nTARGETTYPE; // __CR_TARGETTYPE
    String szTARGETID, szGAMECODE;
    Byte nCHANNELLEVEL;
    Long nCHNO, nROOMNO;
    Byte nMESSAGEFORM, nSKIP;
    String szTITLE, szMESSAGE;
    Byte nOKBTNACTION;
    String szNEXTSCENE, szOPENURL;
    Byte nDISCONNECT; // 1 ends the connection
    Byte nCLOSESEC;   // how long a line rests
    Long nMSGTYPE;
    String szJACKPOT_PHOTO, szJACKPOT_MESSAGE;
};
using R_99_CR_REC_ADDROOMLIST01 = ChannelRoomList<990019>;
struct S_99_CR_REQ_DISCONNECTUSER01 {
    static constexpr int ID = 990020;
    String szID;
    Byte nLANG; // __LANGCODE
    Byte nPLATFORMCODE, nCLIENTCODE;
};
// Shares szID and nFROMCHNO with R_99_CR_DATA_MOVECHANNEL01, which adds the address and number of
// the new channel.
struct S_99_CR_REQ_CHANGECHANNEL01 {
    static constexpr int ID = 990021;
    String szID;
    Long nFROMCHNO, nCURROOMNO;
    Money nUSERMONEY;
};
// nFROMCHNO is the channel left, nCHNO the one to join at szIP and nPORT. The room is described
// twice, by plain fields and by the nUS_ ones; the player count is a Byte in the first set and a
// Long in the second.
struct R_99_CR_DATA_MOVECHANNEL01 {
    static constexpr int ID = 990022;
    String szID;
    Long nFROMCHNO;
    String szIP;
    Long nPORT, nCHNO;
    Byte nISCREATE;
    Money nANTE;
    Long nOPTIONIDX;
    Byte nPLAYERCNT;
    Long nROOMNO;
    Money nUS_ANTE;
    Long nUS_OPTIONIDX, nUS_PLAYERCNT;
};
// Keyed by szID alone, so it can't single out one of several moves of the same player.
struct R_99_CR_EXE_DELMOVECHANNELINFO01 {
    static constexpr int ID = 990023;
    String szID;
};
struct S_99_CR_REQ_DELMOVECHANNELINFO {
    static constexpr int ID = 990024;
    String szID;
};
// Player count and option narrow the question, but the answer lists occupancy by ante without
// repeating them.
struct S_99_CR_REQ_ANTECCUDATA01 {
    static constexpr int ID = 990025;
    String szTARGETID, szGAMECODE;
    Byte nCHANNELLEVEL, nPLAYERCOUNT;
    Long nOPTIONIDX;
};
struct R_99_CR_REF_ANTECCUDATA01 {
    static constexpr int ID = 990026;
    String szTARGETID;
    List<st99_CR_ANTECCU01> lANTECCULIST;
};
struct S_99_CR_REQ_CHLVCCUDATA01 {
    static constexpr int ID = 990027;
    String szTARGETID, szGAMECODE;
    Byte nCHANNELLEVEL;
};
struct R_99_CR_REF_CHLVCCUDATA01 {
    static constexpr int ID = 990028;
    String szTARGETID;
    List<st99_CR_CHLVCCU01> lCHLVCCULIST;
};
using S_99_CR_DICONNECTED = EmptyMessage<990501>;

using ChannelServerMessages =
    Messages<R_99_CR_CONNECTED, S_99_CR_REQ_AUTHCHANNEL01, R_99_CR_SUCC_AUTHCHANNEL01, S_99_CR_REQ_PING01,
             R_99_CR_REC_PING01, R_99_CR_EXE_DISCONNECTUSER01, S_99_CR_REQ_PASSMESSAGE01, R_99_CR_EXE_SENDMESSAGE_IDX01,
             R_99_CR_SET_CHANNELSERVICE01, S_99_CR_REQ_ROOMLIST01, R_99_CR_REC_ROOMLIST01, S_99_CR_REQ_ENTERROOM01,
             S_99_CR_REQ_CREATEROOM01, R_99_CR_REC_RECON_CHANNEL01, S_99_CR_REQ_UPDATEROOM01,
             S_99_CR_REQ_UPDATECHANNELSTAT01, R_99_CR_REF_UNIFIEDROOMNO01, R_99_CR_EXE_SENDMESSAGE_TEXT01,
             R_99_CR_REC_ADDROOMLIST01, S_99_CR_REQ_DISCONNECTUSER01, S_99_CR_REQ_CHANGECHANNEL01,
             R_99_CR_DATA_MOVECHANNEL01, R_99_CR_EXE_DELMOVECHANNELINFO01, S_99_CR_REQ_DELMOVECHANNELINFO,
             S_99_CR_REQ_ANTECCUDATA01, R_99_CR_REF_ANTECCUDATA01, S_99_CR_REQ_CHLVCCUDATA01, R_99_CR_REF_CHLVCCUDATA01,
             S_99_CR_DICONNECTED>;
