/*
 * Answers what the mini-games have in common: opening and closing windows, chat, past results and
 * the taking of stakes. A game is found by its code in Rounds::ByGame, where the constructor of
 * Rounds enters it, and each player's open windows decide who hears its news. The orders check a
 * player's gold or switch on the freedoms in MiniGameManners, which takes() and the repeating
 * timer consult.
 */
#include "peer/lobby/minigames.hpp"
#include "peer/orders.hpp"

namespace peer {
namespace {

const Answers mini_games{
    [](Player &me, const S_00_REQ_OPENMINIGAME &r) {
        const auto &games = me.lobby.part<Rounds::ByGame>();
        // A code without rounds is ignored. The window is noted as open before the game sends its
        // contents.
        if (const auto rounds = games.find(r.szGAMECODE); rounds != games.end()) {
            me.part<MiniGames>().open.insert(r.szGAMECODE);
            rounds->second->open(me);
        }
    },
    [](Player &me, const S_00_REQ_CLOSEMINIGAME &r) { me.part<MiniGames>().open.erase(r.szGAMECODE); },
    [](Player &me, const S_00_REQ_MINI_CHAT &r) {
        // An empty message or one of 400 bytes or more is dropped without a word. The sender gets
        // the line back too, if their own window is open.
        if (!r.szMESSAGE.empty() && r.szMESSAGE.size() < 400)
            tell_open(me.lobby, r.szGAMECODE,
                      R_00_MINI_CHAT{r.szGAMECODE, int(__CHATTYPE::NORMAL), me.nick, r.szMESSAGE});
    },
    [](Player &me, const S_00_REQ_MINI_BET_RESULT_HIS &r) {
        // A game without results yields an empty list, as operator[] creates the missing entry.
        me.send(R_00_MINI_BET_RESULT_HIS{r.szGAMECODE, me.part<MiniGames>().results[r.szGAMECODE]});
    },
};

const Order has_gold("has-gold", "ACCOUNT AMOUNT, fails unless that is the player's gold",
                     [](Lobby &lobby, Words &words) {
                         const Player *player = lobby.player(words.word());
                         if (!player || int64_t(player->gold) != int64_t(words.number()))
                             throw std::invalid_argument("the server has another figure");
                     });

void tell_list(Player &me) { me.send(R_00_MINIGAMELIST{{{tai_xiu, 1, 0, 1, 0, 0}, {snail_race, 1, 1, 0, 0, 0}}}); }

void say_again(Player &me) {
    auto &manners = me.lobby.part<MiniGameManners>();
    // Needs two games in the map, since the roll steps 0 or 1 past its beginning. The order is by
    // code, so 0 is "51" and 1 is "52".
    const auto &[game, rounds] = *std::next(me.lobby.part<Rounds::ByGame>().begin(), manners.whims.roll(0, 1));
    const int what = manners.whims.roll(0, 3);
    if (what == 0)
        tell_list(me);
    else if (what == 1)
        show_money(me);
    else if (what == 2)
        rounds->say_again(me);
    else if (me.part<MiniGames>().open.contains(game))
        rounds->open(me);
}

const Order freedoms("minigame-manners", "SEED, the freedoms that the mini-games' server takes",
                     [](Lobby &lobby, Words &words) {
                         auto &manners = lobby.part<MiniGameManners>();
                         auto seed = unsigned(words.number());
                         manners.whims = Chance(seed);
                         // The flags take consecutive seeds: 0 leaves gold_first off and sets the
                         // other two, 1 leaves out repeats, and 2 leaves out fussy.
                         for (bool *manner : {&manners.gold_first, &manners.fussy, &manners.repeats})
                             *manner = seed++ % 3 != 0; // of three seeds in a row, two take each
                     });

const Opening repeats([](Lobby &lobby) {
    lobby.every(.7, [&lobby] {
        // The timer runs in any case and looks at the flag on each tick, so the order can switch
        // repeats on or off later.
        if (lobby.part<MiniGameManners>().repeats)
            std::ranges::for_each(lobby.online(), [](Player *player) { say_again(*player); });
    });
});

} // namespace

bool Rounds::takes(Player &me, Purse &into, int64_t stake) {
    auto &manners = lobby.part<MiniGameManners>();
    // About one bet in four is refused here, half of these silently. This happens before pay(), so
    // a refused stake has not left the player's purse.
    if (manners.fussy && manners.whims.roll(1, 4) == 1) {
        if (manners.whims.roll(0, 1) == 0)
            me.send(R_00_SHOW_NOTICEMSG01{.nMESSAGEFORM = int(__MESSAGEFORM::TOPSCROLL),
                                          .nSKIP = 1,
                                          .szMESSAGE = "Cược chưa được nhận. Bạn hãy thử lại."});
        return false;
    }
    if (!pay(me.gold, into, stake)) {
        show_ways_to_gold(me);
        return false;
    }
    if (manners.gold_first)
        show_money(me);
    return true;
}

List<st00_BUTTONSET> chip_buttons() {
    List<st00_BUTTONSET> buttons;
    // Button numbers start at 7: 1'000 is button 7 and 5'000'000 is button 14.
    for (size_t i = 0; i < chips.size(); ++i)
        buttons.push_back({int(i) + 7, 1, "", Int64::of(chips[i])});
    return buttons;
}

void show_mini_games(Player &me) {
    me.part<MiniGames>().open.clear(); // a new scene begins with closed windows
    tell_list(me);
}

} // namespace peer
