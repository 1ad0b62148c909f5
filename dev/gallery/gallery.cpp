/*
 * Leafs through the pages built in the scene and then through a grid of all sprite names in the
 * atlases. The buttons call Turn, which wraps the number round, and Show switches the scene's
 * pages and refills the grid from the cell template.
 */
#include "anim/effects.hpp"
#include "engine/device/app.hpp"
#include "engine/scene/stage.hpp"
#include <fmt/format.h>

// Shows what stands in its "pages", then every sprite: ./play --set scene=Gallery
class Gallery final : public Component {
  public:
    void started() override { Show(0); }
    // pages() is added because the remainder of a negative number is negative: from page 0 of 7,
    // back gives (0 - 1 + 7) % 7 = 6.
    void Turn(int by) { Show((page + by + pages()) % pages()); }

  private:
    static constexpr int columns = 10, rows = 4;
    int page = 0;
    Label title{this, "title"};
    Button back{this, "back", &Gallery::Turn, -1}, on{this, "on", &Gallery::Turn, 1};
    Each<Widget> own{this, "pages"};
    Widget sprites{this, "sprites"};
    Template cell{this, "cell"};

    int pages() const {
        // Rounds up to whole pages of 40: 80 sprites need 2, 81 need 3.
        return int(own.size()) + int((stage().atlases->names().size() + columns * rows - 1) / (columns * rows));
    }

    void Show(int to) {
        page = to;
        title.set_text(fmt::format("{} / {}", page + 1, pages()));
        // On a sprite page no index matches, so all of the scene's own pages go off.
        for (size_t i = 0; i < own.size(); i++)
            own[i].set_active(page == int(i));
        destroy_children(sprites);
        if (page < int(own.size()))
            return;
        auto names = stage().atlases->names();
        std::ranges::sort(names);
        for (int i = 0; i < columns * rows; i++) {
            // With 2 own pages, cell 5 of page 3 shows name (3 - 2) * 40 + 5 = 45.
            size_t at = (size_t(page) - own.size()) * columns * rows + i;
            if (at >= names.size())
                break;
            Object &o = cell.clone(*sprites.object(), std::string(names[at]));
            // Integer division gives the row: cell 13 is in column 3 of row 1, at x -192 and y 80.
            o.position = {-570.f + 126.f * float(i % columns), 230.f - 150.f * float(i / columns)};
            Sprite picture(o.find("picture"));
            picture.set_sprite(names[at]);
            picture.set_native_size();
            const Vec2 size = picture->size;
            // Shrinks to fit 112 by 104 in proportion and never enlarges: 224 by 104 becomes 112
            // by 52.
            picture->size = size * std::min({1.f, 112 / size.x, 104 / size.y});
            Label(o.find("name")).set_text(names[at]);
        }
    }
};
COMPONENT(Gallery);
