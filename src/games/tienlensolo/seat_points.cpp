/*
 * Computes positions around an oval table and for rows of open cards. Unknown table sizes and row
 * lengths give the zero point.
 */
#include "games/tienlensolo/seat_points.hpp"

namespace {
constexpr Vec2 OVAL{550, 250};
constexpr float OPEN_STEP = 30, CENTRE_STEP = 110, CENTRE_HEIGHT = 35;

bool is_row(int count) { return count == 2 || count == 3; }
// Orders start at 1: three cards get -1, 0 and 1, two get -.5 and .5.
float from_middle(int count, int order) { return order - (count + 1) / 2.f; }
} // namespace

SeatPoints::Seat SeatPoints::of(int max, int posNum) {
    if (!known(max))
        return {};
    // Seat 0 is at the bottom middle. With six seats, seat 3 is turned by 180 degrees and lands at
    // 0, 250.
    const Vec2 player = Affine::placed({}, 360.f * posNum / max, {1, 1})({0, -1}) * OVAL;
    return {.player = player, .card = player * .8f, .money = player + Vec2{0, -77}, .bet = player * .6f};
}

int SeatPoints::GetPosRangeByFixPos(int max, int scrIdx) {
    const int near = max == 10 ? 2 : 1; // seats on each side of mine
    return known(max) && (scrIdx <= near || scrIdx >= max - near) ? 2 : 1;
}

Vec2 SeatPoints::GetOpenCardPos(int max, int posNum, int dummyCnt, int order) {
    if (!known(max) || !is_row(dummyCnt))
        return {};
    return of(max, posNum).player + Vec2{from_middle(dummyCnt, order) * OPEN_STEP, 0};
}

Vec2 SeatPoints::GetCenterOpenCardPos(int dummyCnt, int order) {
    return is_row(dummyCnt) ? Vec2{from_middle(dummyCnt, order) * CENTRE_STEP, CENTRE_HEIGHT} : Vec2{};
}

Vec2 SeatPoints::GetCenterCard(int index) {
    // Indexes 3 to 6 become orders 1 to 4, which gives x values of -165, -55, 55 and 165.
    return index >= 3 && index <= 6 ? Vec2{from_middle(4, index - 2) * CENTRE_STEP, CENTRE_HEIGHT} : Vec2{};
}
