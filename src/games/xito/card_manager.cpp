/*
 * Deals the cards, opens mine and marks my hand's name in the list. CardShareStart gives each
 * missing card its own CardMove with a growing delay, so the flights overlap. in_the_air counts
 * the moves that aren't finished, including the opening of my cards, and tells end_deal whether
 * there is anything to cut short. The last card of a full hand goes to the squeeze, and the hand
 * isn't named while its cover lies there.
 */
#include "games/xito/card_manager.hpp"
#include "anim/curve.hpp"
#include "core/keyed_texts.hpp"
#include "engine/draw/text_colors.hpp"
#include "games/xito/game_main.hpp"
#include "games/xito/sound.hpp"
#include <fmt/format.h>

COMPONENT(CardManager_04);

static constexpr Vec2 first_drop{0, -40.5f}, curve_point{0, -40}; // from the deck
static constexpr float flying_scale = .75f;
static constexpr double collect_seconds = .3, naming_delay = .2, squeeze_seconds = 5;

void CardManager_04::settle() {
    stop_all();
    // The stopped routines no longer reach their own countdown, so the counter is cleared by hand.
    in_the_air = 0;
    show_round_label();
    SetJokboList(game_04().me() ? game_04().me()->known_jokbo() : -1);
}

void CardManager_04::show_round_label() {
    sprRound.set_active(game_04().round.label > 0);
    round_words.set_text(text_for("CARD_NUMBER", game_04().round.label));
}

void CardManager_04::SetJokboList(int jokbo) {
    using enum GRADE_POINT_04;
    // Both tests rely on the grades rising in the enum. With -1, for no known hand, neither holds.
    const bool best = jokbo >= int(_FULLHOUSE), good = jokbo >= int(_TRIPLE);
    for (int index = 0; index < std::ssize(lbjokbolist); index++) {
        const HandName &name = lbjokbolist[index];
        const bool lit = index == hand_index(jokbo);
        name.tag.set_drawn(lit);
        name.tag.set_sprite(best ? "tag-gold" : good ? "tag-jade" : "tag-blue");
        name.word.set_color(!lit ? text_color::off : best ? text_color::on_gold : good ? Color{} : text_color::gold);
    }
}

// ---- the deal

void CardManager_04::CardShareStart(int sun, const std::vector<size_t> &known, const st04_DIVIDCARD &timing) {
    std::vector<int> walk = dealing_walk(game_04().seating, sun);
    // The first seat stays in front and the rest turn round: 2, 1, 0, 3 becomes 2, 3, 0, 1.
    if (!walk.empty())
        std::reverse(walk.begin() + 1, walk.end()); // here it goes by rising serials
    Flight flight{0, show_time(timing.nMOVE_FRONT), show_time(timing.nMOVE_TIME)};
    for (size_t order = 0; order < Round_04::most_cards; order++)
        for (int serial : walk) {
            Player_04 *seat = game_04().player(serial);
            if (!seat)
                continue;
            if (order >= seat->hand().cards.size()) {
                // Places beyond the seat's hand are emptied, so a card of the last round can't
                // stay there.
                put_card_away(seat->card(order));
            } else if (order >= known[serial]) {
                start(CardMove(seat->place(), order, flight));
                flight.delay += show_time(timing.nDELAY_TIME);
            }
        }
}

Routine CardManager_04::CardMove(size_t place, size_t order, Flight flight) {
    Player_04 &seat = *game_04().places[place];
    Card &card = seat.card(order);
    lay_card(card, seat.pose(order));
    card.show(Card::back, false);
    card.SetTintColor(Card::plain);
    card.set_lit(false);
    hold_back(card);
    // Counted before the first wait, so a card that hasn't left the deck yet is also seen by
    // end_deal.
    ++in_the_air;
    const Tween flying = fly(seat, order, flight);
    co_await seconds(flight.delay + flight.drop);
    sound_04().EffPlay(SOUNDIDX_04::NS_MOVE);
    co_await until_ended(flying);
    if (&seat == game_04().me())
        co_await CardOpenAni(order);
    else
        seat.turn_card(order);
    --in_the_air;
}

// It drops from the deck, and then takes a curve to where it lies now.
Tween CardManager_04::fly(Player_04 &seat, size_t order, Flight flight) const {
    Object &card = *seat.card(order).object();
    const double whole = flight.drop + flight.curve;
    // The drop's part of the whole time splits the flight. With .1 s of drop and .4 s of curve it
    // is .2, so at share .6 the curve is half through before easing.
    const auto move = [&card, top = beside(card, deck->canvas_position()), end = seat.pose(order),
                       dropped = float(whole > 0 ? flight.drop / whole : 0)](float share) {
        const float curved = share < 1 ? eased(Ease::out_quad, std::max(share - dropped, 0.f) / (1 - dropped)) : 1;
        // Without a drop this test is false from the start, which also avoids a division by zero.
        const float fallen = share < dropped ? share / dropped : 1;
        card.color.a = fallen;
        card.position = curved < 1 ? on_curve(top + first_drop * fallen, top + curve_point, end.at, curved) : end.at;
        card.scale = Vec2{1, 1} * std::lerp(flying_scale, end.scale, curved);
    };
    return Tween(tweens().add(card, {.seconds = whole, .ease = Ease::linear, .delay = flight.delay}, move));
}

Routine CardManager_04::CardOpenAni(size_t order) {
    Player_04 &me = *game_04().me();
    // The hand may have become smaller while the card was in the air.
    if (order >= me.hand().cards.size())
        co_return;
    if (order + 1 == game_04().round.nMaxCard) {
        // The card already shows its face when the cover is laid on it, so lifting the cover is
        // enough to reveal it.
        me.card(order).show(me.hand().cards[order].nCardValue);
        game_04().squeeze().CheckCardOn(squeeze_seconds);
        co_return;
    }
    me.turn_card(order);
    // With three cards of five dealt, the third one gets here and names the hand after .2 s.
    if (order + 1 == me.hand().cards.size()) {
        co_await seconds(naming_delay);
        DelayJokboOn();
    }
}

void CardManager_04::DelayJokboOn() {
    // A name shown now would give away the card under the cover.
    if (Player_04 *me = game_04().me(); me && !game_04().squeeze().covers()) {
        SetJokboList(me->hand().nMyJokbo);
        me->announce_hand();
        me->SetJokboOn();
    }
}

void CardManager_04::end_deal() {
    if (in_the_air == 0)
        return;
    // Stopping the routines skips their countdown, so it is done here.
    in_the_air = 0;
    stop_all();
    const Player_04 *me = game_04().me();
    const size_t last = game_04().round.nMaxCard - 1;
    // This is read before lay_cards puts the cards in their final state, since it asks whether my
    // last card was still closed.
    const bool covers_last = me && me->hand().cards.size() > last && !me->card(last).face_up();
    for (Player_04 *place : game_04().places)
        place->lay_cards();
    if (covers_last)
        game_04().squeeze().CheckCardOn(squeeze_seconds);
    // If the squeeze has just been opened, its cover makes this call do nothing.
    DelayJokboOn();
}

void CardManager_04::CardCollectStart() {
    sound_04().EffPlay(SOUNDIDX_04::NS_MOVE);
    for (Player_04 *place : game_04().places)
        place->sweep_cards(collect_seconds);
}
