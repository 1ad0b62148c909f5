#pragma once
#include "engine/widgets/widgets.hpp"

// Text with a sprite for every character, named PREFIX + character: amounts that look like the game's art.
//
//   <digits name="won" sprites="win-" text="+1,234K" align="middle" place="40 100 300 56"/>
//
// It is as high as its rectangle and gets smaller when it is too long for it. Without a size it has that of its sprites
// and goes from its place to the right, to both sides or to the left, as align says.
class Digits : public Widget {
  public:
    using Widget::Widget;
    void set_text(std::string_view) const; // a character without a sprite is left out
    const std::string &text() const;
    void set_sprites(std::string_view prefix) const;
    void set_align(float) const; // 0 left, .5 middle, 1 right
    Rect printed() const;        // in the object's coordinates
};

class DigitsLook final : public Look {
  public:
    std::string prefix, text;
    float align = 0;
    float gap = -7;            // between two characters; they are drawn with room around them
    std::vector<float> alphas; // of single characters, from the last one backwards
    Vec2 sign_shift;           // takes a leading + or - out of the row
    void refresh();
    Rect printed(const Object &) const;
    void draw(Object &, Painter &) override;

  private:
    std::vector<const SpriteInfo *> sprites;
    float scale(const Object &) const;
    float width() const;
};
