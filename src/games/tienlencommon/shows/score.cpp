#include "games/tienlencommon/shows/score.hpp"

COMPONENT(Score);

void Score::ScoreSet(int score) {
    if (score >= 0)
        digits.set_text(std::to_string(score));
}
