#include "games/tienlensolo/game_main_02.hpp"
#include "core/global_functions.hpp"
#include "core/global_infos.hpp"
#include "core/text_tables.hpp"
#include "games/tienlencommon/kept_cards.hpp"
#include "games/tienlensolo/ante.hpp"

using namespace tienlen_sounds;

COMPONENT(GameMain_02);

namespace {
constexpr size_t OPENING_TIMES = 3;
constexpr double SUMMARY = .3;

int opposite_mine(int serial, int mine, int) { return serial == std::max(mine, 0) ? 0 : OPPOSITE; }

constexpr CoinLadder RESULT_COINS{1, 2, 10, 25, 50, 100};
} // namespace

const TableKind GameMain_02::solo_kind = [] {
    TableKind solo = kind_of(2, 2, opposite_mine, MoneyTostrComma);
    solo.social.yellow_card_lower = 0;
    return solo;
}();

GameMain_02::GameMain_02() : TienLenMain(solo_kind, CHECK_TIENLEN_02()) {}

const std::string &GameMain_02::text(LTEXTTIENLENIDX index) const { return LTEXTTIENLENSOLO::get(index); }

std::string GameMain_02::MoneyTostrComma(int64_t money) {
    return money < 1000 ? std::to_string(money) : ANTE_02::int_2_char(money / 1000) + "K";
}

void GameMain_02::entered() {
    if (const auto &room = cGlobalInfos::_g_pacIntoRoomOK<2>) {
        nRuleCardOption = room->nRULE1;
        stAnte = room->stANTE.value();
    }
    ui().set_room(LTEXTUI::get(LTEXTUIIDX::T_TIENLEN1VS1), GetRoomAnti(stAnte));
    panel->SetAnti(stAnte);
    TienLenMain::entered();
}

void GameMain_02::settle() {
    TienLenMain::settle();
    panel->show(scoring);
    for (const Player *seat : {players[0], players[OPPOSITE]})
        joker_of(*seat).StartAni(seat->on_turn() ? Joker_02::WAIT : Joker_02::GONE);
}

// The counting can't go on without the cards.
void GameMain_02::hand_gone(const Player &seat) {
    if (seat.serial() == scoring.loser)
        panel->show(scoring);
}

void GameMain_02::order_play(std::vector<int> &play) const { std::ranges::sort(play, {}, tienlen_order); }

void GameMain_02::last_card(const TienLenPlayer &seat, PlayTimes flight) {
    if (round.finishers > 1 || !round.isPenalty())
        return;
    say_later(flight.lands(0), M_HA_LASTCARD_01, seat.sex());
    ::start(*cards().object(), CloseMyHand(flight.lands(0)));
}

Routine GameMain_02::CloseMyHand(double delay) {
    co_await seconds(delay);
    if (hand_at(0).open)
        co_return;
    HandCardReturn();
    cards().MoveBack();
}

// The pile at the top spreads. The hand at the bottom lies as it is until it is counted.
void GameMain_02::penalised(const Player &seat, int, double seconds) {
    if (seat.place() == 0)
        return;
    cards().show_hand(seat.place());
    cards().spread_hand(seat.place(), seconds);
}

// ---- the opening

const Player &GameMain_02::loser(const List<st_OPENDATA> &opened) const {
    const auto loss = [&](int place) {
        const int serial = players[place]->serial();
        size_t cards = hand_at(place).lHand.size();
        for (const st_OPENDATA &entry : opened)
            if (entry.stUSER.nSERIAL == serial)
                cards = round.cards_left(entry).size();
        const bool walked_out = !seating.chair(serial) || seating.has_newcomer(serial);
        return std::pair(walked_out && cards > 0, cards);
    };
    return *players[loss(0) > loss(OPPOSITE) ? 0 : OPPOSITE];
}

void GameMain_02::score(const Player &lost, const List<st_PENALTY_INFO> &his, bool heart) {
    Hand &hand = hand_of(lost);
    scoring = {lost.serial(), hand.lHand.size(), his, heart ? mission_factor(round.mission.type) : 0};
    for (const Scoring::Item &item : scoring.items)
        hand.mark(item.cards);
    hand.is13Penalty = hand.lHand.size() == FULL_HAND;
    hand.open = true;
}

// Who came back during a special hand has not seen it, and knows it by an opening without a play and without a count.
bool GameMain_02::won_at_once(const Any<R_CARDOPEN> &message) const {
    return !round.isPenalty() || (round.rules._lPattern.empty() && message.lUSER[0].lANITIME.size() < OPENING_TIMES);
}

