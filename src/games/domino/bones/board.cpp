/*
 * Draws the round's line of bones, its open ends and hearts, the flight of a new bone and the sign
 * of a penalty. Places, angles and zoom are read from the round's line, and bones mirrors it index
 * by index, so the round must have the new bone before BoneAnimation is called. BoneStick then
 * plays the landing over time, while settle stops it and puts everything where the round says.
 * land_at_once goes the same short way but lets the impact be heard first.
 */
#include "games/domino/bones/board.hpp"
#include "engine/motion/clip.hpp"
#include "engine/motion/still.hpp"
#include "games/domino/game_main.hpp"

COMPONENT(BoneCenterArray_07);

using enum EM_TIME_07;

namespace {
constexpr Vec2 LIFT{0, 340};
constexpr float LIFTED_SCALE = 1.7f;
constexpr double CLOSING_UP = .3; // of a hand, and of the line to the middle
constexpr float DIMMED = .4f;
constexpr int UP_HALF = int(_emBONESEQ_07::_BS_FIRST), DOWN_HALF = int(_emBONESEQ_07::_BS_SECOND);

// Starts slowly and ends fast: after half the time a bone has gone .125 of its way.
float slam(float share) { return share * share * share; }
float heave(float share) { return .4f * share + .3f * std::min(2 * share, 1.f) + .3f * std::min(3 * share, 1.f); }

const CenterArray &line() { return domino().round.line; }

bool is_open(const CenterArray::Laid &one, int seq) {
    return std::ranges::any_of(domino().round.BoneRegPlaces, [&](const st07_REGPLACE &place) {
        // A place names one half, but both halves of a double have the same pips, so either counts
        // as open.
        return place.nBONEIDX == one.bone.index && (place.nBONESEQ == seq || one.bone.is_double());
    });
}
} // namespace

void BoneCenterArray_07::created() { laid->panel->touched = false; } // taps go through to the pad

Card_07::Pose BoneCenterArray_07::pose_of(size_t number) const {
    const CenterArray::Laid &one = line().bones()[number];
    return {one.at, CenterArray::SCALE, float(one.angle)};
}

Vec2 BoneCenterArray_07::last_joint() const {
    return m_pBonePlayLength->to_canvas()(line().empty() ? Vec2{} : line().joint(int(line().bones().size()) - 1));
}

void BoneCenterArray_07::settle() {
    landing.stop();
    stop_tweens(*m_pBonePlayLength.object());
    // The row must be as long as the line before the loop, which uses one index for both.
    cards->fill(bones, line().bones().size(), *laid.object());
    for (size_t i = 0; i < bones.size(); i++) {
        bones[i]->reset();
        bones[i]->show(line().bones()[i].bone);
        bones[i]->put(pose_of(i));
    }
    m_pBonePlayLength->position = line().offset();
    m_pBonePlayLength->scale = Vec2{1, 1} * line().zoom();
    m_BoneEffect.set_active(false);
    m_MissionBoneEff.set_active(false);
    show_ends();
    BoneMissionHeart();
}

void BoneCenterArray_07::dim(bool on) {
    for (Card_07 *bone : bones)
        bone->set_shade(on ? DIMMED : 1);
}

// Also takes the marks away: when it is not my turn, each bone is told that neither half is open.
void BoneCenterArray_07::show_ends() {
    const bool mine = domino().round.m_bMyTurn;
    m_FirstClickBone.set_active(mine && line().empty());
    for (size_t i = 0; i < bones.size(); i++) {
        const CenterArray::Laid &one = line().bones()[i];
        bones[i]->mark_open(mine && is_open(one, UP_HALF), mine && is_open(one, DOWN_HALF));
    }
}

void BoneCenterArray_07::BoneMissionHeart() {
    const DominoRound &round = domino().round;
    size_t used = 0;
    MissionBoneEffDis();
    // One heart goes to each open place whose value equals DiceNumber, until the hearts run out.
    // They are placed in the line's own coordinates and so follow its shifts and zoom.
    for (const st07_REGPLACE &place : round.BoneRegPlaces)
        if (round.open_value(place) == round.DiceNumber && used < m_MissionBoneRoop.size()) {
            const Widget &heart = m_MissionBoneRoop[used++];
            heart->position = line().beyond(line().find(place.nBONEIDX), place.nBONESEQ);
            heart.set_active(true);
        }
}

void BoneCenterArray_07::MissionBoneEffDis() {
    for (const Widget &heart : m_MissionBoneRoop)
        heart.set_active(false);
}

// ---- a bone lands

void BoneCenterArray_07::BoneAnimation(Card_07 &bone, int from_place, bool lift, bool hits_mission) {
    bone.reset();
    bone.object()->move_to(*laid.object());
    bone.object()->name = "bone";
    bone.show(line().bones().back().bone);
    bones.push_back(&bone);
    // Has to come after the push, so that the new bone's halves are marked as well, even while it
    // is in flight.
    show_ends();
    landing_from = from_place;
    landing = start(BoneStick(lift, hits_mission));
}

