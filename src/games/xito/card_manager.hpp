#pragma once
#include "games/xito/player.hpp"

// The dealer's work: the deal, the number of the card that is played for, and the list of hands with mine lit.
class CardManager_04 final : public Component {
  public:
    void settle(); // all but the cards; a deal ends where it is
    void show_round_label();
    void SetJokboList(int jokbo);

    // ---- shows of what the round holds already
    // Deals what each seat has beyond the cards that were `known`, by serial; the times are those of `timing`.
    void CardShareStart(int sun, const std::vector<size_t> &known, const st04_DIVIDCARD &timing);
    void end_deal();     // if one is under way, all cards lie at once, and my last one under its cover
    void DelayJokboOn(); // my hand: its name, its cards, its place in the list
    void CardCollectStart();

    // ---- offered, but nothing calls them
    std::string JokboLabelName(int jokbo) const { return lbjokbolist[std::max(hand_index(jokbo), 0)].word.text(); }

  private:
    struct HandName : Part {
        Sprite tag{this, ""};
        Label word{this, "word"};
    };
    struct Flight {
        double delay, drop, curve; // seconds
    };
    Widget deck{this, "deck"}, sprRound{this, "label"};
    Label round_words{this, "label/text"};
    Each<HandName> lbjokbolist{this, "hands"};
    int in_the_air = 0; // or waiting for their turn

    Routine CardMove(size_t place, size_t order, Flight);
    Tween fly(Player_04 &, size_t order, Flight) const;
    Routine CardOpenAni(size_t order);
};