void GameMain_02::open_hands(const Any<R_CARDOPEN> &message) {
    if (message.lUSER.empty() || won_at_once(message))
        return open_plainly(message);
    end_play(message.nSTEP);
    const Player &lost = loser(message.lUSER);
    List<st_PENALTY_INFO> of_the_loser;
    bool heart = false;
    for (const st_OPENDATA &entry : message.lUSER)
        if (const Player *holder = player(entry.stUSER.nSERIAL); holder == &lost) {
            hand_of(lost).reveal(round.cards_left(entry));
            of_the_loser = entry.lPENALTY;
        } else if (holder)
            heart |= has_penalty(entry.lPENALTY, PENALTY_TYPE::MISSION_SUCCESS);
    const bool stamped = hand_of(lost).is13Penalty;
    score(lost, of_the_loser, heart);
    round.forget_passes();

    cards().SummaryCard(SUMMARY);
    red->StartAni(Joker_02::ENTER);
    blue->StartAni(Joker_02::ENTER);
    const std::vector<double> given = times_of(message.lUSER[0].lANITIME, OPENING_TIMES);
    const ResultPenalty_02::Times times{.card = given[0] + .1, .item = given[1], .extra = given[2]};
    panel->count(scoring, times);
    for (size_t i = 0; i < scoring.items.size(); i++)
        if (scoring.items[i].kind == Scoring::Item::THIRTEEN && !stamped)
            player_at(lost.place()).set13Penalty(times.item_starts(scoring, i));
}

// ---- the result

void GameMain_02::result(const Any<R_RESULT> &message, ResultTimes times) {
    if (scoring.loser != NOBODY) {
        cards().settle(true); // what is still being counted ends
        panel->show(scoring);
        scoring.paid = true;
        panel->NumStart(scoring, times.roll);
        panel->endAnti();
        if (TienLenPlayer *seat = player(scoring.loser))
            seat->end_shows();
    }
    const st_RESULT *first = nullptr, *second = nullptr;
    for (const st_RESULT &entry : message.lUSER) {
        if (TienLenPlayer *seat = player(entry.stUSER.nSERIAL))
            set_Result(*seat, entry, times);
        if (player(entry.stUSER.nSERIAL) && (entry.nRANK == 1 || entry.nRANK == 2))
            (entry.nRANK == 1 ? first : second) = &entry;
    }
    if (message.lUSER.size() != 2 || !first || !second)
        return;
    const Player &winner = *player(first->stUSER.nSERIAL);
    fly_coins(*player(second->stUSER.nSERIAL), winner, CoinCount(in_antes(first->stRESULTMONEY.value()), RESULT_COINS),
              times.move, times.wait + times.roll, winner.place());
}

void GameMain_02::set_Result(TienLenPlayer &seat, const st_RESULT &entry, ResultTimes times) {
    const bool won = entry.nRANK == 1;
    hand_of(seat).won = won;

    if (seating.IsMySerial(seat.serial()))
        play_result_sounds(won);
    if (won)
        seat.PlayWinEff();
    joker_of(seat).StartAni(won ? Joker_02::HAPPY : Joker_02::THANKYOU);
    const double arrives = times.wait + times.roll + times.move;
    const bool counted = scoring.loser != NOBODY; // the panel says the amount
    if (!counted)
        seat.roll_amount(entry.stRESULTMONEY.value(), times.roll, times.wait + 1);
    pay(seat, entry, arrives, !counted);
}

void GameMain_02::play_result_sounds(bool won) const {
    const int64_t multiplier = scoring.multiplier();
    const int size = (multiplier > 1) + (multiplier > 10) + (multiplier > 100);
    if (won) {
        EffPlay(round.isPenalty() ? GS_WIN : GS_J_WIN);
        VoicePlay(std::array{M_HA_WIN_1_01, M_HA_WIN_2_01, M_HA_WIN_3_01, M_HA_WIN_4_01}[size], Sound::my_sex());
    } else if (round.isPenalty()) {
        EffPlay(GS_LOSE);
        VoicePlay(std::array{M_HA_LOSE_1_01, M_HA_LOSE_2_01, M_HA_LOSE_3_01, M_HA_LOSE_4_01}[size], Sound::my_sex());
    } else
        EffPlay(GS_J_LOSE);
}

// The snapshot names no penalties, so the table finds them itself. Without a last play the game was won at once.
void GameMain_02::restored(const Any<R_GAMESTATE> &) {
    scoring = {};
    if (round.gStep < GAME_STEP::IS_OPEN || round.rules._lPattern.empty())
        return;
    const Player &lost = loser();
    List<st_PENALTY_INFO> penalties = FindPenalty(hand_of(lost).lHand);
    if (std::ranges::count(round.rules._lPattern.back().lCard, THREE_OF_SPADES))
        penalties.push_back({int(PENALTY_TYPE::LASTREG_S3_SUCCESS), 2, {}});
    score(lost, penalties, among(round.mission.holders, players[OPPOSITE - lost.place()]->serial()));
    scoring.paid = round.gStep >= GAME_STEP::IS_RESULT;
}

// ---- offered, but nothing calls them

std::string GameMain_02::MoneyTostr(int64_t money) {
    const int64_t size = std::abs(money);
    if (size < 1000)
        return std::to_string(money);
    return (money < 0 ? "-" : "") + cGlobalFunctions::GetSeptString(size / 1000) + "." +
           std::to_string(size / 100 % 10) + "K";
}

const std::string &GameMain_02::GetInfoText() const {
    return text(LTEXTTIENLENIDX(int(LTEXTTIENLENIDX::T_OPTION_1) + nRuleCardOption - 1));
}

void GameMain_02::SetResult() {
    panel->SetRemainCardInfo();
    cards().SummaryCard(SUMMARY);
}
