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

static constexpr double time_to_look = 5, opening_delay = .5, way = .5, auto_delay = 1;

// How a large card must lie to be in the place of one of mine.
static Pose on_table(const Player_03 &me, size_t order, const Card &large) {
    Pose pose = me.pose(order);
    pose.at = beside(*large.object(), me.object()->to_canvas()(pose.at));
    return pose;
}

static int my_card(size_t order) {
    const Hand_03 *hand = game_03().my_hand();
    if (!hand || hand->cards.empty())
        return Card::back;
    return order < hand->cards.size() ? hand->cards[order] : hand->third_card;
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

void CardCheckPanel_03::open_soon() {
    cancel(this, &CardCheckPanel_03::TwoOrderPanelOn);
    after(this, opening_delay, &CardCheckPanel_03::TwoOrderPanelOn, time_to_look);
}

void CardCheckPanel_03::TwoOrderPanelOn(double time) {
    if (game_03().round.mine.covered && !IsOpen())
        open(Round_03::hole_cards, time);
}

Vec2 CardCheckPanel_03::rest(size_t order) const {
    return {count == 2 ? 70 * float(order) - 35 : 55 * float(order) - 55, 0};
}

void CardCheckPanel_03::open(size_t cards_shown, double time) {
    Player_03 *me = game_03().me();
    if (!me || game_03().my_hand()->cards.empty())
        return;
    GameEndInit();
    count = cards_shown;
    sound_03().play("GS_CARDMOVE");
    cardBoard.set_active(true);
    CheckCardBackShade.set_alpha(0);
    fade_to(*CheckCardBackShade.object(), 1, {.seconds = way});
    CheckCardBack->lay(rest(count - 1), game_03().my_hand()->nMyJokbo > 0);
    CheckCardBack->object()->drawn = false;
    put_card_away(*cards[2].get());
    for (size_t i = 0; i < count; i++) {
        Card &card = *cards[i].get();
        lay_card(card, on_table(*me, i, card));
        glide_card(card, {rest(i)}, way);
        card.show(Card::back, false);
        if (i + 1 < count)
            card.CardOpen(my_card(i), .24, way / 2);
    }
    me->lay_cards();
    hide_finger();
    spr_AutoOpenMark->touch->enabled = true;
    checkGageBoard->run(time, {this, &CardCheckPanel_03::CheckGagePadOff});
    after(this, way, &CardCheckPanel_03::Idling);
}

void CardCheckPanel_03::show_faces() {
    const bool arrived = CheckCardBack->object()->drawn || CheckCardBack->flung();
    for (size_t i = 0; IsOpen() && i < (arrived ? count : count - 1); i++)
        cards[i]->show(my_card(i));
}

// The cards have arrived, and the cover takes the place of the last one's back.
void CardCheckPanel_03::Idling() {
    cards[count - 1]->show(my_card(count - 1));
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
    CheckCardBack->lay(rest(count - 1), false);
    CheckCardBack->object()->drawn = false;
    fade_to(*CheckCardBackShade.object(), 0, {.seconds = way / 2});
    sound_03().play("GS_CARDMOVE");
    after(this, way, &CardCheckPanel_03::CheckPadOff);
    const Player_03 *me = game_03().me();
    for (size_t i = 0; me && i < count; i++)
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

// ---- offered, but nothing calls them

void CardCheckPanel_03::ThreeOrderPanelOn(double time) { open(std::size(cards), time); }
