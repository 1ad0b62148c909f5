#pragma once
#include "minigames/button.hpp"

// The icon of the snail race: the time left, a crawling snail, the winner, then what the player has won or lost.
class SnailButton final : public MiniGameButton {
  public:
    static inline Weak<SnailButton> Instance;

    void SetTime(int num) override;
    void SetStart();
    void SetResult(BetPosition winSnail);
    void SetMoney(int64_t money);

  private:
    Widget clock{this, "count"};
    Label Timer{this, "count/time"};
    Sprite winner{this, "winner"};

    void ClearRound() override;
};
