#include "chat/text_list.hpp"

COMPONENT(TextList);

void TextList::Add(std::string_view line) {
    const bool follows = at_end();
    Object &row = m_line.clone(*content.object(), "line");
    const Label label(row.find("text"));
    label->size.x = content->size.x;
    label.set_text(line);
    row.size = label->size = {label->size.x, label.printed().y};
    lines.emplace_back(&row);
    if (lines.size() > limit)
        DropOldest();
    Stack();
    if (follows && object()->live())
        ShowNewest();
}

void TextList::Clear() {
    while (!lines.empty())
        DropOldest();
    Stack();
}

void TextList::enabled() { ShowNewest(); }

void TextList::DropOldest() {
    shift(-std::min<double>(lines.front()->size.y + gap, offset())); // what is being read stays where it is
    lines.front()->destroy();
    lines.pop_front();
}

void TextList::Stack() {
    float height = 0;
    for (const Widget &line : lines) {
        line->position = {0, -height};
        height += line->size.y + gap;
    }
    content->size.y = height;
}

void TextList::ShowNewest() { ScrollView(object()).to_end(); }
