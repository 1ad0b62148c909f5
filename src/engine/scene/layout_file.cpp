#include "engine/scene/layout_file.hpp"
#include "engine/scene/stage.hpp"

LayoutFileP filled_in(LayoutFileP file, pugi::xml_node from, std::set<std::string> &used) {
    auto copy = std::make_shared<LayoutFile>();
    copy->name = file->name;
    copy->styles = file->styles;
    copy->lender = file;
    copy->xml.reset(file->xml);
    struct Filler : pugi::xml_tree_walker {
        pugi::xml_node from;
        std::set<std::string> &used;
        Filler(pugi::xml_node f, std::set<std::string> &u) : from(f), used(u) {}
        bool for_each(pugi::xml_node &node) override {
            for (auto a : node.attributes()) {
                std::string value = a.value();
                size_t open = value.find('{');
                if (open == value.npos)
                    continue;
                for (; open != value.npos; open = value.find('{', open)) {
                    size_t close = value.find('}', open);
                    if (close == value.npos)
                        break;
                    std::string name = value.substr(open + 1, close - open - 1),
                                with = from.attribute(name.c_str()).value();
                    used.insert(name);
                    value.replace(open, close - open + 1, with);
                    open += with.size();
                }
                a.set_value(value.c_str());
            }
            return true;
        }
    } filler(from, used);
    copy->xml.traverse(filler);
    return used.empty() ? file : copy;
}

namespace {

using Paths = std::map<std::string, std::filesystem::path, std::less<>>;

const Paths &all_layouts(bool look_again) {
    static std::filesystem::path folder;
    static Paths all;
    if (folder == stage().layouts && !look_again)
        return all;
    folder = stage().layouts;
    all.clear();
    std::error_code missing;
    for (const auto &file : std::filesystem::recursive_directory_iterator(folder, missing))
        if (file.path().extension() == ".xml" && !all.emplace(file.path().stem(), file.path()).second)
            throw LayoutError("there are two layouts " + file.path().filename().string());
    return all;
}

} // namespace

std::filesystem::path layout_path(std::string_view name) {
    for (bool look_again : {false, true}) {
        const Paths &all = all_layouts(look_again);
        if (auto found = all.find(name); found != all.end() && exists(found->second))
            return found->second;
    }
    return {};
}

std::vector<std::string> layouts_named(const std::string &name) {
    if (!name.ends_with('*'))
        return {name};
    std::vector<std::string> names;
    for (const auto &[one, path] : all_layouts(false))
        if (one.starts_with(name.substr(0, name.size() - 1)))
            names.push_back(one);
    return names;
}

LayoutFileP load_layout(const std::string &name) {
    static std::map<std::string, std::pair<std::filesystem::file_time_type, LayoutFileP>> known;
    const auto path = layout_path(name);
    std::error_code missing;
    auto time = std::filesystem::last_write_time(path, missing);
    if (missing)
        throw LayoutError("there is no layout " + name + ".xml");
    auto &entry = known[path.string()];
    if (entry.second && entry.first == time)
        return entry.second;
    auto file = std::make_shared<LayoutFile>();
    file->name = name + ".xml";
    if (auto result = file->xml.load_file(path.c_str()); !result)
        throw LayoutError(file->name + ": " + result.description() + " at byte " + std::to_string(result.offset));
    if (name != "styles" && std::filesystem::exists(stage().layouts / "styles.xml")) {
        file->lender = load_layout("styles");
        file->styles = file->lender->styles;
    }
    for (auto s : file->xml.document_element().children("style"))
        file->styles[s.attribute("name").value()] = s;
    entry = {time, file};
    return file;
}
