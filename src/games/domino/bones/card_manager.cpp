/*
 * Keeps the rows of bones in step with hands that the round has already changed. Bones are
 * recycled: fill moves them between a row and the pool, and show_hand gives them faces and sends
 * them to slots that depend on the size of the hand. The deal and the drawing are routines that
 * play the change over time. Either can be cut short, because settle and end_draw build the final
 * state from the round and not from how far the show has come.
 */
#include "games/domino/bones/card_manager.hpp"
#include "anim/curve.hpp"
#include "engine/motion/clip.hpp"
#include "engine/motion/still.hpp"
#include "games/domino/bones/hand_layout.hpp"
#include "games/domino/game_main.hpp"

COMPONENT(CardManager_07);

using enum EM_TIME_07;

namespace {
constexpr Vec2 RACK_MARGIN{21, 34}; // around the middles of its bones
constexpr Vec2 BOX_STEP{56, -10};
constexpr int BOX_ROW = 7;
constexpr float BOX_SCALE = .5f;
constexpr double LIGHT_SHARE = .6; // of the cover's time; then the deal begins
constexpr double DISCARD_STEP = .1;

HandLayout layout_of(int place, size_t count) {
    return place == 0 ? HandLayout::mine(int(count)) : HandLayout::others(int(count));
}

Vec2 box_slot(int number) {
    // Columns run from -3 to 3 and rows from -1.5 to 1.5. Number 9 is in column -1 and row -.5, so
    // at {-56, 5}; from 28 on the places repeat.
    return BOX_STEP * Vec2{float(number % BOX_ROW - BOX_ROW / 2), float(number / BOX_ROW % 4) - 1.5f};
}
} // namespace

// ---- the pool

void CardManager_07::created() {
    for (size_t i = 0; i < BONECOUNT; i++)
        spare.push_back(&card.clone<Card_07>(*parentObj.object(), "bone"));
}

Card_07 &CardManager_07::take(Object &parent) {
    // The pool may run dry; a bone cloned here joins it later, when fill takes it out of its row.
    if (spare.empty())
        return card.clone<Card_07>(parent, "bone");
    Card_07 &bone = *spare.back();
    spare.pop_back();
    bone.object()->move_to(parent, false);
    return bone;
}

void CardManager_07::fill(BoneRow &row, size_t wanted, Object &parent) {
    // Surplus bones leave from the back, so those that stay keep their numbers. Each is reset on
    // the way, and take can hand it out without old marks or flights.
    for (; row.size() > wanted; row.pop_back()) {
        row.back()->reset();
        row.back()->object()->move_to(*parentObj.object(), false);
        spare.push_back(row.back());
    }
    while (row.size() < wanted)
        row.push_back(&take(parent));
}

Card_07 &CardManager_07::give_up(int place, size_t number) {
    BoneRow &row = rows[place];
    if (number >= row.size()) {
        // The hand shows fewer bones than asked for, so a substitute starts from its first slot.
        // Either way the bone returned is in no row and not in the pool: it is now the caller's to
        // keep track of.
        Card_07 &bone = take(*holders[place].bones.object());
        bone.put(slot(place, 0));
        return bone;
    }
    Card_07 &bone = *row[number];
    row.erase(row.begin() + number);
    return bone;
}

void CardManager_07::recolour() {
    domino().object()->each_below([](Object &below) {
        if (Card_07 *bone = below.get<Card_07>())
            bone->CardSpriteOpen();
    });
}

// ---- the hands

void CardManager_07::settle(bool mine) {
    // Stopped before the rows are refilled: BoneDivide and Discard hold on to a bone across their
    // waits, and fill may give that bone to the pool.
    stop_all();
    still(*m_pDominoBox.object());
    m_pDominoBox.set_active(false);
    fill(left_over, 0, *box_bones.object());
    for (int place = mine ? 0 : 1; place < PLACES; place++) {
        for (Card_07 *bone : rows[place])
            bone->reset();
        show_hand(place, domino().hand_at(place).bones.size(), 0);
    }
}

