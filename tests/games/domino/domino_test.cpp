#include "games/domino/bones/hand_layout.hpp"
#include "games/domino/round.hpp"
#include "peer/people.hpp"
#include "peer/tables/domino/chain.hpp"
#include <gtest/gtest.h>
#include <sstream>

namespace {

using Laid = CenterArray::Laid;
constexpr float HALF = CenterArray::BONE_SIZE.y * CenterArray::SCALE / 2;

Bone bone(std::string_view name) { return peer::bone_numbered(peer::bone_named(name)); }

// A server's line, and what the client has made of its messages.
struct Board {
    peer::BoneChain server;
    DominoRound round;

    explicit Board(const std::string &plays = "") { // each at the newest end that it fits
        std::istringstream names(plays);
        for (std::string name; names >> name;)
            lay(bone(name), server.places_for(bone(name)).back());
    }
    void lay(Bone played, int place) { EXPECT_TRUE(round.play(0, played, server.lay(played, place))); }

    void play_at_random(peer::Chance &chance) {
        for (;;) {
            std::vector<std::pair<Bone, int>> moves;
            for (int index = 1; index <= int(BONECOUNT); index++)
                if (round.line.find(index) == CenterArray::NONE)
                    for (int place : server.places_for(peer::bone_numbered(index)))
                        moves.emplace_back(peer::bone_numbered(index), place);
            if (moves.empty())
                return;
            const auto [played, place] = chance.of(moves);
            lay(played, place);
        }
    }
};

Vec2 gap(const Laid &a, const Laid &b) {
    return Vec2{std::abs(a.at.x - b.at.x), std::abs(a.at.y - b.at.y)} - (a.size() + b.size()) / 2;
}

// How far something on the line is shown from the middle of the board.
Vec2 reach_of(const CenterArray &line, Vec2 at, Vec2 size) {
    const Vec2 shown = at * line.zoom() + line.offset() - Vec2{0, CenterArray::MIDDLE_Y};
    return Vec2{std::abs(shown.x), std::abs(shown.y)} + size * line.zoom() / 2;
}

// The values of the two halves that lie nearest to each other.
std::pair<int, int> touching(const Laid &a, const Laid &b) {
    std::tuple nearest{1e9f, 0, 0};
    for (int one : {1, 2})
        for (int other : {1, 2})
            nearest =
                std::min(nearest, {(a.half_at(one) - b.half_at(other)).length(), a.bone.half(one), b.bone.half(other)});
    return {std::get<1>(nearest), std::get<2>(nearest)};
}

TEST(DominoLine, AnyLegalRoundLiesWellAndIsRebuiltAlike) {
    peer::Chance chance(1);
    for (int game = 0; game < 5000; game++) {
        SCOPED_TRACE(game);
        Board board;
        board.play_at_random(chance);
        DominoRound rebuilt;
        rebuilt.rebuild(board.server.state);
        const std::vector<Laid> &laid = board.round.line.bones();
        ASSERT_EQ(rebuilt.line.bones().size(), laid.size());
        for (size_t i = 0; i < laid.size(); i++) {
            ASSERT_EQ(rebuilt.line.bones()[i].at, laid[i].at);
            ASSERT_EQ(rebuilt.line.bones()[i].angle, laid[i].angle);
            const Vec2 reach = reach_of(board.round.line, laid[i].at, laid[i].size());
            ASSERT_LT(reach.x, 470);
            ASSERT_LT(reach.y, 185) << "it lies under the top seat or my hand";
            for (size_t other = 0; other < i; other++)
                ASSERT_GT(std::max(gap(laid[i], laid[other]).x, gap(laid[i], laid[other]).y), -.1f) << "they overlap";
            if (i == 0)
                continue;
            const Laid &inner = laid[laid[i].inner];
            ASSERT_LT(std::max(gap(laid[i], inner).x, gap(laid[i], inner).y), .1f) << "they are apart";
            ASSERT_EQ(touching(laid[i], inner).first, touching(laid[i], inner).second);
        }
    }
}

TEST(DominoLine, TurnsAtTheEdge) {
    const std::string row = "0-1 1-2 2-3 3-4 4-5 5-6 0-6 0-2 "; // the last lies at 7 lengths, beyond the turning mark
    const float end = 14 * HALF;
    const struct {
        const char *next;
        Vec2 at;
        int angle;
    } cases[] = {
        {"2-4", {end + 63, 29.6f}, 180},        // stands at the end
        {"2-4 4-6", {end + 41.4f, 92.6f}, -90}, // and the row runs back above it
        {"2-4 4-4", {end + 63, 92.6f}, 90},     // a double lies across it
        {"2-2", {end - 19.8f, 92.6f}, 90},      // the end bone stands up for a double
        {"2-2 2-4", {end - 19.8f - 82.8f, 92.6f}, -90},
    };
    for (const auto &[next, at, angle] : cases) {
        const Laid last = Board(row + next).round.line.bones().back();
        EXPECT_LT((last.at - at).length(), .01f) << next << ": " << last.at.x << " " << last.at.y;
        EXPECT_EQ(last.angle, angle) << next;
    }
}

TEST(DominoLine, ASignAtAnEndCoversNoBone) {
    constexpr Vec2 SIGN{84, 50};
    peer::Chance chance(2);
    for (int game = 0; game < 500; game++) {
        Board board;
        board.play_at_random(chance);
        const CenterArray &line = board.round.line;
        for (const st07_REGPLACE &end : board.round.BoneRegPlaces) {
            const Vec2 sign = line.room_beside(line.find(end.nBONEIDX), end.nBONESEQ, SIGN);
            ASSERT_LT(reach_of(line, sign, SIGN).y, 193) << game;
            for (const Laid &one : line.bones()) {
                const Vec2 reach = (one.size() + SIGN) / 2;
                ASSERT_TRUE(std::abs(one.at.x - sign.x) >= reach.x || std::abs(one.at.y - sign.y) >= reach.y) << game;
            }
        }
    }
}

TEST(DominoLine, NamesTheHalfUnderAPointAndTheStepToAStandingBone) {
    const CenterArray line = Board("3-5 5-5").round.line;
    EXPECT_EQ(line.Clicking(0, {-9, 0}), "UP");
    EXPECT_EQ(line.Clicking(0, {9, 0}), "DOWN");
    EXPECT_EQ(line.Clicking(1, {}), "");
    EXPECT_NEAR(CenterArray::RightAngle1({}, false).y, -63, .01);
}

TEST(DominoRound, FindsTheEndForABone) {
    const struct {
        const char *line, *bone;
        Vec2 point;
        bool dropped;
        std::optional<int> place;
    } cases[] = {
        {"", "1-2", {300, 0}, true, 0},
        {"5-5", "2-5", {-1, 0}, true, 1}, // the side of a double decides
        {"5-5", "2-5", {0, 0}, false, 2},
        {"3-5", "1-5", {-30, 0}, true, 2},
        {"3-5 1-5", "1-3", {-300, 90}, true, 1}, // both fit: the nearer
        {"3-5 1-5", "1-3", {300, 90}, false, 3},
        {"3-5 1-5", "3-4", {90, 0}, false, 1},           // a tap anywhere will do
        {"3-5 1-5", "3-4", {90, 0}, true, std::nullopt}, // a drop on the wrong end won't
        {"3-5 1-5", "2-4", {300, 0}, false, std::nullopt},
    };
    for (const auto &[line, name, point, dropped, place] : cases)
        EXPECT_EQ(Board(line).round.BoneFind(bone(name), point, dropped), place) << name << " to " << line;
}

TEST(DominoRound, ANewEndMayGetTheNumberOfTheOneItCloses) {
    Board board("3-5");
    board.server.numbers_again = true;
    board.lay(bone("1-5"), 2);
    EXPECT_EQ(board.round.BoneFind(bone("1-6"), {}, false), 2);
    EXPECT_FALSE(board.round.playable(bone("5-6")));
}

TEST(DominoRound, ASnapshotLeavesOutWhatHangsOnNothingAndKeepsTheEnds) {
    st07_STATE_BONECHAIN state = Board("3-5 1-5").server.state;
    state.lREG_BONES.push_back(bone("6-6").on_wire());
    state.lCHAIN_INFOS.push_back({28, 27, 1, -1, 0});
    state.lREG_BONES.push_back(bone("3-5").on_wire());
    DominoRound round;
    round.rebuild(state);
    EXPECT_EQ(round.line.bones().size(), 2u);
    EXPECT_TRUE(round.playable(bone("1-4")));
    EXPECT_FALSE(round.playable(bone("4-5")));
}

TEST(DominoRound, ASnapshotWithoutEndsLeavesThoseThatAreKnown) {
    Board board("3-5 1-5");
    st07_STATE_BONECHAIN state = board.server.state;
    state.lREG_PLACE_INFOS.clear();
    board.round.rebuild(state);
    EXPECT_EQ(board.round.BoneFind(bone("1-4"), {}, false), board.server.places_for(bone("1-4"))[0]);
    board.round.rebuild({});
    EXPECT_TRUE(board.round.BoneRegPlaces.empty());
}

TEST(DominoRound, OpensHandsOfAnyLengthAndCountsThem) {
    DominoRound round;
    round.hands[0].bones = {bone("0-1"), bone("0-0")};
    round.hands[1].bones.resize(5);
    round.open(0, List<st07_BONE>(2), true);
    round.open(1, {bone("0-0").on_wire()}, false);
    round.open(2, {bone("6-6").on_wire(), bone("2-3").on_wire()}, false);
    EXPECT_EQ(round.hand(0).bones, (std::vector{bone("0-1"), bone("0-0")}));
    EXPECT_EQ(round.hand(0).total(), 1);
    EXPECT_EQ(round.hand(1).total(), 1);
    EXPECT_EQ(round.hand(2).bones.back(), bone("6-6"));
    EXPECT_EQ(round.hand(2).total(), 17);
}

TEST(DominoHands, NoBoneCoversAnotherAndMineStayCentred) {
    for (int count = 1; count <= int(BONECOUNT); count++)
        for (const HandLayout &layout :
             {HandLayout::mine(count), HandLayout::others(count), HandLayout::offered(count)}) {
            const Vec2 size = CenterArray::BONE_SIZE * layout.scale;
            float sum = 0;
            for (int i = 0; i < count; i++) {
                sum += layout.slot(i).x;
                for (int other = 0; other < i; other++) {
                    const Vec2 apart = layout.slot(i) - layout.slot(other);
                    ASSERT_TRUE(std::abs(apart.x) >= size.x || std::abs(apart.y) >= size.y) << count;
                }
            }
            EXPECT_TRUE(!layout.centred || std::abs(sum) < .01f) << count;
        }
}

} // namespace
