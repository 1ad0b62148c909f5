// Offered, but nothing calls it.
#include "hub/main_set.hpp"
#include "anim/figures.hpp"
#include "engine/scene/stage.hpp"

// Anchors a hub's large parts to fractions of the root's size, where 0 is left or bottom and 1 is
// right or top.
COMPONENT(MainSet);

static void tie(const Widget &widget, const Anchor &anchor) {
    if (!widget)
        return;
    widget->anchor = std::make_unique<Anchor>(anchor);
    widget->update_anchors();
}

void MainSet::started() { Setup(stage().scene()); }

void MainSet::Setup(Object &root) {
    tie(backGround, {.target = &root, .left = {{0}}, .right = {{1}}, .bottom = {{0}}, .top = {{1}}});
    tie(girl, {.target = &root, .left = {{.5f}}, .bottom = {{0}}, .point = true});
    tie(menu, {.target = &root, .left = {{1}}, .bottom = {{.5f}}, .point = true});
    // The scenery gets no anchor; its updater is given the root instead, if both exist.
    if (auto *updater = bg ? bg->get<BgSpineUpdater>() : nullptr)
        updater->root = &root;
}
