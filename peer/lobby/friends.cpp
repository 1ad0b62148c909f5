/*
 * Keeps each player's friends, blocked people and mailbox, and answers the requests about them.
 * All three live in one Friends part, made and filled with a first set of people and mails when
 * something first asks for it. The lists hold pointers to people whom the lobby owns, while the
 * mails are finished messages ready to be sent. A message to another player passes that player's
 * block list and goes through write; one to somebody of the crowd brings an answer after a few
 * seconds. Other features use the functions at the end.
 */
#include "lobbyproto/messages_friend.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_profile.hpp"
#include "peer/lobby/features.hpp"
#include "peer/lobby/games.hpp"
#include <algorithm>

// Friends, blocked players and the mailbox.

namespace peer {
namespace {

const size_t most_mails = 50;

// A person should be in at most one of friends and blocked. The constructor fills them from
// separate ranges, and befriend and block each take the person out of the other list first.
class Friends {
  public:
    explicit Friends(Player &me) { // a player who is new here soon knows a few people
        auto &people = me.lobby.people;
        // The start depends on the length of the account's id: 8 letters give 56, so 56 to 67
        // become friends and 76 and 77 are blocked. The highest start is 149, which reaches person
        // 170, still among the 200 who walk about.
        const int some = int(me.account->id.size()) * 7 % 150;
        for (int i = some; i < some + 12; ++i)
            friends.push_back(&people[i]);
        for (int i = some + 20; i < some + 22; ++i)
            blocked.push_back(&people[i]);
        // These go through add and not through write, because write asks for the Friends part,
        // which isn't stored until this constructor returns; it would start making another one,
        // without end.
        add(me, nullptr, __MSGTYPE::SYSTEM_NORMAL, "Chào mừng bạn đến với Lumaven! Chúc bạn chơi vui.");
        add(me, friends[0], __MSGTYPE::NORMAL, "Tối nay làm vài ván Tiến Lên không bạn ơi?");
        add(me, friends[1], __MSGTYPE::BEGGING, "Cho mình xin ít gold với nhé!");
        add(me, nullptr, __MSGTYPE::SYSTEM_FBSHARE, "Bạn vừa có Sảnh rồng! Chia sẻ cho bạn bè cùng xem nhé.");
        add(me, friends[2], __MSGTYPE::NORMAL,
            "Hôm qua ván cuối mình đánh nhầm con heo, không thì thắng rồi. Hôm nào rảnh mình chơi lại cho công bằng "
            "nha!");
    }

    // Gives the mail the next number and drops the oldest one when 50 are there. The reference
    // returned points into mails, so it holds only until the list changes again.
    const st00_MESSAGE01 &add(Player &me, Person *from, __MSGTYPE type, const std::string &text) {
        if (mails.size() >= most_mails)
            mails.erase(mails.begin());
        // Without a sender the mail comes from the portal, with the name Lumaven, 9 in place of
        // the sex and an empty picture.
        mails.push_back({int(type), Int64::of(next++), from ? from->nick : "Lumaven", from ? from->sex : 9,
                         from ? from->picture() : st00_PHOTO01{}, text, me.lobby.date()});
        return mails.back();
    }

    std::vector<Person *> friends, blocked;
    std::vector<st00_MESSAGE01> mails;
    int unread = 2;

