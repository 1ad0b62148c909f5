#pragma once
#include "engine/widgets/widgets.hpp"

// Shows where a scroll view stands, and moves it. In layouts: <scrollbar name="bar" place="600 20 12 300"/>; it lies across
// where it is wider than high.
class ScrollBar : public Widget {
  public:
    using Widget::Widget;
    ScrollBar(Part *owner, const char *path, Reaction moved) : Widget(owner, path), moved(std::move(moved)) {}
    float value() const; // 0 at the beginning, 1 at the end
    float size() const;  // how much of the content is in view; 1: all
    void set_value(float, bool notify = true) const;
    void set_size(float) const;
    void on_move(Reaction) const; // after every change of the value that notifies
    void bind(Part &owner, Object &root, const Attributes &, const std::string &where) override;

  private:
    Reaction moved;
};

class ScrollBarState final : public Component {
  public:
    float value = 0, size = 1;
    std::vector<Reaction> moves;
    void set(float value, bool notify);
    Rect thumb() const;
    void created() override;

  private:
    float held = 0; // where in the thumb it was taken
    bool across() const;
    float place() const; // of the pointer along the bar
    void OnPress();
    void OnDrag();
};
