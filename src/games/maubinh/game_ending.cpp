#include "games/maubinh/game_main.hpp"

// After the lines: all-kills, and the result of the game.

static constexpr int coins_of_a_kill = 5;

// ---- all-kills

void GameMain_05::_rec_ResultAllkill(const R_05_RESULTALLKILL &message) {
    round.gStep = GAME_STEP_05(int(message.nSTEP));
    start_comparing();
    if (!message.lUSER.empty())
        kill_times.take(message.lUSER.front().lANITIME);
    sounds_05().play("GS_ALLKILL_1");

    const auto mine =
        std::ranges::find_if(message.lUSER, [this](auto &one) { return seating.IsMySerial(one.stUSER.nSERIAL); });
    if (mine != message.lUSER.end() && my_holding() && (!mine->lKILL.empty() || !mine->lKILLED.empty()))
        show_my_kills(*mine);
    else
        show_all_kills(message.lKILLINFO);
}

// Only what concerns me: whom I have beaten in every line, and who has done that to me.
void GameMain_05::show_my_kills(const st05_RESULT_ALLKILL &mine) {
    const double A = kill_times[EM_TIME_05::JOKBO_VIEW], B = kill_times[EM_TIME_05::MONEY_MOVE];
    const Party me = party(mine.stUSER);
    int64_t net = 0;
    for (const st05_ALLKILL &entry : mine.lKILL)
        if (const Party beaten = party(entry.stUSER)) {
            const int64_t amount = entry.stKILLMONEY.value();
            net -= amount;
            show_kill(beaten, me.seat->amount_place(), amount);
            show_kill_amount(beaten, amount, beaten.held->total.value_or(0) + amount);
        }
    for (const st05_ALLKILL &entry : mine.lKILLED)
        if (const Party killer = party(entry.stUSER)) {
            net -= entry.stKILLMONEY.value();
            show_kill(me, killer.seat->amount_place(), entry.stKILLMONEY.value());
            show_kill_amount(killer, entry.stKILLMONEY.value(), entry.stRESULTTOTAL.value());
        }
    for (int line = 0; line < line_count && !mine.lKILLED.empty(); line++) {
        me.held->lost[size_t(line)] = true;
        me.seat->hand().darken(line);
    }
    show_kill_amount(me, net, me.held->total.value_or(0) + net);
    me.seat->show_gain(seating.chair(seating.nMySerial)->gain += net, A, 2 * A + B / 2);
    if (net != 0) {
        sounds_05().play_after(A, "GS_ROLLINGMONEY_SHOT");
        sounds_05().play_after(2 * A + B / 2, "GS_ROLLINGMONEY_LONG");
    }
}

// As one sees it who has no part in it. Each entry is a beaten seat, with those whom it pays.
void GameMain_05::show_all_kills(const List<st05_ALLKILL> &kills) {
    const double A = kill_times[EM_TIME_05::JOKBO_VIEW], B = kill_times[EM_TIME_05::MONEY_MOVE];
    const double counted = 2 * A + B / 2;
    std::map<int, int64_t> paid, received; // by serial
    for (const st05_ALLKILL &kill : kills) {
        const Party beaten = party(kill.stUSER);
        if (!beaten)
            continue;
        roll_kill_total(beaten, kill.stRESULTTOTAL.value());
        for (const st05_ALLKILL &share : kill.lTOUSER)
            if (const Party winner = party(share.stUSER)) {
                paid[kill.stUSER.nSERIAL] += share.stKILLMONEY.value();
                received[share.stUSER.nSERIAL] += share.stKILLMONEY.value();
                show_kill(beaten, winner.seat->amount_place(), share.stKILLMONEY.value());
                roll_kill_total(winner, share.stRESULTTOTAL.value());
            }
    }
    for (const auto &[serial, held] : round.hands)
        if (const int64_t amount = paid[serial] != 0 ? -paid[serial] : received[serial]; amount != 0 && seat(serial))
            seat_05(serial)->show_amount(amount, counted, counted + 2 * A, A);
    sounds_05().play_after(counted, "GS_ROLLINGMONEY_LONG");
}

void GameMain_05::show_kill(Party beaten, Vec2 coins_to, int64_t amount) {
    const double A = kill_times[EM_TIME_05::JOKBO_VIEW];
    beaten.seat->AllKillEffCreat(A);
    if (amount != 0)
        fly_coins(beaten.seat->cards_place(), coins_to, coins_of_a_kill, kill_times[EM_TIME_05::MONEY_MOVE], 2 * A);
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
    round.gStep = GAME_STEP_05(int(message.nSTEP));
    start_comparing();
    if (!message.lUSER.empty())
        result_times.take(message.lUSER.front().lANITIME);
    const double T = result_times[EM_TIME_05::JOKBO_VIEW];
    show_banner("word-result");
    sounds_05().play_after(1.5 * T, "GS_READY_MONEY_ROLLING");

    for (const st05_RESULT_DATA &user : message.lUSER) {
        seating.set_money(user.stUSER.nSERIAL, user.stHAVEMONEY);
        const Party one = party(user.stUSER);
        if (one.seat)
            one.seat->roll_money(money_roll, 1.5 * T);
        if (!one)
            continue;
        const bool with_jackpot = round._ResultMoney > 0 && user.stUSER.nSERIAL == round.m_nRJackpotPos;
        one.held->result = with_jackpot ? round._ResultMoney : user.stRESULTMONEY.value();
        one.seat->show_result(*one.held->result, T, with_jackpot);
        if (with_jackpot)
            sounds_05().play_after(1.7 * T, "GS_ROLLINGMONEY");
        if (one.seat->mine())
            sounds_05().GameResultSound(user.stRESULTMONEY.value(), one.seat->chair().sex);
    }
}

void GameMain_05::_rec_ResultJackpot(const R_05_RESULTJACKPOT &message) {
    round.gStep = GAME_STEP_05(int(message.nSTEP));
    round.m_nRJackpotPos = message.nTO_POS;
    round._ResultMoney = message.stRESULTTOTAL.value();
    arranger().follow_round();
}
