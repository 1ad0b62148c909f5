#pragma once
#include "engine/widgets/digits.hpp"

// The seconds left to bet, in the window and on the icon. The last five are red, and from some second on each comes in
// with the clip "last".
class MainCount final : public Component {
  public:
    bool SetNumber(int num); // true: it has begun to come in. Nothing is shown below 0
    void Clear();            // fades out

  private:
    Digits digits{this, "digits"};
    Setting<int> moves_from{this, "moves"};
};
