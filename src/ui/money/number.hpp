#pragma once
// Offered, but nothing calls it.
#include "engine/motion/tween.hpp"
#include "ui/money/image_number.hpp"

namespace ui { // the tables have a Number of their own

// A gain or a loss that counts up, rises and flies away. It stands on an ImageNumber, which has its look:
//   <digits name="won" class="ImageNumber ui::Number" win="win-" lose="lose-"/>
class Number final : public Component {
  public:
    void NumSet(int64_t data, bool bEnable); // with sign, and K from a million on; bEnable: shown at once
    void NumSetAdd(int64_t data) { NumSet(getGold() + data, false); }
    void NumSetNotComma(int64_t data, bool bEnable); // bare digits
    int64_t getGold() const { return image->GetNumber(); }
    void Clear();

    void SetWinlose(bool bShow) { bWinlose = bShow; } // whether the next amount has its sign
    void SetWinLosePos(Vec2 by) { image->SetSignShift(by); }
    void SetBg(bool bShow) { background.set_active(bShow); }
    void AlphaChange(int idx, float value, double time, double delay); // one character, with sign and unit

    void NumStart(double time, double delay);    // counts from 0 to it
    void NumStartAdd(double time, double delay); // from the amount before

    void LabelSet(int64_t startMoney, int64_t endMoney); // -1 keeps the start
    void labelRolling(Label, double time, double delay);

    // Fades in and rises; flies to a place, if there is one; fades out.
    void MoveNumber(float upDistance, std::optional<Vec2> toPos, double upTime, double downTime, double delayTime,
                    Reaction done = {});
    void MoveNumberUp(float upDistance, double upTime, double delayTime) {
        MoveNumber(upDistance, {}, upTime, 0, delayTime);
    }

    Ref<ImageNumber> image{this, ""}; // alpha, shift and place are its

  private:
    Maybe<Sprite> background{this, "back"};
    int64_t before = 0, label_from = 0, label_to = 0;
    bool bWinlose = true;
    Task rolling, moving;
    void Store(int64_t data, bool bEnable);
    void Roll(int64_t from, double time, double delay);
    Routine GoldRolling(int64_t from, double time, double delay);
    Routine Move(float upDistance, std::optional<Vec2> toPos, double upTime, double downTime, double delayTime,
                 Reaction done);
};

} // namespace ui

// Factors for the room between characters.
struct NUMBER_TRACKING {
    static constexpr float TRACKING_50 = .5f, TRACKING_60 = .6f, TRACKING_70 = .7f, TRACKING_80 = .8f,
                           TRACKING_90 = .9f, TRACKING_100 = 1;
    static constexpr std::array TRACKING{TRACKING_50, TRACKING_60, TRACKING_70, TRACKING_80, TRACKING_90, TRACKING_100};
};
