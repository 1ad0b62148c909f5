/*
 * Keeps a gift box for a player and moves gold through it. A present is paid out of the sender's
 * purse when it is sent and waits in the gift's own purse until the receiver collects it. The
 * handlers reach the box through me.part<Gifts>() and then send the new figures. give() puts a
 * present into another player's box and tells that player, while show_gift_count() reports how
 * many are waiting.
 */
#include "lobbyproto/messages_gift.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "peer/lobby/features.hpp"
#include <algorithm>
#include <list>

// Presents of gold to other players, and the gift box where they wait.

namespace peer {
namespace {

const int presents_a_day = 10, fee = 5'000; // in thousandths of a percent
const std::vector<int64_t> amounts = {1'000, 10'000, 100'000, 1'000'000, 10'000'000, 100'000'000};

struct Gift {
    int64_t index;
    Person *from;
    std::string text;
    Purse gold;
};

class Gifts {
  public:
    // The senders are picked by index, so the lobby needs at least 32 people before a box is made.
    explicit Gifts(Player &me) : lobby(me.lobby) {
        auto &people = lobby.people;
        add(nullptr, 20'000, "Quà đăng nhập hôm nay");
        add(&people[7], 3'000, "Tặng bạn uống trà đá");
        add(&people[31], 5'000, "");
    }
    void add(Person *from, int64_t gold, const std::string &text) {
        auto &gift = box.emplace_back(next++, from, text, &lobby.banks.gold);
        // Without a sender the bank pays. A person gives no more than they have: 3'000 asked of
        // someone with 2'000 makes a gift of 2'000.
        pay(from ? from->gold : lobby.banks.gold, gift.gold, from ? std::min<int64_t>(gold, from->gold) : gold);
    }
    List<st00_GIFTDATA01> list() const {
        List<st00_GIFTDATA01> all;
        for (auto &g : box)
            all.push_back({Int64::of(g.index), g.from ? g.from->nick : "Lumaven", g.from ? g.from->sex : 9,
                           g.from ? g.from->picture() : st00_PHOTO01{}, Money::of(g.gold), g.text, 1,
                           int(g.index % 1000)});
        return all;
    }
    // The wait is cut to whole seconds and never negative, so the claim opens once less than a
    // second is left.
    st00_FBFRIENDREWARD01 for_friends() const { return {50, invited, 2'000, std::max(0, int(pays_again - lobby.now))}; }

    Lobby &lobby;
    std::list<Gift> box;
    int sent = 0, invited = 3;
    double pays_again = 0;

  private:
    int64_t next = 700'000'001;
};

const Answers gifts{
    [](Player &me, const S_00_REQ_SENDGIFTFORM01 &) {
        R_00_REF_SENDGIFTFORM01 form{Money::of(me.gold), me.part<Gifts>().sent, presents_a_day, fee, {}};
        for (int64_t amount : amounts)
            form.lITEMLIST.push_back({Money::of(amount)});
        me.send(form);
    },
    [](Player &me, const S_00_REQ_SENDGIFT01 &r) {
        auto &mine = me.part<Gifts>();
        Person *to = me.lobby.find(r.szNICK);
        // fee / 1000 is 5, the whole percent: a present of 1'000 costs 50 and 950 arrives. The
        // division rounds down, so below 20 the fee is 0.
        int64_t amount = r.nGAMEMONEY.value(), costs = amount * (fee / 1000) / 100;
        if (!to || to == &me || amount <= 0 || amount > me.gold)
            return me.say("Không thể gửi quà này.");
        if (mine.sent >= presents_a_day)
            return me.say("Hôm nay bạn đã gửi hết lượt quà.");
        ++mine.sent;
        pay(me.gold, me.lobby.banks.gold, costs); // out of the present
        // A Player gets a gift to collect; any other Person has no box here and is paid directly.
        // The fee has already gone, and what remains still covers amount - costs.
        if (auto *player = dynamic_cast<Player *>(to))
            give(*player, &me, amount - costs, "Quà từ " + me.nick);
        else
            pay(me.gold, to->gold, amount - costs);
        me.send(R_00_SUCC_SENDGIFT01{Money::of(me.gold), mine.sent, presents_a_day, fee});
        show_money(me);
        did(me, "present");
    },
    [](Player &me, const S_00_REQ_GIFTBOXINFO01 &) {
        auto &mine = me.part<Gifts>();
        me.send(R_00_SHOW_GIFTBOX01{int(__BTNSTATE::ENABLE), mine.for_friends(), mine.list()});
    },
    [](Player &me, const S_00_REQ_RECEIVEGIFT01 &r) {
        auto &box = me.part<Gifts>().box;
        const Money before = Money::of(me.gold);
        // Paying is part of the test: a gift leaves the box only if its gold has reached the
        // player, and otherwise stays for another try.
        bool received = std::erase_if(box, [&](Gift &gift) {
            return (r.nRECEIVEALL || gift.index == r.nGIFTIDX.value()) && pay(gift.gold, me.gold, gift.gold);
        });
        if (!received)
            return;
        me.send(R_00_SUCC_RECEIVEGIFT01{r.nRECEIVEALL, r.nGIFTIDX, before, Money::of(me.gold)});
        show_money(me);
        show_gift_count(me);
    },
    [](Player &me, const S_00_REQ_FBFRIENDREWARD01 &) {
        auto &mine = me.part<Gifts>();
        if (mine.for_friends().nREMAINTIMESEC > 0 || mine.invited == 0)
            return;
        pay(me.lobby.banks.gold, me.gold, mine.invited * 2'000);
        // Set before the answer is built, so that for_friends() already reports the new wait of
        // 86'400 seconds.
        mine.pays_again = me.lobby.now + 24 * 3600;
        me.send(R_00_SUCC_FBFRIENDREWARD01{mine.for_friends()});
        show_money(me);
    },
};

} // namespace

void give(Player &to, Person *from, int64_t gold, const std::string &text) {
    auto &mine = to.part<Gifts>();
    mine.add(from, gold, text);
    to.send(R_00_REF_GIFTBOX01{mine.list()});
    show_gift_count(to);
}

void show_gift_count(Player &me) {
    me.send(R_00_REF_GIFTBOXCOUNT01{int(me.part<Gifts>().box.size()), int(__BTNSTATE::ENABLE)});
}

} // namespace peer
