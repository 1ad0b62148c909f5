/*
 * Counts a lost hand into a multiplier and a sum of money, either step by step or at once. count()
 * resets the panel, then starts one routine that turns the cards and one for each shown item;
 * these run side by side and keep their order by computed delays alone. An item appears, flies to
 * the multiplier, may leave a mark on its card and rolls the number up. NumStart rolls the money
 * separately, and show() writes the result without these flights. The rolls read _nowMulti,
 * m_nMulti and _nGold on every step, so those are set before a tween starts.
 */
#include "games/tienlensolo/result_penalty.hpp"
#include "anim/effects.hpp"
#include "core/global_functions.hpp"
#include "core/text_tables.hpp"
#include "engine/motion/clip.hpp"
#include "engine/motion/still.hpp"
#include "games/tienlencommon/shows/mission.hpp"
#include "games/tienlencommon/tienlen_main.hpp"
#include "games/tienlensolo/ante.hpp"

using namespace tienlen_sounds;
using Item = Scoring::Item;

COMPONENT(ResultPenalty_02);

namespace {
constexpr double FIRST_CARD = .25, CARD_SLIDES = .3, CARD_TURNS = .15; // the slide as a share of a card's time
constexpr double FLIGHT = .2, MULTIPLIER_ROLLS = .5, FADE = .2, TINT = .3;
constexpr size_t ITEMS_SHOWN = 10; // further ones only count
constexpr int HIGHEST_COMBO = 8;
constexpr int GLOWS_FROM = 11, SHINES_FROM = 101;
constexpr Vec2 MY_MARK{-40, -50}, THEIR_MARK{-54, -18}; // on the card, under its suit
constexpr float THEIR_MARK_SCALE = .62f;
constexpr Vec2 UNDER_THE_SUIT{0, -60}; // where an item appears, from the middle of its card

// By an item's kind: how long after its start it appears, and how long it then stays.
constexpr struct {
    // The rows follow the order of Item::Kind, because ShowItem uses the kind as the index. A new
    // kind needs its row at the same position.
    double appears, stays;
} ITEM_TIMES[] = {{0, .85}, {0, .6}, {.3, .7}, {.4, .4}};

Color glow_of(int64_t multiplier) {
    return Color::hex(multiplier >= SHINES_FROM ? 0xFF4A6E : multiplier >= GLOWS_FROM ? 0xFF9A30 : 0xFFE08C);
}

std::string factor_text(int64_t factor) { return "x" + ANTE_02::int_2_char(factor); }
} // namespace

double ResultPenalty_02::Times::item_starts(const Scoring &scoring, size_t index) const {
    // With .2 s a card, 1 s an item and 5 cards, item 1 starts at .25 + 1 + 1 = 2.25 s. THIRTEEN
    // and HEART are the last two kinds of the enum, so the comparison gives extra to both.
    return FIRST_CARD + card * scoring.count + item * index + (scoring.items[index].kind >= Item::THIRTEEN ? extra : 0);
}

void ResultPenalty_02::SetAnti(int64_t anti) {
    m_nAnti = anti;
    m_lbAnti.set_text(LTEXTUI::get(LTEXTUIIDX::T_ANTI) + " " + cGlobalFunctions::GetGameMoneyString(anti));
}

void ResultPenalty_02::Clear(bool has_cards) {
    still(*object());
    pHeartDummy.set_active(false);
    all->show(true);
    items->show(has_cards);
    if (has_cards)
        destroy_children(items->object());
}

void ResultPenalty_02::show(const Scoring &scoring) {
    const int place = table()->place_of(scoring.loser);
    if (place < 0) {
        still(*object());
        return all->show(false);
    }
    // Old marks have to go before _setHistory adds new ones below. An empty hand has no cards to
    // carry marks, so the items are hidden instead.
    Clear(!cards->hand(place).empty());
    m_nMulti = scoring.multiplier();
    write_multiplier(m_nMulti);
    for (size_t i = 0; i < std::min(scoring.items.size(), ITEMS_SHOWN); i++)
        _setHistory(scoring.items[i], place);
    // _nGold comes first because roll_money reads it. The flag paid becomes a share of 1 or 0,
    // which gives the full loss or a hidden number on a half-transparent panel.
    _nGold = scoring.money(m_nAnti);
    roll_money(scoring.paid);
}

