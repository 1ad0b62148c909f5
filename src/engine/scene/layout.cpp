/*
 * Turns layout XML into a tree of objects. A Builder walks the nodes: an element gets its look
 * from its ElementKind, if it has one, then its place, docks, panel and components, and then its
 * children. Components are bound only when the whole tree stands. An include runs the same walk
 * with the other file made current for a while, and two elements then describe one object. A
 * template is left as an inactive object that notes its source, from which Template::clone starts
 * the walk again.
 */
#include "engine/scene/layout.hpp"
#include "engine/motion/clip_data.hpp"
#include "engine/scene/layout_file.hpp"
#include "engine/scene/stage.hpp"
#include <sstream>

std::function<std::string(std::string_view)> layout_text = [](std::string_view name) { return std::string(name); };

std::string layout_words(const char *text) {
    // A lone "$" is plain text. Words from layout_text go out as they come; only literal texts get
    // their new lines here.
    if (*text == '$' && text[1])
        return layout_text(text + 1);
    std::string s = text;
    for (size_t i = 0; (i = s.find("\\n", i)) != s.npos;)
        s.replace(i, 2, "\n");
    return s;
}

// What a clone is built from.
struct TemplateSource {
    // A node is only a handle into its document, so the file is held for as long as clones may be
    // made.
    LayoutFileP file;
    pugi::xml_node node;
    std::string where;
};

