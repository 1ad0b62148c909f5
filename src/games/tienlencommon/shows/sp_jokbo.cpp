#include "games/tienlencommon/shows/sp_jokbo.hpp"
#include "games/tienlencommon/sounds.hpp"

using namespace tienlen_sounds;

COMPONENT(SPJokbo);

namespace {
constexpr double FLIGHT = .5;
constexpr Vec2 HOME{0, 140};                        // above the cards that it names
constexpr float MY_SCALE = .7f, THEIR_SCALE = .45f; // where it stays
constexpr const char *WORDS[] = {"word-straight-12", "word-straight-13", "word-four-twos", "word-pairs-5",
                                 "word-pairs-6"};

bool has_character(PATTERN pattern) { return pattern != PT_QUARD_NO2 && pattern != PT_DB_SERIES_6; }
Vec2 scale_at(int player) { return Vec2{1, 1} * (player == 0 ? MY_SCALE : THEIR_SCALE); }
} // namespace

void SPJokbo::Clear() {
    stop_all();
    stop_tweens(*body->object());
    body->show(false);
}

void SPJokbo::give_way() { Panel(object()).set_order(BELOW_OPEN_CARDS); }

bool SPJokbo::dress(PATTERN pattern) {
    if (pattern < PT_STRAIGHT12 || pattern > PT_DB_SERIES_6)
        return false;
    sprText.set_sprite(WORDS[pattern - PT_STRAIGHT12]);
    sprText.set_native_size();
    sprChar.set_active(has_character(pattern));
    sprBack.set_active(true);
    body->object()->position = HOME;
    body->object()->scale = {1, 1};
    body->show(true);
    return true;
}

void SPJokbo::show_at(PATTERN pattern, int player) {
    if (!dress(pattern))
        return;
    sprChar.set_active(false);
    sprBack.set_active(false);
    body->object()->position = cards->positions().of(player).banner;
    body->object()->scale = scale_at(player);
}

void SPJokbo::SetSPJokbo(PATTERN pattern, double startDelay, double shown, bool textMove, int player) {
    Clear();
    Panel(object()).set_order(std::nullopt);
    start(StartSPJokbo(pattern, startDelay, shown, textMove, player));
}

Routine SPJokbo::StartSPJokbo(PATTERN pattern, double startDelay, double shown, bool textMove, int player) {
    co_await seconds(startDelay);
    if (dress(pattern))
        EffPlay(has_character(pattern) ? GS_13STRAIGHT : GS_SPJOKBO);
    co_await seconds(shown);
    if (!textMove)
        co_return body->show(false);
    cards->HideListSPReg(player);
    sprChar.set_active(false);
    sprBack.set_active(false);
    move_to(*body->object(), cards->positions().of(player).banner, {.seconds = FLIGHT});
    scale_to(*body->object(), scale_at(player), {.seconds = FLIGHT});
}
