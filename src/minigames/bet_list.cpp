/*
 * Shows the bets of a mini-game round in a list. AddItem() only collects them; GridReposition()
 * then marks the covered ones and has the rows filled through SubstituteItem(), where Tài and Xỉu
 * bets get a word and a check or clock icon, others just a bead.
 */
#include "minigames/bet_list.hpp"
#include "core/global_functions.hpp"
#include "minigames/window.hpp"

COMPONENT(cCustomBetList);
COMPONENT(BetListPanel);

using enum BetPosition;

void cCustomBetList::SubstituteItem(customBetListSet &row, cItemInfo<customBetListItem> bet) {
    const bool dice = bet->betPos == TAI || bet->betPos == XIU;
    row.lbBetPos.set_text(!dice ? "" : bet->betPos == TAI ? "Tài" : "Xỉu");
    row.lbBetPos.set_color(Color::hex(bet->betPos == TAI ? 0xFFEB04 : 0xFF5A5F));
    row.sprBetPos.set_sprite(dice ? "" : bead_of(bet->betPos));
    row.lbName.set_text(bet->strName);
    row.lbTime.set_text(bet->strTime);
    row.lbGold.set_text(cGlobalFunctions::GetSeptString(bet->money));
    row.sprBet.set_sprite(!dice ? "" : bet->nBet ? "icon-check" : "icon-clock");
    row.sprBet.set_alpha(bet->nBet ? 1 : .4f);
    row.sprMyBet.set_drawn(bet->nMyBet);
}

// In list order, each covered bet uses up gold of the other side, and even one unit left covers a
// whole bet. With Tai 100, Xiu 60, Tai 50 the first finds 60 and leaves -40, the second finds 150,
// and the third finds -40 and stays unmarked.
void CheckInBetting(std::vector<customBetListItem> &list) {
    double tai = 0, xiu = 0; // exact for all the gold there is, and beyond it without an overflow
    for (const auto &bet : list)
        (bet.betPos == TAI ? tai : xiu) += double(bet.money);
    for (auto &bet : list) {
        double &against = bet.betPos == TAI ? xiu : tai;
        bet.nBet = against >= 1;
        if (bet.nBet)
            against -= double(bet.money);
    }
}

void BetListPanel::ClearList() {
    Custom->ClearList();
    EmptyLabel.set_active(true);
}

void BetListPanel::AddItem(Byte nBETPOS, const std::string &nick, const std::string &time, Money money) {
    const bool mine = nick == MiniGameWindow::of(*this).Nick;
    Custom->dictItemList.push_back({BetPosition(nBETPOS), nick, time, money.value(), mine});
    EmptyLabel.set_active(false);
}

void BetListPanel::GridReposition() {
    if (!object()->active()) // it is asked for anew when it is shown
        return;
    CheckInBetting(Custom->dictItemList);
    Custom->ItemUpdate();
}
