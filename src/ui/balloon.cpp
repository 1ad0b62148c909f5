/*
 * Measures the margins around the words once, in created, and later builds the balloon's size from
 * them and the printed text. Say shows it and sets the timer that calls Hide; Hide and FadeAway
 * both end in Gone, which switches the object off.
 */
#include "ui/balloon.hpp"
#include "engine/motion/tween.hpp"

COMPONENT(Balloon);

void Balloon::created() {
    const Rect all = object()->rect(), words = text->rect();
    most = text->size;
    before = {text->position.x + words.x - all.x, all.y + all.h - text->position.y - words.y - words.h};
    behind = object()->size - before - most;
    Gone();
}

void Balloon::Say(const std::string &words) {
    if (words.empty())
        return Hide();
    Object &o = *object();
    text->size = most;
    text.set_text(words);
    text->size = {text.printed().x + 1, text.printed().y};
    o.size = before + text->size + behind;
    const Rect all = o.rect();
    // The rect's y is its lower edge, so the words begin behind.y above it. The share of the pivot
    // is added because position tells where the pivot lies.
    text->position = Vec2{all.x + before.x, all.y + behind.y} + text->pivot * text->size;

    o.set_active(true);
    stop_tweens(o);
    o.color.a = 0;
    o.scale = {.85f, .85f};
    fade_to(o, 1, {.seconds = *fades_in});
    scale_to(o, {1, 1}, {.seconds = .22, .ease = Ease::out_back});
    // Drops the Hide that an earlier text has scheduled, which would cut this one short.
    Stay();
    if (stays > 0)
        after(this, stays, &Balloon::Hide);
}

void Balloon::Stay() { cancel(this, &Balloon::Hide); }

void Balloon::FadeAway(double seconds) {
    Object &o = *object();
    Stay();
    stop_tweens(o);
    o.color.a = 1;
    o.scale = {1, 1};
    fade_to(o, 0, {.seconds = seconds, .ease = Ease::in_quad, .done = {this, &Balloon::Gone}});
}

void Balloon::Hide() {
    if (!object()->active())
        return;
    stop_tweens(*object());
    fade_to(*object(), 0, {.seconds = *fades_out, .done = {this, &Balloon::Gone}});
}
