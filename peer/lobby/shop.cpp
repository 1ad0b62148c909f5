/*
 * Shows what gold costs and hands it over once a purchase is reported through bought. Fixed tables
 * supply the goods on sale, and the gold in a player's Saved part is sold as an item of its own
 * under a separate code. The request handlers send lists, forms and balances; the payments into a
 * player's gold happen in bought, mostly out of the lobby's gold bank.
 */
#include "lobbyproto/messages_free_gold.hpp"
#include "lobbyproto/messages_shop.hpp"
#include "peer/lobby/features.hpp"
#include <algorithm>

// The shop and the gold saved up from fees. The web server tells when a purchase is paid.

namespace peer {
namespace {

struct Goods {
    const char *code, *picture;
    int64_t gold, price; // in dong
    int bonus;           // percent
};
const Goods goods[] = {
    {"gold_01", "SHOP_ITEM1", 500'000, 11'000, 0},      {"gold_02", "SHOP_ITEM2", 1'200'000, 22'000, 5},
    {"gold_03", "SHOP_ITEM3", 3'000'000, 55'000, 10},   {"gold_04", "SHOP_ITEM4", 7'000'000, 109'000, 15},
    {"gold_05", "SHOP_ITEM5", 15'000'000, 219'000, 20}, {"gold_06", "SHOP_ITEM6", 40'000'000, 549'000, 25},
};
// Kept out of goods so that the store lists do not show it. Its gold is 0 because the amount lies
// in the player's Saved purse; the 200 percent agrees with the double amount that bought adds from
// the bank.
const Goods saved_up = {"saved_gold", "SAVE_ITEM2", 0, 22'000, 200};

struct Saved { // grows while one plays
    // A new purse starts with 620,000 taken out of the gold bank, so the gold is moved and not
    // created.
    explicit Saved(Player &me) : gold(&me.lobby.banks.gold) { pay(me.lobby.banks.gold, gold, 620'000); }
    Purse gold;
    static constexpr int64_t most = 1'000'000;
};

// Multiplies before dividing, as whole numbers would otherwise lose the percentage: 1,200,000 with
// 5 percent gives 1,260,000.
int64_t with_bonus(const Goods &g) { return g.gold + g.gold * g.bonus / 100; }

List<st00_GOODSDATA01> in_store() {
    List<st00_GOODSDATA01> list;
    // Percentage and price are sent times 100: gold_02 goes out with 500 for its 5 percent and
    // 2,200,000 for its 22,000 dong, next to 1,260,000 gold with the bonus and 1,200,000 without.
    // The second flag starts at 20 percent, so the last two goods have it.
    for (auto &g : goods)
        list.push_back({g.code, g.picture, g.bonus > 0, g.bonus * 100, g.bonus >= 20, int(__DIAMONDTYPE::CREDIT),
                        Money::of(with_bonus(g)), Money::of(g.price * 100), Money::of(g.gold)});
    return list;
}
List<st00_GOODSDATA01> for_silver() {
    List<st00_GOODSDATA01> list;
    // Amount and price grow evenly with the step: the third item is 300,000 gold for 60 silver.
    // Unlike the dong prices, the silver price is not multiplied by 100.
    for (int i = 1; i <= 4; ++i)
        list.push_back({"silver_0" + std::to_string(i), "SHOP_ITEM" + std::to_string(i), 0, 0, 0,
                        int(__DIAMONDTYPE::SILVER), Money::of(i * 100'000), Money::of(i * 20), Money::of(i * 100'000)});
    return list;
}

const Answers shop{
    [](Player &me, const S_00_REQ_SHOPINFO01 &) { show_shop(me); },
    [](Player &me, const S_00_REQ_GOODSLIST01 &r) {
        me.send(R_00_REF_GOODSLIST01{r.nGOODSTYPE, r.nGOODSTYPE == __GOODSTYPE::LOCAL ? for_silver() : in_store()});
    },
    [](Player &me, const S_00_REQ_INAPPGOODSLIST01 &) { me.send(R_00_SHOW_INAPPGOODSLIST01{in_store()}); },
    [](Player &me, const S_00_REQ_SMSGOODSLIST01 &) {
        me.send(
            R_00_SHOW_SMSGOODSLIST01{{{{{"8098", "LMV 10", 100'000, 120'000, 1, 2000, 10'000, "SHOP_ITEM1", "10,000đ"}},
                                       "Viettel",
                                       "Soạn tin để nhận gold"}},
                                     "Phí tin nhắn do nhà mạng thu",
                                     0});
    },
    [](Player &me, const S_00_REQ_SILVERBUYPATH01 &) {
        me.send(R_00_SHOW_WEBURL01{{{int(__WEBOPENTYPE::OPENURL), 1, me.lobby.web + "/pages/silver.html"}}});
    },
    [](Player &me, const S_00_REQ_IABCONSUMEORDER01 &r) { me.send(R_00_DATA_IABCONSUMEORDER01{r.lORDERIDLIST}); },
    [](Player &me, const S_00_REQ_SAVEINAPPLOG01 &) { me.send(R_00_SUCC_SAVEINAPPLOG01{}); },
    [](Player &me, const S_00_REQ_CHALLENGERSILVER01 &) {
        R_00_SHOW_CHALLENGERBRONZE01 cards;
        for (const char *company : {"Viettel", "Vinaphone", "Mobifone"})
            cards.lBRONZELIST.push_back(
                {company,
                 company,
                 me.lobby.web + "/pages/card.png",
                 me.lobby.web + "/pages/card.html",
                 {{"card_20", Money::of(20'000), Money::of(1'000'000), 1000, Money::of(1'100'000)}}});
        me.send(cards);
    },
    [](Player &me, const S_00_REQ_MYFEEBUYINFO01 &) {
        // The total on offer is three times the savings, which must match what bought pays:
        // 620,000 saved are shown as 1,860,000. With nothing saved the buy button is off.
        auto &saved = me.part<Saved>().gold;
        me.send(R_00_SHOW_MYFEEBUY01{.szNICK = me.nick,
                                     .nMYMONEY = Money::of(me.gold),
                                     .nMAXMONEY = Money::of(Saved::most),
                                     .nMYSILVER = Money::of(me.silver),
                                     .szGOODSCODE = saved_up.code,
                                     .nDIAMONDSILVER = Money::of(saved_up.price * 100),
                                     .nRECGOLD = Money::of(saved),
                                     .nRECGOLDBONUS = Money::of(saved * 3),
                                     .nBONUSMULT = 3,
                                     .nBTN_BUY = saved > 0});
    },
    [](Player &me, const S_00_REQ_REFMYFEEINFO01 &) {
        show_saved_money(me);
        show_money(me);
    },
};

} // namespace

// Sends the shop window with both balances first and the goods right after it.
void show_shop(Player &me, bool recommended) {
    me.send(R_00_SHOW_SHOP{.nGAMEMONEY = Money::of(me.gold),
                           .nSILVER = Money::of(me.silver),
                           .nBTN_COUPON = 1,
                           .nRECOMMEND = recommended,
                           .nBTN_SILVER = 1,
                           .szSILVER_URL = me.lobby.web + "/pages/silver.html"});
    me.send(R_00_SHOW_INAPPGOODSLIST01{in_store()});
}

void show_saved_money(Player &me) {
    auto &saved = me.part<Saved>().gold;
    auto button = saved > 0 ? __BTNSTATE::ENABLE : __BTNSTATE::DISABLE;
    me.send(R_00_REF_MYFEEINFO01{Money::of(saved), Money::of(Saved::most), int(button)});
}

// Tells whether the code led to any gold being paid. The savings come once from their own purse
// and twice from the bank: 620,000 bring 620,000 + 1,240,000 = 1,860,000. An empty purse or an
// unknown code gives false.
bool bought(Player &me, const std::string &code) {
    if (code == saved_up.code) {
        auto &saved = me.part<Saved>().gold;
        // Copied before paying, as the purse is emptied below while the return value still needs
        // the old amount.
        const int64_t amount = saved;
        pay(me.lobby.banks.gold, me.gold, amount * 2);
        pay(saved, me.gold, amount);
        show_saved_money(me);
        return amount > 0;
    }
    auto item = std::find_if(std::begin(goods), std::end(goods), [&](auto &g) { return g.code == code; });
    // The test against the end must stand first, since it keeps with_bonus from reading an item
    // that was not found.
    return item != std::end(goods) && pay(me.lobby.banks.gold, me.gold, with_bonus(*item));
}

} // namespace peer
