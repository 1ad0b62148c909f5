#include "engine/scene/stage.hpp"
#include "engine/basics/log.hpp"
#include "engine/device/http.hpp"
#include "engine/device/sound.hpp"
#include "engine/motion/clip.hpp"
#include "engine/motion/scheduler.hpp"
#include "engine/motion/tween.hpp"
#include "engine/scene/layout.hpp"
#include "engine/scene/layout_file.hpp"
#include "engine/scene/touch_state.hpp"

static Stage *running = nullptr;
Stage &stage() { return *running; }

Stage::Stage(Window *w, const std::filesystem::path &assets, const std::filesystem::path &l)
    : window(w), layouts(l), current(std::make_unique<Object>("scene")),
      lasting(std::make_unique<Object>("survivors")) {
    running = this;
    if (window) {
        fonts = std::make_unique<Fonts>(assets / "fonts");
        atlases = std::make_unique<Atlases>(assets);
    }
    touched.touch = true;
    lasting->lives = current->lives = true;
    resized();
}

Stage::~Stage() {
    current->destroy();
    lasting->destroy();
    scheduler().clear();
    clear_graves();
    current.reset();
    lasting.reset();
    tweens().clear();
    clips().clear();
    touch_state() = {};
    running = nullptr;
}

// ---- the frame

void Stage::frame(double seconds) {
    frames++;
    const bool entering = !next.empty();
    if (entering)
        enter_scene();
    delta = seconds;
    now += delta;
    if (http)
        http->poll(now);
    touch_state().handle_events();
    call_starts();
    unstepped = std::min(unstepped + delta, .25); // App::run has no longer frames
    delta = step;
    for (; unstepped >= step; unstepped -= step) {
        call(stepping, &Component::fixed_step);
        scheduler().run(Wait::fixed);
    }
    delta = seconds;
    call(updating, &Component::update);
    tweens().step(delta);
    clips().step(delta);
    scheduler().run(Wait::frame);
    step_sound();
    if (window && !unseen)
        draw();
    if (atlases && !unseen && !entering)
        atlases->load_next();
    scheduler().run(Wait::end);
    clear_graves();
}

void Stage::clear_graves() {
    scheduler().clean(); // first: what routines hold may refer to their objects
    while (!graves.empty())
        std::exchange(graves, {}).clear(); // may bring new ones
}

void Stage::call(std::vector<Component *> &list, void (Component::*f)()) {
    for (size_t i = 0, n = list.size(); i < n; i++)
        if (Component *c = list[i]; c && c->was_started && c->mine->lives)
            guard([=] { (c->*f)(); });
    std::erase(list, nullptr);
}

void Stage::call_starts() {
    while (!starting.empty()) {
        auto round = std::exchange(starting, {});
        std::ranges::stable_sort(round, {}, [](Component *c) { return c ? c->info->start_order : 0; });
        starting.swap(round); // left() must find those that die meanwhile
        for (size_t i = 0, n = starting.size(); i < n; i++)
            if (Component *c = std::exchange(starting[i], nullptr); c && c->mine->lives && !c->was_started) {
                c->was_started = true;
                guard([c] { c->started(); });
            }
        std::erase(starting, nullptr);
    }
}

void Stage::joined(Component &c) {
    Object &o = *c.mine;
    if (!c.was_created) {
        if (c.info->survives) {
            if (Component *first = c.info->instance(); first && first != &c) {
                o.destroy();
                return;
            }
            o.survive();
        }
        c.was_created = true;
        c.info->set_instance(c);
        if (c.info->updates)
            updating.push_back(&c);
        if (c.info->steps)
            stepping.push_back(&c);
        guard([&] { c.created(); });
    }
    if (c.on_since != o.offs)
        c.switch_off(); // it was off and on again before it heard of it
    if (!o.lives || c.on_since)
        return;
    c.on_since = o.offs;
    if (!c.was_started)
        starting.push_back(&c);
    guard([&] { c.enabled(); });
}

void Stage::left(Component &c) {
    for (auto *list : {&starting, &updating, &stepping})
        std::ranges::replace(*list, &c, static_cast<Component *>(nullptr));
}

