#include "games/tienlencommon/shows/sp_jokbo.hpp"
#include "games/tienlencommon/tienlen_buttons.hpp"
#include "games/tienlencommon/tienlen_main.hpp"

using namespace tienlen_sounds;

void TienLenMain::setRank(int serial, int rank, double seconds) {
    TienLenPlayer *done = player(serial);
    if (!done)
        return;
    hand_of(*done).rank = rank;
    ranked(*done);
    done->setRank(seconds);
    buttons().CheckBtn();
}

void TienLenMain::_rec_AllCardDrop(const Any<R_ALLCARDDROP> &message) {
    setRank(message.stUSER.nSERIAL, message.nRANK, times_of(message.lANITIME, 1)[0]);
}

void TienLenMain::_rec_RankInfo(const Any<R_RANKINFO> &message) {
    for (const st_RANK &entry : message.lUSERS)
        setRank(entry.stUSER.nSERIAL, entry.nRANK, times_of(message.lANITIME, 1)[0]);
}

void TienLenMain::_rec_13penalty(const Any<R_13PENALTY> &message) {
    const double seconds = times_of(message.lANITIME, 1)[0];
    cards().finish_deal();
    for (const st_USER_BASE &user : message.lUSER)
        if (TienLenPlayer *frozen = player(user.nSERIAL)) {
            hand_of(*frozen).is13Penalty = true;
            penalised(*frozen, message.nRANK, seconds);
            frozen->setRank(seconds);
            frozen->set13Penalty(seconds);
            if (frozen->mine())
                VoicePlay(M_HA_LOSE_JOKBO_01, frozen->sex());
        }
    show_seats();
}

void TienLenMain::end_play(int step) {
    round.gStep = GAME_STEP(step);
    cards().finish_deal();
    stop_clock();
    if (const Player *me = my_seat())
        hand_of(*me).locked = true;
    HandCardReturn();
    clear_chop();
    cards().ClearStack(1); // earlier plays would cover the hand at the top
}

void TienLenMain::open_plainly(const Any<R_CARDOPEN> &message) {
    end_play(message.nSTEP);
    for (const st_OPENDATA &entry : message.lUSER)
        if (const Player *holder = player(entry.stUSER.nSERIAL)) {
            hand_of(*holder).reveal(round.cards_left(entry));
            if (round.isPenalty())
                penaltyInfoSetting(hand_of(*holder), entry.lPENALTY);
            const std::vector<double> times = times_of(entry.lANITIME, 2);
            cards().open_hand(holder->place(), times[0], times[1]);
        }
}

void TienLenMain::_rec_CardOpen(const Any<R_CARDOPEN> &message) {
    open_hands(message);
    for (size_t i = 0; i < spJokbo.size(); i++)
        banner(i).give_way();
    EffPlay(GS_CARDCOLLECT);
    show_seats();
    buttons().CheckBtn();
}

void TienLenMain::_rec_Result(const Any<R_RESULT> &message) {
    const std::vector<double> times = times_of(message.lANITIME, 3);
    end_play(message.nSTEP);
    result(message, {.wait = times[0], .roll = times[1] / 2, .move = times[2]});
    show_seats();
}

// Its own sum stands until the table is cleared, unless the server's is known: a list of chairs may have told it.
void TienLenMain::pay(TienLenPlayer &seat, const st_RESULT &entry, double delay, bool adds_up) {
    Chair *chair = seating.payee(seat.serial());
    if (!chair)
        return;
    const int64_t before = chair->money;
    chair->take(entry.stHAVEMONEY);
    const bool known = !adds_up || before == chair->money;
    seat.show_money(known ? chair->money : before + entry.stRESULTMONEY.value(), LABEL_ROLL, delay);
    seat.show_gain(chair->gain, LABEL_ROLL, delay);
}

void TienLenMain::say_later(double delay, Remark remark, int sex) { ::start(*shows.object(), Say(delay, remark, sex)); }

Routine TienLenMain::Say(double delay, Remark remark, int sex) {
    co_await seconds(delay);
    VoicePlay(remark, sex);
}

// A prize of the portal, without a ceremony. It shows in the round's amount and in the gain, not in the money.
void TienLenMain::_rec_SystemJackpot(const Any<R_SYSTEMJACKPOT> &prize) {
    TienLenPlayer *winner = player(prize.stUSER.nSERIAL);
    if (!winner)
        return;
    const double counting = times_of(prize.lANITIME, 1)[0];
    if (Chair *chair = seating.payee(winner->serial()))
        chair->gain = prize.stHAVEMONEY.stGAPMONEY.value();
    winner->AddJackpotResult(prize.stJACKPOTMONEY.value(), 0, counting);
    banner(0).coinEff.play();
    winner->show_gain(winner->chair().gain, counting);
}

// ---- offered, but nothing calls them

void TienLenMain::Add13StraightMoney(int place, int64_t money, double seconds) {
    players[place]->AddJackpotResult(money, 0, seconds);
    banner(0).coinEff.play();
}

void TienLenMain::_rec_RankStop(const Any<R_ALLCARDDROP> &message) {
    if (const Player *done = seat(std::string_view(message.stUSER.szID))) {
        hand_of(*done).won = message.nRANK >= 1 && message.nRANK <= seating.playing() - 2;
        setRank(done->serial(), message.nRANK, 0);
    }
}

void TienLenMain::_setSpecialWin(int nPT) {
    constexpr uint32_t tints[] = {0xE6325B, 0x55B96A, 0xD43BF0, 0x6D73B9, 0xEA2CE6, 0xFFC643};
    spr_SPWin.set_color(size_t(nPT) < std::size(tints) ? Color::hex(tints[nPT]) : Color());
}

void TienLenMain::AntiEffOn() {
    Particles(AntiEff.object()).play();
    AntiEff->position = {50, 0};
    move_to(*AntiEff.object(), {-50, 0}, {.seconds = 1});
}
