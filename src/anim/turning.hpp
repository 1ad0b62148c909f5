#pragma once
#include "engine/motion/tween.hpp"
#include "engine/widgets/widgets.hpp"

// Offered, but nothing calls it.
//
// Things that turn in space, seen from the front. What turns is the child "face"; the holder only has a place:
//   <object class="Rotate" mid="640 360"><sprite name="face" sprite="coin" scale="2"/></object>

struct Angles { // degrees
    float x = 0, y = 0, z = 0;
};

// Turns about its vertical axis, 100 degrees a second.
class Rotate final : public Component {
  public:
    Angles angle;
    void created() override;
    void update() override;

  private:
    Widget face{this, "face"};
};

// From one triple of angles to another, as vectors: (0, 0, 10) to (0, 0, 350) takes the long way round.
class MyTweenRotation final : public Component {
  public:
    Tween Play(Angles from, Angles to, TweenOptions = {});

  private:
    Angles A, B;
    Widget face{this, "face"};
    void OnUpdate(float share);
};
