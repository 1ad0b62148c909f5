/*
 * Holds the basic widgets: handles through which a program changes objects, the looks that draw
 * them, and the states of buttons and toggles. A handle keeps a pointer to its object, which may
 * be null, and reaches from there to the look, the panel or the component it needs. The looks read
 * the object's rectangle and color whenever they draw, so a change needs no further call.
 * ButtonState and ToggleState listen to touches and show their state by choosing a sprite.
 */
#include "engine/widgets/widgets.hpp"
#include "engine/device/sound.hpp"
#include "engine/draw/text_colors.hpp"
#include "engine/scene/stage.hpp"

void Widget::bind(Part &, Object &root, const Attributes &, const std::string &where) {
    // An optional widget may stay without an object, which is why the methods below check on.
    on = optional ? seek(root) : &need(root, where);
}
void Widget::set_active(bool active) const {
    if (on)
        on->set_active(active);
}
void Widget::set_drawn(bool drawn) const {
    if (on)
        on->drawn = drawn;
}
void Widget::set_alpha(float a) const {
    if (on)
        on->color.a = a;
}
float Widget::alpha() const { return on ? on->color.a : 0; }
void Widget::set_color(const Color &c) const {
    // Keeps the alpha, which set_alpha alone changes.
    if (on)
        on->color = {c.r, c.g, c.b, on->color.a};
}

// ---- sprite

void SpriteLook::set(std::string_view to) {
    // A name that was not found is looked up again, since the atlases may have come or changed in
    // the meantime.
    if (to == name && (info || name.empty()))
        return;
    name = to;
    info = stage().atlases ? stage().atlases->find(to) : nullptr;
}

void SpriteLook::draw(Object &o, Painter &p) {
    draw(p, o.rect(), Color{o.color.r, o.color.g, o.color.b, 1} * (off ? Color{.55f, .55f, .6f, 1} : Color{}));
}

void SpriteLook::draw(Painter &p, const Rect &r, const Color &c) const {
    if (!info || fill <= 0)
        return;
    // The order matters: a round filling is drawn as a pie even if the sprite has slices, and a
    // full one goes on to the cases below.
    if (from == FillFrom::round && fill < 1)
        return draw_pie(p, r, c);
    if (info->sliced())
        return draw_slices(p, r, c);
    // b and c are 0 as long as the object stands straight; then its borders need no smoothing.
    if (info->hard_edged && fill >= 1 && (p.at.b != 0 || p.at.c != 0))
        return draw_feathered(p, r, c);
    // The shares of the rectangle to be drawn: a fill of .25 from the right goes from .75 to 1,
    // from the left from 0 to .25. The texture is cut by the same shares, so the picture is not
    // squeezed.
    const float f = std::min(fill, 1.f), x0 = from == FillFrom::right ? 1 - f : 0,
                y0 = from == FillFrom::top ? 1 - f : 0;
    const float x1 = from == FillFrom::left ? f : 1, y1 = from == FillFrom::bottom ? f : 1;
    auto u = [&](float x) { return lerp(info->u0, info->u1, flip ? 1 - x : x); };
    // y runs upwards and v downwards, so y 0 belongs to v1.
    auto v = [&](float y) { return lerp(info->v1, info->v0, y); };
    p.quad(*info->page->texture(), {r.x + r.w * x0, r.y + r.h * y0, r.w * (x1 - x0), r.h * (y1 - y0)}, u(x0), v(y1),
           u(x1), v(y0), c, blend());
}

// A point of a sprite that fills a rectangle: 0 0 is its middle, 1 1 its upper right corner.
static Vertex vertex_at(const SpriteLook &look, const Painter &p, const Rect &r, Vec2 point, uint32_t color) {
    const SpriteInfo &info = *look.info;
    return {p.at(r.center() + Vec2{r.w / 2, r.h / 2} * point),
            lerp(info.u0, info.u1, ((look.flip ? -point.x : point.x) + 1) / 2),
            lerp(info.v1, info.v0, (point.y + 1) / 2), color};
}

