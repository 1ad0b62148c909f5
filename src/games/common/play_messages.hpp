#pragma once
#include "games/common/shared_messages.hpp"

// Steps, buttons and automatic play

template <int F> struct R_GAMESTEP {
    static constexpr int ID = id_of(F, {112, 112, 117, 110, 112, 112, 112});
    Byte nSTEP;
    Long nSTEPTIME;
};
template <int F> struct S_GAMESYNC {
    static constexpr int ID = id_of(F, {113, 113, 118, 111, 113, 113, 113});
    Seq nIDX;
    Byte nSTEP;
};
template <int F> struct R_CHECKOK {
    static constexpr int ID = id_of(F, {134, 134, 139, 0, 128, 144, 134});
    Byte nSTEP;
    st_USER_BASE stUSER;
};
template <int F> struct R_BUTTONSET {
    static constexpr int ID = id_of(F, {114, 114, 136, 136, 114, 114, 114});
    List<st_BUTTONSET> lBTNS;
};
template <int F> struct R_BETBUTTON {
    static constexpr int ID = id_of(F, {0, 0, 123, 135, 0, 0, 0});
    List<st_BUTTONSET> lBTNS;
};
template <int F> struct S_REQ_AUTOINFO {
    static constexpr int ID = id_of(F, {0, 0, 140, 140, 0, 0, 0});
    Seq nIDX;
};
template <int F> struct R_AUTOINFO {
    static constexpr int ID = id_of(F, {0, 0, 141, 141, 0, 0, 0});
    List<st_BUTTONSET> lBTNS;
};
template <int F> struct S_REQ_AUTOSET {
    static constexpr int ID = id_of(F, {135, 135, 0, 0, 129, 136, 135});
    Seq nIDX;
    Byte nAUTOSTATE;
};
template <int F>
    requires bets<F>
struct S_REQ_AUTOSET<F> {
    static constexpr int ID = F * 10000 + 142;
    Seq nIDX;
    Byte nBUYIN_IDX, nKEEP_IDX, nSTYLE_IDX, nAUTOSTATE;
};
template <int F> struct R_AUTOSET {
    static constexpr int ID = id_of(F, {136, 136, 143, 143, 130, 137, 136});
    Byte nISAUTO;
    List<st_BUTTONSET> lBTNS;
};
template <int F> struct S_SETVOICE {
    static constexpr int ID = id_of(F, {137, 137, 144, 144, 131, 138, 137});
    Seq nIDX;
    Byte nVOICE;
};

// The first player, and drawing for it

template <int F> struct R_CURRENTSUN {
    static constexpr int ID = id_of(F, {115, 115, 0, 0, 115, 115, 115});
    st_USER_BASE stUSER;
};
template <int F> struct S_CHOICE_CARD {
    static constexpr int ID = id_of(F, {117, 117, 0, 0, 0, 117, 0});
    Seq nIDX;
    Byte nCHOICE;
};
template <int F> struct R_CHOICE_ERROR {
    static constexpr int ID = id_of(F, {119, 119, 0, 0, 0, 119, 119});
    st_USER_BASE stUSER;
    String szERROR_MSG;
};

// Jackpot: nFROM_POS and nTO_POS are seat serials, 255 is the table

template <int F> struct R_JACKPOTPREVIEW {
    static constexpr int ID = id_of(F, {138, 138, 0, 0, 132, 139, 138});
    List<st_TIME> lANITIME;
    String szMSG;
    Byte nPER;
};
template <int F>
    requires bets<F>
struct R_JACKPOTPREVIEW<F> {
    static constexpr int ID = F * 10000 + 151;
    Long nANITIME;
    String szMSG;
    Byte nPER;
};
template <int F> struct R_JACKPOTPOS {
    static constexpr int ID = id_of(F, {139, 139, 0, 0, 133, 140, 139});
    List<st_TIME> lANITIME;
    Byte nFROM_POS, nTO_POS;
    Money stMONEY;
};
template <int F>
    requires bets<F>
struct R_JACKPOTPOS<F> {
    static constexpr int ID = F * 10000 + 152;
    Long nMOVETIME;
    Byte nFROM_POS, nTO_POS;
    Money stMONEY;
};
template <int F> struct R_JACKPOTOPEN {
    static constexpr int ID = id_of(F, {140, 140, 0, 0, 134, 141, 140});
    Money stMONEY;
    String szMSG;
    Byte nTO_POS;
    List<st_TIME> lANITIME;
};
template <int F>
    requires bets<F>
struct R_JACKPOTOPEN<F> {
    static constexpr int ID = F * 10000 + 153;
    Long nANITIME;
    Money stMONEY;
    String szMSG;
    Long nMOVETIME;
    Byte nTO_POS;
};
template <int F> struct R_RESULTJACKPOT {
    static constexpr int ID = id_of(F, {132, 132, 0, 0, 126, 0, 132});
    Byte nSTEP;
    Long nSTEPTIME;
    Byte nISJACKPOT;
    List<st_TIME> lANITIME;
    Byte nTO_POS;
    Money stJACKPOTMONEY, stRESULTTOTAL;
    st_USERMONEY stHAVEMONEY;
};

// Tips for the dealer

template <int F> struct S_REQ_SENDTO_TIP {
    static constexpr int ID = id_of(F, {109, 109, 114, 0, 109, 109, 109});
    Seq nIDX;
};
template <int F> struct R_SENDTO_TIP {
    static constexpr int ID = id_of(F, {110, 110, 115, 0, 110, 110, 110});
    st_USER_BASE stUSER;
    Long nTIME;
    st_USERMONEY stHAVEMONEY;
    Money stTIP;
    String szTIP_MSG;
};
