/*
 * Measures the scene layer with a busy picture in three ways: against SDL's renderer drawing the
 * same layout, by the thread's CPU time, and by its allocations. Placement functions shared by
 * both sides turn an index and a frame number into a position, so that the two draw alike. The
 * yardstick takes its textures from pictures that the client's own window has drawn, which is why
 * a table must exist before it. Both sides count their frames themselves to move the cards.
 */
#include "benches/bench.hpp"
#include "engine/device/places.hpp"
#include "engine/scene/stage.hpp"
#include "tests/allocations.hpp"
#include <SDL.h>

namespace {

constexpr int SPRITES = 400, MOVING = 100, LABELS = 60, CARDS = 52;

// Names repeat after 52: index 0 and index 52 both give card-1.
std::string card(int i) { return "card-" + std::to_string(i % CARDS + 1); }
std::string words(int i) { return "Người chơi " + std::to_string(i) + ": 12,480K"; }
// Forty cards a row, 30 apart, with the origin in the middle of the screen: card 45 starts at x =
// 5 * 30 - 640 = -490, y = 60 - 360 = -300. The first hundred slide right by one unit a frame and
// jump back after sixty; the others stand still.
Rect card_place(int i, int frame) {
    const int way = i < MOVING ? frame % 60 : 0;
    return {float(i % 40) * 30 - 640 + float(way), float(i / 40) * 60 - 360, 71, 98};
}
Vec2 words_place(int i) { return {float(i % 5) * 250 - 500, float(i / 5) * 58 - 330}; }

// A full table as the client draws it.
class Table {
  public:
    explicit Table(int w = 1280, int h = 720) : window({.w = w, .h = h, .headless = true}) {
        for (int i = 0; i < SPRITES; i++) {
            Object &o = stage.scene().add();
            auto look = std::make_unique<SpriteLook>();
            look->set(card(i));
            o.look = std::move(look);
            const Rect r = card_place(i, 0);
            o.size = {r.w, r.h};
            cards.push_back(&o);
        }
        for (int i = 0; i < LABELS; i++) {
            Object &o = stage.scene().add();
            auto look = std::make_unique<LabelLook>();
            look->text = words(i);
            look->shadow = 0;
            look->style.size = 20;
            o.look = std::move(look);
            o.size = {200, 30};
            o.position = words_place(i);
        }
    }
    void frame() {
        frames++;
        // Positions are set for the resting cards, too; theirs come out the same as before.
        for (int i = 0; i < SPRITES; i++)
            cards[i]->position = card_place(i, frames).center();
        stage.frame(1 / 60.);
    }
    Window window;
    // Takes the window's address, so the window has to be declared above it: members are built in
    // order of declaration and destroyed in reverse.
    Stage stage{&window, built_assets(), "."};

