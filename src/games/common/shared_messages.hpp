#pragma once
#include "games/common/records.hpp"

// What the message families of the tables, 01 to 07, say alike: connection, notices, chat, seats, jackpot. R_CHAT<5> is
// R_05_CHAT: see messages.hpp.

// Some messages have another number in some families. 0: the family has no such message.
consteval int id_of(int family, const int (&numbers)[7]) {
    return numbers[family - 1] ? family * 10000 + numbers[family - 1] : 0;
}
template <int F> constexpr bool bets = F == 3 || F == 4; // Hold'em and Xi To say a few things in their own way

// Connection

template <int F> struct R_CONNECTED {
    static constexpr int ID = F * 10000 + 1;
};
template <int F> struct S_CONNECT_INFO {
    static constexpr int ID = F * 10000 + 2;
    Seq nIDX;
    String szID, szPWD;
    Long nCHANNELNO;
    Byte nOSTYPE, nLANG;
    String szVERSION, szPROVIDEID;
    // what the player asked for
    Money stUSER_ANTE;
    Byte nUSER_OPT, nUSER_PLAYCNT;
    // the room, to be made if nMAKE is 1
    Byte nMAKE;
    st_ROOM_MAKE stINFO;
    Byte nROOMMOVE;
    Long nFROMCHANNEL;
};
template <int F> struct R_CONNECT_OK {
    static constexpr int ID = F * 10000 + 3;
    Byte nCHLVL;
    String szCHNNAME;
};
template <int F> struct R_CONNECT_ERROR {
    static constexpr int ID = F * 10000 + 4;
    Byte nTYPE;
    String szERRMSG;
    Byte nCLOSESEC;
};
template <int F> struct S_DISCONNECTED {
    static constexpr int ID = F * 10000 + 5;
    Seq nIDX;
};
template <int F> struct S_PING {
    static constexpr int ID = F * 10000 + 6;
    Seq nIDX;
};
template <int F> struct R_PING {
    static constexpr int ID = F * 10000 + 7;
};
template <int F> struct R_SESSIONID {
    static constexpr int ID = F * 10000 + 23;
    String szSESSIONID;
};

// Notices

template <int F> struct R_MESSAGE {
    static constexpr int ID = F * 10000 + 8;
    String szMSG;
    Byte nTYPE, nDISCONNECT, nCLOSESEC;
};
template <int F> struct R_GAMEMESSAGE {
    static constexpr int ID = id_of(F, {111, 111, 116, 109, 111, 111, 111});
    String szMSG;
    Byte nTYPE, nDISCONNECT, nBUYIN, nREQ_GOSHAP, nCLOSESEC;
    Long nQUEST;
};
template <int F> struct S_REQ_AFKOFF {
    static constexpr int ID = id_of(F, {148, 148, 154, 154, 135, 146, 147});
    Seq nIDX;
    Byte nONAUTO;
};
template <int F> struct R_AFK {
    static constexpr int ID = id_of(F, {149, 149, 155, 155, 136, 147, 148});
    Byte nONOFF;
};

// Players, chat and emoticons

template <int F> struct S_REQ_USERINFO {
    static constexpr int ID = F * 10000 + 9;
    Seq nIDX;
    String szID;
};
template <int F> struct R_USERINFO {
    static constexpr int ID = F * 10000 + 10;
    st_USER_BASE stUSER;
    Byte nSEX;
    st_LEVEL stLV;
    st_PHOTO_INFO stPHOTO;
    Money stMONEY;
    String szSTATUSMSG;
    Byte nBLOCK, nLIKE, nADDFRIEND;
    Long nLIKECNT;
    List<st_BUTTONSET> lBTN;
};
template <int F> struct S_REQ_SENDLIKE {
    static constexpr int ID = F * 10000 + 11;
    Seq nIDX;
    String szREQID;
};
template <int F> struct R_REQ_SENDLIKE {
    static constexpr int ID = F * 10000 + 12;
    Byte nISSUCCESS;
    String szRESULTMSG, szSUCCESSID;
};
template <int F> struct S_REQ_CHAT {
    static constexpr int ID = F * 10000 + 13;
    Seq nIDX;
    String szREQID, szMSG;
};
template <int F> struct R_CHAT {
    static constexpr int ID = F * 10000 + 14;
    String szMSGID, szMSG;
};
template <int F> struct R_CHATSTATE {
    static constexpr int ID = F * 10000 + 15;
    String szMSG;
    Byte nBLOCK;
};
template <int F> struct S_EMOSEND {
    static constexpr int ID = F * 10000 + 16;
    Seq nIDX;
    String szID;
    Byte nEINDEX;
};
template <int F> struct R_EMOSEND {
    static constexpr int ID = F * 10000 + 17;
    String szID;
    Byte nEINDEX;
};
template <int F> struct S_EMO_TOSEND {
    static constexpr int ID = F * 10000 + 18;
    Seq nIDX;
    String szTOID;
    Byte nEMOINDEX;
};
template <int F> struct R_EMO_TOSEND {
    static constexpr int ID = F * 10000 + 19;
    String szFROMID, szTOID;
    Byte nEMOINDEX;
};
template <int F> struct S_REQ_ADDFRIEND {
    static constexpr int ID = F * 10000 + 20;
    Seq nIDX;
    String szREQID;
};
template <int F> struct R_LEVELUP {
    static constexpr int ID = F * 10000 + 21;
    List<st_LEVELUP> lUSERS;
};
template <int F> struct S_REQ_USERBLOCK {
    static constexpr int ID = F * 10000 + 22;
    Seq nIDX;
    String szREQID;
};
template <int F> struct R_LEVELGAGE {
    static constexpr int ID = F * 10000 + 24;
    st_USER_BASE stUSER;
    st_LEVEL stLV;
};

