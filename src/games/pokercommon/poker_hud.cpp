#include "games/pokercommon/poker_hud.hpp"
#include "engine/scene/stage.hpp"
#include "games/common/frame/game_main.hpp"
#include "games/common/frame/notices.hpp"
#include "ui/dialogs/message_box.hpp"
#include "ui/dialogs/system_message_box.hpp"

void PokerHud::started() {
    UIManager::started();
    table()->on(this, &PokerHud::take_auto_buttons);
}

void PokerHud::take_auto_buttons(const Any<R_AUTOSET> &state) { BtnSet(state.lBTNS); }

void PokerHud::AutoSetting(bool on) {
    UIManager::AutoSetting(on);
    set_auto_state(on, BTN_STATE::BTN_ENABLE);
}

void PokerHud::set_auto_state(bool of_stopping, BTN_STATE state) {
    auto_states[of_stopping] = state;
    UIBtnEnable(auto_button, auto_states[table()->bAuto]);
}

void PokerHud::ask(LTEXTHOLDEMIDX title, LTEXTHOLDEMIDX question, Reaction yes, Reaction no) {
    PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::YES_NO, LTEXTHOLDEM::get(title), LTEXTHOLDEM::get(question),
                           std::move(yes), std::move(no));
}

void PokerHud::update() {
    UIManager::update();
    if (lb_FrameCheck->active())
        count_frame();
}

void PokerHud::count_frame() {
    frameCnt++;
    frameTime += stage().delta;
    if (frameTime < 1)
        return;
    lb_FrameCheck.set_text("FRAME:" + std::to_string(std::exchange(frameCnt, 0)));
    frameTime = 0;
}

// ---- offered, but nothing calls them

void PokerHud::OtherPanelOff() {
    SidePopupOff(this);
    PANEL_TableShop::Instance->Show(false);
    PANEL_SystemMessageBox::Instance->OnClose();
}
