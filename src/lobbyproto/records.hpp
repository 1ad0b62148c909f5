#pragma once
#include "core/codes.hpp"
#include "net/wire.hpp"

// What the messages of the lobby share. S_ goes to the server, R_ to the client, st is a record in them. A member that
// is named after an enumeration of core/codes.hpp holds one of its values, and so do nBTN_...: a __BTNSTATE.
// nSEX is 0 for a man, 1 for a woman and 9 for the system.

template <int Id> struct EmptyMessage {
    static constexpr int ID = Id;
};
template <int Id> struct EmptyRequest {
    static constexpr int ID = Id;
    Seq nIDX;
};
template <int Id> struct PlayerMessage {
    static constexpr int ID = Id;
    String szNICK;
};
template <int Id> struct PlayerRequest {
    static constexpr int ID = Id;
    Seq nIDX;
    String szNICK;
};
template <int Id> struct GameRequest {
    static constexpr int ID = Id;
    Seq nIDX;
    String szGAMECODE;
};

using st00_INT64 = Int64;
struct st00_PHOTO01 {
    String szPHOTO;
    Byte nBIG_PHOTO; // 0: there is no large one
};
struct st00_USERLEVEL01 {
    Byte nCURLEVEL, nCURLEVELPER; // the way to the next level, in percent
};
struct st00_ADJMONEYITEM01 { // an amount that a button stands for
    Money nGAMEMONEY;
};
