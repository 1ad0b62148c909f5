/*
 * Covers the friend list, the block list and the mailbox, each loaded by an empty request and
 * answered with a whole list. After that, smaller messages add or remove single entries, so a
 * screen has to hold its list and apply them. Requests written out here begin with a Seq called
 * nIDX, while in the list records nIDX is an Int64 that identifies the entry; the two must not be
 * mixed up.
 */
#pragma once
#include "lobbyproto/records.hpp"

// Friends, blocked players and the mailbox.

struct st00_FRIEND01 {
    String szNICK;
    Byte nSEX;
    st00_PHOTO01 stPHOTO;
    Byte nLEVEL, nFRIENDTYPE;
    Byte nLOCATION; // __FRIENDLOCATION
    String szCURRENTGAMECODE;
    Byte nENABLEJOIN; // 1: can be followed to the table
};
// Unlike a friend, a blocked player has an index but no location, current game or way to join.
struct st00_BLOCKFRIEND01 {
    Int64 nIDX;
    String szNICK;
    Byte nSEX;
    st00_PHOTO01 stPHOTO;
    Byte nLEVEL, nFRIENDTYPE;
};
struct st00_MESSAGE01 {
    Byte nMSGTYPE;
    // Identifies the message in the mailbox; requests and answers refer to it as nMESSAGEIDX.
    Int64 nIDX;
    String szNICK;
    Byte nSEX;
    st00_PHOTO01 stPHOTO;
    String szMESSAGE;
    String szDATE; // shown as it is
};

// This request, S_00_REQ_SENDBEGGING01 and S_00_REQ_ADDFRIEND01 each carry nUNBLOCK beside the
// nick, so the question of a block is settled in the same request.
struct S_00_REQ_SENDMESSAGE01 {
    static constexpr int ID = 41;
    Seq nIDX;
    String szNICK, szMESSAGE;
    Byte nUNBLOCK;
};
struct S_00_REQ_SENDBEGGING01 {
    static constexpr int ID = 42;
    Seq nIDX;
    String szNICK;
    Byte nUNBLOCK;
};
struct S_00_REQ_ADDFRIEND01 {
    static constexpr int ID = 43;
    Seq nIDX;
    String szNICK;
    Byte nUNBLOCK;
};
using S_00_REQ_FRIENDFRAME01 = EmptyRequest<66>;
struct R_00_SHOW_FRIENDFRAME01 {
    static constexpr int ID = 67;
    Byte nBTN_ADDFBFRIENDS;
};
using S_00_REQ_FRIENDLIST01 = EmptyRequest<68>;
struct R_00_REF_FRIENDLIST01 {
    static constexpr int ID = 69;
    List<st00_FRIEND01> lFRIENDLIST;
};
struct R_00_REF_ADDFRIEND01 {
    static constexpr int ID = 70;
    st00_FRIEND01 stFRIEND;
};
using S_00_REQ_DELFRIEND01 = PlayerRequest<71>;
using R_00_REF_DELFRIEND01 = PlayerMessage<72>;
using S_00_REQ_CHASEFRIEND01 = PlayerRequest<73>;
using S_00_REQ_SEARCHUSER01 = PlayerRequest<74>;
using S_00_REQ_MESSAGELIST01 = EmptyRequest<75>;
// Brings the counts along with the list, while R_00_REF_ADDMESSAGELIST01 brings messages only. A
// counter on the screen therefore can't be refreshed from the latter's fields alone.
struct R_00_REF_MESSAGELIST01 {
    static constexpr int ID = 76;
    Byte nMAXCOUNT, nCURRENTCOUNT;
    List<st00_MESSAGE01> lMESSAGELIST;
};
struct R_00_REF_ADDMESSAGELIST01 {
    static constexpr int ID = 77;
    List<st00_MESSAGE01> lMESSAGELIST;
};
// nDELETEALL 1, or the index of one message.
struct S_00_REQ_DELMESSAGE01 {
    static constexpr int ID = 78;
    Seq nIDX;
    Byte nDELETEALL;
    Int64 nMESSAGEIDX;
};
// Mirrors the request's choice of one or all, and adds the counts so that the mailbox total can be
// updated without loading the list again.
struct R_00_REF_DELMESSAGE01 {
    static constexpr int ID = 79;
    Byte nDELETEALL;
    Int64 nMESSAGEIDX;
    Byte nMAXCOUNT, nCURRENTCOUNT;
};
// First of three steps joined by nMESSAGEIDX: ask for the post, receive its contents, then claim
// the reward with S_00_REQ_JOKBOSHAREREWARD01.
struct S_00_REQ_JOKBOSHAREINFO01 {
    static constexpr int ID = 80;
    Seq nIDX;
    Int64 nMESSAGEIDX;
};
// A post about a hand.
struct R_00_DATA_JOKBOSHAREINFO01 {
    static constexpr int ID = 81;
    Int64 nMESSAGEIDX;
    String szJOKBOCODE, szGAMENAME, szJOKBONAME, szPOSTMSG, szIMGURL, szLINKNAME, szLINKURL, szCAPTION;
};
struct S_00_REQ_JOKBOSHAREREWARD01 {
    static constexpr int ID = 82;
    Seq nIDX;
    Int64 nMESSAGEIDX;
    String szFACEBOOKIDNO;
};
using S_00_REQ_BLOCKLIST01 = EmptyRequest<83>;
struct R_00_REF_BLOCKLIST01 {
    static constexpr int ID = 84;
    List<st00_BLOCKFRIEND01> lBLOCKLIST;
};
using S_00_REQ_UNBLOCKFRIEND01 = PlayerRequest<85>;
using R_00_REF_DELBLOCKFRIEND01 = PlayerMessage<86>;
// Not numbered yet.
struct R_00_REF_MODFRIEND01 {
    // Without an ID this type can't be the parameter of a LobbyHandlers function, since
    // registering one reads Message::ID.
    st00_FRIEND01 stFRIEND;
};

using FriendMessages =
    Messages<S_00_REQ_SENDMESSAGE01, S_00_REQ_SENDBEGGING01, S_00_REQ_ADDFRIEND01, S_00_REQ_FRIENDFRAME01,
             R_00_SHOW_FRIENDFRAME01, S_00_REQ_FRIENDLIST01, R_00_REF_FRIENDLIST01, R_00_REF_ADDFRIEND01,
             S_00_REQ_DELFRIEND01, R_00_REF_DELFRIEND01, S_00_REQ_CHASEFRIEND01, S_00_REQ_SEARCHUSER01,
             S_00_REQ_MESSAGELIST01, R_00_REF_MESSAGELIST01, R_00_REF_ADDMESSAGELIST01, S_00_REQ_DELMESSAGE01,
             R_00_REF_DELMESSAGE01, S_00_REQ_JOKBOSHAREINFO01, R_00_DATA_JOKBOSHAREINFO01, S_00_REQ_JOKBOSHAREREWARD01,
             S_00_REQ_BLOCKLIST01, R_00_REF_BLOCKLIST01, S_00_REQ_UNBLOCKFRIEND01, R_00_REF_DELBLOCKFRIEND01,
             R_00_REF_MODFRIEND01>;
