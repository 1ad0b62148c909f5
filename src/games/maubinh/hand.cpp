#include "games/maubinh/hand.hpp"
#include "engine/basics/random.hpp"
#include "engine/scene/stage.hpp"
#include "games/common/frame/game_main.hpp"
#include "games/common/show/card_moves.hpp"

COMPONENT(Hand_05);

static constexpr Vec2 large_middle{-60, 181}, large_step{120, 163};
static constexpr float large_scale = .813f;
static constexpr Color beaten{.66f, .66f, .7f}, out_of_order{.74f, .7f, .72f};

void Hand_05::created() {
    for (int slot = 0; slot < slot_count; slot++)
        cards[size_t(slot)] = &blank.clone<Card>(*rows.object(), std::to_string(slot));
    show(nullptr);
}

Vec2 Hand_05::home(int slot) const {
    const Vec2 apart = large ? large_step : *step;
    const Vec2 offset{float(slot % line_length - 2) * apart.x, float(line_of_slot(slot) - 1) * apart.y};
    return large ? large_middle + offset : offset;
}

void Hand_05::show(const Holding_05 *held) {
    shuffle(false);
    light_line(-1);
    rows.set_active(held && held->on_table);
    tray.set_active(rows->active());
    for (int slot = 0; slot < slot_count; slot++) {
        card(slot).show(held ? held->cards[size_t(slot)] : Card::back);
        card(slot).SetTintColor(Card::plain);
    }
    lay();
    if (held && held->failed)
        dim();
    for (int line = 0; held && line < line_count; line++)
        if (held->lost[size_t(line)])
            darken(line);
}

// ---- places

void Hand_05::lay(double seconds) {
    for (int line = line_count - 1; line >= 0; line--) // the back line lies on top
        for (int slot = first_slot(line); slot < first_slot(line) + cards_in_line(line); slot++) {
            card(slot).object()->bring_to_front();
            lay_card(slot, seconds);
        }
}

void Hand_05::lay_card(int slot, double seconds, float zoom) {
    Object &object = *card(slot).object();
    const Pose pose{.at = home(slot), .scale = (large ? large_scale : *card_scale) * zoom};
    if (seconds <= 0)
        return ::lay_card(card(slot), pose);
    stop_tweens(object);
    object.color.a = 1;
    glide_card(card(slot), pose, seconds);
}

void Hand_05::enlarge(bool on, double seconds) {
    large = on;
    lay(seconds);
}

// ---- movements

void Hand_05::CardSprinkle(int slot, Vec2 from, double delay, double seconds, int value) {
    constexpr float in_the_deck = .3f;
    throw_card(card(slot), from, seconds, in_the_deck, delay);
    card(slot).show(Card::back);
    card(slot).CardOpen(value, .24, delay + seconds);
}

void Hand_05::cross(int slot, int other, double seconds) {
    Object &one = *card(slot).object(), &two = *card(other).object();
    std::swap(one.position, two.position);
    std::swap(one.scale, two.scale);
    lay_card(slot, seconds);
    lay_card(other, seconds);
}

void Hand_05::shuffle(bool on) {
    if (on == fake.has_value())
        return;
    if (on)
        return OtherUserCardFakeRandom();
    lay_card(fake->slot);
    lay_card(fake->other);
    fake.reset();
}

void Hand_05::OtherUserCardFakeRandom() {
    fake = {random_below(slot_count), random_below(slot_count), -1. - random_below(2)};
}

// Without tweens: it goes on for a minute, in which nothing else needs memory.
void Hand_05::update() {
    constexpr double crossing_time = .3;
    if (!fake)
        return;
    const bool waited = fake->past < 0;
    fake->past += stage().delta;
    if (fake->past < 0)
        return;
    if (waited && fake->slot != fake->other)
        table()->sound().EffPlay("maubinh/GS_E_CARD");
    const float share = eased(Ease::out_quad, float(std::min(1., fake->past / crossing_time)));
    card(fake->slot).object()->position = lerp(home(fake->other), home(fake->slot), share);
    card(fake->other).object()->position = lerp(home(fake->slot), home(fake->other), share);
    if (fake->past >= crossing_time)
        OtherUserCardFakeRandom();
}

// ---- results

void Hand_05::darken(int line, double seconds, double delay) {
    for (int i = 0; i < cards_in_line(line); i++)
        card(first_slot(line) + i).SetTintColor(beaten, seconds, delay);
}

void Hand_05::dim(double seconds, double delay) {
    for (const Weak<Card> &one : cards)
        one->SetTintColor(out_of_order, seconds, delay);
}

void Hand_05::light_line(int line) {
    m_sprOverCard.set_active(false);
    if (line < 0)
        return;
    const Vec2 size = card(0).object()->size * *card_scale;
    const float hidden = line == 0 ? 0 : size.y - step->y; // below the line behind it
    const float glow = 46 * *card_scale;
    const Vec2 first = home(first_slot(line)), last = home(first_slot(line) + cards_in_line(line) - 1);
    m_sprOverCard->position = lerp(first, last, .5f) + Vec2{0, hidden / 2};
    m_sprOverCard->size = {last.x - first.x + size.x + glow, size.y - hidden + glow};
    m_sprOverCard.set_active(true);
}
