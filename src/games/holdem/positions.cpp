#include "games/holdem/positions.hpp"

int PositionManager_03::place(int serial, int mine, int chairs) {
    constexpr int places = 9;
    const int way = (serial - (mine < 0 ? chairs / 2 : mine) + chairs) % chairs;
    return (2 * way * places + chairs) / (2 * chairs);
}

static float in_row(float i, float count, float step) { return step * (i - (count - 1) / 2); }

Vec2 PositionManager_03::GetCenterCard(size_t i, size_t count) { return {in_row(float(i), float(count), 118), 0}; }

// ---- offered, but nothing calls them

Vec2 PositionManager_03::GetCenterOpenCardPos(int dummyCnt, int order) {
    return dummyCnt == 2 || dummyCnt == 3 ? Vec2{in_row(float(order - 1), float(dummyCnt), 110), 35} : Vec2{};
}

int PositionManager_03::GetPosRangeByFixPos(int max, int scrIdx) {
    const int far_from = max == 10 ? 3 : 2, far_to = max == 10 ? 7 : 4;
    const bool known = (max == 10 || max == 6) && scrIdx >= 0 && scrIdx < max;
    return known && (scrIdx < far_from || scrIdx > far_to) ? 2 : 1;
}
