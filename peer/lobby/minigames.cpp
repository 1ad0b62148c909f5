#include "peer/lobby/minigames.hpp"
#include "peer/orders.hpp"

namespace peer {
namespace {

const Answers mini_games{
    [](Player &me, const S_00_REQ_OPENMINIGAME &r) {
        if (r.szGAMECODE != tai_xiu && r.szGAMECODE != snail_race)
            return;
        me.part<MiniGames>().open.insert(r.szGAMECODE);
        if (r.szGAMECODE == tai_xiu)
            open_tai_xiu(me);
        else
            open_snail_race(me);
    },
    [](Player &me, const S_00_REQ_CLOSEMINIGAME &r) { me.part<MiniGames>().open.erase(r.szGAMECODE); },
    [](Player &me, const S_00_REQ_MINI_CHAT &r) {
        if (!r.szMESSAGE.empty() && r.szMESSAGE.size() < 400)
            tell_open(me.lobby, r.szGAMECODE,
                      R_00_MINI_CHAT{r.szGAMECODE, int(__CHATTYPE::NORMAL), me.nick, r.szMESSAGE});
    },
    [](Player &me, const S_00_REQ_MINI_BET_RESULT_HIS &r) {
        me.send(R_00_MINI_BET_RESULT_HIS{r.szGAMECODE, me.part<MiniGames>().results[r.szGAMECODE]});
    },
};

const Order has_gold("has-gold", "ACCOUNT AMOUNT, fails unless that is the player's gold",
                     [](Lobby &lobby, Words &words) {
                         const Player *player = lobby.player(words.word());
                         if (!player || int64_t(player->gold) != int64_t(words.number()))
                             throw std::invalid_argument("the server has another figure");
                     });

} // namespace

List<st00_BUTTONSET> chip_buttons() {
    List<st00_BUTTONSET> buttons;
    for (size_t i = 0; i < chips.size(); ++i)
        buttons.push_back({int(i) + 7, 1, "", Int64::of(chips[i])});
    return buttons;
}

void show_mini_games(Player &me) {
    me.part<MiniGames>().open.clear(); // a new scene begins with closed windows
    me.send(R_00_MINIGAMELIST{{{tai_xiu, 1, 0, 1, 0, 0}, {snail_race, 1, 1, 0, 0, 0}}});
}

} // namespace peer
