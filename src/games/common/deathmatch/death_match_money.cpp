#include "games/common/deathmatch/death_match.hpp"
#include "games/common/show/coin_count.hpp"
#include "games/common/show/times.hpp"

// The tournament's money on its ways: given up, bought, and won.

static constexpr int given_up_coins = 5, bought_coins = 20;
static constexpr Vec2 bend_above{0, 170}, bend_below{0, -100};

void DeathMatch::play_money_sound() const {
    if (rule().money_is_heard)
        table()->sound().EffPlay("DeathMatch_Move_Money");
}

void DeathMatch::play_rolling_sound() { table()->sound().EffPlay("DeathMatch_Anti_Rolling"); }

static Routine LandingSound() {
    constexpr double first_landing = .4;
    co_await seconds(first_landing);
    table()->sound().EffPlay("DeathMatch_Move_Money");
}

void DeathMatch::SetMoveDone() { table()->start(LandingSound()); }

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
        if (!receiver || from != to)
            receiver = to;
        to->SetEnableGiveUp(T > 0 ? before : m_lGiveUpTotalMoney, from == to);
        to->PlayerStandUp();
        if (T > 0 && from != to)
            table()->coins().CoinEff(from->place(), to->place(), given_up_coins, T);
    }
    if (receiver)
        receiver->TotalGiveUpMoney(m_lGiveUpTotalMoney, std::floor(T));
    play_money_sound();
}

void DeathMatch::DMReBuyInDone(const Any<R_DMREBUYINDONE> &bought) {
    Player *player = table()->seat(bought.stUSER.nSERIAL);
    if (!player)
        return;
    player->stop_timer();
    if (player->mine())
        re_buy->withdraw();
    const int64_t money = bought.stBUYINMONEY.value();
    if (rule().only_full_buys ? money < m_lBuyIn : bought.nALL != 0)
        return;
    emptying.stop();
    const bool rains = rule().only_full_buys || money > player->chair().money;
    marks_of(player->serial())->UserMoneySet(0, money, 1);
    if (rule().only_full_buys)
        SetMoveDone();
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
    std::vector<DeathMatchSeat *> winners;
    bool takings = false;
    for (const st_DM_RESULTDATA &entry : result.lRESULT) {
        DeathMatchSeat *seat = marks_of(entry.stUSER.nSERIAL);
        if (!seat)
            continue;
        if (std::ranges::count(winners, seat) == 0)
            winners.push_back(seat);
        if (table()->seating.payee(seat->serial)) {
            seat->WinUserEffect(true);
            seat->UserMoneySet(T / 4, entry.stMONEY.value(), T / 2);
        }
        for (const st_DM_RESULTMONEY &taken : entry.lGETS) {
            DeathMatchSeat *loser = marks_of(taken.nSERIAL);
            if (!loser || loser == seat || taken.stMONEY.value() < 0)
                continue;
            take_from(*loser, *seat, taken.stMONEY.value(), T);
            takings |= taken.stMONEY.value() > 0;
        }
    }
    if (!winners.empty() && (takings || !rule().pots_need_takings))
        pay_plates(winners, T);
    emptying.stop();
    if (rule().result_empties)
        emptying = after(this, T, &DeathMatch::GoldDestory);
    play_money_sound();
    if (!winners.empty() && rule().money_is_heard)
        after(this, T / 4, &DeathMatch::play_rolling_sound);
}

void DeathMatch::GoldDestory() {
    for (Player *player : table()->players)
        player->hide_money();
}

// Before the last round a loser's money goes by way of a plate, as that of one who gives up. A plate that lies there
// already pays in its place, and who has left pays what the result names.
void DeathMatch::take_from(DeathMatchSeat &loser, const DeathMatchSeat &winner, int64_t named, double T) {
    const Chair *chair = table()->seating.payee(loser.serial);
    const int64_t money = chair ? chair->money : named;
    if (chair)
        loser.UserMoneySet(T / 4, 0, T / 2);
    if (money <= 0 || loser.has_plate())
        return;
    if (round == last_death_round)
        fly(loser.money_place(), winner, money, T);
    else
        loser.SetEnableGiveUp(money, false);
}

void DeathMatch::pay_plates(const std::vector<DeathMatchSeat *> &winners, double T) {
    m_lGiveUpTotalMoney = 0;
    for (const auto &seat : seats) {
        const std::optional<int64_t> amount = seat->GiveUpMoneyEnd(T);
        for (const DeathMatchSeat *winner : winners)
            if (amount > 0)
                fly(seat->place(), *winner, *amount, T);
    }
}

void DeathMatch::fly(Vec2 from, const DeathMatchSeat &winner, int64_t amount, double T) const {
    const int coins = CoinCount(_nAntMoney > 0 ? amount / _nAntMoney / rule().coin_unit : 0);
    const Vec2 to = winner.money_place();
    table()->coins().CoinEff(from, to, coins, T / 2, T / 4, from.y > to.y ? bend_below : bend_above);
}