void ResultPenalty_02::write_multiplier(int64_t value) {
    multiplier.set_text(factor_text(value));
    m_sprMultiEff1.set_active(value >= GLOWS_FROM);
    m_sprMultiEff2.set_active(value >= SHINES_FROM);
}

void ResultPenalty_02::roll_multiplier(float share) {
    const int64_t value = rolled(_nowMulti, m_nMulti, share);
    spinning = (spinning + 1) % 10;
    // A number below ten has few steps to show, so a digit that runs from 0 to 9 stands in for it.
    // At share 1 the true value is written, or the roll would stop on a random digit.
    write_multiplier(value < 10 && share < 1 ? spinning : value);
}

void ResultPenalty_02::_penatlyScale() { play_clip(*m_objMultiScale.object(), "pulse"); }

void ResultPenalty_02::endAnti() { flare.play(); }

// An amount that ends in thousands counts in them from the start.
void ResultPenalty_02::roll_money(float share) {
    const int64_t amount = rolled(m_nAnti, _nGold, share);
    // The unit depends on where the roll ends, not on the current amount, so it can't change
    // midway. On the way to 2,500,000 an amount of 400,000 is written as 400 with a K.
    money.set_text(_nGold >= 1'000'000 ? ANTE_02::int_2_char(amount / 1000) + "K" : ANTE_02::int_2_char(amount));
    money.set_active(share > 0);
    m_numPanel.set_alpha(share > 0 ? 1 : .5f);
}

void ResultPenalty_02::NumStart(const Scoring &scoring, double seconds, double delay) {
    // The tween reads _nGold on each step, so the goal is stored before it starts. If the loss
    // equals the ante, the number doesn't move and the sound is left out.
    _nGold = scoring.money(m_nAnti);
    if (_nGold != m_nAnti)
        EffPlay(GS_RESULT_MONEY);
    tween(*this, {.seconds = seconds, .ease = Ease::linear, .delay = delay}, &ResultPenalty_02::roll_money);
}

TableCard *ResultPenalty_02::card_of_item(const Item &item, int place) const {
    const CardRow &hand = cards->hand(place);
    // Items without cards, such as the heart or the full hand, end up with null here, and
    // _setHistory then leaves no mark for them.
    const auto found = item.cards.empty() ? hand.end() : std::ranges::find(hand, item.cards.back(), &Card::value);
    return found == hand.end() ? nullptr : *found;
}

Vec2 ResultPenalty_02::source(const Item &item, int place) const {
    const PositionManager &positions = cards->positions();
    if (item.kind == Item::LAST_THREE)
        return PositionManager::summary(0, 1).at + UNDER_THE_SUIT;
    // The heart belongs to the other seat: OPPOSITE - place turns 0 into 2 and 2 into 0.
    if (item.kind == Item::HEART)
        return positions.of(OPPOSITE - place).heart;
    // Only my own hand gives the exact card. For the opponent an item appears at the hand's common
    // place.
    const TableCard *card = place == 0 ? card_of_item(item, place) : nullptr;
    return card ? card->target.at + UNDER_THE_SUIT : positions.of(place).hand;
}

