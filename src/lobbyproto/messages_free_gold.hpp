#pragma once
#include "lobbyproto/records.hpp"

// Prepaid cards, the free-gold dial, and saved gold.

struct st00_BRONZEVALUE01 {
    String szITEMCODE;
    Money nDIAMONDVALUE;  // the card's value
    Money nRECVALUE;      // the gold
    Long nBONUSPER;       // percent x 100
    Money nRECVALUEBONUS; // the gold with the bonus
};
// A kind of prepaid card.
struct st00_BRONZEINFO01 {
    String szCARDNAME, szCARDCODE, szCARDIMGURL, szCHALLENGERURL;
    List<st00_BRONZEVALUE01> lCARDVALUELIST;
};

using S_00_REQ_CHALLENGERSILVER01 = EmptyRequest<102>;
struct R_00_SHOW_CHALLENGERBRONZE01 {
    static constexpr int ID = 103;
    List<st00_BRONZEINFO01> lBRONZELIST;
};
using S_00_REQ_FREECHALLENGERFORM01 = EmptyRequest<104>;
struct R_00_SHOW_FREECHALLENGERFORM01 {
    static constexpr int ID = 105;
    Byte nREMAINCOUNT;
    Long nMIN_MONEY_L, nMAX_MONEY_L; // the ends of the dial
    Byte nSPEED;                     // of one turn, in 1/100 s
    Byte nBTN_SHOT;                  // 1: the dial may be stopped
    Long nREMAINTIME;                // seconds until the next turn
};
struct S_00_REQ_FREECHALLENGER01 {
    static constexpr int ID = 106;
    Seq nIDX;
    Long nSHOT_MONEY_L; // where the dial stopped
};
struct R_00_SUCC_FREECHALLENGER01 {
    static constexpr int ID = 107;
    Money nBEFOREMONEY, nAFTERMONEY;
    Byte nREMAINCOUNT;
    Long nREMAINTIME; // seconds until the next turn
};
using R_00_FAIL_FREECHALLENGER01 = EmptyMessage<164>;
// The gold that was saved up from fees.
struct R_00_REF_MYFEEINFO01 {
    static constexpr int ID = 176;
    Money nCURMONEY, nMAXMONEY;
    Byte nBTN_RECEIVE;
};
using S_00_REQ_MYFEEBUYINFO01 = EmptyRequest<177>;
struct R_00_SHOW_MYFEEBUY01 {
    static constexpr int ID = 178;
    String szNICK;
    Money nMYMONEY, nMAXMONEY, nMYSILVER;
    String szGOODSCODE;
    Money nDIAMONDSILVER;          // the price
    Money nRECGOLD, nRECGOLDBONUS; // the gold, without and with the bonus
    Byte nBONUSMULT, nBTN_BUY;
};
using S_00_REQ_REFMYFEEINFO01 = EmptyRequest<179>;

using FreeGoldMessages =
    Messages<S_00_REQ_CHALLENGERSILVER01, R_00_SHOW_CHALLENGERBRONZE01, S_00_REQ_FREECHALLENGERFORM01,
             R_00_SHOW_FREECHALLENGERFORM01, S_00_REQ_FREECHALLENGER01, R_00_SUCC_FREECHALLENGER01,
             R_00_FAIL_FREECHALLENGER01, R_00_REF_MYFEEINFO01, S_00_REQ_MYFEEBUYINFO01, R_00_SHOW_MYFEEBUY01,
             S_00_REQ_REFMYFEEINFO01>;
