#pragma once
#include "engine/scene/stage.hpp"
#include "ui/popup_manager.hpp"

// Bets lie where dialogs have their answers: the second half of a double tap on one must not spend money.
class DoubleTapGuard {
  public:
    void update() { // each frame
        if (cPopupManager::get().high())
            deaf_until = stage().now + double_tap;
    }
    bool deaf() const { return stage().now < deaf_until; }

  private:
    static constexpr double double_tap = .4; // seconds
    double deaf_until = 0;
};
