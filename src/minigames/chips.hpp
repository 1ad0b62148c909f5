#pragma once
#include "minigames/common.hpp"
#include "ui/popup_panel.hpp"

// A chip: a tap adds its value to the next bet.
struct BetButton : Part {
    void SetMoney(int64_t money); // one without a value is not there
    void SetBetting();

  private:
    Button button{this, "", &BetButton::SetBetting};
    Label monenLabel{this, "label"};
    Widget clickEff{this, "flash"};
    int64_t _money = 0;
};

// The eight chips of a window. They take their values from the server once.
class BetButtons : public Component {
  public:
    explicit BetButtons(const char *holder = "buttons") : btnList(this, holder) {}
    void InitButton(const List<st00_BUTTONSET> &);
    bool IsHighBet(int64_t bet) const { return bet > highBet; } // the largest chip or more: the player is asked first

  private:
    Each<BetButton> btnList;
    int64_t highBet = 99'999'999;
    bool bInit = false;
};

// Asks whether a big bet is meant.
class CheckPopup final : public PopupPanel {
  public:
    void Ask(int64_t nowBet, Reaction yes, Reaction no = {});
    void Hide() { PopupPanel::OnClose(); } // without an answer
    void OnClose() override { Answer(&CheckPopup::no); }

  private:
    Reaction yes, no;
    Label LbGold{this, "frame/message"};
    Button btnYes{this, "frame/yes", &CheckPopup::Answer, &CheckPopup::yes};
    Button btnNo{this, "frame/no", &CheckPopup::OnClose};

    void Answer(Reaction CheckPopup::*answer);
};
using CheckPopup_Snail = CheckPopup;
