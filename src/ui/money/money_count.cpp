/*
 * Counts amounts up or down in labels. rolled() gives the value for a moment, and count_money()
 * writes it into the label through a tween named "count". That name is shared, so a label has one
 * count at a time and SetNumber() can end it.
 */
#include "ui/money/money_count.hpp"

int64_t rolled(int64_t from, int64_t to, float share) {
    // The end is returned as it is, since a double is not exact for very large amounts. On the way
    // fractions are cut off: from 100 to 205 at .5 gives 152.
    return share >= 1 ? to : from + int64_t(double(share) * (double(to) - double(from)));
}

Tween count_money(Label label, int64_t from, int64_t to, TweenOptions how, std::string (*text)(int64_t)) {
    if (!label)
        return {};
    // Replaces a name that the caller may have given.
    how.name = "count";
    stop_tweens(*label.object(), how.name);
    return Tween(tweens().add(*label.object(), std::move(how),
                              [=](float share) { label.set_text(text(rolled(from, to, share))); }));
}

void StringExtender::SetNumber(Label label, int64_t number) {
    // A count still running would write over the number at its next step.
    if (label)
        stop_tweens(*label.object(), "count");
    label.set_text(cGlobalFunctions::GetSeptString(number));
}

void StringExtender::SetNumberTween(Label label, int64_t target, double time) {
    count_money(label, ToLongNumber(label.text()), target, {.seconds = time, .ease = Ease::smooth},
                cGlobalFunctions::GetSeptString);
}

int64_t StringExtender::ToLongNumber(std::string target) {
    std::erase(target, ',');
    // Reading stops at the first character that is no digit: "2,500K" gives 2500.
    return std::strtoll(target.c_str(), nullptr, 10); // 0 for what is no number
}
