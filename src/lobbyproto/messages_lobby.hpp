/*
 * Describes a game's lobby: its channels, the players present, how full things are, and the
 * settings for finding a room. The user list arrives whole, then single entries and exits change
 * it. The settings arrive as three lists of choices, and the player's picks go back together in a
 * RoomRequest. The channel and chat servers reuse some of these records through aliases, so
 * changing a field here changes their messages too.
 */
#pragma once
#include "lobbyproto/records.hpp"

// The lobby of a game: who is there, its channels, and the player's play settings.

// The choices of the play settings; nCURRENTSET is 1 for the one in force.
struct st00_GPSPLAYER01 {
    String szFILTERNAME;
    Byte nCOUNT, nCURRENTSET, nCOLOR;
};
// The three kinds of choice share name, nCURRENTSET and nCOLOR and differ only in the value they
// stand for: a count, an ante or an option.
struct st00_GPSANTE01 {
    String szFILTERNAME;
    Money nANTEMONEY;
    Byte nCURRENTSET, nCOLOR;
};
struct st00_GPSOPTION01 {
    String szFILTERNAME;
    Long nOPTIONIDX;
    Byte nCURRENTSET, nCOLOR;
};
// How full the rooms of one ante are.
struct st00_ANTECCU01 {
    Money nANTEMONEY;
    Byte nPERCENT;
};
struct st00_LOBBYUSER01 {
    String szNICK;
    Byte nSEX;
    st00_PHOTO01 stPHOTO;
    Byte nLEVEL;
};
struct st00_CHANNELLEVEL01 {
    Byte nCHANNELLEVEL;
    String szCHANNELNAME;
    Byte nCURRENTSET;
};
// The percentage is sent ready-made beside the two user counts, so it need not be calculated from
// them.
struct st00_CHLVCCU01 {
    Byte nCHLV, nPERCENT;
    Long nMAXUSER, nCURUSER;
};

struct R_00_REF_LOBBYINFO01 {
    static constexpr int ID = 111;
    String szGAMECODE, szCHANNELNAME;
    Byte nCHANNELLEVEL, nBTN_SHOP, nBTN_FREECHALLENGER;
};
struct R_00_REF_LOBBYMYINFO01 {
    static constexpr int ID = 112;
    String szNICK;
    Byte nSEX;
    st00_PHOTO01 stPHOTO;
    Money nMYMONEY, nSILVER;
    st00_USERLEVEL01 stMYLEVEL;
};
// Each list has a nUSEFILTER flag of its own, so the ante, for instance, can be fixed while the
// player count stays open.
template <int Id> struct PlaySettings {
    static constexpr int ID = Id;
    List<st00_GPSPLAYER01> lPLAYERLIST;
    List<st00_GPSANTE01> lANTELIST;
    List<st00_GPSOPTION01> lOPTIONLIST;
    Byte nUSEFILTER_PLAYER, nUSEFILTER_ANTE, nUSEFILTER_OPTION; // 1: the player may choose
};
using R_00_REF_GAMEPLAYSET01 = PlaySettings<113>;
// The kind of room that the player wants.
template <int Id> struct RoomRequest {
    // One value from each list of PlaySettings. Picking the entries with nCOUNT 4, nANTEMONEY 1000
    // and nOPTIONIDX 2 gives nPLAYERCOUNT 4, nANTEMONEY 1000 and nOPTIONIDX 2.
    static constexpr int ID = Id;
    Seq nIDX;
    Byte nPLAYERCOUNT;
    Money nANTEMONEY;
    Long nOPTIONIDX;
};
using S_00_REQ_SAVEGAMEPLAYSET01 = RoomRequest<114>;
struct S_00_REQ_CHANGECHANNEL01 {
    static constexpr int ID = 115;
    Seq nIDX;
    Byte nCHANNELLEVEL;
};
struct R_00_REF_LOBBYUSERLIST01 {
    static constexpr int ID = 117;
    List<st00_LOBBYUSER01> lUSERLIST;
};
struct R_00_REF_LOBBYUSERIN01 {
    static constexpr int ID = 118;
    st00_LOBBYUSER01 stUSER;
};
using R_00_REF_LOBBYUSEROUT01 = PlayerMessage<119>;
struct R_00_REF_CHANNELLEVEL01 {
    static constexpr int ID = 138;
    List<st00_CHANNELLEVEL01> lCHLVLIST;
};
struct R_00_REF_ANTECCUDATA01 {
    static constexpr int ID = 170;
    List<st00_ANTECCU01> lANTECCULIST;
};
struct R_00_REF_AUTHINFO01 {
    static constexpr int ID = 171;
    String szID, szSID;
};
// Occupancy depends on player count and option, yet the answer lists only antes and percentages.
// After either choice changes, the figures shown belong to the old one until a new answer comes.
struct S_00_REQ_ANTECCUINFO01 {
    static constexpr int ID = 174;
    Seq nIDX;
    Byte nPLAYERCOUNT;
    Long nOPTIONIDX;
};
struct R_00_REF_CHLVCCUINFO01 {
    static constexpr int ID = 175;
    List<st00_CHLVCCU01> lCHLVCCULIST;
};
// Not numbered yet.
struct R_00_SHOW_ANTENOTICE01 {
    String szMESSAGE;
    Byte nREQPACKET;
};

using LobbyMessages =
    Messages<R_00_REF_LOBBYINFO01, R_00_REF_LOBBYMYINFO01, R_00_REF_GAMEPLAYSET01, S_00_REQ_SAVEGAMEPLAYSET01,
             S_00_REQ_CHANGECHANNEL01, R_00_REF_LOBBYUSERLIST01, R_00_REF_LOBBYUSERIN01, R_00_REF_LOBBYUSEROUT01,
             R_00_REF_CHANNELLEVEL01, R_00_REF_ANTECCUDATA01, R_00_REF_AUTHINFO01, S_00_REQ_ANTECCUINFO01,
             R_00_REF_CHLVCCUINFO01, R_00_SHOW_ANTENOTICE01>;
