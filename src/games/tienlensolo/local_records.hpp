#pragma once
#include "engine/basics/geometry.hpp"
#include "games/tienlensolo/ante.hpp"
#include <array>

// Offered, but nothing calls it.
// Records about Solo's rooms that never travel on the wire.

struct stGAMEINFO_02 {
    int nNo = 0;
    std::string szTitle, szPwd;
    int nCurUserCnt = 0, nMaxUser = 0;
    std::array<int, 5> nRule{};
    int nCurObsCnt = 0, nMaxObsCnt = 0;
    bool bPrivate = false;
    int64_t nLimit_MIN = 0, nLimit_MAX = 0, nAnteMoney = 0;

    void clear() { *this = {}; }
};

struct stITEM_02 {
    std::string szCode, szName, szDetail, szLimitDate;
    int nID = 0, nCode = 0, nCount = 0, nHour = 0, nMin = 0;
    bool bUse = false, bWeb = false;
    int nPlatinum = 0;
};

// The form for a new room
struct stMAKEROOM_02 {
    std::string szName, szPrivateNo;
    bool bOpen = false;
    int64_t nMoney = 0;
    int nMaxUser = 4, nMaxWatcher = 5;
    std::array<int, 5> nRule{};
    bool bisCreated = false;
    ANTE_02 csANTE;
    std::vector<stITEM_02> lItemList;
    bool bIpblock = false;

    void item_clear() { lItemList.clear(); }
    void clear(bool ball) { *this = ball ? stMAKEROOM_02() : stMAKEROOM_02{.csANTE = csANTE, .lItemList = lItemList}; }
};

// An entry of the room list
struct stROOODATA_02 {
    struct Sitter {
        std::string szId, szName;
        int nSex = 0, nAVTIDX = 0;
        int64_t n64Money = 0;
    };
    bool bDataEmpty = false, bIsPlay = false;
    int nNo = 0;
    std::string szRoomName, szPwd, szLimitMoney;
    int nopt = 0, nState = 0, nHost = 0;
    int64_t nMoney = 0, nMaxMoney = 0;
    int nBetMoney = 0;
    bool bIP_block = false;
    int nPrivate = 0, nCurUserCnt = 0, nMaxUser = 0, nCurWatcher = 0, nMaxWatcher = 0;
    std::array<int, 5> nRule{};
    std::array<Sitter, 4> seats;
    int64_t n64EntryMoney = 0, nTableMoney = 0, n64LimitMoney = 0, nAnteMoney = 0;
    int nFrame = 0;
    Rect rtRect;
};

struct stCHOICEID_02 {
    std::string szID;
    Rect rtID;
};
