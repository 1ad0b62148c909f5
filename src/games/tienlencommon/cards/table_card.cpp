/*
 * Moves a single card. Each motion starts with set_Pos, which ends the one before, and then
 * records its end in target, so others can read where the card will lie while it is still on its
 * way. The tween runs through glide, which calls put on each step.
 */
#include "games/tienlencommon/cards/table_card.hpp"
#include "games/tienlencommon/sounds.hpp"

using namespace tienlen_sounds;

COMPONENT(TableCard);

static constexpr Vec2 SHADOW_DRIFT{70, -70}; // of a card that is lifted to twice its size

Pose TableCard::pose() const { return {object()->position, object()->angle, object()->scale.x}; }

void TableCard::put(Pose pose) {
    object()->position = pose.at;
    object()->angle = pose.angle;
    object()->scale = {pose.scale, pose.scale};
    // At a scale of 1.3 the shadow lies 21 to the right and 21 down; at 1 or less it does not
    // drift.
    sprShadow->position = SHADOW_DRIFT * std::max(0.f, pose.scale - 1);
}

void TableCard::set_Pos(Pose pose) {
    stop_all();
    moving.stop();
    target = pose;
    put(pose);
    object()->color.a = 1;
    // A throw that is cut off would otherwise leave the card above the seats.
    Panel(object()).set_order(std::nullopt);
}

void TableCard::glide_to(Pose end, TweenOptions how) {
    moving.stop();
    around.reset();
    from = pose();
    to = end;
    // Takes the short way round: from 350 to 10 degrees the start becomes -10, a turn of 20.
    from.angle = to.angle + std::remainder(from.angle - to.angle, 360.f);
    moving = tween(*this, std::move(how), &TableCard::glide);
}

void TableCard::glide(float share) {
    Pose now{lerp(from.at, to.at, share), lerp(from.angle, to.angle, share), lerp(from.scale, to.scale, share)};
    // The end point is turned back about the middle by the angle still to go, so the card swings
    // along a circle.
    if (around && share < 1)
        now.at = Affine::placed(*around, now.angle - to.angle, {1, 1})(to.at - *around);
    put(now);
}

void TableCard::MoveTo(Pose end, double seconds, double delay, Ease ease) {
    set_Pos(pose());
    target = end;
    glide_to(end, {.seconds = seconds, .ease = ease, .delay = delay});
}

void TableCard::ObjCircleMove(Vec2 middle, Pose end, double seconds, double delay) {
    MoveTo(end, seconds, delay);
    // Set after MoveTo, since glide_to clears it.
    around = middle;
}

void TableCard::move_divide(Pose deck, Pose end, double seconds, double delay, bool open) {
    set_Pos(deck);
    target = end;
    start(Deal(seconds, delay, open));
}

Routine TableCard::Deal(double time, double delay, bool open) {
    object()->color.a = 0;
    co_await seconds(delay);
    object()->color.a = 1;
    EffPlay(GS_CARDMOVE);
    glide_to(target, {.seconds = time, .ease = Ease::out_cubic});
    // The turn begins after 60% of the flight.
    if (open)
        CardOpen(value(), .2, time * .6);
}

void TableCard::MoveReg(Pose lifted, Pose end, PlayTimes times, double delay, bool big) {
    set_Pos(pose());
    target = end;
    start(CardReg(lifted, times, delay, big));
}

Routine TableCard::CardReg(Pose lifted, PlayTimes times, double delay, bool big) {
    co_await seconds(delay);
    if (!face_up())
        CardOpen(value(), times.move);
    Panel(object()).set_order(ABOVE_SEATS);
    glide_to(lifted, {.seconds = times.move});
    co_await seconds(times.move);
    glide_to(target, {.seconds = times.down, .ease = Ease::in_cubic});
    EffPlay(big ? GS_CARDMOVE_SP : GS_CARDMOVE);
    co_await seconds(times.down);
    Panel(object()).set_order(std::nullopt);
}
