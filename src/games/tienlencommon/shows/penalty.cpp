#include "games/tienlencommon/shows/penalty.hpp"
#include "anim/effects.hpp"
#include "engine/motion/clip.hpp"
#include "games/tienlencommon/sounds.hpp"
#include "games/tienlencommon/tienlen_main.hpp"

using namespace tienlen_sounds;

COMPONENT(PENALTY);

namespace {
constexpr Vec2 SMALL_STEP{34, -47}, STRIP_MARGIN{32, -39};
constexpr size_t STRIP_PLAYS = 8;           // no trick has more
constexpr double GOES_OFF = .8, BLAST = .5; // seconds from a chop's payment to the blast, and of the blast
constexpr float KNOCKED_OVER = 70;          // degrees
constexpr double POP_GROWS = .42, POP_SHRINKS = .18;
constexpr float POP_FROM = .5f;

float pop_of(int nMulti) { // the larger a multiplier, the larger it pops up
    constexpr float smallest = 1.35f, largest = 2.8f, largest_at = 64;
    return lerp(smallest, largest, std::min(1.f, nMulti / largest_at));
}
} // namespace

void PENALTY::created() { multiplier_home = sprMulti->position; }

void PENALTY::show(const Chop &chop) {
    stop_all();
    if (chop.plays.empty() && chop.lost == NOBODY)
        return all->show(false);
    appear();
    show_strip(chop);
    show_multiplier(chop.nMulti);
    place_bomb(chop.paid ? NOBODY : chop.lost);
}

void PENALTY::appear() {
    if (all->stays())
        return;
    all->show(true);
    show_strip({});
    show_multiplier(0);
    place_bomb(NOBODY);
}

// The twos share the top row; every bomb has a row of its own. The last play is not beaten yet.
void PENALTY::show_strip(const Chop &chop) {
    destroy_children(strip);
    int twos = 0, row = 0;
    Vec2 last;
    for (size_t i = 0; i + 1 < std::min(chop.plays.size(), STRIP_PLAYS); i++) {
        const bool top = tienlen_rank(chop.plays[i][0]) == TWO;
        row += !top && i > 0;
        int column = 0;
        for (int card : chop.plays[i]) {
            const Vec2 cell{float(top ? twos++ : column++), float(top ? 0 : row)};
            Object &small = pfImg.clone(*strip.object());
            Sprite(small.find("card")).set_sprite(card == hidden_card ? "" : "card-bold-" + std::to_string(card));
            small.position = STRIP_MARGIN + cell * SMALL_STEP;
            last = {std::max(last.x, cell.x), std::max(last.y, cell.y)};
        }
    }
    strip->size = (STRIP_MARGIN * 2 + last * SMALL_STEP) * Vec2{1, -1};
    strip.set_active(!strip->children().empty());
}

void PENALTY::show_multiplier(int nMulti) {
    digits.set_text("x" + std::to_string(nMulti));
    stop_tweens(*sprMulti.object());
    sprMulti->scale = {1, 1};
    sprMulti.set_active(nMulti > 0);
}

void PENALTY::place_bomb(int serial) {
    const int place = table()->place_of(serial);
    P_BombAni.set_active(false);
    P_BombDummy.set_active(false);
    sprBombChar->angle = 0;
    sprBomb.set_active(true);
    sprBombEff.set_active(false);
    sprMulti->position = multiplier_home;
    if (place < 0)
        return;
    const TienLenPlayer &chopped = tienlen().player_at(place);
    P_BombAni->position = places->of(place).bomb;
    sprBombChar.set_sprite(*chopped.chopped_figure);
    sprMulti->position = P_BombAni->position + *chopped.multiplier_point;
    P_BombAni.set_active(true);
}

void PENALTY::set_PenaltyCard(const Chop &chop, double delay) {
    appear();
    show_strip(chop);
    start(Bounce(chop.nMulti, delay));
}

Routine PENALTY::Bounce(int nMulti, double delay) {
    co_await seconds(delay);
    show_multiplier(nMulti);
    sprMulti->scale = {POP_FROM, POP_FROM};
    scale_to(*sprMulti.object(), Vec2{1, 1} * pop_of(nMulti), {.seconds = POP_GROWS});
    co_await seconds(POP_GROWS);
    scale_to(*sprMulti.object(), {1, 1}, {.seconds = POP_SHRINKS});
}

void PENALTY::setPenalty(const Chop &chop, double delay) {
    appear();
    if (P_BombAni->active())
        EffPlay(GS_BOMB_MOVE);
    start(Arrive(chop.lost, delay));
}

Routine PENALTY::Arrive(int serial, double delay) {
    co_await seconds(delay);
    const bool moves_on = sprBomb->live();
    P_BombDummy->position = P_BombAni->position;
    place_bomb(serial);
    P_BombDummy.set_active(moves_on);
}

void PENALTY::EndBomb(const Chop &chop) {
    stop_all();
    appear();
    show_multiplier(chop.nMulti);
    if (!P_BombAni->active() || !sprBomb->active())
        place_bomb(chop.lost);
    start(Explode());
}

Routine PENALTY::Explode() {
    play_clip(*sprBomb.object(), "swell", {.track = 1});
    co_await seconds(GOES_OFF);
    EffPlay(GS_BOMB);
    undo_clips(*sprBomb.object(), 1);
    sprBomb.set_active(false);
    sprBombEff.set_active(true);
    sprBombChar->angle = KNOCKED_OVER;
    co_await seconds(BLAST);
    sprBombEff.set_active(false);
}
