#include "games/tienlensolo/result_penalty.hpp"
#include "core/global_functions.hpp"
#include "core/text_tables.hpp"
#include "engine/motion/clip.hpp"
#include "games/tienlencommon/shows/mission.hpp"
#include "games/tienlencommon/tienlen_main.hpp"

using namespace tienlen_sounds;
using Item = Scoring::Item;

COMPONENT(ResultPenalty_02);

namespace {
constexpr double FIRST_CARD = .25, ITEM_STAYS = .85, ITEM_FLIES = .2, MULTIPLIER_ROLLS = .5;
constexpr size_t ITEMS_SHOWN = 10; // further ones only count
constexpr int HIGHEST_COMBO = 8;
constexpr int GLOWS_FROM = 11, SHINES_FROM = 101;
constexpr Vec2 MY_MARK{-40, -50}, THEIR_MARK{-40, 135}; // on the card

std::string factor_text(int64_t factor) { return "x" + cGlobalFunctions::GetSeptString(factor); }
} // namespace

void ResultPenalty_02::SetAnti(int64_t anti) {
    m_nAnti = anti;
    m_lbAnti.set_text(LTEXTUI::get(LTEXTUIIDX::T_ANTI) + " " + cGlobalFunctions::GetGameMoneyString(anti));
}

void ResultPenalty_02::show(const Scoring &scoring) {
    stop_all();
    pRoll.stop();
    while (!items->children().empty())
        items->children().back()->destroy();
    const int place = table()->place_of(scoring.loser);
    resultPanel.set_active(place >= 0);
    if (place < 0)
        return;
    write_multiplier(scoring.multiplier());
    for (size_t i = 0; i < std::min(scoring.items.size(), ITEMS_SHOWN); i++)
        _setHistory(scoring.items[i], place);
    _nGold = scoring.money(m_nAnti);
    roll_money(scoring.paid);
}

void ResultPenalty_02::write_multiplier(int64_t value) {
    multiplier.set_text(factor_text(value));
    m_sprMultiEff1.set_active(value >= GLOWS_FROM);
    m_sprMultiEff2.set_active(value >= SHINES_FROM);
}

void ResultPenalty_02::roll_multiplier(float share) { write_multiplier(rolled(_nowMulti, m_nMulti, share)); }

void ResultPenalty_02::roll_money(float share) {
    money.set_text(dotted_gain(rolled(m_nAnti, _nGold, share)).substr(m_nAnti > 0));
    m_numPanel.set_alpha(share > 0 ? 1 : .5f);
}

void ResultPenalty_02::NumStart(const Scoring &scoring, double seconds) {
    _nGold = scoring.money(m_nAnti);
    if (_nGold != m_nAnti)
        EffPlay(GS_RESULT_MONEY);
    tween(*this, {.seconds = seconds, .ease = Ease::linear}, &ResultPenalty_02::roll_money);
}

TableCard *ResultPenalty_02::card_of_item(const Item &item, int place) const {
    const CardRow &hand = cards->hand(place);
    const auto found = item.cards.empty() ? hand.end() : std::ranges::find(hand, item.cards.back(), &Card::value);
    return found == hand.end() ? nullptr : *found;
}

Vec2 ResultPenalty_02::source(const Item &item, int place) const {
    const PositionManager &positions = cards->positions();
    if (item.kind == Item::LAST_THREE)
        return PositionManager::summary(0, 1).at;
    if (item.kind == Item::HEART)
        return positions.of(2 - place).heart->position;
    const TableCard *card = place == 0 ? card_of_item(item, place) : nullptr;
    return card ? card->target.at : positions.of(place).hand->position;
}

void ResultPenalty_02::_setHistory(const Item &item, int place) {
    const TableCard *card = card_of_item(item, place);
    if (!card)
        return;
    Object &mark = pfMark.clone(*items.object());
    Digits(mark.find("digits")).set_text(factor_text(item.factor));
    const Pose &pose = card->target;
    mark.position = Affine::placed(pose.at, pose.angle, {pose.scale, pose.scale})(place == 0 ? MY_MARK : THEIR_MARK);
}

