#include "games/maubinh/ui_manager.hpp"
#include "core/keyed_texts.hpp"
#include "core/text_tables.hpp"
#include "games/maubinh/card_manager.hpp"
#include "games/maubinh/game_main.hpp"
#include "ui/dialogs/message_box.hpp"

COMPONENT(UIManager_05);

void UIManager_05::AutoSetting(bool on) {
    UIManager::AutoSetting(on);
    game_05().arranger().follow_round();
}

void UIManager_05::hand_opened(bool open) { chat_button.set_enabled(!open && face_button.enabled()); }

void UIManager_05::StandUpBtnClick() {
    SidePopupOff();
    if (!game_05().my_holding())
        return FoldStandUpRegYes();
    PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::YES_NO, LTEXTHOLDEM::get(LTEXTHOLDEMIDX::T_FOLDSTANDUP_TITLE),
                           text_for("WANT_STAND_UP"), {this, &UIManager_05::FoldStandUpRegYes});
}

void UIManager_05::FoldStandUpRegYes() {
    if (table()->seating.sits())
        table()->send(S_03_REQ_STANDUP{});
}
