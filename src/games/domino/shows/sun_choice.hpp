#pragma once
#include "games/domino/bones/card.hpp"
#include "games/domino/steps.hpp"

// One bone of the row to pick from, with the marks of my pick and of another's.
struct OfferedBone final : Component {
    Ref<Card_07> bone{this, "bone"};
    Widget mine{this, "bone/mine"}, other{this, "bone/other"};
};

// The draw for the first turn: everybody picks one bone of a row, and the picks are opened at the seats.
class Panel_SunChoice_07 final : public Component {
  public:
    void settle();     // the row with the round's picks, or nothing
    void show_picks(); // leaves the rest as it is
    void EnableWindow(double fade_in);
    void reveal(int first_serial, const Times_07 &); // and then closes

    void created() override;

  private:
    std::vector<OfferedBone *> m_sprChoiceCard; // as many as can ever be offered
    Widget window{this, "window"}, m_sprChoiceText{this, "window/caption"};
    Widget row{this, "window/row"};
    Template offered_bone{this, "offered"};

    void OnCardSelect(int nBoneNum);
    Routine Reveal(int first_serial, Times_07);
};