// The part of the rectangle that a hand has not passed yet, from the top clockwise.
void SpriteLook::draw_pie(Painter &p, const Rect &r, const Color &c) const {
    auto edge = [](float turn) { // where the hand meets the border
        const float a = turn * 2 * std::numbers::pi_v<float>, s = std::sin(a), k = std::cos(a);
        // Dividing by the longer side moves the point from the circle out to the square: a turn of
        // 0 gives 0 1, the top, and .125 gives the corner 1 1.
        return Vec2{s, k} / std::max(std::abs(s), std::abs(k));
    };
    // These corners go straight to the window, so alpha and the transform are applied here.
    const uint32_t color = packed(c.faded(p.alpha));
    auto corner = [&](Vec2 e) { return vertex_at(*this, p, r, e, color); };
    const Vertex middle = corner({});
    for (float a = 1 - fill; a < 1;) { // pieces end at the corners of the rectangle
        // Corners lie at .125, .375, .625 and .875: from .5 the piece ends at .625. The small
        // addition pushes an a that already stands on a corner to the next one; otherwise rounding
        // could leave b at a and the loop would not end.
        const float b = std::min(1.f, std::floor((a + .125f) * 4 + 1 + 1e-4f) / 4 - .125f);
        // The third point lies on the same side as its neighbors, so the piece is really a
        // triangle; it is there because a quad takes four.
        p.window.quad(*info->page->texture(), {middle, corner(edge(a)), corner(edge((a + b) / 2)), corner(edge(b))},
                      blend());
        a = b;
    }
}

// The slanted border of a quad has steps. So it is drawn half a pixel smaller, inside a frame that fades within a pixel.
void SpriteLook::draw_feathered(Painter &p, const Rect &r, const Color &c) const {
    // The length of both sides on the screen, after turning and scaling.
    const Vec2 pixels = Vec2{r.w * std::hypot(p.at.a, p.at.b), r.h * std::hypot(p.at.c, p.at.d)} * stage().pixels();
    // Too thin for a border within it; this also keeps 0 out of the divisions below.
    if (std::min(pixels.x, pixels.y) < 1)
        return;
    // A side reaches from -1 to 1, so half a pixel of 100 is .01.
    const Vec2 half_pixel{1 / pixels.x, 1 / pixels.y}; // where the borders are at -1 and 1
    constexpr Vec2 corners[]{{-1, 1}, {1, 1}, {1, -1}, {-1, -1}};
    const uint32_t color = packed(c.faded(p.alpha));
    Vertex inner[4], outer[4];
    for (int i = 0; i < 4; i++) {
        inner[i] = vertex_at(*this, p, r, corners[i] - corners[i] * half_pixel, color);
        outer[i] = vertex_at(*this, p, r, corners[i] + corners[i] * half_pixel, 0);
        // The outer corners repeat the texture of the inner ones, or the frame would read beyond
        // the sprite's place on its page.
        outer[i].u = inner[i].u;
        outer[i].v = inner[i].v;
    }
    const Texture &page = *info->page->texture();
    p.window.quad(page, inner, blend());
    for (int i = 0; i < 4; i++)
        p.window.quad(page, {outer[i], outer[(i + 1) % 4], inner[(i + 1) % 4], inner[i]}, blend());
}

