/*
 * Stages the show for a winning hand from three of a kind up, and puts the list of hands back when
 * it is over. EnableCeremony first clears the last show, then sets the word and banner, lets the
 * cards swing in and opens the window. Word and cards move through records in the shared tick
 * manager, while the title's drop is a tween and the window's opening a clip. Reset therefore has
 * to end both kinds.
 */
#include "games/xito/shows/ceremony.hpp"
#include "engine/motion/clip.hpp"
#include "engine/motion/still.hpp"
#include "games/xito/sound.hpp"

COMPONENT(CeremonyMgr_04);

using enum GRADE_POINT_04;

static constexpr float card_step = 36, pad_margin = 90, banner_ends = 210;
static constexpr float card_delay = .2f;
static constexpr int card_ticks = 20, title_ticks = 10;
static constexpr Vec2 cards_from{220, -60}, title_from{0, 410};

static bool is_straight_flush(int jokbo) { return jokbo == int(_NORMAL_SF) || jokbo == int(_ROYAL_SF); }

std::string_view hand_word(int jokbo) {
    if (jokbo == int(_ONEPAIR))
        return "word-one-pair";
    return jokbo == int(_TRIPLE) ? "word-triple" : WinJokboLabelName(hand_index(jokbo));
}

void CeremonyMgr_04::Reset() {
    still(*window.object());
    window.set_active(false);
    list_of_hands.set_active(true);
    ticks->UTIL_Remove(*uJTitle.object());
    // A scale track that is cut short would leave the word too large, and the next track would
    // take that for its natural size.
    uJTitle->scale = {1, 1};
    for (const Sprite &card : uSprCard) {
        ticks->UTIL_Remove(*card.object());
        card.set_drawn(false);
    }
}

void CeremonyMgr_04::EnableCeremony(Cards cFrame, int jokbo) {
    // Comes before the test, so that a small hand also takes the last show away.
    Reset();
    if (jokbo < int(_TRIPLE))
        return;
    sound_04().celebrate(jokbo);
    window.set_active(true);
    list_of_hands.set_active(false);
    // The cards that make the hand must come first in cFrame: three of a kind shows the first
    // three, four of a kind the first four.
    swing_in(cFrame.first(std::min(cFrame.size(), SetJokboTitleAndHitCards(jokbo))));
    title->position = title_from;
    move_to(*title.object(), {}, {.seconds = .5, .ease = Ease::linear});
    uSprBg->scale = Vec2{1, 1} * (is_straight_flush(jokbo) ? 1.5f : 1.f);
    if (is_straight_flush(jokbo))
        uSprBgBest.play();
    play_clip(*window.object(), "open");
}

size_t CeremonyMgr_04::SetJokboTitleAndHitCards(int jokbo) {
    uJTitle.set_sprite(hand_word(jokbo));
    uJTitle.set_native_size();
    ticks->UTIL_Scale(*uJTitle.object(), title_ticks, 2);
    uSprBestAni.set_active(jokbo >= int(_FULLHOUSE));
    uSprBestAni.set_sprite(is_straight_flush(jokbo) ? "banner-plum" : "banner-jade");
    // Needs the native size of the new word, so it follows set_native_size.
    uSprBestAni->size.x = uJTitle->size.x + banner_ends;
    return jokbo == int(_TRIPLE) ? 3 : jokbo == int(_POKER) ? 4 : 5;
}

void CeremonyMgr_04::swing_in(Cards cards) {
    uSprPad->size.x = card_step * float(cards.size()) + pad_margin;
    uSprPad.set_active(!cards.empty());
    for (size_t i = 0; i < cards.size(); i++) {
        const Sprite &card = uSprCard[i];
        card.set_sprite((cards[i] == hidden_card ? "card-" : "card-tight-") + std::to_string(cards[i]));
        // Place and angle are set before the tracks, which end at the object's own values. Five
        // cards stand at -72, -36, 0, 36 and 72.
        card->position = {(float(i) - float(cards.size() - 1) / 2) * card_step, 0};
        card->angle = 0;
        const int64_t serial = ticks->AddAniObject(*card.object());
        ticks->SetAniRotation(serial, card_ticks, -90);
        ticks->SetAniMove(serial, card_ticks, cards_from);
        ticks->SetAniBlend(serial, card, card_ticks, 0, 1);
        ticks->SetUISpriteTimerOn(serial, card);
        // Made active last, when all tracks are in the record. The fifth card waits .8 seconds.
        ticks->EnableActiveTimerMode(serial, true, AniTickMgr_04::aniAutoDel, card_delay * float(i));
    }
}

// ---- offered, but nothing calls them

void CeremonyMgr_04::OnWinJokboAni(int jokbo, Cards made) {
    c_WinParticle->SetPos(uJTitle->size.x);
    c_WinParticle->play(hand_index(jokbo), made);
}
