#include "core/screen_mgr.hpp"

// A screen of 4:3 has a larger canvas. What should fill it as it fills others grows there, around its pivot.
class LargerOnPad final : public Component {
  public:
    void update() override { object()->scale = Vec2{1, 1} * (cScreenMgr::IsPad() ? pad_scale : 1); }

  private:
    static constexpr float pad_scale = 1600.f / 1280;
};
COMPONENT(LargerOnPad);
