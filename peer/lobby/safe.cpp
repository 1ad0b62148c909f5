/*
 * Moves gold between a player's purse and safe box. The opening check asks the client to enter a
 * code or to set one; opening then makes a session key and sends it with both balances. A move
 * must bring that key back, and when the payment succeeds it uses up one of the limited moves and
 * is written to the history, which is read in pages. Key, remaining moves and history are kept
 * together in the player's Safe part.
 */
#include "lobbyproto/messages_safe.hpp"
#include "peer/lobby/features.hpp"
#include <algorithm>

// The safe box. Its password is the web server's business.

namespace peer {
namespace {

const int moves_a_day = 20, page_size = 10;

struct Safe {
    // Empty until the box is first opened, and moves are refused while it is. A new opening
    // replaces it, so the key of an earlier one stops working.
    std::string key; // of the opening that the client shows
    int moves_left = moves_a_day;
    List<st00_SAFEHISTORY01> history; // newest first
};

List<st00_ADJMONEYITEM01> amounts() {
    return {{Money::of(10'000)},
            {Money::of(100'000)},
            {Money::of(1'000'000)},
            {Money::of(10'000'000)},
            {Money::of(100'000'000)}};
}

// Pages count from 0 and their number is rounded up: 21 entries make (21 + 9) / 10 = 3 pages, and
// page 2 holds the last entry. With no history there are 0 pages and an empty list.
template <class M> M page(Player &me, int number) {
    auto &all = me.part<Safe>().history;
    const int pages = int(all.size() + page_size - 1) / page_size;
    M m{number, pages, {}};
    for (int i = number * page_size; i < std::min<int>(int(all.size()), (number + 1) * page_size); ++i)
        m.lSAFEHISTORYLIST.push_back(all[i]);
    return m;
}

const Answers safe{
    [](Player &me, const S_00_REQ_SAFEOPENCHECK01 &) {
        if (me.lobby.accounts.has(me.account->id, Secret::safe_code))
            me.send(R_00_SHOW_INPUTSAFEPASS01{});
        else
            me.send(R_00_SHOW_SETSAFEPASS01{"Hãy đặt mật khẩu 4 ký tự cho két sắt của bạn."});
    },
    [](Player &me, const S_00_REQ_SAFEOPEN01 &) {
        if (!me.lobby.accounts.has(me.account->id, Secret::safe_code))
            return;
        auto &mine = me.part<Safe>();
        mine.key = random_key();
        me.send(R_00_SHOW_SAFE01{mine.key, Money::of(me.safe), Money::of(me.gold), mine.moves_left, amounts()});
    },
    [](Player &me, const S_00_REQ_SAFESAFE01 &) {
        me.send(R_00_REF_SAFESAFE01{Money::of(me.safe), Money::of(me.gold), me.part<Safe>().moves_left, amounts()});
    },
    [](Player &me, const S_00_REQ_SAFEINOUT01 &r) {
        auto &mine = me.part<Safe>();
        const auto kind = __SAFEMOVETYPE(r.nMOVETYPE);
        const bool in = kind == __SAFEMOVETYPE::DEPOSIT || kind == __SAFEMOVETYPE::DEPOSITALL;
        // The two references set the direction, so one call of pay serves deposits and withdrawals
        // alike.
        Purse &from = in ? me.gold : me.safe, &to = in ? me.safe : me.gold;
        const bool all = kind == __SAFEMOVETYPE::DEPOSITALL || kind == __SAFEMOVETYPE::RETRIEVALALL;
        // Moving everything ignores the sum in the request. From an empty purse it gives 0, which
        // the next check drops without a message.
        const int64_t amount = all ? int64_t(from) : r.nMOVEMONEY.value();
        if (mine.key.empty() || r.szSAFESESSIONID != mine.key || kind >= __SAFEMOVETYPE::ERROR || amount == 0)
            return;
        if (mine.moves_left == 0)
            return me.say("Hôm nay bạn đã dùng hết lượt của két sắt.");
        if (!pay(from, to, amount))
            return me.say("Bạn không có đủ gold.");
        // Counted after pay has succeeded, so a refused move costs nothing.
        --mine.moves_left;
        // Goes to the front because page 0 must show the newest. The "all" kinds are recorded as a
        // plain deposit or withdrawal, with the safe's balance after the move.
        mine.history.insert(mine.history.begin(),
                            {me.lobby.date(), int(in ? __SAFEMOVETYPE::DEPOSIT : __SAFEMOVETYPE::RETRIEVAL),
                             Money::of(amount), Money::of(me.safe)});
        me.send(R_00_SUCC_SAFEINOUT01{Money::of(me.safe), Money::of(me.gold), mine.moves_left});
        show_money(me);
        did(me, "safe");
    },
    [](Player &me, const S_00_REQ_SAFEHISTORY01 &) { me.send(page<R_00_REF_SAFEHISTORY01>(me, 0)); },
    [](Player &me, const S_00_REQ_SAFEHISTORYMORE01 &r) { me.send(page<R_00_ADD_SAFEHISTORY01>(me, r.nREQPAGE)); },
};

} // namespace
} // namespace peer
