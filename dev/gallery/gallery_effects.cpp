/*
 * Keeps a set of sample sprites and a label in motion from the moment the component is enabled.
 * The animations that loop by themselves are started once; those that run a single time are
 * started over and over by Repeat, which swaps their direction each round.
 */
#include "anim/wqz_coroutines.hpp"

// The gallery's page of animations, each over and over.
class GalleryEffects final : public Component {
  public:
    void enabled() override {
        start(Repeat());
        start(WqzCoroutines::AlphaOnOffLoop(blink, .2, .8, true, true, 0));
        start(WqzCoroutines::ScaleXYChangePingPongLoop(pulse, .8f, 1.1f, .4, .4, true, true, 0));
        start(WqzCoroutines::RotateZRoop(spin, 120, true));
        start(WqzCoroutines::PingPongMove(there, {-60, 9}, {60, 9}, .6, .6, true, 0));
        start(WqzCoroutines::MoveYIdling(bob, 0, 12, true, 24));
        start(WqzCoroutines::ColorRGBChangeLoop(gold, Color::hex(0xFFC000), Color{}, .15, .15, true, 0));
        start(WqzCoroutines::SpriteFillAmount(gauge, false, 2, true));
    }

  private:
    Sprite move{this, "move/it"}, fade{this, "fade/it"}, grow{this, "grow/it"}, turn{this, "turn/it"},
        book{this, "book/it"};
    Sprite blink{this, "blink/it"}, pulse{this, "pulse/it"}, spin{this, "spin/it"}, there{this, "there/it"};
    Sprite bob{this, "bob/it"}, gauge{this, "gauge/it"};
    Label gold{this, "gold/it"};

    // Never returns by itself, as its loop has no end condition.
    Routine Repeat() {
        for (bool to = true;; to = !to) {
            const Vec2 a{-60, 9}, b{60, 9};
            // These four are started without being awaited, so they run side by side. With to true
            // the sprite moves from a to b, in the next round from b to a.
            start(WqzCoroutines::ObjMove(move, .5, to ? a : b, to ? b : a));
            start(WqzCoroutines::AlphaChange(fade, to, .5));
            start(WqzCoroutines::ScaleChange(grow, to, .4f, 1, .5));
            start(WqzCoroutines::RotateZAddRotate(turn, to, 90, .5));
            // Awaiting the book sets the pace of the round. The pause after it is shorter than the
            // .5 s of the four above, so the book has to fill the rest, or they would be started
            // again while still running.
            co_await WqzCoroutines::AniSprite(book, "last_effect_", .1, 0, 5);
            co_await seconds(.4);
        }
    }
};
COMPONENT(GalleryEffects);
