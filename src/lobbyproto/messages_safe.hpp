/*
 * Carries the safe box from the opening check to the moves of gold and their history. The check
 * leads either to the form for setting a password or to the one for entering it, and opening
 * brings R_00_SHOW_SAFE01. Its szSAFESESSIONID goes into each S_00_REQ_SAFEINOUT01, so the
 * receiver must hold on to it while the box is in use.
 */
#pragma once
#include "lobbyproto/records.hpp"

// The safe box.

struct st00_SAFEHISTORY01 {
    String szDATE;  // shown as it is
    Byte nMOVETYPE; // __SAFEMOVETYPE
    Money nMOVEMONEY;
    // nMOVEMONEY is already counted in: a move that added 300 and shows 1000 here began at 700.
    Money nCURRENTMONEY; // after the move
};

using S_00_REQ_SAFEOPENCHECK01 = EmptyRequest<48>;
// There is no password yet.
struct R_00_SHOW_SETSAFEPASS01 {
    static constexpr int ID = 49;
    String szGUIDEMSG;
};
using R_00_SHOW_INPUTSAFEPASS01 = EmptyMessage<50>; // the safe box has a password
using S_00_REQ_SAFEOPEN01 = EmptyRequest<51>;
struct R_00_SHOW_SAFE01 {
    static constexpr int ID = 52;
    String szSAFESESSIONID;
    Money nSAFEMONEY, nMYMONEY;
    Long nREMAINCOUNT;
    List<st00_ADJMONEYITEM01> lMONEYITEMLIST;
};
using S_00_REQ_SAFEHISTORY01 = EmptyRequest<53>;
struct R_00_REF_SAFEHISTORY01 {
    static constexpr int ID = 54;
    Byte nCURRENTPAGE, nMAXPAGE;
    List<st00_SAFEHISTORY01> lSAFEHISTORYLIST;
};
using S_00_REQ_SAFESAFE01 = EmptyRequest<55>;
// Has no session ID, so the one from R_00_SHOW_SAFE01 stays in use.
struct R_00_REF_SAFESAFE01 {
    static constexpr int ID = 56;
    Money nSAFEMONEY, nMYMONEY;
    Long nREMAINCOUNT;
    List<st00_ADJMONEYITEM01> lMONEYITEMLIST;
};
struct S_00_REQ_SAFEINOUT01 {
    static constexpr int ID = 57;
    Seq nIDX;
    String szSAFESESSIONID;
    Byte nMOVETYPE; // __SAFEMOVETYPE
    Money nMOVEMONEY;
};
struct R_00_SUCC_SAFEINOUT01 {
    static constexpr int ID = 58;
    Money nSAFEMONEY, nMYMONEY;
    // No money items follow here, unlike in R_00_REF_SAFESAFE01.
    Long nREMAINCOUNT;
};
struct S_00_REQ_SAFEHISTORYMORE01 {
    static constexpr int ID = 139;
    Seq nIDX;
    Byte nREQPAGE;
};
struct R_00_ADD_SAFEHISTORY01 {
    static constexpr int ID = 140;
    // Lets the receiver append the rows after the right page and stop asking once nADDEDPAGE
    // reaches nMAXPAGE.
    Byte nADDEDPAGE, nMAXPAGE;
    List<st00_SAFEHISTORY01> lSAFEHISTORYLIST;
};

using SafeMessages =
    Messages<S_00_REQ_SAFEOPENCHECK01, R_00_SHOW_SETSAFEPASS01, R_00_SHOW_INPUTSAFEPASS01, S_00_REQ_SAFEOPEN01,
             R_00_SHOW_SAFE01, S_00_REQ_SAFEHISTORY01, R_00_REF_SAFEHISTORY01, S_00_REQ_SAFESAFE01, R_00_REF_SAFESAFE01,
             S_00_REQ_SAFEINOUT01, R_00_SUCC_SAFEINOUT01, S_00_REQ_SAFEHISTORYMORE01, R_00_ADD_SAFEHISTORY01>;
