#pragma once
#include "lobbyproto/records.hpp"

// Death matches, as the hub and the lobby announce them. The answers without an ID are not numbered yet.

struct st00_DMWINNER01 {
    String szNICK;
    st00_PHOTO01 stPHOTO;
    Money nGETMONEY, nBUYINMONEY;
};
struct st00_DMWINNER02 {
    String szNICK;
    st00_PHOTO01 stPHOTO;
    Money nGETMONEY;
};
struct st00_DMMATCH01 {
    List<st00_DMWINNER02> lWINNER;
    Money nBUYINMONEY;
    Long nPLAYRATEPER;
    Byte nBTN_JOINABLE;
    Long nSTART_SEC, nEND_SEC;
};
struct st00_DMCCU01 {
    String szGAMECODE;
    Money nANTE;
    Long nPART1, nPART2, nCURUSER;
};

struct R_00_REF_DMWINNERLIST01 {
    static constexpr int ID = 197;
    String szGAMECODE;
    List<st00_DMWINNER01> lWINNERLIST;
};
using S_00_REQ_DEATHMATCH01 = EmptyRequest<198>;
struct S_00_REQ_PLAYDEATHMATCH01 {
    static constexpr int ID = 200;
    Seq nIDX;
    Money nBUYINMONEY;
};
struct S_00_REQ_REF_DEATHMATCH01 {
    static constexpr int ID = 204;
    Seq nIDX;
    Byte nBTNSTATE; // 1: the countdown has ended
};
struct R_00_SHOW_DMMATCHLIST01 {
    List<st00_DMMATCH01> lMATCHLIST;
    String szGUIDEURL;
};
using R_00_REF_DMMATCHLIST01 = R_00_SHOW_DMMATCHLIST01;
struct R_00_DMCCUDATA01 {
    static constexpr int ID = 202;
    List<st00_DMCCU01> lDMCCULIST;
};
// Seconds until it opens and until it closes.
struct R_00_REF_DEATHMATCHBTN01 {
    static constexpr int ID = 203;
    Byte nBTNSTATE;
    Long nSTART_SEC, nEND_SEC;
};

using DeathMatchMessages =
    Messages<R_00_REF_DMWINNERLIST01, S_00_REQ_DEATHMATCH01, S_00_REQ_PLAYDEATHMATCH01, S_00_REQ_REF_DEATHMATCH01,
             R_00_SHOW_DMMATCHLIST01, R_00_REF_DMMATCHLIST01, R_00_DMCCUDATA01, R_00_REF_DEATHMATCHBTN01>;
