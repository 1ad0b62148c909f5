/*
 * Gathers the ways to earn gold outside play, along with the guides and web pages around them.
 * Most exchanges are a request and an answer, and some answers give a value that a later request
 * hands back: a step number, a link index or a share code. The ID is a compile-time constant and
 * takes no room in the message object. Plain notices without fields are aliases of shared
 * templates, told apart only by their number.
 */
#pragma once
#include "lobbyproto/records.hpp"

// Attendance, rewards, coupons, sharing, reviews, tutorials, guides and events.

// A step of the attendance gauge.
struct st00_PLAYGAGE01 {
    Byte nSTEPNUM, nPERCENTAGE;
    // A Long, while the balances in this file are Money, so adding the two mixes types.
    Long nREWARDMONEY_L;
    Byte nBTN_RECEIVE;
};
// A row of the free-gold guide.
struct st00_FREEMONEYLINK01 {
    // nLINKIDX is what S_00_REQ_FREEMONEYLINK01 sends back; the row's place in the list is not
    // used for that.
    Byte nISFREE, nLINKIDX;
    String szTITLE, szGUIDEMSG;
};

using S_00_REQ_ATTENDINFO01 = EmptyRequest<26>;
struct S_00_REQ_TUTORIALREWARD01 {
    static constexpr int ID = 133;
    Seq nIDX;
    Byte nISFINISHED;
};
using S_00_REQ_COUPONFORM01 = EmptyRequest<147>;
struct R_00_SHOW_COUPONFORM01 {
    static constexpr int ID = 148;
    String szGUIDEMSG;
    // An upper limit, so a shorter code may still be valid.
    Byte nCODELENGTH; // the longest code
};
struct S_00_REQ_COUPONREWARD01 {
    static constexpr int ID = 149;
    Seq nIDX;
    String szCOUPONCODE;
};
struct R_00_SHOW_MONEYREWARD01 {
    static constexpr int ID = 150;
    String szTITLE, szMESSAGE;
    Long nDELAYSEC; // before it shows
    // The gain has no field of its own: 1000 before and 1500 after means 500 gold.
    Money nBEFORE, nAFTER;
};
struct R_00_REF_SHAREAPP01 {
    static constexpr int ID = 151;
    Byte nBTN_SHARE;
    String szMESSAGE;
};
using S_00_REQ_SHAREAPPINFO01 = EmptyRequest<152>;
struct R_00_DATA_SHAREAPPINFO01 {
    static constexpr int ID = 153;
    String szSHARECODE, szAPPNAME, szPOSTMSG, szIMGURL, szLINKNAME, szLINKURL, szCAPTION;
};
struct S_00_REQ_SHAREAPPREWARD01 {
    static constexpr int ID = 154;
    Seq nIDX;
    // szSHARECODE is the code that came in R_00_DATA_SHAREAPPINFO01, so it has to be kept until
    // the sharing is done.
    String szSHARECODE, szFACEBOOKIDNO;
};
struct R_00_SHOW_APPREVIEW01 {
    static constexpr int ID = 155;
    String szGUIDEMSG;
};
using S_00_REQ_APPREVIEWREWARD01 = EmptyRequest<156>;
struct R_00_DATA_APPREVIEWURL01 {
    static constexpr int ID = 157;
    String szREVIEWURL;
};
using R_00_SUCC_COUPONREWARD01 = EmptyMessage<159>;
using S_00_REQ_APPREVIEWSKIP01 = EmptyRequest<160>;
using S_00_REQ_TUTORIALSTART01 = EmptyRequest<163>;
using S_00_REQ_TUTORIALPOP01 = EmptyRequest<165>;
struct R_00_SHOW_TUTORIALPOP01 {
    static constexpr int ID = 166;
    String szTITLE, szMESSAGE;
};
struct S_00_REQ_ATTENDREWARD01 {
    static constexpr int ID = 167;
    Seq nIDX;
    // The nSTEPNUM of the gauge step being claimed.
    Byte nSTEP;
};
using R_00_SHOW_INCOMINGUI = EmptyMessage<168>; // the scene plays its entry animation
// What the balloons of the hub say.
struct R_00_DATA_MAINGUIDEINFO01 {
    static constexpr int ID = 180;
    Byte nISFIRSTLOGIN, nISDAYFIRSTLOGIN;
    // Only the threshold; whether the box is open already stands apart in nUNLOCKEDSAFE.
    Byte nSAFEUSELEVEL; // the level that opens the safe box
    Byte nUNLOCKEDSAFE;
    Money nSAFEMONEY;
    Byte nINPHOTOREVIEW;
    // Test for above 0, not for 1, since larger values mean the same.
    Byte nBUYMYFEE; // above 0: saved gold can be bought
    Long nQUESTREWARDCNT;
};
struct R_00_SHOW_FREEMONEYLINK01 {
    static constexpr int ID = 181;
    String szTITLE;
    List<st00_FREEMONEYLINK01> lLINKLIST;
};
struct S_00_REQ_FREEMONEYLINK01 {
    static constexpr int ID = 182;
    Seq nIDX;
    Byte nLINKIDX;
};
struct R_00_EVENTWEBVIEWBTN01 {
    static constexpr int ID = 206;
    Byte nBTNSTATE;
    // Both 0 and 2 give the local look.
    Byte nISEVENT; // 1 for the event look, else the local one
    String szNAME;
};
using S_00_REQ_EVENTWEBVIEW01 = EmptyMessage<207>;
// Answers S_00_REQ_EVENTWEBVIEW01, which is an EmptyMessage while the other requests without
// fields here are EmptyRequests.
struct R_00_EVENTWEBVIEW01 {
    static constexpr int ID = 208;
    String szLINK_URL;
};
struct R_00_RANK_URL01 {
    static constexpr int ID = 209;
    String szLINK_URL;
};
// These two are not numbered yet.
struct R_00_SHOW_ATTENDINFO01 {
    Byte nINFOTYPE;
    List<st00_PLAYGAGE01> lGAGELIST;
    Byte nATTENDDAYS;
    String szGUIDEMSG;
};
struct R_00_SHOW_ATTENDREWARD01 {
    List<st00_PLAYGAGE01> lGAGELIST;
    // Stands beside the refreshed gauge, so the reward just given need not be searched for in
    // lGAGELIST.
    Long nCURREWARDMONEY_L;
    Byte nATTENDDAYS;
    String szGUIDEMSG;
    Money nBEFOREMONEY, nAFTERMONEY;
};

