#pragma once
#include "engine/widgets/widgets.hpp"

// Typed text. Positions and limits count 16-bit units, as the server does.

class Input : public Widget {
  public:
    using Widget::Widget;
    // What Enter does (if nothing, it presses the dialog's button), and what follows every change: Input m_line{this, "line", {this, &Chat::OnEnter}, {this, &Chat::OnEdit}};
    Input(Part *owner, const char *path, Reaction submit, Reaction change = {})
        : Widget(owner, path), submit(std::move(submit)), change(std::move(change)) {}
    template <class C, class B, class... P, class... A>
        requires std::derived_from<C, B>
    Input(C *owner, const char *path, void (B::*f)(P...), A... a) : Input(owner, path, Reaction(owner, f, a...)) {}

    const std::string &text() const;
    void set_text(std::string_view, bool notify = true) const; // the caret goes to its end
    void set_hint(std::string_view) const;                     // shown while the text is empty
    void set_limit(int) const;                                 // 0: none
    void set_enabled(bool) const;
    void set_focus(bool) const; // on a phone this shows or hides the keyboard
    bool focused() const;
    void set_wrong(bool) const; // a red edge until the text changes
    void bind(Part &owner, Object &root, const Attributes &, const std::string &where) override;

  private:
    Reaction submit, change;
};

// Makes letters that the keyboard lacks: what stands before the caret once a key is typed behind it. Installed by
// whoever knows a typing method; null, or an empty answer, types the key itself.
extern std::function<std::string(const std::string &before, const std::string &key, int limit)> typing_method;

// ---- what the handle works on

enum class InputKind : uint8_t { text, number, email };

class InputState final : public Component {
  public:
    std::string base, hint; // the sprites' common name
    InputKind kind = InputKind::text;
    size_t limit = 0;
    bool secret = false, wrong = false;
    std::vector<Reaction> submits, changes;
    static inline Weak<InputState> Focused;

    const std::string &text() const { return as_utf8; }
    void set_text(std::string_view, bool notify);
    void focus(bool);
    void refresh();
    void key(const KeyPress &);
    static void next(const InputState *from, int by);
    void created() override;
    void disabled() override { focus(false); }

  private:
    friend class InputLook;
    std::u16string units;
    std::string as_utf8;
    size_t caret = 0, anchor = 0; // between them lies the selection
    double touched = 0;           // the caret shows at once after every key

    size_t from() const { return std::min(caret, anchor); }
    size_t to() const { return std::max(caret, anchor); }
    std::string part(size_t begin, size_t end) const;
    size_t step(size_t at, int by) const; // never into the middle of a pair
    void select(size_t anchor, size_t caret);
    void replace(size_t begin, size_t end, std::u16string_view with);
    void insert(std::u16string_view);
    void type(char32_t);
    void changed(bool notify);
    void OnPress();
    void OnDrag();
};

class InputLook final : public Look {
  public:
    SpriteLook ground;
    TextStyle style;
    bool wrap = false;           // lines as wide as the input
    float left = 24, right = 24; // between edge and text
    std::string composed;        // by the system's own typing method, not yet part of the text
    void draw(Object &, Painter &) override;
    size_t index_at(const Object &, Vec2 on_canvas) const;
    size_t index_beside(size_t at, int lines) const; // above or below

  private:
    static constexpr float edge = 12; // above and below wrapped text
    LaidText laid, laid_hint;
    std::string shown;
    Vec2 scroll; // of the text in its window
    Vec2 told;
    Rect window(const Object &) const;
    Vec2 caret(size_t) const;
    size_t nearest(float x, float y) const;
    void print(Painter &, const TextLayout &, const Rect &window, const Color &) const;
    void bar(Painter &, const Rect &window, Rect in_text, const Color &) const;
    void mark(Painter &, const Rect &window, size_t from, size_t to, float top, float height, const Color &) const;
};

// From the stage and the window
bool input_key(const KeyPress &);   // false: no input has taken it
void input_pressed(const Object *); // a press anywhere else ends the typing
void input_composing(std::string_view);