void ResultPenalty_02::_setHistory(const Item &item, int place) {
    const TableCard *card = card_of_item(item, place);
    if (!card)
        return;
    Object &mark = pfMark.clone(*items->object());
    Digits(mark.find("digits")).set_text(factor_text(item.factor));
    const Pose &pose = card->target;
    // The offset is given in the card's own frame, so the card's turn and scale are applied to it.
    // That keeps the mark on the same spot of a tilted card.
    mark.position = Affine::placed(pose.at, pose.angle, {pose.scale, pose.scale})(place == 0 ? MY_MARK : THEIR_MARK);
    if (place != 0) { // a fan shows only a strip of each card, and the mark runs along it
        // The remainder lies between -90 and 90, so the text doesn't stand on its head. A card at
        // 20 degrees gives 110, which becomes -70.
        mark.angle = std::remainder(pose.angle + 90, 180.f);
        mark.scale = {THEIR_MARK_SCALE, THEIR_MARK_SCALE};
    }
}

void ResultPenalty_02::SetRemainCardInfo() {
    Clear(true);
    SetAnti(m_nAnti);
    m_nMulti = 1;
    write_multiplier(1);
    roll_money(0);
}

void ResultPenalty_02::count(const Scoring &scoring, Times times) {
    SetRemainCardInfo();
    const int place = table()->place_of(scoring.loser);
    // The count of cards is the base from which the first item's roll starts. It is stored now,
    // though TurnCards writes the visible number card by card.
    m_nMulti = scoring.multiplier(0);
    start(TurnCards(place, times.card));
    const size_t shown = std::min(scoring.items.size(), ITEMS_SHOWN);
    for (size_t i = 0; i < shown; i++) {
        // The last item shown also brings in the factors of those beyond ITEMS_SHOWN, so the panel
        // still ends on the full product. With 5 cards and factors 2 and 3 the items make 10 and
        // 30.
        const int64_t makes = i + 1 == shown ? scoring.multiplier() : scoring.multiplier(i + 1);
        start(ShowItem(scoring.items[i], place, makes, times.item_starts(scoring, i), times.card));
    }
}

// Each card comes out from the place of the one before it: mine a step before it turns, the opponent's while it does.
Routine ResultPenalty_02::TurnCards(int place, double step) {
    const CardRow row = cards->lay_closed(place);
    for (size_t i = 1; i < row.size(); i++)
        row[i]->object()->color.a = 0;
    // The opponent's first card lies open from the start, and the face_up check below then spares
    // it a second turn.
    if (place != 0 && !row.empty())
        row[0]->show(row[0]->value());
    co_await seconds(FIRST_CARD);
    for (size_t i = 0; i < row.size(); i++) {
        TableCard &card = *row[i];
        // The goal is noted before the card is set back to its neighbour's place. The first card
        // has no neighbour and starts from its own.
        const Pose end = card.target;
        if (place != 0)
            co_await seconds(step);
        card.set_Pos(row[i ? i - 1 : 0]->target);
        card.MoveTo(end, step * CARD_SLIDES);
        if (place == 0)
            co_await seconds(step);
        if (!card.face_up())
            card.CardOpen(card.value(), CARD_TURNS);
        // The sounds rise with the cards up to number 8, which all later cards repeat.
        EffPlay(std::string(GS_COMBO) + std::to_string(std::min<int>(i, HIGHEST_COMBO)));
        write_multiplier(i + 1);
        openDummy->position = end.at;
        openDummy.play();
    }
}

// The item is taken by value because the routine goes on after its caller has returned, when a
// reference could point to nothing.
Routine ResultPenalty_02::ShowItem(Item item, int place, int64_t makes, double delay, double card_step) {
    co_await seconds(delay);
    double reddens = 0;
    for (TableCard *card : cards->hand(place))
        if (std::ranges::count(item.cards, card->value()))
            card->SetTintColor(Card::penalty, TINT, std::exchange(reddens, reddens + card_step));
    if (item.kind == Item::HEART) {
        tienlen().mission().LightRotate(OPPOSITE - place);
        // The heart flies beside this routine, not before it. It lands after .2 s and begins to
        // fade after .4 s, just when the factor appears.
        start(FlySpareHeart(source(item, place), item.factor));
    }
    co_await seconds(ITEM_TIMES[item.kind].appears);

    EffPlay(GS_PENALTY);
    const Widget flying(&pfMulti.clone(*items->object()));
    Digits(flying->find("digits")).set_text(factor_text(item.factor));
    Widget(flying->find("glow")).set_color(glow_of(makes));
    flying->position = source(item, place);
    co_await seconds(ITEM_TIMES[item.kind].stays);

    EffPlay(GS_PENALTY_MOVE);
    move_to(*flying.object(), multiplier_place(), {.seconds = FLIGHT});
    scale_to(*flying.object(), {.4f, .4f}, {.seconds = FLIGHT});
    // This wait matches the two motions above, so the copy is removed on arrival and the mark and
    // the roll follow at once.
    co_await seconds(FLIGHT);
    flying->destroy();
    _setHistory(item, place);
    _raisePenlaty(makes);
}

