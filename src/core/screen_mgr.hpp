#pragma once
#include "engine/scene/component.hpp"

// Fits the client to its screen for the whole run: full screen or a window, and how many units the canvas has. It also
// loads the Vietnamese texts.
class cScreenMgr final : public Component {
  public:
    static constexpr bool survivor = true;
    static inline Weak<cScreenMgr> Instance;

    // Both are remembered.
    static void SetFullScreen(bool);
    static void SetScreenFixed(int nFixed); // 1: 1280 x 720 units; 0: as many as there are pixels, within limits
    static bool IsFullScreen();
    static bool IsPad(); // 4:3, which always has 1600 x 1200

    void created() override;
    void update() override;

  private:
    int rwidth = 0, rheight = 0; // of the window, when the canvas was fitted to it
    void SetScreenFixed();
};
