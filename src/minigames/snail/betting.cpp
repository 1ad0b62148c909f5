#include "engine/scene/taps.hpp"
#include "lobbyproto/socket_process.hpp"
#include "minigames/snail/game_main.hpp"

static constexpr float first_lane_x = 100;

void GameMain_Snail::BetBtnEnable(bool bEnable) {
    bBet = bEnable;
    if (!bBet) {
        OnBack();
        CalcQueue();
    }
    ShowColours();
}

void GameMain_Snail::ShowColours() {
    for (SnailColour *colour : colours())
        colour->EnableBet(bBet && !colour->HasOwnBet());
}

// The chips take the place of the colours.
void GameMain_Snail::ShowChips(bool bShow, double time) {
    if (BetPanel->panel->touched != bShow)
        ignore_taps(*object()); // the bet button lies over a colour
    for (auto [panel, shown] : {std::pair{BetPanel, bShow}, {ColorPanel, !bShow}}) {
        panel->panel->touched = shown;
        stop_tweens(*panel.object());
        fade_to(*panel.object(), shown, {.seconds = time});
    }
}

void GameMain_Snail::SelectColor(BetPosition position) {
    const SnailColour &colour = *ColourAt(position);
    nowBetColor = position;
    BetBtn.set_look(std::string("button-bet-") + name_of(position));
    BettingLabel.set_color(colour.Ink());
    chosenSnail.set_sprite(std::string("snail-") + name_of(position));
    chosenName.set_text(colour.Name());
    ShowChips(true);
}

void GameMain_Snail::OnBack() {
    question->Hide();
    ShowChips(false);
}

void GameMain_Snail::BetMoneyPlus(int64_t money) { AddToBet(money, minBetMoney, maxBetMoney); }

void GameMain_Snail::OnBet() {
    if (NowBet == 0 || NowBet < minBetMoney || sent_bet.waits())
        return;
    if (btnList->IsHighBet(NowBet))
        question->Ask(NowBet, {this, &GameMain_Snail::sendBetMoney});
    else
        sendBetMoney();
}

void GameMain_Snail::sendBetMoney() {
    if (!bBet || NowBet == 0)
        return;
    BetSent();
    replay(sentEffect);
    cSocketProcess::req_SnailBet(Nick, nowBetColor, Money::of(NowBet), std::to_string(gameIdx));
}

// ---- what the server makes of it

void GameMain_Snail::BetInfo(const st00_SR_BET &bet) {
    const int64_t stake = stake_of(bet.stBETMONEY);
    PayBet(stake);
    Play("snail/bet");
    if (SnailColour *colour = ColourAt(BetPosition(bet.nBETPOS))) {
        colour->SetOwnBet(stake);
        colour->ShowOwnBet();
        if (!std::exchange(colour->counted, false))
            CountIn({bet.szNICK, colour->position, stake}, .4);
    }
    ShowColours();
    ShowChips(false, .4);
    ClearBet();
    bets->AddItem(bet.nBETPOS, bet.szNICK, bet.szBETTIME, bet.stBETMONEY);
    bets->GridReposition();
}

void GameMain_Snail::OtherBetInfo(const List<st00_SR_BET> &others) {
    for (const st00_SR_BET &bet : others) {
        if (bet.szNICK == Nick || !ColourAt(BetPosition(bet.nBETPOS)))
            continue;
        OtherBetQueue.push_back({bet.szNICK, BetPosition(bet.nBETPOS), stake_of(bet.stBETMONEY)});
        bets->AddItem(bet.nBETPOS, bet.szNICK, bet.szBETTIME, bet.stBETMONEY);
    }
    if (!bBet)
        CalcQueue();
    bets->GridReposition();
}

void GameMain_Snail::SetBetList(const List<st00_SR_BET> &list) {
    bets->ClearList();
    for (const st00_SR_BET &bet : list) {
        bets->AddItem(bet.nBETPOS, bet.szNICK, bet.szBETTIME, bet.stBETMONEY);
        if (SnailColour *colour = ColourAt(BetPosition(bet.nBETPOS)); colour && bet.szNICK == Nick)
            colour->SetOwnBet(stake_of(bet.stBETMONEY));
    }
    ShowColours();
    bets->GridReposition();
}

void GameMain_Snail::ClearBets() {
    bets->ClearList();
    OtherBetQueue.clear();
    flights->Clear();
    for (SnailColour *colour : colours())
        colour->Clear();
    ShowColours();
}

// ---- totals

void GameMain_Snail::SetOtherBet() {
    const UserBetInfo &bet = OtherBetQueue.front();
    lane = OtherBets::NextLane(lane);
    flights->Launch(bet, first_lane_x + float(lane) * OtherBets::lane_width, ColourAt(bet.betPos)->Pile(), .5, .6);
    CountIn(bet, .2);
    OtherBetQueue.pop_front();
}

void GameMain_Snail::CalcQueue() {
    for (const UserBetInfo &bet : std::exchange(OtherBetQueue, {}))
        CountIn(bet, .2);
}

void GameMain_Snail::CountIn(const UserBetInfo &bet, double time) {
    if (SnailColour *colour = ColourAt(bet.betPos))
        colour->AddToTotal(bet.betMoney, time);
    const auto BetTotal = double(red->Total() + yellow->Total() + blue->Total());
    for (SnailColour *colour : colours())
        colour->SetRate(BetTotal > 0 ? double(colour->Total()) / BetTotal * 100 : 0);
}