// Nine of them. A filling keeps its round ends, so it is drawn smaller, not cut.
void SpriteLook::draw_slices(Painter &p, const Rect &r, const Color &c) const {
    const float wide = info->left + info->right, high = info->top + info->bottom;
    // The borders shrink if they do not fit: ends of 40 together in a width of 30 give .75. One
    // factor for both directions keeps the corners in shape.
    const float shrink = std::min({thick, r.w / wide, r.h / high}), f = std::min(fill, 1.f);
    const bool upright = from == FillFrom::bottom || from == FillFrom::top;
    // Not shorter than both ends together: 5% of 200 would be 10, but with two ends of 12 it is
    // drawn 24 wide.
    const float w = upright ? r.w : std::max(r.w * f, wide * shrink),
                h = upright ? std::max(r.h * f, high * shrink) : r.h;
    const float x = from == FillFrom::right ? r.x + r.w - w : r.x, y = from == FillFrom::top ? r.y + r.h - h : r.y;
    // Mirrored, u runs backwards and su is negative, so the lines below serve both cases once left
    // and right have changed places.
    const float u0 = flip ? info->u1 : info->u0, u1 = flip ? info->u0 : info->u1;
    const float su = (u1 - u0) / info->size.x, sv = (info->v1 - info->v0) / info->size.y;
    const float l = flip ? info->right : info->left, ri = flip ? info->left : info->right;
    const float xs[]{x, x + l * shrink, x + w - ri * shrink, x + w}, us[]{u0, u0 + l * su, u1 - ri * su, u1};
    // From the top down, in the order of vs.
    const float ys[]{y + h, y + h - info->top * shrink, y + info->bottom * shrink, y};
    const float vs[]{info->v0, info->v0 + info->top * sv, info->v1 - info->bottom * sv, info->v1};
    // Pieces without width or height are left out, such as the middle when only the ends have
    // room.
    for (int i = 0; i < 3; i++)
        for (int j = 0; j < 3; j++)
            if (xs[j + 1] > xs[j] && ys[i] > ys[i + 1])
                p.quad(*info->page->texture(), {xs[j], ys[i + 1], xs[j + 1] - xs[j], ys[i] - ys[i + 1]}, us[j], vs[i],
                       us[j + 1], vs[i + 1], c, blend());
}

void Sprite::set_sprite(std::string_view name) const {
    if (auto *s = look<SpriteLook>())
        s->set(name);
}
const std::string &Sprite::sprite() const {
    // The result is a reference, so the empty answer has to outlive the call.
    static const std::string none;
    auto *s = look<SpriteLook>();
    return s ? s->name : none;
}
void Sprite::set_native_size() const {
    if (auto *s = look<SpriteLook>(); s && s->info)
        on->size = s->info->size;
}
void Sprite::set_fill(float share) const {
    if (auto *s = look<SpriteLook>())
        s->fill = std::clamp(share, 0.f, 1.f);
}
float Sprite::fill() const {
    auto *s = look<SpriteLook>();
    return s ? s->fill : 0;
}

// ---- label

const TextLayout &LaidText::lay(std::string_view t, const TextStyle &s) {
    Fonts *fonts = stage().fonts.get();
    const float p = stage().pixels() * stage().scene().scale.x;
    // Lays the text anew only if the text, its style, the scale or the generation of the fonts has
    // changed. Without fonts the last layout stays.
    if (fonts && (generation != fonts->generation() || pixels != p || !(style == s) || text != t)) {
        laid = fonts->layout(t, s, p);
        generation = fonts->generation();
        pixels = p;
        style = s;
        text = t;
    }
    return laid;
}

const TextLayout &LabelLook::layout(Object &o) {
    // A width is given only where something depends on it; 0 leaves the lines as long as they are.
    // draw looks at it too, to know whether it has to align the text itself.
    style.width = !free && (wrap || style.shrink || style.max_lines) ? o.size.x : 0;
    style.height = !free && style.shrink ? o.size.y : 0;
    const TextLayout &l = laid.lay(text, style);
    // A free label takes the size of its text, but keeps its old one if there are no lines.
    if (free && l.lines)
        o.size = l.size;
    return l;
}

void LabelLook::draw(Object &o, Painter &p) {
    const TextLayout &l = layout(o);
    if (l.glyphs.empty())
        return;
    const Rect r = o.rect();
    // Without a width the spare room is shared out here: a text of 80 in 200 with align .5 begins
    // at 60. In height, middle 1 puts it at the top and 0 at the bottom.
    const auto [x, top] = p.on_pixel({free ? r.x : r.x + (style.width ? 0 : (r.w - l.size.x) * style.align),
                                      r.y + r.h - (r.h - l.size.y) * (1 - middle)});
    const Texture &letters = stage().fonts->texture();
    auto print = [&](Vec2 off, auto color) {
        for (const Glyph &g : l.glyphs)
            p.quad(letters, {x + g.box.x + off.x, top - g.box.y - g.box.h + off.y, g.box.w, g.box.h}, g.u0, g.v0, g.u1,
                   g.v1, color(g));
    };
    // Printed first, so that it lies below the letters.
    if (shadow > 0 && !off)
        print({0, -2}, [&](const Glyph &) { return Color{0, 0, 0, shadow}; });
    const Color own = off ? text_color::off : Color{o.color.r, o.color.g, o.color.b, 1};
    // Letters with a color of their own keep it, even when the label is off.
    print({}, [&](const Glyph &g) { return g.coded ? g.color : own; });
}

