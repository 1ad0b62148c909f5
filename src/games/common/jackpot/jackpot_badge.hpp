#pragma once
#include "games/common/seats/player.hpp"

class JackpotCorner;

// The jackpot at a seat: two rings spin round the photo. Then a framed copy of the photo flies to the corner, or a pad
// with the amount stays, above the photo or where the seat has an object "jackpot". There is one for the whole
// table, so a new holder takes it from the last. It goes when its holder does.
class JackpotBadge final : public Component {
  public:
    static double way_time(double Movetime); // until the corner has the photo

    void PlayerJackpot(int serial, double Movetime, JackpotCorner &);
    void put_on(int serial, double Movetime); // on a chair that is still free, it waits for its holder
    bool is_on(int serial) const { return serial == chair; }
    void JackpotMoneyRolling(double Waittime, int64_t jackpotMoney, bool counts);
    void JackpotOFF();

    void update() override;

  private:
    int chair = -1;
    std::string holder;
    Widget body{this, "body"};
    Widget m_sprPlayerJackpotRotate{this, "body/rays"}, m_sprPlayerJackpotCircleRotate{this, "body/circle"};
    Widget m_sprPlayerJackpotPad{this, "body/frame"}, pad{this, "body/pad"};
    Picture JackpotTexProfile{this, "body/frame/photo"};
    Label m_lbJackpotMoney{this, "body/pad/amount"};

    void begin(int serial);
    void count(int64_t from, int64_t to);
    Routine Arrive(double Movetime);
    Routine JackpotPadMove(Chair, bool mine, double Movetime, Weak<JackpotCorner>);
};
