#pragma once
#include "games/common/frame/family.hpp"
#include "ui/popup_panel.hpp"

// The offer of a ticket for the next round. It takes one answer; when its time is up it closes and sends none.
class Panel_DMBuyIn final : public PopupPanel {
  public:
    enum Answer { give_up, with_gold, with_cash }; // nREQCODE

    Panel_DMBuyIn() { bDeleteHigh = false; }
    void SetInfo(const Any<R_DMREBUYIN> &);
    void withdraw(); // it closes, and sends no answer
    int round() const { return offered_round; }
    void update() override;

  private:
    struct Row : Part {
        Label caption{this, "caption"}, amount{this, "amount"};
    };
    bool _bStartTimer = false; // it waits for the answer
    int offered_round = 0;
    double _fTime = 0, whole_time = 0;

    Each<Row> rows{this, "frame/rows"};
    Label m_sprTimer{this, "frame/clock/seconds"}, m_lbGiveUpMsg{this, "frame/note"};
    Sprite ring{this, "frame/clock/ring"};
    Button m_btnMoney{this, "frame/buy", &Panel_DMBuyIn::Buyindis, with_gold};
    Button m_btnCash{this, "frame/cash", &Panel_DMBuyIn::Buyindis, with_cash};
    Button m_btnGiveUp{this, "frame/give-up", &Panel_DMBuyIn::Buyindis, give_up};

    void fill_rows(const Any<R_DMREBUYIN> &);
    void Buyindis(Answer nCode);
};
