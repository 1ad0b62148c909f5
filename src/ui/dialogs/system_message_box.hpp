/*
 * Passes notices on to the popup manager and shows the one that Display is given. Show and OnClose
 * only change the manager's messages.
 */
#pragma once
#include "ui/popup_manager.hpp"
#include "ui/popup_panel.hpp"

// Shows the server's notices, which the popup manager keeps.
class PANEL_SystemMessageBox final : public PopupPanel {
  public:
    static inline Weak<PANEL_SystemMessageBox> Instance;

    // Needs no Instance, so a notice can also be added in a scene without this panel.
    static void Show(R_00_SHOW_NOTICEMSG01 info) { cPopupManager::get().AddSystemMessage(std::move(info)); }
    void OnClose() override { cPopupManager::get().DeleteSystemMessage(); }
    void started() override;
    void Display(const R_00_SHOW_NOTICEMSG01 &);

  private:
    Label m_lbMsg{this, "frame/message"};
    Button m_btnOk{this, "frame/ok", &PANEL_SystemMessageBox::OnClose};
};
