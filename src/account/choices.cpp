#include "account/choices.hpp"
#include "ui/money/money_count.hpp"

static constexpr Color bright = Color::hex(0xF4F7FF), soft = Color::hex(0xB7C5E8), faint = Color::hex(0x7F8FB5),
                       ink = Color::hex(0x4A2300);

static void dress(const Button &button, const char *look, const Color &words) {
    button.set_look(look);
    for (auto &child : button->children())
        if (dynamic_cast<LabelLook *>(child->look.get()))
            Widget(child.get()).set_color(words);
}

void Choices::bind(Part &owner, Object &root, const Attributes &given, const std::string &where) {
    Widget::bind(owner, root, given, where);
    for (int place = 0; place < size(); place++) {
        Reaction tap;
        tap.owner = owner;
        tap.call = [this, place] {
            if (place != selected)
                choose(place);
        };
        react(*(*this)[place].object(), TouchEvent::tap, tap);
    }
}

void Tabs::select(int place) {
    selected = place;
    for (int i = 0; i < size(); i++)
        dress((*this)[i], i == place ? "tab-on" : "tab-off", i == place ? bright : soft);
}

void Switch::show(bool is_on) {
    selected = is_on ? ON : OFF;
    dress((*this)[ON], is_on ? "button-gold" : "", is_on ? ink : faint);
    dress((*this)[OFF], is_on ? "" : "button-grey", is_on ? faint : bright);
}

void Presets::set(const List<st00_ADJMONEYITEM01> &items) {
    const int given = std::min(size(), int(items.size()));
    amounts.resize(std::max<size_t>(amounts.size(), given));
    for (int i = 0; i < given; i++) {
        amounts[i] = std::max<int64_t>(items[i].nGAMEMONEY.value(), 0);
        (*this)[i].set_text(short_money(amounts[i]));
        (*this)[i].set_active(true);
    }
}
