#include "games/xito/player.hpp"
#include "anim/curve.hpp"
#include "core/text_tables.hpp"
#include "engine/draw/text_colors.hpp"
#include "engine/motion/clip.hpp"
#include "engine/motion/still.hpp"
#include "games/xito/game_main.hpp"
#include "games/xito/shows/ceremony.hpp"
#include "games/xito/sound.hpp"
#include <fmt/format.h>

COMPONENT(Player_04);

using enum BUTTONLIST_04;

namespace {

constexpr float front_step = 36.225f, front_scale = .9f, side_step = 33.6f, side_scale = .75f;
constexpr float folded_shade = .46f;
constexpr Color hand_tint = Color::hex(0xB2E5FF);
constexpr double bet_seconds = .4, result_seconds = 1;

struct PlateLook {
    float height, name_scale, name_height;
};
constexpr PlateLook plain_plate{68, .62f, 4}, plate_with_amount{92, .5f, 34};
constexpr float room_for_name = 340;

struct BetMark {
    BUTTONLIST_04 action;
    LTEXTXITOIDX word;
    std::string_view tone;
};

const BetMark *mark_of(BUTTONLIST_04 action) {
    using enum LTEXTXITOIDX;
    static constexpr BetMark marks[] = {{BTN_DIE, T_DIE, "grey"},       {BTN_CHECK, T_CHECK, "blue"},
                                        {BTN_BBING, T_BBING, "jade"},   {BTN_CALL, T_CALL, "jade"},
                                        {BTN_HALF, T_HALF, "gold"},     {BTN_DDANG, T_DDANG, "gold"},
                                        {BTN_QUATER, T_QUATER, "gold"}, {BTN_FULL, T_FULL, "gold"}};
    const auto found = std::ranges::find(marks, action, &BetMark::action);
    return found == std::end(marks) ? nullptr : found;
}

const Round_04 &the_round() { return game_04().round; }

} // namespace

const Hand_04 &Player_04::hand() const {
    static const Hand_04 none;
    return size_t(serial()) < the_round().hands.size() ? the_round().hands[serial()] : none;
}

bool Player_04::my_hand() const { return this == game_04().me(); }

int Player_04::known_jokbo() const { return my_hand() && game_04().squeeze().covers() ? prveJokbo : hand().nMyJokbo; }

// ---- at once

void Player_04::settle_round() {
    still(*round.object());
    sprBetEffBest.set_alpha(0);
    flying_chips->Clear();
    side_chips->Clear();
    plates().clear();
    gauge().hide();
    cancel(this, &Player_04::unroll_hand_plate);
    bCardOpen = false;
    sprDraw.set_active(false);
    prveJokbo = known_jokbo();
    show_round_marks();
    show_hand_plate();
    set_winner(hand().winner);
    if (hand().score > 0)
        score->show(hand().score);
    else
        score->Clear();
}

Pose Player_04::pose(size_t order) const {
    return {{float(order) * (front() ? front_step : side_step), 0}, 0, front() ? front_scale : side_scale};
}

void Player_04::lay_cards() {
    for (size_t order = 0; order < cards.size(); order++) {
        if (order >= hand().cards.size()) {
            put_card_away(card(order));
            continue;
        }
        lay_card(card(order), pose(order));
        card(order).set_lit(false);
        card(order).show(hand().cards[order].nCardValue, hand().cards[order].up);
    }
    SetJokboOn();
}

void Player_04::lay_missing_cards() {
    for (size_t order = 0; order < hand().cards.size(); order++)
        if (!card(order).object()->active()) {
            lay_card(card(order), pose(order));
            card(order).show(Card::back, false);
        }
}

void Player_04::SetJokboOn() {
    const bool marks = the_round().decided || (my_hand() && !game_04().squeeze().covers());
    const size_t shaded = my_hand() && the_round().rebuilt ? the_round().first_cards() - 1 : 0;
    for (size_t order = 0; order < hand().cards.size(); order++) {
        const bool marked = marks && hand().cards[order].nJokboCard && hand().cards[order].up;
        card(order).SetTintColor(hand().bFold     ? Card::folded
                                 : order < shaded ? Card::earlier
                                 : marked         ? hand_tint
                                                  : Card::plain);
    }
}

