#pragma once
#include "minigames/snail/snail.hpp"
#include "minigames/snail/voice.hpp"

// Looks at the start, at the whole track or at the finish. The picture is flat: only places along the track change
// with the distance, and the scenery behind follows a little.
class TrackCamera_Snail final : public Component {
  public:
    void SetStartPosition(double time) { MoveTo(startPosition, time); }
    void SetLongPosition(double time) { MoveTo({0, -1520}, time); }
    void SetEndPosition(double time) { MoveTo({257, -751}, time); }
    float Across(float track_x) const; // where that is in the picture
    void Film();

  private:
    static constexpr Vec2 startPosition{-257, -751}; // along the track, and away from it
    Widget scenery{this, "scenery"}, start_line{this, "start"}, finish_line{this, "finish"};
    Vec2 now = startPosition, from, to;
    Tween move;

    void MoveTo(Vec2 position, double time);
    void Glide(float share) { now = lerp(from, to, share); }
};

// The race on the track: it starts the snails, follows who leads and gives them their places. The winner is the
// server's, whoever arrives first.
class SnailRace final : public Component {
  public:
    bool bRace = false; // one is on show, from its start until the snails leave

    void StartGame(const R_00_SR_RACE_INFO &); // also in its middle, and over one that runs
    void MoveOut();                            // they leave, and come back to the start
    BetPosition Winner() const { return winner; }
    void update() override;

    // ---- offered, but nothing calls them
    void SetStartPos(); // snails and camera are at the start at once

  private:
    Ref<TrackCamera_Snail> camera{this, ""};
    Ref<Snail> RedSnail{this, "red"}, YellowSnail{this, "yellow"}, BlueSnail{this, "blue"};
    std::array<Snail *, 3> places{}; // at the finish
    BetPosition winner = BetPosition::NONE;
    double pastTime = 0;
    bool endView = false;
    Task walking;

    std::array<Snail *, 3> snails() const { return {BlueSnail.get(), RedSnail.get(), YellowSnail.get()}; }
    void SetPlaces();
    void Run(Snail &);
    void FollowLead();
    void EndView(bool bSound);
    Routine WalkOffAndBack();
};
