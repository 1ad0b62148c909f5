#include "games/common/seats/player.hpp"
#include "anim/curve.hpp"
#include "engine/basics/utf.hpp"
#include "engine/draw/text_colors.hpp"
#include "engine/motion/clip.hpp"
#include "engine/scene/real_time.hpp"
#include "games/common/deathmatch/death_match_rule.hpp"
#include "games/common/frame/game_main.hpp"
#include "web/avt_downloader.hpp"

COMPONENT(Player);

static constexpr double hurry = 5, last_seconds = 3;     // from when the ring is gold, and red
static constexpr double glide_time = 1, glide_wait = .8; // the wait: after I have stood up
static constexpr Color won_color{.39f, .96f, .98f}, lost_color{1, .42f, .42f};

void Player::created() {
    plate->position = plate_place;
    react(*plate.object(), TouchEvent::press, {this, &Player::hold_name, true});
    react(*plate.object(), TouchEvent::release, {this, &Player::hold_name, false});
}

const Chair &Player::chair() const {
    static const Chair none;
    const Chair *found = table()->seating.chair(own_serial);
    return found ? *found : none;
}

bool Player::mine() const { return table()->seating.is_my_chair(own_serial); }

int Player::sex() const {
    const Chair *party = table()->seating.party(serial());
    return party ? party->sex : 0;
}

Vec2 Player::photo_place() const { return object()->canvas_position(); }

Vec2 Player::money_place() const { return object()->to_canvas()(*plate_place + lbMoney->position); }

void Player::UserInfoCall() {
    if (!taken())
        return;
    table()->ui().SidePopupOff();
    table()->send(Any<S_REQ_USERINFO>{.szID = chair().id});
}

// ---- who sits here

void Player::assign(int serial, bool is_offered) {
    own_serial = serial;
    offered = is_offered;
    stop_tweens(*body.object());
    body->position = {};
    refresh();
    if (!taken()) // nobody has left: it is shown elsewhere now
        gone();
}

void Player::glide_from(Vec2 on_canvas) {
    constexpr float swing = 1.25f; // round the table, not across it
    const Vec2 home = photo_place();
    if (on_canvas == home)
        return;
    body->position = beside(*body.object(), on_canvas);
    curve_to(*body.object(), beside(*body.object(), lerp(on_canvas, home, .5f) * swing), {},
             {.seconds = glide_time, .ease = Ease::in_out_quad, .delay = table()->seating.sits() ? 0 : glide_wait});
}

void Player::refresh() {
    const Chair &now = chair();
    const bool other = now.id != shown_id;
    if (other && !shown_id.empty())
        clear();
    shown_id = now.id;
    free_chair.set_active(offered && !now.taken());
    if (now.taken()) {
        if (other || now.photo != shown_photo)
            cAvtDownloader::reqTexture(texProfile, {now.photo, now.sex, mine()});
        shown_photo = now.photo;
        person.set_active(true);
        if (!plate_money.rolls_to(now.money))
            show_money(now.money);
        if (!plate_gain.rolls_to(now.gain))
            show_gain(now.gain);
        show_frame();
    }
    if (other && now.taken())
        play_clip(*body.object(), "come", {.speed = 1 / *slides});
    else if (other)
        play_clip(*body.object(), "go", {.speed = 1 / *slides, .done = {this, &Player::gone}});
    show_marks();
    refreshed();
}

void Player::clear() {
    stop_rolls();
    name_held = false;
    lbChatName.set_text("");
    lbMoney.set_text("");
    level_sparks.clear();
    m_ItemChat->Init();
    emoticon->Hide();
    end_round();
    cleared();
}

void Player::gone() {
    person.set_active(false);
    cAvtDownloader::SetBreakUITexture(texProfile);
    texProfile.set_texture(nullptr);
}

void Player::end_round() {
    stop_timer();
    set_shade(1);
    set_winner(false);
}

void Player::settle() {
    end_round();
    stop_rolls();
    refresh();
}

// ---- marks

void Player::show_marks() {
    const Chair &now = chair();
    sprBooking.set_active(now.leaves || now.stands_up);
    booking_icon.set_sprite(now.leaves ? "icon-exit-ink" : "icon-up-ink");
    cover.set_active(now.hidden);
    plate.set_active(!now.hidden);
    texProfile.set_drawn(!now.hidden);
}

