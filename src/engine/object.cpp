/*
 * Keeps a tree in which a parent owns its children and a child points back to it. An object has a
 * switch of its own (on) and a derived state (lives) that follows the parent too; set_live()
 * carries changes down and tells the components. Destroying parks an object in the stage's graves,
 * so that code still running in it keeps its memory. Places and alpha are combined up the tree
 * whenever they are asked for.
 */
#include "engine/object.hpp"
#include "engine/stage.hpp"

Object::Object(std::string name) : name(std::move(name)) {}
Object::~Object() = default;

Object &Object::add(std::string child) { return adopt(std::make_unique<Object>(std::move(child))); }

Object &Object::adopt(std::unique_ptr<Object> child) {
    Object &c = *child;
    c.above = this;
    below.push_back(std::move(child));
    // After push_back, so that callbacks find the child in its place.
    c.set_live(lives && c.on);
    return c;
}

// The child must be one of below. Its live state stays as it was; the caller sets it anew.
std::unique_ptr<Object> Object::take(Object &child) {
    auto i = std::ranges::find(below, &child, &std::unique_ptr<Object>::get);
    auto taken = std::move(*i);
    below.erase(i);
    child.above = nullptr;
    return taken;
}

Object *Object::find(std::string_view path) const {
    auto *at = const_cast<Object *>(this);
    // "../a/b" goes up one, then down by name. An empty path is the object itself, a step off the
    // tree gives null.
    while (at && !path.empty()) {
        auto slash = path.find('/');
        auto part = path.substr(0, slash);
        path = slash == path.npos ? std::string_view{} : path.substr(slash + 1);
        if (part == "..") {
            at = at->above;
            continue;
        }
        auto i = std::ranges::find(at->below, part, [](auto &c) -> std::string_view { return c->name; });
        at = i == at->below.end() ? nullptr : i->get();
    }
    return at;
}

Object *Object::find_deep(std::string_view wanted) const {
    for (auto &c : below) {
        if (c->name == wanted)
            return c.get();
        if (auto *o = c->find_deep(wanted))
            return o;
    }
    return nullptr;
}

void Object::move_to(Object &parent, bool keep_place) {
    if (!above || &parent == above)
        return;
    Affine old = to_canvas();
    auto self = above->take(*this);
    above = &parent;
    if (keep_place) {
        Affine a = parent.to_canvas().inverse() * old;
        position = {a.x, a.y};
        angle = std::atan2(a.b, a.a) * 180 / std::numbers::pi_v<float>;
        // A mirrored result has a negative determinant, which goes into scale.y: a = -1, d = 1
        // without shear becomes a turn by 180 and scale (1, -1).
        scale = {std::hypot(a.a, a.b), std::copysign(std::hypot(a.c, a.d), a.a * a.d - a.b * a.c)};
    }
    parent.below.push_back(std::move(self));
    set_live(parent.lives && on);
}

void Object::bring_to_front() {
    if (above)
        above->below.push_back(above->take(*this)), above->below.back()->above = above;
}

void Object::destroy() {
    if (gone)
        return;
    std::unique_ptr<Object> self = above ? above->take(*this) : nullptr;
    set_live(false);
    bury();
    if (self)
        stage().graves.push_back(std::move(self));
}

void Object::bury() {
    // Set first: set_live() and destroy() on this object do nothing from here on, whatever the
    // callbacks try.
    gone = true;
    for (size_t i = 0; i < below.size(); i++)
        below[i]->bury();
    for (auto &c : parts) {
        if (c->was_created)
            c->destroyed();
        stage().left(*c);
        c->lose();
    }
    forget();
}

void Object::survive() {
    if (above != &stage().survivors())
        move_to(stage().survivors(), false);
}

void Object::set_active(bool active) {
    on = active;
    // Going live needs a living parent; under one that is off, only the switch is remembered.
    set_live(on && above && above->lives);
}

