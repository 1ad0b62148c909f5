#include "games/tienlencommon/tienlen_buttons.hpp"
#include "games/tienlencommon/sounds.hpp"
#include "games/tienlencommon/tienlen_main.hpp"

using namespace tienlen_sounds;

COMPONENT(TienLenButtons);

namespace {
constexpr size_t FEW_CARDS = 3;
constexpr double ANSWER_TAKES = 3; // seconds at most: a server may refuse in silence
} // namespace

void TienLenButtons::CheckBtn() {
    const TienLenMain &game = tienlen();
    const Round &round = game.round;
    const Hand &hand = game.my_hand();
    const bool holds = !hand.lHand.empty() && !hand.locked;
    const bool arranges = game.may_touch() && round.gStep >= GAME_STEP::IS_DIVIDE_WAIT;
    btnThrow.set_active(holds);
    btnThrow.set_enabled(game.may_answer() && game.may_play());
    btnPass.set_active(holds);
    btnPass.set_enabled(game.may_answer() && round.rules.GetPattern());
    btnSort.set_active(arranges && round.rules.lSelect.empty());
    btnReturn.set_active(arranges && !round.rules.lSelect.empty());
    btnShow.set_active(arranges && round.in_play() && hand.lHand.size() <= FEW_CARDS && round.showCardCnt > 0 && bShow);
}

void TienLenButtons::ThrowBtnClick() { tienlen().OnRegCard(); }

void TienLenButtons::PassBtnClick() { tienlen().OnPASS(); }

void TienLenButtons::SortBtnClick() { tienlen().Sort(); }

void TienLenButtons::ReturnBtnClick() { tienlen().HandCardReturn(); }

void TienLenButtons::ShowBtnClick() {
    table()->send(Any<S_VIEW_CARDCNT>{});
    HideShowBtnTime(ANSWER_TAKES);
}

void TienLenButtons::HideShowBtnTime(double seconds) {
    bShow = false;
    cancel(this, &TienLenButtons::delayShow);
    after(this, seconds, &TienLenButtons::delayShow);
    CheckBtn();
}

void TienLenButtons::delayShow() {
    bShow = true;
    CheckBtn();
}

void TienLenButtons::AutoBtnClick() {
    table()->wants_auto = !table()->wants_auto;
    table()->send(Any<S_REQ_AUTOSET>{.nAUTOSTATE = table()->wants_auto});
    EffPlay(CS_CLICK);
}

void TienLenButtons::AutoSetting(bool on) {
    UIManager::AutoSetting(on);
    EffPlay(on ? GS_AUTO_ON : GS_AUTO_OFF);
    if (on)
        tienlen().HandCardReturn();
    CheckBtn();
}
