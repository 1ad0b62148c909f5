#pragma once
#include "engine/scene/object.hpp"
#include <charconv>
#include <cstring>
#include <functional>
#include <span>
#include <stdexcept>
#include <vector>

// Members that a layout fills in. A class declares what it uses of its layout, and what a tap does:
//
//   class PANEL_MessageBox : public PopupPanel {
//       Label          m_lbMessage{this, "frame/message"};
//       Button         m_btnOK{this, "frame/ok", &PANEL_MessageBox::OnOK};     // may take fixed arguments
//       Maybe<Sprite>  m_mark{this, "frame/mark"};                             // the layout may lack it
//       Each<Row>      rows{this, "rows"};                                     // a record for every child
//       Ref<Fader>     fader{this, "frame"};                                   // another component
//       Template       m_line{this, "lines/line"};                             // something to clone
//       Setting<float> fSpeed{this, "speed", 5};                               // an attribute of the component's element
//       Action         open{this, "CardSpriteOpen", &Card::CardSpriteOpen};    // what clips and layouts call by name
//   };
//
// Paths start at the component's object, "/" in front at the scene's root. What the layout lacks is an error at load.

class Bound;
class Component;

struct LayoutError : std::runtime_error {
    using runtime_error::runtime_error;
};

// The attributes that an element gives to its components. What can't be read is a LayoutError.
class Attributes {
  public:
    explicit Attributes(std::string where) : where(std::move(where)) {}
    virtual ~Attributes() = default;
    virtual const char *find(const char *name) const = 0; // null: not set
    const char *text(const char *name, const char *otherwise = "") const;
    float number(const char *name, float otherwise = 0) const;
    bool flag(const char *name, bool otherwise = false) const { return number(name, otherwise) != 0; }
    std::vector<float> numbers(const char *name) const;
    Vec2 pair(const char *name, Vec2 otherwise) const; // one number counts for both
    int choice(const char *name, std::span<const char *const> names, int otherwise) const;
    [[noreturn]] void fail(const std::string &what) const { throw LayoutError(where + ": " + what); }
    const std::string where;
};

// Owns bound members: a component, or a record of widgets as in Each<Row>.
class Part : public Tracked {
  public:
    Object *object() const { return place.get(); }
    void bind_all(Object &root, const Attributes &, const std::string &where);
    void bind_all(Object &root); // without attributes

  protected:
    Part() = default;
    ~Part() = default;

  private:
    friend class Bound;
    friend class Object;
    friend class Action;
    friend bool call_action(Object &, std::string_view, const std::string &);
    void lose() { forget(); }
    Weak<Object> place;
    std::vector<Bound *> bound;
    std::vector<class Action *> actions;
};

class Bound {
  public:
    Bound() = default;
    Bound(Part *owner, const char *path) : path(path) { owner->bound.push_back(this); }
    Bound(const Bound &) {} // a copy refers to the same thing but is not bound again
    Bound &operator=(const Bound &) { return *this; }
    virtual void bind(Part &owner, Object &root, const Attributes &, const std::string &where) = 0;

  protected:
    virtual ~Bound() = default;
    const char *path = "";
    Object *seek(Object &root) const;                           // null if missing
    Object &need(Object &root, const std::string &where) const; // throws LayoutError
};

// A member function to call on a tap or another event, with fixed arguments; dropped when its owner died.
struct Reaction {
    Weak<Part> owner;
    std::function<void()> call;
    Reaction() = default;
    template <class C, class B, class... P, class... A>
        requires std::derived_from<C, B>
    Reaction(C *c, void (B::*f)(P...), A... a) : owner(c), call([c, f, a...] { (static_cast<B *>(c)->*f)(a...); }) {}
    void operator()() const {
        if (call && owner)
            call();
    }
    explicit operator bool() const { return call && owner; }
};

