#pragma once
#include "minigames/chips.hpp"

// The chips of Tai Xiu, on a tray that slides out from behind the window, and the amount that they add up to.
class BetPanel_TaiXiu final : public BetButtons {
  public:
    BetPanel_TaiXiu() : BetButtons("tray/slide/buttons") {}

    // While bets are taken and the tray is in, a bobbing button offers it. True if the tray begins to move.
    bool EnablePanel(bool bOpen, bool betting);
    bool IsOpen() const { return open; }
    void BetEffect() { replay(BetLabelBG); }

  private:
    Widget slide{this, "tray/slide"}, closeBtn{this, "close"}, openBtn{this, "open"};
    Widget amount{this, "amount"}, BetLabelBG{this, "amount/flash"};
    bool open = false;
};
