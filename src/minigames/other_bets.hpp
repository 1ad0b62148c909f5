#pragma once
#include "minigames/common.hpp"

struct UserBetInfo {
    std::string name;
    BetPosition betPos = BetPosition::NONE;
    int64_t betMoney = 0;
};

// Another player's name and bet on their way to what the bet is on.
class OtherBet final : public Component {
  public:
    void Initialized(const UserBetInfo &, Vec2 start, Vec2 end);
    void StartAni(double upTime, double downTime) { start(Fly(upTime, downTime)); }

  private:
    Label nickName{this, "name"}, money{this, "money"};
    Vec2 TargetPos;

    Routine Fly(double upTime, double downTime);
};

// Where they fly. It paces them, so that a burst of bets reads as a stream.
class OtherBets final : public Component {
  public:
    static constexpr float lane_width = 150;

    bool Due();                    // to be asked in every frame in which bets may leave
    static int NextLane(int lane); // one of four, never the same twice
    void Launch(const UserBetInfo &, float x, const Object &to, double upTime, double downTime);
    void Clear();

  private:
    Template OtherBetObject{this, "bet"};
    Widget parentTrans{this, "flying"};
    double loopTime = 0;
};
