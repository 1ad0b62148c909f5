#pragma once
#include "engine/motion/tween.hpp"
#include "engine/widgets/widgets.hpp"

// A bar that empties, with a bright edge that rides on its end. It is shown while it runs.
class TimeGauge final : public Component {
  public:
    void run(double seconds, Reaction done = {});
    void hide(); // what was to follow does not

  private:
    Sprite sprGage{this, "fill"}, sprGageEdge{this, "edge"};
    Tween draining;
    void drain(float share);
};
