#pragma once
#include "lobbyproto/messages_friend.hpp"
#include "lobbyproto/messages_reward.hpp"
#include "login/facebook.hpp"
#include "ui/popup_panel.hpp"

// Offers to tell the player's friends on Facebook of a good hand or of the game itself, for a reward.
class PANEL_FacebookShare final : public PopupPanel {
  public:
    static inline Weak<PANEL_FacebookShare> Instance;
    PANEL_FacebookShare() { bIsNullClose = true; }
    void Show(const R_00_DATA_JOKBOSHAREINFO01 &);
    void Show(const R_00_DATA_SHAREAPPINFO01 &);

  private:
    Button ok{this, "frame/ok", &PANEL_FacebookShare::OnOk}, no{this, "frame/no", &PANEL_FacebookShare::OnClose};
    enum class SHARE_TYPE { NONE, JOKBO, APP } eType = SHARE_TYPE::NONE;
    Facebook::Post post;
    String strAppCode;
    Int64 nJokboIdx;
    Task sharing;
    void OnOk();
    Routine Share();
};
