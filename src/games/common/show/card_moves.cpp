/*
 * Places and moves a card's object as a whole and leaves its picture to Card. A throw ends in the
 * pose that the object has at the call, so a card is laid first and thrown afterwards. Laying and
 * putting away stop the object's running tweens, which would otherwise go on moving it.
 */
#include "games/common/show/card_moves.hpp"
#include "anim/curve.hpp"

void lay_card(Card &card, Pose pose) {
    Object &object = *card.object();
    stop_tweens(object);
    object.set_active(true);
    object.position = pose.at;
    object.angle = pose.angle;
    object.scale = {pose.scale, pose.scale};
    object.color.a = 1;
}

void glide_card(Card &card, Pose pose, double seconds) {
    move_to(*card.object(), pose.at, {.seconds = seconds});
    turn_to(*card.object(), pose.angle, {.seconds = seconds});
    scale_to(*card.object(), {pose.scale, pose.scale}, {.seconds = seconds});
}

void put_card_away(Card &card) {
    stop_tweens(*card.object());
    card.object()->set_active(false);
}

void hold_back(Card &card) { card.object()->color.a = 0; }

Tween throw_card(Card &card, Vec2 from, double seconds, float scale, double delay) {
    Object &object = *card.object();
    // The end pose is copied here, before fly(0) moves the object to its start.
    const auto fly = [&object, start = beside(object, from), small = Vec2{scale, scale}, end = object.position,
                      angle = object.angle, large = object.scale](float share) {
        object.color.a = 1;
        object.position = lerp(start, end, share);
        object.angle = angle - 180 * (1 - share);
        object.scale = lerp(small, large, share);
    };
    fly(0);
    // A delayed card waits unseen at its start; the next call of fly() sets its alpha back to 1.
    if (delay > 0)
        hold_back(card);
    return Tween(tweens().add(object, {.seconds = seconds, .ease = Ease::out_cubic, .delay = delay}, fly));
}

void sweep_card(Card &card, double seconds) {
    Object &object = *card.object();
    if (!object.active())
        return;
    stop_tweens(object);
    tweens().add(object, {.seconds = seconds}, [&object, start = object.position, alpha = object.color.a](float share) {
        object.position = start + Vec2{20 * share, 0};
        object.color.a = alpha * (1 - share);
        // It is left 20 units aside with alpha 0, which lay_card() undoes when the card is used
        // again.
        object.set_active(share < 1);
    });
}
