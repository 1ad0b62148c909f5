#pragma once
#include "games/pokercommon/poker_hud.hpp"
#include "games/xito/messages.hpp"

// Of its three rows only the style reaches the server.
class AutoPanel_04 final : public AutoPanel {
  protected:
    int IdxToBtn(Tab, int option) const override;
};

// Xi To's own controls beside the hand: automatic play, my level, and the line of an empty table.
class UIManager_04 final : public PokerHud {
  public:
    using UIManager::BtnSet;
    void BtnSet(const st_BUTTONSET &) override;
    void AutoSetting(bool on) override;

    void started() override;
    void update() override;

  private:
    Widget obj_GameWait{this, "wait"}, level{this, "/seats/0/level"};
    Sprite spr_LV{this, "/seats/0/level/fill"};
    bool AutoBeting = false; // the server bets for me, though I have not asked for it

    void AutoBtnClick() override;
    void answer_auto_stop(bool stop);
    void show_auto_cover();
    void _rec_AutoInfo(const R_04_AUTOINFO &);
    void _rec_AutoSet(const R_04_AUTOSET &);
    void _rec_AutoBet(const R_04_AUTOBET_STAT &);
    void _rec_SetLV(const R_04_LEVELGAGE &);
};
