#pragma once
#include "ui/balloon.hpp"
#include <deque>

// Offered, but nothing calls it.
//
// A balloon that keeps the last five lines said, and hides four seconds after the newest. It stands on the object of a
// Balloon with stays="0"; the balloon's pivot says where it grows.
class PanCBox_07 final : public Component {
  public:
    void EnableBox(bool onOff); // one that was hidden begins empty
    void AddMsg(const std::string &msg);
    void SetPointVector(bool leftVec);
    void SetScaleVector(bool downVec) { object()->pivot.y = downVec; }
    void SetStepPoint(int step); // the pointer is near the top (0), in the middle (1) or near the bottom (2)
    int GetMaxWidth() const { return int(text.printed().x); }

  private:
    std::deque<std::string> showMsg;
    bool activeMode = false, leftPoint = true;
    int stepPoint = 0;
    Ref<Balloon> balloon{this, ""};
    Label text{this, "text"};
    Widget BoxPoint{this, "pointer"};

    void place_pointer();
};