void Label::set_text(std::string_view text) const {
    if (auto *l = look<LabelLook>(); l && l->text != text) {
        l->text = text;
        // Laid out at once, so that the object has its new size before it is next drawn.
        if (l->free)
            l->layout(*on);
    }
}
const std::string &Label::text() const {
    static const std::string none;
    auto *l = look<LabelLook>();
    return l ? l->text : none;
}
Vec2 Label::printed() const {
    auto *l = look<LabelLook>();
    return l ? l->layout(*on).size : Vec2{};
}
void Label::set_style(bool bold, bool italic) const {
    if (auto *l = look<LabelLook>()) {
        // Nothing is laid out here; the next layout sees that the style differs.
        l->style.bold = bold;
        l->style.italic = italic;
    }
}

// ---- picture

void PictureLook::draw(Object &o, Painter &p) {
    if (!texture)
        return;
    const Rect r = o.rect();
    const Color c{o.color.r, o.color.g, o.color.b, 1};
    if (!disc) {
        p.quad(*texture, r, part.x, part.y, part.x + part.w, part.y + part.h, c);
        return;
    }
    constexpr int sides = 48;
    static const auto rim = [] {
        // One point more than there are sides: the last repeats the first and closes the circle,
        // so i + 2 stays within the array.
        std::array<Vec2, sides + 1> all;
        for (int i = 0; i <= sides; i++) {
            float a = 2 * std::numbers::pi_v<float> * float(i) / sides;
            all[i] = {std::cos(a), std::sin(a)};
        }
        return all;
    }();
    const uint32_t color = packed(c.faded(p.alpha));
    auto corner = [&](Vec2 e) {
        return Vertex{p.at(r.center() + Vec2{r.w / 2, r.h / 2} * e), part.x + part.w * (e.x + 1) / 2,
                      part.y + part.h * (1 - e.y) / 2, color};
    };
    // Each quad covers two sides, from the middle over three points of the rim, so 24 make the
    // disc.
    for (int i = 0; i < sides; i += 2)
        p.window.quad(*texture, {corner({}), corner(rim[i]), corner(rim[i + 1]), corner(rim[i + 2])});
}

void Picture::set_texture(TextureP t, Rect part) const {
    if (auto *l = look<PictureLook>()) {
        l->texture = std::move(t);
        l->part = part;
    }
}
TextureP Picture::texture() const {
    auto *l = look<PictureLook>();
    return l ? l->texture : nullptr;
}

// ---- panel

static Panel_ &panel_of(Object &o) {
    // Made when something is first set; reading the depth makes none.
    if (!o.panel)
        o.panel = std::make_unique<Panel_>();
    return *o.panel;
}
void Panel::set_depth(int depth) const {
    if (on)
        panel_of(*on).depth = depth;
}
int Panel::depth() const { return on && on->panel ? on->panel->depth : 0; }
void Panel::set_order(std::optional<int> order) const {
    if (on)
        panel_of(*on).order = order;
}
void Panel::set_clip(std::optional<Rect> clip) const {
    if (on)
        panel_of(*on).clip = clip;
}

// ---- button

void ButtonState::created() {
    Object &o = *object();
    react(o, TouchEvent::over, {this, &ButtonState::OnOver});
    react(o, TouchEvent::out, {this, &ButtonState::OnOut});
    react(o, TouchEvent::press, {this, &ButtonState::OnPress});
    react(o, TouchEvent::release, {this, &ButtonState::OnRelease});
    react(o, TouchEvent::tap, {this, &ButtonState::OnTap});
    refresh();
}
void ButtonState::disabled() {
    // Comes back neither pressed nor under the pointer, whatever it was when it went.
    over = down = false;
    refresh();
}
void ButtonState::OnOver() {
    over = true;
    refresh();
}
void ButtonState::OnOut() {
    over = false;
    refresh();
}
void ButtonState::OnPress() {
    down = true;
    refresh();
}
void ButtonState::OnRelease() {
    down = false;
    refresh();
}
void ButtonState::OnTap() { click_sound(sound); }

