/*
 * Shows the widgets on page 0 and the sprites of the stage's atlases, sorted by name, on the pages
 * after it. The buttons call Turn, and Show then destroys the old cells and clones new ones.
 */
#include "engine/app.hpp"
#include "engine/stage.hpp"
#include <fmt/format.h>

// Shows every widget and every sprite, page by page: ./play --set scene=Gallery
class Gallery final : public Component {
  public:
    void started() override { Show(0); }
    // Adding pages() keeps the sum from going below zero: with 3 pages, back from page 0 is (0 - 1
    // + 3) % 3 = 2.
    void Turn(int by) { Show((page + by + pages()) % pages()); }

  private:
    static constexpr int columns = 10, rows = 4;
    int page = 0;
    Label title{this, "title"};
    Button back{this, "back", &Gallery::Turn, -1}, on{this, "on", &Gallery::Turn, 1};
    Panel widgets{this, "widgets"}, sprites{this, "sprites"};
    Template cell{this, "cell"};

    // Page 0 and the sprite pages, rounded up: 81 names give 1 + 120 / 40 = 4.
    static int pages() { return 1 + int((stage().atlases->names().size() + columns * rows - 1) / (columns * rows)); }

    void Show(int to) {
        page = to;
        title.set_text(fmt::format("{} / {}", page + 1, pages()));
        widgets.set_active(page == 0);
        while (!sprites->children().empty())
            sprites->children().back()->destroy();
        if (page == 0)
            return;
        auto names = stage().atlases->names();
        std::ranges::sort(names);
        for (int i = 0; i < columns * rows; i++) {
            size_t at = size_t(page - 1) * columns * rows + i;
            if (at >= names.size())
                break;
            Object &o = cell.clone(*sprites.object(), std::string(names[at]));
            o.position = {-570.f + 126.f * float(i % columns), 230.f - 150.f * float(i / columns)};
            Sprite picture(o.find("picture"));
            picture.set_sprite(names[at]);
            picture.set_native_size();
            const Vec2 size = picture->size;
            // Only ever shrinks, and keeps the proportions: 224 by 104 gets the factor .5 and
            // becomes 112 by 52.
            picture->size = size * std::min({1.f, 112 / size.x, 104 / size.y});
            Label(o.find("name")).set_text(names[at]);
        }
    }
};
COMPONENT(Gallery);