void Object::set_live(bool live) {
    if (gone || live == lives)
        return;
    lives = live;
    Weak<Object> self = this;
    if (!live) {
        // Routines compare this count, so going off ends them even if the object is back on before
        // the next look.
        offs++;
        for (size_t i = 0; i < below.size(); i++)
            below[i]->set_live(false);
        for (size_t i = 0; i < parts.size(); i++)
            parts[i]->disabled();
        return;
    }
    // Checked before each step, as a callback may destroy this object or switch it off.
    for (size_t i = 0; i < parts.size() && self && lives; i++)
        stage().joined(*parts[i]);
    for (size_t i = 0; self && lives && i < below.size();) {
        Object *child = below[i].get();
        if (child->on)
            child->set_live(true);
        if (self && i < below.size() && below[i].get() == child) // survivors leave, a second copy destroys itself
            i++;
    }
}

Component &Object::add(const ClassInfo &info, bool bind) {
    parts.push_back(info.make());
    Component &c = *parts.back();
    c.info = &info;
    c.mine = this;
    static_cast<Part &>(c).place = this;
    if (bind)
        c.bind_all(*this);
    if (lives)
        stage().joined(c);
    return c;
}

Affine Object::local() const {
    // motion lies over the object's own values without changing them, so resetting it puts the
    // object back.
    return Affine::placed(position + motion.move, angle + motion.turn, scale * motion.scale);
}

Affine Object::to_canvas() const { return above ? above->to_canvas() * local() : local(); }

void Object::set_canvas_position(Vec2 p) { position = above ? above->to_canvas().inverse()(p) : p; }

// Half the canvas height is 1: on a canvas 720 high, a y of 180 becomes .5.
Vec2 Object::world_position() const { return canvas_position() / (stage().canvas().y / 2); }
void Object::set_world_position(Vec2 p) { set_canvas_position(p * (stage().canvas().y / 2)); }

float Object::world_angle() const {
    Affine a = to_canvas();
    return std::atan2(a.b, a.a) * 180 / std::numbers::pi_v<float>;
}

float Object::canvas_alpha() const { return color.a * motion.alpha * (above ? above->canvas_alpha() : 1); }

static Rect around(const Affine &a, const Rect &r) {
    Vec2 low = a({r.x, r.y}), high = low;
    for (Vec2 p : {a({r.x + r.w, r.y}), a({r.x, r.y + r.h}), a({r.x + r.w, r.y + r.h})}) {
        low = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void Object::update_anchors() {
    if (anchor && above) {
        Rect to = above->rect();
        // Goes through the canvas, so the target may hang elsewhere in the tree.
        if (Object *t = anchor->target.get())
            to = around(above->to_canvas().inverse() * t->to_canvas(), t->rect());
        auto fit = [this](auto &low, auto &high, float from, float length, float &size, float pivot, float &position) {
            auto at = [&](const Anchor::Side &s) { return from + s.share * length + s.off; };
            // In a length of 200 from 0, sides 10 in from both ends give size 180 and, with pivot
            // .5, position 100. The high side alone, with size 50, gives 190 - 25 = 165.
            if (low && high)
                size = std::max(0.f, at(*high) - at(*low));
            const float own = anchor->point ? 0 : size;
            if (low)
                position = at(*low) + pivot * own;
            else if (high)
                position = at(*high) - (1 - pivot) * own;
        };
        if (anchor->cover) {
            // The larger ratio wins, so no gap is left: 100 x 50 over 200 x 200 grows by 4 to 400
            // x 200.
            size = *anchor->cover * std::max(to.w / anchor->cover->x, to.h / anchor->cover->y);
            position = to.center() + (pivot - Vec2{.5f, .5f}) * size;
        }
        fit(anchor->left, anchor->right, to.x, to.w, size.x, pivot.x, position.x);
        fit(anchor->bottom, anchor->top, to.y, to.h, size.y, pivot.y, position.y);
    }
    // Children come last, as they are fitted to the size set above.
    for (auto &c : below)
        c->update_anchors();
}

Rect Object::bounds() const {
    Rect all;
    if (look)
        all = rect();
    // Looks at on, not lives, so an object under a parent that is off can be measured too.
    for (auto &c : below)
        if (c->on)
            if (Rect r = c->bounds(); !r.empty())
                all = all.joined(around(c->local(), r));
    return all;
}
