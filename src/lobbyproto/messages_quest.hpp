/*
 * Carries the quest window: a request for the list is answered by a frame with the tabs and the
 * day's quests, and a chosen tab by a list of its quests alone. Claiming a reward names the quest
 * by szQUESTCODE, and the success message brings fresh tabs, the quest and the money before and
 * after.
 */
#pragma once
#include "lobbyproto/records.hpp"

// Quests: their tabs, their progress and their rewards.

struct st00_QUESTTAB01 {
    Byte nTABIDX; // __QUESTTAB
    Byte nCOMPLETECNT, nQUESTCNT;
    Byte nREWORDCNT; // rewards waiting
    Byte nCURTAB;
};
struct st00_QUEST01 {
    String szQUESTCODE, szICONCODE, szTITLE, szMESSAGE;
    // Progress, such as 3 of 10. Nothing here rules out an nMAXVALUE of 0, so check it before
    // dividing.
    Long nCURVALUE, nMAXVALUE;
    Money nREWARDMONEY;
    Byte nQUESTSTATE; // __QUESTSTAT
};

struct R_00_REF_QUESTNOTICE01 {
    static constexpr int ID = 190;
    Long nREWARDCNT;
};
using S_00_REQ_QUESTLIST01 = EmptyRequest<191>;
struct R_00_SHOW_QUESTFRAME01 {
    static constexpr int ID = 192;
    String szGUIDEMSG;
    List<st00_QUESTTAB01> lTABLIST; // day, week, month, special
    List<st00_QUEST01> lQUESTLIST;  // of the day
};
struct S_00_REQ_QUESTTAB01 {
    static constexpr int ID = 193;
    Seq nIDX;
    Byte nTABIDX; // __QUESTTAB
};
struct R_00_REF_QUESTLIST01 {
    static constexpr int ID = 194;
    // Names the tab that the quests belong to, as the list itself does not tell.
    Byte nQUESTTABIDX; // __QUESTTAB
    List<st00_QUEST01> lQUESTLIST;
};
struct S_00_REQ_QUESTREWARD01 {
    static constexpr int ID = 195;
    Seq nIDX;
    String szQUESTCODE;
};
struct R_00_SUCC_QUESTREWARD01 {
    static constexpr int ID = 196;
    List<st00_QUESTTAB01> lTABLIST; // day, week, month, special
    st00_QUEST01 stREWARDQUEST;
    Money nBEFOREMONEY, nAFTERMONEY;
};

using QuestMessages =
    Messages<R_00_REF_QUESTNOTICE01, S_00_REQ_QUESTLIST01, R_00_SHOW_QUESTFRAME01, S_00_REQ_QUESTTAB01,
             R_00_REF_QUESTLIST01, S_00_REQ_QUESTREWARD01, R_00_SUCC_QUESTREWARD01>;
