#include "ui/dialogs/system_message_box.hpp"
#include "core/codes.hpp"

COMPONENT(PANEL_SystemMessageBox);

void PANEL_SystemMessageBox::started() {
    PopupPanel::started();
    cPopupManager::get().ShowSystemMessage(); // what the last scene left
}

void PANEL_SystemMessageBox::Display(const R_00_SHOW_NOTICEMSG01 &info) {
    SetTitle(info.szTITLE);
    SetMessage(m_lbMsg, info.szMESSAGE);
    m_btnClose.set_active(info.nOKBTNACTION == __OKBTNACTION::NONE); // an action can only be confirmed
}
