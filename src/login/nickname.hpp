#pragma once
#include "engine/widgets/input.hpp"
#include "ui/popup_panel.hpp"

// A new player's nickname, and the voice that speaks for him at the tables. Only the server's consent closes it.
class PANEL_SetNickName final : public PopupPanel {
  public:
    static inline Weak<PANEL_SetNickName> Instance;
    PANEL_SetNickName() { bDeleteHigh = false; }
    void Show(const std::string &strGuide);

  private:
    Label m_lbGuide{this, "frame/guide"};
    Input m_inputNick{this, "frame/nick"};
    Button m_btnOK{this, "frame/ok", &PANEL_SetNickName::OnOK};
    Toggle voices[4]{{this, "frame/north-man", &PANEL_SetNickName::SetSound, 0},
                     {this, "frame/north-woman", &PANEL_SetNickName::SetSound, 1},
                     {this, "frame/south-man", &PANEL_SetNickName::SetSound, 2},
                     {this, "frame/south-woman", &PANEL_SetNickName::SetSound, 3}};
    int nSound = 0, _nSelectSex = 0; // 0 north, 1 south; 0 man, 1 woman
    void SetSound(int voice);
    void OnOK();
};
