/*
 * Adds preset amounts up to a present, shows its fee and sends it. The form fills the page, and
 * the answer to a present refreshes money and count and opens the lock that OnSendPresent closed.
 * Each change of the amount goes through SetSendMoney, which caps it at the player's money.
 */
#include "account/people/present_page.hpp"
#include "account/panel.hpp"
#include "ui/money/money_count.hpp"

COMPONENT(PANEL_UserInfoChild);

void PANEL_UserInfoChild::SetPresentInfo(const std::string &to, const R_00_REF_SENDGIFTFORM01 &form) {
    nick = to;
    percent = form.nFEE / 1000;
    m_lbTextCommissionGold.set_text(
        text_with(LTEXTUI::get(LTEXTUIIDX::M_USERINFO_COMMISSION_GOLD), "@count", std::to_string(percent)));
    m_arrLPresentItems.set(form.lITEMLIST);
    SetLimits({form.nMYMONEY, form.nCURRENTCOUNT, form.nMAXCOUNT}); // an earlier present may still be on its way
}

void PANEL_UserInfoChild::UpdatePresentInfo(const R_00_SUCC_SENDGIFT01 &info) {
    present.open();
    SetLimits(info);
}

void PANEL_UserInfoChild::SetLimits(const R_00_SUCC_SENDGIFT01 &info) {
    m_lbPossibleCount.set_text(
        text_with_counts(LTEXTUIIDX::M_GOLD_SEND_LIMIT_COUNT, info.nCURRENTCOUNT, info.nMAXCOUNT));
    // Money below zero counts as none, or the cap in SetSendMoney would make the amount negative.
    _lPresentMyMoney = std::max<int64_t>(info.nMYMONEY.value(), 0);
    m_lbPresentMyMoney.set_text(short_money(_lPresentMyMoney));
    SetSendMoney(0);
}

void PANEL_UserInfoChild::SetSendMoney(int64_t lMoney) {
    _lPresentSendMoney = std::min(lMoney, _lPresentMyMoney);
    m_lbPresentSendMoney.set_text(short_money(_lPresentSendMoney));
    // The wide type keeps amount times percent from overflowing. The division drops the fraction:
    // 1,050 at 5 percent is 5,250 / 100, shown as 52.
    m_lbCommissionGold.set_text(short_money(int64_t(__int128(_lPresentSendMoney) * percent / 100)));
    ShowSendButton();
}

void PANEL_UserInfoChild::OnSendPresent() {
    if (present.close())
        cSocketProcess::req_SendPresent(nick, _lPresentSendMoney);
}

// ---- offered, but nothing calls them

Routine PANEL_UserInfoChild::SetPresentSendButton(double fEnableTime) {
    m_btnPresentSend.set_enabled(false);
    co_await seconds(fEnableTime);
}
