#include "minigames/snail/race.hpp"
#include "engine/scene/stage.hpp"
#include "minigames/snail/game_main.hpp"

COMPONENT(TrackCamera_Snail);
COMPONENT(SnailRace);

static constexpr float picture_width = 640, seen_a_distance = .714f, scenery_follows = .3f;
static constexpr float start_line_x = -453, finish_line_x = 409;
static constexpr double late_by = 2;     // what it takes to join a race
static constexpr double usual_race = 15; // seconds, if the server names none

static GameMain_Snail &window() { return *GameMain_Snail::Instance; }

// ---- the camera

float TrackCamera_Snail::Across(float track_x) const {
    return (track_x - now.x) * picture_width / (seen_a_distance * -now.y);
}

void TrackCamera_Snail::Film() {
    scenery->position.x = -now.x * scenery_follows;
    start_line->position.x = Across(start_line_x);
    finish_line->position.x = Across(finish_line_x);
}

void TrackCamera_Snail::MoveTo(Vec2 position, double time) {
    from = now;
    to = position;
    move.stop();
    move = tween(*this, {.seconds = time}, &TrackCamera_Snail::Glide);
}

// ---- the race

void SnailRace::StartGame(const R_00_SR_RACE_INFO &info) {
    RedSnail->timeTable = TimeTable(info.lSNAIL_RED);
    BlueSnail->timeTable = TimeTable(info.lSNAIL_BLUE);
    YellowSnail->timeTable = TimeTable(info.lSNAIL_YELLOW);
    double slowest = 0;
    for (const Snail *snail : snails())
        slowest = std::max(slowest, snail->timeTable.totalTime());
    for (Snail *snail : snails()) {
        if (snail->timeTable.empty())
            snail->timeTable = TimeTable::even(slowest > 0 ? slowest : usual_race);
        snail->StartMove();
    }
    winner = BetPosition(info.nWINNER);
    SetPlaces();
    pastTime = info.nRACE_PAST_SEC > 0 ? info.nRACE_PAST_SEC + late_by : 0;
    bRace = true;
    endView = false;
    walking.stop();
    camera->SetLongPosition(1);
}

// Behind the winner by their times; on equal ones blue goes before red, and red before yellow.
void SnailRace::SetPlaces() {
    places = snails();
    std::ranges::stable_sort(places, {}, [this](const Snail *snail) {
        return std::pair(*snail->snailIdx != winner, snail->timeTable.totalTime());
    });
}

void SnailRace::update() {
    if (bRace) {
        pastTime += stage().delta;
        for (Snail *snail : places)
            if (snail->Racing())
                Run(*snail);
        FollowLead();
        if (std::ranges::all_of(places, [](auto *snail) { return snail->GetPositionX() > Snail::end_view_mark; }))
            EndView(true);
    }
    camera->Film();
    for (const Snail *snail : snails())
        snail->object()->position.x = camera->Across(snail->TrackX());
}

void SnailRace::Run(Snail &snail) {
    const SNAIL_STATE before = snail.State();
    snail.RunTo(pastTime);
    if (snail.State() == SNAIL_STATE::EVENT && before != SNAIL_STATE::EVENT)
        window().voice->Play(SNAIL_VOICE::EVENT);
    if (snail.Racing())
        return;
    EndView(false);
    if (*places.front()->snailIdx != winner) // the server has named none of them
        return;
    const int rank = int(std::ranges::find(places, &snail) - places.begin()) + 1;
    snail.SetRank(rank);
    window().GoalInSnail(snail.snailIdx, rank);
}

void SnailRace::FollowLead() {
    auto field = places;
    std::ranges::sort(field, std::greater{}, &Snail::GetPositionX);
    if (!places.front()->Racing() || field[0]->GetPositionX() == field[1]->GetPositionX())
        return;
    for (int rank = 1; Snail * snail : field)
        if (snail->SetMotion(rank++)) {
            window().SetFirstChange(snail->snailIdx);
            window().voice->Play(SNAIL_VOICE::FIRST_CHANGE);
        }
}

void SnailRace::EndView(bool bSound) {
    if (std::exchange(endView, true))
        return;
    camera->SetEndPosition(bSound && window().bOpen ? 1 : 0);
    if (!bSound)
        return;
    window().voice->Play(SNAIL_VOICE::ZOOM_IN);
    window().voice->SetBGMVolume(.25f, 2);
}

void SnailRace::MoveOut() {
    if (std::exchange(bRace, false))
        walking = start(WalkOffAndBack());
}

Routine SnailRace::WalkOffAndBack() {
    window().voice->StopMoveSound();
    for (Snail *snail : snails())
        snail->WalkOff();
    co_await seconds(1);
    camera->SetStartPosition(1);
    co_await seconds(.3);
    for (Snail *snail : snails())
        snail->WalkBack();
    window().voice->OnBGM(true);
    window().BackAtStart();
}

// ---- offered, but nothing calls them

void SnailRace::SetStartPos() {
    bRace = false;
    walking.stop();
    for (Snail *snail : snails())
        snail->SetStartPos();
    camera->SetStartPosition(0);
}
