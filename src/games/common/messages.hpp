#pragma once
#include "games/common/deathmatch_messages.hpp"
#include "games/common/play_messages.hpp"

// TABLE_MESSAGES(03) gives what all tables share the names that it has in family 03: st_CHAIR becomes st03_CHAIR,
// S_PING<3> S_03_PING and R_CHAT<3> R_03_CHAT.

// clang-format off
#define TABLE_NAMES(ST, S, R, NN)                                                                                      \
    ST(NN, USER_BASE) ST(NN, USERMONEY) ST(NN, PHOTO_INFO) ST(NN, LEVEL) ST(NN, LEVELUP) ST(NN, CHAIR)                 \
    ST(NN, BUTTONSET) ST(NN, ROOM_MAKE) ST(NN, TIME) ST(NN, VOICE) ST(NN, USERIDLIST)                                  \
    R(NN, CONNECTED) S(NN, CONNECT_INFO) R(NN, CONNECT_OK) R(NN, CONNECT_ERROR) S(NN, DISCONNECTED) S(NN, PING)        \
    R(NN, PING) R(NN, SESSIONID) R(NN, MESSAGE) R(NN, GAMEMESSAGE) S(NN, REQ_AFKOFF) R(NN, AFK)                        \
    S(NN, REQ_USERINFO) R(NN, USERINFO) S(NN, REQ_SENDLIKE) R(NN, REQ_SENDLIKE) S(NN, REQ_ADDFRIEND)                   \
    S(NN, REQ_USERBLOCK) S(NN, REQ_CHAT) R(NN, CHAT) R(NN, CHATSTATE) S(NN, EMOSEND) R(NN, EMOSEND)                    \
    S(NN, EMO_TOSEND) R(NN, EMO_TOSEND) R(NN, LEVELUP) R(NN, LEVELGAGE)                                                \
    S(NN, INTOROOM) R(NN, INTOROOMOK) S(NN, OUTTOSESSIONROOM) R(NN, OTHERPLAYERLEFT) R(NN, EXIT) R(NN, EXITBOOKING)    \
    R(NN, CHAIRSTATE) R(NN, CHAIRMOD) R(NN, GAMESTEP) S(NN, GAMESYNC) R(NN, BUTTONSET) S(NN, REQ_AUTOSET)              \
    R(NN, AUTOSET) R(NN, JACKPOTPREVIEW) R(NN, JACKPOTPOS) R(NN, JACKPOTOPEN)                                          \
    ST(NN, DM_GIVEUPBUYIN) ST(NN, DM_RESULTMONEY) ST(NN, DM_RESULTDATA) ST(NN, DM_WINNER)                              \
    R(NN, DMREADY) R(NN, DMSUNSELECTION) R(NN, DMGIVEUPBUYIN) R(NN, DMWINNER) R(NN, DMREBUYIN) S(NN, REQ_DMREBUYIN)    \
    R(NN, DMROUND) R(NN, DMRESULTINFO) R(NN, DMREBUYINTURN) R(NN, DMREBUYINDONE) R(NN, DMROOMINFO)
// clang-format on

#define NAME_RECORD(NN, NAME) using st##NN##_##NAME = st_##NAME;
#define NAME_REQUEST(NN, NAME) using S_##NN##_##NAME = S_##NAME<NN>;
#define NAME_REPLY(NN, NAME) using R_##NN##_##NAME = R_##NAME<NN>;
#define TABLE_MESSAGES(NN)                                                                                             \
    using st##NN##_INT64 = Money;                                                                                      \
    using USERSTATE_##NN = USERSTATE;                                                                                  \
    using BTN_STATE_##NN = BTN_STATE;                                                                                  \
    using _emRESULT_##NN = _emRESULT;                                                                                  \
    TABLE_NAMES(NAME_RECORD, NAME_REQUEST, NAME_REPLY, NN)

// The same names once more, for whoever goes through all messages.
template <class... A, class... B> Messages<A..., B...> operator+(Messages<A...>, Messages<B...>);
#define NO_MESSAGE(F, NAME)
#define ADD_REQUEST(F, NAME) +Messages<S_##NAME<F>>()
#define ADD_REPLY(F, NAME) +Messages<R_##NAME<F>>()
template <int F> using TableMessages = decltype(Messages<>() TABLE_NAMES(NO_MESSAGE, ADD_REQUEST, ADD_REPLY, F));
