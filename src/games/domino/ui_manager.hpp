#pragma once
#include "games/common/frame/ui_manager.hpp"

// Domino's controls: its menu also switches the colour of the bones.
class UIManager_07 final : public UIManager {
  public:
    void started() override;

    // ---- offered, but nothing calls them
    void AloneNotPlayOnOff(bool active) const { p_AloneNotPlay.set_active(active); }
    void GameWaitMsgOnOff(bool active) const { obj_GameWaitMsg.set_active(active); }

  private:
    Button m_objColorBtn{this, "menu/colour", &UIManager_07::OnColorClick};
    Widget p_AloneNotPlay{this, "/round/alone"}, obj_GameWaitMsg{this, "/round/waiting"};

    void show_colour();
    void OnColorClick();
};
