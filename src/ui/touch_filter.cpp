// Offered, but nothing calls it.
#include "ui/touch_filter.hpp"
#include "engine/scene/stage.hpp"

COMPONENT(TouchFilter);

static constexpr int above_all = 2047;
static constexpr Vec2 any_screen{1e6, 1e6};

TouchFilter &TouchFilter::get() {
    if (!Instance)
        stage().survivors().add("touch-filter").add_component<TouchFilter>();
    return *Instance;
}

// Gets a panel of its own, whose order puts it above the others, and starts switched off, so that
// merely calling get() does not block the screen.
void TouchFilter::created() {
    object()->panel = std::make_unique<Panel_>(Panel_{.order = above_all});
    touchable(*object()).size = any_screen;
    OffFilter();
}

void TouchFilter::FilterOn(bool onoff) { touchable(*object()).enabled = onoff; }
