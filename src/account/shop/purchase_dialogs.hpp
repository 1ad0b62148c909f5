#pragma once
#include "account/panel.hpp"
#include "engine/widgets/digits.hpp"
#include "lobbyproto/messages_shop.hpp"

// Asks before goods are bought; where the player's silver falls short, it leads to more.
class PANEL_QuestionPurchase final : public AccountPanel {
  public:
    static inline Weak<PANEL_QuestionPurchase> Instance;

    void Show(const st00_GOODSDATA01 &);

    // ---- offered, but nothing calls them
    // The answer to a purchase with silver, "CODE|message"; bSuccess: it has come from the server.
    void ReturnBuyGoldFunc(bool bSuccess, const std::string &strReturn);

  private:
    st00_GOODSDATA01 _info;

    Sprite m_sprItem{this, "frame/picture"};
    Digits m_objMoney{this, "frame/gold"};
    Label m_lbMoney{this, "frame/price"}, m_lbBuyMsg{this, "frame/question"};
    Button m_objBuy{this, "frame/buy", &PANEL_QuestionPurchase::OnBuy};
    Button m_objCharge{this, "frame/charge", &PANEL_QuestionPurchase::OnCharge};

    bool CheckPossibleBuy() const;
    void OnBuy();
    void OnCharge();
};

// Tells what a purchase has brought.
class PANEL_SuccessPurchase final : public AccountPanel {
  public:
    static inline Weak<PANEL_SuccessPurchase> Instance;
    PANEL_SuccessPurchase() { bIsNullClose = false; }

    void Show(const st00_GOODSDATA01 &);
    void OnClose() override;

  private:
    Label m_lbMessage{this, "frame/message"};
    Button ok{this, "frame/ok", &PANEL_SuccessPurchase::OnOK};

    void OnOK();
};