void Player_04::show_round_marks() {
    sprSun.set_active(serial() >= 0 && the_round().nSunPlayer == serial());
    sprDealerMark.set_active(taken() && the_round().dealer == serial());
    const bool all_in = hand().in() && !hand().cards.empty() && taken() && chair().money == 0;
    const bool shows_result = hand().verdict != Verdict::none || hand().score > 0; // in the place of the all-in mark
    sprAllIn.set_active(all_in && !shows_result);
    set_shade(hand().bFold ? folded_shade : 1);
    show_bet_mark();
}

void Player_04::show_bet_mark() {
    const BetMark *mark = mark_of(hand().bet);
    sprBetEff.set_active(mark);
    if (!mark)
        return;
    sprBetEff.set_sprite(fmt::format("tag-{}", mark->tone));
    bet_tail.set_sprite(fmt::format("tail-{}", mark->tone));
    sprBetEffLabel.set_text(LTEXTXITO::get(mark->word));
    sprBetEffLabel.set_color(mark->tone == "gold" ? text_color::on_gold : text_color::plain);
}

// An amount takes the lower half of the plate, which grows no further than below the cards' suits.
void Player_04::show_hand_plate() {
    const Verdict verdict = hand().verdict;
    const bool named = verdict != Verdict::none || ((my_hand() || bCardOpen) && known_jokbo() > 0);
    hand_plate.set_active(named && !hand().bFold);
    if (!hand_plate->active())
        return;
    const PlateLook &look = hand().score > 0 && verdict != Verdict::unshown ? plate_with_amount : plain_plate;
    sprJokboLabelBack->size.y = look.height;
    sprJokboLabelBack->position.y = (look.height - plain_plate.height) / 2;
    sprJokboLabel.set_active(verdict != Verdict::unshown);
    sprJokboLabel.set_sprite(hand_word(known_jokbo()));
    sprJokboLabel.set_native_size();
    sprJokboLabel->size = sprJokboLabel->size * std::min(look.name_scale, room_for_name / sprJokboLabel->size.x);
    sprJokboLabel->position.y = look.name_height;
    sprJokboLabel.set_color(verdict == Verdict::loss ? Card::earlier : Card::plain);
}

// ---- the turn

void Player_04::update() {
    m_sprBetTimerBG.set_active(on_turn());
    if (!on_turn())
        m_sprBetTimer.set_fill(0);
    Player::update();
}

void Player_04::timer_runs(double, double left, double whole) { m_sprBetTimer.set_fill(float(left / whole)); }

// ---- bets

void Player_04::Betting(int64_t betMoney) {
    roll_money(0);
    show_round_marks();
    sound_04().EffPlay(SOUNDIDX_04::NS_CHIP2);
    sound_04().say_bet(hand().bet, sex());
    play_clip(*sprBetEff.object(), "BetEff");
    stop_tweens(*sprBetEffBest.object());
    sprBetEffBest.set_alpha(0);
    if (hand().bet >= BTN_HALF && hand().bet <= BTN_FULL)
        fade_to(*sprBetEffBest.object(), 1, {.seconds = .2, .delay = .3, .times = 2, .swing = true});
    if (hand().bet != BTN_CHECK)
        flying_chips->fly(betMoney, money_place(), game_04().bets().pot_place(), bet_seconds, 0, .3f);
}

void Player_04::FoldEff() {
    roll_money(0);
    show_round_marks();
    show_hand_plate();
    SetJokboOn();
    sound_04().say_bet(BTN_DIE, sex());
    play_clip(*sprBetEff.object(), "BetEff");
}

// ---- cards

void Player_04::turn_card(size_t order) {
    if (order < hand().cards.size() && hand().cards[order].up)
        card(order).CardOpen(hand().cards[order].nCardValue);
}

