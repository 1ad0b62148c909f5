/*
 * Takes the player's bet from the chips to the server and back. Chips raise NowBet, a tap on a
 * side sends it, after a question if it is high, and the server's messages then bring the sides
 * and the bet list up to date. ShowSides derives locks, invitations and dimming from bBet,
 * MyBetPos and NowBet, so it has to run again after a change to one of them.
 */
#include "lobbyproto/socket_process.hpp"
#include "minigames/taixiu/game_main.hpp"

static constexpr int64_t gold_needed = 20'000; // to begin a bet

void GameMain_TaiXiu::EnableBet(bool bEnable) {
    bBet = bEnable;
    if (!bBet) {
        question->Hide();
        ClearBet();
    } else if (MiniGameButton *icon = Icon())
        icon->EnableButton(true);
    ShowSides();
    ShowChips();
}

// One side a round: after a bet the other one is locked. One on which the server holds a bet never is.
void GameMain_TaiXiu::ShowSides() {
    // MyBetPos is set on sending, before the server has agreed. It is kept while the side holds a
    // bet or the answer is still awaited.
    if (MyBetPos != BetPosition::NONE && !SideAt(MyBetPos)->HasOwnBet() && !sent_bet.waits()) // it was not taken
        MyBetPos = BetPosition::NONE;
    const bool undecided = MyBetPos == BetPosition::NONE;
    for (TaiXiuSide *side : sides()) {
        const bool free = undecided || *side->position == MyBetPos || side->HasOwnBet();
        side->EnableBet(bBet && free);
        side->Invite(bBet && undecided, NowBet > 0);
        // Once the dice have landed the dimming is left as it is.
        if (diceState != DICE_STATE::ROLL_END)
            side->Dim(bBet && !free);
    }
}

void GameMain_TaiXiu::ShowChips() {
    // AutoOpen outlives the round: a player who has closed the tray finds it closed when betting
    // starts again.
    const bool betting = bOpen && bBet;
    if (chips->EnablePanel(betting && AutoOpen, betting))
        Play("taixiu/slide");
}

void GameMain_TaiXiu::OnOpenBtn() {
    AutoOpen = true;
    ShowChips();
}

void GameMain_TaiXiu::OnCloseBtn() {
    AutoOpen = false;
    DropBet();
    ShowChips();
}

void GameMain_TaiXiu::DropBet() {
    ClearBet();
    ShowSides();
}

void GameMain_TaiXiu::BetMoneyPlus(int64_t money) {
    if (!chips->IsOpen() || !AddToBet(money, gold_needed, std::numeric_limits<int64_t>::max()))
        return;
    chips->BetEffect();
    ShowSides();
}

void GameMain_TaiXiu::OnSide(BetPosition position) {
    // With the tray in, a tap on a side asks for the chips instead of betting.
    if (!chips->IsOpen())
        return OnOpenBtn();
    if (NowBet == 0)
        return;
    SideAt(position)->ClickEffect();
    if (btnList->IsHighBet(NowBet))
        question->Ask(NowBet, {this, &GameMain_TaiXiu::SendBet, position}, {this, &GameMain_TaiXiu::DropBet});
    else
        SendBet(position);
}

void GameMain_TaiXiu::SendBet(BetPosition position) {
    // Tested here as well, because the question may be answered after betting has ended.
    if (!bBet || NowBet == 0)
        return;
    // Set before DropBet, whose ShowSides then locks the other side while the answer is awaited.
    // The request reads NowBet, so the amount is dropped after it.
    MyBetPos = position;
    BetSent();
    cSocketProcess::req_TaiXiuBet(Nick, position, Money::of(NowBet), Money::of(SideAt(position)->MyBetBookMoney),
                                  std::to_string(gameIdx));
    DropBet();
    Play("taixiu/bet");
}

// ---- what the server makes of it

void GameMain_TaiXiu::BetInfo(const st00_DS_BET &bet) {
    // Comes before the side is looked up, so a bet with an unknown position is still passed on for
    // payment.
    PayBet(stake_of(bet.stBETMONEY));
    TaiXiuSide *side = SideAt(BetPosition(bet.nBETPOS));
    if (!side)
        return;
    MyBetPos = side->position;
    side->AddOwnBet(stake_of(bet.stBETMONEY), stake_of(bet.stBOOKING_BET));
    ShowSides();
    bets->AddItem(bet.nBETPOS, bet.szNICK, bet.szBETTIME, bet.stBETMONEY);
    bets->GridReposition();
}

// Unlike BetInfo, this pays nothing and adds no line to the list; it hands the side its new
// amounts.
void GameMain_TaiXiu::BetChange(const st00_DS_BET &bet) {
    TaiXiuSide *side = SideAt(BetPosition(bet.nBETPOS));
    if (!side || bet.szNICK != Nick)
        return;
    MyBetPos = side->position;
    side->SetOwnBet(stake_of(bet.stBETMONEY), stake_of(bet.stBOOKING_BET));
    ShowSides();
}

void GameMain_TaiXiu::OtherBetInfo(const List<st00_DS_BET> &others) {
    for (const st00_DS_BET &bet : others) {
        TaiXiuSide *side = SideAt(BetPosition(bet.nBETPOS));
        // The player's own bets enter the list through BetInfo and would stand there twice.
        if (!side || bet.szNICK == Nick)
            continue;
        side->AddOtherBet({bet.szNICK, side->position, stake_of(bet.stBETMONEY)}, bTime);
        bets->AddItem(bet.nBETPOS, bet.szNICK, bet.szBETTIME, bet.stBETMONEY);
    }
    bets->GridReposition();
}

void GameMain_TaiXiu::SetBetList(const List<st00_DS_BETLIST> &list) {
    bets->ClearList();
    for (const st00_DS_BETLIST &bet : list)
        bets->AddItem(bet.nBETPOS, bet.szNICK, bet.szTIME, bet.stBETMONEY);
    bets->GridReposition();
}