  private:
    // The objects belong to the stage's scene; these pointers last as long as it keeps them.
    std::vector<Object *> cards;
    int frames = 0;
};

// The same picture from SDL's own renderer, on the same driver.
class Bare {
  public:
    explicit Bare(Table &table) { // whose window draws the pictures that this one pastes
        constexpr int columns = 9, w = 213, h = 294;
        // Nine columns and 52 / 9 + 1 = 6 rows make a sheet of 1917 by 1764 pixels.
        table.window.resize(columns * w, (CARDS / columns + 1) * h);
        table.window.begin({1, 1});
        for (int i = 0; i < CARDS; i++) {
            const SpriteInfo &s = *table.stage.atlases->find(card(i));
            const SDL_Rect r = cards[i] = {i % columns * w, i / columns * h, w, h};
            // From pixels, counted down from the top left, to a unit square around the middle with
            // y upwards: pixel (0, 0) becomes (-.5, .5).
            auto corner = [&](int x, int y, float u, float v) {
                return Vertex{
                    {float(x) / float(table.window.width()) - .5f, .5f - float(y) / float(table.window.height())},
                    u,
                    v,
                    ~0u};
            };
            table.window.quad(*s.page->texture(),
                              {corner(r.x, r.y, s.u0, s.v0), corner(r.x + w, r.y, s.u1, s.v0),
                               corner(r.x + w, r.y + h, s.u1, s.v1), corner(r.x, r.y + h, s.u0, s.v1)});
        }
        table.window.end();
        // Has to be read before the window is resized and drawn on again.
        const Image card_sheet = table.window.read();
        table.window.resize(1280, 720);
        // Draws the table at full size, so that the labels can be cut out of the picture that is
        // read next.
        table.frame();
        const Image picture = table.window.read();

        // SDL reads the driver hint when the renderer is created and the scale hint when a texture
        // is, so both come first.
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
        SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
        window = SDL_CreateWindow("", 0, 0, 1280, 720, SDL_WINDOW_OPENGL);
        renderer = SDL_CreateRenderer(window, -1, 0);
        card_texture = texture(card_sheet);
        word_texture = texture(picture);
        // Looked up once the renderer has made its GL context.
        finish = reinterpret_cast<void (*)()>(SDL_GL_GetProcAddress("glFinish"));
    }
    ~Bare() {
        SDL_DestroyRenderer(renderer);
        SDL_DestroyWindow(window);
    }
    void frame() {
        frames++;
        SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
        SDL_RenderClear(renderer);
        // From the scene's rectangle, with y upwards and its lower edge at r.y, to SDL's, with y
        // downwards. A card at (-640, -360), 98 high, lands at (0, 622).
        auto place = [](const Rect &r) { return SDL_FRect{r.x + 640, 360 - r.y - r.h, r.w, r.h}; };
        for (int i = 0; i < SPRITES; i++) {
            const SDL_FRect to = place(card_place(i, frames));
            SDL_RenderCopyF(renderer, card_texture, &cards[i % CARDS], &to);
        }
        for (int i = 0; i < LABELS; i++) {
            const Vec2 middle = words_place(i);
            const SDL_FRect to = place({middle.x - 100, middle.y - 15, 200, 30});
            // A label is copied from the very place where it stood in the client's picture, so
            // source and target coincide.
            const SDL_Rect from{int(to.x), int(to.y), 200, 30};
            SDL_RenderCopyF(renderer, word_texture, &from, &to);
        }
        SDL_RenderPresent(renderer);
        // Waits for the driver, so that the measured time holds the drawing and not just the
        // queueing of commands.
        finish();
    }

  private:
    SDL_Window *window;
    SDL_Renderer *renderer;
    SDL_Texture *card_texture, *word_texture;
    SDL_Rect cards[CARDS];
    void (*finish)();
    int frames = 0;

    SDL_Texture *texture(const Image &image) {
        SDL_Texture *t =
            SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, image.w, image.h);
        SDL_UpdateTexture(t, nullptr, image.rgba.data(), image.w * 4);
        SDL_SetTextureBlendMode(t, SDL_BLENDMODE_BLEND);
        return t;
    }
};

double frame_ratio() {
    Table table;
    SDL_Window *window = SDL_GL_GetCurrentWindow();
    SDL_GLContext context = SDL_GL_GetCurrentContext();
    Bare bare(table);
    double own = 1e9, yardstick = 1e9;
    for (int i = 0; i < 300; i++) { // in turns, so that other programs disturb both alike
        // The yardstick's renderer works in a context of its own, so the table's has to be made
        // current again before its turn.
        SDL_GL_MakeCurrent(window, context);
        own = std::min(own, once([&] {
                           table.frame();
                           table.window.show();
                       }));
        yardstick = std::min(yardstick, once([&] { bare.frame(); }));
    }
    SDL_GL_MakeCurrent(window, context);
    // The two minima may come from different turns. 1.5 means that the client takes half as long
    // again as SDL.
    return own / yardstick;
}

// The layer's own work: hardly a pixel is drawn, and the driver's threads do not count.
double frame_ms() {
    Table table(16, 9);
    double best = 1e9;
    for (int i = 0; i < 1000; i++)
        best = std::min(best, once([&] { table.frame(); }, CLOCK_THREAD_CPUTIME_ID));
    return best * 1e3;
}

double frame_allocations() {
    Table table;
    // Lets caches and buffers grow first, so that what is counted afterwards is the steady state.
    for (int i = 0; i < 100; i++)
        table.frame();
    const size_t before = allocations().count;
    for (int i = 0; i < 100; i++)
        table.frame();
    // A mean: 250 allocations in the hundred frames give 2.5.
    return double(allocations().count - before) / 100;
}

const Bench ratio("frame_ratio", frame_ratio), ms("frame_ms", frame_ms), taken("frame_allocations", frame_allocations);

} // namespace
