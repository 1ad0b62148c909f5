#pragma once
#include "engine/widgets/widgets.hpp"

// A speech balloon that fits itself around what it says. The corner where its layout has the pivot stays in place. It
// goes after five seconds, or with stays="0" only when it is hidden.
class Balloon final : public Component {
  public:
    void Say(const std::string &words);
    void Stay(); // this time, until it is hidden
    void Hide();
    void FadeAway(double seconds); // from full sight
    void Gone() { object()->set_active(false); }
    void created() override;

  private:
    Label text{this, "text"};
    Setting<float> stays{this, "stays", 5};
    Setting<float> fades_in{this, "fades_in", .22f}, fades_out{this, "fades_out", .3f};
    Vec2 most, before, behind; // of the words; from the upper left edge to them, and from their end to the lower right
};
