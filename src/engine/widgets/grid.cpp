/*
 * Places the active children of a box in cells, row by row, and fits the box's size to them. It
 * runs when the box is created; later changes to the children need another call of lay_out().
 */
#include "engine/widgets/grid.hpp"

COMPONENT(GridBox);

void Grid::lay_out() const {
    if (auto *g = on ? on->get<GridBox>() : nullptr)
        g->lay_out();
}

// A name that doesn't begin with a number counts as 0; the stable sort keeps equals in their
// order.
static int64_t number_of(const Object *o) {
    int64_t n = 0;
    std::from_chars(o->name.data(), o->name.data() + o->name.size(), n);
    return n;
}

void GridBox::lay_out() {
    Object &box = *object();
    order.clear();
    for (auto &c : box.children())
        if (c->active())
            order.push_back(c.get());
    if (sorted)
        std::ranges::stable_sort(order, {}, number_of);
    const Vec2 corner{-box.pivot.x * box.size.x, (1 - box.pivot.y) * box.size.y}, cell{cell_width, cell_height};
    // Rounds up: 5 children in 2 columns need (5 + 1) / 2 = 3 rows.
    const int wide = std::max(1, *columns), high = (int(order.size()) + wide - 1) / wide;
    box.size = {cell.x * float(wide), cell.y * float(high)};
    // The size grows around the pivot, so the box is moved to keep its upper left corner where it
    // was.
    box.position += Vec2{corner.x + box.pivot.x * box.size.x, corner.y - (1 - box.pivot.y) * box.size.y} * box.scale;
    const Rect r = box.rect();
    for (int i = 0; Object * o : order) {
        const Rect own = o->rect();
        // Taking off the child's own rectangle puts its upper left corner on the cell's, whatever
        // its pivot.
        o->position = {r.x + cell.x * float(i % wide) - own.x * o->scale.x,
                       r.y + r.h - cell.y * float(i / wide) - (own.y + own.h) * o->scale.y};
        i++;
    }
}
