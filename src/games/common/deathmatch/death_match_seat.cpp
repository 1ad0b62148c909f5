#include "games/common/deathmatch/death_match_seat.hpp"
#include "engine/motion/still.hpp"
#include "engine/scene/stage.hpp"
#include "games/common/deathmatch/death_match.hpp"

COMPONENT(DeathMatchSeat);

Vec2 DeathMatchSeat::place() const {
    const int place = table()->place_of(serial);
    return place < 0 ? Vec2{} : table()->players[size_t(place)]->photo_place();
}

void DeathMatchSeat::update() {
    const Player *player = table()->seat(serial);
    object()->set_canvas_position(place());
    m_lbDMEnter.set_active(player && player->chair().hidden);
    m_sprDMRebuyInCheck.set_active(player && player->chair().id == re_bought);
    if (!player)
        WinUserEffect(false);
    if (DeathMatch::rule().plate_stands_up)
        fade_place();
}

// All that the place shows, the dealer's button too.
void DeathMatchSeat::fade_place() const {
    constexpr double fading_time = .8;
    const int place = table()->place_of(serial);
    if (place < 0)
        return;
    const Widget whole(table()->players[size_t(place)]->object());
    const float step = float(stage().delta / fading_time);
    const float alpha = std::clamp(whole->color.a + (m_pGiveUp->active() ? -step : step), 0.f, 1.f);
    if (alpha != whole->color.a)
        whole.set_alpha(alpha);
}

void DeathMatchSeat::SetDeathMatchRebuyInCheck(bool bCheck) {
    const Chair *chair = table()->seating.chair(serial);
    re_bought = chair && bCheck ? chair->id : "";
}

void DeathMatchSeat::WinUserEffect(bool on) { S_lbMoneyeff.set_active(on); }

void DeathMatchSeat::SetEnableGiveUp(int64_t money, bool lost) {
    m_lGiveUpTotalMoney = money;
    still(*m_pGiveUp.object());
    m_pGiveUp.set_alpha(1);
    m_pGiveUp.set_active(true);
    word.set_active(!lost);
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