// A copy of the winner's heart; the heart itself stays at the seat.
Routine ResultPenalty_02::FlySpareHeart(Vec2 from, int factor) {
    pHeartDummy.set_sprite("mission-heart-" + std::to_string(factor));
    pHeartDummy->position = from;
    pHeartDummy.set_alpha(1);
    pHeartDummy.set_active(true);
    co_await until_ended(move_to(*pHeartDummy.object(), multiplier_place(), {.seconds = FLIGHT}));
    co_await until_ended(fade_to(*pHeartDummy.object(), 0, {.seconds = FADE, .delay = FADE}));
    pHeartDummy.set_active(false);
}

// With short times an item can overtake the one before it, whose factor it then brings along.
void ResultPenalty_02::_raisePenlaty(int64_t makes) {
    EffPlay(GS_GROWTH);
    // The roll starts from the former goal, and max keeps a late item from lowering it. If 30 has
    // arrived before 10, the goal stays 30.
    _nowMulti = std::exchange(m_nMulti, std::max(m_nMulti, makes));
    PenaltyRoll(MULTIPLIER_ROLLS, 0);
}

void ResultPenalty_02::PenaltyRoll(double time, double delay) {
    // A roll still under way is stopped first, or two tweens would write the same digits.
    pRoll.stop();
    pRoll = tween(*this, {.seconds = time, .delay = delay, .done = {this, &ResultPenalty_02::_penatlyScale}},
                  &ResultPenalty_02::roll_multiplier);
}

// ---- offered, but nothing calls them

void ResultPenalty_02::StartCntAni(double rollTime, double delay) {
    // Start and goal are the same here, so a value of ten or more stands still, while a smaller
    // one spins until the end.
    _nowMulti = m_nMulti;
    PenaltyRoll(rollTime, delay);
}

void ResultPenalty_02::_playEarthQuake() { play_clip(*objMain.object(), "EarthQuake1"); }

void ResultPenalty_02::AntiSet(int card_count, double time) {
    endLbMoney = m_nAnti * card_count;
    tween(*this, {.seconds = time, .ease = Ease::linear}, &ResultPenalty_02::roll_ante);
}

void ResultPenalty_02::roll_ante(float share) { m_lbAnti.set_text(short_money(rolled(m_nAnti, endLbMoney, share))); }

void ResultPenalty_02::startCountAni(const Scoring &scoring) {
    if (const int place = table()->place_of(scoring.loser); place >= 0)
        start(ShowItem({Item::KEPT, scoring.count}, place, scoring.multiplier(0), 0, 0));
}

Routine ResultPenalty_02::ResultMove(double delay, double time, int place) {
    co_await seconds(delay);
    const Vec2 home = m_numPanel->position;
    // The money is placed relative to the panel, so the panel's own position is taken off the
    // seat's.
    const Vec2 seat = cards->positions().of(place).hand - resultPanel->position;
    co_await until_ended(move_to(*m_numPanel.object(), seat, {.seconds = time}));
    co_await until_ended(fade_to(*m_numPanel.object(), 0));
    // By now the money is fully faded, so the jump back isn't seen. roll_money sets its alpha
    // again.
    m_numPanel->position = home;
}
