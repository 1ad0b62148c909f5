/*
 * Answers the requests for free gold and a few small windows around them. What a player has
 * already used up is kept in Extras, one for each player, and is looked at before anything is
 * paid. The dial pays by itself and reports with its own message, while the coupon, sharing,
 * attendance and tutorial go through reward, which other features call as well. Gold comes out of
 * the lobby's gold bank through pay in both cases.
 */
#include "lobbyproto/messages_free_gold.hpp"
#include "lobbyproto/messages_reward.hpp"
#include "peer/lobby/features.hpp"
#include <algorithm>

// The small ways to free gold: the dial, coupons, sharing, the store's review; and tutorials and events.

namespace peer {
namespace {

const int least = 1'000, most = 10'000, wait = 300;
const std::string coupon = "LUMAVEN";

struct Extras {
    // In seconds of the lobby's clock, like Lobby::now. The 0 leaves the dial free from the start.
    double dial_free_at = 0;
    bool coupon_used = false, shared = false, attended = false;
    // Rounds up, so that a started second still counts: with 179.5 seconds left, 180.499 is cut to
    // 180. Once the time is past the sum may be negative, and max makes it 0.
    int wait_left(double now) const { return std::max(0, int(dial_free_at - now + 0.999)); }
};

// show_ways_to_gold sends these numbers with its links, and the client's choice comes back as
// nLINKIDX. Both places must keep to the same values.
enum Way { dial = 1, coupon_way, shop_way };

const Answers free_gold{
    [](Player &me, const S_00_REQ_FREECHALLENGERFORM01 &) { show_free_gold(me); },
    [](Player &me, const S_00_REQ_FREECHALLENGER01 &r) {
        auto &mine = me.part<Extras>();
        // The client names the amount, so its range is checked here; 1,000 and 10,000 themselves
        // are allowed. A refused turn neither pays nor starts a new wait.
        if (mine.wait_left(me.lobby.now) > 0 || r.nSHOT_MONEY_L < least || r.nSHOT_MONEY_L > most)
            return me.send(R_00_FAIL_FREECHALLENGER01{});
        // Has to be taken before pay changes me.gold, since the success message shows the gold
        // before and after.
        const Money before = Money::of(me.gold);
        pay(me.lobby.banks.gold, me.gold, r.nSHOT_MONEY_L);
        mine.dial_free_at = me.lobby.now + wait;
        show_money(me); // before the success: the client lets the gold run to it
        me.send(R_00_SUCC_FREECHALLENGER01{before, Money::of(me.gold), 5, wait});
        did(me, "dial");
    },
    [](Player &me, const S_00_REQ_FREEMONEYLINK01 &r) {
        // A number that is none of the three gets no answer from here.
        switch (r.nLINKIDX) {
        case dial: return show_free_gold(me);
        case coupon_way: return me.send(R_00_SHOW_COUPONFORM01{"Nhập mã quà tặng của bạn", int(coupon.size())});
        case shop_way: return show_shop(me);
        }
    },
    [](Player &me, const S_00_REQ_COUPONFORM01 &) {
        me.send(R_00_SHOW_COUPONFORM01{"Nhập mã quà tặng của bạn", int(coupon.size())});
    },
    [](Player &me, const S_00_REQ_COUPONREWARD01 &r) {
        auto &mine = me.part<Extras>();
        // The code must match exactly, capitals included. A wrong code and a used one get the same
        // words, and only a right one sets the flag.
        if (r.szCOUPONCODE != coupon || mine.coupon_used)
            return me.say("Mã quà tặng không đúng hoặc đã được sử dụng.");
        mine.coupon_used = true;
        me.send(R_00_SUCC_COUPONREWARD01{});
        reward(me, "Mã quà tặng", "Bạn nhận được quà từ mã " + coupon, 100'000);
    },
};

const Answers sharing{
    [](Player &me, const S_00_REQ_SHAREAPPINFO01 &) {
        me.send(R_00_DATA_SHAREAPPINFO01{
            "APP1", "Lumaven", "Chơi bài cùng mình nhé!", me.lobby.web + "/pages/share.png", "Lumaven",
            me.lobby.web + "/pages/share.html", "Tiến Lên, Mậu Binh, Domino và nhiều trò chơi khác"});
    },
    [](Player &me, const S_00_REQ_SHAREAPPREWARD01 &) {
        // exchange sets the flag and hands back its old value in one step, so only the first
        // request pays. Later ones still get the message below that disables the button.
        if (!std::exchange(me.part<Extras>().shared, true))
            reward(me, "Chia sẻ", "Cảm ơn bạn đã giới thiệu Lumaven!", 10'000);
        me.send(R_00_REF_SHAREAPP01{int(__BTNSTATE::DISABLE), "Cảm ơn bạn đã chia sẻ"});
    },
    [](Player &me, const S_00_REQ_APPREVIEWREWARD01 &) {
        me.send(R_00_DATA_APPREVIEWURL01{me.lobby.web + "/pages/store.html"});
    },
    [](Player &, const S_00_REQ_APPREVIEWSKIP01 &) {},
};

const Answers others{
    [](Player &me, const S_00_REQ_ATTENDINFO01 &) {
        // The old value decides: false pays and leaves the flag true, true only brings the words
        // that it has been done.
        if (std::exchange(me.part<Extras>().attended, true))
            return me.say("Hôm nay bạn đã điểm danh rồi. Hẹn gặp lại ngày mai!");
        reward(me, "Điểm danh", "Cảm ơn bạn đã ghé chơi hôm nay!", 5'000);
    },
    [](Player &, const S_00_REQ_ATTENDREWARD01 &) {},
    [](Player &me, const S_00_REQ_TUTORIALPOP01 &) {
        me.send(R_00_SHOW_TUTORIALPOP01{"Hướng dẫn", "Bạn có muốn xem cách chơi?"});
    },
    [](Player &me, const S_00_REQ_TUTORIALSTART01 &) { move_to(me, "Tutorial"); },
    [](Player &me, const S_00_REQ_TUTORIALREWARD01 &r) {
        if (r.nISFINISHED)
            reward(me, "Hướng dẫn", "Bạn đã học xong cách chơi!", 5'000);
    },
    [](Player &me, const S_00_REQ_EVENTWEBVIEW01 &) {
        me.send(R_00_EVENTWEBVIEW01{me.lobby.web + "/pages/event.html"});
    },
};

} // namespace

void show_free_gold(Player &me) {
    // Read once, so that the flag for a free dial and the seconds left in the message cannot
    // disagree.
    int left = me.part<Extras>().wait_left(me.lobby.now);
    me.send(R_00_SHOW_FREECHALLENGERFORM01{5, least, most, 150, left == 0, left});
}

void show_ways_to_gold(Player &me) {
    me.send(R_00_SHOW_FREEMONEYLINK01{"Bạn không đủ gold",
                                      {{1, dial, "Vòng quay", "Nhận gold miễn phí mỗi 5 phút"},
                                       {1, coupon_way, "Mã quà tặng", "Nhập mã để nhận quà"},
                                       {0, shop_way, "Cửa hàng", "Mua thêm gold"}}});
}

// Pays first and then reports, with the balance from before and after in one message. With 2,000
// gold and a reward of 5,000 the client is told 2,000 and 7,000, if the bank pays in full.
void reward(Player &me, const std::string &title, const std::string &text, int64_t gold) {
    const Money before = Money::of(me.gold);
    pay(me.lobby.banks.gold, me.gold, gold);
    me.send(R_00_SHOW_MONEYREWARD01{title, text, 1, before, Money::of(me.gold)});
}

} // namespace peer
