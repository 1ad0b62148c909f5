#pragma once
#include "engine/widgets/coasting.hpp"
#include "engine/widgets/widgets.hpp"

// The back of a card that lies on a player's last card, until he has pushed it far enough aside to see what is below.
//
//   <sprite name="light" sprite="lit-gold"/>
//   <sprite name="cover" sprite="card-53" class="SqueezeCover Coasting" touch="1"/>
//
//   cover->uncovered = {this, &Board::CardMoveAniStart};       which calls cover->fling(), as the time-out does
//   cover->lay(place, has_a_hand);
//   cover->set_movable(true);
//
// The light, its brother in the layout, glows the more the nearer the cover comes to a limit.
class SqueezeCover final : public Component {
  public:
    static constexpr double flight = .8; // after so many seconds a flung cover is as good as gone

    Reaction pressed, uncovered;

    void lay(Vec2 rest, bool glowing); // still and not yet movable; without `glowing` the light stays out
    void set_movable(bool);
    double fling(); // it glides on and fades; the light is full after the seconds returned
    bool flung() const { return checkMoveStart; }

    static float light_at(Vec2 offset); // for a cover so far from its rest; 1 or more at a limit

    void created() override;
    void update() override;

  private:
    Sprite sprLightCover{this, "../light"};
    Ref<Coasting> body{this, ""};
    Vec2 CheckPos, clickPos; // where it rests, and where the press began
    Vec2 flick;              // the finger's way in the last frame
    bool checkDragOn = false, checkMoveStart = false;

    void CheckMouseDown();
};
