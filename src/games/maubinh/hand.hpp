#pragma once
#include "games/common/show/card.hpp"
#include "games/maubinh/round.hpp"

// The 13 cards at a place, in their three rows around the middle one. A card keeps its slot for good: an exchange
// swaps faces. It only shows; the round knows.
class Hand_05 final : public Component {
  public:
    Card &card(int slot) const { return *cards[size_t(slot)]; }

    void show(const Holding_05 *); // at once; null: no cards
    void lay(double seconds = 0);  // every card to its place
    void lay_card(int slot, double seconds = 0, float zoom = 1);
    void enlarge(bool, double seconds); // mine, for arranging
    bool enlarged() const { return large; }

    // After the delay the card comes spinning from a place on the canvas, and turns up if its value is known.
    void CardSprinkle(int slot, Vec2 from, double delay, double seconds, int value);
    void cross(int slot, int other, double seconds); // each comes from where the other one is
    void shuffle(bool);                              // as if somebody were arranging them

    void darken(int line, double seconds = 0, double delay = 0);
    void dim(double seconds = 0, double delay = 0); // all: out of order
    void light_line(int line);                      // -1: none

    void created() override;
    void update() override;

  private:
    std::array<Weak<Card>, slot_count> cards;
    bool large = false;
    struct Fake {
        int slot, other;
        double past; // below 0 it waits
    };
    std::optional<Fake> fake;
    Setting<Vec2> step{this, "step"};
    Setting<float> card_scale{this, "card-scale"};
    Template blank{this, "card"};
    Widget rows{this, "cards"};
    Maybe<Sprite> tray{this, "tray"};
    Sprite m_sprOverCard{this, "line"};

    Vec2 home(int slot) const;
    void OtherUserCardFakeRandom();
};
