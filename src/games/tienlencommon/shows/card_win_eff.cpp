#include "games/tienlencommon/shows/card_win_eff.hpp"
#include "anim/effects.hpp"
#include "engine/motion/clip.hpp"
#include "games/tienlencommon/sounds.hpp"

using namespace tienlen_sounds;

COMPONENT(CardWinEff);

namespace {
constexpr int PLAIN = -1, STRONGEST = 3, LAST = 4; // levels; from 0 on they are those of strong plays
constexpr double GLOWS = .45, HALOS = 1, BLASTS = 2.3;

Pose pose_of(const stPATTERN &play, size_t i) {
    return PositionManager::played(play.lCard[i], i, play.lCard.size(), 0);
}
} // namespace

void CardWinEff::Clear() {
    stop_all();
    destroy_children(air);
}

void CardWinEff::SetPos(const stPATTERN &play, int imageIdx, PlayTimes times, bool big) {
    if (imageIdx < REG_ONECARD || imageIdx > REG_SP_STCARD_3)
        return;
    const int level = imageIdx < REG_SP_1CARD_1 ? PLAIN : (imageIdx - REG_SP_1CARD_1) / 3;
    for (size_t i = 0; i < play.lCard.size(); i++) {
        start(EffOn(pose_of(play, i), level, times.lands(i), big));
        if (level == STRONGEST && *halos)
            start(Halo(pose_of(play, i), times.lands(i)));
    }
    if (level == PLAIN)
        start(_effOn(play, times.lands(1)));
}

void CardWinEff::last_cards(const stPATTERN &play, PlayTimes times, double delay, bool first_of_the_game) {
    for (size_t i = 0; i < play.lCard.size(); i++)
        start(EffOn(pose_of(play, i), LAST, delay + times.lands(i), false));
    start(Impact(delay + times.lands(0), times.delay * (play.lCard.size() - 1), first_of_the_game));
}

Widget CardWinEff::put_under(Pose card, const Template &kind) {
    const Widget light(&kind.clone(*air.object()));
    light->position = card.at;
    light->angle = card.angle;
    return light;
}

Routine CardWinEff::Halo(Pose card, double delay) {
    co_await seconds(delay);
    const Widget light = put_under(card, sprSPEff2);
    co_await seconds(HALOS);
    if (light)
        light->destroy();
}

Routine CardWinEff::EffOn(Pose card, int level, double delay, bool big) {
    constexpr size_t most_lights = 52;
    co_await seconds(delay);
    if (air->children().size() >= most_lights)
        co_return;
    const Widget light = put_under(card, level == LAST ? sprLastEff : sprSPEff);
    if (level == LAST)
        EffPlay(GS_BOMB);
    else
        light->scale = light->scale * (1.3f + .3f * level);
    EffPlay(big ? GS_SP_ONECARD : GS_ONECARD);
    if (level == 2 || level == STRONGEST)
        EffPlay(level == 2 ? GS_SP_TRIPLE : GS_SP_STRAIGHT);
    co_await seconds(level == LAST ? BLASTS : GLOWS);
    if (light)
        light->destroy();
}

Routine CardWinEff::_effOn(stPATTERN play, double delay) {
    co_await seconds(delay);
    const PATTERN pattern = play.nPattern;
    const bool run = pattern >= PT_SERIES_3 && pattern <= PT_SERIES_11;
    const bool pairs = pattern == PT_DB_SERIES_3 || pattern == PT_DB_SERIES_4 || pattern == PT_DB_SERIES_5 ||
                       pattern == PT_DB_SERIES_6;
    if (pattern == PT_TRIPLE || pattern == PT_QUADRUPLE)
        (pattern == PT_TRIPLE ? triple : fourCard).play();
    else if (run || pairs)
        (pattern <= PT_SERIES_4 ? straight3 : straight5).play();

    if (pattern == PT_SINGLE && tienlen_rank(play.lCard[0]) == TWO)
        EffPlay(GS_2);
    else if (pattern == PT_TRIPLE || pattern == PT_QUADRUPLE || pattern == PT_QUARD_NO2)
        EffPlay(GS_TRIPLE);
    else if (run || pattern == PT_STRAIGHT12 || pattern == PT_STRAIGHT13)
        EffPlay(GS_STRAIGHT);
    else if (pairs)
        EffPlay(GS_3PAIR);
}

Routine CardWinEff::Impact(double lands, double all_landed, bool first_of_the_game) {
    co_await seconds(lands);
    EffPlay(first_of_the_game ? GS_LASTCARD : GS_ALLCARD);
    co_await seconds(all_landed);
    if (first_of_the_game)
        play_clip(*objMain.object(), "EarthQuake1");
}