// The first so many bones of a hand. Those that it did not show yet come from the boneyard, where the rest still is.
void CardManager_07::show_hand(int place, size_t count, double seconds) {
    const DominoRound::Hand &known = domino().hand_at(place);
    BoneRow &row = rows[place];
    // Taken before fill, since it tells the newcomers, which start at the boneyard, from the bones
    // that are already in place.
    const size_t before = row.size();
    fill(row, count, *holders[place].bones.object());
    for (size_t i = 0; i < count; i++) {
        row[i]->show(known.face_up ? known.bones[i] : Bone{});
        if (i >= before)
            row[i]->put({beside(*row[i]->object(), m_pDominoCount->canvas_position()), BOX_SCALE});
    }
    BoneTransform(place, seconds);
    // Only after the loop, as the light is decided by the faces that the bones show by now.
    RegisterBoneFind();
    // The round has finished the draw already, so bones not shown yet are counted back in: with 10
    // left there, and 8 of 10 shown in the hand, the label says 12.
    BoneCountSet(domino().round.m_nDrawBoneCount + int(known.bones.size() - count));
}

Card_07::Pose CardManager_07::slot(int place, size_t number) const {
    const HandLayout layout = layout_of(place, rows[place].size());
    const bool above_its_photo = place % 2 == 1;
    // Rows are laid downwards from slot 0. Lifting them by all rows but one keeps the lowest where
    // a single row would be: 9 bones at an odd place make two rows and rise by 55.
    const float rise = above_its_photo ? layout.step.y * float(layout.rows() - 1) : 0;
    return {layout.slot(int(number)) + Vec2{0, rise}, layout.scale};
}

void CardManager_07::BoneTransform(int place, double seconds) {
    for (size_t i = 0; i < rows[place].size(); i++) {
        rows[place][i]->object()->name = std::to_string(i);
        rows[place][i]->fly(slot(place, i), seconds);
    }
    show_rack(place);
}

void CardManager_07::show_rack(int place) {
    const Widget &rack = holders[place].rack;
    if (!rack)
        return;
    const HandLayout layout = layout_of(place, rows[place].size());
    // From the middle of the first slot to that of the last in a full block. For 9 bones in rows
    // of 7 it is {180, 55}, and with the margins the rack measures {222, 123}.
    const Vec2 spread = layout.step * Vec2{float(layout.per_row - 1), float(layout.rows() - 1)};
    rack.set_active(!rows[place].empty());
    holders[place].empty_slots.set_active(layout.rows() == 1);
    rack->size = spread + RACK_MARGIN * 2;
    rack->position = slot(place, 0).at + spread * Vec2{.5f, -.5f};
}

void CardManager_07::RegisterBoneFind() {
    const DominoRound &round = domino().round;
    for (Card_07 *bone : rows[0])
        bone->RegisterBoneMark(round.m_bMyTurn && round.playable(bone->bone()));
}

void CardManager_07::BoneCountSet(int bones) { count.set_text(std::to_string(bones)); }

// ---- the deal

void CardManager_07::BoneBoxOpen(int first_place) { dealing = start(Deal(first_place)); }

void CardManager_07::end_deal() {
    if (dealing.running())
        settle();
}

// All bones lie in the box, face down, in the order in which they leave it.
void CardManager_07::DominoBoneCreate(int first_place) {
    int number = 0;
    // The number runs on from row to row, so the order of the calls below is the order in the box.
    const auto box = [&](const BoneRow &row) {
        for (Card_07 *bone : row) {
            bone->reset();
            bone->put({beside(*bone->object(), box_bones->to_canvas()(box_slot(number++))), BOX_SCALE});
            // After reset, which makes the bone opaque; Deal shows them all once the box has faded
            // in.
            bone->object()->color.a = 0;
        }
    };
    for (int i = 0; i < PLACES; i++)
        box(rows[(first_place + i) % PLACES]);
    // The sizes are unsigned: without the min, hands with more than BONECOUNT bones would wrap
    // round to a huge count.
    fill(left_over, BONECOUNT - std::min<size_t>(number, BONECOUNT), *box_bones.object());
    box(left_over);
    BoneCountSet(0);
}

