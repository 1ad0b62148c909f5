/*
 * Gives the chips their values from the server's button list, adds a tapped chip to the window's
 * next bet, and holds the question asked before a big one.
 */
#include "minigames/chips.hpp"
#include "core/global_functions.hpp"
#include "core/text_tables.hpp"
#include "minigames/window.hpp"

COMPONENT(BetButtons);
COMPONENT(CheckPopup);

static constexpr int BTN_BET_1 = 7, BTN_BET_8 = 14; // the server's buttons that are chips

void BetButton::SetMoney(int64_t money) {
    _money = money;
    button.set_active(money > 0);
    monenLabel.set_text(cGlobalFunctions::GetSeptString(money));
}

void BetButton::SetBetting() {
    MiniGameWindow::of(*this).BetMoneyPlus(_money);
    replay(clickEff);
}

void BetButtons::InitButton(const List<st00_BUTTONSET> &lBtns) {
    if (std::exchange(bInit, true))
        return;
    size_t next = 0;
    int64_t largest = 0;
    // Chips are filled in the order of the list, not by nINDEX; entries beyond the last chip are
    // ignored.
    for (const auto &button : lBtns)
        if (button.nINDEX >= BTN_BET_1 && button.nINDEX <= BTN_BET_8 && next < btnList.size()) {
            btnList[next++].SetMoney(button.stMONEY.value());
            largest = std::max(largest, button.stMONEY.value());
        }
    // IsHighBet() compares with >, so one less makes the largest chip itself count: with 500'000
    // the limit is 499'999.
    highBet = largest - 1;
}

void CheckPopup::Ask(int64_t nowBet, Reaction on_yes, Reaction on_no) {
    yes = std::move(on_yes);
    no = std::move(on_no);
    LbGold.set_text(
        text_with(LTEXTUI::get(LTEXTUIIDX::MINIGAME_BIGBET_CHECK), "{0}", cGlobalFunctions::GetSeptString(nowBet)));
    Show(true);
}

void CheckPopup::Answer(Reaction CheckPopup::*answer) {
    if (!IsOpen())
        return;
    // Hide() and not OnClose(), which would come back here with "no".
    Hide();
    (this->*answer)();
}