void ResultPenalty_02::count(const Scoring &scoring, Times times) {
    show({});
    resultPanel.set_active(true);
    write_multiplier(1);
    roll_money(0);
    start(Count(scoring, times));
}

Routine ResultPenalty_02::Count(Scoring scoring, Times times) {
    const int place = table()->place_of(scoring.loser);
    co_await TurnCards(place, times.card);
    m_nMulti = scoring.multiplier(0);
    bool extra = false;
    const size_t shown = std::min(scoring.items.size(), ITEMS_SHOWN);
    for (size_t i = 0; i < shown; i++) {
        if (scoring.items[i].kind >= Item::THIRTEEN && !std::exchange(extra, true))
            co_await seconds(times.extra);
        start(ShowItem(scoring.items[i], place, i + 1 == shown ? scoring.multiplier() : scoring.multiplier(i + 1)));
        co_await seconds(times.item);
    }
}

// Each card comes out from the place of the one before it.
Routine ResultPenalty_02::TurnCards(int place, double step) {
    const CardRow row = cards->lay_closed(place);
    for (size_t i = 1; i < row.size(); i++)
        row[i]->object()->color.a = 0;
    co_await seconds(FIRST_CARD);
    for (size_t i = 0; i < row.size(); i++) {
        TableCard &card = *row[i];
        const Pose end = card.target;
        card.set_Pos(row[i ? i - 1 : 0]->target);
        card.MoveTo(end, step * .3);
        co_await seconds(step);
        card.CardOpen(card.value(), .15);
        EffPlay(std::string(GS_COMBO) + std::to_string(std::min<int>(i, HIGHEST_COMBO)));
        write_multiplier(i + 1);
        openDummy->position = end.at;
        openDummy.play();
    }
}

Routine ResultPenalty_02::ShowItem(Item item, int place, int64_t makes) {
    EffPlay(GS_PENALTY);
    for (TableCard *card : cards->hand(place))
        if (std::ranges::count(item.cards, card->value()))
            card->SetTintColor(Card::penalty, .3);
    if (item.kind == Item::HEART)
        tienlen().mission().LightRotate(2 - place);

    const Widget flying(&pfMulti.clone(*items.object()));
    Digits(flying->find("digits")).set_text(factor_text(item.factor));
    flying->find("heart")->set_active(item.kind == Item::HEART);
    flying->position = source(item, place);
    co_await seconds(ITEM_STAYS);
    EffPlay(GS_PENALTY_MOVE);
    move_to(*flying.object(), resultPanel->position + m_objMultiScale->position, {.seconds = ITEM_FLIES});
    scale_to(*flying.object(), {.4f, .4f}, {.seconds = ITEM_FLIES});
    co_await seconds(ITEM_FLIES);
    flying->destroy();
    _setHistory(item, place);

    EffPlay(GS_GROWTH);
    pRoll.stop();
    _nowMulti = std::exchange(m_nMulti, makes);
    pRoll = tween(*this, {.seconds = MULTIPLIER_ROLLS}, &ResultPenalty_02::roll_multiplier);
    play_clip(*m_objMultiScale.object(), "pulse");
}

void ResultPenalty_02::AntiSet(int card_count, double time) {
    endLbMoney = m_nAnti * card_count;
    tween(*this, {.seconds = time, .ease = Ease::linear}, &ResultPenalty_02::roll_ante);
}

void ResultPenalty_02::roll_ante(float share) { m_lbAnti.set_text(short_money(rolled(m_nAnti, endLbMoney, share))); }

void ResultPenalty_02::startCountAni(const Scoring &scoring) {
    if (const int place = table()->place_of(scoring.loser); place >= 0)
        start(ShowItem({Item::KEPT, scoring.count}, place, scoring.multiplier(0)));
}

Routine ResultPenalty_02::ResultMove(double delay, double time, int place) {
    co_await seconds(delay);
    const Vec2 home = m_numPanel->position;
    const Vec2 seat = cards->positions().of(place).hand->position - resultPanel->position;
    co_await until_ended(move_to(*m_numPanel.object(), seat, {.seconds = time}));
    co_await until_ended(fade_to(*m_numPanel.object(), 0));
    m_numPanel->position = home;
}
