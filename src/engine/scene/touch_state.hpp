#pragma once
#include "engine/scene/touch.hpp"

// What the pointer is doing, between the stage and touch.cpp.
struct TouchState {
    std::vector<InputEvent> events;
    std::vector<KeyPress> keys;
    Pointer pointer;
    Weak<Object> over, dragged; // dragged: what a press moves if it moves on
    unsigned offs = 0;          // of what was pressed: once switched off it is something else
    bool dragging = false;
    double pressed_when = 0, taps_from = 0; // by the stage's time; see taps.hpp

    void handle_events();
    void begin_drag(); // the press is no tap any more, and what is dragged takes it over

  private:
    void move(Vec2);
    void press();
    void release();
    void hover();
};
TouchState &touch_state();
