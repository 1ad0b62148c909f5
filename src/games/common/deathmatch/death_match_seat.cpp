#include "games/common/deathmatch/death_match_seat.hpp"
#include "engine/motion/still.hpp"
#include "engine/scene/stage.hpp"
#include "games/common/deathmatch/death_match.hpp"

COMPONENT(DeathMatchSeat);

Player *DeathMatchSeat::shown_at() const {
    const int place = table()->place_of(serial);
    return place < 0 ? nullptr : table()->players[size_t(place)];
}

Vec2 DeathMatchSeat::place() const { return shown_at() ? shown_at()->photo_place() : Vec2{}; }

Vec2 DeathMatchSeat::money_place() const { return shown_at() ? shown_at()->money_place() : Vec2{}; }

void DeathMatchSeat::UserMoneySet(double Waittime, int64_t UserMoney, double RollingTime) {
    Player *player = table()->seat(serial);
    if (!player)
        return;
    table()->seating.chair(serial)->money = UserMoney;
    player->roll_money(RollingTime, Waittime);
    if (UserMoney > 0)
        sit_down();
}

void DeathMatchSeat::PlayerStandUp() {
    Chair *chair = table()->seating.chair(serial);
    if (!chair || !DeathMatch::rule().plate_stands_up)
        return;
    stood_up = chair->id;
    chair->state = USERSTATE::US_SIT;
    shown_at()->stop_timer();
}

void DeathMatchSeat::update() {
    constexpr int above_cards = 8;
    const Player *player = table()->seat(serial);
    const bool plays = player && player->chair().playing();
    object()->set_canvas_position(place());
    m_lbDMEnter.set_active(player && player->chair().hidden);
    if (!player || player->chair().id != stood_up || plays)
        sit_down();
    m_pGiveUp.set_order(plays ? std::nullopt : std::optional(above_cards));
    m_sprDMRebuyInCheck.set_active(player && player->chair().id == re_bought && stood_up.empty());
    if (!player)
        WinUserEffect(false);
    if (DeathMatch::rule().plate_stands_up)
        fade_place(!stood_up.empty() || (m_pGiveUp->active() && !plays));
}

// All that the place shows, the dealer's button too.
void DeathMatchSeat::fade_place(bool away) const {
    constexpr double fading_time = .8;
    if (!shown_at())
        return;
    const Widget whole(shown_at()->object());
    const float step = float(stage().delta / fading_time);
    const float alpha = std::clamp(whole->color.a + (away ? -step : step), 0.f, 1.f);
    if (alpha != whole->color.a)
        whole.set_alpha(alpha);
}

void DeathMatchSeat::SetDeathMatchRebuyInCheck(bool bCheck) {
    const Chair *chair = table()->seating.chair(serial);
    re_bought = chair && bCheck ? chair->id : "";
}

void DeathMatchSeat::WinUserEffect(bool on) { S_lbMoneyeff.set_active(on); }

void DeathMatchSeat::SetEnableGiveUp(int64_t money, bool gave_up) {
    m_lGiveUpTotalMoney = money;
    still(*m_pGiveUp.object());
    m_pGiveUp.set_alpha(1);
    m_pGiveUp.set_active(true);
    word.set_active(gave_up);
    m_lbGiveUpMoney.set_text(DeathMatch::rule().money(money));
}

void DeathMatchSeat::TotalGiveUpMoney(int64_t total, double wait) {
    const int64_t before = std::exchange(m_lGiveUpTotalMoney, total).value_or(0);
    count_money(m_lbGiveUpMoney, before, total, {.seconds = 1, .delay = wait}, DeathMatch::rule().money);
}

std::optional<int64_t> DeathMatchSeat::GiveUpMoneyEnd(double T) {
    const auto amount = std::exchange(m_lGiveUpTotalMoney, {});
    if (amount) {
        count_money(m_lbGiveUpMoney, *amount, 0, {.seconds = T / 2, .ease = Ease::out_cubic, .delay = T / 4},
                    DeathMatch::rule().money);
        fade_to(*m_pGiveUp.object(), 0,
                {.seconds = T / 5, .delay = T * 4 / 5, .done = {this, &DeathMatchSeat::hide_plate}});
    }
    return amount;
}
