#pragma once
#include "engine/basics/geometry.hpp"

// Offered, but nothing calls it.
// Where things would stand at a table of `max` seats, 6 or 10. For any other size they stand in its middle.
class SeatPoints {
  public:
    struct Seat {
        Vec2 player, card, money, bet;
    };
    static Seat of(int max, int posNum);
    static bool IsCardPosPlus(int max, int posNum) { return !known(max) || of(max, posNum).card.x > 0; }
    static bool IsDengPosRight(int max, int posNum) { return max != 10 || (posNum != 2 && posNum != 3); }
    static int GetPosRangeByFixPos(int max, int scrIdx); // 2 on the near side of the table, else 1

    // Card `order`, from 1, of two or three that lie open.
    static Vec2 GetOpenCardPos(int max, int posNum, int dummyCnt, int order);
    static Vec2 GetCenterOpenCardPos(int dummyCnt, int order);
    static Vec2 GetCenterCard(int index); // 3 to 6

  private:
    static bool known(int max) { return max == 6 || max == 10; }
};
