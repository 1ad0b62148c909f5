/*
 * Turns the pointer into moves with the bones of hand 0. While a play is allowed, a press takes
 * hold of a bone, enough travel makes it follow, and letting go either offers it to the round or
 * counts as a tap. A tap chooses a bone, which a later tap on the pad offers instead. The held,
 * chosen and let-go bones are the shared state, and BoneReSet must clear it before a new choice or
 * drop is recorded.
 */
#include "games/domino/bones/bone_touch.hpp"
#include "engine/scene/stage.hpp"
#include "games/domino/game_main.hpp"

COMPONENT(BoneTouch);

namespace {
constexpr double BETWEEN_PRESSES = .1;
constexpr float DRAG_STARTS = 6;
constexpr Vec2 ABOVE_THE_FINGER{0, 150};
constexpr float HELD_SCALE = 1.2f, HELD_ALPHA = .5f;
constexpr float LEAST_PULL = 40;  // of the finger: the top of a high bone reaches over the board
constexpr float RAISED_BY = .15f; // in scale
constexpr double RAISING = .09, GOING_BACK = .15;

// How eagerly a bone follows and grows, by the second: gently at first.
struct Eagerness {
    float follows, grows;
};
Eagerness eagerness(double seconds) {
    return seconds < .1    ? Eagerness{3, 1}
           : seconds < .15 ? Eagerness{10, 3}
           : seconds < .2  ? Eagerness{25, 5}
                           : Eagerness{40, 10};
}
} // namespace

void BoneTouch::created() { react(*m_ClickPad.object(), TouchEvent::tap, {this, &BoneTouch::OnPlayBoneClick}); }

void BoneTouch::started() { domino().my_move.when_changed({this, &BoneTouch::take_back_refused}); }

void BoneTouch::take_back_refused() {
    if (domino().may_play())
        BoneReSet();
}

void BoneTouch::MoveInfoReset() {
    for (Card_07 *bone : cards->hand(0)) {
        bone->mark_chosen(false);
        bone->object()->color.a = 1;
    }
    m_objMouseDownCard = obj_ChoiceCard = let_go = nullptr;
    DragTime.reset();
}

void BoneTouch::BoneReSet() {
    // Without this way out, update would restart the flights of the hand in each frame in which no
    // play is allowed.
    if (!m_objMouseDownCard && !obj_ChoiceCard && !let_go)
        return;
    MoveInfoReset();
    cards->BoneTransform(0, GOING_BACK);
}

void BoneTouch::update() {
    if (!domino().may_play()) {
        // While my_move waits, a bone that was let go stays where it was dropped; else the hand is
        // put back.
        if (!domino().my_move.waits())
            BoneReSet();
        return;
    }
    if (pointer().pressed && !m_objMouseDownCard && stage().now - last_release > BETWEEN_PRESSES)
        press();
    if (!m_objMouseDownCard)
        return;
    if (pointer().down)
        follow(*m_objMouseDownCard);
    else
        release(*m_objMouseDownCard);
}

void BoneTouch::press() {
    const Object *touched = pick(pointer().pressed_at);
    for (Card_07 *bone : cards->hand(0))
        if (bone->object() == touched)
            m_objMouseDownCard = bone;
    if (m_objMouseDownCard)
        domino().sound().EffPlay("e_RecBone1");
}

void BoneTouch::follow(Card_07 &bone) {
    // Asked only until the drag begins: afterwards the finger may come back to where it pressed
    // and the bone still follows.
    if (!DragTime && (pointer().at - pointer().pressed_at).length() < DRAG_STARTS)
        return;
    if (!DragTime) {
        bone.mark_chosen(false);
        bone.object()->bring_to_front();
        bone.object()->color.a = HELD_ALPHA;
    }
    const float delta = float(stage().delta);
    DragTime = DragTime.value_or(0) + delta;
    const auto [follows, grows] = eagerness(*DragTime);
    const Vec2 goal = pointer().in(*bone.object()->parent()) + ABOVE_THE_FINGER;
    // The share is capped so that a long frame ends at the goal and not beyond it: 40 a second
    // over .05 s would be 2.
    bone.put({lerp(bone.pose().at, goal, std::min(1.f, follows * delta)),
              std::min(HELD_SCALE, bone.pose().scale + grows * delta)});
}

// What is not dropped on the board counts as a tap.
void BoneTouch::release(Card_07 &bone) {
    const bool pulled = (pointer().at - pointer().pressed_at).length() >= LEAST_PULL;
    const bool on_board = pulled && pick(pointer().at, {}, bone.object()) == m_ClickPad.object();
    last_release = stage().now - stage().delta; // it came since the last frame
    if (!on_board)
        return OnCardOver(bone);
    if (!PlayBoneSend(bone, true))
        return BoneReSet();
    // BoneReSet clears let_go and sends the whole hand flying, so only afterwards is this bone
    // remembered, and put ends its flight where it was dropped.
    BoneReSet();
    let_go = &bone;
    bone.put({bone.pose().at, cards->slot(0, 0).scale});
}

// With a bone chosen already, a tap on any bone only takes that choice back.
void BoneTouch::OnCardOver(Card_07 &bone) {
    // Read first, because BoneReSet empties obj_ChoiceCard.
    const bool chooses = !obj_ChoiceCard;
    BoneReSet();
    if (!chooses)
        return;
    obj_ChoiceCard = &bone;
    bone.mark_chosen(true);
    bone.object()->bring_to_front();
    Card_07::Pose raised = cards->slot(0, std::ranges::find(cards->hand(0), &bone) - cards->hand(0).begin());
    raised.scale += RAISED_BY;
    // Growing by RAISED_BY pushes the upper and lower edges out by half of the added height; going
    // up by as much keeps the lower edge where it was.
    raised.at.y += RAISED_BY * CenterArray::BONE_SIZE.y / 2;
    bone.fly(raised, RAISING);
}

void BoneTouch::OnPlayBoneClick() {
    if (obj_ChoiceCard && domino().may_play())
        PlayBoneSend(*obj_ChoiceCard, false);
}

bool BoneTouch::PlayBoneSend(const Card_07 &bone, bool dragged) {
    const std::optional<int> place = domino().round.BoneFind(bone.bone(), board->in_line(pointer().at), dragged);
    if (place)
        domino().BoneReg(bone.bone(), *place);
    return place.has_value();
}