void ButtonState::set_base(std::string_view name) {
    base = name;
    refresh();
}

// Works out the whole appearance from enabled, down, over and base. The handlers only change their
// flag and call this, so it does not matter in which order the events come.
void ButtonState::refresh() {
    Object *o = object();
    auto *look = o ? dynamic_cast<SpriteLook *>(o->look.get()) : nullptr;
    if (!look)
        return;
    if (o->touch)
        o->touch->enabled = enabled;
    const bool sunk = down && over; // it comes up when the finger has left it
    const char *state = !enabled ? "-off" : sunk ? "-down" : over ? "-over" : "";
    const auto *atlas = stage().atlases.get();
    // Without a sprite for the state the plain one is shown; *state is 0 when there is no ending
    // to add.
    const bool has = atlas && *state && atlas->has(base + state);
    look->set(has ? base + state : base);
    // Grey only if there is no sprite for being off.
    look->off = !enabled && !has;
    for (const char *name : {"label", "icon"}) // they sink with the cap
        if (Object *c = o->find(name)) {
            // Set each time, so that they come up again as well.
            c->motion.move.y = sunk && enabled ? -4 : 0;
            if (auto *words = dynamic_cast<LabelLook *>(c->look.get()))
                words->off = !enabled;
            else
                c->motion.alpha = enabled ? 1 : .5f;
        }
}

void Button::bind(Part &owner, Object &root, const Attributes &given, const std::string &where) {
    Widget::bind(owner, root, given, where);
    if (on && tap)
        react(*on, TouchEvent::tap, tap);
}
void Button::set_enabled(bool enabled) const {
    // A button with a state changes its touch through refresh; any other object is switched
    // directly.
    if (auto *s = on ? on->get<ButtonState>() : nullptr) {
        s->enabled = enabled;
        s->refresh();
    } else if (on)
        touchable(*on).enabled = enabled;
}
bool Button::enabled() const {
    auto *s = on ? on->get<ButtonState>() : nullptr;
    // Without a state, an object that cannot be touched counts as not enabled.
    return s ? s->enabled : on && on->touch && on->touch->enabled;
}
void Button::set_text(std::string_view text) const {
    if (on)
        Label(on->find("label")).set_text(text);
}
void Button::set_icon(std::string_view sprite) const {
    if (on)
        Sprite(on->find("icon")).set_sprite(sprite);
}
void Button::set_look(std::string_view sprite) const {
    if (auto *s = on ? on->get<ButtonState>() : nullptr)
        s->set_base(sprite);
}

// ---- toggle

void ToggleState::created() { react(*object(), TouchEvent::tap, {this, &ToggleState::OnTap}); }
void ToggleState::OnTap() {
    set(!value, true);
    click_sound(sound);
}
void ToggleState::set(bool to, bool notify) {
    const bool changed = std::exchange(value, to) != to;
    // Also when the value stays the same, so set can be used to show the sprite for the first
    // time.
    Sprite(object()).set_sprite(value ? on_sprite : off_sprite);
    // Runs over a copy, so a reaction may add another one to changes.
    if (changed && notify)
        for (auto called = changes; auto &c : called)
            c();
}

void Toggle::bind(Part &owner, Object &root, const Attributes &given, const std::string &where) {
    Widget::bind(owner, root, given, where);
    // Added to the list, not put in place of others: several handles may listen to one toggle.
    if (auto *s = on && change ? on->get<ToggleState>() : nullptr)
        s->changes.push_back(change);
}
bool Toggle::value() const {
    auto *s = on ? on->get<ToggleState>() : nullptr;
    return s && s->value;
}
void Toggle::set_value(bool value, bool notify) const {
    if (auto *s = on ? on->get<ToggleState>() : nullptr)
        s->set(value, notify);
}
