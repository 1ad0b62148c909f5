/*
 * Fills the mail dialog, and for a reply closes it and hands the kept nick to the hook that writes
 * messages.
 */
#include "ui/dialogs/show_message.hpp"
#include "ui/hooks.hpp"
#include <boost/algorithm/string/predicate.hpp>

COMPONENT(PANEL_ShowMessage);

static constexpr const char *system_sender = "luma ven";

void PANEL_ShowMessage::Show(__MSGTYPE nMsgType, const std::string &strNick, const std::string &strMessage) {
    _strNick = strNick;
    m_lbSender.set_text(strNick);
    m_lbMessage.set_text(strMessage);
    // Upper and lower case count as equal, so the system sender never gets a reply button.
    m_btnSend.set_active(nMsgType == __MSGTYPE::NORMAL && !boost::iequals(strNick, system_sender));
    PopupPanel::Show(true);
}

void PANEL_ShowMessage::OnReply() {
    OnClose();
    ask(ui_hooks.write_message, _strNick);
}