// ---- scenes

bool Stage::knows_scene(std::string_view scene) const { return !layout_path(scene).empty(); }

void Stage::change_scene(std::string scene) {
    if (knows_scene(scene))
        next = std::move(scene);
    else
        log_line("there is no scene {}", scene);
}

template <class F> static void tell(std::initializer_list<Object *> roots, F f) {
    std::vector<Weak<Component>> all;
    for (Object *root : roots)
        root->each_below([&](Object &o) {
            for (auto &c : o.components())
                all.push_back(c.get());
        });
    for (auto &c : all)
        if (c && c->object()->live())
            stage().guard([&] { f(*c); });
}

void Stage::enter_scene() {
    std::unique_ptr<Object> fresh;
    if (atlases)
        atlases->want_none();
    try {
        want_art_of(next);
        fresh = build_layout(next); // binds, but calls nothing: a faulty layout leaves the old scene as it is
    } catch (const std::exception &e) {
        log_line("{}", e.what());
        next.clear();
        return;
    }
    name = std::exchange(next, {});
    current->destroy();
    graves.push_back(std::exchange(current, std::move(fresh)));
    clear_graves();
    resized();
    current->set_live(true);
    tell({lasting.get()}, [](Component &c) { c.scene_loaded(); });
    call_starts();
    if (atlases)
        atlases->drop_unwanted();
}

Object *Stage::find(std::string_view path) const {
    if (Object *o = current->find(path))
        return o;
    return lasting->find(path);
}

// ---- canvas

void Stage::set_scaling(const Scaling &s) {
    scaling = s;
    resized();
}

void Stage::resized() {
    Vec2 pixels = window ? Vec2{float(window->width()), float(window->height())} : Vec2{1280, 720};
    if (std::min(pixels.x, pixels.y) < 1)
        return; // minimised
    if (scaling.flexible) {
        float height = std::clamp(pixels.y, scaling.lowest, scaling.highest);
        per_unit = pixels.y / height;
    } else
        per_unit = std::min(pixels.x / scaling.fitted.x, pixels.y / scaling.fitted.y);
    visible = pixels / per_unit;
    const float fit = std::min({1.f, visible.x / 1280, visible.y / 720}); // smaller only where a scene would not fit
    for (Object *root : {current.get(), lasting.get()}) {
        root->scale = {fit, fit};
        root->size = visible / fit;
        root->update_anchors();
    }
}

Vec2 Stage::from_window(Vec2 pixel) const {
    return {pixel.x / per_unit - visible.x / 2, visible.y / 2 - pixel.y / per_unit};
}
Vec2 Stage::to_window(Vec2 p) const { return Vec2{p.x + visible.x / 2, visible.y / 2 - p.y} * per_unit; }

void Stage::input(const InputEvent &e) { touch_state().events.push_back(e); }

void Stage::paused(bool on) {
    tell({current.get(), lasting.get()}, [on](Component &c) { c.paused(on); });
}
void Stage::focused(bool on) {
    tell({current.get(), lasting.get()}, [on](Component &c) { c.focused(on); });
}
void Stage::quitting() {
    tell({current.get(), lasting.get()}, [](Component &c) { c.quitting(); });
}

// ---- order and drawing

void Stage::List::fill(const Stage &s) {
    items.clear();
    order.clear();
    clips.clear();
    fades.clear();
    panels = 0;
    for (Object *root : {s.current.get(), s.lasting.get()})
        add(*root, {}, 1, {});
    std::ranges::sort(order);
}

// What its children have in common of their alpha is left to their common picture. Returns the rest for each of them.
float Stage::List::fade_together(const Object &o, float alpha, Layer &layer) {
    float common = o.look && o.drawn;
    for (auto &c : o.children())
        if (c->active())
            common = std::max(common, c->color.a * c->motion.alpha);
    if (common <= 0 || alpha * common >= 1)
        return alpha;
    layer.fade = int(fades.size());
    fades.push_back(alpha * common);
    return 1 / common;
}

