/*
 * Follows one press on my hand from frame to frame. update notices the press, lets OnCARDMOVE drag
 * a resting card, and at the release has OnCARDUP decide between tap, drop and swipe. The order of
 * cards and what is raised are changed in the round, after which hand_changed is called.
 */
#include "games/tienlencommon/cards/hand_touch.hpp"
#include "engine/scene/stage.hpp"
#include "games/tienlencommon/sounds.hpp"
#include "games/tienlencommon/tienlen_main.hpp"

using namespace tienlen_sounds;

COMPONENT(HandTouch);

namespace {
constexpr float dragSensitive = 25; // pixels
constexpr float SWIPE = 100;
constexpr Rect DRAG_AREA{-500, -450, 1150, 350};

bool far_apart(Vec2 a, Vec2 b) {
    return std::max(std::abs(a.x - b.x), std::abs(a.y - b.y)) * stage().pixels() > dragSensitive;
}
} // namespace

void HandTouch::update() {
    const Pointer &finger = pointer();
    if (!(bClick || finger.pressed || finger.second_pressed))
        return;
    // A pressed card that is no longer in my hand is given up here, before its index is used on
    // the row.
    if (!tienlen().may_touch() || (pressed && index_of_pressed() == cards->hand(0).size()))
        return drag_clear();
    if (finger.second_pressed && tienlen().round.in_play())
        tienlen().Sort();
    // Down, move and up are checked in this order, so a tap that begins and ends within one frame
    // still counts.
    if (finger.pressed)
        OnCARDDOWN();
    if (bClick && may_drag)
        OnCARDMOVE(finger.in(*object()));
    if (bClick && !finger.down)
        OnCARDUP(finger.in(*object()));
}

void HandTouch::drag_clear() {
    bClick = may_drag = _bDrag = false;
    pressed = nullptr;
}

void HandTouch::OnCARDDOWN() {
    if (_bDrag)
        tienlen().hand_changed();
    Object *touched = pick(pointer().pressed_at);
    pressed = touched ? touched->get<TableCard>() : nullptr;
    // A press is followed on the empty table or on a card of mine, not on other things. A raised
    // card cannot be dragged, which leaves its movement free for the swipe.
    bClick = !touched || (pressed && index_of_pressed() < cards->hand(0).size());
    may_drag = bClick && pressed && tienlen().round.in_play() && !tienlen().round.is_raised(pressed->value());
    _ptDown = object()->to_canvas().inverse()(pointer().pressed_at);
}

void HandTouch::OnCARDMOVE(Vec2 at) {
    if (!DRAG_AREA.contains(at))
        return tienlen().hand_changed();
    if (!_bDrag && !far_apart(at, _ptDown))
        return;
    // Runs once, when the finger has first gone far enough. The target stays at the card's old
    // place, from which the finger's way is added below.
    if (!std::exchange(_bDrag, true)) {
        pressed->set_Pos(pressed->target);
        pressed->object()->bring_to_front();
        pressed->object()->color.a = .8f;
        pressed->SetTintColor(Card::lifted);
    }
    pressed->object()->position = pressed->target.at + at - _ptDown;

    const CardRow &row = cards->hand(0);
    const size_t from = index_of_pressed(), to = drop_place();
    // From index 2 to 5 the card would follow card 5; from 2 to 1 it would follow card 0. For
    // place 0 the subtraction wraps to a huge number that no index equals, so nothing is tinted.
    const size_t neighbour = to > from ? to : to - 1; // the card that it would follow
    for (size_t i = 0; i < row.size(); i++)
        if (i != from)
            row[i]->SetTintColor(i == neighbour && to != from ? Card::earlier : Card::plain);
}

void HandTouch::OnCARDUP(Vec2 at) {
    TienLenMain &game = tienlen();
    const float rise = at.y - _ptDown.y;
    const bool swipes_up = pressed && rise > SWIPE && game.round.is_raised(pressed->value());
    if (!pressed) {
        if (rise < -SWIPE)
            game.HandCardReturn();
    } else if (swipes_up)
        game.OnRegCard();
    else if (_bDrag || !far_apart(at, _ptDown)) {
        if (_bDrag)
            game.round.move_card(game.seating.nMySerial, index_of_pressed(), drop_place());
        else
            game.round.toggle(game.seating.nMySerial, pressed->value());
        EffPlay(GS_CARDMOVE);
        game.hand_changed();
    }
    drag_clear();
}

// Gives the size of the row if the card is not in it, which the callers test for.
size_t HandTouch::index_of_pressed() const {
    const CardRow &row = cards->hand(0);
    return std::ranges::find(row, pressed.get()) - row.begin();
}

size_t HandTouch::drop_place() const {
    return std::ranges::count_if(cards->hand(0), [this](const TableCard *card) {
        return pressed != card && card->target.at.x < pressed->object()->position.x;
    });
}
