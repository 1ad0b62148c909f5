#pragma once
#include "engine/scene/component.hpp"
#include "engine/widgets/widgets.hpp"

// The scene on the screen, its clock, and the order in which everything is called. There is one stage at a time.
//
// A frame: scene change - web replies - input - fixed steps - starts - update() - tweens and clips - routines whose
// wait is over - drawing - routines that wait for the end of the frame.

// How many units the canvas shows. A scene's own root is then scaled so that its 1280 x 720 always fit.
struct Scaling {
    bool flexible = false; // units are pixels as long as the height stays between the limits
    Vec2 fitted{1280, 720};
    float lowest = 720, highest = 900;
};

class Http;
class Stage {
  public:
    // without a window nothing is drawn (tests of pure behaviour); letters and sprites come from the assets folder
    Stage(Window *, const std::filesystem::path &assets, const std::filesystem::path &layouts);
    ~Stage();

    Window *const window;
    std::unique_ptr<Fonts> fonts;
    std::unique_ptr<Atlases> atlases;
    std::filesystem::path layouts;
    std::unique_ptr<Http> http; // from the first request on (get.hpp)

    double now = 0, delta = 0; // seconds since the start, and of this frame or fixed step
    uint64_t frames = 0;
    void frame(double seconds); // by hand in tests

    // ---- scenes
    const std::string &scene_name() const { return name; }
    Object &scene() { return *current; }
    Object &survivors() { return *lasting; }
    Object *find(std::string_view path) const; // in the scene, then among the survivors
    bool knows_scene(std::string_view) const;
    void change_scene(std::string name); // at the start of the next frame; an unknown one is refused and logged
    bool changing() const { return !next.empty(); }

    // ---- canvas
    void set_scaling(const Scaling &);
    Vec2 canvas() const { return visible; }
    float pixels() const { return per_unit; } // of the window, for a canvas unit
    Vec2 from_window(Vec2 pixel) const;       // origin above left
    Vec2 to_window(Vec2 on_canvas) const;
    void draw();         // one picture, not shown yet
    bool unseen = false; // frames draw nothing: a script that takes pictures draws them itself

    // ---- errors in what objects do: told here, and everything else goes on. Unset, as in tests, they come out of frame().
    std::function<void(const std::exception &)> on_error;
    template <class F> void guard(F &&f) {
        if (!on_error)
            return f();
        try {
            f();
        } catch (const std::exception &e) {
            on_error(e);
        }
    }

    // ---- input, as it comes from the window or a script; handled in the next frame, in order
    void input(const InputEvent &);
    void resized();
    void paused(bool);
    void focused(bool);
    void quitting();

  private:
    friend class Object;
    friend class Component;
    struct Layer {
        int order = 0, depth = 0, number = 0, clip = -1, fade = -1;
    };
    struct Item {
        Object *object;
        Affine at;
        float alpha;
        int clip, fade;
    };
    struct List { // what is drawn, or what can be touched, and its order from the back to the front
        std::vector<Item> items;
        std::vector<std::pair<uint64_t, int>> order;
        std::vector<Rect> clips;
        std::vector<float> fades; // of what fades as one picture
        int panels = 0;
        bool touch = false;
        void fill(const Stage &);
        void add(Object &, const Affine &, float alpha, Layer);
        float fade_together(const Object &, float alpha, Layer &);
    };
    std::unique_ptr<Object> current, lasting;
    std::vector<std::unique_ptr<Object>> graves;
    std::string name, next;
    static constexpr double step = .02; // seconds of a fixed one
    double unstepped = 0;
    Scaling scaling;
    Vec2 visible{1280, 720};
    float per_unit = 1;
    List picture, touched;
    std::vector<Component *> starting, updating, stepping;

    void enter_scene();
    void clear_graves();
    void call_starts();
    void joined(Component &);
    void left(Component &);
    void call(std::vector<Component *> &, void (Component::*)());
    friend Object *pick(Vec2, std::string_view, const Object *);
};
Stage &stage();
inline Wait load_scene(std::string name) {
    stage().change_scene(std::move(name));
    return until([] { return !stage().changing(); });
}

// Draws an object's look at its place.
class Painter {
  public:
    Painter(Window &w, const Affine &at, float alpha) : window(w), at(at), alpha(alpha) {}
    Window &window;
    const Affine &at;
    float alpha; // of the object and all above
    void quad(const Texture &, const Rect &where, float u0, float v0, float u1, float v1, const Color &,
              Blend = Blend::normal);
    Vec2
    on_pixel(Vec2 place) const; // the nearest whole pixel, where letters are sharp; nothing else while scaled or turned
};
