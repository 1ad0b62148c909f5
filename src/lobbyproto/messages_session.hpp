#pragma once
#include "lobbyproto/records.hpp"

// Signing in, pings, notices, and the scenes and web pages that the server orders.

struct st00_WEBOPENDATA01 {
    Byte nWEBOPENTYPE, nREFRESH;
    String szURL; // the session adds its query
};

using R_00_CONNECTED = EmptyMessage<1>;
struct S_00_REQ_LOGIN01 {
    static constexpr int ID = 2;
    Seq nIDX;
    String szID, szSID;
    Byte nCLIENTCODE, nPLATFORMCODE, nLANGCODE;
    String szVERSION, szPARTNERID, szIMEICODE, szDEVICEINFO, szPUSHDEVICEID;
    Byte nNETWORKTYPE;
    Byte nCURSCENECODE; // __SCENECODE; 255 is ELSEWHERE
    String szGAMECODE;
    Byte nFORCELOGIN; // 1 takes over from a session elsewhere
    String szDEVICEID;
};
template <int Id> struct Relogin {
    static constexpr int ID = Id;
    Seq nIDX;
    String szID, szSID;
    Byte nCLIENTCODE, nPLATFORMCODE, nLANGCODE;
    String szVERSION, szPARTNERID;
    Byte nNETWORKTYPE;
};
using S_00_REQ_RELOGIN_MAIN01 = Relogin<3>;
using S_00_REQ_RELOGIN_LOBBY01 = Relogin<4>;
struct R_00_SHOW_NOTICEMSG01 {
    static constexpr int ID = 5;
    Byte nMESSAGEFORM;
    Byte nSKIP; // 1: a line goes before the waiting ones, a popup that is waiting already is dropped
    String szTITLE, szMESSAGE;
    Byte nOKBTNACTION;
    String szNEXTSCENE; // for LOADSCENE
    String szOPENURL;   // for the OPENURLs
    Byte nDISCONNECT;   // 1 ends the connection
    Byte nCLOSESEC;     // how long a line rests
    String szJACKPOT_PHOTO, szJACKPOT_MESSAGE;
};
struct R_00_SHOW_SCENE01 {
    static constexpr int ID = 6;
    String szNEXTSCENE;
    Byte nDISCONNECT;
};
using R_00_OFF_LOADINGCIRCLE01 = EmptyMessage<7>;
struct R_00_SHOW_ALREADYCONNECTED01 {
    static constexpr int ID = 9;
    Byte nBTN_CHANGEPASS;
    String szMESSAGE;
};
using S_00_REQ_DISOTHERCONNECT01 = EmptyRequest<10>;
struct R_00_SHOW_WEBURL01 {
    static constexpr int ID = 28;
    List<st00_WEBOPENDATA01> lOPENURLLIST;
};
// The player left a table in the middle of a game.
struct R_00_SHOW_RECONNECTGAME01 {
    static constexpr int ID = 29;
    String szGAMENAME, szGAMECODE;
    Byte nCHANNELLEVEL;
    Long nROOMNO;
    String szMESSAGE;
};
struct S_00_REQ_RECONNECTGAME01 {
    static constexpr int ID = 30;
    Seq nIDX;
    Byte nRECONNECT; // 1: back to the table
};
using S_00_REQ_PING01 = EmptyRequest<134>;
using R_00_REF_PING01 = EmptyMessage<135>;
struct S_00_REQ_DELAYPING01 {
    static constexpr int ID = 136;
    Seq nIDX;
    Byte nPINGDELAYTYPE;
};
struct R_00_REF_RECENTROOM01 {
    static constexpr int ID = 145;
    Byte nBTN_RECENTROOM;
};
using S_00_REQ_RECENTROOM01 = EmptyRequest<146>;
struct S_00_REQ_CHANGELANG {
    static constexpr int ID = 161;
    Seq nIDX;
    Byte nLANGCODE;
};
struct R_00_REF_CHANGELANG {
    static constexpr int ID = 162;
    Byte nLANGCODE;
};
// All in milliseconds.
struct R_00_DATA_TIMEOUT {
    static constexpr int ID = 169;
    Long nLOADING, nWAITPING, nDISPINGTIME, nINAPPAUTH;
};
using S_00_REQ_NPCMSG01 = EmptyMessage<210>;
// The mascot's line.
struct R_00_NPCMSG01 {
    static constexpr int ID = 211;
    String szNOTICE;
};
using S_00_DICONNECTED = EmptyMessage<501>;
using R_00_SUCC_LOGIN01 = EmptyMessage<502>;

using SessionMessages =
    Messages<R_00_CONNECTED, S_00_REQ_LOGIN01, S_00_REQ_RELOGIN_MAIN01, S_00_REQ_RELOGIN_LOBBY01, R_00_SHOW_NOTICEMSG01,
             R_00_SHOW_SCENE01, R_00_OFF_LOADINGCIRCLE01, R_00_SHOW_ALREADYCONNECTED01, S_00_REQ_DISOTHERCONNECT01,
             R_00_SHOW_WEBURL01, R_00_SHOW_RECONNECTGAME01, S_00_REQ_RECONNECTGAME01, S_00_REQ_PING01, R_00_REF_PING01,
             S_00_REQ_DELAYPING01, R_00_REF_RECENTROOM01, S_00_REQ_RECENTROOM01, S_00_REQ_CHANGELANG,
             R_00_REF_CHANGELANG, R_00_DATA_TIMEOUT, S_00_REQ_NPCMSG01, R_00_NPCMSG01, S_00_DICONNECTED,
             R_00_SUCC_LOGIN01>;
