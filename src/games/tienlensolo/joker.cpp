#include "games/tienlensolo/joker.hpp"
#include "engine/motion/clip.hpp"

COMPONENT(Joker_02);

void Joker_02::StartAni(Joker_Ani_02 curAni) {
    stop_all();
    if (curAni == GONE)
        return figure->show(false);
    undo_clips(*figure->object());
    if (curAni != HIDE) {
        const char *look = curAni == HAPPY ? "-happy" : curAni == THANKYOU ? "-thanks" : "-idle";
        Sprite(figure->object()).set_sprite("joker-" + *colour + look);
        figure->show(true);
    }
    if (figure->stays())
        start(Perform(curAni));
}

Routine Joker_02::Perform(Joker_Ani_02 curAni) {
    Object &body = *figure->object();
    if (curAni != WAIT && curAni != HIDE) {
        const char *clip = curAni == ENTER ? "enter" : curAni == HAPPY ? "happy" : "thanks";
        play_clip(body, clip);
        co_await seconds(clip_length(body, clip));
    }
    if (curAni == ENTER || curAni == WAIT) {
        play_clip(body, "wait", {.loop = true});
        co_return;
    }
    play_clip(body, "hide");
    co_await seconds(clip_length(body, "hide"));
    figure->show(false);
}
