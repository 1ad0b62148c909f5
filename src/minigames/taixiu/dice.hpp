#pragma once
#include "minigames/common.hpp"

using Faces = std::array<int, 3>;

BetPosition CalcPos(int score); // Tai is the low side, up to 10

// One die. It is thrown straight up, tumbles while it flies and lands on the face that it was given: its flight is
// worked out beforehand, so nothing can keep it from landing.
class DiceScript : public Component {
  public:
    Routine Throw(int face, Reaction landed);
    void Lay(int face); // what is no face leaves the place empty
    void Clear() { Lay(0); }
    int Number() const { return Num; } // on top; 0 in the air

  protected:
    int least_hop = 60, most_hop = 100; // the push with which it bounces

  private:
    Setting<int> place{this, "seat"}; // 1 to 3: each has its own pictures
    Widget lift{this, "lift"}, shadow{this, "shadow"};
    Sprite body{this, "lift/body"};
    int Num = 0;

    Routine Fly(int push, bool tumbles);
    void SetHeight(float share);
};

// The three dice of a throw.
class DiceRollerScript : public Component {
  public:
    void RollDice(Faces, Reaction landed = {}, Reaction ended = {}); // landed: each die; ended: once, when all lie
    void SetWithoutRoll(Faces);
    void ClearDice() { SetWithoutRoll({}); }

  private:
    Ref<DiceScript> DiceArray[3]{{this, "1"}, {this, "2"}, {this, "3"}};
    Task roll;

    Routine Roll(Faces, Reaction landed, Reaction ended);
};

// The sum of a throw, on a bead of its side.
class DiceResult final : public Component {
  public:
    void SetNumber(int num);
    void AlphaChange(float value, double time);

  private:
    Sprite BG{this, "bead"};
    Label number{this, "number"};
};
