#pragma once
#include "engine/scene/binding.hpp"
#include <filesystem>
#include <map>
#include <memory>
#include <pugixml.hpp>
#include <set>

// The files behind the layouts, and what their elements say.

struct LayoutFile {
    std::string name;
    pugi::xml_document xml;
    std::map<std::string, pugi::xml_node, std::less<>> styles;
    std::shared_ptr<const LayoutFile> lender; // of styles
};
using LayoutFileP = std::shared_ptr<const LayoutFile>;

// A layout is known by its file's name alone, in whichever folder it lies.
std::filesystem::path layout_path(std::string_view name);        // empty if there is none
std::vector<std::string> layouts_named(const std::string &name); // that one; for "page-*" all that begin so, in order

LayoutFileP load_layout(const std::string &name); // it stays in memory: templates are built from it at any time

// The file with {NAME} replaced by what the including element says of NAME; `used` are those names.
LayoutFileP filled_in(LayoutFileP, pugi::xml_node from, std::set<std::string> &used);

// What an element says, with that of its style behind it, and a record of what was read: the rest is a mistake.
class LayoutElement final : public Attributes {
  public:
    LayoutElement(pugi::xml_node node, const LayoutFile &file, std::string where, pugi::xml_node over = {})
        : Attributes(std::move(where)) {
        sources[0] = over;
        sources[1] = node;
        const char *style = find("style");
        if (!style)
            return;
        auto i = file.styles.find(style);
        if (i == file.styles.end())
            fail(std::string("there is no style \"") + style + "\"");
        sources[2] = i->second;
        find("name"); // the style's own
    }
    const char *find(const char *name) const override {
        for (const auto &s : sources)
            if (auto a = s.attribute(name)) {
                read.insert(name);
                return a.value();
            }
        return nullptr;
    }
    void was_read(const std::string &name) const { read.insert(name); }
    void check_all_read() const {
        for (int i : {0, 1})
            for (auto a : sources[i].attributes())
                if (!read.contains(a.name()))
                    fail(std::string("nothing here knows the attribute ") + a.name());
    }

  private:
    pugi::xml_node sources[3];
    mutable std::set<std::string, std::less<>> read;
};
