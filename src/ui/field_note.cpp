#include "ui/field_note.hpp"

COMPONENT(FieldNote);

static constexpr uint32_t refused = 0xFF8A8E; // the red of errors, light enough for small letters on a panel

void FieldNote::created() {
    hint = line.text();
    hint_color = line->color;
    object()->parent()->get<InputState>()->changes.push_back({this, &FieldNote::ShowHint});
}

void FieldNote::Refuse(const std::string &why) {
    line.set_text(why);
    line.set_color(Color::hex(refused));
}

void FieldNote::ShowHint() {
    line.set_text(hint);
    line.set_color(hint_color);
}
