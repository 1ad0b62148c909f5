#pragma once
#include "engine/widgets/widgets.hpp"
#include "net/wire.hpp"

// What the buttons of hub and lobby have in common.

void set_state(const Button &, Byte nBTNSTATE);    // as the server orders; an unknown state only shows it
void set_count(const Widget &badge, int nWaiting); // how much waits there: no badge for nothing

// Grows under the pointer and gives way under a finger: a button, or whatever has one in it.
class ItemMainBtn final : public Component {
  public:
    void created() override;

  private:
    bool over = false;
    void OnItemOver();
    void OnItemLeave();
    void OnPress();
    void OnRelease();
};
