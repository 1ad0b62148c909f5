#pragma once
#include "engine/basics/geometry.hpp"
#include <cstdint>
#include <string>
#include <string_view>

class Label;
class Routine;

// How game money is written, and codes for parts of a label's text.
class cGlobalFunctions {
  public:
    static std::string GetSeptString(int64_t lMoney);                          // 1,234,567; "" below 0
    static std::string GetMoneyString(bool bIsConversionUnit, int64_t lMoney); // with the flag 1,234K from a million on
    static std::string GetGameMoneyString(int64_t lMoney);                     // -123K from a hundred thousand on
    static std::string GetMoneyStringForDollar(int64_t lMoney);                // hundredths: 20,000 VND
    // Counts a label in up to 20 quick steps, as large as the distance asks for; its caller starts it.
    static Routine LabelDirection(Label lbLabel, int64_t nStartCount, int64_t nEndCount, bool bIsConversionUnit);

    static void AddTextOption(std::string &text, std::string_view color, bool bold); // six hexadecimal digits
    static void AddTextOption(std::string &text, const Color &color, bool bold);     // black turns white

    // ---- offered, but nothing calls them
    static std::string GetObjectNumberToFormString(int no); // 0000042
};