  private:
    int64_t next = 500'000'001; // needs both halves
};

st00_FRIEND01 shown(const Person &p) {
    // The game is filled in only from LOBBY upwards in the order of __FRIENDLOCATION, so
    // reordering that enum would change what friends see. The last value is true only at a table,
    // which is also where S_00_REQ_CHASEFRIEND01 can follow.
    return {p.nick,
            p.sex,
            p.picture(),
            p.level().nCURLEVEL,
            p.played % 5 == 0,
            int(p.where),
            p.where >= __FRIENDLOCATION::LOBBY ? p.game : "",
            p.where == __FRIENDLOCATION::GAME};
}

void take_out(std::vector<Person *> &list, const std::string &nick) {
    std::erase_if(list, [&](Person *p) { return p->nick == nick; });
}
bool has(const std::vector<Person *> &list, const std::string &nick) {
    return std::any_of(list.begin(), list.end(), [&](Person *p) { return p->nick == nick; });
}

// The person that a request names, or a word to the player that there is none.
Person *named(Player &me, const std::string &nick) {
    Person *p = me.lobby.find(nick);
    if (!p)
        me.say("Không tìm thấy người chơi này.");
    return p;
}

void show_friends(Player &me) {
    R_00_REF_FRIENDLIST01 list;
    for (Person *p : me.part<Friends>().friends)
        list.lFRIENDLIST.push_back(shown(*p));
    me.send(list);
}

// Takes one of two ways, by whether the receiver is a real player or one of the crowd.
void deliver(Player &me, Person &to, __MSGTYPE type, const std::string &text) {
    if (auto *player = dynamic_cast<Player *>(&to)) {
        // It is the receiver's block list that counts here, not the sender's. A blocked sender
        // isn't told that the message went nowhere.
        if (!blocked(*player, me.nick))
            write(*player, &me, type, text);
        return;
    }
    me.lobby.after(me.lobby.chance.roll(3, 8), [&me, &to, type] { // the crowd is polite
        if (type == __MSGTYPE::BEGGING)
            give(me, &to, std::min<int64_t>(to.gold, 5'000), "Tặng bạn nè!");
        else
            write(me, &to, __MSGTYPE::NORMAL, me.lobby.chance.of(replies));
    });
}

const Answers friends{
    [](Player &me, const S_00_REQ_SENDMESSAGE01 &r) {
        // Unblocking comes first and doesn't depend on whether the lobby finds the person
        // afterwards.
        if (r.nUNBLOCK)
            take_out(me.part<Friends>().blocked, r.szNICK);
        // A long message is cut to 1,000 bytes and still delivered, unlike lobby chat, which drops
        // what is too long.
        if (Person *to = named(me, r.szNICK))
            deliver(me, *to, __MSGTYPE::NORMAL, r.szMESSAGE.substr(0, 1000));
    },
    [](Player &me, const S_00_REQ_SENDBEGGING01 &r) {
        if (r.nUNBLOCK)
            take_out(me.part<Friends>().blocked, r.szNICK);
        if (Person *to = named(me, r.szNICK))
            deliver(me, *to, __MSGTYPE::BEGGING, "Cho mình xin ít gold với nhé!");
    },
    [](Player &me, const S_00_REQ_ADDFRIEND01 &r) {
        // If befriend refuses, because they are friends already or the player named themselves, no
        // answer is sent here.
        if (Person *p = named(me, r.szNICK); p && befriend(me, *p))
            me.send(R_00_REF_ADDFRIEND01{shown(*p)});
    },
    [](Player &me, const S_00_REQ_FRIENDFRAME01 &) {
        me.send(R_00_SHOW_FRIENDFRAME01{int(__BTNSTATE::ENABLE)});
        show_friends(me);
    },
    [](Player &me, const S_00_REQ_FRIENDLIST01 &) { show_friends(me); },
    [](Player &me, const S_00_REQ_DELFRIEND01 &r) {
        take_out(me.part<Friends>().friends, r.szNICK);
        me.send(R_00_REF_DELFRIEND01{r.szNICK});
    },
    [](Player &me, const S_00_REQ_CHASEFRIEND01 &r) {
        Person *p = named(me, r.szNICK);
        if (!p)
            return;
        // follow is tried only for somebody at a table. Being elsewhere and a table without a free
        // seat end in the same words.
        if (p->where != __FRIENDLOCATION::GAME || !follow(me, *p))
            me.say("Bạn không thể vào bàn của người chơi này.");
    },
    [](Player &me, const S_00_REQ_SEARCHUSER01 &r) {
        if (Person *p = named(me, r.szNICK))
            show_profile(me, *p);
    },
};

const Answers blocks{
    [](Player &me, const S_00_REQ_BLOCKUSER01 &r) {
        if (Person *p = named(me, r.szNICK); p && block(me, *p))
            me.send(R_00_SUCC_USERBLOCK01{r.szNICK});
    },
    [](Player &me, const S_00_REQ_BLOCKLIST01 &) {
        R_00_REF_BLOCKLIST01 list;
        // The size before the entry is added numbers the list 1, 2, 3 and so on. It is only a
        // place in this answer; unblocking goes by nick.
        for (Person *p : me.part<Friends>().blocked)
            list.lBLOCKLIST.push_back({Int64::of(int64_t(list.lBLOCKLIST.size()) + 1), p->nick, p->sex, p->picture(),
                                       p->level().nCURLEVEL, 0});
        me.send(list);
    },
    [](Player &me, const S_00_REQ_UNBLOCKFRIEND01 &r) {
        take_out(me.part<Friends>().blocked, r.szNICK);
        me.send(R_00_REF_DELBLOCKFRIEND01{r.szNICK});
    },
};

const Answers mailbox{
    [](Player &me, const S_00_REQ_MESSAGELIST01 &) {
        auto &mine = me.part<Friends>();
        me.send(R_00_REF_MESSAGELIST01{int(most_mails), int(mine.mails.size()), mine.mails});
        // Fetching the list counts as reading everything in it, so the count goes to 0 and is sent
        // anew.
        mine.unread = 0;
        show_mail_count(me);
    },
    [](Player &me, const S_00_REQ_DELMESSAGE01 &r) {
        auto &mails = me.part<Friends>().mails;
        // nDELETEALL empties the box whatever number came along. Otherwise value() joins the
        // halves of both numbers for the comparison.
        std::erase_if(mails, [&](auto &mail) { return r.nDELETEALL || mail.nIDX.value() == r.nMESSAGEIDX.value(); });
        me.send(R_00_REF_DELMESSAGE01{r.nDELETEALL, r.nMESSAGEIDX, int(most_mails), int(mails.size())});
    },
    [](Player &me, const S_00_REQ_JOKBOSHAREINFO01 &r) {
        me.send(R_00_DATA_JOKBOSHAREINFO01{r.nMESSAGEIDX, "JH01", "Tiến Lên", "Sảnh rồng", "Mình vừa có Sảnh rồng!",
                                           me.lobby.web + "/pages/share.png", "Sảnh rồng",
                                           me.lobby.web + "/pages/share.html", "Chơi cùng mình trên Lumaven nhé"});
    },
    [](Player &me, const S_00_REQ_JOKBOSHAREREWARD01 &r) {
        auto &mails = me.part<Friends>().mails;
        // erase_if returns how many it took out, so there is true only if a mail went. Taking it
        // out is what stops a second payment, and the test of the type keeps the number of an
        // ordinary mail from paying.
        bool there = std::erase_if(mails, [&](auto &mail) { // each hand pays once
            return mail.nIDX.value() == r.nMESSAGEIDX.value() && mail.nMSGTYPE == __MSGTYPE::SYSTEM_FBSHARE;
        });
        if (there)
            reward(me, "Chia sẻ", "Cảm ơn bạn đã chia sẻ!", 10'000);
    },
};

} // namespace

// The quest is counted only after the checks, so asking again for somebody who is a friend already
// adds nothing.
bool befriend(Player &me, Person &other) {
    auto &mine = me.part<Friends>();
    if (&other == &me || has(mine.friends, other.nick))
        return false;
    take_out(mine.blocked, other.nick);
    mine.friends.push_back(&other);
    did(me, "friend");
    return true;
}

bool block(Player &me, Person &other) {
    auto &mine = me.part<Friends>();
    if (&other == &me || has(mine.blocked, other.nick))
        return false;
    take_out(mine.friends, other.nick);
    mine.blocked.push_back(&other);
    return true;
}

bool blocked(Player &me, const std::string &nick) { return has(me.part<Friends>().blocked, nick); }
bool is_friend(Player &me, const std::string &nick) { return has(me.part<Friends>().friends, nick); }

// For a player without a Friends part the first line makes one, so the greeting mails are in the
// box before this one. unread goes up before show_mail_count, which sends the new total.
void write(Player &to, Person *from, __MSGTYPE type, const std::string &text) {
    auto &mine = to.part<Friends>();
    ++mine.unread;
    to.send(R_00_REF_ADDMESSAGELIST01{{mine.add(to, from, type, text)}});
    show_mail_count(to);
}

void show_mail_count(Player &me) {
    me.send(R_00_REF_MESSAGECOUNT01{me.part<Friends>().unread, int(__BTNSTATE::ENABLE)});
}

} // namespace peer
