#pragma once
#include "engine/motion/figure.hpp"
#include "engine/motion/tween.hpp"
#include "minigames/snail/time_table.hpp"

enum class SNAIL_STATE { IDLE = 1, MOVE, EVENT, MOVE_HARDER };

// One of the three on the track: where it is, how it moves and what face it makes. The race tells it the time.
class Snail final : public Component {
  public:
    static constexpr float START_X = -464, end_view_mark = 150; // as all lanes count

    Setting<BetPosition> snailIdx{this, "position"};
    TimeTable timeTable;

    float GetPositionX() const { return x; }  // to compare with the others
    float TrackX() const { return x + addX; } // the lanes begin a little apart
    SNAIL_STATE State() const { return nowState; }
    bool Racing() const { return racing; }

    void StartMove();
    void RunTo(double seconds);  // since the start; at the finish it is no longer racing
    bool SetMotion(int NowRank); // its place in the field; true: it has taken the lead
    void SetRank(int rank);      // at the finish

    void ClearStep();
    void WalkOff();
    void WalkBack();
    void SetStartPos();
    void started() override { SetStartPos(); }

  private:
    Setting<float> addX{this, "lane"};
    Figure Body{this, "body"};
    Sprite RankNum{this, "medal"};
    Widget RankBG{this, "glow"}, sweat{this, "body/sweat"}, boost{this, "body/boost"}, rock{this, "rock"};
    float x = START_X;
    SNAIL_STATE nowState = SNAIL_STATE::IDLE;
    std::string prevSkinName = "smile"; // comes back after a fright
    bool racing = false;
    bool checkLine = false; // it has not reached the last spurt
    int timeIdx = 0, nowRank = 0;
    float walks_from = 0, walks_to = 0;
    Tween walk;

    void SetAni(SNAIL_STATE);
    void SetSkin(const std::string &name);
    void SetRandSkin();
    void MoveTo(float toX);
    void Walk(float share);
};
