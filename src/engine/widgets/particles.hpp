#pragma once
#include "engine/widgets/widgets.hpp"
#include <random>

// Sparks, coins, petals. A layout describes an emitter; it throws its particles upwards and turns with its object:
//
//   <emitter name="win" sprite="spark" burst="20" rate="40" time="0.5" life="0.6 1.2" speed="200 400" spread="60"
//            gravity="0 -500" width="30 6" spin="-180 180" add="1" auto="1" loop="1"/>
//
// Two numbers are limits between which chance decides; width is that of a new particle and of an old one. With a size
// the particles begin anywhere in it. What the handle does counts for all emitters below the object, too.
class Particles : public Panel {
  public:
    using Panel::Panel;
    void play() const; // from the start
    void stop() const; // no new ones; those in the air go their way
    void clear() const;
    bool playing() const; // until the last one is gone
    void set_loop(bool) const;
    void set_sprite(std::string_view) const;

  private:
    template <class F> void each(F f) const;
};

class Emitter final : public Component {
  public:
    SpriteLook picture;
    float burst = 0, rate = 0, time = 1, spread = 360;
    Vec2 life{1, 1}, speed, gravity, width, spin;
    bool loops = false, starts = false;

    void play();
    void stop() { emitting = false; }
    void clear();
    bool playing() const { return emitting || !flying.empty(); }
    void enabled() override;
    void disabled() override { clear(); }
    void update() override;
    void draw(const Object &, const Painter &) const;

  private:
    struct Particle {
        Vec2 at, moving;
        float age, life, angle, spin;
    };
    std::vector<Particle> flying;
    std::minstd_rand chance;
    bool emitting = false;
    float past = 0, due = 0;
    float between(Vec2 limits);
    void emit(float count);
};
