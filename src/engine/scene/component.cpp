/*
 * Reads attributes, ties members to objects and looks up classes and actions by name. bind_all
 * hands its object and attributes to each registered member, which then seeks another object by
 * path or reads an attribute; whatever is needed but absent becomes a LayoutError. KnownClass
 * objects fill a map by name while statics are set up, so find_class has its full answers only
 * after that.
 */
#include "engine/scene/component.hpp"
#include "engine/basics/log.hpp"
#include "engine/scene/stage.hpp"
#include <map>
#include <sstream>

Component::~Component() = default;

// The mark is cleared before disabled() runs, so a second call, even from inside disabled(), does
// nothing.
void Component::switch_off() {
    if (std::exchange(on_since, {}))
        stage().guard([this] { disabled(); });
}

// Made at first use, so it exists whichever source file's KnownClass objects are set up first.
static std::map<std::string_view, const ClassInfo *> &known() {
    static std::map<std::string_view, const ClassInfo *> classes;
    return classes;
}

KnownClass::KnownClass(const ClassInfo &info) { known().emplace(info.name, &info); }

const ClassInfo *find_class(std::string_view name) {
    auto i = known().find(name);
    return i == known().end() ? nullptr : i->second;
}

// ---- binding

const char *Attributes::text(const char *name, const char *otherwise) const {
    auto *t = find(name);
    return t ? t : otherwise;
}
float Attributes::number(const char *name, float otherwise) const {
    auto all = numbers(name);
    return all.empty() ? otherwise : all[0];
}
std::vector<float> Attributes::numbers(const char *name) const {
    std::vector<float> all;
    if (const char *t = find(name)) {
        std::istringstream in(t);
        for (float f; in >> f;)
            all.push_back(f);
        // Reading has to stop at the text's end: "5 x" stops at the x and fails, and a blank text
        // fails too. Only a missing attribute gives an empty list.
        if (!in.eof() || all.empty())
            fail(std::string(name) + "=\"" + t + "\" is no number");
    }
    return all;
}
Vec2 Attributes::pair(const char *name, Vec2 otherwise) const {
    auto n = numbers(name);
    return n.empty() ? otherwise : Vec2{n[0], n.size() > 1 ? n[1] : n[0]};
}
int Attributes::choice(const char *name, std::span<const char *const> names, int otherwise) const {
    const char *t = find(name);
    if (!t)
        return otherwise;
    auto i = std::ranges::find(names, std::string_view(t));
    if (i == names.end())
        fail(std::string(name) + "=\"" + t + "\" is unknown");
    return int(i - names.begin());
}

namespace {
struct NoAttributes final : Attributes {
    NoAttributes() : Attributes({}) {}
    const char *find(const char *) const override { return nullptr; }
};
} // namespace

void Part::bind_all(Object &root, const Attributes &given, const std::string &where) {
    place = root;
    for (Bound *b : bound)
        b->bind(*this, root, given, where);
}

void Part::bind_all(Object &root) { bind_all(root, NoAttributes{}, root.name); }

Object *Bound::seek(Object &root) const {
    if (*path != '/')
        return root.find(path);
    Object *top = &root;
    while (top->parent())
        top = top->parent();
    return top->find(path + 1);
}

Object &Bound::need(Object &root, const std::string &where) const {
    if (Object *o = seek(root))
        return *o;
    throw LayoutError(where + " lacks \"" + path + "\"");
}

bool call_action(Object &object, std::string_view name, const std::string &value) {
    bool heard = false;
    // The size is asked anew on each turn because an action may add components.
    for (size_t i = 0; i < object.components().size(); i++) {
        Part &part = *object.components()[i];
        for (Action *a : part.actions)
            if (a->name() == name) {
                a->call(value);
                heard = true;
                // One action per component; the remaining components are still asked.
                break;
            }
    }
    if (!heard)
        log_line("nothing on {} answers to {}", object.name, name);
    return heard;
}
