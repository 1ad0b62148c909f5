#pragma once
#include "games/common/deathmatch_messages.hpp"
#include "games/common/show/rolling_digits.hpp"

// The last act of a death match: the winner's photo and name, and the prize digit by digit.
class DeathMatchWinner final : public Component {
  public:
    static std::string GetGameMoneyString(int64_t lMoney, int64_t in_thousands_from);
    void show(const st_DM_WINNER &, int delay, int whole_seconds); // the prize rolls after the delay

  private:
    Widget m_aniDMWinner{this, "window"};
    Picture m_texDMWinPhoto{this, "window/person/photo"};
    Label m_lbDMWinName{this, "window/name/words"};
    Ref<RollingDigits> m_sprDMRollingMoney{this, "window/prize/digits"};

    void SetDMRollingMoney(int64_t nMoney);
    void close();
};
