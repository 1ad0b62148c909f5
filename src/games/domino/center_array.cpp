/*
 * Lays the played bones as a line with two arms that grow from bone 0 in the centre. An arm runs
 * outwards, turns near the edge (the right one upwards, the left one downwards), runs back and may
 * turn once more at the far side. attach appends the bone first and then finds its place and, from
 * that, its angle, so the helpers that read laid.back() hold only during an attach. Arms, corners
 * and inner store positions in laid, not bone indices; the rest derives zoom and places for
 * effects from them.
 */
#include "games/domino/center_array.hpp"

namespace {
constexpr float WIDTH = CenterArray::BONE_SIZE.x * CenterArray::SCALE;
constexpr float LENGTH = CenterArray::BONE_SIZE.y * CenterArray::SCALE;
// Between the middles of two bones when one points at the long side of the other.
constexpr float END_TO_SIDE = (WIDTH + LENGTH) / 2;
constexpr float CORNER_RISE = WIDTH / 2 + 8;
constexpr float EDGE = 450; // an arm turns when its end is less than an unscaled bone away from it
constexpr float MARK_GAP = 10, SIGN_GAP = 4, SIGN_OVERHANG = 8;
constexpr float PAST_NEXT = 2.25f; // so many steps of a sign leave room for the next bone
// In order of preference: straight above and below, the sides, the diagonals, then farther out
// sideways.
constexpr Vec2 SIGN_SIDES[] = {{0, 1},  {0, -1}, {1, 0},   {-1, 0},        {1, 1},
                               {-1, 1}, {1, -1}, {-1, -1}, {PAST_NEXT, 0}, {-PAST_NEXT, 0}};
constexpr int UP_HALF = int(_emBONESEQ_07::_BS_FIRST), DOWN_HALF = int(_emBONESEQ_07::_BS_SECOND);

// The direction in which an arm comes to its first or second corner.
float towards_corner(int side, int turn) { return float(turn == 0 ? side : -side); }

Rect around(Vec2 middle, Vec2 size) { return {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y}; }
} // namespace

Vec2 CenterArray::Laid::half_at(int seq) const {
    // The up half points left at 90, right at -90 and down at 180; its middle is a quarter of the
    // length from the bone's.
    const Vec2 up = angle == 0 ? Vec2{0, 1} : angle == 90 ? Vec2{-1, 0} : angle == -90 ? Vec2{1, 0} : Vec2{0, -1};
    return at + up * (seq == UP_HALF ? LENGTH / 4 : -LENGTH / 4);
}

Vec2 CenterArray::Laid::size() const { return lying() ? Vec2{LENGTH, WIDTH} : Vec2{WIDTH, LENGTH}; }

int CenterArray::find(int index) const {
    const auto found = std::ranges::find(laid, index, [](const Laid &one) { return one.bone.index; });
    return found == laid.end() ? NONE : int(found - laid.begin());
}

Vec2 CenterArray::middle() const {
    Vec2 low = empty() ? Vec2{} : laid[0].at, high = low;
    for (const Laid &one : laid) {
        low = {std::min(low.x, one.at.x), std::min(low.y, one.at.y)};
        high = {std::max(high.x, one.at.x), std::max(high.y, one.at.y)};
    }
    return lerp(low, high, .5f);
}

float CenterArray::zoom() const {
    const float middle_y = middle().y;
    // Starting from REACH_Y keeps the zoom at 1 or below: a line that reaches twice as far gives
    // .5.
    float reach = REACH_Y;
    for (const Laid &one : laid)
        reach = std::max(reach, std::abs(one.at.y - middle_y) + one.size().y / 2);
    return REACH_Y / reach;
}

Vec2 CenterArray::offset() const { return Vec2{0, MIDDLE_Y} - middle() * zoom(); }

// ---- attaching

