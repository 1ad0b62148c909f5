/*
 * Describes lobby users and their chat as a server of its own would exchange them. Registration
 * reuses AuthChannelRequest, so a change to that template reaches both servers. User lists are
 * asked for by game and channel level, then kept current by entries and exits. Lines and emoticons
 * have the same fields in both directions, and only the ID tells request from answer.
 */
#pragma once
#include "lobbyproto/messages_channel_server.hpp"

// Offered, but nothing calls it.

// The server of lobby users and their chat; no client talks to it.

using st98_EC_PHOTO01 = st00_PHOTO01;
// Holds the channel level twice, the present one and the one before, so a move between levels fits
// in one record.
struct st98_EC_LOBBYUSER01 {
    String szID, szNICK;
    Byte nSEX;
    st98_EC_PHOTO01 stPHOTO;
    Byte nLEVEL, nGCODE, nCHLV, nBEFORECHLV;
};

using R_98_EC_CONNECTED = EmptyMessage<980001>;
using S_98_EC_REQ_AUTHCHANNEL01 = AuthChannelRequest<980002>;
using R_98_EC_SUCC_AUTHCHANNEL01 = EmptyMessage<980003>;
using S_98_EC_REQ_PING01 = EmptyMessage<980004>;
using R_98_EC_REC_PING01 = EmptyMessage<980005>;
struct S_98_EC_REQ_USERLIST01 {
    static constexpr int ID = 980006;
    String szTARGETID, szGAMECODE;
    Byte nCHANNELLEVEL;
};
// Repeats szTARGETID but not the game or channel level that was asked for.
struct R_98_EC_REC_USERLIST01 {
    static constexpr int ID = 980007;
    String szTARGETID;
    List<st98_EC_LOBBYUSER01> lUSERLIST;
};
// The one nUPDATETYPE applies to every user in the list.
struct S_98_EC_REQ_UPDATEUSER01 {
    static constexpr int ID = 980008;
    Byte nUPDATETYPE;
    List<st98_EC_LOBBYUSER01> lUSERLIST;
};
template <int Id> struct ChatServerUser {
    static constexpr int ID = Id;
    st98_EC_LOBBYUSER01 stUSER;
};
using R_98_EC_REC_USERIN01 = ChatServerUser<980009>;
using R_98_EC_REC_USEROUT01 = ChatServerUser<980010>;
// The sender fills in szNICK itself, unlike in the lobby's chat request, which has no field for
// it.
template <int Id> struct ChatServerLine {
    static constexpr int ID = Id;
    String szREQID, szGAMECODE;
    Byte nCHANNELLEVEL;
    String szNICK;
    Byte nCHATTYPE;
    String szMESSAGE;
};
using S_98_EC_REQ_CHAT01 = ChatServerLine<980011>;
using R_98_EC_REC_CHAT01 = ChatServerLine<980012>;
template <int Id> struct ChatServerEmoticon {
    static constexpr int ID = Id;
    String szREQID, szGAMECODE;
    Byte nCHANNELLEVEL;
    String szNICK;
    Byte nEMOTICONIDX;
};
using S_98_EC_REQ_EMOTICON01 = ChatServerEmoticon<980013>;
using R_98_EC_REC_EMOTICON01 = ChatServerEmoticon<980014>;
using S_98_EC_DICONNECTED = EmptyMessage<980501>;

using ChatServerMessages =
    Messages<R_98_EC_CONNECTED, S_98_EC_REQ_AUTHCHANNEL01, R_98_EC_SUCC_AUTHCHANNEL01, S_98_EC_REQ_PING01,
             R_98_EC_REC_PING01, S_98_EC_REQ_USERLIST01, R_98_EC_REC_USERLIST01, S_98_EC_REQ_UPDATEUSER01,
             R_98_EC_REC_USERIN01, R_98_EC_REC_USEROUT01, S_98_EC_REQ_CHAT01, R_98_EC_REC_CHAT01,
             S_98_EC_REQ_EMOTICON01, R_98_EC_REC_EMOTICON01, S_98_EC_DICONNECTED>;
