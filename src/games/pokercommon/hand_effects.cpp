#include "games/pokercommon/hand_effects.hpp"
#include "games/pokercommon/values.hpp"
#include <fmt/format.h>

COMPONENT(EffectParticleSet);

std::string_view WinJokboLabelName(int jokbo) {
    static constexpr const char *sprites[] = {"word-high",           "word-pair",  "word-two-pairs", "word-three",
                                              "word-straight",       "word-flush", "word-full",      "word-four",
                                              "word-straight-flush", "word-royal"};
    return sprites[size_t(jokbo) < std::size(sprites) ? jokbo : 0];
}

void EffectParticleSet::SetPos(float width) {
    for (const Particles *pair : {&stars, &marks, &second_marks})
        for (const auto &emitter : pair->object()->children())
            emitter->position.x = std::copysign(width / 2 + 20, emitter->position.x);
}

void EffectParticleSet::play(int jokbo, Cards made) {
    constexpr int triple = 3, straight = 4, flush = 5, straight_flush = 8;
    if (jokbo < triple)
        return;
    if (jokbo != triple)
        stars.play();
    const int top = GetJokboTopCard(made);
    if (jokbo == straight || top == 0)
        return;
    const std::string rank = fmt::format("particle-{}", rank_value(top));
    const std::string suit = fmt::format("particle-suit-{}", card_suit(top));
    marks.set_sprite(jokbo == flush || jokbo >= straight_flush ? suit : rank);
    marks.play();
    if (jokbo >= straight_flush) {
        second_marks.set_sprite(rank);
        second_marks.play();
    }
}
