#pragma once
#include "core/text_tables.hpp"
#include "games/common/frame/ui_manager.hpp"
#include "games/pokercommon/auto_panel.hpp"

// The controls that both poker tables have beyond those of all tables. The server knows their auto button as two, one
// that starts and one that stops.
class PokerHud : public UIManager {
  public:
    void AutoSetting(bool on) override;
    void sendAutoStopPacket() const { auto_panel->send_choices(false); }
    void started() override;
    void update() override;

    // ---- offered, but nothing calls them
    void OtherPanelOff();

  protected:
    Ref<AutoPanel> auto_panel{this, "/auto-panel"};
    void set_auto_state(bool of_stopping, BTN_STATE);
    static void ask(LTEXTHOLDEMIDX title, LTEXTHOLDEMIDX question, Reaction yes = {}, Reaction no = {});

  private:
    BTN_STATE auto_states[2]{BTN_STATE::BTN_ENABLE, BTN_STATE::BTN_ENABLE}; // to start, and to stop
    Label lb_FrameCheck{this, "frames"}; // off in the layout: for whoever wants to see it
    int frameCnt = 0;
    double frameTime = 0;

    void take_auto_buttons(const Any<R_AUTOSET> &);
    void count_frame();
};
