#include "games/tienlen/game_main_01.hpp"
#include "core/global_functions.hpp"
#include "core/global_infos.hpp"
#include "core/text_tables.hpp"
#include "games/tienlencommon/shows/mission.hpp"

using namespace tienlen_sounds;

COMPONENT(GameMain_01);

namespace {
constexpr int BIG_WIN = 10;        // antes
constexpr double RANK_PULSE = 1.8; // from the end of its spin until it rests
} // namespace

const TableKind GameMain_01::tienlen_kind = kind_of(1, PLACES, place_after_mine, cGlobalFunctions::GetGameMoneyString);

GameMain_01::GameMain_01() : TienLenMain(tienlen_kind, CHECK_TIENLEN_01()) {}

const std::string &GameMain_01::text(LTEXTTIENLENIDX index) const { return LTEXTTIENLEN::get(index); }

void GameMain_01::entered() {
    if (const auto &room = cGlobalInfos::_g_pacIntoRoomOK<1>) {
        nRuleCardOption = room->nRULE1;
        stAnte = room->stANTE.value();
    }
    const bool known = nRuleCardOption >= int(RULE_01::RANK_RULE) && nRuleCardOption <= int(RULE_01::TRADITION);
    ui().set_room(known ? text(LTEXTTIENLENIDX(int(LTEXTTIENLENIDX::T_OPTION_1) + nRuleCardOption - 1)) : "",
                  GetRoomAnti(stAnte));
    TienLenMain::entered();
}

void GameMain_01::last_card(const TienLenPlayer &seat, PlayTimes flight) {
    if (!round.chop.plays.empty() && round.chop.plays.back() == round.rules._lPattern.back().lCard)
        clear_chop();
    if (round.finishers > 1)
        say_later(flight.lands(0), round.finishers == 2 ? M_HA_RANK_2_01 : M_HA_RANK_3_01, seat.sex());
    else if (round.isPenalty() && my_hand().lHand.size() != FULL_HAND)
        say_later(flight.lands(round.rules._lPattern.back().lCard.size() - 1), M_HA_RANK1_01, seat.sex());
}

void GameMain_01::ranked(const Player &seat) {
    hand_of(seat).locked = true;
    if (seat.mine())
        HandCardReturn();
}

void GameMain_01::penalised(const Player &seat, int rank, double) {
    hand_of(seat).rank = rank;
    hand_of(seat).locked = true;
    hand_of(seat).all_marked = round.isPenalty();
    cards().show_hand(seat.place());
    HandCardReturn();
}

void GameMain_01::open_hands(const R_01_CARDOPEN &message) {
    open_plainly(message);
    if (plays_by(RULE_01::SCORE_RULE) || plays_by(RULE_01::TRADITION))
        round.forget_passes();
}

void GameMain_01::penaltyInfoSetting(Hand &hand, const List<st_PENALTY_INFO> &lPenalty) const {
    for (const st_PENALTY_INFO &penalty : lPenalty)
        hand.mark(cards_of(penalty));
    hand.is13Penalty |= plays_by(RULE_01::TRADITION) && has_penalty(lPenalty, PENALTY_TYPE::PENALTY_NOREG);
}

void GameMain_01::result(const R_01_RESULT &message, ResultTimes times) {
    play_result_sounds(message);
    for (const st_RESULT &entry : message.lUSER)
        if (TienLenPlayer *seat = player(entry.stUSER.nSERIAL))
            set_Result(*seat, entry, times, message.lUSER.size() >= PLACES);
    fly_result_coins(message, times);
}

void GameMain_01::set_Result(TienLenPlayer &seat, const st_RESULT &entry, ResultTimes times, bool of_four) {
    Hand &hand = hand_of(seat);
    const bool rank_is_news = hand.rank == 0 && !plays_by(RULE_01::TRADITION);
    hand.won = entry.nRANK == 1;
    if (!plays_by(RULE_01::TRADITION))
        hand.rank = entry.nRANK;
    if (plays_by(RULE_01::SCORE_RULE))
        hand.score = entry.nSCORE;
    seat.setRank(times.wait);
    if (hand.won && rank_is_news)
        seat.delay_win_mark(times.wait + RANK_PULSE);
    if (entry.nRANK == 1 || (entry.nRANK == 2 && of_four))
        seat.PlayWinEff();
    const bool paid_second = of_four && (entry.nRANK == 2 || entry.nRANK == 3);
    const double delay = times.wait + (paid_second ? times.move : 0);
    seat.roll_amount(entry.stRESULTMONEY.value(), times.roll, delay);
    pay(seat, entry, delay, true);
    if (has_penalty(entry.lPENALTY, PENALTY_TYPE::MISSION_SUCCESS))
        mission().LightRotate(seat.place());
}

void GameMain_01::play_result_sounds(const R_01_RESULT &message) const {
    const auto mine = std::ranges::find_if(
        message.lUSER, [this](const st_RESULT &entry) { return seating.IsMySerial(entry.stUSER.nSERIAL); });
    const bool watched = mine == message.lUSER.end();
    if (watched || mine->nRANK == 1) {
        const bool big = !watched && mine->stRESULTMONEY.value() > BIG_WIN * stAnte;
        EffPlay(round.isPenalty() ? GS_WIN : GS_J_WIN);
        VoicePlay(big ? M_HA_WIN_BIG_01 : M_HA_WIN_01, Sound::my_sex());
        return;
    }
    EffPlay(round.isPenalty() ? GS_LOSE : GS_J_LOSE);
    if (mine->nRANK == PLACES)
        VoicePlay(round.isPenalty() ? M_HA_LOSE_01 : M_HA_LOSE_JOKBO_01, Sound::my_sex());
}

// The last pay the first; then, of four, the third pays the second.
void GameMain_01::fly_result_coins(const R_01_RESULT &message, ResultTimes times) const {
    const size_t count = message.lUSER.size();
    if (count < 2 || count > PLACES)
        return;
    std::array<std::vector<const st_RESULT *>, PLACES + 1> rank;
    for (const st_RESULT &entry : message.lUSER)
        if (entry.nRANK <= PLACES && player(entry.stUSER.nSERIAL))
            rank[entry.nRANK].push_back(&entry);
    auto fly = [&](const st_RESULT &from, const st_RESULT &to, double wait) {
        const Player &payer = *player(from.stUSER.nSERIAL);
        const int coins = CoinCount(in_antes((count == 3 ? to : from).stRESULTMONEY.value()), USUAL_COINS);
        fly_coins(payer, *player(to.stUSER.nSERIAL), coins, times.move, wait, payer.place());
    };
    for (const st_RESULT *last : rank[count])
        for (const st_RESULT *first : rank[1])
            fly(*last, *first, times.wait);
    const auto &paid_by_third = rank[rank[PLACES].size() == 2 ? 1 : 2];
    if (count == PLACES && !rank[3].empty() && !paid_by_third.empty())
        fly(*rank[3][0], *paid_by_third[0], times.wait + times.move);
}

void GameMain_01::restored(const R_01_GAMESTATE &state) {
    round.finishers = 0;
    for (const st_STATE_PLAYER &entry : state.lUSERSTATE)
        if (const Player *holder = player(entry.stUSER.nSERIAL); holder && entry.nRANK >= 1 && entry.nRANK < PLACES) {
            hand_of(*holder).rank = entry.nRANK;
            round.finishers += entry.lCARDS.empty();
        }
}