template <class T> class Setting final : public Bound {
  public:
    Setting(Part *owner, const char *name, T otherwise = {}) : Bound(owner, name), value(std::move(otherwise)) {}
    operator const T &() const { return value; }
    const T &operator*() const { return value; }
    const T *operator->() const { return &value; }
    Setting &operator=(T v) {
        value = std::move(v);
        return *this;
    }
    void bind(Part &, Object &, const Attributes &given, const std::string &where) override {
        const char *text = given.find(path);
        if (!text)
            return;
        if constexpr (std::is_same_v<T, bool>)
            value = given.flag(path);
        else if constexpr (std::is_enum_v<T>)
            value = T(int(given.number(path)));
        else if constexpr (std::is_same_v<T, Vec2>)
            value = given.pair(path, value);
        else if constexpr (std::is_arithmetic_v<T>) {
            auto [end, error] = std::from_chars(text, text + strlen(text), value);
            if (error != std::errc{} || *end)
                throw LayoutError(where + ": " + path + "=\"" + text + "\" is no number");
        } else
            value = T(text);
    }

  private:
    T value;
};

template <class T> class Ref final : public Bound {
  public:
    Ref() = default;
    Ref(Part *owner, const char *path) : Bound(owner, path) {}
    T *get() const { return to.get(); }
    T *operator->() const { return to.get(); }
    explicit operator bool() const { return bool(to); }
    void bind(Part &, Object &root, const Attributes &, const std::string &where) override {
        to = need(root, where).template get<T>();
        if (!to)
            throw LayoutError(where + "/" + path + " lacks its component");
    }

  private:
    Weak<T> to;
};

// Something that a layout describes and code makes any number of.
class Template final : public Bound {
  public:
    Template(Part *owner, const char *path) : Bound(owner, path) {}
    Object &clone(Object &parent, std::string name = {}) const;
    template <class T> T &clone(Object &parent, std::string name = {}) const { // its component T
        if (T *made = clone(parent, std::move(name)).template get<T>())
            return *made;
        throw LayoutError(std::string(path) + " makes things without the component that is wanted");
    }
    void bind(Part &, Object &root, const Attributes &, const std::string &where) override;

  private:
    std::shared_ptr<const struct TemplateSource> source;
};

class Action final : public Bound {
  public:
    template <class C, class B, class... P>
        requires std::derived_from<C, B> && (sizeof...(P) <= 1)
    Action(C *owner, const char *name, void (B::*f)(P...)) : Bound(owner, name) {
        call = [owner, f](const std::string &value) {
            if constexpr (sizeof...(P) == 0)
                (static_cast<B *>(owner)->*f)();
            else
                (static_cast<B *>(owner)->*f)(read<std::remove_cvref_t<P>...>(value));
        };
        static_cast<Part *>(owner)->actions.push_back(this);
    }
    void bind(Part &, Object &, const Attributes &, const std::string &) override {}
    std::string_view name() const { return path; }
    std::function<void(const std::string &value)> call;

  private:
    template <class P> static P read(const std::string &value) {
        if constexpr (std::is_arithmetic_v<P>)
            return P(std::atof(value.c_str()));
        else
            return P(value);
    }
};
// Calls the action of that name on every component of the object; false (and a line in the log) if none has it.
bool call_action(Object &, std::string_view name, const std::string &value = {});

// A record of widgets, or a single widget, for every child of an object.
template <class T> class Each final : public Bound {
  public:
    Each(Part *owner, const char *path) : Bound(owner, path) {}
    T &operator[](size_t i) const { return *all.at(i); }
    size_t size() const { return all.size(); }
    bool empty() const { return all.empty(); }
    struct Iterator {
        typename std::vector<std::unique_ptr<T>>::const_iterator at;
        T &operator*() const { return **at; }
        Iterator &operator++() {
            ++at;
            return *this;
        }
        bool operator==(const Iterator &) const = default;
    };
    Iterator begin() const { return {all.begin()}; }
    Iterator end() const { return {all.end()}; }
    void bind(Part &, Object &root, const Attributes &none, const std::string &where) override {
        all.clear();
        for (auto &child : need(root, where).children()) {
            if constexpr (std::derived_from<T, Part>) {
                all.push_back(std::make_unique<T>());
                all.back()->bind_all(*child, none, where + "/" + path + "/" + child->name);
            } else
                all.push_back(std::make_unique<T>(child.get()));
        }
    }

  private:
    std::vector<std::unique_ptr<T>> all;
};
