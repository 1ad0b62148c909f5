#include "engine/scene/layout.hpp"
#include "engine/scene/layout_file.hpp"
#include "engine/scene/stage.hpp"

namespace {

// Each word may be a sprite's name, or what the names of digits begin with.
void want_words(std::string_view words) {
    const Atlases &art = *stage().atlases;
    while (!words.empty()) {
        const std::string word(words.substr(0, words.find(' ')));
        words.remove_prefix(std::min(words.size(), word.size() + 1));
        for (const std::string &name : {word, word + "0"})
            if (art.has(name))
                art.find(name);
    }
}

void want_file(const std::string &name, std::set<std::string> &seen);

void want_element(pugi::xml_node element, std::set<std::string> &seen) {
    for (const char *attribute : {"sprite", "sprites", "icon", "on", "off"})
        want_words(element.attribute(attribute).value());
    if (element.name() == std::string_view("sprite"))
        want_words(element.attribute("keys").value());
    for (const std::string &file : layouts_named(element.attribute("file").value()))
        want_file(file, seen);
    for (const pugi::xml_node child : element.children())
        want_element(child, seen);
}

void want_file(const std::string &name, std::set<std::string> &seen) {
    if (name.empty() || name.find('{') != name.npos || !seen.insert(name).second)
        return;
    try {
        want_element(load_layout(name)->xml.document_element(), seen);
    } catch (const LayoutError &) { // told when the scene is built
    }
}

} // namespace

void want_art_of(const std::string &file) {
    std::set<std::string> seen;
    if (stage().atlases)
        want_file(file, seen);
}
