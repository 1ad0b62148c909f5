/*
 * Works out where an object's look leaves something visible, down to the opacity at one point.
 * opacity_at first asks extent_of for the box, then turns the place into shares of it. Sprites are
 * looked up in a grid that is sampled once and kept, pictures are decided by geometry, labels and
 * digits by the boxes from letters_of. Sampling draws into the stage's own window, so a first
 * query for a sprite has a side effect on what that window holds.
 */
#include "peer/tables/ink.hpp"
#include "engine/scene/stage.hpp"
#include "engine/widgets/digits.hpp"
#include <map>

namespace peer {
namespace {

template <class L> L *look_of(const Object &object) { return dynamic_cast<L *>(object.look.get()); }

// A sprite's opacity on a coarse grid. It is learnt by drawing the sprite in black over the whole of a white window.
class Shape {
  public:
    Shape(SpriteLook sprite, Vec2 size) {
        Window &window = *stage().window;
        const Affine unmoved;
        Painter painter(window, unmoved, 1);
        // A partly filled sprite is sampled whole: the cache key leaves the fill out, so the shape
        // must not depend on it. The sprite is a copy, so the object keeps its own fill.
        sprite.fill = 1;
        window.begin(size, Color{});
        sprite.draw(painter, {-size.x / 2, -size.y / 2, size.x, size.y}, Color::hex(0));
        window.end();
        const Image seen = window.read();
        for (int row = 0; row < cells; ++row)
            for (int column = 0; column < cells; ++column) {
                // The middle of a cell is read, not its edge: in an image 960 wide, column 0 reads
                // x = 960 / 192 = 5 and column 95 reads 191 * 960 / 192 = 955.
                const int x = (2 * column + 1) * seen.w / (2 * cells), y = (2 * row + 1) * seen.h / (2 * cells);
                ground[cells - 1 - row][column] = seen.rgba[size_t(y * seen.w + x) * 4];
            }
        // The sampling has overwritten the window's contents, so the scene is drawn again.
        if (!stage().unseen)
            stage().draw();
    }

    // White that is untouched (255) gives 0, full black (0) gives 1, and a reading of 51 gives
    // 0.8.
    float opacity(Vec2 share) const { return 1 - float(ground[cell(share.y)][cell(share.x)]) / 255; }

  private:
    static constexpr int cells = 96;
    uint8_t ground[cells][cells]; // how much of it shows, from below left

    // A share of exactly 1 would give cell 96, one past the end; the clamp makes it 95.
    static int cell(float share) { return std::clamp(int(share * cells), 0, cells - 1); }
};

const Shape &shape_of(const SpriteLook &sprite, Vec2 size) {
    constexpr float alike = 16; // nine slices whose sizes differ by less share a shape
    static std::map<std::tuple<const SpriteInfo *, bool, int, int>, Shape> known;
    const Vec2 kind = sprite.info->sliced() ? size / alike : Vec2{};
    // try_emplace builds a Shape, and so draws, only when the key is new. A sliced sprite of 100
    // by 40 has the key 6, 2 and shares it with one of 110 by 47; one that isn't sliced has 0, 0
    // at any size, since its shape merely scales.
    return known.try_emplace({sprite.info, sprite.flip, int(kind.x), int(kind.y)}, sprite, size).first->second;
}

// The upper left corner of what a label prints.
Vec2 origin_of(Object &object, LabelLook &label) {
    const Vec2 printed = label.layout(object).size;
    const Rect all = object.rect();
    const float indent = label.free || label.style.width > 0 ? 0 : (all.w - printed.x) * label.style.align;
    // Y grows upwards. With a height of 50, a print of 30 and middle .5, the top lies at 50 - 20 *
    // .5 = 40 above the lower edge.
    return {all.x + indent, all.y + all.h - (all.h - printed.y) * (1 - label.middle)};
}

} // namespace

std::vector<Rect> letters_of(Object &object) {
    std::vector<Rect> letters;
    if (auto *label = look_of<LabelLook>(object)) {
        const Vec2 origin = origin_of(object, *label);
        // Glyph boxes are measured downwards from the origin, so both their y and their height are
        // subtracted to reach the lower edge.
        for (const Glyph &glyph : label->layout(object).glyphs)
            letters.push_back({origin.x + glyph.box.x, origin.y - glyph.box.y - glyph.box.h, glyph.box.w, glyph.box.h});
    } else if (const auto *digits = look_of<DigitsLook>(object)) {
        constexpr float rim = .18f; // of their height is empty, above and below
        const Rect all = digits->printed(object);
        const float count = float(digits->text.size());
        for (float i = 0; i < count; ++i)
            letters.push_back({all.x + all.w * i / count, all.y + all.h * rim, all.w / count, all.h * (1 - 2 * rim)});
    }
    return letters;
}

Rect extent_of(Object &object) {
    if (const auto *sprite = look_of<SpriteLook>(object))
        return sprite->info && !sprite->add && sprite->fill > 0 ? object.rect() : Rect{};
    if (const auto *picture = look_of<PictureLook>(object))
        return picture->texture ? object.rect() : Rect{};
    if (const auto *digits = look_of<DigitsLook>(object))
        return digits->printed(object);
    auto *label = look_of<LabelLook>(object);
    return label && label->layout(object).lines > 0 ? object.rect() : Rect{};
}

float opacity_at(Object &object, Vec2 place) {
    const Rect all = extent_of(object);
    if (!all.contains(place))
        return 0;
    const Vec2 share{(place.x - all.x) / all.w, (place.y - all.y) / all.h};
    // shape_of reads through the sprite's info; extent_of has already turned away a sprite that
    // has none.
    if (const auto *sprite = look_of<SpriteLook>(object))
        return shape_of(*sprite, object.size).opacity(share);
    // Measured in shares, the disc becomes an ellipse when the box isn't square. The share (.1,
    // .1) is .57 from the middle and so lies outside.
    if (const auto *picture = look_of<PictureLook>(object))
        return !picture->disc || (share - Vec2{.5f, .5f}).length() < .5f;
    return std::ranges::any_of(letters_of(object), [place](const Rect &letter) { return letter.contains(place); });
}

} // namespace peer
