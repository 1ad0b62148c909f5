#include "peer/tables/deck.hpp"
#include "games/common/cards.hpp"
#include <numeric>

namespace peer {

int card_named(std::string_view name) {
    constexpr std::string_view numbers = "a23456789tjqk", suits = "scdh";
    const bool ten = name.starts_with("10");
    if (name.size() != (ten ? 3 : 2))
        return 0;
    const size_t number = numbers.find(ten ? 't' : char(std::tolower(uint8_t(name.front()))));
    const size_t suit = suits.find(name.back());
    return number == numbers.npos || suit == suits.npos ? 0 : card_of(int(number) + 1, int(suit) + 1);
}

int Deck::draw(const std::string &for_whom) {
    auto from = aside.find(for_whom);
    if (from == aside.end() && !pile.empty()) {
        const int top = pile.back();
        pile.pop_back();
        return top;
    }
    if (from == aside.end())
        from = aside.begin();
    if (from == aside.end())
        return 0;
    const int first = from->second.front();
    from->second.pop_front();
    if (from->second.empty())
        aside.erase(from);
    return first;
}

std::vector<int> Deck::draw(int serial, int count) {
    std::vector<int> drawn;
    while (int(drawn.size()) < count && left() > 0)
        drawn.push_back(draw(serial));
    return drawn;
}

int Deck::left() const {
    size_t count = pile.size();
    for (const auto &[whose, pieces] : aside)
        count += pieces.size();
    return int(count);
}

void Deck::lay_aside(const std::string &for_whom, const std::vector<int> &pieces) {
    for (const int piece : pieces) {
        for (const auto &[whose, laid] : next)
            if (std::ranges::count(laid, piece))
                throw std::invalid_argument("one of them is dealt already, to " + whose);
        next[for_whom].push_back(piece);
    }
}

void Deck::shuffle(int pieces, Chance &chance) {
    aside = std::exchange(next, {});
    was_stacked = !aside.empty();
    pile.resize(pieces);
    std::iota(pile.begin(), pile.end(), 1);
    for (int i = pieces - 1; i > 0; --i)
        std::swap(pile[i], pile[chance.roll(0, i)]);
    for (const auto &[whose, laid] : aside)
        for (const int piece : laid)
            std::erase(pile, piece);
}

} // namespace peer