bool CenterArray::attach(Bone bone, int to_index, int seq) {
    if (empty()) {
        // At 90 the up half lies to the left, where side_for opens the left arm with it.
        laid.push_back({.bone = bone, .angle = bone.is_double() ? 0 : 90});
        return true;
    }
    const int target = find(to_index);
    if (target == NONE || laid.size() == BONECOUNT)
        return false;

    const int side = side_for(target, seq);
    // The target only settles the side; the bone is joined to the end of that arm, or to the
    // centre if the arm is empty.
    const int end = BeginObject(0, side);
    const int turn = ConerDistinction(side, -middle().x);
    const Bone before = laid[end].bone;
    // The half not used yet: a 3-5 joined by its 3 leaves the 5 open. The centre offers its up
    // half to the left and its down half to the right.
    const int open = end == 0 ? before.half(side < 0 ? UP_HALF : DOWN_HALF)
                              : before.half(laid[end].joined_by == before.up ? DOWN_HALF : UP_HALF);
    // Pushed before the bone itself, while the size of laid is still the bone's future position.
    // From here on step 0 of BeginObject is the new bone, 1 the end it joins and 2 the one before
    // that.
    arm(side).bones.push_back(int(laid.size()));
    laid.push_back({.bone = bone, .side = side, .inner = end, .joined_by = bone.has(open) ? open : bone.up});
    laid.back().at = BoneVectorCheck(turn);
    // Needs the place set just above, since the angle depends on where the neighbour is.
    laid.back().angle = AngleReturn(laid.back());
    return true;
}

// The centre's up half opens the left arm; once it has one arm, only the other can begin there.
int CenterArray::side_for(int number, int seq) const {
    if (number > 0)
        return laid[number].side;
    if (left.bones.empty() != right.bones.empty())
        return left.bones.empty() ? -1 : 1;
    return seq == UP_HALF ? -1 : 1;
}

bool CenterArray::is_corner(int number) const {
    return std::ranges::count(left.corners, number) || std::ranges::count(right.corners, number);
}

// The bone so many steps inwards from an arm's end, across the centre if need be.
int CenterArray::BeginObject(int steps, int side) const {
    const std::vector<int> &own = arm(side).bones, &other = arm(-side).bones;
    const int at = int(own.size()) - 1 - steps;
    if (at >= 0)
        return own[at];
    // With one bone in its own arm, step 1 gives -1 and so the centre, and step 2 gives 0, the
    // first bone of the other arm. Steps past the other arm's end give the centre too.
    const int across = -at - 2;
    return across >= 0 && across < int(other.size()) ? other[across] : 0;
}

// At which of its two turns an arm's end is: 0, 1 or NONE.
int CenterArray::ConerDistinction(int side, float line_x) const {
    float outwards = (laid[BeginObject(0, side)].at.x + line_x) * float(side);
    // The bone next to the first corner counts as one unscaled length farther in, so that it is
    // less readily taken to be at the edge again.
    if (!arm(side).bones.empty() && BeginObject(1, side) == arm(side).corners[0])
        outwards -= BONE_SIZE.y;
    // Negative once the arm has run back across the middle: near the opposite edge it is due for
    // its second turn.
    if (-outwards > EDGE - BONE_SIZE.y)
        return 1;
    return outwards > EDGE - BONE_SIZE.y ? 0 : NONE;
}

// From the new bone's middle to that of its neighbour in the same row.
float CenterArray::BoneLength() const {
    const Laid &added = laid.back();
    // LENGTH holds only if both lie along the row. A double, or a neighbour that stands, takes
    // just half its width there.
    return !laid[added.inner].lying() || added.bone.is_double() ? END_TO_SIDE : LENGTH;
}

// Where the row goes on from a bone: 1 to the right, -1 to the left.
float CenterArray::heading(int number, int side) const {
    const Laid &one = laid[number];
    if (one.inner == NONE)
        return float(side);
    const float step = one.at.x - laid[one.inner].at.x;
    if (step != 0)
        return std::copysign(1.f, step);
    // Straight above or below its neighbour, a bone has no direction of its own: after a corner
    // the row runs back from that edge, else towards x = 0.
    for (int turn : {0, 1})
        if (one.inner == arm(side).corners[turn])
            return -towards_corner(side, turn);
    return one.at.x < 0 ? 1 : -1;
}

