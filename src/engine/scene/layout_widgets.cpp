#include "engine/draw/text_colors.hpp"
#include "engine/scene/layout.hpp"
#include "engine/widgets/widgets.hpp"

// The widgets' elements in layouts.

namespace {

void sprite(Object &o, const Attributes &e) {
    auto look = std::make_unique<SpriteLook>();
    look->set(e.text("sprite"));
    look->fill = e.number("fill", 1);
    look->from = FillFrom(e.choice("from", std::array{"left", "right", "bottom", "top", "round"}, 0));
    look->flip = e.flag("flip");
    look->add = e.flag("add");
    look->thick = e.number("thick", 1);
    if (look->info)
        o.size = look->info->size;
    o.look = std::move(look);
}

void label(Object &o, const Attributes &e) {
    auto look = std::make_unique<LabelLook>();
    look->text = layout_words(e.text("text"));
    TextStyle &s = look->style;
    s.size = e.number("font", 24);
    s.face = Face(e.choice("face", std::array{"sans", "serif-display", "serif", "sans-display"}, 0));
    s.bold = e.flag("bold", true);
    s.italic = e.flag("italic");
    s.codes = e.flag("codes", true);
    s.align = float(e.choice("align", std::array{"left", "middle", "right"}, 0)) / 2;
    s.max_lines = int(e.number("lines"));
    s.shrink = e.flag("shrink");
    s.spacing_y = e.number("gap");
    look->wrap = e.flag("wrap", true);
    look->middle = float(e.choice("valign", std::array{"bottom", "middle", "top"}, 1)) / 2;
    look->shadow = e.number("shadow", .55f);
    look->free = !e.find("size") && e.numbers("place").size() < 4;
    o.pivot = {s.align, look->middle};
    o.look = std::move(look);
}

void button(Object &o, const Attributes &e) {
    sprite(o, e);
    touchable(o);
    auto &state = o.add_component<ButtonState>();
    state.set_base(e.text("sprite"));
    state.sound = e.text("sound", "click");
    state.enabled = !e.flag("off");
    state.enter = e.flag("enter");
}

void side_by_side(const Object &button, Object &icon, Object &label) {
    constexpr float edge = 18, smaller = .8f;
    icon.size = icon.size * smaller;
    icon.position.x = (icon.size.x - button.size.x) / 2 + edge;
    label.size.x = std::max(0.f, label.size.x - icon.size.x - edge / 2);
    label.position.x = icon.size.x / 2 + edge / 4;
}

void button_content(Object &o, const Attributes &e) {
    const std::string_view base = e.text("sprite");
    const bool gold = base.find("gold") != base.npos, face = base.starts_with("button") || base.starts_with("round");
    const float lip = face ? 3 : 0; // the cap's middle is above the sprite's
    if (const char *icon = e.find("icon")) {
        Object &i = o.add("icon");
        auto look = std::make_unique<SpriteLook>();
        look->set(std::string(icon) + (gold && face ? "-ink" : ""));
        i.size = Vec2{1, 1} * (o.size.y * (base.starts_with("round") ? .54f : .5f));
        i.position = {0, lip};
        i.look = std::move(look);
    }
    if (const char *text = e.find("text")) {
        Object &l = o.add("label");
        auto look = std::make_unique<LabelLook>();
        look->text = layout_words(text);
        look->style.size = e.number("font", 28);
        look->style.align = .5f;
        look->style.shrink = true;
        look->style.max_lines = 1;
        look->shadow = gold ? 0 : .5f;
        l.color = gold ? text_color::on_gold : text_color::plain;
        l.size = {std::max(0.f, o.size.x - 24), std::max(0.f, o.size.y - 12)};
        l.position = {0, lip};
        l.look = std::move(look);
        if (Object *icon = o.find("icon")) // both: the icon stands before the words
            side_by_side(o, *icon, l);
    }
}

void toggle(Object &o, const Attributes &e) {
    auto look = std::make_unique<SpriteLook>();
    auto &state = o.add_component<ToggleState>();
    state.on_sprite = e.text("on", "toggle-on");
    state.off_sprite = e.text("off", "toggle-off");
    state.sound = e.text("sound", "click");
    state.value = e.flag("value");
    look->set(state.value ? state.on_sprite : state.off_sprite);
    if (look->info)
        o.size = look->info->size;
    o.look = std::move(look);
    touchable(o);
}

void picture(Object &o, const Attributes &e) {
    auto look = std::make_unique<PictureLook>();
    look->disc = e.flag("disc");
    o.look = std::move(look);
}

const ElementKind kinds[]{
    {"sprite", sprite}, {"label", label}, {"button", button, button_content}, {"toggle", toggle}, {"picture", picture}};

} // namespace
