#pragma once
#include "games/domino/bones/card.hpp"
#include "games/domino/steps.hpp"

// The draw for the first turn: everybody picks one bone of a row, and the picks are opened at the seats.
class Panel_SunChoice_07 final : public Component {
  public:
    void settle();     // the row with the round's picks, or nothing
    void show_picks(); // leaves the rest as it is
    void EnableWindow(double fade_in);
    void reveal(int first_serial, const Times_07 &); // and then closes
    size_t size() const { return m_sprChoiceCard.size(); }

    void created() override;

  private:
    struct Choice : Part {
        Ref<Card_07> bone{this, "bone"};
        Widget mine{this, "bone/mine"}, other{this, "bone/other"};
    };
    Widget window{this, "window"}, m_sprChoiceText{this, "window/caption"};
    Each<Choice> m_sprChoiceCard{this, "window/row"};

    void OnCardSelect(int nBoneNum);
    Routine Reveal(int first_serial, Times_07);
};