Vec2 CenterArray::BoneVectorCheck(int turn) {
    const Laid &added = laid.back(), &end = laid[added.inner];
    const std::array<int, 2> &corners = arm(added.side).corners;
    if (turn != NONE) {
        // A turn is made once. If the end is still near the edge afterwards, the corner's distance
        // in steps tells whether the row is already running back.
        if (corners[turn] == NONE)
            return make_corner(turn);
        for (int steps : {2, 3, 4})
            if (BeginObject(steps, added.side) == corners[turn])
                return past_corner(turn);
        return on_corner(turn);
    }
    // Away from the edges only the two bones after a corner need care; any later one goes straight
    // on.
    for (int passed : {0, 1}) {
        if (added.inner == corners[passed])
            return on_corner(passed);
        if (BeginObject(2, added.side) == corners[passed])
            return past_corner(passed);
    }
    return end.at + Vec2{heading(added.inner, added.side) * BoneLength(), 0};
}

Vec2 CenterArray::make_corner(int turn) {
    const Laid &added = laid.back();
    Laid &end = laid[added.inner];
    // A reference into the arm: on_corner reads the same entry, so it must name the final corner
    // before that call.
    int &corner = arm(added.side).corners[turn];
    const Vec2 way{towards_corner(added.side, turn), float(added.side)};
    corner = int(laid.size()) - 1;
    // Neither is a double: the new bone is the corner and stands beyond the end, shifted up or
    // down by CORNER_RISE.
    if (!added.bone.is_double() && !end.bone.is_double())
        return end.at + way * Vec2{END_TO_SIDE, CORNER_RISE};
    // With a double two steps in, the new double becomes the corner but stays in the row.
    if (added.bone.is_double() && laid[BeginObject(2, added.side)].bone.is_double())
        return end.at + way * Vec2{BoneLength(), 0};

    corner = added.inner;
    if (added.bone.is_double()) { // the end bone stands up to carry it
        // Standing, it is END_TO_SIDE and not LENGTH from its neighbour; the difference is
        // negative and moves it back inwards.
        end.at += way * Vec2{END_TO_SIDE - LENGTH, CORNER_RISE};
        // The half that matches the new bone faces the way the arm climbs: on the right, a
        // matching up half gives 0, so it is on top.
        end.angle = (end.bone.up == added.joined_by) == (added.side > 0) ? 0 : 180;
    }
    return on_corner(turn);
}

// The first bone after a corner.
Vec2 CenterArray::on_corner(int turn) const {
    const Laid &added = laid.back(), &end = laid[added.inner];
    const Vec2 way{towards_corner(added.side, turn), float(added.side)};
    if (added.bone.is_double())
        return end.at + way * Vec2{0, END_TO_SIDE};
    // A double corner stands in its row and the new bone stands on it, end to end.
    if (laid[arm(added.side).corners[turn]].bone.is_double())
        return end.at + way * Vec2{0, LENGTH};
    // On a standing corner the new bone lies, shifted half a width in the direction in which the
    // row runs back.
    return end.at + way * Vec2{-WIDTH / 2, END_TO_SIDE};
}

// The next few, which run back from the edge.
Vec2 CenterArray::past_corner(int turn) const {
    const Laid &added = laid.back(), &end = laid[added.inner];
    const Vec2 way{towards_corner(added.side, turn), float(added.side)};
    if (end.lying() || !laid[arm(added.side).corners[turn]].bone.is_double())
        return end.at + way * Vec2{-BoneLength(), 0};
    // The end still stands on a double corner: another double goes across its tip, any other bone
    // lies beside it, WIDTH / 2 farther along the climb.
    return end.at + way * (added.bone.is_double() ? Vec2{0, END_TO_SIDE} : Vec2{-BoneLength(), WIDTH / 2});
}

