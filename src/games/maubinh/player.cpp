#include "games/maubinh/player.hpp"
#include "anim/effects.hpp"
#include "engine/draw/text_colors.hpp"
#include "engine/motion/clip.hpp"
#include "engine/motion/still.hpp"
#include "games/maubinh/game_main.hpp"
#include "ui/money/money_count.hpp"

COMPONENT(Player_05);

static constexpr double fade_time = .3, moving_time = .5;
static constexpr double instant_win_time = 4; // where the amounts come, before it makes room
static constexpr float instant_win_zoom = .9f, parked_zoom = .3f;
static constexpr Color won_color = text_color::gold, lost_color = text_color::soft;

static Sound_05 &sound() { return game_05().sounds_05(); }

// At full strength, and its clips from the start.
static void bring_out(const Widget &widget) {
    stop_tweens(*widget.object());
    widget.set_alpha(1);
    replay(widget);
}

Routine Player_05::FadeAway(Widget widget) {
    co_await until_ended(fade_to(*widget.object(), 0, {.seconds = fade_time}));
    widget.set_active(false);
}

void Player_05::show_round(const Holding_05 *held) {
    stop_all();
    cancel_calls();
    total_roll.stop();
    still(*round.object());
    for (const Widget &thing : {label, m_PlayerBingLungImg, objMaubinEff, m_sprAllKillImg, Widget(total)})
        thing.set_active(false);
    amount->Clear();
    result->Clear();
    shown_total = 0;
    set_winner(held && held->result > 0);
    show_hand(held);
    if (held && held->result)
        result->show(*held->result);
    else if (held && held->total)
        write_total(*held->total);
}

void Player_05::show_hand(const Holding_05 *held) {
    hand().show(held);
    show_submitted(held && held->submitted && !game_05().round.comparing);
    m_PlayerBingLungImg.set_active(held && held->failed);
    if (!held || !held->instant_win || objMaubinEff->active())
        return;
    write_label(*held->instant_win);
    objMaubinEff.set_active(true);
    park_instant_win(0);
    set_winner(true);
}

void Player_05::show_submitted(bool on) {
    m_sprXepxongImg.set_active(on);
    if (on)
        hand().shuffle(false);
}

// ---- the hand's name

static std::string word_of(int grade) {
    using enum GRADE_POINT_05;
    const bool extra = grade >= extra_grade;
    if (extra)
        grade -= extra_grade;
    if (grade > int(_SPECIAL_ST_FL13))
        return "";
    const bool own_word = instant_grade(grade) || (extra && grade >= int(_TRIPLE));
    return fmt::format("{}{}", own_word ? "F_JSP" : "JB", grade);
}

bool Player_05::write_label(Jokbo_05 jokbo) {
    constexpr float margin = 12, narrowest = 132, word_scale = .42f;
    const float widest = place() == 0 ? 340 : 244;
    const std::string word = word_of(jokbo.grade);
    if (word.empty())
        return false;
    const bool multiple = jokbo.multi > 1;
    mJokbo.set_sprite(word);
    mJokbo.set_native_size();
    m_objMulti.set_text(multiple ? fmt::format("x{}", jokbo.multi) : "");
    const float digits = multiple ? m_objMulti.printed().w * m_objMulti->scale.x : 0;
    const float words = std::min(mJokbo->size.x * word_scale, widest - digits - 2 * margin);
    mJokbo->scale = Vec2{1, 1} * (words / mJokbo->size.x);
    mJokbo->position.x = -digits / 2;
    m_objMulti->position.x = words / 2;
    mJokboBG.set_sprite(multiple || mine() || big_grade(jokbo.grade) ? "pad-gold" : "pad-blue");
    mJokboBG->size.x = std::max(narrowest, words + digits + 2 * margin);
    label_flash.set_active(multiple);
    bring_out(label);
    return true;
}

void Player_05::EnableJokbo(Jokbo_05 jokbo, double ShowTime, double DisTime, std::string voice) {
    naming.stop();
    label.set_active(false);
    naming = start(Name(jokbo, ShowTime, DisTime, std::move(voice)));
}

Routine Player_05::Name(Jokbo_05 jokbo, double ShowTime, double DisTime, std::string voice) {
    using enum GRADE_POINT_05;
    co_await seconds(ShowTime);
    sound().speak(voice, chair().sex);
    if (!write_label(jokbo))
        co_return;
    if (jokbo.multi > 1) {
        play_clip(*label.object(), "SpecialJokboDown");
        sound().play_after(.4, "GS_SPECIALGOLDEFF");
        if (jokbo.grade >= int(_POKER) && jokbo.grade <= int(_ROYAL_SF))
            sound().play("GS_SPECIAL_PEDIGREE3");
    }
    if (instant_grade(jokbo.grade))
        co_return;
    co_await seconds(DisTime - ShowTime);
    co_await FadeAway(label);
}

// ---- amounts

void Player_05::show_amount(int64_t won, double ShowTime, double DisTime, double rolling) {
    counting.stop();
    amount->Clear();
    counting = start(Count(won, ShowTime, DisTime, rolling));
}

