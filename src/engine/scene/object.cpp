#include "engine/scene/object.hpp"
#include "engine/basics/log.hpp"
#include "engine/scene/stage.hpp"

Object::Object(std::string name) : name(std::move(name)) {}
Object::~Object() = default;

Object &Object::add(std::string child) { return adopt(std::make_unique<Object>(std::move(child))); }

Object &Object::adopt(std::unique_ptr<Object> child) {
    Object &c = *child;
    c.above = this;
    below.push_back(std::move(child));
    if (gone)
        c.destroy();
    else
        c.set_live(lives && c.on);
    return c;
}

std::unique_ptr<Object> Object::take(Object &child) {
    auto i = std::ranges::find(below, &child, &std::unique_ptr<Object>::get);
    auto taken = std::move(*i);
    below.erase(i);
    child.above = nullptr;
    return taken;
}

Object *Object::find(std::string_view path) const {
    auto *at = const_cast<Object *>(this);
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

void Object::move_to(Object &parent, bool keep_place) {
    if (gone || !above || &parent == above)
        return;
    for (const Object *o = &parent; o; o = o->above)
        if (o == this) {
            log_line("{} can't move to what is below it", name);
            return;
        }
    // A flattened parent has no place that could be kept.
    if (const Affine to = parent.to_canvas().inverse() * above->to_canvas(); keep_place && to.a * to.d != to.b * to.c) {
        const Affine turned = to * Affine::placed(position, angle, {1, 1});
        position = {turned.x, turned.y};
        angle = std::atan2(turned.b, turned.a) * 180 / std::numbers::pi_v<float>;
        scale.x *= std::hypot(turned.a, turned.b);
        scale.y *= std::copysign(std::hypot(turned.c, turned.d), to.a * to.d - to.b * to.c);
    }
    parent.adopt(above->take(*this));
}

void Object::bring_to_front() {
    if (above) {
        auto self = std::ranges::find(above->below, this, &std::unique_ptr<Object>::get);
        std::rotate(self, self + 1, above->below.end());
    }
}

template <class N, class F> void Object::each_child(N needs, F f) {
    for (size_t i = 0; i < below.size();)
        if (Object &child = *below[i]; needs(child)) {
            f(child);
            i = 0;
        } else
            i++;
}

void Object::destroy() {
    if (std::exchange(gone, true))
        return;
    std::unique_ptr<Object> self = above ? above->take(*this) : nullptr;
    bury();
    if (self)
        stage().graves.push_back(std::move(self));
}

void Object::bury() {
    gone = true;
    set_live(false);
    each_child([](Object &o) { return !o.gone; }, [](Object &o) { o.bury(); });
    for (size_t i = 0; i < parts.size(); i++) {
        parts[i]->switch_off();
        if (parts[i]->was_created)
            stage().guard([&] { parts[i]->destroyed(); });
        stage().left(*parts[i]);
        parts[i]->lose();
    }
    forget();
}

void Object::survive() {
    if (above != &stage().survivors())
        move_to(stage().survivors(), false);
}

bool Object::below_live() const {
    return above ? above->lives : this == &stage().scene() || this == &stage().survivors();
}

void Object::set_active(bool active) {
    on = active;
    set_live(on && below_live());
}

// What is called here may switch again: then the later switch has seen to all that is left to do.
void Object::set_live(bool live) {
    if (live == lives || (live && gone))
        return;
    lives = live;
    offs += !live;
    for (size_t i = 0; live && lives && i < parts.size(); i++)
        stage().joined(*parts[i]);
    each_child([&](Object &o) { return lives == live && o.lives != (live && o.on); },
               [&](Object &o) { o.set_live(live); });
    for (size_t i = 0; !live && !lives && i < parts.size(); i++)
        parts[i]->switch_off();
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
    return Affine::placed(position + motion.move, angle + motion.turn, scale * motion.scale);
}

Affine Object::to_canvas() const { return above ? above->to_canvas() * local() : local(); }

void Object::set_canvas_position(Vec2 p) { position = above ? above->to_canvas().inverse()(p) : p; }

Vec2 Object::world_position() const { return canvas_position() / (stage().canvas().y / 2); }
void Object::set_world_position(Vec2 p) { set_canvas_position(p * (stage().canvas().y / 2)); }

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
        if (Object *t = anchor->target.get())
            to = around(above->to_canvas().inverse() * t->to_canvas(), t->rect());
        auto fit = [this](auto &low, auto &high, float from, float length, float &size, float pivot, float &position) {
            auto at = [&](const Anchor::Side &s) { return from + s.share * length + s.off; };
            if (low && high)
                size = std::max(0.f, at(*high) - at(*low));
            const float own = anchor->point ? 0 : size;
            if (low)
                position = at(*low) + pivot * own;
            else if (high)
                position = at(*high) - (1 - pivot) * own;
        };
        if (anchor->cover) {
            size = *anchor->cover * std::max(to.w / anchor->cover->x, to.h / anchor->cover->y);
            position = to.center() + (pivot - Vec2{.5f, .5f}) * size;
        }
        fit(anchor->left, anchor->right, to.x, to.w, size.x, pivot.x, position.x);
        fit(anchor->bottom, anchor->top, to.y, to.h, size.y, pivot.y, position.y);
    }
    for (auto &c : below)
        c->update_anchors();
}
