#pragma once
#include "engine/widgets/particles.hpp"
#include "games/common/cards.hpp"

// Here the hands count from 0, the high card, to 9, the royal flush.

std::string_view WinJokboLabelName(int jokbo); // the sprite of its name

// What flies up on both sides of a good hand's name: stars, and the rank or the suit of its highest card.
class EffectParticleSet final : public Component {
  public:
    void play(int jokbo, Cards made); // nothing below three of a kind
    void SetPos(float width);         // of the name

  private:
    Particles stars{this, "stars"}, marks{this, "marks"}, second_marks{this, "second-marks"};
};
