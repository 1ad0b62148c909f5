/*
 * Keeps the figures of one side and lets them grow as the bets arrive. The others' bets wait in
 * BetQueue, fly one by one and count when they land. The player's own reach it in two ways, as the
 * echo of a single bet and as the server's word on the whole stake; echoed lets these come in
 * either order without counting a bet twice. SetInfo replaces everything, including what is still
 * on its way.
 */
#include "minigames/taixiu/side.hpp"
#include "engine/draw/text_colors.hpp"
#include "engine/motion/clip.hpp"
#include "minigames/window.hpp"
#include "ui/money/money_count.hpp"

COMPONENT(TaiXiuSide);

static constexpr size_t most_waiting = 11;
static constexpr double moveTime = 1; // of a flight
static constexpr double own_counts = 1, own_shows = 1.6;

void TaiXiuSide::SetInfo(const st00_DS_TOTALBETINFO &info, bool echo_follows) {
    // Bets in the air are part of the totals that follow; their timers would add them a second
    // time.
    cancel_calls();
    BetQueue.clear();
    myBetCount = 0;
    myBetTotal = 0;
    bettors = 0;
    CountIn(info.nBETCOUNT, 0);
    SetTotal(info.stTOTAL.value());
    MyBetMoney = info.stUSERBET.stTOTAL.value();
    MyBetBookMoney = info.stUSERBET.stBOOKING.value();
    // With 500 stated and 300 echoed, an echo of 200 brings echoed to 500 and adds nothing.
    // Without an echo to come, all is taken as echoed, and the next bet adds in full.
    echoed = echo_follows ? std::min(echoed, OwnBets()) : OwnBets();
    ShowOwn(0);
}

void TaiXiuSide::Clear() {
    SetInfo({});
    // Stamp would go on and switch the effects on again.
    reveal.stop();
    undo_clips(*words.object());
    for (const Widget &effect : {stamp, aura, rays, WinParticle})
        effect.set_active(false);
}

void TaiXiuSide::CountIn(int count, int64_t money) {
    bettors += count;
    users.set_text("( " + short_money(bettors) + " )");
    AddToTotal(money);
}

// ---- the player's own

void TaiXiuSide::AddOwnBet(int64_t bet, int64_t booked) {
    echoed += bet;
    if (OwnBets() < echoed) {
        // Here bet includes the booked part: 100 with 30 booked adds 70 and 30. In SetOwnBet the
        // two are separate.
        MyBetMoney += bet - booked;
        MyBetBookMoney += booked;
        myBetCount++;
        myBetTotal += bet;
    }
    ShowOwnBet();
    after(this, own_counts, &TaiXiuSide::CountOwnIn);
    after(this, own_shows, &TaiXiuSide::ShowOwn, .2);
}

void TaiXiuSide::SetOwnBet(int64_t bet, int64_t booked) {
    if (const int64_t more = bet + booked - OwnBets(); more > 0) {
        myBetCount++;
        myBetTotal += more;
    }
    MyBetMoney = bet;
    MyBetBookMoney = booked;
    echoed = std::min(echoed, OwnBets());
    CountOwnIn();
    ShowOwn(.3);
}

void TaiXiuSide::ShowBookedBack() { StringExtender::SetNumberTween(bookedLabel, 0, .2); }

// The first call takes all that is waiting, so the later timer of a second quick bet adds nothing.
void TaiXiuSide::CountOwnIn() { CountIn(std::exchange(myBetCount, 0), std::exchange(myBetTotal, 0)); }

void TaiXiuSide::ShowOwn(double seconds) {
    StringExtender::SetNumberTween(ownLabel, MyBetMoney, seconds);
    StringExtender::SetNumberTween(bookedLabel, MyBetBookMoney, seconds);
    ownLabel.set_color(HasOwnBet() ? text_color::gold : text_color::off);
    ownPlate.set_sprite(HasOwnBet() ? "plate-turn" : "well");
}

// ---- the others'

void TaiXiuSide::AddOtherBet(UserBetInfo bet, bool flies) {
    // Up to 11 bets wait; with the queue full, the next one counts at once without a flight.
    if (flies && BetQueue.size() < most_waiting)
        BetQueue.push_back(std::move(bet));
    else
        CountIn(1, bet.betMoney);
}

void TaiXiuSide::StartBet(OtherBets &flights) {
    if (BetQueue.empty())
        return;
    lane = OtherBets::NextLane(lane);
    flights.Launch(BetQueue.front(), launch_x - float(lane) * OtherBets::lane_width, Pile(), moveTime * .4,
                   moveTime * .6);
    // The two parts of the flight, .4 and .6 of moveTime, add up to this delay, so the bet counts
    // as it lands.
    after(this, moveTime, &TaiXiuSide::CountIn, 1, BetQueue.front().betMoney);
    BetQueue.pop_front();
}

void TaiXiuSide::CalcQueue() {
    for (const UserBetInfo &bet : std::exchange(BetQueue, {}))
        CountIn(1, bet.betMoney);
}

// ---- effects

void TaiXiuSide::Invite(bool pulses, bool bright) {
    pulse.set_active(pulses);
    over.set_active(bright);
}

Routine TaiXiuSide::Stamp(bool mine) {
    MiniGameWindow &window = MiniGameWindow::of(*this);
    replay(stamp);
    co_await seconds(.3);
    window.Play("taixiu/stamp");
    aura.set_active(true);
    rays.set_active(true);
    co_await seconds(.5);
    // The window may have been closed during the waits, so bOpen is read only now.
    WinParticle.set_active(window.bOpen);
    if (!mine)
        co_return;
    play_clip(*words.object(), "win");
    window.Play("taixiu/win");
}
