#include "games/holdem/player.hpp"
#include "core/global_functions.hpp"
#include "engine/draw/text_colors.hpp"
#include "engine/motion/clip.hpp"
#include "engine/motion/still.hpp"
#include "games/holdem/game_main.hpp"
#include "games/holdem/sound.hpp"
#include <fmt/format.h>

COMPONENT(Player_03);

static constexpr float folded_shade = .46f;
static constexpr int above_cards = 3;
static constexpr Color playing_money = Color::hex(0xDB7814);

void shade_card(Card &card, Shade shade, double seconds, double delay) {
    constexpr Color tints[] = {Card::plain, Card::lifted, Card::plain, Card::earlier, Card::folded};
    card.SetTintColor(tints[int(shade)], seconds, delay);
    card.set_lit(shade == Shade::lit);
}

static const Round_03 &the_round() { return game_03().round; }

const Hand_03 &Player_03::hand() const {
    static const Hand_03 none;
    return size_t(serial()) < the_round().hands.size() ? the_round().hands[serial()] : none;
}

static std::string result_text(int64_t amount) {
    return (amount > 0 ? "+" : "") + cGlobalFunctions::GetGameMoneyString(amount);
}

void Player_03::created() {
    Player::created();
    waiting_money = lbMoney->color;
    lbResultMoney->text_of = result_text;
    Panel(lbMoney->parent()).set_depth(above_cards); // opened cards stand behind the plate
}

// ---- at once

void Player_03::show_chair() {
    sprDealerMark.set_active(taken() && the_round().nSunPlayer == serial());
    btnSit.set_active(game_03().offers_chair(serial()));
    free_chair.set_active(btnSit->active());
    lbMoney.set_color(chair().playing() ? playing_money : waiting_money);
    set_shade(hand().bFold ? folded_shade : 1);
    if (lb_Mypos)
        lb_Mypos.set_active(!chair().hidden);
}

void Player_03::settle_round() {
    delayed_bet.stop();
    still(*round.object());
    round.set_alpha(1);
    flying_pad->show(0);
    if (my_name) {
        still(*my_name->parent());
        MyPosEffEnd();
    }
    show_chair();
    set_winner(hand().won);
    show_pads();
    show_badge();
    show_hand_name();
    choose_balloon();
}

// Opened cards lie where the balloon is, and closed ones where it moves to. A line that is being said moves along.
void Player_03::choose_balloon() {
    const Ref<ItemGameChatBalloon> before = m_ItemChat;
    m_ItemChat = hand().bCardOpen && !mine() ? beside_cards : over_photo;
    if (m_ItemChat.get() == before.get() || !before->IsShowing())
        return;
    m_ItemChat->StartShowMessage(Label(before->object()->find("box/text")).text());
    before->Init();
}

Pose Player_03::pose(size_t order) const {
    const float second = float(order);
    if (mine())
        return {{140 + 34 * second, 8}, 8 - 16 * second, .65f};
    if (hand().bCardOpen)
        return {{-17 + 34 * second, 6}, 6 - 12 * second, .6f};
    const float side = object()->position.x + card_place->x > 0 ? 1 : -1;
    return {*card_place + Vec2{side * (20 * second - 10), 0}, -side * 7.5f * second, .4f};
}

void Player_03::lay_cards() {
    const bool in_squeeze = mine() && game_03().squeeze().IsOpen();
    const bool face_up = mine() ? !the_round().mine.covered : hand().bCardOpen;
    for (size_t order = 0; order < std::size(cards); order++) {
        undo_clips(*card(order).object());
        if (order >= hand().cards.size() || in_squeeze) {
            put_card_away(card(order));
            continue;
        }
        lay_card(card(order), pose(order));
        card(order).show(hand().cards[order], face_up);
    }
    if (hand().bCardShake)
        play_clip(*card(1).object(), "looking", {.loop = true});
    shade_cards();
}

void Player_03::shade_cards(double seconds, double delay) {
    for (size_t order = 0; order < hand().cards.size(); order++) {
        const Shade shade = the_round().shade(hand().cards[order], serial());
        shade_card(card(order), shade, seconds, delay);
    }
}

void Player_03::show_pads() {
    bet_pad->show(hand().l_frontMoney, hand().bet);
    show_result(hand().tempResSumMoney);
}

void Player_03::show_result(int64_t amount) {
    if (amount == 0)
        lbResultMoney->Clear();
    else
        lbResultMoney->show(amount);
}

void Player_03::show_badge() {
    constexpr const char *words[] = {"", "Thêm", "Nhường", "Theo", "Úp Bỏ"};
    const BetKind kind = hand().bFold ? BetKind::fold : hand().bet;
    const bool all_in = hand().all_in && !hand().bFold;
    sprAllIn.set_active(all_in && (mine() || !hand().bCardOpen));
    sprBetEff.set_active(kind != BetKind::none && !all_in && !hand().bCardOpen && taken());
    sprBetEff.set_sprite(fmt::format("tag-{}", bet_tone(kind)));
    lbBetEff.set_text(words[int(kind)]);
    lbBetEff.set_color(kind == BetKind::raise ? text_color::on_gold : text_color::plain);
    sprBetEff->position = sprAllIn->position = mine() ? Vec2{158, -22} : *card_place + Vec2{0, -28};
}

