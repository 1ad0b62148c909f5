#pragma once
#include "engine/motion/tween.hpp"
#include "engine/scene/component.hpp"

// Objects that turn in space. The stage is flat: a turn about x or y shows as a squeeze, as it does seen from afar.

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
    Vec2 unturned; // its scale
};

// From one triple of angles to another, as vectors: (0, 0, 10) to (0, 0, 350) takes the long way round.
class MyTweenRotation final : public Component {
  public:
    Tween Play(Angles from, Angles to, TweenOptions = {});
    void created() override { unturned = object()->scale; }

  private:
    Angles A, B;
    Vec2 unturned;
    void OnUpdate(float share);
};
