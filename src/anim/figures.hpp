#pragma once
#include "engine/widgets/widgets.hpp"

// Limits quick taps: up to `most` in a row, then one a second. One too many blocks all for `most` seconds.
class TapBudget {
  public:
    explicit TapBudget(float most, bool full);
    bool take();

  private:
    float most, left;
    double counted, blocked = 0; // since when, until when
};

// Keeps a background figure as high as the screen. Its scale is basicScale per cent at the height basicHeight.
class BgSpineUpdater final : public Component {
  public:
    Widget root; // none: the scale is left alone
    void update() override;

  private:
    Setting<float> basicScale{this, "basicScale", 105}, basicHeight{this, "basicHeight", 720};
};

// ---- offered, but nothing calls them

// A figure that plays its clips "idle", "normal" and "animation" without end, and "idle2" when it is tapped. Clips and
// other components can call these by name. With useCoolTime="1" it reacts to at most maxTime taps in a row.
class SpineAnimationHandler final : public Component {
  public:
    void SetIdle();
    void SetNormal();
    void SetAnimation();
    void Click();
    void created() override;

  private:
    Setting<bool> useCoolTime{this, "useCoolTime"};
    Setting<float> maxTime{this, "maxTime", 3};
    std::optional<TapBudget> budget;
    Button tap{this, "", &SpineAnimationHandler::Click};
    Action idle{this, "SetIdle", &SpineAnimationHandler::SetIdle},
        normal{this, "SetNormal", &SpineAnimationHandler::SetNormal},
        animation{this, "SetAnimation", &SpineAnimationHandler::SetAnimation},
        click{this, "Click", &SpineAnimationHandler::Click};
};

// Gives a figure its own place in the order of drawing, among the panels around it.
class SpineDepth {
  public:
    static void DepthSpine(Object &objSpine, int Depth, Vec2 scale, int order); // switches it on, in that layer
    static void DepthSpineParent(Object &objSpine, int Depth);                  // switches it on
    static void SetUISpine(Object &spineObj, int _rendQ);                       // nothing for what is no figure
};
