#include "games/domino/shows/sun_choice.hpp"
#include "anim/curve.hpp"
#include "engine/motion/still.hpp"
#include "games/domino/bones/hand_layout.hpp"
#include "games/domino/game_main.hpp"

COMPONENT(OfferedBone);
COMPONENT(Panel_SunChoice_07);

using enum EM_TIME_07;

namespace {
constexpr float AT_A_SEAT = .65f;
constexpr float PICKED = .5f;
constexpr int BLINKS = 3;
constexpr double CLOSING = .5;
} // namespace

void Panel_SunChoice_07::created() {
    for (int i = 0; i < int(BONECOUNT); i++) {
        OfferedBone &choice = offered_bone.clone<OfferedBone>(*row.object(), std::to_string(i));
        react(*choice.bone->object(), TouchEvent::tap, {this, &Panel_SunChoice_07::OnCardSelect, i});
        m_sprChoiceCard.push_back(&choice);
    }
}

void Panel_SunChoice_07::settle() {
    const DominoRound &round = domino().round;
    const HandLayout layout = HandLayout::offered(int(round.offered));
    still(*object());
    window.set_active(round.choosing);
    window.set_alpha(1);
    m_sprChoiceText.set_active(!round.bMiddleJoin);
    for (OfferedBone *choice : m_sprChoiceCard)
        choice->object()->set_active(false);
    for (size_t i = 0; i < round.offered; i++) {
        OfferedBone &choice = *m_sprChoiceCard[i];
        choice.object()->set_active(true);
        choice.object()->position = layout.slot(int(i));
        choice.bone->reset();
        choice.bone->put({{}, layout.scale});
        choice.mine.set_active(false);
        choice.other.set_active(false);
    }
    show_picks();
}

void Panel_SunChoice_07::show_picks() {
    for (const DominoRound::Pick &pick : domino().round.picks) {
        OfferedBone &choice = *m_sprChoiceCard[pick.choice];
        choice.bone->set_shade(PICKED);
        (domino().seating.IsMySerial(pick.serial) ? choice.mine : choice.other).set_active(true);
    }
}

void Panel_SunChoice_07::EnableWindow(double fade_in) {
    settle();
    window.set_alpha(0);
    fade_to(*window.object(), 1, {.seconds = fade_in});
}

void Panel_SunChoice_07::OnCardSelect(int nBoneNum) {
    const GameMain_07 &game = domino();
    const auto forbids = [&](const DominoRound::Pick &pick) {
        return pick.choice == nBoneNum || game.seating.IsMySerial(pick.serial);
    };
    if (game.round.choosing && game.seating.sits() && !game.round.bMiddleJoin &&
        std::ranges::none_of(game.round.picks, forbids))
        domino().send_move(S_07_CHOICE_BONE{.nCHOICE = nBoneNum});
}

void Panel_SunChoice_07::reveal(int first_serial, const Times_07 &time) {
    stop_all();
    start(Reveal(first_serial, time));
}

Routine Panel_SunChoice_07::Reveal(int first_serial, Times_07 time) {
    const std::vector<DominoRound::Pick> picks = domino().round.picks;
    m_sprChoiceText.set_active(false);
    for (size_t i = 0; i < domino().round.offered; i++) {
        Card_07 &bone = *m_sprChoiceCard[i]->bone.get();
        const auto pick = std::ranges::find(picks, int(i), &DominoRound::Pick::choice);
        if (const Player_07 *picker = pick == picks.end() ? nullptr : domino().player(pick->serial)) {
            domino().sound().EffPlay("e_BoneMove");
            bone.fly({beside(*bone.object(), picker->marks->front()), AT_A_SEAT}, time[CHOICE_SUN_BONE_MOVE]);
        } else {
            fade_to(*bone.object(), 0, {.seconds = time[CHOICE_SUN_BONE_MOVE]});
        }
    }
    for (size_t i = 0; i < picks.size(); i++) {
        co_await seconds(time[i == 0 ? CHOICE_SUN_BONE_MOVE : CHOICE_SUN_OPEN_BONE]);
        OfferedBone &choice = *m_sprChoiceCard[picks[i].choice];
        choice.mine.set_active(false);
        choice.other.set_active(false);
        choice.bone->set_shade(1);
        choice.bone->show(picks[i].bone);
        domino().sound().EffPlay("e_Click");
    }
    for (const DominoRound::Pick &pick : picks)
        m_sprChoiceCard[pick.choice]->bone->mark_chosen(pick.serial == first_serial);
    if (Player *first = domino().seat(first_serial))
        first->blink_timer(time[CHOICE_SUN_SHOW_SUN], BLINKS);
    co_await seconds(time[CHOICE_SUN_SHOW_SUN]);
    co_await until_ended(fade_to(*window.object(), 0, {.seconds = CLOSING}));
    window.set_active(false);
}
