#pragma once
#include "engine/scene/component.hpp"

// A thing of the round that fades away when it goes, as the cards do, whatever else is ended meanwhile. It comes at
// once, or as its own clips have it. Its layout has it off.
class FadingMark : public Component {
  public:
    void show(bool on, double seconds = 0); // that it takes to come
    bool stays() const { return wanted; }
    void update() override;

  private:
    bool wanted = false;
    double comes = 0;
};
