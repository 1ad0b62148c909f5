#pragma once
#include "engine/widgets/widgets.hpp"

// What a death match shows at one chair. It follows the chair to its place; given-up money lies on when its owner has
// gone.
class DeathMatchSeat final : public Component {
  public:
    int serial = -1;
    Vec2 place() const; // on the canvas

    void SetDeathMatchRebuyInCheck(bool bCheck);
    void WinUserEffect(bool on); // the money glows

    // ---- the plate
    void SetEnableGiveUp(int64_t money, bool lost = false); // lost: in a round, and not given up
    void TotalGiveUpMoney(int64_t total, double wait);      // rolls to it
    std::optional<int64_t> GiveUpMoneyEnd(double T);        // it empties and fades; gives what lay on it, if it did

    void update() override;

  private:
    std::optional<int64_t> m_lGiveUpTotalMoney;
    std::string re_bought; // who has the tick

    Widget m_pGiveUp{this, "give-up"}, word{this, "give-up/word"};
    Label m_lbGiveUpMoney{this, "give-up/money"};
    Widget m_sprDMRebuyInCheck{this, "tick"}, S_lbMoneyeff{this, "glow"}, m_lbDMEnter{this, "waits"};

    void fade_place() const;
    void hide_plate() { m_pGiveUp.set_active(false); }
};