// Room and seats

template <int F> struct S_INTOROOM {
    static constexpr int ID = id_of(F, {101, 101, 101, 101, 101, 101, 107});
    Seq nIDX;
    Long nSESSIONINDEX;
};
template <int F> struct R_INTOROOMOK {
    static constexpr int ID = F * 10000 + 102;
    Long nROOMIDX, nNO;
    Byte nMAXUSER, nCURCNT, nSERIAL, nRULE1, nRULE2, nRULE3, nRULE4, nRULE5;
    Money stMIN_LIMIT, stMAX_LIMIT, stANTE;
    Byte nCURVIEWPEOPLE, nMAXVIEWPEOPLE;
};
template <int F>
    requires bets<F>
struct R_INTOROOMOK<F> {
    static constexpr int ID = F * 10000 + 102;
    Long nROOMIDX, nNO;
    Byte nMAXUSER, nCURCNT, nSERIAL, nRULE1, nRULE2, nRULE3, nRULE4, nRULE5;
    Money stMIN_LIMIT, stMAX_LIMIT, stMIN_BETMONEY, stMAX_BETMONEY;
    Byte nCURVIEWPEOPLE, nMAXVIEWPEOPLE;
};
template <int F> struct R_OTHERPLAYERLEFT {
    static constexpr int ID = F * 10000 + 103;
    st_USER_BASE stOUT, stHOST;
};
template <int F> struct S_OUTTOSESSIONROOM {
    static constexpr int ID = F * 10000 + 104;
    Seq nIDX;
};
template <int F> struct R_EXIT {
    static constexpr int ID = F * 10000 + 105;
    st_USER_BASE stUSER;
    String szIP;
    Long nPORT, nCHNO;
};
template <int F> struct R_EXITBOOKING {
    static constexpr int ID = F * 10000 + 106;
    st_USER_BASE stUSER;
    Byte nEXIT;
};
template <int F> struct R_CHAIRSTATE {
    static constexpr int ID = F * 10000 + 107;
    List<st_CHAIR> lCHAIRS;
};
template <int F> struct R_CHAIRMOD {
    static constexpr int ID = F * 10000 + 108;
    st_USER_BASE stUSER;
    Long nNEXTSTATE;
    st_CHAIR stFROM, stTO;
};

// Moving to another room; with nRECONNECT on another server

template <int F> struct S_REQ_MOVEROOM {
    static constexpr int ID = id_of(F, {0, 0, 145, 145, 0, 0, 0});
    Seq nIDX;
};
template <int F> struct R_MOVEOK {
    static constexpr int ID = id_of(F, {0, 0, 146, 146, 0, 0, 0});
    Byte nRECONNECT;
    String szIP;
    Long nPORT, nCHNO, nROOMNO;
    Money stUSER_ANTE;
    Byte nUSER_OPT, nUSER_PLAYCNT, nMAKE;
    st_ROOM_MAKE stROOMINFO;
    Long nFROMCHANNEL;
};

// Hold'em's own, which other tables send as well

struct S_03_REQ_STANDUP {
    static constexpr int ID = 30111;
    Seq nIDX;
    Byte nCONFIRM;
};
struct S_03_REQ_BUYIN_INFO {
    static constexpr int ID = 30119;
    Seq nIDX;
    Long nSIT_NO;
};
