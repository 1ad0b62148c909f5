#pragma once
#include "games/common/cards.hpp"
#include "net/wire.hpp"

// The records that the messages of all tables are made of. Each game has them under names of its own: st_CHAIR is
// st03_CHAIR in Hold'em. Times are milliseconds.

struct st_USER_BASE {
    Byte nSERIAL; // the seat's number on the server
    String szID;  // also the name shown
};
struct st_USERMONEY {
    Money stHAVEMONEY, stGAPMONEY; // what the player has now, and the change that led there
};
inline int64_t balance_of(int64_t a, int64_t b) { // of two amounts; never more than a message can hold
    constexpr int64_t most = INT32_MAX * Money::unit;
    return std::clamp(a + b, -most, most);
}
struct st_PHOTO_INFO {
    Byte nCONN; // __PLATFORMCODE
    String szPHOTO;
    Long nPHOTOVER, nBIG_PHOTO;
};
struct st_LEVEL {
    Byte nLEVEL;
    Money stPOINT, stMIN_POINT, stMAX_POINT;
    Byte nISLEVELUP;
};
struct st_LEVELUP {
    st_USER_BASE stUSER;
    st_LEVEL stLV;
    Money stBONUSMONEY, stFREEMONEY;
};

enum class USERSTATE { US_NONE, US_OBSERVER, US_SIT, US_PLAY, US_DIS, US_INIT };
struct st_CHAIR {
    st_USER_BASE stUSER;
    st_PHOTO_INFO stPHOTO;
    Byte nSEX; // 0 is a man
    st_USERMONEY stHAVEMONEY;
    Byte nSTATE;          // USERSTATE
    Byte nEXIT, nSTANDUP; // booked for after the game
    Byte nHIDDEN;         // death-match look
};

enum class BTN_STATE { BTN_NO_USE, BTN_ENABLE, BTN_DISABLE, BTN_HIDE };
struct st_BUTTONSET {
    Byte nINDEX, nSTATE;
    String szMSG; // the guide's address on the help button
    Money stMONEY;
};

enum class _emRESULT { _R_NONE, _R_TIE, _R_WIN, _R_LOSE };

struct st_ROOM_MAKE {
    Long nROOMNO;
    Byte nRULE1, nRULE2, nRULE3, nRULE4, nRULE5;
    Money stMIN_BETMONEY;
    Byte nMAXUSER, nIPBLOCK;
};
struct st_TIME {
    Byte nINDEX;
    Long nTIME;
};
struct st_RANK {
    st_USER_BASE stUSER;
    Byte nRANK;
};
struct st_VOICE {
    Byte nSEX, nVOICE;
};
struct st_USERIDLIST {
    String szUSERID;
};
struct st_SESSIONUSERINFO {
    st_USER_BASE stUSER;
    Byte nUSERSTATE, nISHOST;
    st_LEVEL stLV;
    st_PHOTO_INFO stPHOTO;
    Byte nSEX;
    Money stMONEY;
    String szUSERIP;
};

struct st_CARD {
    Byte nNO, nTYPE; // number and suit

    static constexpr st_CARD of(int card) { return {card_number(plain_card(card)), card_suit(plain_card(card))}; }
};

constexpr int card_from(const st_CARD &card) { return card_value(card.nNO, card.nTYPE); }
