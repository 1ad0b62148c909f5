/*
 * Fits the picture to the window, with layouts measured against 1280 by 720. SetScreenFixed picks
 * the stage's scaling from the window's shape and the saved setting; it runs at creation, after a
 * scene has loaded and when update() finds another window size. Enlarge then zooms both roots
 * where the window is 4:3 or a WholeScreen exists. UpdateResolution instead boxes the scene into a
 * fixed ratio, and this holds off Enlarge until the next scene.
 */
#include "core/screen_mgr.hpp"
#include "core/config.hpp"
#include "core/global_infos.hpp"
#include "core/text_tables.hpp"
#include "engine/scene/stage.hpp"

static std::pair<int, int> screen() {
    const Window *window = stage().window;
    return window ? std::pair(window->width(), window->height()) : std::pair(1280, 720);
}

static void fill_screen(bool on) {
    if (stage().window)
        stage().window->set_fullscreen(on);
}

// Scale and size work against each other, so the root still fills the box while its children see
// box / zoom: 1600 by 900 at zoom 1.25 is 1280 by 720 to them.
static void fit(Object &root, Vec2 box, float zoom) {
    root.scale = {zoom, zoom};
    root.size = box / zoom;
    root.update_anchors();
}

void cScreenMgr::created() {
    LTEXTUI::Reset(1);
    GAMELTEXTUI::Reset(1);
    DOMINOLTEXTUI::Reset(1);
    if (!cGlobalInfos::IsPlatformMobile())
        fill_screen(IsFullScreen());
    SetScreenFixed();
}

void cScreenMgr::update() {
    if (screen() != std::pair(rwidth, rheight))
        SetScreenFixed();
    Enlarge();
}

void cScreenMgr::scene_loaded() {
    boxed = false;
    SetScreenFixed();
}

// The setting is stored the other way round: 0 is full screen, 1 a window.
bool cScreenMgr::IsFullScreen() { return Config::getInt(CONFIGIDX::FULL_SCREEN) == 0; }

void cScreenMgr::SetFullScreen(bool on) {
    Config::setInt(CONFIGIDX::FULL_SCREEN, on ? 0 : 1);
    fill_screen(on);
}

void cScreenMgr::SetScreenFixed(int nFixed) {
    Config::setInt(CONFIGIDX::FIXED_SCREEN, nFixed);
    if (Instance)
        Instance->SetScreenFixed();
}

bool cScreenMgr::IsPad() {
    const auto [w, h] = screen();
    // Exactly 4:3, in whole numbers: 1024 by 768 gives 3072 on both sides.
    return w * 3 == h * 4;
}

void cScreenMgr::SetScreenFixed() {
    constexpr int highest = 900;
    std::tie(rwidth, rheight) = screen();
    // In the flexible case the lowest height is what the window's shape gives at a width of 1280,
    // at most 900: 1920 by 1080 gives 720, while 1280 by 1024 is cut to 900. A width of 0 counts
    // as 1 to avoid dividing by zero.
    if (IsPad())
        scaling = {.fitted = {1600, 900}};
    else if (Config::getInt(CONFIGIDX::FIXED_SCREEN) == 1)
        scaling = {};
    else
        scaling = {.flexible = true,
                   .lowest = float(std::min(highest, rheight * 1280 / std::max(1, rwidth))),
                   .highest = highest};
    stage().set_scaling(scaling);
    Enlarge();
    if (boxed)
        UpdateResolution();
}

void cScreenMgr::Enlarge() const {
    if (boxed || !(IsPad() || WholeScreen::Instance))
        return;
    const Vec2 canvas = stage().canvas();
    const float zoom = std::min(canvas.x / 1280, canvas.y / 720);
    for (Object *root : {&stage().scene(), &stage().survivors()})
        if (root->scale.x != zoom)
            fit(*root, canvas, zoom);
}

void cScreenMgr::UpdateResolution() {
    boxed = true;
    const int width = screen().first;
    // The window's width alone decides the ratio. The box is the largest of that ratio inside the
    // canvas: 3:2 in 1600 by 900 gives 1350 by 900.
    const Vec2 ratio = width == 1136 || width == 1334 || width == 1920 ? Vec2{16, 9} : Vec2{3, 2};
    const Vec2 canvas = stage().canvas(), box = ratio * std::min(canvas.x / ratio.x, canvas.y / ratio.y);
    Object &scene = stage().scene();
    fit(scene, box, std::min({1.f, box.x / 1280, box.y / 720}));
    Panel(&scene).set_clip(scene.rect());
}

COMPONENT(WholeScreen);

// ---- offered, but nothing calls them

void RootMinHeightInit::started() {
    const auto [w, h] = screen();
    // How much taller than 16:9 the window is: 960 by 720 gives 1.33. At 1 or below nothing is
    // changed.
    const float stretch = 16.f * float(h) / (9.f * float(w));
    if (stretch <= 1 || !cScreenMgr::Instance)
        return;
    Scaling scaling = cScreenMgr::Instance->scaling;
    scaling.lowest = std::floor(scaling.lowest * stretch);
    scaling.highest = 1600;
    stage().set_scaling(scaling);
    if (const Object *obj = object()->find("obj"))
        for (auto &slot : obj->children())
            slot->position = slot->position * stretch;
}

COMPONENT(RootMinHeightInit);
