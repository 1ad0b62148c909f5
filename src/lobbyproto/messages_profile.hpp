/*
 * Holds the data behind a player's profile: the frame with nick, photo, money and level, the game
 * records that fill it, and the small exchanges for photo state, status message, blocking and
 * liking. Game records come in messages of their own, in two forms with different fields, so the
 * frame can be filled without them. A new message must also be named in ProfileMessages, as
 * declaring its struct does not add it.
 */
#pragma once
#include "lobbyproto/records.hpp"

// A player's profile, and what one can do there.

struct st00_GAMERECORD02 {
    String szGAMECODE;
    Long nWINCNT, nLOSECNT, nDM_WINCNT;
    Money nBESTWINMONEY, nTODAYWINMONEY;
};
struct st00_GAMERECORD01 {
    Byte nDEFAULT;
    String szGAMECODE;
    String szBESTWINMONEYJOKBO; // the hand: its cards' pictures, separated by commas
    Money nBESTWINMONEY;
    String szBESTJOKBOMONTH; // the same
    Money nBESTJOKBOMONEY;
    // There is no count of lost games here. A share of 30 wins in 120 games is 25 percent; a total
    // of 0 needs a check before dividing.
    Long nTOTALGAMECOUNT, nWINGAMECOUNT;
    ShortList<Long> lJOKBOCOUNTLIST; // one for each rank of hands
};

using S_00_REQ_USERINFO01 = PlayerRequest<31>;
struct R_00_SHOW_USERINFO_FRAME01 {
    static constexpr int ID = 32;
    Byte nISME, nISBLOCKEDUSER;
    String szNICK;
    Byte nSEX;
    st00_PHOTO01 stPHOTO;
    Money nGAMEMONEY, nSILVER;
    Long nLIKECOUNT;
    String szSTATUSMSG;
    st00_USERLEVEL01 stUSERLEVEL;
    Byte nBTN_GIFT; // for presents and begging
    // nHIDESILVER is a flag of its own, so an nSILVER of 0 does not mean hidden.
    Byte nISLIKED, nISFRIEND, nHIDESILVER;
};
struct R_00_REF_USERINFO_GAME01 {
    static constexpr int ID = 33;
    List<st00_GAMERECORD01> lRECORDSETLIST;
};
using S_00_REQ_PHOTOSTATE01 = EmptyRequest<34>;
struct R_00_REF_PHOTOSTATE01 {
    static constexpr int ID = 35;
    String szPHOTO;
    Byte nCURRENTSTATE; // __PHOTOSTAT
};
struct S_00_REQ_SETSTATUSMSG01 {
    static constexpr int ID = 36;
    Seq nIDX;
    String szSTATUSMSG;
    // Travels with every status message, so the sender must fill it even when only the text
    // changes.
    Byte nSEX;
};
using S_00_REQ_BLOCKUSER01 = PlayerRequest<37>;
using R_00_SUCC_USERBLOCK01 = PlayerMessage<38>;
using S_00_REQ_USERLIKE01 = PlayerRequest<39>;
struct R_00_SUCC_USERLIKE01 {
    static constexpr int ID = 40;
    String szNICK;
    Long nLIKECOUNT;
};
struct R_00_REF_USERINFO_GAME02 {
    static constexpr int ID = 183;
    List<st00_GAMERECORD02> lRECORDSETLIST;
};

using ProfileMessages =
    Messages<S_00_REQ_USERINFO01, R_00_SHOW_USERINFO_FRAME01, R_00_REF_USERINFO_GAME01, S_00_REQ_PHOTOSTATE01,
             R_00_REF_PHOTOSTATE01, S_00_REQ_SETSTATUSMSG01, S_00_REQ_BLOCKUSER01, R_00_SUCC_USERBLOCK01,
             S_00_REQ_USERLIKE01, R_00_SUCC_USERLIKE01, R_00_REF_USERINFO_GAME02>;
