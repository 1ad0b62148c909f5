#pragma once
#include "account/choices.hpp"
#include "lobbyproto/messages_gift.hpp"
#include "ui/answer_lock.hpp"

// The page of another player's profile on which amounts add up to a present of gold.
class PANEL_UserInfoChild final : public Component {
  public:
    void SetPresentInfo(const std::string &to, const R_00_REF_SENDGIFTFORM01 &);
    void UpdatePresentInfo(const R_00_SUCC_SENDGIFT01 &);
    void created() override { present.when_changed({this, &PANEL_UserInfoChild::ShowSendButton}); }
    void update() override { present.update(); }

    // ---- offered, but nothing calls them
    Routine SetPresentSendButton(double fEnableTime); // off, until another amount is chosen

  private:
    std::string nick;
    int64_t _lPresentMyMoney = 0, _lPresentSendMoney = 0;
    int percent = 0; // of the fee
    AnswerLock present;

    Presets m_arrLPresentItems{this, "presets", &PANEL_UserInfoChild::OnPresentItem};
    Label m_lbPresentMyMoney{this, "mine/money"}, m_lbPresentSendMoney{this, "amount"};
    Label m_lbTextCommissionGold{this, "fee-caption"}, m_lbCommissionGold{this, "fee"};
    Label m_lbPossibleCount{this, "count"};
    Button clear{this, "clear", &PANEL_UserInfoChild::SetSendMoney, 0};
    Button m_btnPresentSend{this, "send", &PANEL_UserInfoChild::OnSendPresent};

    void SetLimits(const R_00_SUCC_SENDGIFT01 &);
    void SetSendMoney(int64_t);
    void OnPresentItem(int place) { SetSendMoney(_lPresentSendMoney + m_arrLPresentItems.amount(place)); }
    void OnSendPresent();
    void ShowSendButton() { m_btnPresentSend.set_enabled(_lPresentSendMoney > 0 && !present.waits()); }
};
