#include "games/maubinh/arrangement.hpp"
#include "games/maubinh/trace_jokbo.hpp"

namespace {

struct Announcement {
    std::string_view banner, voice;
    bool any_order = false;  // it wins however its lines compare
    bool quiet_if_x = false; // no voice while the lines are out of order
    std::string_view second_banner{};
};

Announcement announcement(SpecialHand hand) {
    using enum SpecialHand;
    switch (hand) {
    case all_numbers: return {"F_JSP14", "MAUBINH", true};
    case three_flushes: return {"F_JSP13", "MAUBINH", true};
    case six_pairs: return {"F_JSP11", "MAUBINH", true};
    case three_straights: return {"F_JSP12", "MAUBINH"};
    case full_house: return {"F_JSP7", "LOSE_FULLHOUSE"};
    case two_straight_flushes: return {"STFLUSH_3SET", "TWO_ROTAL_STRAIGH_FLUSH"};
    case straight_flush_and_four: return {"STFLUSH_FOURCARD", "RSFLUSH_FOURCARD"};
    case two_fours: return {.banner = "FOURCARD_2SET", .voice = "TWO_FOURCARD", .quiet_if_x = true};
    case front_triple: return {"F_JSP3", "3LINE_TRIPLE"};
    case straight_flush_and_four_and_triple:
        return {.banner = "STFLUSH_FOURCARD", .voice = "RSFLUSH_FOURCARD", .second_banner = "F_JSP3"};
    default: return {};
    }
}

} // namespace

Advice advise(const Arrangement &cards) {
    using enum SpecialHand;
    Advice advice{.in_order = TraceJokbo_05::CheckLines(cards)};
    for (int line = 0; line < line_count; line++)
        advice.hit |= TraceJokbo_05::GetJokboScore(line_in(cards, line)).hit.to_ulong() << first_slot(line);

    const SpecialHand special = TraceJokbo_05::GetSPJokboScore(cards);
    const bool weak_back = TraceJokbo_05::GetJokboScore(line_in(cards, 0)).kind() < JokboScore::two_pairs;
    if (weak_back && special != all_numbers && special != six_pairs)
        return advice;

    const Announcement said = announcement(special);
    if (said.any_order)
        advice.in_order.fill(true);
    if (said.any_order || special == three_straights)
        advice.hit.set();
    if (advice.isAllRuleTrue() || !said.quiet_if_x)
        advice.voice = said.voice;
    if (advice.isAllRuleTrue())
        advice.banner = said.banner;
    advice.second_banner = said.second_banner;
    return advice;
}
