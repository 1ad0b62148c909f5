#pragma once
#include "engine/motion/routine.hpp"
#include "engine/scene/binding.hpp"
#include <memory>

// Behaviour on an object. Layouts name the class; its members bind themselves to the objects below it (binding.hpp).
// An overridden callback is public, or the engine can't see it.
class Component : public Part {
  public:
    virtual ~Component();

    virtual void created() {}  // once, when the object is live for the first time; Instance is already set
    virtual void enabled() {}  // whenever it becomes live ...
    virtual void disabled() {} // ... and stops being live; its routines have ended
    virtual void started() {}  // once, after all objects of the scene were created, before its first frame
    virtual void update() {}   // every frame
    virtual void fixed_step() {}
    virtual void paused(bool) {}  // minimised, or a phone's client in the background
    virtual void focused(bool) {} // another window in front, or back
    virtual void quitting() {}
    virtual void scene_loaded() {} // for survivors: all new objects were created, none has started
    virtual void destroyed() {}

    Object *object() const { return mine; }

    // Runs at once up to its first wait. Ends when this component dies or is switched off.
    Task start(Routine);
    void stop_all();     // routines only: calls of after() still come
    void cancel_calls(); // all of after()

  private:
    friend class Object;
    friend class Stage;
    Object *mine = nullptr;
    const ClassInfo *info = nullptr;
    bool was_created = false, was_started = false;
    std::optional<unsigned> on_since; // what its object's switched_off() was at enabled()
    void switch_off();
};

// What the engine knows about a class of components. Classes may state
//   static constexpr int start_order = ...;      lower ones start first: panels -100, screens 0, table sessions 100
//   static inline Weak<T> Instance;              set when created, missing when that object has died
//   static constexpr bool survivor = true;       lives on when the scene changes; a second copy destroys itself
struct ClassInfo {
    std::string_view name;
    int start_order;
    bool updates, steps, survives;
    std::unique_ptr<Component> (*make)();
    void (*set_instance)(Component &);
    Component *(*instance)();
};

template <class T> constexpr std::string_view class_name() {
    std::string_view s = __PRETTY_FUNCTION__; // "... [T = NAME]"
    s.remove_prefix(s.find("T = ") + 4);
    if (constexpr std::string_view local = "(anonymous namespace)::"; s.starts_with(local))
        s.remove_prefix(local.size());
    return s.substr(0, s.size() - 1);
}

template <class T> const ClassInfo &class_info() {
    static constexpr auto order = [] {
        if constexpr (requires { T::start_order; })
            return int(T::start_order);
        else
            return 0;
    }();
    static constexpr auto survives = [] {
        if constexpr (requires { T::survivor; })
            return bool(T::survivor);
        else
            return false;
    }();
    static const ClassInfo info{class_name<T>(),
                                order,
                                !std::same_as<decltype(&T::update), void (Component::*)()>,
                                !std::same_as<decltype(&T::fixed_step), void (Component::*)()>,
                                survives,
                                [] { return std::unique_ptr<Component>(std::make_unique<T>()); },
                                [](Component &c) {
                                    if constexpr (requires { T::Instance; })
                                        T::Instance = static_cast<T *>(&c);
                                },
                                []() -> Component * {
                                    if constexpr (requires { T::Instance; })
                                        return T::Instance.get();
                                    return nullptr;
                                }};
    return info;
}

template <class T> T &Object::add_component() { return static_cast<T &>(add(class_info<T>())); }

// Makes a class known to layouts: COMPONENT(PANEL_Login); once, in its source file.
const ClassInfo *find_class(std::string_view name);
struct KnownClass {
    explicit KnownClass(const ClassInfo &);
};
#define COMPONENT(T)                                                                                                   \
    static const KnownClass known_##T { class_info<T>() }

// Calls a member function later; the call is dropped when its owner has died.
template <class C, class B, class... P, class... A>
    requires std::derived_from<C, B>
Task after(C *owner, double seconds, void (B::*f)(P...), A... values) {
    return call_later(*owner, seconds, key_of(f), [owner, f, values...] { (static_cast<B *>(owner)->*f)(values...); });
}
// Drops the pending calls of one member function.
template <class C, class B, class... P>
    requires std::derived_from<C, B>
void cancel(C *owner, void (B::*f)(P...)) {
    cancel_later(*owner, key_of(f));
}
