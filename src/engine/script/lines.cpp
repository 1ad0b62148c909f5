/*
 * Turns a script's text into the flat list of steps that is played. read_script starts read_block
 * at the top level, and that calls itself for the body of an "each", so an inner block is written
 * out before the block around it. All levels share one stream and one line counter, so numbers go
 * on counting through nested blocks.
 */
#include "engine/script/lines.hpp"
#include <sstream>
#include <stdexcept>

namespace {

using Lines = std::vector<ScriptLine>;

// "a 1..3" is a, 1, 2 and 3.
std::vector<std::string> values_in(std::istream &words) {
    // A word without ".." is kept as it stands. Both ends of a range must begin with a number, or
    // std::stoi throws; "3..1" gives nothing.
    std::vector<std::string> values;
    for (std::string word; words >> word;) {
        const size_t dots = word.find("..");
        if (dots == word.npos)
            values.push_back(word);
        else
            for (int n = std::stoi(word); n <= std::stoi(word.substr(dots + 2)); n++)
                values.push_back(std::to_string(n));
    }
    return values;
}

// The search goes on behind the inserted value, so a value that contains the name can't make it
// loop forever.
std::string replaced(std::string text, const std::string &name, const std::string &value) {
    for (size_t at = 0; (at = text.find(name, at)) != text.npos; at += value.size())
        text.replace(at, name.size(), value);
    return text;
}

// With "each n 1..2" the body "tap a$n", "wait 1" becomes "tap a1", "wait 1", "tap a2", "wait 1".
// The copies keep the number of their line in the file. The name also matches at the start of a
// longer one: "$n" is found in "$now".
Lines written_out(const std::string &each, const Lines &body) {
    std::istringstream words(each);
    std::string verb, name;
    words >> verb >> name;
    Lines all;
    for (const std::string &value : values_in(words))
        for (const ScriptLine &line : body)
            all.push_back({line.number, replaced(line.text, "$" + name, value)});
    return all;
}

// Up to the "end" of the block, or of the file.
Lines read_block(std::istream &in, int &number, bool inner) {
    Lines lines;
    for (std::string text; std::getline(in, text);) {
        number++;
        const size_t first = text.find_first_not_of(" \t\r");
        if (first == text.npos || text[first] == '#')
            continue;
        // Trimming takes off the "\r" of Windows line ends too, without which "end" would not be
        // recognised.
        text = text.substr(first, text.find_last_not_of(" \t\r") - first + 1);
        if (text == "end" && inner)
            return lines;
        if (text == "end")
            throw std::runtime_error("line " + std::to_string(number) + " of the script ends no \"each\"");
        const Lines more =
            text.starts_with("each ") ? written_out(text, read_block(in, number, true)) : Lines{{number, text}};
        lines.insert(lines.end(), more.begin(), more.end());
    }
    if (inner)
        throw std::runtime_error("an \"each\" of the script has no \"end\"");
    return lines;
}

} // namespace

std::vector<ScriptLine> read_script(std::istream &in) {
    int number = 0;
    return read_block(in, number, false);
}
