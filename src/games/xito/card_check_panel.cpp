#include "games/xito/card_check_panel.hpp"
#include "engine/device/store.hpp"
#include "engine/motion/clip.hpp"
#include "games/xito/game_main.hpp"
#include "games/xito/sound.hpp"

COMPONENT(CardCheckPanel_04);

static constexpr double light_fade = .3, closing_delay = .5;

void CardCheckPanel_04::created() {
    CheckCardBack->pressed = {this, &CardCheckPanel_04::stop_shaking};
    CheckCardBack->uncovered = {this, &CardCheckPanel_04::CardMoveAniStart};
}

void CardCheckPanel_04::CheckCardOn(double time) {
    CheckPadOff();
    const Player_04 &me = *game_04().me();
    cardBoard.set_active(true);
    const Vec2 last_card = me.card(game_04().round.nMaxCard - 1).object()->canvas_position();
    // The card's place is known on the canvas, so it is turned into the board's own coordinates
    // first.
    CheckCardBack->lay(cardBoard->to_canvas().inverse()(last_card), me.hand().nMyJokbo > 0);
    CheckCardBack->set_movable(true);
    play_clip(*CheckCardBack->object(), "shake");
    sound_04().EffPlay(SOUNDIDX_04::NS_MOVE);
    under_auto = table()->bAuto;
    // With 5 s the cover lifts after 2.5 under automatic play or with the option ticked.
    after(this, under_auto || bAutoCheck.value() ? time / 2 : time, &CardCheckPanel_04::CardMoveAniStart);
}

void CardCheckPanel_04::CheckPadOff() {
    cancel_calls();
    stop_all();
    CheckCardBack->set_movable(false);
    cardBoard.set_active(false);
}

void CardCheckPanel_04::stop_auto_open() {
    // A cover laid under the player's own option keeps its timer; under_auto remembers how it was
    // laid, whatever the table says now.
    if (under_auto)
        cancel(this, &CardCheckPanel_04::CardMoveAniStart);
}

void CardCheckPanel_04::stop_shaking() { undo_clips(*CheckCardBack->object()); }

void CardCheckPanel_04::CardMoveAniStart() {
    // The push and the timer can both get here, and the second must not start another release.
    if (covers())
        start(Release());
}

Routine CardCheckPanel_04::Release() {
    stop_shaking();
    const double rise = CheckCardBack->fling();
    fade_to(*sprLightCover.object(), 0, {.seconds = light_fade, .delay = rise});
    // Listeners are told once the cover is flung, without waiting for its flight or the closing of
    // the board.
    revealed();
    co_await seconds(SqueezeCover::flight);
    sound_04().EffPlay(SOUNDIDX_04::NS_MOVE);
    co_await seconds(closing_delay);
    CheckPadOff();
}

void CardCheckPanel_04::AutoCheckBtn() { store().set("CardAutoCheck", int(bAutoCheck.value())); }
