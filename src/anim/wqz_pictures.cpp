/*
 * Steps a sprite through numbered pictures and changes how much of it is drawn. A picture's name
 * is the given name with its number behind it. play() does the stepping for the AniSprite kinds
 * and fill_up() the filling for both SpriteFillAmount, while EffSprite keeps a count of its own.
 * All three wait for the end of a frame before they touch the sprite, and leave their loops once
 * it is gone.
 */
#include "anim/glide.hpp"
#include "anim/wqz_coroutines.hpp"
#include "engine/motion/clip.hpp"

namespace {

struct Book { // numbered pictures, each held for whole frames; what one was late is not made up for
    std::string name;
    double hold;
    int first, last;
    int plays = 1;
    bool own_size = false; // of each picture
    // INT_MIN stands for no picture, so that by default every one gets the usual hold.
    int slow = INT_MIN;    // what comes before this one ...
    double slowly = 0;     // ... is held so long
};

// The book comes by value because the routine outlives the call that made it. Pictures 1 to 3 with
// two plays give count 3 and all 6, shown as 1 2 3 1 2 3. The last of them is not held: the
// routine ends a frame after it appears.
Routine play(Sprite img, Book b) {
    auto show = [&](int number) {
        img.set_sprite(b.name + std::to_string(number));
        if (b.own_size)
            img.set_native_size();
    };
    co_await end_of_frame();
    show(b.first);
    const int count = std::max(b.last - b.first + 1, 1), all = count * std::max(b.plays, 1);
    double left = b.hold;
    // The frame that shows a picture already counts towards its time. The 1e-6 keeps rounding in
    // the summed frame times from costing one more frame.
    for (int i = 0; img && i + 1 < all; co_await end_of_frame())
        if ((left -= stage().delta) <= 1e-6) {
            show(b.first + ++i % count);
            // The picture that comes next decides how long this one stays: with slow = 5 it is
            // picture 4 that is held for slowly.
            left = b.first + (i + 1) % count == b.slow ? b.slowly : b.hold;
        }
}

void fill(Object &o, float share) { Sprite(&o).set_fill(share); }

Routine fill_up(Sprite w, float from, float to, double time, bool roop) {
    co_await end_of_frame();
    // Without a duration a loop ends after one glide, as it could otherwise go round without any
    // time passing.
    do
        co_await glide<fill>(w, from, to, time);
    while (roop && w && time > 0);
}

} // namespace

using W = WqzCoroutines;

Routine W::AniSprite(Sprite w, std::string name, double frameSpeed, int startFrame, int endFrame, Reaction end) {
    return then(w, play(w, {name, frameSpeed, startFrame, endFrame}), std::move(end));
}

Routine W::SpriteFillAmount(Sprite w, float startValue, float EndValue, bool crescendo, double time, bool roop,
                            Reaction end) {
    // Without crescendo the two values change places: .2 and .8 then run from .8 down to .2.
    const float from = crescendo ? startValue : EndValue, to = crescendo ? EndValue : startValue;
    co_await fill_up(w, from, to, time, roop);
    w.set_fill(to);
    if (w)
        end();
}

// ---- offered, but nothing calls them

Routine W::AniSprite(Sprite w, std::string name, double frameSpeed, int startFrame, int endFrame, int roopCnt,
                     Reaction end) {
    return then(w, play(w, {name, frameSpeed, startFrame, endFrame, roopCnt, true}), std::move(end));
}
Routine W::AniSprite(Sprite w, std::string name, double frameSpeed, int startFrame, int endFrame, bool init,
                     double initTimer, std::string endAnimation) {
    co_await play(w, {name, frameSpeed, startFrame, endFrame});
    if (w && !endAnimation.empty())
        play_clip(*w.object(), endAnimation);
    if (!init || initTimer <= 0)
        co_return;
    // This wait begins together with the clip, not after it.
    for (double left = initTimer; left > 0; co_await end_of_frame())
        if ((left -= stage().delta) <= 0)
            w.set_sprite(name + std::to_string(startFrame));
}
Routine W::AniSpriteEnd(Sprite w, std::string name, double frameSpeed, int startFrame, int endFrame, int endSet) {
    co_await play(w, {name, frameSpeed, startFrame, endFrame});
    w.set_sprite(name + std::to_string(endSet));
}
Routine W::AniSpriteChange(Sprite w, std::string name, double frameSpeed, int startFrame, int endFrame, int roopCnt,
                           int ChangeFrame, double ChangeSpeed) {
    return play(w, {name, frameSpeed, startFrame, endFrame, roopCnt, false, ChangeFrame, ChangeSpeed});
}

Routine W::EffSprite(Sprite img, std::string name, int effCnt, double frameSpeed, int maxFrame, Widget BG, bool rooping,
                     bool infiniteRoop, int roopStart, int roopEnd, int roopCnt, bool objDisable,
                     bool objDisableAlpha) {
    co_await end_of_frame();
    img.set_active(true);
    double left = frameSpeed;
    int number = -1, plays = 0;
    // Wrapping sets the number to first without showing it or renewing left, so the caller's next
    // call in the same frame goes on to first + 1. With maxFrame 3 and two plays the pictures are
    // 0 1 2 3 1 2 3. Where first >= last there is no such picture; true then makes the caller wait
    // a frame, or an infinite loop would never let go.
    auto step = [&](int first, int last) { // false: a new play begins, in the same frame
        if ((left -= stage().delta) > 1e-6)
            return true;
        if (++number > last) {
            number = first;
            plays++;
            return first >= last;
        }
        left = frameSpeed;
        img.set_sprite(name + std::to_string(number));
        return true;
    };
    while (img && plays < effCnt)
        if (step(0, maxFrame))
            co_await end_of_frame();
    if (rooping) {
        BG.set_active(true);
        // The count starts on roopStart unseen, so roopStart + 1 is the first picture, one
        // frameSpeed from now.
        number = roopStart;
        plays = 0;
        left = frameSpeed;
        while (img && (infiniteRoop || plays < roopCnt))
            if (step(roopStart, roopEnd))
                co_await end_of_frame();
        BG.set_active(false);
    }
    if (!objDisable)
        co_return;
    // Alpha reaches 0 after one second and stays there until 1.1, while the pictures go on.
    if (objDisableAlpha)
        for (double past = 0; img && past < 1.1; co_await end_of_frame()) {
            past += stage().delta;
            img.set_alpha(std::max(0.f, 1 - float(past)));
            step(roopStart, roopEnd) || step(roopStart, roopEnd);
        }
    // Alpha and picture are put back before the sprite goes off, so that it is whole when it is
    // next switched on.
    img.set_alpha(1);
    img.set_sprite(name + "0");
    img.set_active(false);
}

Routine W::SpriteActive(Sprite img, bool activeOff, double offTime) {
    co_await end_of_frame();
    img.set_active(true);
    co_await rest(offTime);
    if (activeOff)
        img.set_active(false);
}

Routine W::SpriteFillAmount(Sprite w, bool crescendo, double time, bool roop, Reaction end) {
    return then(w, fill_up(w, crescendo ? 0 : 1, crescendo ? 1 : 0, time, roop), std::move(end));
}
