#pragma once
#include "lobbyproto/records.hpp"

// The player's options and what is marked as new beside them.

using S_00_REQ_OPTIONINFO01 = EmptyRequest<87>;
template <int Id> struct PlayerOptions {
    static constexpr int ID = Id;
    Byte nNEWNOTICE, nNEWOTHERGAMES, nNEWVERSION; // above 0: marked as new
    Byte nRECEIVEMESSAGE, nRECEIVEPUSH;           // 1: yes
    String szMARKETURL;
};
using R_00_SHOW_OPTION01 = PlayerOptions<88>;
using S_00_REQ_NOTICEINFO01 = EmptyRequest<89>;
struct S_00_REQ_OPTIONCHANGE01 {
    static constexpr int ID = 141;
    Seq nIDX;
    Byte nRECEIVEMESSAGE, nRECEIVEPUSH;
    String szPUSHDEVICEID;
};
using R_00_REF_OPTION01 = PlayerOptions<142>;

using OptionMessages = Messages<S_00_REQ_OPTIONINFO01, R_00_SHOW_OPTION01, S_00_REQ_NOTICEINFO01,
                                S_00_REQ_OPTIONCHANGE01, R_00_REF_OPTION01>;
