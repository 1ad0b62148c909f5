#pragma once
#include "engine/motion/owned.hpp"
#include "engine/motion/routine.hpp"

// Values that glide. Each belongs to an object and ends with it; switching the object off does not stop it.
//
//   move_to(*card, {100, 0}, {.seconds = .24, .ease = Ease::out_cubic});
//   tween(*this, {.seconds = .6, .name = "count"}, &Box::ShowShare);
//   co_await until_ended(turn_to(*card, 90));                              // routines make the sequences

enum class Ease : uint8_t {
    linear,
    in_quad,
    out_quad,
    in_out_quad,
    in_cubic,
    out_cubic,
    in_out_cubic,
    in_out_sine,
    out_back,
    smooth
};
float eased(Ease, float share);
Ease ease_named(std::string_view); // "out-cubic"; throws LayoutError for unknown names

struct TweenOptions {
    double seconds = .3;
    Ease ease = Ease::out_quad;
    double delay = 0;
    int times = 1;      // runs; 0 is endless
    bool swing = false; // every second run goes back
    std::string name{}; // to stop it by
    Reaction done{};    // when it ended by itself or was finished
};

class Tween { // a number: a late stop does nothing
  public:
    Tween() = default;
    explicit Tween(uint64_t id) : id(id) {}
    bool running() const;
    void stop();   // leaves the value where it is
    void finish(); // goes to the end value and calls what follows

  private:
    uint64_t id = 0;
};

inline Wait until_ended(Tween t) {
    return until([t] { return !t.running(); });
}

Tween move_to(Object &, Vec2, TweenOptions = {});
Tween scale_to(Object &, Vec2, TweenOptions = {});
Tween turn_to(Object &, float degrees, TweenOptions = {});
Tween fade_to(Object &, float alpha, TweenOptions = {});
void stop_tweens(const Object &, std::string_view name = {}); // all, or those of that name

class Tweens {
  public:
    uint64_t add(Tracked &owner, TweenOptions, std::function<void(float)>);
    void step(double seconds);
    bool running(uint64_t) const;
    void stop(uint64_t, bool finish);
    void stop(const Tracked &owner, std::string_view name);
    void clear() { entries.clear(); }

  private:
    struct Entry {
        uint64_t id;
        Weak<Tracked> owner;
        TweenOptions how;
        std::function<void(float)> set;
        double past = 0;
        bool ended = false;
    };
    Owned<Entry> entries;
    std::vector<std::pair<double, size_t>> over; // in this step, and when
    uint64_t last = 0;
    Entry *find(uint64_t) const;
};
Tweens &tweens();

// Calls a member function with a share that goes from 0 to 1.
template <class C, class B>
    requires std::derived_from<C, B>
Tween tween(C &owner, TweenOptions how, void (B::*f)(float)) {
    return Tween(
        tweens().add(owner, std::move(how), [&owner, f](float share) { (static_cast<B &>(owner).*f)(share); }));
}