void BoneCenterArray_07::land_at_once() {
    // After its impact BoneStick runs to the end without another wait, so a landing that still
    // runs has not been heard yet and cannot sound twice.
    if (!landing.running() || line().empty())
        return;
    impact();
    // The time of 0 closes the hand up at once, where a played landing takes CLOSING_UP.
    cards->BoneTransform(landing_from, 0);
    settle();
}

Routine BoneCenterArray_07::BoneStick(bool lift, bool hits_mission) {
    const Times_07 time = domino().DicAnitime;
    const size_t number = bones.size() - 1;
    Card_07 &bone = *bones.back();
    if (lift) {
        bone.fly({bone.pose().at + LIFT, LIFTED_SCALE}, time[REG_BONE_RAISE_TIME], heave);
        co_await seconds(time[REG_BONE_RAISE_TIME]);
    }
    cards->BoneTransform(landing_from, CLOSING_UP);
    bone.fly(pose_of(number), time[REG_BONE_MOVE_TIME], slam);
    // The new bone can change the pose of the one it joins, so that one turns during the same time
    // and both arrive together.
    if (const int inner = line().bones()[number].inner; inner != CenterArray::NONE) // it may stand up as a corner
        bones[inner]->fly(pose_of(inner), time[REG_BONE_MOVE_TIME]);
    co_await seconds(time[REG_BONE_MOVE_TIME]);

    impact();
    // The first bone touches no other, so there is no joint to light up.
    if (number > 0)
        BoneEfect(hits_mission);
    BoneMissionHeart();
    // A shift or zoom left from the bone before would pull against the new one.
    stop_tweens(*m_pBonePlayLength.object());
    move_to(*m_pBonePlayLength.object(), line().offset(), {.seconds = CLOSING_UP});
    scale_to(*m_pBonePlayLength.object(), Vec2{1, 1} * line().zoom(), {.seconds = CLOSING_UP});
}

void BoneCenterArray_07::BoneEfect(bool hits_mission) {
    const int number = int(bones.size()) - 1;
    m_BoneEffect->position = m_MissionBoneEff->position = line().joint(number);
    m_BoneEffect->angle = line().joined_upright(number) ? 90 : 0;
    m_BoneEffect.set_active(true);
    m_MissionBoneEff.set_active(hits_mission);
    if (hits_mission)
        domino().sound().EffPlay("e_HeartCreat");
}

void BoneCenterArray_07::impact() {
    domino().sound().EffPlay("e_RegBone");
    // An empty hand means that this was the player's last bone. The hand must have lost it before
    // the landing for the shake and the flash to come.
    if (!domino().hand_at(landing_from).bones.empty())
        return;
    play_clip(*Camera.object(), "EarthQuake");
    replay(m_WhiteBG);
    // A hand that runs empty with the very first bone on the board shakes the table without this
    // sound.
    if (bones.size() > 1)
        domino().sound().EffPlay("e_ResultPenalty");
}

// ---- the sign of a penalty

void BoneCenterArray_07::show_penalty(int bone_index, int multiplier) {
    const int number = line().find(bone_index);
    if (number == CenterArray::NONE)
        return;
    const CenterArray::Laid &one = line().bones()[number];
    // If one half is open, the sign goes there. If both are, the half with the multiplier's pips
    // wins: on a bone 6 over 4, a 4 picks the lower half and a 6 the upper. When neither matches,
    // it is the upper.
    const bool up_half =
        is_open(one, UP_HALF) && (!is_open(one, DOWN_HALF) || one.bone.up == multiplier || one.bone.down != multiplier);
    m_sprPanaltyMultPos->position = line().room_beside(number, up_half ? UP_HALF : DOWN_HALF, sign->size);
    m_sprPanaltyMult.set_text("x" + std::to_string(multiplier));
    penalty = start(PanaltyEffect());
}

void BoneCenterArray_07::hide_penalty() {
    // The routine goes first, or its clip and sound would still come after the sign has gone.
    penalty.stop();
    still(*m_sprPanaltyMultPos.object());
    m_sprPanaltyMultPos.set_active(false);
}

Routine BoneCenterArray_07::PanaltyEffect() {
    const Times_07 time = domino().DicAnitime;
    // The last run faded the sign to 0, and without this it would stay invisible.
    m_sprPanaltyMultPos.set_alpha(1);
    m_sprPanaltyMultPos.set_active(true);
    co_await seconds(time[PANALTYSHOWTIME]);
    play_clip(*m_sprPanaltyMultPos.object(), "PanaltyEffect");
    domino().sound().EffPlay("e_PanaltyPang");
    // With a show time of 1 s and a fade time of .5 s, the clip starts at 1 s, the fade at 2.5 s,
    // and the sign is gone at 3 s.
    co_await seconds(time[PANALTYSHOWTIME] + time[PANALTYFADETIME]);
    co_await until_ended(fade_to(*m_sprPanaltyMultPos.object(), 0, {.seconds = time[PANALTYFADETIME]}));
    m_sprPanaltyMultPos.set_active(false);
}