Routine Player_05::Count(int64_t won, double ShowTime, double DisTime, double rolling) {
    co_await seconds(ShowTime);
    make_room_for_amounts();
    bring_out(amount->object());
    if (rolling > 0)
        amount->roll(won, rolling);
    else
        amount->pop(won);
    co_await seconds(DisTime - ShowTime);
    co_await FadeAway(amount->object());
}

void Player_05::end_line() {
    counting.stop();
    amount->Clear();
    hand().light_line(-1);
    if (objMaubinEff->active())
        return;
    naming.stop();
    label.set_active(false);
}

void Player_05::roll_total(int64_t to, double seconds, double delay) {
    total_roll.stop();
    const auto count = [this, from = shown_total, to](float share) { write_total(rolled(from, to, share)); };
    total_roll = Tween(tweens().add(*this, {.seconds = seconds, .ease = Ease::out_cubic, .delay = delay}, count));
}

void Player_05::write_total(int64_t sum) {
    constexpr float margin = 56, narrowest = 100, coin_inset = 15;
    shown_total = sum;
    if (!total->active())
        bring_out(total);
    total_text.set_text(dotted_gain(sum));
    total_text.set_color(sum < 0 ? lost_color : won_color);
    total.set_sprite(sum > 0 ? "pad-jade" : "pad-grey");
    total->size.x = std::max(narrowest, total_text.printed().x + margin);
    total_coin->position.x = coin_inset - total->size.x / 2;
}

void Player_05::show_result(int64_t won, double T, bool rolling) {
    const double due = 1.5 * T;
    end_line();
    m_sprAllKillImg.set_active(false);
    make_room_for_amounts();
    total_roll.stop();
    fade_to(*total.object(), 0, {.seconds = T});
    result->Clear();
    if (rolling)
        result->roll(won, T, due);
    else
        result->pop(won, due);
    if (won > 0)
        after(this, due, &Player_05::GameWinUser);
}

// ---- winners

void Player_05::RoundWinUser(double WaitTime, bool MaubinUser) {
    sparkling.stop();
    sparkling = start(Sparkle(WaitTime, MaubinUser));
}

Routine Player_05::Sparkle(double WaitTime, bool endless) {
    co_await seconds(WaitTime);
    WinUserParticle.set_loop(endless);
    WinUserParticle.play();
}

void Player_05::GameWinUser() {
    sparkling.stop();
    WinUserParticle.stop();
    GameWinUserParticle.play();
    set_winner(true);
}

// ---- the whole hand

void Player_05::UserBingLung(double OpenTime, double ViewTime) {
    hand().dim(ViewTime, OpenTime);
    after(this, OpenTime + ViewTime, &Player_05::show_failed);
}

void Player_05::show_failed() {
    sound().play("GS_BINHLUNG");
    m_PlayerBingLungImg.set_active(true);
}

void Player_05::PartnerMaubinEffCreat() {
    cancel(this, &Player_05::park_instant_win);
    set_winner(true);
    bring_out(objMaubinEff);
    objMaubinEff->position = amount->object()->position;
    objMaubinEff->scale = amount->object()->scale * instant_win_zoom;
    play_clip(*objMaubinEff.object(), "MaubinhAni");
    m_sprMaubinhRotateLight.set_alpha(0);
    fade_to(*m_sprMaubinhRotateLight.object(), 1, {.seconds = 1});
    sound().play_after(instant_win_time, "GS_MOVINGMAUBIN");
    after(this, instant_win_time, &Player_05::park_instant_win, moving_time);
}

// Beside the front line, where it hides no card.
void Player_05::park_instant_win(double seconds) {
    const Vec2 small = m_PlayerBingLungImg->scale * parked_zoom;
    stop_tweens(*m_sprMaubinhRotateLight.object());
    move_to(*objMaubinEff.object(), m_PlayerBingLungImg->position, {.seconds = seconds});
    scale_to(*objMaubinEff.object(), small, {.seconds = seconds});
    fade_to(*m_sprMaubinhRotateLight.object(), 0, {.seconds = seconds});
}

// Amounts may come while the instant win's banner still stands in their place.
void Player_05::make_room_for_amounts() {
    cancel(this, &Player_05::park_instant_win);
    if (objMaubinEff->active())
        park_instant_win(moving_time);
}

void Player_05::AllKillEffCreat(std::string_view word, double seconds) {
    constexpr float largest_word = .85f, room_for_word = 236;
    if (m_sprAllKillImg->active())
        return;
    kill_word.set_sprite(word);
    kill_word.set_native_size();
    kill_word->scale = Vec2{1, 1} * std::min(largest_word, room_for_word / kill_word->size.x);
    bring_out(m_sprAllKillImg);
    play_clip(*m_sprAllKillImg.object(), "Allkill");
    sound().play("GS_ALLKILL_2");
    sound().play_after(.2, "GS_ALLKILL_2");
    fade_to(*m_sprAllKillImg.object(), 0, {.seconds = seconds, .ease = Ease::in_cubic, .delay = seconds});
}
