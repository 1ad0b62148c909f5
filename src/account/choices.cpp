/*
 * Hands the place of a tapped button to its owner and paints buttons by their state. A tap changes
 * no selection: that happens when code calls select() or show(), which set the selected place and
 * the looks together. Amounts from the server are written on the buttons there are.
 */
#include "account/choices.hpp"
#include "engine/draw/text_colors.hpp"
#include "ui/money/money_count.hpp"

static void dress(const Button &button, const char *look, const Color &words) {
    button.set_look(look);
    for (auto &child : button->children())
        if (dynamic_cast<LabelLook *>(child->look.get()))
            Widget(child.get()).set_color(words);
}

// The base must bind first, because size() and operator[] read the children of the bound object.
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
        dress((*this)[i], i == place ? "tab-on" : "tab-off", i == place ? text_color::plain : text_color::soft);
}

void Switch::show(bool is_on) {
    selected = is_on ? ON : OFF;
    dress((*this)[ON], is_on ? "button-gold" : "", is_on ? text_color::on_gold : text_color::off);
    dress((*this)[OFF], is_on ? "" : "button-grey", is_on ? text_color::off : text_color::plain);
}

void Presets::set(const List<st00_ADJMONEYITEM01> &items) {
    const int given = std::min(size(), int(items.size()));
    // It grows but never shrinks: three amounts after a list of four leave the fourth button with
    // its old one.
    amounts.resize(std::max<size_t>(amounts.size(), given));
    for (int i = 0; i < given; i++) {
        amounts[i] = std::max<int64_t>(items[i].nGAMEMONEY.value(), 0);
        (*this)[i].set_text(short_money(amounts[i]));
        (*this)[i].set_active(true);
    }
}
