/*
 * Settles how a round ends and who owes whom for it. When a hand runs out, hand_emptied() notes
 * its place in the shared `ranks`, and after a pause either play goes on or the hands are opened.
 * debts() reads `ranks`, the cards left in `hands` and the items of penalties(), and counts in
 * antes. Special winners replace this by fixed sums, so penalties() is empty then.
 */
#include "games/tienlen/messages.hpp"
#include "games/tienlencommon/kept_cards.hpp"
#include "peer/tables/tienlen/referee.hpp"
#include <algorithm>

namespace peer {
namespace {
using enum PENALTY_TYPE;
constexpr int SPECIAL_ANTES = 10;

st_PENALTY_INFO item(PENALTY_TYPE type, int factor) { return {int(type), factor, {}}; }

// Under the rank rule all play on for their places; under the others the first empty hand wins from everybody.
class Referee_01 : public TienLenReferee {
    using TienLenReferee::TienLenReferee;

    bool plays_by(RULE_01 rule) const { return table.room.rule == int(rule); }
    bool plays_for_ranks() const { return !plays_by(RULE_01::SCORE_RULE) && !plays_by(RULE_01::TRADITION); }
    int ranked(int rank) const {
        const auto found = std::ranges::find(ranks, rank, [](const auto &one) { return one.second; });
        return found == ranks.end() ? NOBODY : found->first;
    }

    void hand_emptied(Seat &seat) override {
        // The seat's own hand must be empty already, so that the first one out gets 1. Frozen
        // hands still hold cards and take up no place here.
        const int rank = std::ranges::count_if(hands, [](const auto &hand) { return hand.second.empty(); });
        ranks[seat.serial] = rank;
        if (plays_for_ranks()) {
            table.tell(R_ALLCARDDROP<1>{seat.user(), rank, 0, times({600})});
            freeze();
        }
        // Two unranked hands are needed to play on. Of four, one out and one frozen leave 4 - 2 =
        // 2, and the turn passes; a second frozen hand leaves 1, and the ranking ends.
        table.after(1.5, [this] { plays_for_ranks() && hands.size() - ranks.size() > 1 ? next_turn() : rank_last(); });
    }

    // They all share the last place. A later call finds them in `ranks` and doesn't announce them
    // again.
    void freeze() { // those who have not played a card yet
        R_13PENALTY<1> message{.nRANK = int(hands.size()), .lANITIME = times({600, 300, 300})};
        for (const auto &[serial, hand] : hands)
            if (hand.size() == FULL_HAND && ranks.emplace(serial, hands.size()).second)
                message.lUSER.push_back(table.at(serial)->user());
        if (!message.lUSER.empty())
            table.tell(message);
    }

    // The first free place isn't always the last: with 1, 2 and a frozen 4 taken, the remaining
    // hand gets 3.
    void rank_last() {
        int rank = 1;
        while (ranked(rank) != NOBODY)
            rank++;
        for (const auto &[serial, hand] : hands)
            if (plays_for_ranks() && ranks.emplace(serial, rank).second)
                table.tell(R_RANKINFO<1>{{{table.at(serial)->user(), rank}}, times({600})});
        open_hands();
    }

    List<st_PENALTY_INFO> penalties(int serial) const override {
        if (!special_winners.empty())
            return {};
        List<st_PENALTY_INFO> items = FindPenalty(hands.at(serial));
        if (hands.at(serial).size() == FULL_HAND)
            items.push_back(item(PENALTY_NOREG, 2));
        if (hands.at(serial).empty() && heart_factor(serial) > 1)
            items.push_back(item(MISSION_SUCCESS, heart_factor(serial)));
        return items;
    }

    std::vector<Debt> debts() const override {
        std::vector<Debt> all;
        const int last = hands.size();
        for (const auto &[serial, rank] : ranks) {
            for (int winner : special_winners)
                if (rank != 1)
                    all.push_back({serial, winner, SPECIAL_ANTES});
            if (!special_winners.empty() || rank == 1 || (rank == 2 && last > 2))
                continue;
            // Of four, the last pays the first 2 antes and the third pays the second 1.
            const int to = rank == last || ranked(2) == NOBODY ? ranked(1) : ranked(2);
            int64_t antes = plays_by(RULE_01::SCORE_RULE) ? hands.at(serial).size() : rank == last ? 2 : 1;
            // PENALTY_NOREG doubles what has been added up before it, so penalties() must put it
            // behind the items of FindPenalty(). The last with an item of 3 and a full hand owes 2
            // + 2 = 4, doubled to 8, before the receiver's heart factor.
            for (const st_PENALTY_INFO &penalty : penalties(serial))
                antes += penalty.nTYPE == int(PENALTY_NOREG) ? antes : penalty.nMULT - 1;
            all.push_back({serial, to, antes * heart_factor(to)});
        }
        return all;
    }
};

// The loser pays an ante for each card, times everything that is held against him.
class Referee_02 : public TienLenReferee {
    using TienLenReferee::TienLenReferee;

    void hand_emptied(Seat &seat) override {
        ranks[seat.serial] = 1;
        table.after(1.5, [this] { open_hands(); });
    }

    List<st_PENALTY_INFO> penalties(int serial) const override {
        List<st_PENALTY_INFO> items;
        if (!special_winners.empty())
            return items;
        // Throws for a hand without a rank, so each needs one before this is called, unless there
        // is a special winner.
        if (ranks.at(serial) == 1) {
            if (heart_factor(serial) > 1)
                items.push_back(item(MISSION_SUCCESS, heart_factor(serial)));
            return items;
        }
        items = FindPenalty(hands.at(serial));
        if (hands.at(serial).size() == FULL_HAND)
            items.push_back(item(PENALTY_NOREG, 2));
        if (std::ranges::count(trick._lPattern.back().lCard, THREE_OF_SPADES))
            items.push_back(item(LASTREG_S3_SUCCESS, 2));
        return items;
    }

    List<st_TIME> opening_times() const override {
        return special_winners.empty() ? times({200, 900, 400}) : TienLenReferee::opening_times();
    }

    // Five cards with two items against them take 2.3 + 5 * .3 + 2 * .9 = 5.6 seconds, if the
    // winner's empty hand has no item.
    double opening_takes() const override {
        double seconds = 2.3;
        for (const auto &[serial, hand] : hands)
            seconds += (special_winners.empty() ? .3 : .1) * hand.size() + .9 * penalties(serial).size();
        return seconds;
    }

    std::vector<Debt> debts() const override {
        // The lowest rank wins from the highest; equal ranks cancel out and nobody pays. `ranks`
        // must not be empty.
        const auto [winner, loser] = std::ranges::minmax_element(ranks, {}, [](const auto &one) { return one.second; });
        if (winner->second == loser->second)
            return {};
        int64_t antes = special_winners.empty() ? hands.at(loser->first).size() : 2 * FULL_HAND;
        // Items of both hands count: five cards, a heart factor of 2 for the winner and an item of
        // 3 for the loser make 5 * 2 * 3 = 30 antes.
        for (const auto &[serial, hand] : hands)
            for (const st_PENALTY_INFO &penalty : penalties(serial))
                antes *= penalty.nMULT;
        return {{loser->first, winner->first, antes}};
    }
};

const Referees<Referee_01> tienlen({.family = 1, .buttons = {0, 2, 6, 7}});
const Referees<Referee_02> solo({.family = 2, .buttons = {0, 2, 6, 7}});

} // namespace
} // namespace peer
