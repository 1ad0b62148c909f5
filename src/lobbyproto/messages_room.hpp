#pragma once
#include "lobbyproto/messages_lobby.hpp"

// Rooms: their list, and the ways into one.

struct st00_ROOMUSER01 {
    String szNICK;
    Byte nSEX;
    st00_PHOTO01 stPHOTO;
};
struct st00_ROOM01 {
    Long nROOMNO;
    Money nANTEMONEY;
    Long nOPTIONIDX;
    Byte nCURCOUNT, nMAXCOUNT;
    List<st00_ROOMUSER01> lUSERLIST;
};

using S_00_REQ_ROOMLIST01 = EmptyRequest<120>;
template <int Id> struct RoomList {
    static constexpr int ID = Id;
    List<st00_ROOM01> lROOMLIST;
};
using R_00_SHOW_ROOMLIST01 = RoomList<121>;
using S_00_REQ_ROOMLISTREF01 = EmptyRequest<122>;
using R_00_REF_ROOMLIST01 = RoomList<123>;
struct S_00_REQ_ENTERROOM01 {
    static constexpr int ID = 124;
    Seq nIDX;
    Long nROOMNO;
};
using S_00_REQ_QUICKJOIN01 = RoomRequest<129>;
using S_00_REQ_CREATEROOM01 = RoomRequest<130>;
// The table server to go to, and the room.
struct R_00_RECON_GAMECHANNEL01 {
    static constexpr int ID = 131;
    String szIP;
    Long nPORT, nCHNO;
    Byte nISCREATE; // passed on to the table server
    Money nANTE;
    Long nOPTIONIDX;
    Byte nPLAYERCNT;
    Long nROOMNO;
    String szGAMECODE;
    Money nUS_ANTE; // from here: what the player asked for
    Long nUS_OPTIONIDX, nUS_PLAYERCNT;
};
using R_00_ADD_ROOMLIST01 = RoomList<143>;
using S_00_REQ_MAKEROOMINFO01 = RoomRequest<172>;
using R_00_SHOW_MAKEROOMFORM01 = PlaySettings<173>;

using RoomMessages =
    Messages<S_00_REQ_ROOMLIST01, R_00_SHOW_ROOMLIST01, S_00_REQ_ROOMLISTREF01, R_00_REF_ROOMLIST01,
             S_00_REQ_ENTERROOM01, S_00_REQ_QUICKJOIN01, S_00_REQ_CREATEROOM01, R_00_RECON_GAMECHANNEL01,
             R_00_ADD_ROOMLIST01, S_00_REQ_MAKEROOMINFO01, R_00_SHOW_MAKEROOMFORM01>;
