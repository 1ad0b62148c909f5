#pragma once
#include "games/common/seats/player.hpp"

class JackpotCorner;

// The jackpot at a seat: two rings spin round the photo, and a frame closes on it. There is one for the whole table, so
// a new holder takes it from the last. It goes when its holder does.
class JackpotBadge final : public Component {
  public:
    static double way_time(double Movetime); // until the corner has the photo

    void PlayerJackpot(const Player &, double Movetime, JackpotCorner &); // the framed photo flies there
    void put_on(const Player &, double Movetime);                         // or it stays
    void JackpotMoneyRolling(double Waittime, int64_t jackpotMoney, bool counts);
    void JackpotOFF();

    void update() override;

  private:
    std::string holder;
    Widget body{this, "body"};
    Widget m_sprPlayerJackpotRotate{this, "body/rays"}, m_sprPlayerJackpotCircleRotate{this, "body/circle"};
    Widget m_sprPlayerJackpotPad{this, "body/frame"}, copy{this, "body/frame/copy"}, pad{this, "body/pad"};
    Picture JackpotTexProfile{this, "body/frame/copy/photo"};
    Label m_lbJackpotMoney{this, "body/pad/amount"};

    void begin(const Player &);
    void count(int64_t from, int64_t to);
    Routine Arrive(double Movetime);
    Routine JackpotPadMove(Chair, bool mine, double Movetime, Weak<JackpotCorner>);
};
