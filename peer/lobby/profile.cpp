/*
 * Shows a person's profile and keeps the player's status text, likes, photo and options. A profile
 * is two messages, the frame and then the records per game, which are calculated from the number
 * of games played. A new photo waits in the account until approve_photos(), run by a timer, makes
 * it the current one. Changes to the status, options or photo are followed by save().
 */
#include "lobbyproto/messages_option.hpp"
#include "lobbyproto/messages_profile.hpp"
#include "peer/lobby/features.hpp"
#include <set>

// Profiles and photos, and the player's options.

namespace peer {
namespace {

struct Mine {
    // Likes given by this player, by nickname; the set is what stops a second like for the same
    // name.
    std::set<std::string> liked;
};

R_00_REF_USERINFO_GAME02 records(const Person &p) { // a little of every game, more of some
    R_00_REF_USERINFO_GAME02 all;
    for (int game = 1; game <= 7; ++game) {
        // Everything follows from p.played, so a profile shows the same figures until that
        // changes. With 100 played, game 1 gets 100 * 5 / 12 = 41, of which 41 percent, 16, are
        // won and 25 lost. The winning rate stays between 40 and 59 percent.
        int played = p.played * ((p.played + game * 3) % 7) / 12, won = played * (40 + (p.played + game) % 20) / 100;
        all.lRECORDSETLIST.push_back({"0" + std::to_string(game), won, played - won, won / 50,
                                      Money::of(int64_t(won) * 12'500), Money::of(int64_t(won % 9) * 2'000)});
    }
    return all;
}

void show_photo_state(Player &me) {
    const std::string &fresh = me.account->new_photo;
    auto state = fresh.empty() ? __PHOTOSTAT::WAITUPLOAD : __PHOTOSTAT::INREVIEW;
    me.send(R_00_REF_PHOTOSTATE01{fresh.empty() ? me.photo : fresh, int(state)});
}

R_00_SHOW_OPTION01 options(Player &me) {
    return {2, 1, 0, me.account->takes_mails, me.account->takes_push, me.lobby.web + "/pages/store.html"};
}

const Answers profile{
    [](Player &me, const S_00_REQ_USERINFO01 &r) {
        // The player's own name is matched without a search. If nobody has the name, no answer is
        // sent.
        if (Person *p = r.szNICK == me.nick ? &me : me.lobby.find(r.szNICK))
            show_profile(me, *p);
    },
    [](Player &me, const S_00_REQ_PHOTOSTATE01 &) { show_photo_state(me); },
    [](Player &me, const S_00_REQ_SETSTATUSMSG01 &r) {
        // Longer texts are cut to their first 300 bytes, and below, any sex other than 0 is stored
        // as 1.
        me.about = r.szSTATUSMSG.substr(0, 300);
        me.sex = r.nSEX != 0;
        me.save();
    },
    [](Player &me, const S_00_REQ_USERLIKE01 &r) {
        // The answer goes out only when the like counted, so a repeated one gets no reply.
        if (Person *p = me.lobby.find(r.szNICK); p && like(me, *p))
            me.send(R_00_SUCC_USERLIKE01{r.szNICK, p->likes});
    },
};

const Answers settings{
    [](Player &me, const S_00_REQ_OPTIONINFO01 &) { me.send(options(me)); },
    [](Player &me, const S_00_REQ_OPTIONCHANGE01 &r) {
        me.account->takes_mails = r.nRECEIVEMESSAGE;
        me.account->takes_push = r.nRECEIVEPUSH;
        me.save();
    },
    [](Player &me, const S_00_REQ_NOTICEINFO01 &) {
        me.send(R_00_SHOW_WEBURL01{{{int(__WEBOPENTYPE::WEBVIEW_BASIC), 0, me.lobby.web + "/pages/news.html"}}});
    },
};

} // namespace

bool is_liked(Player &me, const std::string &nick) { return me.part<Mine>().liked.contains(nick); }

bool like(Player &me, Person &other) {
    // The test for oneself comes first, so one's own name never enters the set. insert() reports
    // false for a name already there, and likes then grows by 0.
    const bool fresh = &other != &me && me.part<Mine>().liked.insert(other.nick).second;
    other.likes += fresh;
    return fresh;
}

void show_profile(Player &me, Person &p) {
    me.send(R_00_SHOW_USERINFO_FRAME01{.nISME = &p == &me,
                                       .nISBLOCKEDUSER = blocked(me, p.nick),
                                       .szNICK = p.nick,
                                       .nSEX = p.sex,
                                       .stPHOTO = p.picture(),
                                       .nGAMEMONEY = Money::of(p.gold),
                                       .nSILVER = Money::of(p.silver),
                                       .nLIKECOUNT = p.likes,
                                       .szSTATUSMSG = p.about,
                                       .stUSERLEVEL = p.level(),
                                       .nBTN_GIFT = int(__BTNSTATE::ENABLE),
                                       .nISLIKED = is_liked(me, p.nick),
                                       .nISFRIEND = is_friend(me, p.nick)});
    me.send(records(p));
}

static void approve_photos(Lobby &lobby) {
    for (Player *p : lobby.online())
        if (!p->account->new_photo.empty()) {
            // Takes the new photo and empties its place in one step. show_photo_state() below
            // therefore reports WAITUPLOAD with the new picture, and the next run passes this
            // player by. Someone who is offline keeps the photo waiting until a run finds them
            // online.
            p->photo = std::exchange(p->account->new_photo, "");
            p->save();
            show_photo_state(*p);
            show_money(*p);
        }
}
const Opening photos([](Lobby &lobby) { lobby.every(10, [&lobby] { approve_photos(lobby); }); });

} // namespace peer
