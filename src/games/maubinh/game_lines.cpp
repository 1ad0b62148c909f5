#include "engine/basics/random.hpp"
#include "engine/motion/clip.hpp"
#include "games/maubinh/game_main.hpp"

// Comparing: instant wins, and the three lines.

using enum GAME_STEP_05;

struct GameMain_05::LineShow {
    int line;
    double open, move, label, view, whole; // seconds: cards turning, coins, a name, the look at it; the whole step
    const st05_RESULT_PARTINFO *mine;      // what all have won against me; null: I only look on

    double named() const { return open + label / 2; }
    double counted() const { return open + view / 2; }
    double over() const { return whole - label / 2; }
    double instant_counted() const { return open + 4 * label; }
};

static const st05_RESULT_PART *entry_in(const st05_RESULT_PARTINFO &record, const st05_USER_BASE &user) {
    const auto found = std::ranges::find_if(
        record.lWINLOSE, [&](const auto &entry) { return int(entry.stUSER.nSERIAL) == user.nSERIAL; });
    return found == record.lWINLOSE.end() ? nullptr : &*found;
}

static const st05_RESULT_PART *own_entry(const st05_RESULT_PARTINFO &record) { return entry_in(record, record.stUSER); }

static bool wins_at_once(const st05_RESULT_PARTINFO &record) { return record.nMAUBINH >= 1; }

bool GameMain_05::is_news(std::string result) {
    result.erase(1, 4); // the step's time, of which less may be left
    return std::exchange(round.last_result, result) != result;
}

void GameMain_05::_rec_ResultPart(const R_05_RESULTPART &message) {
    if (!is_news(bytes_of(message)))
        return;
    start_comparing();
    if (message.nMAUBINH >= 1)
        return settle_instant_wins(message, plan_line(message));

    const int told = line_of_step(GAME_STEP_05(int(message.nSTEP)));
    if (round.rebuilt && told == round.m_nResultNum + 1) // the snapshot's line was told before I came
        round.m_nResultNum = told;
    round.rebuilt = false;
    if (round.m_nResultNum >= line_count)
        return;
    const LineShow show = plan_line(message);
    round.m_nResultNum++;
    compare_line(message, show);

    if (show.mine && std::ranges::all_of(show.mine->lWINLOSE, [](auto &entry) { return entry.nSETFAILED > 0; }))
        return;
    round.gStep = step_of_line(show.line);
    sounds_05().play("GS_ROUND");
    show_banner(fmt::format("word-line-{}", show.line + 1));
    if (round.m_nResultNum == line_count)
        after(this, show.whole, &GameMain_05::end_lines);
}

void GameMain_05::start_comparing() {
    end_deal();
    round.comparing = true;
    timer().bRoundstart = true;
    timer().stop();
    arranger().follow_round();
    show_shuffling();
    for (Player *player : players) {
        static_cast<Player_05 *>(player)->show_submitted(false);
        static_cast<Player_05 *>(player)->end_line();
    }
}

GameMain_05::LineShow GameMain_05::plan_line(const R_05_RESULTPART &message) {
    using enum EM_TIME_05;
    constexpr int longer_for_big_hands = 4;
    bool big = false;
    if (!message.lWINLOSE.empty()) {
        const st05_RESULT_PARTINFO &first = message.lWINLOSE.front();
        line_times.take(first.lANITIME);
        big = std::ranges::any_of(first.lWINLOSE, [](auto &entry) { return big_grade(entry.nJOKBO); });
    }
    const auto mine = std::ranges::find_if(message.lWINLOSE, [this](auto &one) { return is_me(one.stUSER); });
    return {.line = std::min(round.m_nResultNum, line_count - 1),
            .open = line_times[CARD_OPEN],
            .move = line_times[MONEY_MOVE],
            .label = line_times[JOKBO_VIEW],
            .view = line_times[JOKBO_VIEW] * (big ? longer_for_big_hands : 1),
            .whole = in_seconds(message.nSTEPTIME),
            .mine = mine == message.lWINLOSE.end() ? nullptr : &*mine};
}

