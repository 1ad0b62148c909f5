#pragma once
#include "games/common/jackpot/jackpot_rule.hpp"
#include "games/common/seats/seating.hpp"
#include "games/common/show/coins.hpp"
#include "games/common/show/money_texts.hpp"
#include "games/common/social/social_rule.hpp"

// The numbers and money texts in which the games differ. Each game has one; game_main.hpp shows how.

// What the entries of the server's button lists mean.
struct ButtonNumbers {
    struct Heeded {
        int number;
        const char *path; // below the scene's "hud": "menu/toggle", "menu/exit", "chat", "auto"
    };
    std::vector<Heeded> heeded;      // these buttons take the states that the server sends
    int guide = 4;                   // the entry whose text is the guide's address
    bool hides = true;               // off: a button is greyed by the server, but never hidden
    bool ignored_under_auto = false; // no list counts while the server plays for me
};

// My chair at place 0 and the others after it by their serials; a watcher sees serial 0 there.
int place_after_mine(int serial, int mine, int chairs);

struct TableKind {
    int family; // of its messages: 1 to 7
    // Which child of the scene's "seats" shows a chair. `mine` is -1 while I watch.
    int (*place)(int serial, int mine, int chairs) = place_after_mine;
    ChairRule chairs{};
    ButtonNumbers buttons{};
    CoinRule coins{};
    MoneyText money = short_money; // on a seat
    MoneyText gain = gain_money;   // what I have won here, in the place of my name
    MoneyText profile_money = short_money;
    bool takes_new_password = true; // of R_SESSIONID
    SocialRule social{};
    JackpotRule jackpot{};
    const struct DeathMatchRule *death_match = nullptr; // null: none is played here
};