void Player_03::show_hand_name() {
    const MyHand_03 &my = the_round().mine;
    const bool named = hand().named && hand().cards.size() == Round_03::hole_cards && !hand().bFold;
    opened_name.set_active(named && hand().bCardOpen && !mine());
    opened_words.set_text(JokboLabelName(hand().nMyJokbo));
    my_name.set_active(named && mine() && !my.covered && !game_03().squeeze().IsOpen());
    my_words.set_text(my.szHAND.empty() || hand().bCardOpen ? JokboLabelName(hand().nMyJokbo) : my.szHAND);
    sprJokboLevel.set_fill(std::min(float(my.nMyJokboLevel) / 10, 1.f));
}

// ---- bets

void Player_03::Betting(int64_t betMoney, double betSpeed, double betDelay) {
    delayed_bet.stop();
    if (betDelay > 0)
        delayed_bet = after(this, betDelay, &Player_03::show_bet, betMoney, betSpeed);
    else
        show_bet(betMoney, betSpeed);
}

void Player_03::show_bet(int64_t betMoney, double betSpeed) {
    sound_03().BetSound(game_03().stBetMin, hand().l_frontMoney);
    roll_money(0);
    show_badge();
    play_clip(*round.object(), "badge");
    flying_pad->fly(betMoney, hand().bet, money_place(), bet_place(),
                    {.seconds = betSpeed, .done = {this, &Player_03::show_pads}});
}

void Player_03::FoldEff() {
    show_chair();
    shade_cards(shading_seconds);
    show_hand_name();
    show_badge();
    play_clip(*round.object(), "badge");
}

void Player_03::send_bet_to_pot(int64_t amount, double seconds) {
    flying_pad->fly(amount, BetKind::none, bet_place(), game_03().pot_place(),
                    {.seconds = seconds, .ease = Ease::in_out_quad});
    show_pads();
    show_badge();
}

void Player_03::take_share(int64_t amount, double seconds) {
    bet_pad->show(0);
    flying_pad->fly(amount, BetKind::none, game_03().pot_place(), result_place(),
                    {.seconds = seconds, .ease = Ease::in_out_quad, .done = {this, &Player_03::show_pads}});
}

void Player_03::ResultMoneySumSecond(int64_t resSumMoney, double seconds) {
    flying_pad->fly(resSumMoney, BetKind::none, result_place(), money_place(),
                    {.seconds = seconds, .ease = Ease::in_quad}, true);
    roll_money(seconds);
}

void Player_03::AddJackpotResult(int64_t addMoney, int64_t, double time) {
    tweens().add(*round.object(), {.seconds = time}, [this, addMoney](float share) {
        const int64_t all = hand().tempResSumMoney;
        show_result(all > 0 ? rolled(sum_of(all, -addMoney), all, share) : 0);
    });
}

void Player_03::TipAction(int64_t tipMoney, double seconds) {
    roll_money(0);
    tip_pad->fly(tipMoney, BetKind::none, money_place(), game_03().dealer->canvas_position(), {.seconds = seconds});
}

void Player_03::ReByIn() {
    roll_money(1);
    play_clip(*object(), "bought");
}

// ---- cards

void Player_03::ReSetCard() { play_clip(*card(1).object(), "looked"); }

void Player_03::ResultCardOpen() {
    constexpr double seconds = .3;
    show_badge();
    choose_balloon();
    if (mine()) {
        lay_cards();
        return show_hand_name();
    }
    sound_03().play("GS_OTHERCARDOPEN");
    for (size_t order = 0; order < hand().cards.size(); order++) {
        undo_clips(*card(order).object());
        glide_card(card(order), pose(order), seconds);
        card(order).CardOpen(hand().cards[order], seconds);
    }
    SetJokboLabel();
}

void Player_03::sweep_cards(double seconds) {
    for (const Ref<Card> &one : cards)
        sweep_card(*one.get(), seconds);
}

void Player_03::SetJokboLabel() {
    show_hand_name();
    if (!mine())
        return play_clip(*opened_name.object(), "unroll");
    play_clip(*my_name.object(), hand().nMyJokbo > 0 && the_round().mine.szHAND.empty() ? "made" : "unroll");
}

void Player_03::WinLabelEffShow() {
    my_effect->get<EffectParticleSet>()->play(hand().nMyJokbo, the_round().mine.made);
    sound_03().celebrate(hand().nMyJokbo, true);
}

void Player_03::WinEff() {
    sound_03().play("GS_WIN");
    set_winner(true);
    win_sparks.play();
}

// ---- the place

void Player_03::MyPosEff() {
    lb_Mypos.set_text(chair().id);
    spr_Mypos.set_active(true);
    play_clip(*spr_Mypos.object(), "bob", {.done = {this, &Player_03::MyPosEffEnd}});
}

void Player_03::MyPosEffEnd() { spr_Mypos.set_active(false); }

void Player_03::fade_in_round() {
    round.set_alpha(0);
    fade_to(*round.object(), 1, {.seconds = .2, .delay = table()->seating.sits() ? .8 : 1.6});
}

void Player_03::SitDownCall() { table()->send(S_03_REQ_BUYIN_INFO{.nSIT_NO = serial()}); }

void Player_03::timer_runs(double before, double left, double whole) {
    const double first = std::min(whole, 3.);
    for (double warning : {first, first - .2})
        if (mine() && before >= warning && left < warning)
            sound_03().play("GS_TIMEREND", .8f);
    if (left <= 0)
        stop_timer();
}

// ---- offered, but nothing calls them

void Player_03::ResultMoneySum(int64_t resSumMoney, double seconds) {
    sound_03().play("GS_GOLDMOVE");
    delayed_bet.stop();
    delayed_bet = after(this, seconds, &Player_03::SumEndGetMoney, resSumMoney);
}

void Player_03::SumEndGetMoney(int64_t sumMoney) {
    lbResultMoney->Clear();
    bet_pad->show(sumMoney);
}
