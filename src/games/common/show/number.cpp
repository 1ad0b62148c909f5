/*
 * Shows an amount on a band, either at once or through a tween. _nGold holds the final amount from
 * the start, while count() writes the values on the way to it. write() draws the digits, fits the
 * band around them and shifts both to stay on the screen.
 */
#include "games/common/show/number.hpp"
#include "engine/motion/clip.hpp"
#include "engine/scene/stage.hpp"
#include "games/common/frame/game_main.hpp"

COMPONENT(Number);

static constexpr float band_margin = 96; // both ends of the band
static constexpr float edge = 8;         // of the screen

void Number::Clear() {
    rolling.stop();
    _nGold = 0;
    body->show(false);
}

void Number::show(int64_t amount) {
    Clear();
    _nGold = amount;
    write(amount);
}

void Number::pop(int64_t amount, double delay) {
    Clear();
    // With the end set before roll(), old and new amount are equal, so nothing counts up and
    // count() plays no sound.
    _nGold = amount;
    roll(amount, 0, delay);
}

void Number::roll(int64_t amount, double seconds, double delay) {
    rolling.stop();
    _nGold_old = std::exchange(_nGold, amount);
    begun = false;
    rolling = tween(*this, {.seconds = seconds, .ease = Ease::out_cubic, .delay = delay}, &Number::count);
}

void Number::count(float share) {
    // Read before write(), which makes the body count as shown.
    const bool appears = !shown();
    write(rolled(_nGold_old, _nGold, share));
    if (appears)
        play_clip(*body->object(), "rise");
    if (!std::exchange(begun, true) && _nGold != _nGold_old && !sound->empty())
        table()->sound().EffPlay(*sound);
}

void Number::write(int64_t amount) {
    // A roll that starts from 0 takes its colour from the amount it ends at.
    const bool loss = (amount ? amount : _nGold) < 0;
    body->show(true);
    digits.set_sprites(loss ? "lose-" : "win-");
    digits.set_text(text_of(amount));
    sprBg.set_sprite(loss ? "band-lose" : "band");
    sprBg->size.x = digits.printed().w + band_margin;
    const float fit = *widest > 0 ? std::min(1.f, *widest / (sprBg->size.x * object()->scale.x)) : 1;
    body->object()->scale = {fit, fit};

    const Affine place = object()->to_canvas();
    // Places are measured from the middle of the canvas. If that is 1280 wide and the digits take
    // 200 at full scale, room is 532, and a number at 600 moves by -68. Dividing by place.a turns
    // this into the object's own units.
    const float room = std::max(0.f, stage().canvas().x / 2 - edge - digits.printed().w / 2 * fit * std::abs(place.a));
    body->object()->position.x = place.a == 0 ? 0 : (std::clamp(place.x, -room, room) - place.x) / place.a;
}
