#include "games/maubinh/sound.hpp"
#include "core/config.hpp"
#include "engine/basics/random.hpp"
#include "games/maubinh/steps.hpp"
#include "games/maubinh/trace_jokbo.hpp"
#include <fmt/format.h>

COMPONENT(Sound_05);

void Sound_05::play(std::string_view effect) { EffPlay(fmt::format("maubinh/{}", effect)); }

void Sound_05::play_after(double seconds, std::string_view effect) {
    after(this, seconds, &Sound_05::play, std::string(effect));
}

void Sound_05::speak(std::string_view word, int sex) {
    const auto known = [](int code) { return code == 0 || code == 1; };
    if (!word.empty() && known(sex) && known(Config::getInt(CONFIGIDX::SOUND_AREA)))
        VoicePlay(fmt::format("maubinh/{}_{}_{}", speaker(sex), region(), word));
}

void Sound_05::GameResultSound(int64_t result, int sex) {
    constexpr std::array won{"WIN", "WIN1", "WIN2", "WIN4", "WIN4"};
    constexpr std::array lost{"LOSE", "LOSE1"};
    if (result == 0)
        return;
    play(result > 0 ? "GS_WIN" : "GS_LOSE");
    speak(result > 0 ? won[size_t(random_below(won.size()))] : lost[size_t(random_below(lost.size()))], sex);
}

static std::string high_card_words(const char *outcome, Cards line, bool second_wording) {
    constexpr std::array names{"7", "8", "9", "10", "J", "Q", "K", "A"};
    constexpr int lowest = 7, jack = 11;
    const int top = TraceJokbo_05::SortCardsTopBottm(line).front();
    if (top < lowest)
        return "";
    return fmt::format("{}{}_HIGHCARD{}", names[size_t(top - lowest)], outcome,
                       second_wording && top >= jack ? "1" : "");
}

std::string WinLoseSound(_emRESULT Winlose, int level, Cards line, bool second_wording) {
    using enum _emRESULT;
    constexpr std::array specials{"SIXFAIR", "THREE_STRAIGH", "THREE_FLUSH", "DRAGONSTRAIGH", "DRAGONSTRAIGH"};
    constexpr std::array hands{"ONEPAIR",
                               "TWOPAIR",
                               "TRIPLE",
                               "STRAIGH",
                               "STRAIGH",
                               "PLUSH",
                               "FULLHOUSE",
                               "FOURCARD",
                               "ROTAL_STRAIGH_FLUSH",
                               "ROTAL_STRAIGH_FLUSH"};
    constexpr std::array spoken_extras{103, 104, 105, 107, 108};
    constexpr int extra_straight_flush = extra_grade + int(GRADE_POINT_05::_NORMAL_SF); // only if it wins

    if (instant_grade(level))
        return specials[size_t(level - int(GRADE_POINT_05::_SPECIAL_PAIR6))];
    if (Winlose != _R_WIN && Winlose != _R_TIE && Winlose != _R_LOSE)
        return "";
    const char *outcome = Winlose == _R_WIN ? "WIN" : "LOSE";
    if (level == 0)
        return high_card_words(outcome, line, second_wording);
    if (std::ranges::count(spoken_extras, level) || (level == extra_straight_flush && Winlose == _R_WIN))
        level -= extra_grade;
    return level <= std::ssize(hands) ? fmt::format("{}_{}", outcome, hands[size_t(level - 1)]) : "";
}
