#include "dev/lookout.hpp"
#include "dev/dev_client.hpp"
#include "engine/script/drive.hpp"
#include "games/common/frame/game_main.hpp"
#include "games/common/show/card.hpp"
#include "peer/tables/hall.hpp"
#include <ranges>

namespace {

constexpr double between_looks = .1, at_rest = .6; // seconds

// Seats are told apart, but one note is enough for all cards or bones of a kind: those have numbers in their names.
std::string kind_of(const Object *object) {
    if (!object)
        return "";
    const bool numbered = object->get<Card>() || object->name.find_first_of("0123456789") != std::string::npos;
    return kind_of(object->parent()) + "/" + (numbered && !object->get<Player>() ? "" : object->name);
}

} // namespace

void Lookout::begin(peer::Finger &finger) { start(Watch(finger)); }

Routine Lookout::Watch(Weak<peer::Finger> finger) {
    for (;; co_await seconds(between_looks))
        try {
            if (table() && finger->me().present()) // or the referee is ahead of the screen
                look(*finger);
        } catch (const std::exception &e) {
            noted.try_emplace({}, e.what());
        }
}

void Lookout::look(peer::Finger &finger) {
    peer::Sight sight;
    // A jackpot's payout and a death match's end celebrate a winner, like a dialog. Only a payout has the bar.
    if (peer::Finger::object_at("jackpot/body/bar").live())
        sight.allow("jackpot");
    sight.allow("table/death-match/winner");
    finger.name_what_decides(sight);
    const auto before = std::exchange(since, {});
    for (const peer::Sight::Hidden &hidden : sight.hidden()) {
        const auto known = before.find(hidden);
        since[hidden] = known == before.end() ? stage().now : known->second;
        if (stage().now - since[hidden] >= at_rest)
            noted.try_emplace({kind_of(hidden.thing), kind_of(hidden.cover)},
                              fmt::format("seed {}, round {}, at {:.1f} s{}: {}", finger.table().room.seed,
                                          finger.table().rounds, stage().now, finger.me().asked() ? ", my turn" : "",
                                          hidden.words()));
    }
}

void Lookout::expect_nothing_hidden() const {
    peer::Finger::expect(noted.empty(),
                         fmt::format("out of sight:\n  {}", fmt::join(std::views::values(noted), "\n  ")));
}

// "run in-sight [SECONDS]", at a table: fails if for a moment of that time something rests on what decides a hand.
// With covered=1 it fails if nothing does.
static const Command in_sight("in-sight", [](const std::string &text) {
    peer::Words words(text);
    const bool covered = words.option("covered", 0);
    const double end = stage().now + (words.empty() ? Lookout::time_to_notice : words.number());
    words.expect_end();
    Object &host = stage().survivors().add("lookout");
    Lookout &lookout = host.add_component<Lookout>();
    lookout.begin(peer::Finger::put_on(DevClient::portal().lobby().part<peer::Hall>().latest(), host));
    Command::lasts_until([&lookout, end, covered] {
        if (stage().now < end)
            return false;
        if (covered)
            peer::Finger::expect(lookout.has_noted(), "all is in sight");
        else
            lookout.expect_nothing_hidden();
        lookout.object()->destroy();
        return true;
    });
});
