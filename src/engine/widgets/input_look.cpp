/*
 * Draws the text of an input field and translates between points on the canvas and places in the
 * text. draw lays the text out first, and the other methods read that last layout, so their
 * answers hold for the text as last laid. Layout coordinates run down from the top of the text
 * while the canvas runs upwards, so each conversion flips y at the upper edge of the window.
 * scroll is measured in layout coordinates; draw moves it after the caret and resets it when
 * nobody is writing.
 */
#include "engine/basics/utf.hpp"
#include "engine/scene/stage.hpp"
#include "engine/widgets/input.hpp"
#include <SDL.h>

// Where the text stands: one line in the middle, or all the room there is.
Rect InputLook::window(const Object &o) const {
    const Rect r = o.rect();
    const float h = wrap ? r.h - 2 * edge : laid.last().line_height;
    // Width and height stay at least 1, even if the margins are wider than the field.
    return {r.x + left, r.y + (r.h - h) / 2, std::max(1.f, r.w - left - right), std::max(1.f, h)};
}

Vec2 InputLook::caret(size_t at) const {
    const auto &all = laid.last().carets;
    // An index past the end gives the last caret, so callers may pass the number of carets.
    return all.empty() ? Vec2{} : all[std::min(at, all.size() - 1)];
}

size_t InputLook::index_at(const Object &o, Vec2 on_canvas) const {
    const TextLayout &l = laid.last();
    const Rect w = window(o);
    const Vec2 p = o.to_canvas().inverse()(on_canvas);
    // With the top of the window at 300, a point at 290 and a scroll of 40, y in the text is 50.
    const Vec2 in{p.x - w.x + scroll.x, w.y + w.h - p.y + scroll.y};
    return nearest(in.x,
                   wrap ? std::floor(std::clamp(in.y / l.line_height, 0.f, float(l.lines - 1))) * l.line_height : 0);
}

size_t InputLook::index_beside(size_t at, int lines) const {
    const TextLayout &l = laid.last();
    const Vec2 c = caret(at);
    const float y = c.y + float(lines) * l.line_height;
    // A step above the first line goes to the beginning, one below the last to the end. With three
    // lines of 20 the limit is 50: the line at 40 passes, 60 does not.
    return y<-1 ? 0 : y>(float(l.lines) - .5f) * l.line_height ? l.carets.size() : nearest(c.x, y);
}

size_t InputLook::nearest(float x, float y) const {
    const auto &all = laid.last().carets;
    // The number of carets stands for none found yet, and is returned if no caret has this y.
    size_t best = all.size();
    for (size_t i = 0; i < all.size(); i++)
        if (std::abs(all[i].y - y) < 1 && (best == all.size() || std::abs(all[i].x - x) < std::abs(all[best].x - x)))
            best = i;
    return best;
}

void InputLook::print(Painter &p, const TextLayout &l, const Rect &w, const Color &color) const {
    const float room = wrap ? 0 : w.h; // letters may be higher than their line
    const Rect seen{scroll.x, scroll.y - room, w.w, w.h + 2 * room};
    for (const Glyph &g : l.glyphs)
        if (const Rect c = g.box.cut(seen); !c.empty()) {
            // A cut glyph takes the same share of its texture: a box from 10 to 20 cut at 14
            // begins at .4 between u0 and u1.
            auto u = [&](float x) { return lerp(g.u0, g.u1, (x - g.box.x) / g.box.w); };
            auto v = [&](float y) { return lerp(g.v0, g.v1, (y - g.box.y) / g.box.h); };
            p.quad(stage().fonts->texture(), {w.x + c.x - scroll.x, w.y + w.h + scroll.y - c.y - c.h, c.w, c.h}, u(c.x),
                   v(c.y), u(c.x + c.w), v(c.y + c.h), color);
        }
}

