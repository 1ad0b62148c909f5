#include "games/common/jackpot/jackpot_badge.hpp"
#include "anim/curve.hpp"
#include "engine/motion/still.hpp"
#include "games/common/frame/game_main.hpp"
#include "games/common/jackpot/jackpot_corner.hpp"
#include "web/avt_downloader.hpp"

COMPONENT(JackpotBadge);

static constexpr double framing = .24, shortest_move = .1;

double JackpotBadge::way_time(double Movetime) { return 3 * Movetime + framing; }

void JackpotBadge::update() {
    const Player *seat = table()->seat(chair);
    if (seat && holder.empty())
        holder = seat->chair().id;
    if (holder.empty())
        return;
    if (!seat || seat->chair().id != holder)
        return JackpotOFF();
    body.set_active(true);
    object()->set_canvas_position(seat->photo_place());
    if (const Object *spot = seat->object()->find("jackpot"))
        pad->position = spot->position;
}

void JackpotBadge::JackpotOFF() {
    chair = -1;
    holder.clear();
    still(*object());
    body.set_active(false);
    for (const auto &piece : body->children())
        piece->set_active(false);
}

void JackpotBadge::begin(int serial) {
    JackpotOFF();
    chair = serial;
    body->position = {};
    body->scale = {1, 1};
    update();
}

Routine JackpotBadge::Arrive(double Movetime) {
    if (Movetime > shortest_move) {
        m_sprPlayerJackpotRotate.set_active(true);
        m_sprPlayerJackpotRotate->scale = {1.3f, 1.3f};
        scale_to(*m_sprPlayerJackpotRotate.object(), {.9f, .9f}, {.seconds = Movetime * 2 / 3});
        co_await seconds(Movetime);
        m_sprPlayerJackpotCircleRotate.set_active(true);
        co_await seconds(Movetime);
        m_sprPlayerJackpotRotate.set_active(false);
        m_sprPlayerJackpotCircleRotate.set_active(false);
    }
}

void JackpotBadge::put_on(int serial, double Movetime) {
    begin(serial);
    start(Arrive(Movetime));
}

void JackpotBadge::PlayerJackpot(int serial, double Movetime, JackpotCorner &corner) {
    begin(serial);
    if (const Player *seat = table()->seat(serial))
        start(JackpotPadMove(seat->chair(), seat->mine(), Movetime, corner));
}

Routine JackpotBadge::JackpotPadMove(Chair taken, bool mine, double Movetime, Weak<JackpotCorner> corner) {
    if (Movetime > shortest_move) {
        cAvtDownloader::reqTexture(JackpotTexProfile, {taken.photo, taken.sex, mine});
        co_await Arrive(Movetime);
        m_sprPlayerJackpotPad.set_active(true);
        co_await seconds(framing);
        move_to(*body.object(), beside(*body.object(), corner->object()->canvas_position()), {.seconds = Movetime});
        scale_to(*body.object(), {.6f, .6f}, {.seconds = Movetime / 2});
        co_await seconds(Movetime / 2);
        corner->burst();
        co_await seconds(Movetime / 2);
    } else {
        corner->burst();
    }
    corner->JackpotProfileChange(taken, mine);
    JackpotOFF();
}

void JackpotBadge::JackpotMoneyRolling(double Waittime, int64_t jackpotMoney, bool counts) {
    after(this, Waittime, &JackpotBadge::count, counts ? 0 : jackpotMoney, jackpotMoney);
}

void JackpotBadge::count(int64_t from, int64_t to) {
    pad.set_active(true);
    count_money(m_lbJackpotMoney, from, to, {.seconds = 1});
}
