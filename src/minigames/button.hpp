#pragma once
#include "minigames/common.hpp"
#include "ui/money/image_number.hpp"

// The icon of a mini-game on hub and lobby. It asks for the window and, beside that, shows how the round stands.
class MiniGameButton : public Component {
  public:
    void EnableButton(bool enable) { mainButton.set_enabled(enable); }
    void Shake();
    void MoveGroupOut();          // all icons leave the screen in place of entering it
    void SetCheck(bool bCheck);   // maintenance
    void ClearButton(bool bZero); // a round is over; bZero: and there will be no other
    void SetResultMoney(int64_t money) { resultmoney = money; }

    void created() override;

  protected:
    virtual void SetTime(int seconds) = 0; // none below 0
    virtual void ClearRound() = 0;         // back to the idle figure
    void StartResultMoneyAni();
    void Dim(bool bDim);
    void Wake(); // there are rounds again

    Button mainButton{this, "open", &MiniGameButton::OnOpen};
    Widget figure{this, "figure"};

  private:
    Setting<std::string> gameCode{this, "gameCode"};
    Setting<float> stays{this, "stays"}; // the amount, once it has risen
    Ref<ImageNumber> ResultMoney_new{this, "money/amount"};
    Widget money{this, "money"}, sprCheck{this, "check"}, sprRest{this, "rest"};
    int64_t resultmoney = 0;
    Task MoveSequence;

    void OnOpen();
    Routine FloatMoney();
};
