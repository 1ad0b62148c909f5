#pragma once
#include "games/common/frame/game_main.hpp"

// The faces that players show at their seats, and what they throw at each other. It lies above the round and outlasts it.
class SeatEmoticons final : public Component {
  public:
    static constexpr int things = 12; // that can be thrown, numbered from 1

    void EmoticonOn(const Player &, int emoIdx, Reaction faded);
    void EffEmoticonOn(Vec2 from, const Player &to, int emoIdx); // from a place on the canvas
    void EffEmoAllDelete();
    void throw_behind(bool); // things fly between the seats and the round

    void started() override;
    void update() override;

  private:
    bool sat = false;

    Widget thrown{this, "thrown"};
    Template objEffEmoticon{this, "thing"};

    Routine Throw(Weak<Object> thing, Vec2 to, int emoIdx, bool at_me);
    void _rec_SendEmoticon(const Any<R_EMO_TOSEND> &);
};

std::string thrown_sprite(int emoIdx); // "" for a number that stands for nothing