Routine CardManager_07::Deal(int first_place) {
    const Times_07 time = domino().DicAnitime;
    DominoBoneCreate(first_place);
    m_pDominoBox.set_active(true);
    m_pDominoBox.set_alpha(0);
    co_await until_ended(fade_to(*m_pDominoBox.object(), 1, {.seconds = time[SHOW_BONE_BOX]}));
    for (const BoneRow &row : {rows[0], rows[1], rows[2], rows[3], left_over})
        for (Card_07 *bone : row)
            bone->object()->color.a = 1;
    co_await seconds(time[BONE_BOX_OPEN_DELAY]);

    domino().sound().EffPlay("e_BoxOpen");
    play_within(*m_pDominoBox.object(), "open", time[BONE_BOX_OPEN]);
    co_await seconds(time[BONE_BOX_OPEN] * LIGHT_SHARE);

    int dealt = 0;
    double last = 0; // when the last bone leaves
    for (int i = 0; i < PLACES; i++)
        for (size_t place = (first_place + i) % PLACES, number = 0; number < rows[place].size(); number++) {
            // All routines start now and each waits for its own turn: with a delay of .1 s the
            // third bone leaves at .2 s.
            last = dealt++ * time[DIVIDE_BONE_MOVE_DELAY];
            start(BoneDivide(int(place), number, last));
        }
    for (size_t number = 0; number < left_over.size(); number++) {
        // With a boneyard they follow one by one: after 14 dealt bones, number 3 waits 1.4 + .3 =
        // 1.7 s. Without one they all fade together, one flight's time after 1.4 s.
        const double wait =
            dealt * DISCARD_STEP + (m_pDominoCount->active() ? number * DISCARD_STEP : time[DIVIDE_BONE_MOVE]);
        // The last bone dealt may leave later than the discards if its delay is longer than
        // DISCARD_STEP.
        last = std::max(last, wait);
        start(Discard(number, wait));
    }
    co_await seconds(last);
    fade_to(*m_pDominoBox.object(), 0, {.seconds = time[SHOW_BONE_BOX]});
    co_await seconds(std::max(time[SHOW_BONE_BOX], time[DIVIDE_BONE_MOVE]));
    settle(); // the bones that have faded go back to the pool
}

Routine CardManager_07::BoneDivide(int place, size_t number, double wait) {
    const double flight = domino().DicAnitime[DIVIDE_BONE_MOVE];
    const DominoRound::Hand &known = domino().hand_at(place);
    // Looked up before the wait but shown only on landing, so the bone flies face down.
    const Bone face = known.face_up ? known.bones[number] : Bone{};
    Card_07 &bone = *rows[place][number];
    co_await seconds(wait);
    domino().sound().EffPlay("e_BoneMove");
    bone.set_on_top(true);
    // It leaves the box at full size and shrinks to the scale of its slot on the way.
    bone.put({bone.pose().at, 1});
    bone.fly(slot(place, number), flight);
    co_await seconds(flight);
    bone.set_on_top(false);
    bone.show(face);
}

// To the boneyard, if the room has one; else it fades where it lies.
Routine CardManager_07::Discard(size_t number, double wait) {
    const double flight = domino().DicAnitime[DIVIDE_BONE_MOVE];
    Card_07 &bone = *left_over[number];
    co_await seconds(wait);
    domino().sound().EffPlay("e_BoneMove");
    if (m_pDominoCount->active())
        bone.fly({beside(*bone.object(), m_pDominoCount->canvas_position()), BOX_SCALE}, flight);
    co_await until_ended(fade_to(*bone.object(), 0, {.seconds = flight, .ease = Ease::in_cubic}));
    // The label climbs from the 0 set in DominoBoneCreate as the bones arrive.
    BoneCountSet(int(number) + 1);
}

// ---- drawing

void CardManager_07::DrawBone(int place) {
    drawer = place;
    drawing = start(Draw());
}

void CardManager_07::end_draw() {
    if (!drawing.running())
        return;
    drawing.stop();
    // Shows at once all that Draw had still to bring, for the place that DrawBone noted.
    show_hand(drawer, domino().hand_at(drawer).bones.size(), 0);
}

Routine CardManager_07::Draw() {
    const Times_07 time = domino().DicAnitime;
    // Both sizes are read anew in each pass, so bones that the round adds meanwhile are drawn as
    // well.
    while (rows[drawer].size() < domino().hand_at(drawer).bones.size()) {
        show_hand(drawer, rows[drawer].size() + 1, time[RECV_BONE_MOVE]);
        domino().sound().EffPlay("e_BoneMove");
        co_await seconds(time[RECV_BONE_MOVE_DELAY]);
    }
}
