/*
 * Turns the state of the round into cards on the table. For hands and plays, fit matches a row of
 * pooled cards to a list of values, and the caller then places them at once or sends them off in
 * tweens. Cards that drop out go through discard to the leaving group, where update fades them and
 * put_back returns them to the pool for take. The round has to change before these methods are
 * called, since slots, shapes and marks are read from its hands. settle cuts off whatever runs and
 * rebuilds the table from the round alone.
 */
#include "games/tienlencommon/cards/card_manager.hpp"
#include "engine/motion/still.hpp"
#include "engine/scene/stage.hpp"
#include "games/tienlencommon/sounds.hpp"
#include "games/tienlencommon/tienlen_main.hpp"

using namespace tienlen_sounds;
using enum PositionManager::Shape;

COMPONENT(CardManager);

namespace {
constexpr int POOL = 104;
constexpr size_t MOST_PLAYS = 24; // of a trick that stay on the pile; the earliest ones fade from under it
constexpr float RAISED = 30;
constexpr double ROW_MOVE = .1, FADE = .25, TINT = .3, TURN = .2, COLLECT = .3;
constexpr double DECK_BUILD = .3, DEAL_REST = .5;
constexpr Pose DECK{{0, -44}, 0, .8f};
constexpr float LIFTED = 1.3f, LIFTED_BIG = 2, LIFT_STEP = 30;

// Numbers and suits count from one, so number 10 of suit 4 becomes "Th". The hidden card is
// handled before the lookup.
std::string name_of(int card) {
    if (card == hidden_card)
        return "back";
    return {"A23456789TJQK"[card_number(card) - 1], "scdh"[card_suit(card) - 1]};
}

void set_face(TableCard &card, int value, bool up) {
    card.object()->name = name_of(value);
    card.show(value, up);
}

auto layer_of(const TableCard *card) {
    const auto &cards = card->object()->parent()->children();
    return std::ranges::find(cards, card->object(), &std::unique_ptr<Object>::get) - cards.begin();
}

bool is_mine(int place) { return place == 0 && table()->seating.sits(); }

PositionManager::Shape shape_of(const Hand &hand) { return hand.open || hand.is13Penalty ? OPENED : HELD; }

std::vector<int> seen(int place, const Hand &hand) {
    return is_mine(place) || hand.open ? hand.lHand : std::vector<int>(hand.lHand.size(), hidden_card);
}
} // namespace

// ---- the pool

void CardManager::created() {
    for (int i = 0; i < POOL; i++)
        spare.push_back(&pfCard.clone<TableCard>(*unused.object()));
}

TableCard &CardManager::take(const Widget &group) {
    // put_back moves the front card of the leaving group to the spare ones, so the next check
    // finds it.
    if (spare.empty() && !leaving->children().empty()) // a fade is cut short before the pool grows
        put_back(*leaving->children().front()->get<TableCard>());
    if (spare.empty())
        spare.push_back(&pfCard.clone<TableCard>(*unused.object()));
    TableCard &card = *spare.back();
    spare.pop_back();
    card.object()->move_to(*group.object(), false);
    // Also brings back the alpha, which the fade took down to zero.
    card.set_Pos(DECK);
    card.set_faces("");
    card.SetTintColor(Card::plain);
    set_face(card, hidden_card, false);
    return card;
}

void CardManager::discard(CardRow &row) {
    std::ranges::sort(row, {}, &layer_of); // they lie on each other as before
    // The row is emptied before its cards go, so the caller keeps no pointers to cards that the
    // pool will hand out again. They take no touch while they fade.
    for (TableCard *card : std::exchange(row, {})) {
        still(*card->object());
        card->object()->touch->enabled = false;
        card->object()->move_to(*leaving.object(), false);
    }
}

// The fade of the leaving cards is no tween, so it goes on when all shows are ended.
void CardManager::update() {
    // Runs backwards because put_back takes the card out of this very list. A full alpha lasts a
    // quarter of a second.
    for (size_t i = leaving->children().size(); i-- > 0;) {
        Object &card = *leaving->children()[i];
        card.color.a -= float(stage().delta / FADE);
        if (card.color.a <= 0)
            put_back(*card.get<TableCard>());
    }
}

// Takes the card out of no row; whoever calls this must drop its own pointer, or the card would be
// used twice.
void CardManager::put_back(TableCard &card) {
    still(*card.object());
    card.object()->move_to(*unused.object(), false);
    spare.push_back(&card);
}

