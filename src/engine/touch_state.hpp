#pragma once
#include "engine/touch.hpp"

// What the pointer is doing, between the stage and touch.cpp.
struct TouchState {
    std::vector<InputEvent> events;
    std::vector<KeyPress> keys;
    Pointer pointer;
    Weak<Object> over;
    bool dragging = false;
    void handle_events();

  private:
    void move(Vec2), press(), release(), hover();
};
TouchState &touch_state();