namespace {

std::map<std::string_view, const ElementKind *> &kinds() {
    static std::map<std::string_view, const ElementKind *> k;
    return k;
}

class TemplateNode final : public Component {
  public:
    std::shared_ptr<const TemplateSource> source;
};

// ---- what every element may say

Color color_of(const LayoutElement &e) {
    Color c;
    if (const char *hex = e.find("color")) {
        char *end;
        auto rgb = std::strtoul(hex, &end, 16);
        // The number must end after exactly six characters: "FFD25" and "FFD25E0" both fail.
        if (end != hex + 6 || *end)
            e.fail(std::string("color=\"") + hex + "\" is no RRGGBB");
        c = Color::hex(uint32_t(rgb));
    }
    c.a = e.number("alpha", 1);
    return c;
}

// Without a parent, coordinates refer to a 1280 x 720 screen with its centre at 0, 0.
Rect around(const Object *parent) { return parent ? parent->rect() : Rect{-640, -360, 1280, 720}; }

bool is_free_label(const Object &o) {
    auto *l = dynamic_cast<LabelLook *>(o.look.get());
    return l && l->free;
}

// place goes before mid, and mid before at. The file counts y down while objects count it up: with
// place="100 50 200 80", pivot .5 .5, scale 1 and no parent, x is -640 + 100 + 100 = -440 and y is
// -360 + 720 - 50 - 40 = 270.
void place(Object &o, const LayoutElement &e, const Object *parent) {
    o.size = e.pair("size", o.size);
    o.pivot = e.pair("pivot", o.pivot);
    o.angle = e.number("angle");
    o.scale = e.pair("scale", {1, 1});
    if (auto p = e.numbers("place"); !p.empty()) {
        if (p.size() == 4)
            o.size = {p[2], p[3]};
        else if (p.size() != 2)
            e.fail("place needs 2 or 4 numbers");
        const Rect outer = around(parent);
        // Scaled things keep the corner that was named.
        const Vec2 drawn = o.size * o.scale;
        const Vec2 pivot = is_free_label(o) ? Vec2{0, 1} : o.pivot; // the point named, whatever its size becomes
        o.position = {outer.x + p[0] + pivot.x * drawn.x, outer.y + outer.h - p[1] - (1 - pivot.y) * drawn.y};
    } else if (auto m = e.numbers("mid"); !m.empty()) {
        if (m.size() < 2)
            e.fail("mid needs 2 or 3 numbers");
        // The height follows: 200 x 100 with a wanted width of 50 becomes 50 x 25. With no width
        // of its own there is nothing to scale from.
        if (m.size() > 2 && o.size.x > 0)
            o.size = o.size * (m[2] / o.size.x);
        const Rect outer = around(parent);
        // The attribute names the middle but position is that of the pivot: with pivot 0 0 and 200
        // x 100 it lies 100 left of the middle and 50 below it.
        o.position = Vec2{outer.x + m[0], outer.y + outer.h - m[1]} + (o.pivot - Vec2{.5f, .5f}) * o.size * o.scale;
    } else
        o.position = e.pair("at", {});
}

// Turns the position into distances from the parent's edges, so place() must have run. A child 200
// wide that begins 1000 from the left of a parent 1280 wide gets right = {1, 1000 + 200 - 1280} =
// {1, -80}. Several words add up, as in "left top".
void dock(Object &o, const LayoutElement &e, const Object *parent) {
    const char *text = e.find("dock");
    if (!text)
        return;
    const Rect outer = around(parent), own = o.rect();
    const float left = o.position.x + own.x - outer.x, bottom = o.position.y + own.y - outer.y;
    auto a = std::make_unique<Anchor>();
    a->point = is_free_label(o);
    std::istringstream in(text);
    for (std::string word; in >> word;) {
        const bool x = word == "fill" || word == "fill-x", y = word == "fill" || word == "fill-y";
        if (word == "left" || x)
            a->left = {0, left};
        if (word == "right" || x)
            a->right = {1, left + own.w - outer.w};
        if (word == "bottom" || y)
            a->bottom = {0, bottom};
        if (word == "top" || y)
            a->top = {1, bottom + own.h - outer.h};
        if (word == "cover")
            a->cover = o.size;
        else if (!x && !y && word != "left" && word != "right" && word != "bottom" && word != "top")
            e.fail("dock=\"" + word + "\" is unknown");
    }
    o.anchor = std::move(a);
}

void panel(Object &o, const LayoutElement &e) {
    const char *depth = e.find("panel"), *order = e.find("order"), *clip = e.find("clip");
    // Any one of the three makes a panel; its depth is 0 unless given. The clip is the rectangle
    // as it is now, so the size must be set before.
    if (depth || order || clip) {
        o.panel = std::make_unique<Panel_>();
        o.panel->depth = int(e.number("panel"));
        if (order)
            o.panel->order = int(e.number("order"));
        if (clip && e.flag("clip"))
            o.panel->clip = o.rect();
    }
    if (auto t = e.numbers("touch"); !t.empty()) {
        // Two numbers are a size; otherwise the first only switches touch on or off.
        if (t.size() == 2)
            touchable(o).size = Vec2{t[0], t[1]};
        else
            touchable(o).enabled = t[0] != 0;
    }
    if (const char *tag = e.find("tag"))
        touchable(o).tag = tag;
    if (e.find("drags"))
        touchable(o).drags = e.flag("drags");
}

void components(Object &o, const LayoutElement &e) {
    std::istringstream classes(e.text("class"));
    for (std::string name; classes >> name;) {
        const ClassInfo *info = find_class(name);
        if (!info)
            e.fail("there is no class " + name);
        o.add(*info, false);
    }
}

// ---- the tree

class Builder {
  public:
    explicit Builder(LayoutFileP f) : file(std::move(f)) {}
    std::unique_ptr<Object> build(pugi::xml_node, Object *parent, const std::string &where, pugi::xml_node over = {},
                                  LayoutFileP includer = {});
    // Waits for the whole tree because a path may lead to an element that is built later. The
    // check for unread attributes comes last, since components read theirs while they bind.
    void bind() { // when the whole tree stands
        for (auto &p : pending) {
            for (auto &c : p.object->components())
                c->bind_all(*p.object, p.element, p.element.where);
            p.element.check_all_read();
        }
    }

  private:
    struct Pending {
        Object *object;
        LayoutElement element;
    };
    LayoutFileP file;
    // Keeps included files loaded until bind(), as pending elements still read from their nodes.
    std::vector<LayoutFileP> held;
    std::set<std::string> given; // names that the file being included takes from its element
    std::vector<Pending> pending;