// Makes the row as long as the list, and as far as it has these cards already, puts them in that order.
void CardManager::fit(CardRow &row, Cards values, const Widget &group) {
    CardRow rest = std::exchange(row, CardRow(values.size()));
    // A matched card leaves the rest, so equal values, such as several hidden ones, get different
    // cards. A row of 3s 5h 9d that is asked for 9d 3s keeps these two in the new order and has 5h
    // left over.
    for (size_t i = 0; i < values.size(); i++)
        if (const auto same = std::ranges::find(rest, values[i], &Card::value); same != rest.end()) {
            row[i] = *same;
            rest.erase(same);
        }
    // Gaps take the leftover cards first and the pool's only after them. Such cards still show
    // their old faces until the caller sets new ones.
    for (TableCard *&card : row) {
        if (!card && rest.empty())
            card = &take(group);
        else if (!card) {
            card = rest.front();
            rest.erase(rest.begin());
        }
        // Done in the order of the row, so each card ends up above the one before it.
        card->object()->bring_to_front();
    }
    discard(rest);
}

// ---- hands

void CardManager::fit_hand(int place, Cards values, PositionManager::Shape shape) {
    CardRow &row = hands[place];
    fit(row, values, hand_groups[place]);
    const bool only_backs = place != 0 && !tienlen().hand_at(place).open;
    Panel(hand_groups[place].object()).set_order(only_backs ? std::optional(BELOW_OPEN_CARDS) : std::nullopt);
    for (TableCard *card : row) {
        card->set_faces(place == 0 ? "" : "tight");
        card->object()->touch->enabled = is_mine(place);
    }
    // Undoes the stacking from fit: brought forward from last to first, the first card ends on
    // top.
    if (positions().first_on_top(place, shape))
        for (size_t i = row.size(); i-- > 0;)
            row[i]->object()->bring_to_front();
}

// Reads the hand in the round, not the row of cards, so the index must be below the size of lHand.
Pose CardManager::slot(int place, size_t index) const {
    const Hand &hand = tienlen().hand_at(place);
    Pose pose = positions().getCardPos(place, index, hand.lHand.size(), shape_of(hand));
    if (is_mine(place) && tienlen().round.is_raised(hand.lHand[index]))
        pose.at.y += RAISED;
    return pose;
}

void CardManager::show_hand(int place) {
    const Hand &hand = tienlen().hand_at(place);
    const std::vector<int> values = seen(place, hand);
    fit_hand(place, values, shape_of(hand));
    for (size_t i = 0; i < values.size(); i++) {
        TableCard &card = *hands[place][i];
        card.set_Pos(slot(place, i));
        set_face(card, values[i], true);
        // The mark is looked up by the round's card, since the value on the table may be
        // hidden_card.
        card.SetTintColor(hand.is_marked(hand.lHand[i]) ? Card::penalty : Card::plain);
    }
}

// Does nothing during a deal, as MoveTo would cut off the flights of the cards that are still on
// their way.
void CardManager::MoveSort() {
    if (dealing())
        return;
    const Hand &hand = tienlen().hand_at(0);
    const std::vector<int> values = seen(0, hand);
    fit_hand(0, values, HELD);
    for (size_t i = 0; i < values.size(); i++) {
        TableCard &card = *hands[0][i];
        card.MoveTo(slot(0, i), ROW_MOVE);
        set_face(card, values[i], true);
        card.SetTintColor(hand.is_marked(hand.lHand[i]) ? Card::penalty : Card::plain);
    }
}

void CardManager::settle(bool summary) {
    // The routines go first; SetDeck and Divide would otherwise carry on with a deck that is
    // dropped here.
    stop_all();
    drop_deck();
    for (int place = 0; place < PLACES; place++)
        show_hand(place);

    const Round &round = tienlen().round;
    std::span<const stPATTERN> trick = round.rules._lPattern;
    // Of a finished game only the winning side of the pile remains to be seen, which is its last
    // play.
    if ((summary || round.gStep >= GAME_STEP::IS_GAMEEND) && !trick.empty())
        trick = trick.last(1);
    trick = trick.last(std::min(trick.size(), MOST_PLAYS));
    // Surplus rows fade from the oldest on, then the others are fitted to the plays. Of three
    // plays the rows get 2, 1 and 0 as the number of later ones.
    ClearStack(trick.size());
    lStack.resize(trick.size());
    for (size_t i = 0; i < trick.size(); i++)
        show_play(lStack[i], trick[i].lCard, trick.size() - 1 - i, summary);

    // A special play is laid out again only if it is the single one. The other places get an empty
    // list, which makes fit discard whatever lay there.
    const InstantWin *only = round.specials.size() == 1 ? &round.specials[0] : nullptr;
    for (int place = 0; place < PLACES; place++)
        show_play(lSPReg[place], only && table()->place_of(only->serial) == place ? only->play.lCard : Cards(), 0,
                  false);
}

