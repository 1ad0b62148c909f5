#include "games/common/deathmatch/death_match.hpp"
#include "games/common/show/coin_count.hpp"
#include "games/common/show/times.hpp"

// The tournament's money on its ways: given up, bought, and won.

static constexpr int given_up_coins = 5, bought_coins = 20;
static constexpr Vec2 bend_above{0, 170}, bend_below{0, -100};

static void set_money(const Player &player, int64_t money) { table()->seating.chair(player.serial())->money = money; }

void DeathMatch::DMGiveUp(const Any<R_DMGIVEUPBUYIN> &given) {
    if (rule().money_has_steps)
        rule().take_step(given.nSTEP);
    const int64_t before = std::exchange(m_lGiveUpTotalMoney, given.stTOTALMONEY.value());
    const double T = show_time(given.nMOVETIME);
    DeathMatchSeat *receiver = nullptr;
    for (const st_DM_GIVEUPBUYIN &transfer : given.lBUYINS) {
        const DeathMatchSeat *from = marks_of(transfer.nFROMSERIAL);
        DeathMatchSeat *to = marks_of(transfer.nTOSERIAL);
        if (!from || !to)
            continue;
        receiver = to;
        to->SetEnableGiveUp(T > 0 ? before : m_lGiveUpTotalMoney);
        if (T > 0 && from != to)
            table()->coins().CoinEff(from->place(), to->place(), given_up_coins, T);
    }
    if (receiver)
        receiver->TotalGiveUpMoney(m_lGiveUpTotalMoney, std::floor(T));
    table()->sound().EffPlay("DeathMatch_Move_Money");
}

void DeathMatch::DMReBuyInDone(const Any<R_DMREBUYINDONE> &bought) {
    Player *player = table()->seat(bought.stUSER.nSERIAL);
    if (!player)
        return;
    player->stop_timer();
    const int64_t money = bought.stBUYINMONEY.value();
    if (rule().only_full_buys ? money < m_lBuyIn : bought.nALL != 0)
        return;
    emptying.stop();
    const bool rains = rule().only_full_buys || money > player->chair().money;
    set_money(*player, money);
    player->roll_money(1);
    if (!rains || (player->mine() && !rule().dealer_sells))
        return;
    const Vec2 from = rule().dealer_sells ? table()->dealer->canvas_position() : Vec2{};
    const Vec2 to = player->money_place();
    table()->coins().CoinEff(from, to, bought_coins, 1, 0, to.y > from.y ? bend_above : bend_below);
    if (!rule().dealer_sells)
        table()->ui().LogoStart();
}

void DeathMatch::DMResultInfo(const Any<R_DMRESULTINFO> &result) {
    if (rule().money_has_steps)
        rule().take_step(result.nSTEP);
    const double T = show_time(result.nMOVETIME);
    m_sprNoneReBuyIn.set_active(false);
    std::vector<Player *> winners;
    bool takings = false;
    for (const st_DM_RESULTDATA &entry : result.lRESULT) {
        Player *player = table()->seat(entry.stUSER.nSERIAL);
        if (!player)
            continue;
        if (std::ranges::count(winners, player) == 0)
            winners.push_back(player);
        marks_of(player->serial())->WinUserEffect(true);
        set_money(*player, entry.stMONEY.value());
        player->roll_money(T / 2, T / 4);
        for (const st_DM_RESULTMONEY &taken : entry.lGETS) {
            Player *loser = table()->seat(taken.nSERIAL);
            if (!loser || loser == player || taken.stMONEY.value() < 0)
                continue;
            take_from(*loser, *player, T);
            takings |= taken.stMONEY.value() > 0;
        }
    }
    if (!winners.empty() && (takings || !rule().pots_need_takings))
        pay_plates(winners, T);
    emptying.stop();
    if (rule().result_empties)
        emptying = after(this, T, &DeathMatch::GoldDestory);
    table()->sound().EffPlay("DeathMatch_Move_Money");
}

void DeathMatch::GoldDestory() {
    for (Player *player : table()->players)
        player->hide_money();
}

// Before the last round a loser's money goes by way of a plate, as that of one who gives up.
void DeathMatch::take_from(Player &loser, const Player &winner, double T) {
    DeathMatchSeat &seat = *marks_of(loser.serial());
    const int64_t money = loser.chair().money;
    if (money > 0 && round != last_death_round)
        seat.SetEnableGiveUp(money, true);
    else if (money > 0)
        fly(loser.money_place(), winner, money, T);
    set_money(loser, 0);
    loser.roll_money(T / 2, T / 4);
}

void DeathMatch::pay_plates(const std::vector<Player *> &winners, double T) {
    m_lGiveUpTotalMoney = 0;
    for (const auto &seat : seats) {
        const std::optional<int64_t> amount = seat->GiveUpMoneyEnd(T);
        for (const Player *winner : winners)
            if (amount > 0)
                fly(seat->place(), *winner, *amount, T);
    }
}

void DeathMatch::fly(Vec2 from, const Player &winner, int64_t amount, double T) const {
    const int coins = CoinCount(_nAntMoney > 0 ? amount / _nAntMoney / rule().coin_unit : 0);
    const Vec2 to = winner.money_place();
    table()->coins().CoinEff(from, to, coins, T / 2, T / 4, from.y > to.y ? bend_below : bend_above);
}
