#pragma once
#include "games/common/deathmatch_messages.hpp"
#include "games/common/play_messages.hpp"

// Gives the messages and records that all tables share the names they have in one family: TABLE_MESSAGES(03) makes
// st_CHAIR st03_CHAIR, S_PING<3> S_03_PING and R_CHAT<3> R_03_CHAT.

// Each list calls X(NN, name).
// clang-format off
#define TABLE_RECORDS(X, NN)                                                                                           \
    X(NN, USER_BASE) X(NN, USERMONEY) X(NN, PHOTO_INFO) X(NN, LEVEL) X(NN, LEVELUP) X(NN, CHAIR) X(NN, BUTTONSET)      \
    X(NN, ROOM_MAKE) X(NN, TIME) X(NN, VOICE) X(NN, USERIDLIST)                                                        \
    X(NN, DM_GIVEUPBUYIN) X(NN, DM_RESULTMONEY) X(NN, DM_RESULTDATA) X(NN, DM_WINNER)

#define TABLE_REQUESTS(X, NN)                                                                                          \
    X(NN, CONNECT_INFO) X(NN, DISCONNECTED) X(NN, PING) X(NN, INTOROOM) X(NN, OUTTOSESSIONROOM) X(NN, GAMESYNC)        \
    X(NN, REQ_USERINFO) X(NN, REQ_SENDLIKE) X(NN, REQ_ADDFRIEND) X(NN, REQ_USERBLOCK)                                  \
    X(NN, REQ_CHAT) X(NN, EMOSEND) X(NN, EMO_TOSEND) X(NN, REQ_AUTOSET) X(NN, REQ_AFKOFF) X(NN, REQ_DMREBUYIN)

#define TABLE_REPLIES(X, NN)                                                                                           \
    X(NN, CONNECTED) X(NN, CONNECT_OK) X(NN, CONNECT_ERROR) X(NN, PING) X(NN, SESSIONID) X(NN, MESSAGE)                \
    X(NN, GAMEMESSAGE) X(NN, AFK) X(NN, USERINFO) X(NN, REQ_SENDLIKE) X(NN, CHAT) X(NN, CHATSTATE) X(NN, EMOSEND)      \
    X(NN, EMO_TOSEND) X(NN, LEVELUP) X(NN, LEVELGAGE) X(NN, INTOROOMOK) X(NN, OTHERPLAYERLEFT) X(NN, EXIT)             \
    X(NN, EXITBOOKING) X(NN, CHAIRSTATE) X(NN, CHAIRMOD) X(NN, GAMESTEP) X(NN, BUTTONSET) X(NN, AUTOSET)               \
    X(NN, JACKPOTPREVIEW) X(NN, JACKPOTPOS) X(NN, JACKPOTOPEN)                                                         \
    X(NN, DMREADY) X(NN, DMSUNSELECTION) X(NN, DMGIVEUPBUYIN) X(NN, DMWINNER) X(NN, DMREBUYIN) X(NN, DMROUND)          \
    X(NN, DMRESULTINFO) X(NN, DMREBUYINTURN) X(NN, DMREBUYINDONE) X(NN, DMROOMINFO)
// clang-format on

#define RECORD_NAME(NN, NAME) using st##NN##_##NAME = st_##NAME;
#define REQUEST_NAME(NN, NAME) using S_##NN##_##NAME = S_##NAME<NN>;
#define REPLY_NAME(NN, NAME) using R_##NN##_##NAME = R_##NAME<NN>;

#define TABLE_MESSAGES(NN)                                                                                             \
    using st##NN##_INT64 = Money;                                                                                      \
    using USERSTATE_##NN = USERSTATE;                                                                                  \
    using BTN_STATE_##NN = BTN_STATE;                                                                                  \
    using _emRESULT_##NN = _emRESULT;                                                                                  \
    TABLE_RECORDS(RECORD_NAME, NN)                                                                                     \
    TABLE_REQUESTS(REQUEST_NAME, NN)                                                                                   \
    TABLE_REPLIES(REPLY_NAME, NN)
