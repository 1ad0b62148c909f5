#include "engine/device/options.hpp"
#include "engine/basics/trimmed.hpp"
#include "engine/device/places.hpp"
#include <SDL.h>
#include <charconv>
#include <fstream>
#include <map>

namespace {

using Settings = std::map<std::string, std::string, std::less<>>;

Settings read_file(const std::string &path) {
    std::ifstream file(path);
    if (!file)
        throw OptionError(path + " is missing");
    Settings all;
    for (std::string line; std::getline(file, line);) {
        auto text = trimmed(line);
        auto sign = text.find('=');
        if (text.empty() || text[0] == '#')
            continue;
        if (sign == text.npos)
            throw OptionError(path + ": a line without \"=\": " + line);
        all.insert_or_assign(std::string(trimmed(text.substr(0, sign))), trimmed(text.substr(sign + 1)));
    }
    return all;
}

Settings &settings() {
    static Settings all = read_file(source_assets("config.ini"));
    return all;
}

template <class Number> Number number(std::string_view name, Number otherwise) {
    std::string text = setting(name);
    if (text.empty())
        return otherwise;
    Number value{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size())
        throw OptionError("setting " + std::string(name) + " needs a number, not \"" + text + "\"");
    return value;
}

std::filesystem::path users_own_folder() {
    char *path = SDL_GetPrefPath("", "lumaven");
    if (!path)
        throw OptionError("no folder to store settings in; name one with --data DIR");
    std::filesystem::path folder = path;
    SDL_free(path);
    return folder;
}

} // namespace

std::string setting(std::string_view name, const char *otherwise) {
    auto found = settings().find(name);
    return found == settings().end() || found->second.empty() ? otherwise : found->second;
}

int setting(std::string_view name, int otherwise) { return number(name, otherwise); }
double setting(std::string_view name, double otherwise) { return number(name, otherwise); }

bool setting(std::string_view name, bool otherwise) {
    std::string text = setting(name);
    for (auto [yes, no] : {std::pair{"yes", "no"}, {"true", "false"}, {"on", "off"}, {"1", "0"}})
        if (text == yes || text == no)
            return text == yes;
    if (!text.empty())
        throw OptionError("setting " + std::string(name) + " needs yes or no, not \"" + text + "\"");
    return otherwise;
}

void set_setting(std::string_view name, std::string value) {
    auto found = settings().find(name);
    if (found == settings().end())
        throw OptionError("there is no setting \"" + std::string(name) + "\"; assets/config.ini lists them");
    found->second = std::move(value);
}

Options Options::parse(const std::vector<std::string> &words) {
    Options options;
    auto word = words.begin();
    auto value = [&] {
        if (word + 1 == words.end())
            throw OptionError(*word + " needs a value behind it");
        return *++word;
    };
    for (; word != words.end() && word->starts_with("--"); ++word) {
        if (*word == "--server")
            set_setting("server", value());
        else if (*word == "--set") {
            std::string pair = value();
            auto sign = pair.find('=');
            if (sign == pair.npos)
                throw OptionError("--set needs name=value, not \"" + pair + "\"");
            set_setting(pair.substr(0, sign), pair.substr(sign + 1));
        } else if (*word == "--data")
            options.data = value();
        else if (*word == "--headless")
            options.headless = true;
        else if (*word == "--drive")
            options.drive = value();
        else if (*word == "--shots")
            options.shots = value();
        else
            throw OptionError("unknown option " + *word + "; --help alone lists them");
    }
    options.launcher.assign(word, words.end());
    if (options.launcher.size() > 3)
        throw OptionError("more than TOKEN ACCOUNT PASSWORD; options stand before them");
    if (options.data.empty())
        options.data = users_own_folder();
    return options;
}