void GameMain_05::turn_up(const R_05_RESULTPART &message, const LineShow &show) {
    for (const st05_RESULTCARD &cards : message.lCARDS) {
        const Party one = party(cards.stUSER);
        if (!one || cards.lCARDS.empty())
            continue;
        if (!one.held->on_table) {
            one.held->on_table = true;
            one.seat->hand().show(one.held);
        }
        int turned = 0;
        for (const int slot : one.held->take(cards.lCARDS, message.nMAUBINH >= 1 ? 0 : show.line))
            one.seat->hand().card(slot).CardOpen(one.held->cards[size_t(slot)], .24, show.open / 10 * ++turned + .1);
    }
}

// ---- a line

void GameMain_05::compare_line(const R_05_RESULTPART &message, const LineShow &show) {
    turn_up(message, show);
    const st05_RESULT_PART *me = show.mine ? own_entry(*show.mine) : nullptr;
    if (!me) {
        for (const st05_RESULT_PARTINFO &record : message.lWINLOSE)
            if (const st05_RESULT_PART *entry = own_entry(record))
                show_line_of(*entry, entry->stRESULTMONEY.value(), show);
        return sounds_05().play_after(show.counted(), "GS_ROLLINGMONEY");
    }

    int64_t net = 0;
    for (const st05_RESULT_PART &entry : show.mine->lWINLOSE) {
        darken_loser(entry, show);
        if (&entry == me)
            continue;
        net -= entry.stRESULTMONEY.value();
        show_line_of(entry, entry.stRESULTMONEY.value(), show);
        fly_line_coins(*me, entry, show);
    }
    show_line_of(*me, net, show);
    if (me->nMAUBINH < 1)
        sounds_05().play_after(show.counted(), "GS_ROLLINGMONEY");
}

void GameMain_05::show_line_of(const st05_RESULT_PART &entry, int64_t amount, const LineShow &show) {
    const Party one = party(entry.stUSER);
    if (!one)
        return;
    one.held->total = entry.stRESULTTOTAL.value();
    one.seat->roll_total(*one.held->total, show.move, show.counted());
    one.take_money(entry.stHAVEMONEY, show.move, show.counted());
    if (entry.nMAUBINH >= 1)
        return;

    if (entry.nSETFAILED < 1) {
        const bool spoken = one.seat->mine() && one.held->known();
        const Cards line = line_in(one.held->cards, show.line);
        const auto outcome = _emRESULT(int(entry.nWINLOSE));
        one.seat->hand().light_line(show.line);
        one.seat->EnableJokbo({entry.nJOKBO, entry.nMULTI}, show.named(), show.named() + show.over(),
                              spoken ? WinLoseSound(outcome, entry.nJOKBO, line, random_below(2)) : "");
    } else if (!one.held->failed) {
        one.held->failed = true;
        one.seat->UserBingLung(0, show.open);
    }
    const bool i_won_at_once = show.mine && show.mine->nMAUBINH > 0;
    if (amount < 0 ? i_won_at_once : amount == 0 && round.has_instant_win()) // that has been paid already
        return;
    one.seat->show_amount(amount, show.counted(), show.over());
    if (amount > 0)
        one.seat->RoundWinUser(show.view / 2);
    if (big_grade(entry.nJOKBO))
        sounds_05().play_after(show.counted(), "GS_SPECIALGOLD");
}

void GameMain_05::darken_loser(const st05_RESULT_PART &entry, const LineShow &show) {
    const Party one = party(entry.stUSER);
    if (!one)
        return;
    const bool lost = one.seat->mine() ? entry.stRESULTMONEY.value() < 0
                                       : entry.nWINLOSE == int(_emRESULT::_R_LOSE) && show.mine->nMAUBINH < 1;
    if (!lost || entry.nMAUBINH >= 1)
        return;
    one.held->lost[size_t(show.line)] = true;
    if (entry.nSETFAILED < 1) // such a hand is dim as a whole
        one.seat->hand().darken(show.line, show.view / 2, show.counted());
    if (show.line == 0)
        sounds_05().play_after(show.counted(), "GS_DEFEAT_DISPLAY");
}

void GameMain_05::fly_line_coins(const st05_RESULT_PART &mine, const st05_RESULT_PART &other, const LineShow &show) {
    const int64_t theirs = other.stRESULTMONEY.value();
    const st05_RESULT_PART &winner = theirs > 0 ? other : mine, &loser = theirs > 0 ? mine : other;
    const Party to = party(winner.stUSER), from = party(loser.stUSER);
    if (theirs == 0 || winner.nMAUBINH >= 1 || !to || !from)
        return;
    fly_coins(loser.nSETFAILED >= 1 ? from.seat->cards_place() : from.seat->amount_place(), to.seat->amount_place(),
              CoinCount(winner.nMULTI), show.move, show.counted());
}