void Player_04::MyCardSprOpenAni() {
    for (size_t order = 0; order < hand().cards.size(); order++)
        turn_card(order);
    SetJokboOn();
}

void Player_04::sweep_cards(double seconds) {
    for (const Slot &slot : cards)
        sweep_card(*slot.card.get(), seconds);
}

void Player_04::SitDownCall() { table()->send(S_03_REQ_BUYIN_INFO{.nSIT_NO = place()}); }

// ---- the hand's name

void Player_04::say_hand() const {
    sound_04().say_hand(hand().nMyJokbo, rank_value(hand().GetAllTopCardValue()), sex());
}

void Player_04::announce_hand() {
    const int announced = std::exchange(prveJokbo, hand().nMyJokbo);
    if (announced == hand().nMyJokbo || hand().nMyJokbo < 1 || hand().bFold)
        return;
    say_hand();
    if (hand().nMyJokbo >= int(GRADE_POINT_04::_TRIPLE))
        sound_04().EffPlay(SOUNDIDX_04::NS_JOKBO);
    sound_04().EffPlay(SOUNDIDX_04::NS_HIGH_JOKBO);
    unroll_hand_plate();
}

void Player_04::unroll_hand_plate() {
    show_hand_plate();
    if (hand_plate->active())
        play_clip(*hand_plate.object(), "unroll");
}

void Player_04::show_result(int64_t side_money) {
    const Vec2 pot = game_04().bets().pot_place();
    prveJokbo = hand().nMyJokbo;
    roll_money(0);
    show_round_marks();
    SetJokboOn();
    show_hand_plate();
    if (hand().verdict != Verdict::none)
        play_clip(*hand_plate.object(), "unroll");
    if (hand().verdict == Verdict::win && !hand().bFold)
        say_hand();
    if (hand().score > 0)
        score->pop(hand().score);
    side_chips->fly(side_money, pot, money_place(), result_seconds, .4f, 0);
    if (my_hand())
        sound_04().EffPlay(hand().winner ? SOUNDIDX_04::NS_GETMONEY : SOUNDIDX_04::NS_LOSTMONEY);
    if (!hand().winner)
        return;
    flying_chips->fly(hand().score, pot, money_place(), result_seconds, .4f, 0);
    set_winner(true);
    particle_WinEff.play();
}

// ---- offered, but nothing calls them

void Player_04::SetCardShade(int level) {
    constexpr Color shades[] = {Card::plain, Card::earlier, Card::folded};
    for (size_t order = 0; order < hand().cards.size() && size_t(level) < std::size(shades); order++)
        card(order).SetTintColor(shades[level]);
}

void Player_04::MyCardHideOnoff(bool hide) {
    for (size_t order = 0; order < 3; order++)
        card(order).object()->color.a = !hide;
    if (hide)
        hand_plate.set_active(false);
}

void Player_04::SetWinCard(bool on) {
    for (size_t order = 0; order < hand().cards.size(); order++)
        card(order).set_lit(on && hand().cards[order].nJokboCard && card(order).face_up());
}

void Player_04::BigCheck(size_t order) {
    constexpr float depth = 5, speed = 30;
    lay_card(card(order), pose(order));
    move_to(*card(order).object(), pose(order).at - Vec2{0, depth},
            {.seconds = depth / speed, .ease = Ease::linear, .times = 0, .swing = true});
}

void Player_04::ResultCardOpen() {
    constexpr double seconds = .3;
    if (hand().bFold || bCardOpen)
        return;
    bCardOpen = true;
    sprBetEff.set_active(false);
    if (mine())
        return;
    const int count = int(hand().cards.size()), chairs = int(the_round().hands.size());
    for (int order = 0; order < std::min(count, 3); order++) {
        Object &moved = *card(order).object();
        move_to(moved, beside(moved, GetOpenCardPos(chairs, photo_place(), count, order + 1)), {.seconds = seconds});
        card(order).CardOpen(hand().cards[order].nCardValue, seconds);
    }
    after(this, seconds, &Player_04::unroll_hand_plate);
}