void CardManager::show_play(CardRow &row, Cards values, int later, bool summary) {
    fit(row, values, plays);
    for (size_t i = 0; i < row.size(); i++) {
        row[i]->set_Pos(summary ? PositionManager::summary(i, row.size())
                                : PositionManager::played(values[i], i, row.size(), later));
        row[i]->set_faces("");
        row[i]->SetTintColor(later ? Card::earlier : Card::plain);
        set_face(*row[i], values[i], true);
    }
}

// ---- the deal

void CardManager::DivideStart(const std::array<std::vector<int>, PLACES> &dealt, int first, DealTimes times) {
    finish_deal();
    const int players = std::ranges::count_if(dealt, [](const auto &hand) { return !hand.empty(); });
    // One lap gives a card to each player who has any. With four players and a delay of .05 a lap
    // takes .2, so the second player's third card starts at .3 + .05 + 2 * .2 = .75. Empty places
    // take no time.
    const double lap = players * times.delay;
    double offset = DECK_BUILD;
    for (int turn = 0; turn < PLACES; turn++) {
        const int place = (first + turn) % PLACES;
        const std::vector<int> &values = dealt[place];
        fit_hand(place, values, DEALT);
        for (size_t i = 0; i < values.size(); i++) {
            // My cards know their faces but start face down; move_divide turns them during the
            // flight. The others' stay hidden.
            set_face(*hands[place][i], is_mine(place) ? values[i] : hidden_card, false);
            hands[place][i]->move_divide(DECK, positions().getCardPos(place, i, FULL_HAND, DEALT), times.move,
                                         offset + lap * i, is_mine(place));
        }
        if (!values.empty())
            offset += times.delay;
    }
    EffPlay(GS_CARDSUFFLE);
    start(SetDeck(lap));
    // Counts from the same moment as the building of the deck, so DEAL_REST takes in DECK_BUILD
    // too.
    deal = start(Divide(lap * (FULL_HAND - 1) + times.move + DEAL_REST, times.collect));
}

Routine CardManager::SetDeck(double hidedelay) {
    for (size_t i = 0; i < FULL_HAND; i++) {
        deck.push_back(&take(plays));
        deck.back()->set_Pos(DECK);
        // The whole division comes first, so cards lie in pairs: 0 and 1 at height 0, 2 and 3 at
        // height 2.
        deck.back()->MoveTo({DECK.at + Vec2{0, i / 2 * 2.f}, 0, DECK.scale}, DECK_BUILD);
    }
    co_await seconds(DECK_BUILD);
    // One card vanishes per lap, without a fade. The deck is checked anew after each wait, as
    // drop_deck may have emptied it meanwhile.
    while (!deck.empty()) {
        put_back(*deck.back());
        deck.pop_back();
        co_await seconds(hidedelay);
    }
}

Routine CardManager::Divide(double time, double collect) {
    co_await seconds(time);
    // Cleared before DivideEnd is called, so dealing() is already false for whatever that sets
    // off.
    deal = {};
    drop_deck();
    for (int place = 1; place < PLACES; place++)
        for (size_t i = 0; i < std::min(hands[place].size(), tienlen().hand_at(place).lHand.size()); i++)
            hands[place][i]->ObjCircleMove(positions().of(place).hand, slot(place, i), collect);
    if (!hands[0].empty())
        EffPlay(GS_CARDSORT);
    tienlen().DivideEnd();
}

void CardManager::drop_deck() {
    for (TableCard *card : std::exchange(deck, {}))
        put_back(*card);
}

// Cuts a running deal short and lays every hand in place at once. DivideEnd is not called on this
// way.
void CardManager::finish_deal() {
    if (!dealing())
        return;
    deal.stop();
    drop_deck();
    for (int place = 0; place < PLACES; place++)
        show_hand(place);
}

// ---- plays

const CardRow &CardManager::last_play() const {
    static const CardRow none;
    return lStack.empty() ? none : lStack.back();
}

