#include "games/maubinh/card_manager.hpp"
#include "engine/basics/random.hpp"
#include "engine/motion/clip.hpp"
#include "engine/scene/touch.hpp"
#include "games/common/social/panel_chat.hpp"
#include "games/maubinh/game_main.hpp"

COMPONENT(CardManager_05);

static constexpr double exchange_time = .3, opening_time = .3, lifting_time = .09;
static constexpr float lifted_zoom = 1.1f;
static constexpr float slip = 28; // a finger that moves less has tapped

static Sound_05 &sound() { return game_05().sounds_05(); }

void CardManager_05::started() {
    for (int slot = 0; slot < slot_count; slot++) {
        Object &card = *hand->card(slot).object();
        react(card, TouchEvent::tap, {this, &CardManager_05::OnCardOver, slot});
        react(card, TouchEvent::drag, {this, &CardManager_05::RayDragON, slot});
        react(card, TouchEvent::drop, {this, &CardManager_05::DragUp, slot});
        card.touch->drags = true;
        card.touch->enabled = false;
    }
    table()->my_move.when_changed({this, &CardManager_05::follow_round, true});
}

// ---- what is allowed

Arrangement *CardManager_05::my_cards() const {
    const Round_05 &round = game_05().round;
    Holding_05 *mine = game_05().my_holding();
    const bool in_time = !round.dealing && !round.comparing && round.gStep <= GAME_STEP_05::IS_MAKE_WAIT;
    return mine && mine->known() && !mine->submitted && in_time ? &mine->cards : nullptr;
}

bool CardManager_05::may_exchange() const {
    const Round_05 &round = game_05().round;
    return my_cards() && round.arranging() && !round.time_is_up && !table()->my_move.waits();
}

bool CardManager_05::may_touch() const { return may_exchange() && !exchanging && !table()->bAuto; }

void CardManager_05::follow_round(bool animated) {
    const bool open = my_cards(), opens = open && !hand->enlarged();
    if (!animated)
        exchanging = false;
    if (!may_touch() || !animated)
        CardReset();
    if (open != hand->enlarged() || !animated)
        PlayerCardScale(open, animated);
    game_05().timer().beside_hand(open);
    if (opens)
        UpdateRuleCheck();
    else
        show_advice();

    if (!may_exchange() || !table()->bAuto || game_05().round.AutoInfo.empty())
        AutoCoroutine.stop();
    else if (!AutoCoroutine.running())
        AutoCoroutine = start(AutoSetPlay());
}

void CardManager_05::PlayerCardScale(bool up, bool animated) {
    for (int slot = 0; hand->enlarged() && slot < slot_count; slot++)
        hand->card(slot).SetTintColor(Card::plain);
    if (up != hand->enlarged())
        Panel_Chat::Instance->Show(false);
    if (up || hand->enlarged())
        hand->enlarge(up, animated ? opening_time : 0);
    stop_tweens(*m_sprCardBackImage.object());
    fade_to(*m_sprCardBackImage.object(), up, {.seconds = animated ? opening_time : 0});
    controls.set_active(up);
    game_05().hud_05().hand_opened(up);
}

// ---- advice

static void show_banner(const Widget &banner, std::string_view words) {
    constexpr float ends = 170;
    banner.set_active(!words.empty());
    if (words.empty())
        return;
    const Sprite word(banner->find("word"));
    word.set_sprite(words);
    word.set_native_size();
    banner->find("silk")->size.x = word->size.x * word->scale.x + ends;
}

void CardManager_05::show_advice() {
    for (int slot = 0; slot < slot_count; slot++)
        hand->card(slot).object()->touch->enabled = may_touch();
    const Arrangement *cards = my_cards();
    if (!cards)
        return;
    const Round_05 &round = game_05().round;
    const Advice advice = advise(*cards);
    for (int slot = 0; slot < slot_count; slot++)
        hand->card(slot).SetTintColor(advice.hit[size_t(slot)] ? Card::lifted : Card::plain);
    for (size_t line = 0; line < m_RuleSet.size(); line++)
        m_RuleSet[line].set_sprite(advice.in_order.at(line) ? "verdict-right" : "verdict-wrong");
    mRuleCheck.set_active(!round.time_is_up && target == none);
    m_PlayerBingLungImg.set_active(!advice.isAllRuleTrue());
    show_banner(obj_JokboImg, advice.banner);
    show_banner(obj_JokboImg01, advice.second_banner);

    const bool my_move = round.arranging() && !table()->my_move.waits() && !table()->bAuto;
    m_objXepButton.set_enabled(my_move && !exchanging && advice.isAllRuleTrue());
    m_btnChangeLine.set_active(!table()->my_move.waits() && !table()->bAuto);
    m_btnChangeLine.set_enabled(may_touch());
}

void CardManager_05::UpdateRuleCheck() {
    exchanging = false;
    show_advice();
    const Arrangement *cards = my_cards();
    if (!cards)
        return;
    if (!table()->bAuto)
        sound().speak(advise(*cards).voice, table()->my_seat()->chair().sex);
    if (obj_JokboImg->active())
        sound().play("GS_SPECIAL_PEDIGREE1");
}

