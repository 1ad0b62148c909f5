/*
 * Moves one snail along its lane and picks its skin and animation. In a race, RunTo takes the
 * position from the time table for the elapsed seconds; between races a one-second tween drives it
 * through Walk. Both write x and change the figure's looks through SetAni, which reads checkLine
 * and nowRank, so those must be set before it is called. StartMove has to come before RunTo, since
 * it resets the section index and arms the last spurt.
 */
#include "minigames/snail/snail.hpp"
#include "engine/basics/random.hpp"
#include "minigames/common.hpp"

COMPONENT(Snail);

using enum SNAIL_STATE;

static constexpr float off_right = 565, off_left = -564; // just out of sight
static constexpr int effort_track = 1, crawl_track = 3, fright_track = 4;

void Snail::SetSkin(const std::string &name) {
    prevSkinName = name;
    // During a fright the name is merely remembered; the next SetAni for another state puts it on.
    if (nowState != EVENT)
        Body.set_skin(name);
}

void Snail::SetRandSkin() { SetSkin(std::array{"smile", "angry", "sad"}[random_below(3)]); }

void Snail::SetAni(SNAIL_STATE state) {
    const bool spurts = state == MOVE_HARDER || (state == MOVE && nowRank == 3 && checkLine);
    nowState = state;
    if (state == MOVE_HARDER)
        prevSkinName = "angry";
    Body.set_skin(state == EVENT ? "panic" : prevSkinName);
    Body.clear();
    Body.play(state == IDLE || state == EVENT ? "idle" : "move", true, crawl_track);
    if (state == EVENT) {
        Body.play("rock", false, fright_track);
        Body.queue("rock2", true, fright_track);
    } else
        Body.set_speed(random_between(.6f, 1.4f));
    if (spurts)
        Body.play("3rd", true, effort_track);
    // In the last spurt checkLine is already false, so there is boost without sweat; a snail in
    // third place before the mark gets both.
    sweat.set_active(spurts && checkLine);
    boost.set_active(spurts);
    rock.set_active(state == EVENT);
}

// ---- the race

void Snail::StartMove() {
    ClearStep();
    racing = true;
    checkLine = true;
    SetAni(MOVE);
}

void Snail::RunTo(double seconds) {
    const TimeTable::Moment now = timeTable.at(seconds);
    x = START_X + now.distance;
    racing = now.section >= 0;
    // StartMove leaves timeIdx at 0, so entering section 0 is no change and its MOVE animation
    // runs on.
    const bool next_section = std::exchange(timeIdx, now.section) != now.section;
    // The flag is cleared only past the mark, so this is true once a race: x > 150 means more than
    // 614 of the 862 track units covered.
    const bool last_spurt = x > end_view_mark && std::exchange(checkLine, false);
    // If a fright begins in the same call as the last spurt, the fright wins; checkLine is false
    // by then, so the following section starts with MOVE_HARDER.
    if (!racing)
        SetAni(IDLE);
    else if (next_section && now.bEvent)
        SetAni(EVENT);
    else if (last_spurt || (next_section && nowState != MOVE_HARDER))
        SetAni(checkLine ? MOVE : MOVE_HARDER);
}

bool Snail::SetMotion(int NowRank) {
    // The fright is tested first, so nowRank keeps its old value meanwhile and a change of place
    // is still noticed afterwards.
    if (nowState == EVENT || std::exchange(nowRank, NowRank) == NowRank)
        return false;
    if (checkLine)
        SetSkin(NowRank == 1 ? "smile" : NowRank == 2 ? "angry" : "sad");
    return NowRank == 1;
}

void Snail::SetRank(int rank) {
    SetSkin(rank == 1 ? "smile" : "loser");
    RankNum.set_sprite("medal-" + std::to_string(rank));
    replay(RankNum);
    RankBG.set_active(rank == 1);
}

// ---- between two races

void Snail::ClearStep() {
    // A walk still running would go on overwriting x.
    walk.stop();
    racing = false;
    checkLine = false;
    timeIdx = 0;
    nowRank = 0;
    RankNum.set_active(false);
    RankBG.set_active(false);
    SetSkin("smile");
}

void Snail::WalkOff() {
    ClearStep();
    MoveTo(off_right - addX);
}

void Snail::WalkBack() {
    SetRandSkin();
    // x leaves out the lane offset, so it is subtracted here to put TrackX at off_left in
    // whichever lane.
    x = off_left - addX;
    MoveTo(START_X);
}

void Snail::SetStartPos() {
    ClearStep();
    x = START_X;
    SetRandSkin();
    SetAni(IDLE);
}

void Snail::MoveTo(float toX) {
    walks_from = x;
    walks_to = toX;
    walk.stop();
    walk = tween(*this, {.seconds = 1}, &Snail::Walk);
    SetAni(MOVE);
}

void Snail::Walk(float share) {
    x = lerp(walks_from, walks_to, share);
    if (share == 1)
        SetAni(IDLE);
}
