#pragma once
#include "engine/widgets/widgets.hpp"

// The gold that was saved up from fees: how much it is, how full the jar is, and the way to buy it; the same on hub and
// lobby.
class SavedMoney final : public Component {
  public:
    static inline Weak<SavedMoney> Instance;
    void SetSaveMoneyInfo(); // as the server said last

  private:
    Label m_lbSaveGold{this, "money"};
    Sprite m_sprSaveGoldProgress{this, "gauge"}, m_sprSaveGoldEff{this, "sweep"};
    Button m_btnSaveGold{this, "take", &SavedMoney::OnSaveMoney};
    Setting<bool> hides_disabled{this, "hides_disabled"}; // the button is left out where it would be grey
    int64_t l_money = 0;                                  // what the label shows
    void OnSaveMoney();
    Routine FirstAniSaveMoney();
};
