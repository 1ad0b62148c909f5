#pragma once
#include <utility>

namespace peer {

// The freedoms that a table's server has. The client must be right with all of them, so a table takes some by its seed
// or by the words of the order "open". As they stand here they are those of the plainest server.
struct Manners {
    enum class Refusal { error, notice, buttons, silence }; // "error" is the game's own message, if it has one

    bool account_ids = false;        // chairs bear a player's account id, not the nickname
    bool one_watcher_serial = false; // all watchers are 255
    bool chairs_shuffled = false;    // in the list of chairs
    bool turn_first = false;         // whose turn it is comes before the snapshot
    bool leavers_first = false;      // who has booked leaving is gone before the result that names him
    bool unread_empty = false;       // the fields that the client does not read are left empty
    bool places_again = false;       // Domino's new end takes the number of the place that was played on
    bool fussy = false;              // now and then a player's right move is refused once
    bool grudging = false;           // so is what a player wants beside the game; or it is not answered
    bool successors = false;         // somebody goes in mid-round, and another takes the chair: the hand is played on
    bool other_names = false;        // messages about the round name a player by another id than the chairs do
    bool late_farewells = false;     // the one who had the player's chair before is said to leave at any time
    bool forgetful = false;          // that somebody plays is said by nothing but the cards and the turn that he gets
    bool only_changes = false;       // buttons that are as the client has them are not listed
    bool repeats = false;            // what holds is said again at any time
    Refusal refusal = Refusal::error;

    static constexpr int refusals = 4;
    static constexpr std::pair<const char *, bool Manners::*> switches[] = {
        {"account_ids", &Manners::account_ids},
        {"one_watcher_serial", &Manners::one_watcher_serial},
        {"chairs_shuffled", &Manners::chairs_shuffled},
        {"turn_first", &Manners::turn_first},
        {"leavers_first", &Manners::leavers_first},
        {"unread_empty", &Manners::unread_empty},
        {"places_again", &Manners::places_again},
        {"fussy", &Manners::fussy},
        {"grudging", &Manners::grudging},
        {"successors", &Manners::successors},
        {"other_names", &Manners::other_names},
        {"late_farewells", &Manners::late_farewells},
        {"only_changes", &Manners::only_changes},
        {"repeats", &Manners::repeats},
        {"forgetful", &Manners::forgetful}};

    // Of three seeds in a row, two take each freedom and one doesn't.
    static Manners by_seed(unsigned seed) {
        Manners manners{.refusal = Refusal(seed % refusals)};
        for (const auto &[name, manner] : switches)
            manners.*manner = seed++ % 3 != 0;
        return manners;
    }
};

} // namespace peer