void GameMain_05::end_lines() {
    sounds_05().play("GS_CARD_RESTORE");
    for (Player *player : players)
        static_cast<Player_05 *>(player)->hand().light_line(-1);
}

// ---- instant wins

void GameMain_05::settle_instant_wins(const R_05_RESULTPART &message, const LineShow &show) {
    round.gStep = IS_MAUBINH;
    if (!message.lWINLOSE.empty() && std::ranges::all_of(message.lWINLOSE, wins_at_once))
        sounds_05().speak("DRAW", players.front()->chair().sex);
    sounds_05().play("GS_I_MAUBIN_1");
    sounds_05().play_after(show.instant_counted(), "GS_ROLLINGMONEY_LONG");
    turn_up(message, show);

    for (const st05_RESULT_PARTINFO &record : message.lWINLOSE) {
        if (!party(record.stUSER) || !own_entry(record))
            continue;
        pay_instant_win(record, show);
        if (wins_at_once(record))
            show_instant_win(record, show);
    }
}

// The server names a loser's total as a positive amount.
void GameMain_05::pay_instant_win(const st05_RESULT_PARTINFO &record, const LineShow &show) {
    const Party one = party(record.stUSER);
    const st05_RESULT_PART &entry = *own_entry(record);
    const double counted = show.instant_counted();
    const int64_t amount = wins_at_once(record) ? entry.stRESULTTOTAL.value() : -entry.stRESULTTOTAL.value();
    one.held->total = amount;
    one.seat->show_amount(amount, counted, counted + 1.5 * show.label + show.move);
    one.take_money(entry.stHAVEMONEY, show.move / 2, counted);
    if (wins_at_once(record) || one.seat->mine() || (show.mine && wins_at_once(*show.mine)))
        one.seat->roll_total(amount, show.move / 2, counted);
    if (!wins_at_once(record) && entry.nSETFAILED == 1 && !one.held->failed) {
        one.held->failed = true;
        one.seat->UserBingLung(show.open, show.label);
    }
}

// My own record names the hand, if I have one.
void GameMain_05::show_instant_win(const st05_RESULT_PARTINFO &record, const LineShow &show) {
    const Party one = party(record.stUSER);
    const st05_RESULT_PART *told_me = show.mine ? entry_in(*show.mine, record.stUSER) : nullptr;
    const st05_RESULT_PART &entry = told_me ? *told_me : *own_entry(record);
    const bool spoken = one.seat->mine() && instant_grade(entry.nJOKBO);
    one.held->instant_win = {entry.nJOKBO, entry.nMULTI};
    one.seat->PartnerMaubinEffCreat();
    one.seat->EnableJokbo(*one.held->instant_win, show.open, show.open + 3 * show.label,
                          spoken ? WinLoseSound(_emRESULT::_R_WIN, entry.nJOKBO, {}, false) : "");
    one.seat->RoundWinUser(3 * show.label, true);
    sounds_05().play_after(show.instant_counted(), "GS_SPECIALGOLD");
    for (const st05_RESULT_PART &other : record.lWINLOSE)
        if (const Party payer = party(other.stUSER); payer && payer.seat != one.seat && other.nMAUBINH == 0)
            fly_coins(payer.seat->cards_place(), one.seat->amount_place(), CoinCount(entry.nMULTI), show.move,
                      show.instant_counted());
}

// ---- for all results

// On a curve that bends upwards, or towards the middle where the way is steep.
void GameMain_05::fly_coins(Vec2 from, Vec2 to, int count, double seconds, double delay) {
    constexpr Vec2 bend{0, 20};
    coins().CoinEff(from, to, count, seconds, delay, lerp(from, to, .5f) * .8f + bend);
}

void GameMain_05::show_banner(std::string_view word) {
    round_word.set_sprite(word);
    round_word.set_native_size();
    m_sprRoundImg.set_active(true);
    play_clip(*m_sprRoundImg.object(), "Round");
}
