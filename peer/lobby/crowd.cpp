/*
 * Keeps a crowd of simulated people moving and talking in the lobbies, and lets the real players
 * mix with it. When the portal opens, start_crowd places the people and sets three timers: one
 * moves a walker in or out, one lets a walker speak, one spreads news. The first two reach the
 * players through tell, whichever lobby they look at, while a player's own chat goes to those whom
 * around finds. Everything hangs on the where field of Person, which has to change along with the
 * message that reports it.
 */
#include "lobbyproto/messages_chat.hpp"
#include "lobbyproto/messages_lobby.hpp"
#include "peer/lobby/features.hpp"

// Who is in the lobbies, and what they say. The same people walk about in whichever lobby a player looks at.

namespace peer {
namespace {

const int walkers = 200;

st00_LOBBYUSER01 shown(const Person &p) { return {p.nick, p.sex, p.picture(), p.level().nCURLEVEL}; }

template <class M> void tell(Lobby &lobby, const M &message) { // to all who look at a lobby
    for (Player *p : lobby.online())
        if (p->where == __FRIENDLOCATION::LOBBY)
            p->send(message);
}

void say(Player &hearer, const Person &who, const std::string &text) {
    hearer.send(R_00_REF_LOBBYCHAT01{int(__CHATTYPE::NORMAL), who.nick, text});
}

// Indexes people directly, so the lobby must hold at least 200 of them.
Person &walker(Lobby &lobby) { return lobby.people[lobby.chance.roll(0, walkers - 1)]; }

void come_or_go(Lobby &lobby) {
    Person &p = walker(lobby);
    if (p.where == __FRIENDLOCATION::LOBBY) {
        p.where = __FRIENDLOCATION::GAME;
        tell(lobby, R_00_REF_LOBBYUSEROUT01{p.nick});
    } else {
        p.where = __FRIENDLOCATION::LOBBY;
        tell(lobby, R_00_REF_LOBBYUSERIN01{shown(p)});
    }
}

// Draws again until it hits a walker who is in a lobby. At least one of them must be there, or the
// loop doesn't end.
Person &somebody_here(Lobby &lobby) {
    for (;;)
        if (Person &p = walker(lobby); p.where == __FRIENDLOCATION::LOBBY)
            return p;
}

void speak(Lobby &lobby) {
    Person &p = somebody_here(lobby);
    if (lobby.chance.roll(1, 5) == 1)
        return tell(lobby, R_00_SHOW_LOBBYEMOTICON01{p.nick, lobby.chance.roll(1, 12)});
    tell(lobby, R_00_REF_LOBBYCHAT01{int(__CHATTYPE::NORMAL), p.nick, lobby.chance.of(small_talk)});
}

void tell_news(Lobby &lobby) { // in the line that runs over the hub and the lobbies
    Person &p = lobby.chance.of(lobby.people);
    const std::string text = fmt::format("{} vừa trúng hũ {} triệu gold!", p.nick, lobby.chance.roll(2, 90));
    for (Player *player : lobby.online())
        player->send(R_00_SHOW_NOTICEMSG01{.nMESSAGEFORM = int(__MESSAGEFORM::JACKPOT),
                                           .nCLOSESEC = 4,
                                           .szJACKPOT_PHOTO = p.photo,
                                           .szJACKPOT_MESSAGE = text});
}

void reply(Player &me) { // somebody nearby answers now and then
    Lobby &lobby = me.lobby;
    if (lobby.chance.roll(1, 3) == 1)
        return;
    // The player may have moved on during the wait, so where is looked at again when the answer is
    // due. Holding me by reference works because a Player stays until the portal ends.
    lobby.after(lobby.chance.roll(2, 5), [&me, &lobby] {
        if (me.where == __FRIENDLOCATION::LOBBY)
            say(me, somebody_here(lobby), lobby.chance.of(replies));
    });
}

const Answers chat{
    [](Player &me, const S_00_REQ_LOBBYCHAT01 &r) {
        // size() counts bytes, so accented letters, which take more than one in UTF-8, use up the
        // 400 sooner. The player gets no word when a text is dropped.
        if (r.szMESSAGE.empty() || r.szMESSAGE.size() > 400)
            return;
        for (Player *p : me.lobby.around(me))
            say(*p, me, r.szMESSAGE);
        did(me, "chat");
        reply(me);
    },
    [](Player &me, const S_00_REQ_LOBBYEMOTICON01 &r) {
        for (Player *p : me.lobby.around(me))
            p->send(R_00_SHOW_LOBBYEMOTICON01{me.nick, r.nEMOTICONIDX});
    },
};

} // namespace

static void start_crowd(Lobby &lobby) {
    for (int i = 0; i < int(lobby.people.size()); ++i) {
        // Every fourth walker (0, 4, 8 and so on) starts at a table, so 150 of the 200 start in a
        // lobby. Everybody from 200 on is at a table.
        lobby.people[i].where = i < walkers && i % 4 ? __FRIENDLOCATION::LOBBY : __FRIENDLOCATION::GAME;
        lobby.people[i].game = "0" + std::to_string(1 + i % 7);
    }
    lobby.every(1.7, [&lobby] { come_or_go(lobby); });
    lobby.every(2.9, [&lobby] { speak(lobby); });
    lobby.every(75, [&lobby] { tell_news(lobby); });
}
const Opening walking(start_crowd);

void enter_crowd(Player &me) {
    R_00_REF_LOBBYUSERLIST01 all;
    for (Player *p : me.lobby.around(me))
        all.lUSERLIST.push_back(shown(*p));
    for (int i = 0; i < walkers; ++i)
        if (me.lobby.people[i].where == __FRIENDLOCATION::LOBBY)
            all.lUSERLIST.push_back(shown(me.lobby.people[i]));
    me.send(all);
    for (Player *p : me.lobby.around(me))
        if (p != &me)
            p->send(R_00_REF_LOBBYUSERIN01{shown(me)});
}

void left(Player &me) {
    if (me.where == __FRIENDLOCATION::GAME) // has left before
        return;
    // Collected before where changes, because around goes by the lobby the player is in.
    auto others = me.where == __FRIENDLOCATION::LOBBY ? me.lobby.around(me) : std::vector<Player *>();
    me.where = __FRIENDLOCATION::OFFLINE;
    for (Player *p : others)
        if (p != &me)
            p->send(R_00_REF_LOBBYUSEROUT01{me.nick});
}

} // namespace peer
