#include "games/holdem/card_check_panel.hpp"
#include "anim/curve.hpp"
#include "core/config.hpp"
#include "engine/device/store.hpp"
#include "engine/motion/clip.hpp"
#include "engine/motion/still.hpp"
#include "games/holdem/game_main.hpp"
#include "games/holdem/sound.hpp"
#include "games/pokercommon/dealing.hpp"

COMPONENT(CardCheckPanel_03);

static constexpr double time_to_look = 5, way = .5, auto_delay = 1;
static constexpr Vec2 rests[] = {{-35, 0}, {35, 0}};

// How a large card must lie to be in the place of one of mine.
static CardPose on_table(const Player_03 &me, size_t order, const Card &large) {
    CardPose pose = me.pose(order);
    pose.place = beside(*large.object(), me.object()->to_canvas()(pose.place));
    return pose;
}

void CardCheckPanel_03::started() {
    set_auto_check(Config::getInt(CONFIGIDX::GAME_AUTO) != 0);
    CheckCardBack->pressed = {this, &CardCheckPanel_03::hide_finger};
    CheckCardBack->uncovered = {this, &CardCheckPanel_03::CardMoveAniStart};
    GameEndInit();
}

void CardCheckPanel_03::set_auto_check(bool on) {
    bAutoCheck = on;
    spr_AutoOpenMark.set_value(on, false);
}

void CardCheckPanel_03::open_in(double seconds) {
    GameEndInit();
    after(this, seconds, &CardCheckPanel_03::TwoOrderPanelOn, time_to_look);
}

void CardCheckPanel_03::TwoOrderPanelOn(double time) {
    Player_03 *me = game_03().me();
    const Hand_03 *hand = game_03().my_hand();
    if (!hand || hand->cards.size() < std::size(cards))
        return;
    sound_03().play("GS_CARDMOVE");
    cardBoard.set_active(true);
    CheckCardBackShade.set_alpha(0);
    fade_to(*CheckCardBackShade.object(), 1, {.seconds = way});
    CheckCardBack->lay(rests[1], hand->nMyJokbo > 0);
    CheckCardBack->object()->drawn = false;
    for (size_t i = 0; i < std::size(cards); i++) {
        lay_card(*cards[i].get(), on_table(*me, i, *cards[i].get()));
        cards[i]->show(Card::back, false);
        glide_card(*cards[i].get(), {rests[i]}, way);
    }
    cards[0]->CardOpen(hand->cards[0], .24, way / 2);
    me->lay_cards();
    hide_finger();
    spr_AutoOpenMark->touch->enabled = true;
    checkGageBoard->run(time, {this, &CardCheckPanel_03::CheckGagePadOff});
    after(this, way, &CardCheckPanel_03::Idling);
}

// The cards have arrived, and the cover takes the place of the second one's back.
void CardCheckPanel_03::Idling() {
    if (const Hand_03 *hand = game_03().my_hand(); hand && hand->cards.size() > 1)
        cards[1]->show(hand->cards[1]);
    CheckCardBack->object()->drawn = true;
    if (CheckCardBack->flung())
        return;
    if (bAutoCheck) {
        after(this, auto_delay, &CardCheckPanel_03::CardMoveAniStart);
        return;
    }
    CheckCardBack->set_movable(true);
    sprFinger.set_active(true);
    play_clip(*sprFinger.object(), "hint", {.done = {this, &CardCheckPanel_03::hide_finger}});
}

void CardCheckPanel_03::hide_finger() { sprFinger.set_active(false); }

void CardCheckPanel_03::AutoCheckBtn() {
    bAutoCheck = spr_AutoOpenMark.value();
    Config::setInt(CONFIGIDX::GAME_AUTO, bAutoCheck);
    store().set("CardAutoCheck", int(bAutoCheck));
    spr_AutoOpenMark->touch->enabled = false;
    after(this, auto_delay, &CardCheckPanel_03::CardMoveAniStart);
}

void CardCheckPanel_03::CheckGagePadOff() {
    cancel(this, &CardCheckPanel_03::TwoOrderPanelOn);
    checkGageBoard->hide();
    CardMoveAniStart();
}

void CardCheckPanel_03::CardMoveAniStart() {
    if (!IsOpen() || CheckCardBack->flung())
        return;
    hide_finger();
    CheckCardBack->fling();
    game_03().have_looked();
    after(this, SqueezeCover::flight, &CardCheckPanel_03::CardMoveEnd);
}

void CardCheckPanel_03::CardMoveEnd() {
    checkGageBoard->hide();
    CheckCardBack->lay(rests[1], false);
    CheckCardBack->object()->drawn = false;
    fade_to(*CheckCardBackShade.object(), 0, {.seconds = way / 2});
    sound_03().play("GS_CARDMOVE");
    after(this, way, &CardCheckPanel_03::CheckPadOff);
    const Player_03 *me = game_03().me();
    for (size_t i = 0; me && i < std::size(cards); i++)
        glide_card(*cards[i].get(), on_table(*me, i, *cards[i].get()), way);
}

void CardCheckPanel_03::CheckPadOff() {
    GameEndInit();
    if (Player_03 *me = game_03().me()) {
        me->lay_cards();
        me->SetJokboLabel();
    }
}

void CardCheckPanel_03::GameEndInit() {
    cancel_calls();
    still(*cardBoard.object());
    checkGageBoard->hide();
    cardBoard.set_active(false);
}
