/*
 * Walks a folder tree for C++ files and gathers the lines that hold a wanted text. FindText
 * empties the file list, has the recursive SetCSFile fill it, then reads file by file.
 */
#include "dev/language_searcher.hpp"
#include <algorithm>
#include <fstream>

// Without parts nothing matches, but an empty part matches any text.
static bool has_any(const std::string &text, const std::vector<std::string> &parts) {
    return std::ranges::any_of(parts, [&](const std::string &part) { return text.find(part) != text.npos; });
}

void LanguageSearcher::SetCSFile(const std::filesystem::path &folder) {
    // With an error code, a folder that can't be opened counts as empty instead of throwing.
    std::error_code unreadable;
    for (const auto &entry : std::filesystem::directory_iterator(folder, unreadable)) {
        const std::filesystem::path &path = entry.path();
        const bool source = path.extension() == ".cpp" || path.extension() == ".hpp";
        // The two words are sought in the whole path, so a folder of such a name shuts out the
        // files below it.
        if (entry.is_directory(unreadable))
            SetCSFile(path);
        else if (source && path.stem() != "vietnam" && !has_any(path, {"TestMenu", "cVietnam"}))
            FileList.push_back(path);
    }
}

void LanguageSearcher::FindText(const std::filesystem::path &folder, const std::vector<std::string> &contains) {
    FileList.clear();
    SetCSFile(folder);
    for (const auto &path : FileList) {
        std::ifstream file(path);
        for (std::string line; std::getline(file, line);)
            if (has_any(line, contains) && std::ranges::find(LanguageList, line) == LanguageList.end())
                LanguageList.push_back(line);
    }
}
