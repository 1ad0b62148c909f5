#pragma once
#include "games/holdem/bet_manager.hpp"
#include "games/pokercommon/poker_hud.hpp"
#include "games/pokercommon/room_move.hpp"

class AutoPanel_03 final : public AutoPanel {
  protected:
    int IdxToBtn(Tab, int option) const override;
};

// There is no room to watch: leave the table instead?
class PANEL_FullWatcher final : public PopupPanel {
    Button yes{this, "frame/yes", &PANEL_FullWatcher::Leave};
    Button no{this, "frame/no", &PANEL_FullWatcher::OnClose};
    void Leave();
};

// Hold'em's own controls beside the hand: standing up, another room, automatic play, the dealer's tip, and the
// questions and lines that go with them.
class UIManager_03 final : public PokerHud {
  public:
    using UIManager::BtnSet;
    void BtnSet(const st_BUTTONSET &) override;
    void AutoSetting(bool on) override;
    BetManager_03 &bet_buttons() const { return *bets.get(); }

    void started() override;
    void update() override;

    // ---- offered, but nothing calls them
    void GameWaitMsgOnOff(bool on) const { obj_GameWaitMsg.set_active(on); }

  private:
    Ref<BetManager_03> bets{this, "bets"};
    Ref<PANEL_FullWatcher> p_FullWatcher{this, "/watchers-full"};
    Button stand_up_entry{this, "menu/stand-up", &UIManager_03::StandUpBtnClick};
    Button room_change{this, "room-change", &UIManager_03::RoomMoveBtnClick};
    Button dealer{this, "/dealer", &UIManager_03::DealerClick};
    Button sprNPCTipBtn{this, "/tip", &UIManager_03::TipBtnClick};
    Widget objObserverMsg{this, "watching"}, p_AloneNotPlay{this, "alone"}, obj_GameWaitMsg{this, "wait"};
    Ref<RoomMove> room_move{this, "/"};

    void OutBtnClick() override;
    void AutoBtnClick() override;
    void leave();
    void answer_auto_stop(bool stop);
    void StandUpBtnClick();
    void stand_up(bool confirmed);
    void RoomMoveBtnClick();
    void DealerClick();
    void TipBtnClick();
    void TipBtnClose();
    void set_auto_text(const st_BUTTONSET &);
    void _rec_AutoInfo(const R_03_AUTOINFO &);
    void _rec_AskMessage(const R_03_ASKMESSAGE &);
};
