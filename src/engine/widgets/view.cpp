/*
 * Pans and zooms the content of a view by scaling and placing it so that a given point stands in
 * the middle; View passes its calls to the ViewState of its object.
 */
#include "engine/widgets/view.hpp"

COMPONENT(ViewState);

static ViewState *state_of(const Object *o) { return o ? o->get<ViewState>() : nullptr; }

void View::look(Vec2 middle, float width) const {
    if (auto *s = state_of(object()))
        s->show({middle, width});
}
Tween View::look(Vec2 middle, float width, TweenOptions how) const {
    auto *s = state_of(object());
    if (!s)
        return {};
    // Starts from what is in view now, even in the middle of another glide.
    s->from = s->now;
    s->to = {middle, width};
    return tween(*s, std::move(how), &ViewState::glide);
}
Vec2 View::middle() const {
    auto *s = state_of(object());
    return s ? s->now.middle : Vec2{};
}
float View::width() const {
    auto *s = state_of(object());
    return s ? s->now.width : 0;
}
void View::set_on(bool on) const {
    if (Object *o = object() ? object()->find("content") : nullptr)
        Panel(o).set_order(on ? std::nullopt : std::optional(-1));
}

void ViewState::created() {
    if (now.width <= 0)
        show({{}, object()->size.x});
}

void ViewState::show(const Sight &s) {
    now = s;
    // A window of 600 showing a width of 300 zooms by 2.
    const float zoom = s.width > 0 ? object()->size.x / s.width : 1;
    content->scale = {zoom, zoom};
    content->position = object()->rect().center() - s.middle * zoom;
}