using RewardMessages =
    Messages<S_00_REQ_ATTENDINFO01, S_00_REQ_TUTORIALREWARD01, S_00_REQ_COUPONFORM01, R_00_SHOW_COUPONFORM01,
             S_00_REQ_COUPONREWARD01, R_00_SHOW_MONEYREWARD01, R_00_REF_SHAREAPP01, S_00_REQ_SHAREAPPINFO01,
             R_00_DATA_SHAREAPPINFO01, S_00_REQ_SHAREAPPREWARD01, R_00_SHOW_APPREVIEW01, S_00_REQ_APPREVIEWREWARD01,
             R_00_DATA_APPREVIEWURL01, R_00_SUCC_COUPONREWARD01, S_00_REQ_APPREVIEWSKIP01, S_00_REQ_TUTORIALSTART01,
             S_00_REQ_TUTORIALPOP01, R_00_SHOW_TUTORIALPOP01, S_00_REQ_ATTENDREWARD01, R_00_SHOW_INCOMINGUI,
             R_00_DATA_MAINGUIDEINFO01, R_00_SHOW_FREEMONEYLINK01, S_00_REQ_FREEMONEYLINK01, R_00_EVENTWEBVIEWBTN01,
             S_00_REQ_EVENTWEBVIEW01, R_00_EVENTWEBVIEW01, R_00_RANK_URL01, R_00_SHOW_ATTENDINFO01,
             R_00_SHOW_ATTENDREWARD01>;
