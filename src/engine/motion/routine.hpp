#pragma once
#include "engine/scene/binding.hpp"
#include <coroutine>
#include <exception>
#include <functional>
#include <limits>
#include <optional>
#include <string_view>

// A timed thing is a coroutine:
//
//   Routine cSceneManager::Fade() { BeginFade(1); co_await seconds(1); co_await load_scene(_LevelName); }
//
// It is a member of a component (or of a record of widgets), takes its parameters by value, and is never a lambda.
// It ends when its host, or the object whose member it is, dies or is switched off, whichever is first. Stopped from
// inside, it runs on to its next wait. An error ends it and is logged. Who awaits a routine that ends goes on.

struct Wait {
    enum Kind : uint8_t { frame, end, fixed, time, condition } kind = frame;
    double seconds = std::numeric_limits<double>::infinity(); // until it is due; orders what ends in the same frame
    std::function<bool()> done;
};
inline Wait next_frame() { return {Wait::frame}; }
inline Wait end_of_frame() { return {Wait::end}; }        // after drawing
inline Wait next_step() { return {Wait::fixed}; }         // after the next fixed step
inline Wait seconds(double s) { return {Wait::time, s}; } // at least until a later frame
inline Wait until(std::function<bool()> done) { return {Wait::condition, 0, std::move(done)}; }

// What comes later: a reply, a player's answer. One side sets it, a routine awaits it and gets the value.
template <class T> class Result {
  public:
    void set(T value) const { *state = std::move(value); }
    bool ready() const { return state->has_value(); }
    T &value() const { return **state; }

  private:
    std::shared_ptr<std::optional<T>> state = std::make_shared<std::optional<T>>();
};

// The handle of a running routine or of a call that is due later. A number: a late stop does nothing.
class Task {
  public:
    Task() = default;
    explicit Task(uint64_t id) : id(id) {}
    bool running() const;
    void stop();
    bool operator==(const Task &) const = default;

  private:
    uint64_t id = 0;
};
inline Wait until_ended(Task t) {
    return until([t] { return !t.running(); });
}

class [[nodiscard]] Routine {
  public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;
    Routine(Routine &&o) noexcept : h(std::exchange(o.h, {})) {}
    Routine &operator=(Routine &&o) noexcept {
        std::swap(h, o.h);
        return *this;
    }
    ~Routine() {
        if (h)
            h.destroy();
    }
    // One step, whatever it waits for; false when it has ended. Drivers with rules of their own use this.
    bool step();
    const Wait &wait() const;
    bool over() const; // the object whose member it is died or was switched off
    bool drop_inner(); // if that has happened to a routine that this one awaits: it is gone, and the wait is over

  private:
    explicit Routine(Handle h) : h(h) {}
    Handle h;
};

struct Routine::promise_type {
    Wait waits;
    Weak<Part> self; // whose member it is ...
    Weak<Object> on; // ... and where that stood when it was made
    bool has_self = false, has_place = false;
    unsigned offs = 0;
    Handle inner;
    std::exception_ptr error;

    promise_type() = default;
    template <class C, class... A>
        requires std::derived_from<std::remove_cvref_t<C>, Part>
    promise_type(C &c, A &...)
        : self(const_cast<std::remove_cvref_t<C> *>(&c)), on(c.object()), has_self(true), has_place(on),
          offs(on ? on->switched_off() : 0) {}
    ~promise_type() {
        if (inner)
            inner.destroy();
    }
    bool over() const { // the object whose member it is died or was switched off
        return (has_self && !self) || (has_place && (!on || on->switched_off() != offs));
    }

    Routine get_return_object() { return Routine{Handle::from_promise(*this)}; }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    std::suspend_always await_transform(Wait w) {
        waits = std::move(w);
        return {};
    }
    std::suspend_always await_transform(Task t) { return await_transform(until_ended(t)); }
    // Another routine runs as a part of this one; an error in it comes out here.
    struct Inner {
        promise_type &outer;
        bool await_ready() const { return false; }
        bool await_suspend(Handle) const;
        void await_resume() const {
            if (outer.error)
                std::rethrow_exception(std::exchange(outer.error, nullptr));
        }
    };
    Inner await_transform(Routine r) {
        inner = std::exchange(r.h, {});
        return {*this};
    }
    template <class T> struct Value {
        Result<T> result;
        bool await_ready() const { return result.ready(); }
        void await_suspend(Handle h) const {
            h.promise().waits = until([r = result] { return r.ready(); });
        }
        T await_resume() const { return std::move(result.value()); }
    };
    template <class T> Value<T> await_transform(Result<T> r) { return {std::move(r)}; }
};

// A routine's parameters are copied into it; what a reference points to may be gone at its next step.
template <class T>
constexpr bool lives_in_routine =
    !std::is_reference_v<T> && !std::is_same_v<std::remove_cv_t<T>, std::string_view> && !std::is_pointer_v<T>;
template <class... A> struct std::coroutine_traits<Routine, A...> {
    static_assert((lives_in_routine<A> && ...), "a routine takes its parameters by value, objects as Weak<T>");
    using promise_type = Routine::promise_type;
};
template <class C, class... A> struct std::coroutine_traits<Routine, C &, A...> {
    static_assert(std::derived_from<std::remove_const_t<C>, Part>,
                  "a routine is a member of a component, not a lambda");
    static_assert((lives_in_routine<A> && ...), "a routine takes its parameters by value, objects as Weak<T>");
    using promise_type = Routine::promise_type;
};

// Runs a routine on a host that need not be the component whose member it is.
Task start(Component &host, Routine);
Task start(Object &host, Routine);
void stop_all(Component &host);
void stop_all(Object &host); // what the object itself hosts, not its components

// ---- used by after() and cancel()
using MemberKey = std::array<char, 16>;
template <class F> MemberKey key_of(F member) {
    static_assert(sizeof member <= sizeof(MemberKey));
    MemberKey key{};
    std::memcpy(key.data(), &member, sizeof member);
    return key;
}
Task call_later(Part &owner, double seconds, MemberKey, std::function<void()>);
void cancel_later(Part &owner, MemberKey);
