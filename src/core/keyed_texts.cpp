/*
 * Loads the texts of all rooms into one map at the first question and answers from it afterwards.
 * The references it hands out stay valid, since neither the map nor the set of unknown keys ever
 * loses an entry.
 */
#include "core/keyed_texts.hpp"
#include "core/text_tables.hpp"
#include "engine/basics/missing.hpp"
#include "engine/device/places.hpp"
#include <filesystem>
#include <fstream>
#include <map>
#include <set>

using Texts = std::map<std::string, std::string, std::less<>>;

static Texts read_rooms() {
    Texts texts;
    std::error_code missing;
    for (const auto &room : std::filesystem::directory_iterator(source_assets("text/rooms"), missing)) {
        std::ifstream file(room.path());
        // The key ends at the line's first comma. Where a key occurs twice, emplace keeps the text
        // read first.
        for (std::string line; std::getline(file, line);)
            for (std::string &text : parse_texts(line))
                texts.emplace(line.substr(0, line.find(',')), std::move(text));
    }
    return texts;
}

const std::string &text_for(std::string_view key) {
    static const Texts texts = read_rooms();
    if (const auto found = texts.find(key); found != texts.end())
        return found->second;
    report_missing("text", key);
    static std::set<std::string> unknown;
    return *unknown.emplace(key).first;
}

std::string text_for(std::string_view key, int64_t number) {
    return text_with(text_for(key), "{0}", std::to_string(number));
}
