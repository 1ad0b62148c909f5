/*
 * Slides the chip tray and fades the amount along with it, but starts these tweens only when the
 * open state changes.
 */
#include "minigames/taixiu/bet_panel.hpp"
#include "engine/motion/tween.hpp"

COMPONENT(BetPanel_TaiXiu);

static constexpr float way = 300;

bool BetPanel_TaiXiu::EnablePanel(bool bOpen, bool betting) {
    // Set before the early return, because betting can change while the tray stays put.
    closeBtn.set_active(bOpen);
    openBtn.set_active(betting && !bOpen);
    if (std::exchange(open, bOpen) == bOpen)
        return false;
    stop_tweens(*slide.object());
    move_to(*slide.object(), {0, open ? 0 : way}, {.seconds = .6});
    stop_tweens(*amount.object());
    fade_to(*amount.object(), open);
    return true;
}
