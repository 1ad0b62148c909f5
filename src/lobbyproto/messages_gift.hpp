/*
 * Handles sending gold to a player and collecting what lies in the gift box. Sending starts with a
 * form that gives the balance, fee and limits, and a success returns those values anew. The box is
 * shown with its reward for invited friends, and gifts are taken singly or all at once.
 */
#pragma once
#include "lobbyproto/records.hpp"

// The gift box, and presents of gold.

struct st00_GIFTDATA01 {
    // Names this gift when it is received, as nGIFTIDX; nGIFTNO is a separate number. In the
    // requests, nIDX is a Seq instead.
    Int64 nIDX;
    String szNICK;
    Byte nSEX;
    st00_PHOTO01 stPHOTO;
    Money nREWARDMONEY;
    String szMESSAGE;
    Byte nBTN_RECEIVE;
    Long nGIFTNO;
};
// For inviting Facebook friends.
struct st00_FBFRIENDREWARD01 {
    Long nMAXFBFRIENDCNT, nCURFBFRIENDCNT;
    Long nREWARDMONEY_L; // for each friend
    Long nREMAINTIMESEC;
};

using S_00_REQ_SENDGIFTFORM01 = EmptyRequest<44>;
struct R_00_REF_SENDGIFTFORM01 {
    static constexpr int ID = 45;
    Money nMYMONEY;
    Byte nCURRENTCOUNT, nMAXCOUNT;
    Long nFEE;
    List<st00_ADJMONEYITEM01> lITEMLIST; // for the six buttons
};
struct S_00_REQ_SENDGIFT01 {
    static constexpr int ID = 46;
    Seq nIDX;
    String szNICK;
    Money nGAMEMONEY;
};
// Repeats the form's values except the button amounts, so the form must keep the list it already
// has.
struct R_00_SUCC_SENDGIFT01 {
    static constexpr int ID = 47;
    Money nMYMONEY;
    Byte nCURRENTCOUNT, nMAXCOUNT;
    Long nFEE;
};
using S_00_REQ_GIFTBOXINFO01 = EmptyRequest<59>;
struct R_00_SHOW_GIFTBOX01 {
    static constexpr int ID = 60;
    Byte nBTN_ADDFBFRIENDS;
    st00_FBFRIENDREWARD01 stREWARDDATA;
    List<st00_GIFTDATA01> lGIFTLIST;
};
using S_00_REQ_FBFRIENDREWARD01 = EmptyRequest<61>;
struct R_00_SUCC_FBFRIENDREWARD01 {
    static constexpr int ID = 62;
    st00_FBFRIENDREWARD01 stREWARDDATA;
};
// nRECEIVEALL 1, or the index of one gift.
struct S_00_REQ_RECEIVEGIFT01 {
    static constexpr int ID = 63;
    Seq nIDX;
    Byte nRECEIVEALL;
    Int64 nGIFTIDX;
};
struct R_00_SUCC_RECEIVEGIFT01 {
    static constexpr int ID = 64;
    // Answers the request's nRECEIVEALL under another name: it tells whether one gift or all of
    // them leave the list.
    Byte nDELETEALL;
    Int64 nGIFTIDX;
    // The gain is the difference: 1000 before and 1500 after means 500 received.
    Money nBEFOREMONEY, nAFTERMONEY;
};
struct R_00_REF_GIFTBOX01 {
    static constexpr int ID = 65;
    List<st00_GIFTDATA01> lGIFTLIST;
};

using GiftMessages =
    Messages<S_00_REQ_SENDGIFTFORM01, R_00_REF_SENDGIFTFORM01, S_00_REQ_SENDGIFT01, R_00_SUCC_SENDGIFT01,
             S_00_REQ_GIFTBOXINFO01, R_00_SHOW_GIFTBOX01, S_00_REQ_FBFRIENDREWARD01, R_00_SUCC_FBFRIENDREWARD01,
             S_00_REQ_RECEIVEGIFT01, R_00_SUCC_RECEIVEGIFT01, R_00_REF_GIFTBOX01>;
