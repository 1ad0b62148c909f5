/*
 * Throws particles, moves them each frame and draws them. Particles is a handle that passes its
 * calls on to the emitters below its object, and does nothing without one. In an Emitter, play
 * starts afresh with a burst, update ages and moves what flies and adds new particles at the given
 * rate, and when the time is over it starts another round or stops emitting. The element at the
 * end fills an Emitter from its attributes and gives the object a look that draws it.
 */
#include "engine/widgets/particles.hpp"
#include "engine/scene/layout.hpp"
#include "engine/scene/stage.hpp"

template <class F> void Particles::each(F f) const {
    if (on)
        on->each_below([&](Object &o) {
            if (auto *e = o.get<Emitter>())
                f(*e);
        });
}
void Particles::play() const { each(std::mem_fn(&Emitter::play)); }
void Particles::stop() const { each(std::mem_fn(&Emitter::stop)); }
void Particles::clear() const { each(std::mem_fn(&Emitter::clear)); }
bool Particles::playing() const {
    bool any = false;
    each([&](Emitter &e) { any |= e.playing(); });
    return any;
}
void Particles::set_loop(bool loop) const {
    each([=](Emitter &e) { e.loops = loop; });
}
void Particles::set_sprite(std::string_view name) const {
    each([=](Emitter &e) { e.picture.set(name); });
}

void Emitter::enabled() {
    if (starts)
        play();
}

void Emitter::play() {
    clear();
    // Room for about as many as fly at once, and a fifth more. With rate 40, burst 20, time .5, a
    // longest life of 1.2 and a loop that is (48 + 68) * 1.2 + 2, so 141.
    flying.reserve(
        size_t((rate * std::min(life.y, loops ? life.y : time) + burst * (loops ? 1 + life.y / time : 1)) * 1.2f) + 2);
    emitting = true;
    emit(burst);
}

void Emitter::clear() {
    flying.clear();
    emitting = false;
    past = due = 0;
}

float Emitter::between(Vec2 limits) {
    return std::uniform_real_distribution<float>(0, 1)(chance) * (limits.y - limits.x) + limits.x;
}

void Emitter::emit(float count) {
    const Rect from = object()->rect();
    // due keeps the fraction for the next call: at .67 a frame the first frame throws none, the
    // second one, and .33 is left.
    for (due += count; due >= 1; due--) {
        // 90 degrees is straight up, so a spread of 60 gives 60 to 120.
        const float way = (90 + between({-spread / 2, spread / 2})) * std::numbers::pi_v<float> / 180;
        flying.push_back({.at = {from.x + between({0, from.w}), from.y + between({0, from.h})},
                          .moving = Vec2{std::cos(way), std::sin(way)} * between(speed),
                          .age = 0,
                          .life = between(life),
                          .angle = spin == Vec2{} ? 0 : between({0, 360}),
                          .spin = between(spin)});
    }
}

void Emitter::update() {
    if (!playing())
        return;
    const float step = float(stage().delta);
    for (size_t i = 0; i < flying.size();) {
        Particle &p = flying[i];
        if ((p.age += step) >= p.life) {
            // The last particle takes the place of the dead one. i stays, so that it gets its step
            // in this frame too.
            p = flying.back();
            flying.pop_back();
            continue;
        }
        p.moving += gravity * step;
        p.at += p.moving * step;
        p.angle += p.spin * step;
        i++;
    }
    if (!emitting)
        return;
    past += step;
    emit(rate * step);
    if (past < time)
        return;
    past = 0;
    if (loops)
        emit(burst);
    else
        emitting = false;
}

void Emitter::draw(const Object &o, const Painter &painter) const {
    if (!picture.info)
        return;
    const float high = picture.info->size.y / picture.info->size.x;
    for (const Particle &p : flying) {
        const float share = p.age / p.life, w = lerp(width.x, width.y, share);
        const Affine at = painter.at * Affine::placed(p.at, p.angle, {w, w * high});
        // Fades in over the first twelfth of its life and out over the last third: at .05 it has
        // .6 of the alpha, at .9 it has .3.
        Painter one(painter.window, at, painter.alpha * std::min({1.f, share * 12, (1 - share) * 3}));
        picture.draw(one, {-.5f, -.5f, 1, 1}, {o.color.r, o.color.g, o.color.b, 1});
    }
}

namespace {
struct EmitterLook final : Look {
    void draw(Object &o, Painter &p) override { o.get<Emitter>()->draw(o, p); }
};

const ElementKind kind("emitter", [](Object &o, const Attributes &a) {
    auto &e = o.add_component<Emitter>();
    e.picture.set(a.text("sprite"));
    e.picture.add = a.flag("add");
    e.burst = a.number("burst");
    e.rate = a.number("rate");
    // Never 0, because play divides by it.
    e.time = std::max(a.number("time", 1), .01f);
    e.spread = a.number("spread", 360);
    e.life = a.pair("life", {1, 1});
    e.speed = a.pair("speed", {});
    e.gravity = a.pair("gravity", {});
    // Needs the sprite set above: without a width the particles are as wide as it is, or 20 if
    // there is none.
    const float own = e.picture.info ? e.picture.info->size.x : 20;
    e.width = a.pair("width", {own, own});
    e.spin = a.pair("spin", {});
    e.loops = a.flag("loop");
    e.starts = a.flag("auto");
    o.look = std::make_unique<EmitterLook>();
});
} // namespace
