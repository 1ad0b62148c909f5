#include "games/maubinh/game_main.hpp"

// After the lines: all-kills, and the result of the game.

static constexpr int coins_of_a_kill = 5;

// ---- all-kills

void GameMain_05::_rec_ResultAllkill(const R_05_RESULTALLKILL &message) {
    if (!is_news(bytes_of(message)))
        return;
    round.gStep = GAME_STEP_05(int(message.nSTEP));
    start_comparing();
    if (!message.lUSER.empty())
        kill_times.take(message.lUSER.front().lANITIME);
    sounds_05().play("GS_ALLKILL_1");

    const Kills_05 kills(message);
    const auto mine = std::ranges::find_if(message.lUSER, [this](auto &one) { return is_me(one.stUSER); });
    if (mine != message.lUSER.end() && (!mine->lKILL.empty() || !mine->lKILLED.empty()))
        show_my_kills(*mine, kills);
    else
        show_all_kills(message.lKILLINFO, kills);
}

// Only what concerns me: whom I have beaten in every line, and who has done that to me.
void GameMain_05::show_my_kills(const st05_RESULT_ALLKILL &mine, const Kills_05 &kills) {
    const double A = kill_times[EM_TIME_05::JOKBO_VIEW], B = kill_times[EM_TIME_05::MONEY_MOVE];
    const Party me = party(mine.stUSER);
    int64_t net = 0;
    for (const st05_ALLKILL &entry : mine.lKILL) {
        const int64_t amount = entry.stKILLMONEY.value();
        net -= amount;
        if (const Party beaten = party(entry.stUSER)) {
            beaten.seat->AllKillEffCreat(kills.word_for_loser(entry.stUSER.nSERIAL), A);
            fly_kill_coins(me, beaten, amount);
            show_kill_amount(beaten, amount, beaten.held->total.value_or(0) + amount);
        }
    }
    for (const st05_ALLKILL &entry : mine.lKILLED) {
        net -= entry.stKILLMONEY.value();
        if (const Party killer = party(entry.stUSER)) {
            fly_kill_coins(me, killer, entry.stKILLMONEY.value());
            show_kill_amount(killer, entry.stKILLMONEY.value(), entry.stRESULTTOTAL.value());
        }
    }
    if (!mine.lKILLED.empty()) {
        me.seat->AllKillEffCreat(kills.word_for_loser(mine.stUSER.nSERIAL), A);
        me.held->lost.fill(true);
        me.seat->hand().show(me.held);
    }
    show_kill_amount(me, net, me.held->total.value_or(0) + net);
    seating.chair(seating.nMySerial)->gain.add(net);
    me.seat->show_gain(me.seat->chair().gain, A, 2 * A + B / 2);
    if (net != 0) {
        sounds_05().play_after(A, "GS_ROLLINGMONEY_SHOT");
        sounds_05().play_after(2 * A + B / 2, "GS_ROLLINGMONEY_LONG");
    }
}

// As one sees it who has no part in it. An entry's shares are what others have won from it, or lost to it.
void GameMain_05::show_all_kills(const List<st05_ALLKILL> &entries, const Kills_05 &kills) {
    struct Sums {
        int64_t as_entry = 0, as_share = 0, total = 0;
    };
    const double A = kill_times[EM_TIME_05::JOKBO_VIEW], B = kill_times[EM_TIME_05::MONEY_MOVE];
    const double counted = 2 * A + B / 2;
    std::map<int, Sums> sums; // by serial
    for (const st05_ALLKILL &entry : entries) {
        const int serial = entry.stUSER.nSERIAL;
        const Party one = party(entry.stUSER);
        sums[serial].total = entry.stRESULTTOTAL.value();
        for (const st05_ALLKILL &share : entry.lTOUSER) {
            const int64_t won = share.stKILLMONEY.value();
            sums[serial].as_entry -= won;
            sums[share.stUSER.nSERIAL].as_share += won;
            sums[share.stUSER.nSERIAL].total = share.stRESULTTOTAL.value();
            fly_kill_coins(one, party(share.stUSER), won);
            if (one)
                one.seat->AllKillEffCreat(won > 0 ? kills.word_for_loser(serial) : kills.word_for_winner(serial), A);
        }
    }
    for (const auto &[serial, sum] : sums) {
        const Party one = party({serial});
        if (!one)
            continue;
        const int64_t so_far = one.held->total.value_or(0); // who has not played may have missed lines
        roll_kill_total(one, my_holding() ? so_far + sum.as_entry + sum.as_share : sum.total);
        if (const int64_t amount = sum.as_entry != 0 ? sum.as_entry : sum.as_share; amount != 0)
            one.seat->show_amount(amount, counted, counted + 2 * A, A);
    }
    sounds_05().play_after(counted, "GS_ROLLINGMONEY_LONG");
}

// From the one of them who pays.
void GameMain_05::fly_kill_coins(Party one, Party other, int64_t others_gain) {
    if (!one || !other || others_gain == 0)
        return;
    const auto [from, to] = others_gain > 0 ? std::pair(one, other) : std::pair(other, one);
    fly_coins(from.seat->cards_place(), to.seat->amount_place(), coins_of_a_kill, kill_times[EM_TIME_05::MONEY_MOVE],
              2 * kill_times[EM_TIME_05::JOKBO_VIEW]);
}

void GameMain_05::show_kill_amount(Party one, int64_t amount, int64_t total) {
    const double A = kill_times[EM_TIME_05::JOKBO_VIEW];
    one.seat->show_amount(amount, A, 3 * A, A / 2);
    roll_kill_total(one, total);
}

void GameMain_05::roll_kill_total(Party one, int64_t total) {
    const double A = kill_times[EM_TIME_05::JOKBO_VIEW];
    one.held->total = total;
    one.seat->roll_total(total, A, 2 * A + kill_times[EM_TIME_05::MONEY_MOVE] / 2);
}

// ---- the result

void GameMain_05::_rec_Result(const R_05_RESULT &message) {
    constexpr double money_roll = 1;
    if (!is_news(bytes_of(message)))
        return;
    round.gStep = GAME_STEP_05(int(message.nSTEP));
    start_comparing();
    if (!message.lUSER.empty())
        result_times.take(message.lUSER.front().lANITIME);
    const double T = result_times[EM_TIME_05::JOKBO_VIEW];
    show_banner("word-result");
    sounds_05().play_after(1.5 * T, "GS_READY_MONEY_ROLLING");

    for (const st05_RESULT_DATA &user : message.lUSER) {
        const Party one = party(user.stUSER);
        if (!one)
            continue;
        one.take_money(user.stHAVEMONEY, money_roll, 1.5 * T);
        const bool with_jackpot = round._ResultMoney > 0 && user.stUSER.nSERIAL == round.m_nRJackpotPos;
        one.held->result = with_jackpot ? round._ResultMoney : user.stRESULTMONEY.value();
        one.seat->show_result(*one.held->result, T, with_jackpot);
        if (with_jackpot)
            sounds_05().play_after(1.7 * T, "GS_ROLLINGMONEY");
        if (is_me(user.stUSER))
            sounds_05().GameResultSound(user.stRESULTMONEY.value(), one.seat->chair().sex);
    }
}

void GameMain_05::_rec_ResultJackpot(const R_05_RESULTJACKPOT &message) {
    round.gStep = GAME_STEP_05(int(message.nSTEP));
    round.m_nRJackpotPos = message.nTO_POS;
    round._ResultMoney = message.stRESULTTOTAL.value();
    arranger().follow_round();
}
