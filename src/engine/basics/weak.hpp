#pragma once
#include <type_traits>
#include <utility>

// Weak references of the main thread: they read as missing as soon as their object was destroyed.

class Tracked {
  public:
    Tracked() = default;
    Tracked(const Tracked &) = delete;
    Tracked &operator=(const Tracked &) = delete;

  protected:
    ~Tracked() { forget(); }
    // From here on every reference reads as missing, new ones too, though the memory may live on for a moment.
    void forget() {
        if (life == &over)
            return;
        if (life)
            life->who = nullptr;
        drop(std::exchange(life, &over));
    }

  private:
    struct Life {
        Tracked *who;
        int holders;
    };
    static inline Life over{nullptr, 1}; // of all that have been forgotten
    mutable Life *life = nullptr;
    static void drop(Life *l) {
        if (l && --l->holders == 0)
            delete l;
    }
    template <class> friend class Weak;
};

template <class T> class Weak {
  public:
    Weak() = default;
    Weak(T *p) { hold(p); }
    Weak(T &p) { hold(&p); }
    Weak(const Weak &o) : life(o.life) { grab(); }
    Weak(Weak &&o) noexcept : life(std::exchange(o.life, nullptr)) {}
    template <class U>
        requires std::is_convertible_v<U *, T *>
    Weak(const Weak<U> &o) : Weak(o.get()) {}
    ~Weak() { Tracked::drop(life); }
    Weak &operator=(Weak o) noexcept {
        std::swap(life, o.life);
        return *this;
    }
    T *get() const { return life ? static_cast<T *>(life->who) : nullptr; }
    T *operator->() const { return get(); }
    T &operator*() const { return *get(); }
    explicit operator bool() const { return get(); }
    bool operator==(const Weak &o) const { return get() == o.get(); }
    bool operator==(const T *o) const { return get() == o; }

  private:
    template <class> friend class Weak;
    Tracked::Life *life = nullptr;
    void grab() {
        if (life)
            life->holders++;
    }
    void hold(T *p) {
        if (!p)
            return;
        const Tracked &t = *p;
        if (!t.life)
            t.life = new Tracked::Life{const_cast<Tracked *>(&t), 1};
        life = t.life;
        grab();
    }
};
