#pragma once
#include "engine/scene/stage.hpp"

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

    void UpdateResolution(); // cuts this scene to 16:9 on screens known for it, else to 3:2, between black bars

    void created() override;
    void update() override;
    void scene_loaded() override;

  private:
    friend class RootMinHeightInit;
    Scaling scaling;
    bool boxed = false;          // by UpdateResolution()
    int rwidth = 0, rheight = 0; // of the window, when the canvas was fitted to it
    void SetScreenFixed();
    void Enlarge() const; // the scene, as far as its canvas allows: on 4:3, and wherever it has a WholeScreen
};

// Stands in a scene that is as large as the screen allows, whatever the player has set: a table's seats belong to its
// felt.
class WholeScreen final : public Component {
  public:
    static inline Weak<WholeScreen> Instance;
};

// ---- offered, but nothing calls them

// For a scene that needs more room on screens narrower than 16:9: raises the limits of a flexible canvas, and moves the
// children of its object's "obj" outwards by as much.
class RootMinHeightInit final : public Component {
  public:
    void started() override;
};
