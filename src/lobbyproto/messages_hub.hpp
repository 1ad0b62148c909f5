/*
 * Fills the hub with games, the player's data and the states of its buttons, and leads from there
 * into a game. Entering takes several steps: S_00_REQ_ENTERGAME01 names the game,
 * R_00_CHECK_ASSETBUNDLE01 lists the bundles it needs, and S_00_REQ_BUNDLECHECKDONE01 reports that
 * the check is over. The button states come as small messages of their own, so one can change
 * without the rest being sent again.
 */
#pragma once
#include "lobbyproto/records.hpp"

// What the hub shows, and the way from there into the lobby of a game.

struct st00_GAMELISTDATA01 {
    String szGAMECODE;
    Byte nBTNSTATE;
    Byte nISNEW; // 4 and 5 show the mark; the others show theirs at 1
    Byte nISHOT, nISCOMINGSOON, nISMAINTENANCE;
};
// How full a game is.
struct st00_GAMECCU01 {
    // Matches the szGAMECODE of an entry in the game list; occupancy comes in its own message and
    // can be refreshed without that list.
    String szGAMECODE;
    Byte nPERCENT;
    Long nCURUSER;
};
struct st00_ASSETBUNDLE01 {
    String szURL;
    Long nVERSIONIDX;
    Long nVOLUME; // its size
};
// Another of the maker's applications.
struct st00_OTHERGAMES01 {
    String szGAMENAME, szGAMECODE, szSERVICE, szICONIMGURL, szMARKETURL;
    String szEXECODE; // starts the installed application
    String szINTRODUCTION;
};

struct R_00_REF_MAINGAMELIST01 {
    static constexpr int ID = 11;
    List<st00_GAMELISTDATA01> lGAMELIST;
};
// The fullest record of the player. R_00_REF_MAINMYASSET01 repeats nick, sex, photo, money and
// level but leaves out the id, account type, Facebook id and address, so those have to be kept
// from here.
struct R_00_REF_MAINMYINFO01 {
    static constexpr int ID = 12;
    String szID, szNICK;
    Byte nSEX;
    st00_PHOTO01 stPHOTO;
    Byte nACCOUNTTYPE;
    String szFACEBOOKIDNO;
    Money nMYMONEY, nMYSILVER;
    String szUSERIP;
    st00_USERLEVEL01 stMYLEVEL;
};
struct R_00_REF_MAINMYASSET01 {
    static constexpr int ID = 13;
    String szNICK;
    Byte nSEX;
    st00_PHOTO01 stPHOTO;
    Money nMYMONEY, nMYSILVER;
    st00_USERLEVEL01 stMYLEVEL;
};
// Opens the choice of a name: S_00_REQ_SETNICKNAME01 sends the choice and R_00_SUCC_SETNICKNAME01
// returns the sex and nick to show.
struct R_00_SHOW_NICKNAMESET01 {
    static constexpr int ID = 14;
    String szGUIDEMSG;
};
struct S_00_REQ_SETNICKNAME01 {
    static constexpr int ID = 15;
    Seq nIDX;
    Byte nSEX;
    String szNICK;
};
// The count and the button's state are separate fields, so neither should be worked out from the
// other. The message and option counts follow the same pattern.
struct R_00_REF_GIFTBOXCOUNT01 {
    static constexpr int ID = 16;
    Byte nGIFTCOUNT, nBTNSTATE;
};
struct R_00_REF_MESSAGECOUNT01 {
    static constexpr int ID = 17;
    Byte nMESSAGECOUNT, nBTNSTATE;
};
struct R_00_REF_SAFESTATE01 {
    static constexpr int ID = 18;
    Byte nISSAVED, nBTNSTATE;
};
struct R_00_REF_OPTIONNEWCOUNT01 {
    static constexpr int ID = 19;
    Byte nNEWCNT, nBTNSTATE;
};
struct R_00_REF_SHOPTOOLTIP01 {
    static constexpr int ID = 20;
    Byte nONEVENT; // 1: a sale, named by the tip
    String szTIPMSG;
    Byte nBTNSTATE;
};
struct R_00_REF_REMAINPLAYTIME01 {
    static constexpr int ID = 21;
    Long nREMAINTIMESEC;
};
struct R_00_REF_LUCYSTATE01 {
    static constexpr int ID = 22;
    // The state comes from the server: the request to change it is an EmptyRequest and doesn't say
    // which state is wanted.
    Byte nSPEAKOFF;
};
using S_00_REQ_LUCYSTATECHANGE01 = EmptyRequest<23>;
struct R_00_SHOW_LUCYSPEAKING01 {
    static constexpr int ID = 24;
    Byte nSPEAKTYPE;
    String szTEXT;
    Byte nSOUNDIDX; // __LUCYVOICE
};
using S_00_REQ_OTHERGAMES01 = EmptyRequest<90>;
// The same list under ids 91 and 184; being two types, they can have different handlers.
template <int Id> struct OtherGames {
    static constexpr int ID = Id;
    List<st00_OTHERGAMES01> lGAMELIST;
};
using R_00_SHOW_OTHERGAMES01 = OtherGames<91>;
using S_00_REQ_REFRESHASSET01 = EmptyRequest<100>;
// Refreshes the two balances alone. They are named nGAMEMONEY and nSILVER here, but nMYMONEY and
// nMYSILVER in the player's records.
struct R_00_REF_REFRESHASSET01 {
    static constexpr int ID = 101;
    Money nGAMEMONEY, nSILVER;
};
using S_00_REQ_ENTERGAME01 = GameRequest<108>;
// What a game needs on this device before it can be entered.
struct R_00_CHECK_ASSETBUNDLE01 {
    // Sent between the two requests that name the game; szGAMECODE ties the bundles to it.
    static constexpr int ID = 109;
    String szGAMECODE;
    List<st00_ASSETBUNDLE01> lBUNDLELIST;
};
using S_00_REQ_BUNDLECHECKDONE01 = GameRequest<110>;
using S_00_REQ_EXITLOBBY01 = EmptyRequest<132>;
struct R_00_SUCC_SETNICKNAME01 {
    static constexpr int ID = 137;
    Byte nSEX;
    String szNICK;
};
using R_00_DATA_OTHERGAMES01 = OtherGames<184>;
struct R_00_REF_GAMECCUDATA01 {
    static constexpr int ID = 205;
    List<st00_GAMECCU01> lGAMECCULIST;
};

using HubMessages =
    Messages<R_00_REF_MAINGAMELIST01, R_00_REF_MAINMYINFO01, R_00_REF_MAINMYASSET01, R_00_SHOW_NICKNAMESET01,
             S_00_REQ_SETNICKNAME01, R_00_REF_GIFTBOXCOUNT01, R_00_REF_MESSAGECOUNT01, R_00_REF_SAFESTATE01,
             R_00_REF_OPTIONNEWCOUNT01, R_00_REF_SHOPTOOLTIP01, R_00_REF_REMAINPLAYTIME01, R_00_REF_LUCYSTATE01,
             S_00_REQ_LUCYSTATECHANGE01, R_00_SHOW_LUCYSPEAKING01, S_00_REQ_OTHERGAMES01, R_00_SHOW_OTHERGAMES01,
             S_00_REQ_REFRESHASSET01, R_00_REF_REFRESHASSET01, S_00_REQ_ENTERGAME01, R_00_CHECK_ASSETBUNDLE01,
             S_00_REQ_BUNDLECHECKDONE01, S_00_REQ_EXITLOBBY01, R_00_SUCC_SETNICKNAME01, R_00_DATA_OTHERGAMES01,
             R_00_REF_GAMECCUDATA01>;
