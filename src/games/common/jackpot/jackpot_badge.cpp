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
    if (holder.empty())
        return;
    if (const Player *seat = table()->seat(holder))
        object()->set_canvas_position(seat->photo_place());
    else
        JackpotOFF();
}

void JackpotBadge::JackpotOFF() {
    holder.clear();
    still(*object());
    body.set_active(false);
    for (const auto &piece : body->children())
        piece->set_active(false);
}

void JackpotBadge::begin(const Player &player) {
    JackpotOFF();
    holder = player.chair().id;
    body->position = {};
    body->scale = {1, 1};
    body.set_active(true);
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
    m_sprPlayerJackpotPad.set_active(true);
}

void JackpotBadge::put_on(const Player &player, double Movetime) {
    begin(player);
    copy.set_active(false);
    start(Arrive(Movetime));
}

void JackpotBadge::PlayerJackpot(const Player &player, double Movetime, JackpotCorner &corner) {
    begin(player);
    start(JackpotPadMove(player.chair(), player.mine(), Movetime, corner));
}

Routine JackpotBadge::JackpotPadMove(Chair chair, bool mine, double Movetime, Weak<JackpotCorner> corner) {
    if (Movetime > shortest_move) {
        cAvtDownloader::reqTexture(JackpotTexProfile, {chair.photo, chair.sex, mine});
        co_await Arrive(Movetime);
        co_await seconds(framing);
        move_to(*body.object(), beside(*body.object(), corner->object()->canvas_position()), {.seconds = Movetime});
        scale_to(*body.object(), {.6f, .6f}, {.seconds = Movetime / 2});
        co_await seconds(Movetime / 2);
        corner->burst();
        co_await seconds(Movetime / 2);
    } else {
        corner->burst();
    }
    corner->JackpotProfileChange(chair, mine);
    JackpotOFF();
}

void JackpotBadge::JackpotMoneyRolling(double Waittime, int64_t jackpotMoney, bool counts) {
    after(this, Waittime, &JackpotBadge::count, counts ? 0 : jackpotMoney, jackpotMoney);
}

void JackpotBadge::count(int64_t from, int64_t to) {
    pad.set_active(true);
    count_money(m_lbJackpotMoney, from, to, {.seconds = 1});
}