// Doubles lie across the line; the others along it, with the half that fits towards their neighbour.
int CenterArray::AngleReturn(const Laid &added) const {
    const float step = added.at.x - laid[added.inner].at.x;
    if (added.bone.is_double())
        return step == 0 ? 90 : 0;
    const bool by_up_half = added.joined_by == added.bone.up;
    // These stand: on the right arm a bone joined by its up half gets 180, which points that half
    // down at its neighbour.
    if (step == 0 || is_corner(int(laid.size()) - 1))
        return by_up_half == (added.side > 0) ? 180 : 0;
    // Going right and joined by the up half gives 90, with that half to the left.
    return by_up_half == (step > 0) ? 90 : -90;
}

// ---- places for effects

bool CenterArray::joined_upright(int number) const {
    const Laid &one = laid[number], &inner = laid[one.inner];
    return std::abs(one.at.x - inner.at.x) < WIDTH;
}

Vec2 CenterArray::joint(int number) const {
    const Laid &one = laid[number];
    if (one.inner == NONE)
        return one.at;
    const Laid &inner = laid[one.inner];
    const Vec2 reach = inner.size() / 2;
    // The middle of the joined half, or of a whole double, is then clamped into the neighbour's
    // outline, which gives the spot where the two meet.
    const Vec2 half = one.bone.is_double() ? one.at : one.half_at(one.joined_by == one.bone.up ? UP_HALF : DOWN_HALF);
    return {std::clamp(half.x, inner.at.x - reach.x, inner.at.x + reach.x),
            std::clamp(half.y, inner.at.y - reach.y, inner.at.y + reach.y)};
}

Vec2 CenterArray::beyond(int number, int seq) const {
    const Laid &one = laid[number];
    const int side = side_for(number, seq);
    const Vec2 reach = one.size() / 2 + Vec2{MARK_GAP, MARK_GAP};
    // Within a climb the line goes on vertically. The test for number > 0 must precede
    // joined_upright, which reads inner, and the centre has none.
    if (!one.lying() && number > 0 && (is_corner(number) || joined_upright(number)))
        return one.at + Vec2{0, reach.y * float(side)};
    return one.at + Vec2{reach.x * heading(number, side), 0};
}

Vec2 CenterArray::room_beside(int number, int seq, Vec2 size) const {
    const Vec2 half = laid[number].half_at(seq);
    const Vec2 step = (size + Vec2{WIDTH, WIDTH}) / 2 + Vec2{SIGN_GAP, SIGN_GAP};
    for (const Vec2 way : SIGN_SIDES) {
        const Rect sign = around(half + way * step, size);
        const auto lies_there = [&](const Laid &one) { return !sign.cut(around(one.at, one.size())).empty(); };
        // Measured as zoomed, because REACH_Y is a limit on the screen and the sign shrinks with
        // the line.
        const bool on_board = (std::abs(sign.center().y - middle().y) + size.y / 2) * zoom() <= REACH_Y + SIGN_OVERHANG;
        if (on_board && !sign.contains(beyond(number, seq)) && std::ranges::none_of(laid, lies_there))
            return sign.center();
    }
    // No side is free, so the sign goes straight above the half even if it covers something.
    return half + Vec2{0, step.y};
}

// ---- offered, but nothing calls them

Vec2 CenterArray::RightAngle1(Vec2 from, bool upwards) { return from + Vec2{0, upwards ? END_TO_SIDE : -END_TO_SIDE}; }

std::string_view CenterArray::Clicking(int number, Vec2 point) const {
    const Laid &one = laid[number];
    if (!one.lying())
        return "";
    // At 90 the up half is on the left: a point 10 to the left gives 10 * 90 > 0, so "UP". At -90
    // both signs flip.
    return (one.at.x - point.x) * float(one.angle) > 0 ? "UP" : "DOWN";
}
