/*
 * Carries emoticons and chat lines to the server and out to the players. The two requests hold a
 * Seq and what was said, but no nick; the messages that come back name the speaker by szNICK.
 * R_00_REF_LOBBYCHATLOCK separately controls writing.
 */
#pragma once
#include "lobbyproto/records.hpp"

// The chat of the lobby.

struct S_00_REQ_LOBBYEMOTICON01 {
    static constexpr int ID = 125;
    Seq nIDX;
    Byte nEMOTICONIDX;
};
struct R_00_SHOW_LOBBYEMOTICON01 {
    static constexpr int ID = 126;
    String szNICK;
    Byte nEMOTICONIDX;
};
struct S_00_REQ_LOBBYCHAT01 {
    static constexpr int ID = 127;
    Seq nIDX;
    String szMESSAGE;
};
struct R_00_REF_LOBBYCHAT01 {
    static constexpr int ID = 128;
    Byte nCHATTYPE;
    String szNICK, szMESSAGE;
};
struct R_00_REF_LOBBYCHATLOCK {
    static constexpr int ID = 158;
    Byte nBTN_LOCK; // 1: the player may write
};

using ChatMessages = Messages<S_00_REQ_LOBBYEMOTICON01, R_00_SHOW_LOBBYEMOTICON01, S_00_REQ_LOBBYCHAT01,
                              R_00_REF_LOBBYCHAT01, R_00_REF_LOBBYCHATLOCK>;
