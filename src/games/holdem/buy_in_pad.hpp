#pragma once
#include "games/holdem/messages.hpp"
#include "games/holdem/slider.hpp"
#include "ui/popup_panel.hpp"

// How much I take to the chair. For more than I have, its button leads to the shop.
class ByInPad_03 final : public PopupPanel {
  public:
    void started() override;

  private:
    Ref<GradeSlider> slider{this, "frame/slider"};
    Sprite spr_MyMoneyGage{this, "frame/slider/own"};
    Label lb_ByInMoney{this, "frame/amount"}, lb_MyMoney{this, "frame/own"};
    Button least{this, "frame/least", &ByInPad_03::MinByInBtnClick};
    Button most{this, "frame/most", &ByInPad_03::MaxByInBtnClick};
    Toggle spr_AutoBuyInMark{this, "frame/auto"};
    Button ok{this, "frame/ok", &ByInPad_03::OKBtnClick};
    int64_t myMoney = 0;
    int nSitNum = 0;

    void _rec_BuyInInfo(const R_03_BUYININFO &);
    int myMoneyPer() const; // the highest step that I can pay; 0 if there is none
    void SetByInLabel();
    void MinByInBtnClick();
    void MaxByInBtnClick();
    void OKBtnClick();
};
