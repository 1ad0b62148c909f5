#pragma once
#include "engine/motion/tween.hpp"
#include "engine/widgets/widgets.hpp"
#include "games/domino/bone.hpp"

// A bone on the screen: its face or back, its marks, and its flights.
class Card_07 final : public Component {
  public:
    struct Pose {
        Vec2 at;
        float scale = 1, angle = 0;
    };
    using Curve = float (*)(float share);

    static bool ivory(); // the player's choice of colour; else they are dark

    Bone bone() const { return shown; }
    void show(Bone);       // one that is not known shows its back
    void CardSpriteOpen(); // the same again, in the colour that is chosen now
    void reset();          // at rest, face down, without marks

    void RegisterBoneMark(bool playable);
    void mark_chosen(bool);
    void mark_open(bool up_half, bool down_half);
    void set_shade(float brightness);
    void set_on_top(bool on) { sprMySpr->depth = on; } // of the other bones in its layer

    Pose pose() const;
    void put(Pose); // ends a flight
    void fly(Pose to, double seconds, Curve = nullptr);
    void cast_shadow(); // after its object has been moved by hand

  private:
    Bone shown;
    Tween flight;
    Sprite sprMySpr{this, "body/face"};
    Widget sprMySprShadow{this, "body/shadow"};
    Widget sprBoneSeletLight{this, "body/light"}, sprBoneSelect{this, "body/chosen"};
    Widget sprFirst{this, "body/first"}, sprSecond{this, "body/second"};

    void take(Pose);
};
