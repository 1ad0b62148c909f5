#pragma once
#include <cmath>
#include <string_view>

// Offered, but nothing calls it.

enum class CardPosType { BicLeft = 1, Left, Center, Right, BicRight }; // a card's place in a fan
float fan_angle(CardPosType);                                          // 15 to -15 degrees; 0 of what is none
inline float GetCardOpenAngle(CardPosType type) { return std::abs(fan_angle(type)); }
inline bool GetCardOpenClockwise(CardPosType type) { return fan_angle(type) >= 0; }
inline float GetRotateAngle(CardPosType type) { return 180 + fan_angle(type); }
std::string_view GetRotateAniName(CardPosType);
CardPosType GetCardPosType(int order, float xWay); // of the second and third card, which lean the way they fly

using CardPosType_03 = CardPosType;
using CardPosType_04 = CardPosType;