void InputLook::bar(Painter &p, const Rect &w, Rect r, const Color &color) const {
    r = r.cut({scroll.x, scroll.y, w.w, w.h});
    if (const SpriteInfo *white = stage().atlases->find("white"); white && !r.empty()) {
        // Both corners get the middle of the sprite, so the bar has one even color.
        const float u = (white->u0 + white->u1) / 2, v = (white->v0 + white->v1) / 2;
        p.quad(*white->page->texture(), {w.x + r.x - scroll.x, w.y + w.h + scroll.y - r.y - r.h, r.w, r.h}, u, v, u, v,
               color);
    }
}

// Bars behind or below a part of the text, line by line.
void InputLook::mark(Painter &p, const Rect &w, size_t from, size_t to, float top, float height,
                     const Color &color) const {
    for (size_t i = from; i < to;) {
        const Vec2 begin = caret(i);
        float end = begin.x;
        // The caret after the last letter of a line may stand on the next one, so it only widens
        // the bar if its y is the same.
        for (; i < to && caret(i).y == begin.y; i++)
            end = std::max(end, caret(i + 1).y == begin.y ? caret(i + 1).x : end);
        bar(p, w, {begin.x, begin.y + top, end - begin.x, height}, color);
    }
}

void InputLook::draw(Object &o, Painter &p) {
    if (!o.touch->enabled)
        p.alpha *= .5f;
    const Color ink{o.color.r, o.color.g, o.color.b, 1};
    ground.draw(p, o.rect(), {});
    const InputState *s = o.get<InputState>();
    const bool writing = InputState::Focused == s;
    if (wrap)
        style.width = window(o).w;

    const std::string *text = &s->text();
    if (s->secret) {
        constexpr std::string_view dot = "•";
        if (shown.size() != s->units.size() * dot.size()) {
            shown.clear();
            for (size_t i = 0; i < s->units.size(); i++)
                shown += dot;
        }
        text = &shown;
    } else if (!composed.empty()) {
        shown = s->part(0, s->caret) + composed + s->part(s->caret, s->units.size());
        text = &shown;
    }
    const TextLayout &l = laid.lay(*text, style);
    // Only now, since the height of a single line comes from the layout just made.
    Rect w = window(o);
    const Vec2 corner = p.on_pixel({w.x, w.y + w.h});
    w = {corner.x, corner.y - w.h, w.w, w.h};
    if (text->empty())
        print(p, laid_hint.lay(s->hint, style), w, ink.faded(.45f));
    if (!writing) {
        scroll = {};
        print(p, l, w, ink);
        return;
    }

    const size_t behind = s->caret + text_length(composed);
    const Vec2 c = caret(behind);
    const float thick = 2;
    // The inner clamp moves just far enough to show the caret, the outer one stays within the
    // text. In a window of 200, a caret at 350 behind a text as long moves scroll from 0 to 152.
    scroll.x = std::clamp(std::clamp(scroll.x, c.x + thick - w.w, c.x), 0.f, std::max(0.f, l.size.x + thick - w.w));
    scroll.y = std::clamp(std::clamp(scroll.y, c.y + l.line_height - w.h, c.y), 0.f, std::max(0.f, l.size.y - w.h));
    // The selection lies behind the letters, so it is drawn before them.
    mark(p, w, s->from(), s->to(), 0, l.line_height, Color::hex(0x3F6FD8));
    print(p, l, w, ink);
    mark(p, w, s->caret, behind, l.line_height - 3, thick, ink);
    if (std::fmod(stage().now - s->touched, 1.) < .6)
        bar(p, w, {c.x, c.y + l.line_height * .1f, thick, l.line_height * .8f}, ink);
    if (const Vec2 at = stage().to_window(p.at({w.x + c.x - scroll.x, w.y + w.h + scroll.y - c.y})); !(at == told)) {
        told = at; // the system shows its own choices of letters there
        const SDL_Rect place{int(at.x), int(at.y), 2, int(l.line_height * stage().pixels())};
        SDL_SetTextInputRect(&place);
    }
}
