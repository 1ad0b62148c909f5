#pragma once
#include "games/common/shared_messages.hpp"

// The death match, a tournament that runs on a table. The families number its messages alike.

struct st_DM_GIVEUPBUYIN {
    Byte nFROMSERIAL, nTOSERIAL;
    Money stMONEY;
};
struct st_DM_RESULTMONEY {
    Byte nSERIAL;
    Money stMONEY;
};
struct st_DM_RESULTDATA {
    st_USER_BASE stUSER;
    Money stWINMONEY, stMONEY;
    List<st_DM_RESULTMONEY> lGETS;
};
struct st_DM_WINNER {
    st_USER_BASE stUSER;
    Money stWINMONEY, stMONEY;
    String szPHOTO;
    Byte nSEX;
    Money stTOTALWINMONEY;
};
struct st_DM_REBUYINCNT {
    st_USER_BASE stUSER;
    Byte nCNT;
};

template <int F> struct R_DMREADY {
    static constexpr int ID = F * 10000 + 201;
    Byte nISSHOW;
    String szMSG;
    Long nREMAINSEC, nSTARTDELAY;
    Byte nCURUSERCNT, nSTARTUSERCNT;
};
template <int F> struct R_DMSUNSELECTION {
    static constexpr int ID = F * 10000 + 202;
    Byte nSTEP;
    st_USER_BASE stUSER;
    Long nANITIME;
};
template <int F> struct R_DMGIVEUPBUYIN {
    static constexpr int ID = F * 10000 + 203;
    Byte nSTEP;
    Money stTOTALMONEY;
    Long nMOVETIME;
    List<st_DM_GIVEUPBUYIN> lBUYINS;
};
template <int F> struct R_DMWINNER {
    static constexpr int ID = F * 10000 + 204;
    Byte nSTEP;
    List<st_DM_WINNER> lWINNERS;
    Long nDELAYTIME, nANITIME, nMOVETIME;
};
template <int F> struct R_DMREBUYIN {
    static constexpr int ID = F * 10000 + 205;
    Byte nROUND;
    Money stMYMONEY;
    Long nMYSILVER;
    Byte nBUYINBTN, nSILVERBTN;
    Money stBUYIN, stANTE;
    Long nPRICE;
    String szMSG;
    Long nREMAINSEC;
    Money stMYCURBUYIN, stNEEDBUYIN;
};
template <int F> struct S_REQ_DMREBUYIN {
    static constexpr int ID = F * 10000 + 206;
    Seq nIDX;
    Byte nREQCODE;
};
template <int F> struct R_DMROUND {
    static constexpr int ID = F * 10000 + 207;
    Byte nSTEP, nROUNDNUM;
    Long nANITIME;
    Money stANTE;
};
template <int F> struct R_DMRESULTINFO {
    static constexpr int ID = F * 10000 + 208;
    Byte nSTEP;
    Long nMOVETIME;
    List<st_DM_RESULTDATA> lRESULT;
};
template <int F> struct R_DMREBUYINTURN {
    static constexpr int ID = F * 10000 + 209;
    Byte nSTEP;
    Long nTURNTIME;
    List<st_USER_BASE> lUSERS;
};
template <int F> struct R_DMREBUYINDONE {
    static constexpr int ID = F * 10000 + 210;
    Byte nALL;
    st_USER_BASE stUSER;
    Money stBUYINMONEY;
};
template <int F> struct R_DMROOMINFO {
    static constexpr int ID = F * 10000 + 211;
    Byte nROUNDNUM;
    Money stANTE, stSTARTBUYIN, stCURBUYIN;
};
template <int F> struct R_DMREBUYINCNT {
    static constexpr int ID = id_of(F, {0, 0, 212, 212, 0, 0, 0});
    List<st_DM_REBUYINCNT> lUSERS;
};
