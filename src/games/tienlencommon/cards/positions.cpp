/*
 * Works out where cards lie, as poses computed afresh on each call. Points of a seat follow its
 * photo; plays in the middle depend only on their arguments, so setting the table anew gives the
 * same picture.
 */
#include "games/tienlencommon/cards/positions.hpp"
#include "games/tienlencommon/tienlen_main.hpp"

COMPONENT(PositionManager);

namespace {
constexpr float FAN_RADIUS = 100, FAN_SCALE = .6f;
constexpr float PLAY_SCALE = .8f, PLAY_STEP = 60, PLAY_HEIGHT = -20;
constexpr int LONGEST_ROW = 4; // longer plays lie on an arc
constexpr float ARC_RADIUS = 800, ARC_STEP = 4;
constexpr float PUSHES[] = {62.7f, 18.8f}; // by the next play, and the one after it
constexpr float SUMMARY_STEP = 80, SUMMARY_HEIGHT = 25, SUMMARY_SCALE = .64f;

// A vector of length one, clockwise from the top: 0 is up, 90 is right.
Vec2 towards(float degrees) { return Affine::placed({}, -degrees, {1, 1})({0, 1}); }
float from_middle(int nowNum, int totalNum) { return nowNum - (totalNum - 1) / 2.f; }
} // namespace

PositionManager::Points PositionManager::of(int place) const {
    const TienLenPlayer &seat = tienlen().player_at(place);
    const Vec2 photo = seat.object()->position;
    return {photo + *seat.hand_point, photo + *seat.banner_point, photo + *seat.bomb_point, photo + *seat.heart_point};
}

Pose PositionManager::getCardPos(int place, int nowNum, int totalNum, Shape shape) const {
    const float offset = from_middle(nowNum, totalNum);
    if (place == 0)
        return {of(0).hand + Vec2{offset * CONST_NUM::CardDistance, 0}};
    const Vec2 given = angles(shape);
    // Without a given shape the fan is centred on 270 degrees for place 1, 180 for 2 and 90 for 3,
    // each towards the middle. Thirteen cards reach 90 degrees to either side.
    return on_circle(place, given == CENTRED ? (PLACES - place) * 90 + offset * CONST_NUM::CardDegree
                                             : given.x + nowNum * given.y);
}

Pose PositionManager::on_circle(int place, float degrees) const {
    // Angles of objects run the other way round, hence the minus; the card stands along its
    // radius.
    return {of(place).hand + towards(degrees) * FAN_RADIUS, -degrees, FAN_SCALE};
}

bool PositionManager::first_on_top(int place, Shape shape) const { return place != 0 && angles(shape).y < 0; }

Pose PositionManager::played(int card, int nowNum, int totalNum, int later) {
    const float offset = from_middle(nowNum, totalNum);
    Pose pose{{offset * PLAY_STEP, PLAY_HEIGHT}, 0, PLAY_SCALE};
    if (totalNum > LONGEST_ROW) {
        pose.angle = -offset * ARC_STEP;
        // The circle's centre lies 800 below the table's, so the middle card comes to 0, 0. The
        // last of five is turned by 8 degrees and lies about 111 to the right and 8 lower.
        pose.at = towards(-pose.angle) * ARC_RADIUS - Vec2{0, ARC_RADIUS};
    } else {
        const float tilt = card * 7 % 9 / 2.f; // looks like chance, but is the same whenever the table is set anew
        const bool left = totalNum == 1 ? card % 2 : nowNum % 2 == 0 && nowNum < totalNum - 1;
        pose.angle = left ? tilt : -tilt;
    }
    // Each push goes along the card's own upward direction after its tilt has grown by half. An
    // upright card under two plays rises by 62.7 + 18.8 = 81.5.
    for (int i = 0; i < std::min<int>(later, std::size(PUSHES)); i++) {
        pose.angle *= 1.5f;
        pose.at += towards(-pose.angle) * PUSHES[i];
    }
    return pose;
}

Pose PositionManager::summary(int nowNum, int totalNum) {
    return {{from_middle(nowNum, totalNum) * SUMMARY_STEP, SUMMARY_HEIGHT}, 0, SUMMARY_SCALE};
}

Vec2 PositionManager::vBezierPoint(int place) { return towards(90 + 90 * place) * 200; }
