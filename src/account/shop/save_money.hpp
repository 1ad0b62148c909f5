#pragma once
#include "account/panel.hpp"
#include "engine/widgets/digits.hpp"
#include "lobbyproto/messages_free_gold.hpp"

// The offer to buy the gold that was saved up from fees, with a bonus on top.
class PANEL_SaveMoney final : public AccountPanel {
  public:
    static inline Weak<PANEL_SaveMoney> Instance;

    void Show(const R_00_SHOW_MYFEEBUY01 &);

    // ---- offered, but nothing calls them
    void SaveMoneyInit(bool bSuccess); // for a store that wants the question asked first

  private:
    struct Deal : Part {
        Label sale{this, "sale"}, price{this, "price"};
        Digits gold{this, "gold"};
    };
    enum { BEFORE, AFTER };

    R_00_SHOW_MYFEEBUY01 _info;

    Label m_lbNickname{this, "frame/name"}, m_lbGold{this, "frame/mine/money"}, m_lbMsg2{this, "frame/limit"};
    Each<Deal> deals{this, "frame/deals"};
    Button m_btnBuy{this, "frame/buy", &PANEL_SaveMoney::OnOK};
    Button cancel{this, "frame/cancel", &PANEL_SaveMoney::OnClose};

    void OnOK();
};
