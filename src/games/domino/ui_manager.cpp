#include "games/domino/ui_manager.hpp"
#include "core/config.hpp"
#include "core/text_tables.hpp"
#include "games/domino/bones/card_manager.hpp"
#include "games/domino/game_main.hpp"
#include "ui/dialogs/message_box.hpp"

COMPONENT(UIManager_07);

void UIManager_07::started() {
    UIManager::started();
    show_colour();
}

void UIManager_07::show_colour() { m_objColorBtn.set_icon(Card_07::ivory() ? "icon-bone" : "icon-bone-dark"); }

void UIManager_07::OnColorClick() {
    Config::setInt(CONFIGIDX::BONE_COLOR, !Card_07::ivory());
    show_colour();
    domino().cards().recolour();
}

void UIManager_07::FoldOutMsgOn() {
    PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::YES_NO, "", LTEXTHOLDEM::get(LTEXTHOLDEMIDX::T_FOLDOUT_TITLE) + "?",
                           {this, &UIManager_07::OutBtnClick});
}

void UIManager_07::FoldStandUpMsgOn() {
    PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::YES_NO, "",
                           LTEXTHOLDEM::get(LTEXTHOLDEMIDX::T_FOLDSTANDUP_TITLE) + "?");
}

void UIManager_07::AutoCloseMsgOn() {
    if (domino().bAuto)
        PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::YES_NO, "", LTEXTHOLDEM::get(LTEXTHOLDEMIDX::M_AUTOCLOSE_MESSAGE),
                               {this, &UIManager_07::AutoBtnClick});
}
