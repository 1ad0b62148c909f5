#pragma once
#include "games/tienlencommon/cards/table_card.hpp"
#include "games/tienlencommon/round.hpp"

using CardRow = std::vector<TableCard *>;

// All cards on the table: the four hands and the plays in the middle. They come from a pool and fade back into it.
// It only shows what the round says; a card's object is called after its face, as "3s" or "Th", or "back".
class CardManager final : public Component {
  public:
    struct DealTimes {
        double move, delay, collect; // a card's flight, the time to the next card, the closing of the fans
    };

    const PositionManager &positions() const { return *places.get(); }
    const CardRow &hand(int place) const { return hands[place]; }
    const CardRow &last_play() const;

    void settle(bool summary); // at the end of a game the last play lies alone; as the summary, in a plain row
    void show_hand(int place);
    void MoveSort(); // my cards glide to their places, raised or not

    // ---- the deal: the hands as they were dealt, by place
    void DivideStart(const std::array<std::vector<int>, PLACES> &, int first, DealTimes);
    bool dealing() const { return deal.running(); }
    void finish_deal();

    // ---- plays. The round has already taken the cards from the hand.
    void reg_Card(int place, Cards, PlayTimes, bool big);
    void reg_SPCard(int place, Cards, PlayTimes, double delay);
    void HideListSPReg(int place);
    void ClearStack(size_t but_the_last = 0);
    void SummaryCard(double seconds);

    // ---- the end. The round has the faces and the marks.
    const CardRow &lay_closed(int place);                    // as it will lie open, but face down and without tints
    void open_hand(int place, double wait, double per_card); // a pile spreads during the wait
    void spread_hand(int place, double seconds);             // from its pile to the shape of an opened one
    void MoveBack();                                         // my hand closes into a pile

    void created() override;
    void update() override;

    // ---- offered, but nothing calls them
    void HandCollecting(int place); // another's fan closes

  private:
    std::array<CardRow, PLACES> hands, lSPReg;
    std::vector<CardRow> lStack; // the plays of the trick, oldest first
    CardRow deck, spare;
    Task deal;

    Ref<PositionManager> places{this, "../places"};
    Template pfCard{this, "card"};
    Each<Widget> hand_groups{this, "hands"};
    Widget plays{this, "plays"}, leaving{this, "leaving"}, unused{this, "unused"};

    TableCard &take(const Widget &group);
    void discard(CardRow &);
    void put_back(TableCard &);
    void fit(CardRow &, Cards, const Widget &group);
    void fit_hand(int place, Cards, PositionManager::Shape);
    Pose slot(int place, size_t index) const;
    void show_play(CardRow &, Cards, int later, bool summary);
    CardRow throw_cards(int place, Cards, PlayTimes, double delay, bool big);
    Routine SetDeck(double hidedelay);
    Routine Divide(double seconds, double collect);
    void drop_deck();
};
