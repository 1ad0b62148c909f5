#include "games/holdem/hand_effects.hpp"
#include "games/holdem/round.hpp"
#include <fmt/format.h>

COMPONENT(EffectParticleSet_03);

namespace {

struct HandName {
    const char *words, *sprite;
};

const HandName &hand_name(int jokbo) {
    static constexpr HandName names[] = {
        {"Mậu thầu", "word-high"},       {"Đôi", "word-pair"},      {"Thú", "word-two-pairs"},
        {"Sám", "word-three"},           {"Sảnh", "word-straight"}, {"Thùng", "word-flush"},
        {"Cù lũ", "word-full"},          {"Tứ quý", "word-four"},   {"Sảnh đồng chất", "word-straight-flush"},
        {"Sảnh đồng chất", "word-royal"}};
    return names[size_t(jokbo) < std::size(names) ? jokbo : 0];
}

} // namespace

std::string_view JokboLabelName(int jokbo) { return hand_name(jokbo).words; }

std::string_view WinJokboLabelName(int jokbo) { return hand_name(jokbo).sprite; }

void EffectParticleSet_03::SetPos(float width) {
    for (const Particles *pair : {&stars, &marks, &second_marks})
        for (const auto &emitter : pair->object()->children())
            emitter->position.x = std::copysign(width / 2 + 20, emitter->position.x);
}

void EffectParticleSet_03::play(int jokbo, Cards made) {
    using enum JOKBO1_03;
    const auto hand = JOKBO1_03(jokbo);
    if (hand < _TRIPLE)
        return;
    if (hand != _TRIPLE)
        stars.play();
    const int top = GetJokboTopCard(made);
    if (hand == _STRAIGHT || top == 0)
        return;
    const std::string rank = fmt::format("particle-{}", rank_value(top));
    const std::string suit = fmt::format("particle-suit-{}", card_suit(top));
    marks.set_sprite(hand == _FLUSH || hand >= _NORMAL_SF ? suit : rank);
    marks.play();
    if (hand >= _NORMAL_SF) {
        second_marks.set_sprite(rank);
        second_marks.play();
    }
}
