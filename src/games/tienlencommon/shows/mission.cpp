#include "games/tienlencommon/shows/mission.hpp"
#include "anim/curve.hpp"
#include "engine/motion/clip.hpp"
#include "games/tienlencommon/sounds.hpp"
#include "games/tienlencommon/tienlen_main.hpp"

using namespace tienlen_sounds;

COMPONENT(Mission);

namespace {
constexpr double IN_THE_MIDDLE = .9, FLIGHT = .5;
}

void Mission::created() { _missionHeartPos = heartPanel->position; }

void Mission::show(const MissionState &mission) {
    stop_all();
    const bool known = !mission.over && mission.type >= M_T_BLANK && mission.type <= M_T_STRAIGHT_6;
    all->show(known);
    if (!known)
        return;
    const std::string heart = "mission-heart-" + std::to_string(mission_factor(mission.type));
    lbInfo.set_text(tienlen().text(LTEXTTIENLENIDX(mission.type + 1)));
    stop_tweens(*heartPanel.object());
    undo_clips(*heartPanel.object());
    heartPanel.set_sprite(heart);
    heartPanel->position = _missionHeartPos;
    heartPanel.set_active(mission.holders.empty());
    for (int place = 0; place < PLACES; place++) {
        stop_tweens(*pHeart[place].object());
        pHeart[place].set_sprite(heart);
        pHeart[place]->position = places->of(place).heart;
        pHeart[place].set_active(std::ranges::count(mission.holders, table()->players[place]->serial()));
    }
}

void Mission::Init(const MissionState &mission) {
    show({mission.type, {}});
    if (all->stays())
        appearing = start(Appear(mission));
}

void Mission::leave_the_middle(const MissionState &mission) {
    if (appearing.running())
        show(mission);
}

Routine Mission::Appear(MissionState mission) {
    EffPlay(GS_MISSION_START);
    heartPanel->position = {};
    play_clip(*heartPanel.object(), "HeartAni");
    co_await seconds(IN_THE_MIDDLE);
    show(mission);
    for (const Sprite &heart : pHeart)
        move_to(*heart.object(), std::exchange(heart->position, {}), {.seconds = FLIGHT});
    move_to(*heartPanel.object(), std::exchange(heartPanel->position, {}), {.seconds = FLIGHT});
}

void Mission::set_MissionSuccess(const MissionState &mission) {
    const bool first = heartPanel->active();
    Vec2 from = heartPanel->position;
    for (const Sprite &heart : pHeart)
        if (heart->active())
            from = heart->position;
    show(mission);
    EffPlay(GS_MISSION_MOVE);
    for (const Sprite &heart : pHeart)
        curve_to(*heart.object(), {}, std::exchange(heart->position, from), {.seconds = FLIGHT});
    if (first)
        start(FirstLanding());
}

Routine Mission::FirstLanding() {
    co_await seconds(FLIGHT);
    EffPlay(GS_MISSION_START);
    for (const Sprite &heart : pHeart)
        play_clip(*heart.object(), "beat");
}

void Mission::LightRotate(int place) {
    EffPlay(GS_RESULT_HEART);
    play_clip(*pHeart[place].object(), "beat");
}