void CardManager_05::OnSeletDown() {
    const Arrangement *cards = my_cards();
    if (!cards)
        return;
    game_05().round.handed_in = *cards;
    table()->send_move(S_05_SETJOKBO{.lCARDS = to_wire(*cards)});
}

// ---- exchanges

void CardManager_05::exchange(int slot, int other) {
    Arrangement &cards = *my_cards();
    game_05().round.arranged = true;
    std::swap(cards[size_t(slot)], cards[size_t(other)]);
    for (const int one : {other, slot}) {
        hand->card(one).show(cards[size_t(one)]);
        hand->card(one).object()->bring_to_front();
    }
    hand->cross(slot, other, exchange_time);
    if (!exchanging)
        sound().play("GS_E_CARD");
    exchanging = true;
    show_advice();
    cancel(this, &CardManager_05::UpdateRuleCheck);
    after(this, exchange_time, &CardManager_05::UpdateRuleCheck);
}

void CardManager_05::ChangeLine() {
    if (!may_touch())
        return;
    CardReset();
    for (int slot = 0; slot < line_length; slot++)
        exchange(slot, slot + line_length);
}

void CardManager_05::highlight(int slot, bool on) {
    if (slot == none)
        return;
    hand->card(slot).set_lit(on);
    hand->lay_card(slot, lifting_time, on ? lifted_zoom : 1);
    if (on)
        hand->card(slot).object()->bring_to_front();
}

void CardManager_05::CardReset() {
    for (int *slot : {&held, &target, &chosen})
        highlight(std::exchange(*slot, none), false);
    m_sprCardArrow.set_active(false);
}

void CardManager_05::OnCardOver(int slot) {
    if (!may_touch())
        return;
    const int first = chosen;
    CardReset();
    if (first != none && first != slot)
        return exchange(first, slot);
    sound().play("GS_E_CARD");
    if (first == slot)
        return UpdateRuleCheck();
    chosen = slot;
    highlight(chosen, true);
}

// ---- dragging

static bool only_slipped() { return (pointer().at - pointer().pressed_at).length() < slip; }

void CardManager_05::RayDragON(int slot) {
    if (!may_touch() || (held == none && only_slipped()))
        return;
    Object &card = *hand->card(slot).object();
    if (held != slot) {
        CardReset();
        held = slot;
        hand->lay_card(slot);
        grip = card.canvas_position() - pointer().pressed_at;
        hand->card(slot).set_lit(true, "lit-jade");
        sound().play("GS_E_CARD");
    }
    card.set_canvas_position(pointer().at + grip);
    CardChangeRay();
    card.bring_to_front();
    card.color.a = target == none ? .85f : .5f;
}

// The target is the card below the middle of the held one.
void CardManager_05::CardChangeRay() {
    constexpr Vec2 above_a_card{0, 104};
    const Object &card = *hand->card(held).object();
    const Object *hit = pick(card.canvas_position(), "Card", &card);
    int found = none;
    for (int slot = 0; slot < slot_count; slot++)
        if (hand->card(slot).object() == hit)
            found = slot;
    if (found == target)
        return;
    highlight(std::exchange(target, found), false);
    highlight(target, true);
    mRuleCheck.set_active(!hit);
    m_sprCardArrow.set_active(hit);
    if (!hit)
        return;
    m_sprCardArrow->set_canvas_position(hit->canvas_position() + above_a_card);
    sound().play("GS_E_CARD");
}

void CardManager_05::DragUp(int slot) {
    const int from = held, onto = target;
    if (from == none && only_slipped())
        OnCardOver(slot);
    if (from == none)
        return;
    CardReset();
    if (onto != none && may_touch())
        exchange(onto, from);
    else
        UpdateRuleCheck();
}

// ---- automatic play: card by card as the server suggests, at a person's pace, but in time

Routine CardManager_05::AutoSetPlay() {
    constexpr double time_to_spare = 3;
    const double usual = 26 + random_below(11) + (random_below(11) == 0 ? 10 : 0);
    const double pause = std::clamp(game_05().timer().left() - time_to_spare, 0., usual) / slot_count;
    const std::vector<int> wanted = game_05().round.AutoInfo;
    for (int slot = 0; slot < std::ssize(wanted); slot++) {
        const auto lies_at = [&] {
            const Arrangement &cards = *my_cards();
            return int(std::find(cards.begin() + slot, cards.end(), wanted[size_t(slot)]) - cards.begin());
        };
        if (may_exchange() && lies_at() == slot)
            continue;
        co_await seconds(pause);
        if (may_exchange() && lies_at() != slot && lies_at() != slot_count)
            exchange(slot, lies_at());
    }
    co_await seconds(exchange_time);
    // What the server has refused counts as it lies when the time is up, and so does a part of an arrangement.
    if (std::ranges::equal(*my_cards(), wanted) && *my_cards() != game_05().round.handed_in)
        OnSeletDown();
}
