/*
 * Shows the seconds left, with other digits from 5 down, and plays a clip for the numbers from
 * moves_from to 0; SetNumber returns true only when it starts that clip.
 */
#include "minigames/taixiu/main_count.hpp"
#include "engine/motion/clip.hpp"
#include "engine/motion/tween.hpp"

COMPONENT(MainCount);

static constexpr int red_from = 5;

bool MainCount::SetNumber(int num) {
    Object &all = *object();
    const std::string text = num < 0 ? "" : std::to_string(num);
    // A fade begun by Clear would otherwise go on lowering the alpha that is set next.
    stop_tweens(all);
    all.color.a = num >= 0;
    if (text == digits.text() && clip_playing(all)) // the server's word and the client's own count have met
        return false;
    undo_clips(all);
    digits.set_text("");
    digits.set_sprites(num <= red_from ? "count-last-" : "count-");
    digits.set_text(text);
    if (num < 0 || num > moves_from)
        return false;
    play_clip(all, "last");
    return true;
}

void MainCount::Clear() { fade_to(*object(), 0, {.seconds = .2}); }
