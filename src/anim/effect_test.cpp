// Offered, but nothing calls it.
#include "anim/wqz_coroutines.hpp"
#include "engine/motion/clip.hpp"

// For whoever draws an effect: the key A plays the object's clip "sample", and the effect on its sprite "us".
class test final : public Component {
  public:
    void update() override {
        if (std::ranges::none_of(keys(), [](const KeyPress &key) { return key.letter == 'a' || key.letter == 'A'; }))
            return;
        play_clip(*object(), "sample");
        stop_all();
        start(Effect());
    }

  private:
    Sprite us{this, "us"};
    Setting<float> time_{this, "time", .2f};

    Routine Effect() {
        constexpr int last = 5;
        us.set_drawn(true);
        us.set_alpha(1);
        for (int frame = 0; frame <= last; frame++) {
            us.set_sprite("last_effect_" + std::to_string(frame));
            co_await seconds(frame < last ? *time_ : 1.2);
        }
        co_await WqzCoroutines::AlphaChange(us, false, .3);
        us.set_drawn(false);
    }
};
COMPONENT(test);
