/*
 * Holds one figure for the player's gold and lets labels follow it. promise() changes the figure,
 * show() starts the labels towards it, and set() does both. The state is shared by the whole
 * program.
 */
#include "ui/money/own_gold.hpp"

namespace {

struct Follower {
    Label label;
    std::string (*text)(int64_t);
    std::optional<int64_t> goal; // what it shows or counts to
};

int64_t newest = 0, all_spent = 0;
std::vector<Follower> followers;

} // namespace

int64_t OwnGold::amount() { return newest; }
int64_t OwnGold::spent() { return all_spent; }

void OwnGold::set(int64_t gold, double seconds) {
    promise(gold);
    show(seconds);
}

void OwnGold::promise(int64_t gold) {
    gold = std::max<int64_t>(gold, 0);
    // Only a fall counts: from 500 to 300 adds 200, from 300 to 900 adds nothing.
    all_spent += std::max<int64_t>(newest - gold, 0);
    newest = gold;
}

void OwnGold::show(double seconds, double delay) {
    for (Follower &follower : followers)
        if (const auto before = std::exchange(follower.goal, newest); before != newest)
            count_money(follower.label, before.value_or(0), newest,
                        {.seconds = seconds, .ease = Ease::out_cubic, .delay = delay}, follower.text);
}

void OwnGold::attach(Label label, std::string (*text)(int64_t)) {
    // Labels that are gone are dropped only here; count_money() skips them until then.
    std::erase_if(followers, [](const Follower &follower) { return !follower.label; });
    followers.push_back({label, text});
}
