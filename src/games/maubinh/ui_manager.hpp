#pragma once
#include "games/common/frame/ui_manager.hpp"

// Mau Binh's share of the controls: standing up, and what automatic play and the open hand mean for the others.
class UIManager_05 final : public UIManager {
  public:
    void AutoSetting(bool on) override;
    void hand_opened(bool); // no chat meanwhile, and nothing that is said covers it
    void show_seated(bool on) { stand_up_entry.set_active(on); }

  private:
    Button stand_up_entry{this, "menu/stand-up", &UIManager_05::StandUpBtnClick};

    void StandUpBtnClick();
    void FoldStandUpRegYes();
};
