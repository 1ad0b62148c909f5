#include "core/screen_mgr.hpp"
#include "engine/scene/stage.hpp"

// A 4:3 screen has a larger canvas. A scene with this class grows to its width, so that its seats stay at the rim.
class PadZoom final : public Component {
  public:
    void update() override {
        constexpr float layout_width = 1280;
        const Vec2 canvas = stage().canvas();
        const float zoom = cScreenMgr::IsPad() ? canvas.x / layout_width : 1;
        Object &scene = *object();
        if (scene.scale.x == zoom && scene.size == canvas / zoom)
            return;
        scene.scale = {zoom, zoom};
        scene.size = canvas / zoom;
        scene.update_anchors();
    }
};
COMPONENT(PadZoom);