CardRow CardManager::throw_cards(int place, Cards values, PlayTimes times, double delay, bool big) {
    CardRow thrown;
    CardRow &held = hands[place];
    for (size_t i = 0; i < values.size(); i++) {
        // The row may have fewer cards than are played; a fresh one then stands in.
        if (held.empty())
            held.push_back(&take(plays));
        const auto same = std::ranges::find(held, values[i], &Card::value);
        // Another's cards are backs and match nothing, so the last of the row goes and gets its
        // face below.
        const auto leaves = same == held.end() ? held.end() - 1 : same;
        TableCard &card = **leaves;
        held.erase(leaves);
        thrown.push_back(&card);

        const Pose end = PositionManager::played(values[i], i, values.size(), 0);
        // The card rises over a point 35% of the way to its end. Those from other places come out
        // of a narrow fan and are spread there: three cards shift by -30, 0 and 30.
        Pose lifted{lerp(card.target.at, end.at, .35f), 0, big ? LIFTED_BIG : LIFTED};
        if (place != 0)
            lifted.at.x += LIFT_STEP * (i - (values.size() - 1) / 2.f);
        card.object()->touch->enabled = false;
        card.object()->move_to(*plays.object(), false);
        card.set_faces("");
        card.SetTintColor(Card::plain);
        // Stays face up only if it showed this very card already; otherwise it turns while it is
        // lifted.
        set_face(card, values[i], card.face_up() && card.value() == values[i]);
        card.MoveReg(lifted, end, times, delay + i * times.delay, big);
    }
    if (place == 0)
        MoveSort();
    else
        show_hand(place);
    return thrown;
}

void CardManager::reg_Card(int place, Cards values, PlayTimes times, bool big) {
    // Only two earlier plays move, because played() pushes a card no further after the second
    // later play.
    for (size_t later = 1; later <= std::min<size_t>(2, lStack.size()); later++) {
        const CardRow &row = lStack[lStack.size() - later];
        for (size_t i = 0; i < row.size(); i++) {
            TableCard &card = *row[i];
            const double delay = times.move + times.down;
            // An earlier throw that is still in flight is first put at its end, face up. The push
            // then waits until the new play lands.
            card.set_Pos(card.target);
            card.show(card.value());
            card.MoveTo(PositionManager::played(card.value(), i, row.size(), later), .2, delay);
            card.SetTintColor(Card::earlier, .2, later == 1 ? delay : 0);
        }
    }
    // Leaves room for one, so that the pile holds MOST_PLAYS at most once the new play is added.
    ClearStack(MOST_PLAYS - 1);
    lStack.push_back(throw_cards(place, values, times, 0, big));
}

// These cards stay out of lStack, so they neither push the pile nor count as the last play.
void CardManager::reg_SPCard(int place, Cards values, PlayTimes times, double delay) {
    discard(lSPReg[place]);
    lSPReg[place] = throw_cards(place, values, times, delay, false);
}

void CardManager::HideListSPReg(int place) { discard(lSPReg[place]); }

void CardManager::ClearStack(size_t but_the_last) {
    for (; lStack.size() > but_the_last; lStack.erase(lStack.begin()))
        discard(lStack.front());
}

void CardManager::SummaryCard(double time) {
    const CardRow &row = last_play();
    for (size_t i = 0; i < row.size(); i++) {
        row[i]->show(row[i]->value());
        row[i]->MoveTo(PositionManager::summary(i, row.size()), time);
    }
}

// ---- the end

const CardRow &CardManager::lay_closed(int place) {
    // show_hand sets the final places and the real values; then the cards are turned down with
    // their values kept, which open_hand reads to turn them up.
    show_hand(place);
    for (TableCard *card : hands[place]) {
        card->show(card->value(), false);
        card->SetTintColor(Card::plain);
    }
    return hands[place];
}

// With a wait of 1 and .1 per card, the third card starts to turn at 1.2 and, if marked, takes its
// tint from 1.4, when its face is up.
void CardManager::open_hand(int place, double wait, double per_card) {
    double delay = wait;
    const CardRow &row = lay_closed(place);
    spread_hand(place, wait);
    for (TableCard *card : row) {
        card->CardOpen(card->value(), TURN, delay);
        if (tienlen().hand_at(place).is_marked(card->value()))
            card->SetTintColor(Card::penalty, TINT, delay + TURN);
        delay += per_card;
    }
}

void CardManager::spread_hand(int place, double time) {
    if (place == 0)
        return;
    for (size_t i = 0; i < hands[place].size(); i++) {
        // Must be read before set_Pos, which overwrites the target. The cards therefore have to
        // lie at their final places when this is called, as after lay_closed.
        const Pose end = hands[place][i]->target;
        hands[place][i]->set_Pos(positions().getCardPos(place, i, hands[place].size(), HELD));
        hands[place][i]->ObjCircleMove(positions().of(place).hand, end, time);
    }
}

void CardManager::MoveBack() {
    for (TableCard *card : hands[0]) {
        // Index 0 for all of them: the pile forms at the left end of the row.
        card->MoveTo(positions().getCardPos(0, 0, hands[0].size()), ROW_MOVE);
        card->CardClose(TURN);
    }
}

// ---- offered, but nothing calls them

void CardManager::HandCollecting(int place) {
    const Pose pile = positions().on_circle(place, place == 2 ? 270 : 0);
    for (TableCard *card : hands[place])
        card->ObjCircleMove(positions().of(place).hand, pile, COLLECT);
}
