/*
 * Finds the parts of the screen that a player needs and cannot read in this frame. Painting walks
 * the scene and lists what is visible, sorted from back to front. For each listed object
 * deciding_parts gives the rectangles that matter, in the object's own coordinates, and cover_of
 * samples each of them against everything drawn later. The paths and objects named beforehand only
 * steer this choice. They are kept as bare pointers, so a Sight must not be used after the scene's
 * objects have changed.
 */
#include "peer/tables/sight.hpp"
#include "games/common/seats/player.hpp"
#include "games/common/show/card.hpp"
#include "games/common/show/number.hpp"
#include "peer/tables/finger.hpp"
#include "peer/tables/ink.hpp"
#include "ui/popup_manager.hpp"
#include <span>

namespace peer {
namespace {

constexpr float opaque = .5f; // from here on a thing is seen, and covers
constexpr int grid = 4;       // a part is tried at so many places in each direction ...
constexpr int most_lost = 3;  // ... and may lose so many of them

// ---- the tree

void gather(const Object &from, std::string_view path, bool needed, std::vector<const Object *> &found) {
    const size_t star = path.find('*');
    const Object *start = from.find(path.substr(0, star));
    Finger::expect(start || !needed, fmt::format("there is no {}", path));
    if (start && star == path.npos)
        found.push_back(start);
    else if (start)
        for (const auto &child : start->children())
            gather(*child, path.substr(std::min(path.size(), star + 2)), false, found);
}

template <class F> bool itself_or_above(const Object &object, F is) {
    return is(object) || (object.parent() && itself_or_above(*object.parent(), is));
}

bool among(const std::vector<const Object *> &all, const Object &object) {
    return std::ranges::find(all, &object) != all.end();
}

bool within(const std::vector<const Object *> &all, const Object &object) {
    return itself_or_above(object, [&](const Object &above) { return among(all, above); });
}

std::string path_of(const Object &object) {
    const std::string name = object.name.empty() ? "?" : object.name;
    // Stops below the root, so the scene's own name doesn't appear in front of every path.
    return object.parent() && object.parent()->parent() ? path_of(*object.parent()) + "/" + name : name;
}

std::string described(const Object &object) {
    // The widgets want a pointer that isn't const, but here they are only asked for their
    // contents.
    Object *const shown = const_cast<Object *>(&object);
    return fmt::format("{} ({}{}{})", path_of(object), Sprite(shown).sprite(), Label(shown).text(),
                       Digits(shown).text());
}

// ---- what is drawn, from the back to the front

struct Drawn {
    struct Layer {
        // Compared in this sequence, so the order of the fields is the order of drawing: depth
        // counts only between objects of the same panel.
        int order = 0, panel_depth = 0, panel = 0, depth = 0;
        auto operator<=>(const Layer &) const = default;
    } layer;
    Object *object;
    float alpha;
    Affine to_canvas, to_own;
    Rect extent; // on the canvas
};

Rect around(const Affine &at, const Rect &own) {
    const Vec2 middle = at(own.center());
    // The size of the upright box around a turned rectangle. A quarter turn with a = d = 0 and b =
    // 1, c = -1 makes 196 by 142 out of 142 by 196.
    const Vec2 size{std::abs(at.a * own.w) + std::abs(at.c * own.h), std::abs(at.b * own.w) + std::abs(at.d * own.h)};
    return {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
}

struct Painting {
    std::vector<Drawn> all;
    int panels = 0;

    Painting() {
        add(stage().scene(), {}, 1, {}, {});
        // Must be stable: within an equal layer the order of the walk remains, parents before
        // their children and earlier siblings before later ones.
        std::ranges::stable_sort(all, {}, &Drawn::layer);
    }

    void add(Object &object, const Affine &above, float alpha, Drawn::Layer layer, std::optional<Rect> clip) {
        alpha *= object.color.a * object.motion.alpha;
        // A panel may set its own order or inherit one, while its depth adds to that of the panels
        // around it. The running number keeps the contents of two panels with equal order and
        // depth from mixing.
        if (const Panel_ *panel = object.panel.get())
            layer = {panel->order.value_or(layer.order), layer.panel_depth + panel->depth, ++panels};
        // The children are left out as well, since they are reached only from here and their alpha
        // builds on this one.
        if (!object.active() || alpha < opaque || layer.order < 0 || layer.panel_depth < 0)
            return;
        layer.depth = object.depth;
        const Affine at = above * object.local();
        if (object.panel && object.panel->clip)
            clip = around(at, *object.panel->clip);
        const Rect whole = around(at, extent_of(object));
        // An object that lies wholly outside the clip isn't listed, but its children are still
        // visited, as they may reach into it.
        if (const Rect extent = whole.cut(clip.value_or(whole)); object.drawn && !extent.empty())
            all.push_back({layer, &object, alpha, at, at.inverse(), extent});
        for (const auto &child : object.children())
            add(*child, at, alpha, layer, clip);
    }
};

// ---- what decides

// The numbers are those of the cards' drawings, from their upper left corner.
std::vector<Rect> rank_and_suit(const Object &face, std::string_view sprite) {
    static constexpr Vec2 drawing{142, 196};
    const auto from_corner = [all = face.rect()](float x, float y, float w, float h) {
        const Vec2 unit{all.w / drawing.x, all.h / drawing.y};
        // The drawing counts y downwards and the scene upwards. At full size, a part at y = 12
        // with height 40 begins 196 - 52 = 144 above the lower edge.
        return Rect{all.x + x * unit.x, all.y + all.h - (y + h) * unit.y, w * unit.x, h * unit.y};
    };
    // The back of a card tells nothing, so nothing on it can be hidden.
    if (sprite.ends_with(fmt::format("-{}", Card::back)))
        return {};
    if (sprite.starts_with("card-tight"))
        return {from_corner(8, 12, 28, 40), from_corner(8, 63, 28, 29)};
    if (sprite.starts_with("card-bold"))
        return {from_corner(32, 10, 60, 66), from_corner(30, 90, 64, 64)};
    return {from_corner(12, 12, 36, 42), from_corner(13, 69, 34, 34)};
}

// Squares over all but its rim, where it has paint.
std::vector<Rect> pieces_of(Object &picture) {
    constexpr float inner = .8f;
    constexpr int across = 3;
    const Vec2 size = picture.size * inner, corner = picture.rect().center() - size / 2;
    // The shorter side gets three squares and the longer one as many as fit. A picture of 100 by
    // 200 keeps 80 by 160 and yields 3 columns and 6 rows.
    const float side = std::min(size.x, size.y) / across;
    const int columns = int(std::lround(size.x / side)), rows = int(std::lround(size.y / side));
    const Vec2 step{size.x / float(columns), size.y / float(rows)};
    std::vector<Rect> pieces;
    for (int i = 0; i < columns * rows; ++i) {
        const Vec2 at = corner + step * Vec2{float(i % columns), float(i / columns)};
        // One sample in the middle speaks for the whole square, so transparent regions of a
        // picture don't count as parts.
        if (opacity_at(picture, at + step / 2) >= opaque)
            pieces.push_back({at.x, at.y, step.x, step.y});
    }
    return pieces;
}

bool is_face_of_card(const Object &object) { return object.name == "face" && object.find("../..")->get<Card>(); }

bool is_on_plate_of_turn(const Object &object) {
    const Object *seat = object.name == "money" ? object.find("../../../..") : nullptr;
    return seat && seat->get<::Player>() && seat->get<::Player>()->on_turn();
}

bool is_button_of_hud(const Object &object) {
    return object.get<ButtonState>() &&
           itself_or_above(object, [](const Object &above) { return above.name == "hud"; });
}

// ---- what covers

// One of those that hide a part, or null for the screen's edge; nothing if it can be read.
std::optional<const Object *> cover_of(const Drawn &thing, const Rect &part, const std::vector<const Drawn *> &over) {
    const Vec2 canvas = stage().canvas();
    const Rect screen{-canvas.x / 2, -canvas.y / 2, canvas.x, canvas.y};
    const Drawn *cover = nullptr;
    int lost = 0;
    for (int i = 0; i < grid * grid; ++i) {
        // The middles of the cells: .125, .375, .625 and .875 of the part in each direction.
        const Vec2 share = Vec2{float(i % grid) + .5f, float(i / grid) + .5f} / grid;
        const Vec2 place = thing.to_canvas(Vec2{part.x, part.y} + share * Vec2{part.w, part.h});
        const auto found = std::ranges::find_if(over, [place](const Drawn *other) {
            // The cheap test of the box comes before the look at the pixel. Alpha and paint
            // multiply: an object at .8 whose pixel has .5 comes to .4 and doesn't cover.
            return other->extent.contains(place) &&
                   other->alpha * opacity_at(*other->object, other->to_own(place)) >= opaque;
        });
        if (found != over.end() && !cover)
            cover = *found;
        // A place counts once, whether it is covered, off the screen or both. With 16 places and
        // three allowed, a part is hidden from a quarter of its places on.
        lost += found != over.end() || !screen.contains(place);
    }
    if (lost <= most_lost)
        return {};
    // A null here is still a value, and means the edge. Only the empty result above means that the
    // part can be read.
    return cover ? cover->object : nullptr;
}

} // namespace

std::string Sight::Hidden::words() const {
    return described(*thing) + (cover ? " lies under " + described(*cover) : " is beyond the screen's edge");
}

void Sight::add(std::string_view path) { gather(stage().scene(), path, true, texts); }

void Sight::add_picture(std::string_view path) { gather(stage().scene(), path, true, pictures); }

void Sight::ignore(std::string_view path) { gather(stage().scene(), path, true, ignored); }

void Sight::allow(std::string_view path) { gather(stage().scene(), path, true, allowed); }

bool Sight::text_decides(const Object &object) const {
    // The plate is recognised by the object itself, whereas texts, numbers and buttons pass their
    // importance on to everything below them.
    return is_on_plate_of_turn(object) || itself_or_above(object, [this](const Object &above) {
               return among(texts, above) || above.get<Number>() || is_button_of_hud(above);
           });
}

std::vector<Rect> Sight::deciding_parts(Object &object) const {
    // Comes first, so ignoring also wins over card faces and over whatever was added by name.
    if (within(ignored, object))
        return {};
    if (is_face_of_card(object))
        return rank_and_suit(object, Sprite(&object).sprite());
    // A picture must be the named object itself; what lies below it is not included.
    if (among(pictures, object) || (object.name == "icon" && text_decides(object)))
        return pieces_of(object);
    // Objects that have a sprite are left out here, so the background of a text doesn't count as
    // letters.
    return Sprite(&object).sprite().empty() && text_decides(object) ? letters_of(object) : std::vector<Rect>();
}

std::vector<Sight::Hidden> Sight::hidden() const {
    std::vector<Hidden> found;
    if (cPopupManager::get().high())
        return found;
    const std::vector<Drawn> all = Painting().all;
    for (auto thing = all.begin(); thing != all.end(); ++thing) {
        const std::vector<Rect> parts = deciding_parts(*thing->object);
        if (parts.empty())
            continue;
        std::vector<const Drawn *> over;
        // Only what comes later in the list is drawn on top. Neither the object itself nor what
        // lies behind it can be its cover, and those that don't touch it are dropped before the
        // sampling.
        for (const Drawn &other : std::span(thing + 1, all.end()))
            if (!other.extent.cut(thing->extent).empty() && !within(allowed, *other.object))
                over.push_back(&other);
        for (size_t part = 0; part < parts.size(); ++part)
            if (const auto cover = cover_of(*thing, parts[part], over))
                found.push_back({thing->object, *cover, int(part)});
    }
    return found;
}

} // namespace peer
