#pragma once
#include "ui/balloon.hpp"
#include <deque>

// A balloon that keeps the last five lines said, and hides four seconds after the newest. It stands on the object of a
// Balloon with stays="0"; the balloon's pivot says where it grows.
class PanCBox_07 final : public Component {
  public:
    void EnableBox(bool onOff); // one that was hidden begins empty
    void AddMsg(const std::string &msg);
    void SetPointVector(bool leftVec);
    void SetScaleVector(bool downVec) { object()->pivot.y = downVec; }
    int GetMaxWidth() const { return int(text.printed().x); }

  private:
    std::deque<std::string> showMsg;
    bool activeMode = false;
    Ref<Balloon> balloon{this, ""};
    Label text{this, "text"};
};
