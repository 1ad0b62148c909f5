#pragma once
#include "engine/widgets/widgets.hpp"

// A prize as a slot machine shows it: from the right, each character spins for a moment and settles.
//
//   <object class="RollingDigits" sprites="big-" pitch="45">
//     <template name="digit"><sprite name="face" size="56 88"/></template>
//   </object>
//
// With narrow="22" a separator takes only so much room, and comes with the digit before it instead of spinning.
class RollingDigits final : public Component {
  public:
    void roll(std::string text, double seconds);
    void clear();

  private:
    Setting<std::string> sprites{this, "sprites"};
    Setting<float> pitch{this, "pitch"}, narrow{this, "narrow"};
    Template digit{this, "digit"};
    std::vector<Widget> lNum; // the rightmost first

    bool spins(char sign) const { return sign != ',' || *narrow == 0; }
    void lay_out(const std::string &reversed);
    void show(size_t place, char sign);
    Routine Rolliing(std::string reversed, double step);
};