    void children(pugi::xml_node, Object &, const std::string &where);
};

void Builder::children(pugi::xml_node node, Object &o, const std::string &where) {
    for (auto child : node.children()) {
        std::string_view kind = child.name();
        if (child.type() != pugi::node_element || kind == "style" || kind == "art")
            continue;
        if (kind == "clip") {
            // An object has one ClipSet, where clips of an included file and of the including
            // element gather.
            auto *set = o.get<ClipSet>();
            (set ? *set : o.add_component<ClipSet>()).all.push_back(read_clip(child, where));
        } else if (kind == "include") {
            for (const std::string &name : layouts_named(child.attribute("file").value())) {
                std::set<std::string> used;
                LayoutFileP other = filled_in(load_layout(name), child, used);
                std::swap(given, used);
                held.push_back(other);
                // From here other holds the including file, which build() takes as includer. The
                // swaps after it put file and given back for the next sibling.
                std::swap(file, other);
                o.adopt(build(file->xml.document_element(), &o, where, child, other));
                std::swap(file, other);
                std::swap(given, used);
            }
        } else
            o.adopt(build(child, &o, where));
    }
}

// For the root of an included file, node is that root and over the element that includes it. Both
// describe the same object, and a name in over goes first.
std::unique_ptr<Object> Builder::build(pugi::xml_node node, Object *parent, const std::string &outer,
                                       pugi::xml_node over, LayoutFileP includer) {
    std::string kind = node.name();
    const char *name = (over.attribute("name") ? over : node).attribute("name").value();
    const std::string where = outer + "/" + (*name ? name : kind.c_str());
    LayoutElement e(node, *file, where, over);
    // Asked for only so that they count as read when check_all_read() runs.
    e.find("name");
    e.find("file");
    if (over)
        for (auto &name : std::exchange(given, {}))
            e.was_read(name);
    auto made = std::make_unique<Object>(name);
    Object &o = *made;
    // Inside a tree a template stays unbuilt. A clone is built without a parent, so it passes this
    // test and goes on like an object.
    if (kind == "template" && parent) {
        o.set_active(false);
        o.add_component<TemplateNode>().source = std::make_shared<TemplateSource>(TemplateSource{file, node, where});
        return made;
    }
    const auto found = kinds().find(kind);
    const ElementKind *own = found == kinds().end() ? nullptr : found->second;
    if (kind == "scene")
        o.size = {1280, 720};
    else if (own)
        own->make(o, e);
    else if (kind != "object" && kind != "template")
        e.fail("there is no element <" + kind + ">");

    // The order matters: place() starts from the size and look that make left, and dock() measures
    // from the position that place() sets.
    place(o, e, parent);
    dock(o, e, parent);
    o.color = color_of(e);
    o.depth = int(e.number("depth"));
    o.drawn = e.flag("drawn", true);
    o.whole = e.flag("whole");
    panel(o, e);
    if (own && own->finish)
        own->finish(o, e);
    components(o, e);
    // Children are built at the size that the file's root states, then the include's size comes
    // back. In a file drawn 400 wide and included at 600, a child that ends 20 from the right gets
    // {1, -20} and ends at 580 once its anchors are updated.
    const Vec2 size = o.size;
    if (over && node.attribute("size")) // a file's docks hold to the edges that it was drawn with
        o.size = LayoutElement(node, *file, where).pair("size", size);
    children(node, o, where);
    if (o.size != size) {
        o.size = size;
        for (auto &c : o.children())
            c->update_anchors();
    }
    if (over) { // what the including element holds has the styles of its own file
        std::swap(file, includer);
        children(over, o, where);
        std::swap(file, includer);
    }
    if (!e.flag("active", true))
        o.set_active(false);
    // Children were entered before this point, so they are bound before their parent.
    pending.push_back({&o, std::move(e)});
    return made;
}

std::unique_ptr<Object> build(LayoutFileP file, pugi::xml_node node, Object *parent, const std::string &where) {
    Builder b(std::move(file));
    auto made = b.build(node, parent, where);
    b.bind();
    return made;
}

} // namespace

// The map keeps this address, so the object must last as long as layouts are built. A second kind
// of the same name is not entered.
ElementKind::ElementKind(const char *name, Step make, Step finish) : make(std::move(make)), finish(std::move(finish)) {
    kinds().emplace(name, this);
}

void Template::bind(Part &, Object &root, const Attributes &, const std::string &where) {
    auto *node = need(root, where).get<TemplateNode>();
    if (!node)
        throw LayoutError(where + "/" + path + " is no template");
    // The source is shared, so cloning still works after the object that stood for the template is
    // gone.
    source = node->source;
}

// Needs bind() to have run. The copy is built and bound before the parent adopts it, so its own
// place is reckoned in the 1280 x 720 rectangle and a "/" path inside it starts at the copy's top.
// The given name replaces the template's, even when empty.
Object &Template::clone(Object &parent, std::string name) const {
    auto made = build(source->file, source->node, nullptr, source->where);
    made->name = std::move(name);
    return parent.adopt(std::move(made));
}

std::unique_ptr<Object> build_layout(const std::string &name) {
    LayoutFileP file = load_layout(name);
    return build(file, file->xml.document_element(), nullptr, file->name);
}
