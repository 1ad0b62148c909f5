#pragma once
#include "minigames/button.hpp"
#include "minigames/taixiu/dice.hpp"
#include "minigames/taixiu/main_count.hpp"

// The icon of Tai Xiu: the seconds left, then the dice and their sum, then what the player has won or lost.
class TaiXiuButton final : public MiniGameButton {
  public:
    static inline Weak<TaiXiuButton> Instance;

    void SetTime(int num) override;
    void SetResult(Faces, int score);
    void SetResultNow(Faces, int score);

  private:
    Ref<MainCount> count{this, "count"};
    Widget dice{this, "dice"};
    Each<Sprite> Dice{this, "dice"};
    Ref<DiceResult> Result{this, "sum"};
    Task resultSeq;

    void ClearRound() override;
    void Prepare(Faces, int score);
    void ShowDice();
    Routine ShowResult();
};