void Player::SetDeathMatch(bool hidden) {
    if (Chair *found = table()->seating.chair(own_serial))
        found->hidden = hidden;
    show_marks();
}

void Player::set_shade(float brightness) {
    const Color shade{brightness, brightness, lerp(brightness, 1.f, .15f)};
    texProfile.set_color(shade);
    photo_back.set_color(shade);
    frame.set_color(shade);
    const float words = lerp(brightness, 1.f, .3f);
    lbChatName.set_alpha(words);
    lbMoney.set_alpha(words);
}

void Player::set_winner(bool on) {
    rays->show(on);
    show_frame();
}

void Player::show_frame() { frame.set_sprite(rays->stays() || mine() ? "frame-gold" : "frame-silver"); }

void Player::LevelUp() { level_sparks.play(); }

// ---- name and money

void Player::roll_money(double seconds, double delay) {
    show_money(chair().money, seconds, delay);
    show_gain(chair().gain, seconds, delay);
}

void Player::show_money(int64_t money, double seconds, double delay) {
    roll(&Player::plate_money, money, seconds, delay);
}

void Player::show_gain(int64_t gain, double seconds, double delay) { roll(&Player::plate_gain, gain, seconds, delay); }

void Player::hide_money() {
    stop_rolls();
    lbMoney.set_text("");
}

void Player::stop_rolls() {
    plate_money.roll.stop();
    plate_gain.roll.stop();
}

void Player::roll(Amount Player::*which, int64_t to, double seconds, double delay) {
    Amount &amount = this->*which;
    amount.roll.stop();
    amount.goal = to;
    const auto step = [this, which, from = amount.shown, to](float share) {
        (this->*which).shown = rolled(from, to, share);
        show_labels();
    };
    if (seconds <= 0 && delay <= 0)
        step(1);
    else
        amount.roll = Tween(tweens().add(*this, {.seconds = seconds, .ease = Ease::out_cubic, .delay = delay}, step));
}

void Player::hold_name(bool held) {
    name_held = held;
    show_labels();
}

std::string plate_name(const std::string &id) {
    constexpr size_t longest = 15;
    return text_length(id) <= longest ? id : std::string(text_cut(id, longest - 2)).append("…");
}

void Player::show_labels() {
    if (!taken())
        return;
    const TableKind &kind = table()->kind;
    const bool named =
        name_held || (table()->death_match_started && kind.death_match && kind.death_match->shows_my_name);
    const bool gain = mine() && !named;
    lbMoney.set_text(kind.money(plate_money.shown));
    lbChatName.set_text(gain ? kind.gain(plate_gain.shown) : plate_name(shown_id));
    lbChatName.set_color(!gain || plate_gain.shown == 0 ? text_color::plain
                         : plate_gain.shown > 0         ? won_color
                                                        : lost_color);
}

// ---- the timer

void Player::start_timer(double whole, double left, bool lit) {
    stop_timer();
    turn_shown = true;
    timer_whole = whole;
    timer_left = std::max(0., std::min(left, whole));
    timer_ends = real_time() + timer_left;
    plate.set_sprite(lit ? "plate-turn" : "plate");
    ring.set_active(true);
    show_timer();
}

void Player::stop_timer() {
    turn_shown = false;
    timer_left = 0;
    plate.set_sprite("plate");
    stop_tweens(*ring.object());
    ring.set_alpha(1);
    ring.set_active(false);
}

void Player::blink_timer(double seconds, int times) {
    stop_timer();
    if (times <= 0)
        return;
    ring.set_active(true);
    ring.set_sprite("timer");
    ring.set_fill(1);
    ring.set_alpha(0);
    fade_to(*ring.object(), 1,
            {.seconds = seconds / times / 2, .times = 2 * times, .swing = true, .done = {this, &Player::stop_timer}});
}

void Player::update() {
    if (timer_left <= 0)
        return;
    const double before = timer_left;
    timer_left = std::max(0., timer_ends - real_time());
    show_timer();
    timer_runs(before, timer_left, timer_whole);
}

void Player::show_timer() {
    const std::string_view look = timer_left > hurry ? "timer" : timer_left > last_seconds ? "timer-gold" : "timer-red";
    if (ring.sprite() != look)
        ring.set_sprite(look);
    ring.set_fill(timer_whole > 0 ? float(timer_left / timer_whole) : 0);
}
