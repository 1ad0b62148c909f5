#pragma once
#include "engine/scene/binding.hpp"

// Touch and pointer. A press belongs to the widget that took it until it is released, wherever the pointer goes.

enum class TouchEvent : uint8_t { over, out, press, release, tap, drag, drop }; // drag: each move beyond a small way

// Makes an object answer to pointer and finger. Without a size of its own the area is the object's rectangle.
struct Touch {
    bool enabled = true;
    std::string tag;          // for pick()
    std::optional<Vec2> size; // around the object's middle
    bool drags = false; // takes drags, also those that begin on something in it: a press that moved is no tap any more
    struct Entry {
        TouchEvent event;
        Reaction reaction;
    };
    std::vector<Entry> entries;
};
Touch &touchable(Object &); // gives it a touch area if it has none
void react(Object &, TouchEvent, Reaction);

struct Pointer {
    Vec2 at;                                              // canvas
    Vec2 moved;                                           // since the last frame
    bool down = false, pressed = false, released = false; // the last two: in this frame
    bool second_pressed = false;                          // the other mouse button
    float wheel = 0;
    Vec2 in(const Object &o) const { return o.to_canvas().inverse()(at); }
    Weak<Object> owner; // of the press
    Vec2 pressed_at;
};
const Pointer &pointer();

// The topmost touch area at a place; with a tag only areas of that tag count, but what lies above still hides them.
Object *pick(Vec2 on_canvas, std::string_view tag = {}, const Object *except = nullptr);
bool reached(const Object &); // its middle can be touched

enum class Key : uint8_t {
    none,
    back,
    tab,
    enter,
    backspace,
    del,
    left,
    right,
    up,
    down,
    home,
    end,
    copy,
    cut,
    paste,
    select_all,
    letter
};
struct KeyPress {
    Key key = Key::none;
    char32_t letter = 0;
    bool shift = false;
};
const std::vector<KeyPress> &keys(); // of this frame
bool key_pressed(Key);

struct InputEvent {
    enum Kind : uint8_t { move, press, release, second_press, wheel, key } kind;
    Vec2 at; // canvas
    float wheel_by = 0;
    KeyPress pressed{};
};