void Stage::List::add(Object &o, const Affine &above, float alpha, Layer layer) {
    const Affine at = above * o.local();
    alpha *= o.color.a * o.motion.alpha;
    if (const Panel_ *p = o.panel.get()) {
        layer.depth += p->depth;
        layer.order = p->order.value_or(layer.order);
        layer.number = ++panels;
        if (layer.depth < 0 || layer.order < 0 || (touch && (alpha <= 0 || !p->touched)))
            return;
        if (p->clip) {
            Vec2 a = at({p->clip->x, p->clip->y}), b = at({p->clip->x + p->clip->w, p->clip->y + p->clip->h});
            Rect cut{std::min(a.x, b.x), std::min(a.y, b.y), std::abs(a.x - b.x), std::abs(a.y - b.y)};
            clips.push_back(layer.clip < 0 ? cut : cut.cut(clips[layer.clip]));
            layer.clip = int(clips.size()) - 1;
        }
    }
    if (!touch && alpha <= 0)
        return;
    if (o.whole && !touch && layer.fade < 0)
        alpha = fade_together(o, alpha, layer);
    if (touch ? o.touch && o.touch->enabled : o.look && o.drawn) {
        auto bits = [](int value, int width, int shift) {
            int half = 1 << (width - 1);
            return uint64_t(std::clamp(value, -half, half - 1) + half) << shift;
        };
        order.push_back({bits(layer.order, 12, 52) | bits(layer.depth, 20, 32) | uint64_t(layer.number & 0xffff) << 16 |
                             bits(o.depth, 16, 0),
                         int(items.size())});
        items.push_back({&o, at, alpha, layer.clip, layer.fade});
    }
    for (auto &c : o.children())
        if (c->active())
            add(*c, at, alpha, layer);
}

void Stage::draw() {
    picture.fill(*this);
    window->begin(visible);
    int clip = -1, fade = -1;
    for (auto [key, i] : picture.order) {
        const Item &item = picture.items[i];
        if (item.clip != clip)
            window->clip((clip = item.clip) < 0 ? nullptr : &picture.clips[clip]);
        if (item.fade != fade)
            window->fade((fade = item.fade) < 0 ? 1 : picture.fades[fade]);
        Painter painter(*window, item.at, item.alpha);
        item.object->look->draw(*item.object, painter);
    }
    window->end();
}

void Painter::quad(const Texture &t, const Rect &r, float u0, float v0, float u1, float v1, const Color &c,
                   Blend blend) {
    uint32_t color = packed(c.faded(alpha));
    window.quad(t,
                {{at({r.x, r.y + r.h}), u0, v0, color},
                 {at({r.x + r.w, r.y + r.h}), u1, v0, color},
                 {at({r.x + r.w, r.y}), u1, v1, color},
                 {at({r.x, r.y}), u0, v1, color}},
                blend);
}

Vec2 Painter::on_pixel(Vec2 place) const {
    const float usual = stage().scene().scale.x;
    if (at.a != usual || at.d != usual || at.b != 0 || at.c != 0)
        return place;
    const Vec2 seen = at(place), pixel = stage().to_window(seen);
    return place + (stage().from_window({std::round(pixel.x), std::round(pixel.y)}) - seen) / usual;
}

Object *pick(Vec2 p, std::string_view tag, const Object *except) {
    Stage &s = stage();
    s.touched.fill(s);
    for (auto i = s.touched.order.rbegin(); i != s.touched.order.rend(); ++i) {
        const Stage::Item &item = s.touched.items[i->second];
        const Object &o = *item.object;
        if (&o == except || (item.clip >= 0 && !s.touched.clips[item.clip].contains(p)))
            continue;
        Rect area = o.rect();
        if (auto own = o.touch->size)
            area = {area.center().x - own->x / 2, area.center().y - own->y / 2, own->x, own->y};
        if (item.at.a * item.at.d != item.at.b * item.at.c && area.contains(item.at.inverse()(p)))
            return tag.empty() || o.touch->tag == tag ? item.object : nullptr;
    }
    return nullptr;
}

bool reached(const Object &o) { return pick(o.to_canvas()(o.rect().center())) == &o; }
