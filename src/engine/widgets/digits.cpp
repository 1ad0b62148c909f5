/*
 * Draws a text as a row of sprites. refresh() looks up the sprites for prefix and text, and must
 * run after either changes; scale, place and colours are worked out anew from that list and the
 * object at each drawing. The handle's methods do nothing, or return something empty, when the
 * object has no such look.
 */
#include "engine/widgets/digits.hpp"
#include "engine/scene/layout.hpp"
#include "engine/scene/stage.hpp"

// The pointers are borrowed from the atlases. Without atlases the row stays empty.
void DigitsLook::refresh() {
    sprites.clear();
    if (const Atlases *atlases = stage().atlases.get())
        for (char c : text)
            if (const SpriteInfo *s = atlases->find(prefix + c))
                sprites.push_back(s);
}

float DigitsLook::width() const {
    // Starting at -gap leaves one gap fewer than sprites: two of 30 with a gap of -7 give 7 + 23 +
    // 23 = 53.
    float w = -gap;
    for (const SpriteInfo *s : sprites)
        w += s->size.x + gap;
    return w;
}

// The first sprite's height stands for the whole row. In an object of 300 by 56, sprites 80 high
// get 0.7; if the row is 600 wide, 300 / 600 = 0.5 wins. A width of 0 sets no bound.
float DigitsLook::scale(const Object &o) const {
    if (sprites.empty() || o.size.y <= 0)
        return 1;
    const float high = o.size.y / sprites[0]->size.y;
    return o.size.x > 0 ? std::min(high, o.size.x / width()) : high;
}

Rect DigitsLook::printed(const Object &o) const {
    if (sprites.empty())
        return {};
    const Rect r = o.rect();
    const float wide = width() * scale(o), high = sprites[0]->size.y * scale(o);
    // When the object has no width, r.w - wide is negative, so the row spreads around its place as
    // align says.
    return {r.x + (r.w - wide) * align, r.center().y - high / 2, wide, high};
}

void DigitsLook::draw(Object &o, Painter &p) {
    const float s = scale(o);
    Rect at = printed(o);
    Vec2 shift = text.starts_with('+') || text.starts_with('-') ? sign_shift : Vec2{};
    // Counts the sprites still to come, so alphas[0] belongs to the last one; those beyond the
    // list are opaque.
    size_t following = sprites.size();
    for (const SpriteInfo *i : sprites) {
        following--;
        at.w = i->size.x * s;
        const Color color{o.color.r, o.color.g, o.color.b, following < alphas.size() ? alphas[following] : 1};
        p.quad(*i->page->texture(), {at.x + shift.x, at.y + shift.y, at.w, at.h}, i->u0, i->v0, i->u1, i->v1, color);
        // Only the first sprite is shifted; at.x doesn't include the shift, so the rest of the row
        // stays put.
        shift = {};
        at.x += at.w + gap * s;
    }
}

// ---- the handle

void Digits::set_text(std::string_view text) const {
    if (auto *d = look<DigitsLook>(); d && d->text != text) {
        d->text = text;
        d->refresh();
    }
}
const std::string &Digits::text() const {
    static const std::string none;
    auto *d = look<DigitsLook>();
    return d ? d->text : none;
}
void Digits::set_sprites(std::string_view prefix) const {
    if (auto *d = look<DigitsLook>(); d && d->prefix != prefix) {
        d->prefix = prefix;
        d->refresh();
    }
}
void Digits::set_align(float align) const {
    if (auto *d = look<DigitsLook>())
        d->align = align;
}
Rect Digits::printed() const {
    auto *d = look<DigitsLook>();
    return d ? d->printed(*on) : Rect{};
}

static const ElementKind digits_kind("digits", [](Object &o, const Attributes &a) {
    auto look = std::make_unique<DigitsLook>();
    look->prefix = a.text("sprites");
    look->text = a.text("text");
    // The choices count 0, 1, 2; halved, they are the 0, .5 and 1 of align.
    look->align = float(a.choice("align", std::array{"left", "middle", "right"}, 0)) / 2;
    look->gap = a.number("gap", look->gap);
    look->refresh();
    o.look = std::move(look);
});
