#pragma once
#include "lobbyproto/messages_taixiu.hpp"
#include "minigames/bet_tile.hpp"
#include "minigames/other_bets.hpp"
#include <deque>

// Tai or Xiu: how many have bet how much on it, and the player's own bet with the part that still waits to be covered.
// A bet counts into the figures when what flies for it has landed.
class TaiXiuSide final : public BetTile {
  public:
    int64_t MyBetMoney = 0, MyBetBookMoney = 0;

    void SetInfo(const st00_DS_TOTALBETINFO &, bool echo_follows = false); // replaces all that is on its way
    void Clear();

    bool HasOwnBet() const { return OwnBets() > 0; }
    void AddOwnBet(int64_t bet, int64_t booked);
    void SetOwnBet(int64_t bet, int64_t booked);
    void ShowBookedBack(); // what was not covered has been returned
    void AddOtherBet(UserBetInfo, bool flies);
    void StartBet(OtherBets &); // the next one that waits
    void CalcQueue();           // all that wait count at once

    void Invite(bool pulses, bool bright); // bright: an amount is ready
    void ClickEffect() { replay(click); }
    void Reveal(bool mine) { reveal = start(Stamp(mine)); } // it has won
    void StopParticles() { WinParticle.set_active(false); }
    const Object &OwnBet() const { return *ownLabel.object(); }

  private:
    Setting<float> launch_x{this, "launch"}; // of its first lane
    Label users{this, "words/users"}, ownLabel{this, "words/own/amount"}, bookedLabel{this, "words/own/booked"};
    Widget words{this, "words"};
    Sprite ownPlate{this, "words/own"};
    Widget pulse{this, "words/pulse"}, over{this, "words/pulse/over"}, click{this, "words/click"};
    Widget stamp{this, "words/stamp"}, WinParticle{this, "words/sparks"};
    int64_t bettors = 0;
    std::deque<UserBetInfo> BetQueue;
    int lane = 0;
    int myBetCount = 0; // own bets that are not in the figures yet
    int64_t myBetTotal = 0;
    int64_t echoed = 0; // of the own bets; the server may tell of one before its echo
    Task reveal;

    void CountIn(int count, int64_t money);
    void CountOwnIn();
    int64_t OwnBets() const { return MyBetMoney + MyBetBookMoney; }
    void ShowOwn(double seconds);
    Routine Stamp(bool mine);
};
