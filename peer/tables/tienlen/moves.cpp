/*
 * Picks plays by listing the combinations in a hand and having CHECK_TIENLEN judge them. The
 * public functions rely on the order of that list, and of the cards within a play: the lowest rank
 * comes first.
 */
#include "peer/tables/tienlen/moves.hpp"
#include <algorithm>
#include <array>

namespace peer {
namespace {
using Play = std::vector<int>;
using Ranks = std::array<Play, TWO + 1>;
constexpr int LOWEST = 3;

Ranks by_rank(Cards hand) {
    Play sorted(hand.begin(), hand.end());
    std::ranges::sort(sorted, {}, tienlen_order);
    Ranks ranks;
    for (int card : sorted)
        ranks[tienlen_rank(card)].push_back(card);
    return ranks;
}

// Every set of one rank and every row, each with its highest suits; the lower ranks first.
std::vector<Play> combinations(Cards hand) {
    const Ranks ranks = by_rank(hand);
    std::vector<Play> all;
    for (int from = LOWEST; from <= TWO; from++)
        for (size_t width = 1; width <= 4; width++) {
            Play play;
            // Stops at the first rank with too few cards, so rows have no gaps. From 5 with width
            // 1, a hand of 5, 6, 7 and 9 gives the tries 5, 5-6 and 5-6-7.
            for (int rank = from; rank <= TWO && ranks[rank].size() >= width; rank++) {
                play.insert(play.end(), ranks[rank].end() - width, ranks[rank].end());
                if (CHECK_TIENLEN::check_pattern(play))
                    all.push_back(play);
            }
        }
    return all;
}

// Of three equal cards two are taken (3 / 2 * 2), of four all. The ranks need not adjoin, as they
// must in combinations(). There may be fewer than six pairs: special_hand() has the pattern
// checked.
Play six_pairs(Cards hand) {
    Play pairs;
    for (const Play &rank : by_rank(hand))
        pairs.insert(pairs.end(), rank.begin(), rank.begin() + rank.size() / 2 * 2);
    return pairs;
}
} // namespace

std::vector<int> tienlen_move(Cards hand, const CHECK_TIENLEN &trick, Chance &chance) {
    std::vector<Play> legal = combinations(hand);
    std::erase_if(legal, [&](const Play &play) { return !trick.is_Regist(play); });
    if (legal.empty())
        return {};
    if (!trick.GetPattern()) {
        const int lowest = tienlen_rank(legal[0][0]);
        // The longest play from the lowest rank, or the earlier one on a tie: of 3, 3-3 and 3-4-5
        // it is the last.
        return std::ranges::max(legal, {}, [&](const Play &p) { return tienlen_rank(p[0]) == lowest ? p.size() : 0; });
    }
    // A two in front means that nothing lower is legal. With seven cards or more the roll may then
    // pass instead; in other cases nothing is taken from `chance`.
    const bool saves_twos = tienlen_rank(legal[0][0]) == TWO && hand.size() > 6 && chance.roll(0, 1);
    return saves_twos ? Play() : legal[0];
}

stPATTERN special_hand(Cards hand) {
    std::vector<Play> plays = combinations(hand);
    plays.push_back(six_pairs(hand));
    // A hand that fits several of these gets the one named first.
    for (PATTERN wanted : {PT_STRAIGHT13, PT_STRAIGHT12, PT_QUARD_NO2, PT_DB_SERIES_5, PT_DB_SERIES_6})
        for (const Play &play : plays)
            if (CHECK_TIENLEN::check_pattern(play) == wanted)
                return {play, wanted};
    return {};
}

} // namespace peer
