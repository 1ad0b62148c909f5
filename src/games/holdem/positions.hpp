#pragma once
#include "engine/basics/geometry.hpp"

// The places at the Hold'em table that are worked out; all others stand in its layout. `max` counts the dealer, too.
struct PositionManager_03 {
    // Which of the nine places shows a chair: mine is the first, and fewer chairs are spread over them evenly. A watcher
    // (`mine` is -1) has the middle chair there.
    static int place(int serial, int mine, int chairs);

    static Vec2 GetCenterCard(size_t i, size_t count); // a community card, from the middle of the board

    // ---- offered, but nothing calls them
    static Vec2 GetCenterOpenCardPos(int dummyCnt, int order); // one of two or three cards, from 1, in the middle
    static bool IsDengPosRight(int max, int posNum) { return max != 10 || (posNum != 2 && posNum != 3); }
    static int GetPosRangeByFixPos(int max, int scrIdx); // 2 for the places that are near mine, else 1
};
