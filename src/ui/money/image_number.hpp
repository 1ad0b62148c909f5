#pragma once
#include "engine/motion/tween.hpp"
#include "engine/widgets/digits.hpp"

enum class SHIFTDIRECTION { LEFT, RIGHT, CENTER }; // where it starts, ends, or has its middle
enum class NUMBER_TYPE { DEFALUT, NO_DICISION };   // 1,234,567 or 1234567
enum class UNIT_TYPE { NOT_USE, ONLY_K, USE_ALL }; // ONLY_K: 1,234K from a million on
// SLOT_DtU: reels that stop one after the other, the last digit first
enum class ROLLING_TYPE { DEFAULT, SLOT_UtD, SLOT_DtU };

// An amount in the sprites of a gain or, below 0, of a loss:
//   <digits name="result" class="ImageNumber" win="win-" lose="lose-"/>
class ImageNumber final : public Component {
  public:
    void InitImageNumber(bool UseWinLose, UNIT_TYPE, NUMBER_TYPE); // UseWinLose: with its sign

    void SetNumber(int64_t data, bool bSet); // bSet: shown at once, otherwise by RollNumber()
    void SetAlpha(float);
    void AlphaChange(float value, double time, double delay = 0);
    void AlphaStop();

    void created() override;

    // ---- offered, but nothing calls them

    void RollNumber(double time, double delay = 0); // from what is shown; only reels wait for the delay
    void ClearNumber() { SetNumber(0, true); }
    void DestoryNumber() { m_digits.set_text(""); }
    int64_t GetNumber() const { return _nData; }

    void SetShift(SHIFTDIRECTION);
    void SetRollType(ROLLING_TYPE type) { rollType = type; }
    void SetRoundCount(int count) { roundCnt = count; } // whole turns of a reel

    void AlphaIndex(int i, float value, double time, double delay = 0); // one character; 0 is the last digit
    void AlphaSigns(float value, double time, double delay = 0);        // the sign and the unit
    void SetSignShift(Vec2 by);                                         // from its place before the first digit
    void SetColor(const Color &color) { m_digits.set_color(color); }
    void ResetPos() { object()->position = startPos; }
    float Distance() const { return -m_digits.printed().w; } // from the last character to where one more would stand
    float GetLeftEnd() const { return m_digits.printed().x; }
    float GetRightEnd() const { return m_digits.printed().x + m_digits.printed().w; }

  private:
    Digits m_digits{this, ""};
    Setting<std::string> WinImgName{this, "win", "win-"}, LoseImgName{this, "lose", "lose-"};
    Setting<ROLLING_TYPE> rollType{this, "roll"};
    int roundCnt = 1;
    bool bWinlose = true;
    UNIT_TYPE unitType{};
    NUMBER_TYPE numberType{};
    Vec2 startPos;
    int64_t _nData = 0, nowData = 0, rolls_from = 0;
    Tween rollTween, alphaTween;

    DigitsLook &look() const;
    void FadeCharacter(size_t following, float value, double time, double delay);
    void Rolling(int64_t);
    void Count(float share);
    void TurnReels(float share);
    int Reels() const;
};
