/*
 * Keeps apart the card this should be (nCardValue and up), which take() sets at once, and the
 * picture on display (shown), which draw_face() changes. show() brings the two together
 * immediately, while CardOpen() and CardClose() leave that to a tween, whose turn() swaps the
 * picture once the card is on its edge. A change of picture ends in paint(), because which parts
 * take the tint depends on what is shown. The number of golden aces is shared by all cards, so
 * changing it redraws them.
 */
#include "games/common/show/card.hpp"
#include "engine/scene/stage.hpp"
#include "games/common/cards.hpp"
#include <fmt/core.h>

COMPONENT(Card);

static constexpr int first_golden_ace = 55, jack = 11;
static constexpr float least_hue = .1f; // between a tint's strongest and weakest channel; less is a grey

void Card::set_golden_aces(int count) {
    if (std::exchange(golden_aces, count) == count)
        return;
    stage().scene().each_below([](Object &object) {
        if (Card *card = object.get<Card>())
            card->draw_face(card->shown);
    });
}

bool Card::golden() const { return is_golden(shown, golden_aces); }

void Card::draw_face(int value) {
    shown = value;
    // golden() reads shown, so shown must be set first. It keeps the real card for paint(), while
    // a suit of 1 gives picture 55 and a suit of 4 gives 58.
    if (golden())
        value = first_golden_ace + card_suit(value) - 1;
    const std::string family = value == back || faces->empty() ? "card-" : fmt::format("card-{}-", *faces);
    sprMySpr.set_sprite(family + std::to_string(value));
    sprShadow.set_sprite(family + "shadow");
    paint(tint);
}

void Card::paint(Color now) {
    tint = now;
    const auto [darkest, brightest] = std::minmax({tint.r, tint.g, tint.b});
    const Color shade{brightest, brightest, brightest};
    // {.7, .7, .72} spans .02 and counts as grey, {.98, .47, .47} spans .51 and has a hue.
    const bool has_hue = brightest - darkest > least_hue;
    const bool court = shown != back && card_number(shown) >= jack && *faces != "bold";
    sprMySpr.set_color(has_hue && golden() ? shade : tint);
    rim.set_active(has_hue && golden());
    rim.set_color(tint);
    figure.set_active(has_hue && court);
    figure.set_color(shade);
    if (figure->active())
        figure.set_sprite(fmt::format("card-figure-{}", shown));
}

void Card::set_faces(std::string_view other) {
    faces = std::string(other);
    draw_face(shown);
}

void Card::take(int value, bool face_up) {
    value = plain_card(value);
    nCardValue = value >= 1 && value < back ? value : back;
    up = face_up && nCardValue != back;
    // A turn still under way would go on squeezing the body and swapping the picture, so it ends
    // here and the full width is restored.
    turning.stop();
    body->scale = {1, 1};
}

void Card::show(int value, bool face_up) {
    take(value, face_up);
    draw_face(up ? nCardValue : back);
}

void Card::CardOpen(int value, double seconds, double delay) {
    take(value, true);
    start_turn(seconds, delay);
}

void Card::CardClose(double seconds, double delay) {
    take(nCardValue, false);
    start_turn(seconds, delay);
}

void Card::start_turn(double seconds, double delay) {
    if (seconds <= 0 && delay <= 0)
        turn(1);
    else if (shown != (up ? nCardValue : back))
        turning = tween(*this, {.seconds = seconds, .ease = Ease::in_out_sine, .delay = delay}, &Card::turn);
}

void Card::turn(float share) {
    constexpr float lift = .08f; // how much larger it is on its edge
    // Share 0 gives width 1, .25 gives .5, .5 gives 0 and 1 gives 1 again.
    const float width = std::abs(1 - 2 * share);
    body->scale = {width, 1 + lift * (1 - width)};
    if (const int wanted = up ? nCardValue : back; share >= .5f && shown != wanted)
        draw_face(wanted);
}

void Card::SetTintColor(Color to, double seconds, double delay) {
    tinting.stop();
    if (seconds <= 0 && delay <= 0)
        return paint(to);
    // from is the tint reached so far, so a blend that replaces another goes on without a jump.
    const auto blend = [this, from = tint, to](float share) { paint(share == 1 ? to : lerp(from, to, share)); };
    tinting =
        Tween(tweens().add(*sprMySpr.object(), {.seconds = seconds, .ease = Ease::linear, .delay = delay}, blend));
}

void Card::set_lit(bool on, std::string_view look) {
    lit.set_sprite(look);
    lit.set_active(on);
}
