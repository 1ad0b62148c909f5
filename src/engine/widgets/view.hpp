#pragma once
#include "engine/motion/tween.hpp"
#include "engine/widgets/widgets.hpp"

// A window onto a place of its own, which it pans and zooms like a camera:
//   <object name="track" class="ViewState" place="40 100 600 300" clip="1"><object name="content"> ... </object></object>
class View : public Panel {
  public:
    using Panel::Panel;
    void look(Vec2 middle,
              float width) const; // what of the content stands in the middle, and how much fits in the width
    Tween look(Vec2 middle, float width, TweenOptions) const;
    Vec2 middle() const;
    float width() const;
    void set_on(bool) const; // off: the content is neither drawn nor touched, but lives on
};

class ViewState final : public Component {
  public:
    struct Sight {
        Vec2 middle;
        float width = 0;
    } now, from, to;
    void show(const Sight &);
    void glide(float share) { show({lerp(from.middle, to.middle, share), std::lerp(from.width, to.width, share)}); }
    void created() override;

  private:
    Widget content{this, "content"};
};
