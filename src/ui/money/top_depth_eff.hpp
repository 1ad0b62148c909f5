#pragma once
#include "engine/widgets/widgets.hpp"

// Money that arrives on hub and lobby: coins fly to the player's money, then its label counts to the new amount.
class PANEL_TopDepthEff final : public Component {
  public:
    static inline Weak<PANEL_TopDepthEff> Instance;

    void MoneyEff(int64_t startMoney, int64_t endMoney, double time, Label lbTarget); // without coins
    void RewardAnimation(int64_t startMoney, int64_t endMoney, Label lbTarget, Sprite sprTaget);
    void QuestRewardAnimation(int64_t startMoney, int64_t endMoney, Label lbTarget, Sprite sprTaget, Vec2 objStartPos);

    // Free gold shows only when its panel has closed. The request announces it; until the coins fly, the screen leaves
    // new money to this panel:  if (!HoldMoney(money)) m_lbMoney.set_text(...);
    void AwaitMoney();
    bool HoldMoney(int64_t money);
    void FreeChageAnimation(int64_t startMoney, Label lbTarget); // nothing if no money came: the request was refused

    // ---- offered, but nothing calls them
    // Attendance: a flight for each grade. Behind the last one the money counts up, if it is awaited.
    void AttendRewardAnimation(Label lbTarget);
    void AttendRewardAnimationEnd(int64_t startMoney, Label lbTarget);

  private:
    Widget freeChageStartPos{this, "start"};
    Template coins{this, "coins"};
    bool bReqMoneyEff = false;
    bool held = false; // money has come that the labels don't show yet

    Routine Fly(Widget to, Vec2 from);
    Routine Reward(int64_t startMoney, int64_t endMoney, Label lbTarget, Widget to, Vec2 from);
    Routine FreeGold(int64_t startMoney, Label lbTarget);
};
