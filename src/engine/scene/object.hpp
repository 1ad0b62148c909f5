#pragma once
#include "engine/basics/geometry.hpp"
#include "engine/basics/weak.hpp"
#include <concepts>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Component;
class Look;
class Object;
struct ClassInfo;
struct Touch;

// Moves one side or all sides of an object with the rectangle of another one: its parent, if no target is named.
struct Anchor {
    struct Side {
        float share = 0; // 0 left or lower edge, 1 right or upper edge of the target
        float off = 0;
    };
    Weak<Object> target;
    std::optional<Side> left, right, bottom, top; // one of a pair moves, both stretch
    std::optional<Vec2> cover;                    // or: grows in these proportions until the target is covered
    bool point = false;                           // holds the position itself, whatever the size becomes
};

// A panel gathers what is below it into one layer for drawing and touch.
struct Panel_ {
    int depth = 0;            // added to the panel above; a sum below 0 is neither drawn nor touched but lives on
    std::optional<int> order; // comes before depth; unset: that of the panel above
    std::optional<Rect> clip; // in the panel's own coordinates
    bool touched = true;      // off: it is shown, but touches go to what lies behind
};

// What a clip does to an object, beside what code sets: places are offsets, scale and alpha are factors.
struct Motion {
    Vec2 move;
    float turn = 0;
    Vec2 scale{1, 1};
    float alpha = 1;
    bool operator==(const Motion &) const = default;
};

// A thing in the scene: a place in the tree, perhaps a look, a touch area, and components that bring it to life.
class Object final : public Tracked {
  public:
    explicit Object(std::string name = {});
    ~Object();

    // ---- the tree
    std::string name;
    Object *parent() const { return above; }
    const std::vector<std::unique_ptr<Object>> &children() const { return below; }
    Object &add(std::string name = {});
    Object &adopt(std::unique_ptr<Object>);
    Object *find(std::string_view path) const;            // "frame/ok": children by name; ".." goes up
    void move_to(Object &parent, bool keep_place = true); // what moves to a destroyed object is destroyed
    void bring_to_front();                                // drawn after its brothers of equal depth
    // Missing at once for everyone who refers to it; what runs in it right now may run on to its end.
    void destroy();
    void survive(); // lives on when the scene changes

    // ---- on and off: an object that is off, or below one, is neither drawn, touched nor called
    bool active() const { return on; }
    void set_active(bool);
    bool live() const { return lives; }
    unsigned switched_off() const { return offs; } // how often it stopped being live

    // ---- place, relative to the parent; y goes up
    Vec2 position;
    float angle = 0; // degrees, against the clock
    Vec2 scale{1, 1};
    Vec2 size;
    Vec2 pivot{.5f, .5f}; // where in the rectangle the position is
    Motion motion;
    std::unique_ptr<Anchor> anchor;
    Rect rect() const { return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y}; }
    Affine local() const;
    Affine to_canvas() const;
    Vec2 canvas_position() const { return to_canvas()({}); }
    void set_canvas_position(Vec2);
    Vec2 world_position() const; // the visible height is 2
    void set_world_position(Vec2);
    void update_anchors(); // of this object and all below, those that are off included

    // ---- picture
    std::unique_ptr<Look> look;
    std::unique_ptr<Panel_> panel;
    std::unique_ptr<Touch> touch;
    double taps_from = 0; // earlier ones on it, or on anything below, are ignored (taps.hpp)
    Color color;          // alpha counts for everything below as well
    bool whole = false;   // as far as its children fade alike, all of it fades as one picture
    bool drawn = true;    // off: only this object's own look is missing
    int depth = 0;        // inside its panel; equal depths follow the tree
    float canvas_alpha() const;

    // ---- components
    const std::vector<std::unique_ptr<Component>> &components() const { return parts; }
    Component &add(const ClassInfo &, bool bind = true); // layouts bind later, when the whole tree stands
    template <class T> T &add_component();
    template <class T> T *get() const {
        for (auto &c : parts)
            if (auto *t = dynamic_cast<T *>(c.get()))
                return t;
        return nullptr;
    }
    template <class T> T *get_below(bool off_too = true) const { // itself first, then depth first
        if (T *t = get<T>())
            return t;
        for (auto &c : below)
            if (off_too || c->on)
                if (T *t = c->get_below<T>(off_too))
                    return t;
        return nullptr;
    }
    template <class F> void each_below(F f) { // itself, then depth first; f leaves the tree as it is
        f(*this);
        for (size_t i = 0; i < below.size(); i++)
            below[i]->each_below(f);
    }

  private:
    friend class Stage;
    Object *above = nullptr;
    std::vector<std::unique_ptr<Object>> below;
    std::vector<std::unique_ptr<Component>> parts;
    bool on = true, lives = false, gone = false;
    unsigned offs = 0;
    std::unique_ptr<Object> take(Object &child);
    bool below_live() const; // everything above is on
    void set_live(bool);
    void bury();
    template <class N, class F> void each_child(N needs, F f); // until none needs it, whatever f does to the tree
};

// What an object shows. Sprites, labels and pictures stand in widgets.hpp; others add their own.
class Painter;
class Look {
  public:
    virtual ~Look() = default;
    virtual void draw(Object &, Painter &) = 0;
};
