/*
 * Reveals a text one character at a time, from the right. roll() reverses the text, so index 0 is
 * the rightmost character both there and in lNum. lay_out() makes and places the widgets, clear()
 * ends an earlier roll and hides them, and Rolliing() then shows them over many frames.
 */
#include "games/common/show/rolling_digits.hpp"
#include "engine/scene/stage.hpp"
#include "games/common/frame/game_main.hpp"

COMPONENT(RollingDigits);

static constexpr double spinning = .9; // of a character's time

void RollingDigits::clear() {
    stop_all();
    for (const Widget &one : lNum)
        one.set_active(false);
}

void RollingDigits::roll(std::string text, double seconds) {
    std::ranges::reverse(text);
    lay_out(text);
    clear();
    // An empty text has no size to divide by, and just leaves all hidden.
    if (!text.empty())
        start(Rolliing(text, seconds / double(text.size())));
}

void RollingDigits::lay_out(const std::string &reversed) {
    while (lNum.size() < reversed.size())
        lNum.emplace_back(&digit.clone(*object(), std::to_string(lNum.size())));
    const auto width = [this](char sign) { return spins(sign) ? *pitch : *narrow; };
    // Half the whole width, which centres the text. Two digits of 45 and a separator of 22 make
    // 112, so right starts at 56 and the last digit sits at 33.5.
    float right = 0;
    for (const char sign : reversed)
        right += width(sign) / 2;
    for (size_t place = 0; place < reversed.size(); place++) {
        lNum[place]->position.x = right - width(reversed[place]) / 2;
        right -= width(reversed[place]);
    }
}

void RollingDigits::show(size_t place, char sign) {
    const Sprite face(lNum[place]->find("face"));
    face.set_sprite(*sprites + sign);
    face.set_native_size();
    lNum[place].set_active(true);
}

Routine RollingDigits::Rolliing(std::string reversed, double step) {
    // It moves on by whole steps and isn't read from the clock again, so late frames don't add up.
    double begins = stage().now;
    for (size_t place = 0; place < reversed.size(); place++) {
        while (stage().now < begins)
            co_await next_frame();
        if (spins(reversed[place])) {
            // With a step of .5 a digit spins for .45 and rests for .05 before the next one
            // starts.
            for (int shown = 1; stage().now < begins + step * spinning; shown = (shown + 1) % 10) {
                show(place, char('0' + shown));
                if (shown % 2)
                    table()->sound().EffPlay("JackPot_Rolling_Sound");
                co_await next_frame();
            }
            begins += step;
        }
        // A separator that doesn't spin leaves begins alone, so it appears just as the digit to
        // its left starts.
        show(place, reversed[place]);
    }
    table()->sound().EffPlay("JackPot_Last_Rolling_Sound");
}
