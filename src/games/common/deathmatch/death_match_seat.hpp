#pragma once
#include "engine/widgets/widgets.hpp"

class Player;

// What a death match shows at one chair. It follows the chair to its place; given-up money lies on when its owner has
// gone.
class DeathMatchSeat final : public Component {
  public:
    int serial = -1;
    Vec2 place() const; // on the canvas
    Vec2 money_place() const;
    void UserMoneySet(double Waittime, int64_t UserMoney, double RollingTime); // nothing where nobody sits

    // Where the rule says so, the player is out of sight until the server names the chair, deals or gives money again.
    void PlayerStandUp();
    void sit_down() { stood_up.clear(); }

    void SetDeathMatchRebuyInCheck(bool bCheck);
    void WinUserEffect(bool on); // the money glows

    // ---- the plate. Between two rounds it lies over whatever is there; under the cards of one who plays on.
    bool has_plate() const { return m_lGiveUpTotalMoney.has_value(); }
    void SetEnableGiveUp(int64_t money, bool gave_up); // says so
    void TotalGiveUpMoney(int64_t total, double wait); // rolls to it
    std::optional<int64_t> GiveUpMoneyEnd(double T);   // it empties and fades; gives what lay on it, if it did

    void update() override;

  private:
    std::optional<int64_t> m_lGiveUpTotalMoney;
    std::string re_bought; // who has the tick
    std::string stood_up;  // who is out of sight

    Panel m_pGiveUp{this, "give-up"};
    Widget word{this, "give-up/word"};
    Label m_lbGiveUpMoney{this, "give-up/money"};
    Widget m_sprDMRebuyInCheck{this, "tick"}, S_lbMoneyeff{this, "glow"}, m_lbDMEnter{this, "waits"};

    Player *shown_at() const; // also a free chair; null: it has no place
    void fade_place(bool away) const;
    void hide_plate() { m_pGiveUp.set_active(false); }
};
