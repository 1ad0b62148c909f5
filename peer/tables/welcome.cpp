/*
 * Gets a newcomer into play quickly by holding back rounds, inviting an opponent and speeding up
 * rounds without a player. switch_on() starts a look that books itself again every .2 seconds.
 */
#include "peer/tables/welcome.hpp"

namespace peer {
namespace {

constexpr double time_to_choose = 20, time_alone = 3, between_looks = .2; // seconds
constexpr double hurried_pace = .02;

const Extras<Welcome> welcome;

bool has_a_player(const std::vector<Seat *> &seats) { return std::ranges::any_of(seats, &Seat::player); }

} // namespace

void Welcome::switch_on() {
    on = true;
    look_after_players();
}

void Welcome::greet(Seat &) {
    greeted = table.lobby.now;
    dealt = false;
}

// The usual pace returns first, so a hurried round never speeds up the next.
void Welcome::before_round(Then go_on) {
    if (usual_pace)
        table.pace = *std::exchange(usual_pace, {});
    if (on && since_greeting() < time_to_choose && !has_a_player(table.seated()))
        table.after_exactly(between_looks, [=, this] { before_round(go_on); });
    else
        go_on();
}

void Welcome::look_after_players() {
    const auto seated = table.seated();
    dealt = dealt || has_a_player(table.playing());
    if (seated.size() == 1 && seated[0]->present() && since_greeting() > time_alone)
        table.invite();
    // An unset usual_pace means not hurried yet; without that check the next look would save the
    // hurried pace as the usual one.
    if (!usual_pace && table.in_round() && has_a_player(seated) && !has_a_player(table.playing()))
        usual_pace = std::exchange(table.pace, hurried_pace);
    table.after_exactly(between_looks, [this] { look_after_players(); });
}

} // namespace peer
