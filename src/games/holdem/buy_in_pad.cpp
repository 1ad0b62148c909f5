#include "games/holdem/buy_in_pad.hpp"
#include "core/global_functions.hpp"
#include "core/text_tables.hpp"
#include "games/common/frame/game_main.hpp"
#include "games/pokercommon/money_texts.hpp"

COMPONENT(ByInPad_03);

static constexpr int steps = 95, least_percent = 5; // the server counts the steps from 5 to 100

void ByInPad_03::started() {
    PopupPanel::started();
    slider->moved = {this, &ByInPad_03::SetByInLabel};
    table()->on(this, &ByInPad_03::_rec_BuyInInfo);
}

void ByInPad_03::_rec_BuyInInfo(const R_03_BUYININFO &info) {
    const int64_t minByIn = info.stMIN_BUYIN.value(), maxByIn = info.stMAX_BUYIN.value();
    nSitNum = info.nSIT_NO;
    myMoney = info.stMONEY.value();
    slider->set_grades({minByIn, maxByIn, (maxByIn - minByIn) / steps, steps});
    slider->set_grade(std::max<int>(info.nBUYIN_PER, 0) - least_percent);
    spr_MyMoneyGage.set_fill(float(myMoneyPer()) / steps);
    lb_MyMoney.set_text(cGlobalFunctions::GetGameMoneyString(myMoney));
    spr_AutoBuyInMark.set_value(info.nAUTOBUYIN == 1);
    Show(true);
}

int ByInPad_03::myMoneyPer() const {
    int step = steps;
    while (step > 0 && slider->grades().amount(step) > myMoney)
        step--;
    return step;
}

void ByInPad_03::SetByInLabel() {
    lb_ByInMoney.set_text(PokerMoney::exact_text(slider->amount()));
    ok.set_text(slider->amount() > myMoney ? "Nạp" : LTEXTHOLDEM::get(LTEXTHOLDEMIDX::TEXT_OK));
}

void ByInPad_03::MinByInBtnClick() { slider->set_grade(0); }

void ByInPad_03::MaxByInBtnClick() { slider->set_grade(myMoneyPer()); }

void ByInPad_03::OKBtnClick() {
    if (slider->amount() > myMoney)
        return table()->leave_for_the_shop();
    table()->send(S_03_REQ_BUYINSET{.nSIT_NO = nSitNum,
                                    .stBUYINMONEY = Money::of(slider->amount()),
                                    .nBUYIN_PER = slider->grade() + least_percent,
                                    .nAUTOBUYIN = spr_AutoBuyInMark.value()});
    OnClose();
}
