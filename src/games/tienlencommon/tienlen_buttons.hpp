#pragma once
#include "games/common/frame/ui_manager.hpp"

// My buttons: play, pass, sort or lower, and showing how few cards I hold. They follow the round, not the server.
class TienLenButtons final : public UIManager {
  public:
    void CheckBtn();
    void HideShowBtnTime(double seconds); // while my cards are being shown
    void AutoSetting(bool on) override;

    // ---- offered, but nothing calls them
    void GameWaitMsgOnOff(bool active) const { obj_GameWaitMsg.set_active(active); }

  private:
    bool bShow = true;
    Button btnThrow{this, "play", &TienLenButtons::ThrowBtnClick};
    Button btnPass{this, "pass", &TienLenButtons::PassBtnClick};
    Button btnSort{this, "sort", &TienLenButtons::SortBtnClick};
    Button btnReturn{this, "return", &TienLenButtons::ReturnBtnClick};
    Button btnShow{this, "show", &TienLenButtons::ShowBtnClick};
    Widget obj_GameWaitMsg{this, "waiting"};

    void ThrowBtnClick();
    void PassBtnClick();
    void SortBtnClick();
    void ReturnBtnClick();
    void ShowBtnClick();
    void AutoBtnClick() override;
    void buttons_set() override { CheckBtn(); }
    void delayShow();
};
