#include "games/pokercommon/card_fan.hpp"

// Offered, but nothing calls it.

float fan_angle(CardPosType type) {
    constexpr float step = 7.5f;
    const int from_middle = int(CardPosType::Center) - int(type);
    return std::abs(from_middle) <= 2 ? step * float(from_middle) : 0;
}

std::string_view GetRotateAniName(CardPosType type) {
    switch (type) {
    case CardPosType::BicLeft: return "shareRotateBicLeft";
    case CardPosType::Left: return "shareRotateLeft";
    case CardPosType::BicRight: return "shareRotateBicRight";
    default: return "shareRotateRight";
    }
}

CardPosType GetCardPosType(int order, float xWay) {
    if (order == 3)
        return xWay >= 0 ? CardPosType::BicRight : CardPosType::BicLeft;
    if (order == 2)
        return xWay >= 0 ? CardPosType::Right : CardPosType::Left;
    return CardPosType::Center;
}
