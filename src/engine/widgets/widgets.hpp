#pragma once
#include "engine/draw/atlas.hpp"
#include "engine/draw/text.hpp"
#include "engine/scene/component.hpp"
#include "engine/scene/touch.hpp"

// The handles by which code holds widgets. What is called on a widget that has died does nothing.

class Widget : public Bound {
  public:
    Widget() = default;
    Widget(Part *owner, const char *path) : Bound(owner, path) {}
    Widget(Object *o) : on(o) {}
    Object *object() const { return on.get(); }
    Object *operator->() const { return on.get(); }
    explicit operator bool() const { return bool(on); }
    void set_active(bool) const;
    void set_drawn(bool) const; // its own look only
    void set_alpha(float) const;
    float alpha() const;
    void set_color(const Color &) const; // keeps alpha
    void bind(Part &owner, Object &root, const Attributes &, const std::string &where) override;

  protected:
    Weak<Object> on;
    bool optional = false;
    template <class L> L *look() const { return on ? dynamic_cast<L *>(on->look.get()) : nullptr; }
};
template <class W> class Maybe final : public W {
  public:
    template <class C, class... A> Maybe(C *owner, const char *path, A... a) : W(owner, path, a...) {
        this->optional = true;
    }
};

class Sprite : public Widget {
  public:
    using Widget::Widget;
    void set_sprite(std::string_view name) const; // "" and unknown names draw nothing
    const std::string &sprite() const;
    void set_native_size() const;
    void set_fill(float share) const; // 0 to 1
    float fill() const;
};

class Label : public Widget {
  public:
    using Widget::Widget;
    void set_text(std::string_view) const;
    const std::string &text() const;
    Vec2 printed() const; // known right after the text is set
    void set_style(bool bold, bool italic) const;
};

class Picture : public Widget { // shows a texture: photos, downloads
  public:
    using Widget::Widget;
    void set_texture(TextureP, Rect part = {0, 0, 1, 1}) const; // null: nothing
    TextureP texture() const;
};

class Panel : public Widget {
  public:
    using Widget::Widget;
    void set_depth(int) const;
    int depth() const;
    void set_order(std::optional<int>) const;
    void set_clip(std::optional<Rect>) const;
};

// A sprite with looks for its states (NAME, NAME-over, NAME-down, NAME-off) that reacts to a tap.
class Button : public Widget {
  public:
    using Widget::Widget;
    template <class C, class B, class... P, class... A>
        requires std::derived_from<C, B>
    Button(C *owner, const char *path, void (B::*f)(P...), A... a) : Widget(owner, path), tap(owner, f, a...) {}
    void set_enabled(bool) const; // off: greyed and untouched
    bool enabled() const;
    void set_text(std::string_view) const;
    void set_icon(std::string_view sprite) const;
    void set_look(std::string_view sprite) const; // the normal state's name, from which the others follow
    void bind(Part &owner, Object &root, const Attributes &, const std::string &where) override;

  private:
    Reaction tap;
};

class Toggle : public Widget {
  public:
    using Widget::Widget;
    template <class C, class B, class... P, class... A>
        requires std::derived_from<C, B>
    Toggle(C *owner, const char *path, void (B::*f)(P...), A... a) : Widget(owner, path), change(owner, f, a...) {}
    bool value() const;
    void set_value(bool, bool notify = true) const;
    void bind(Part &owner, Object &root, const Attributes &, const std::string &where) override;

  private:
    Reaction change;
};

// ---- what the handles work on

enum class FillFrom : uint8_t { left, right, bottom, top, round }; // round: a pie, from the top, clockwise

class SpriteLook final : public Look {
  public:
    std::string name;
    const SpriteInfo *info = nullptr;
    float fill = 1;
    FillFrom from = FillFrom::left;
    bool flip = false; // left and right
    bool add = false;  // light instead of paint
    float thick = 1;   // the scale at which nine slices keep their margins
    bool off = false;  // darker: on a button that can't be pressed
    void set(std::string_view name);
    void draw(Object &, Painter &) override;
    void draw(Painter &, const Rect &, const Color &) const;

  private:
    Blend blend() const { return add ? Blend::add : Blend::normal; }
    void draw_pie(Painter &, const Rect &, const Color &) const;
    void draw_feathered(Painter &, const Rect &, const Color &) const;
    void draw_slices(Painter &, const Rect &, const Color &) const;
};

// A text's layout, made anew only when something about it has changed.
class LaidText {
  public:
    const TextLayout &lay(std::string_view text, const TextStyle &);
    const TextLayout &last() const { return laid; }

  private:
    TextLayout laid;
    TextStyle style;
    std::string text;
    float pixels = 0;
    int generation = -1;
};

class LabelLook final : public Look {
  public:
    std::string text;
    TextStyle style;     // width and height 0: as large as the text
    float middle = .5f;  // where the lines stand in a higher rectangle: 0 at its foot, 1 at its head
    float shadow = .55f; // of black, two below; 0 for dark text on light ground
    bool wrap = true;
    bool free = false; // the object takes the size of the text
    bool off = false;  // on a button that can't be pressed
    const TextLayout &layout(Object &);
    void draw(Object &, Painter &) override;

  private:
    LaidText laid;
};

class PictureLook final : public Look {
  public:
    TextureP texture;
    Rect part{0, 0, 1, 1};
    bool disc = false; // cut to a circle
    void draw(Object &, Painter &) override;
};

class ButtonState final : public Component {
  public:
    std::string base, sound;
    bool enabled = true, over = false, down = false;
    bool enter = false; // that key presses it, too
    void set_base(std::string_view);
    void refresh();
    void created() override;
    void disabled() override;

  private:
    void OnOver();
    void OnOut();
    void OnPress();
    void OnRelease();
    void OnTap();
};

class ToggleState final : public Component {
  public:
    bool value = false;
    std::string on_sprite, off_sprite, sound;
    std::vector<Reaction> changes;
    void set(bool, bool notify);
    void created() override;

  private:
    void OnTap();
};
