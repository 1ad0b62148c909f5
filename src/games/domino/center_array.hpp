#pragma once
#include "engine/basics/geometry.hpp"
#include "games/domino/bone.hpp"

// Where the bones of the line lie. It grows from the centre bone in two arms, each of which turns twice at the board's
// edges: the right one upwards, the left one downwards. Bones are named by their number in the order of play.
class CenterArray {
  public:
    static constexpr Vec2 BONE_SIZE{96, 184};
    static constexpr float SCALE = .45f;
    static constexpr float MIDDLE_Y = 38, REACH_Y = 184; // the line stays so near, clear of the top seat and my hand
    static constexpr int NONE = -1;

    struct Laid {
        Bone bone;
        Vec2 at;
        int angle = 0;     // 0 up half above, 90 on the left, -90 on the right, 180 below
        int side = 0;      // 1 the right arm, -1 the left one, 0 the centre
        int inner = NONE;  // the bone it was joined to
        int joined_by = 0; // the value of the half that touches it

        bool lying() const { return angle == 90 || angle == -90; }
        Vec2 half_at(int seq) const; // its middle
        Vec2 size() const;           // as it lies
    };

    // At the half `seq` of the bone with that index. The first bone needs neither; later ones are refused when that
    // bone is not on the board, or the board is full.
    bool attach(Bone, int to_index = NONE, int seq = 0);

    const std::vector<Laid> &bones() const { return laid; }
    bool empty() const { return laid.empty(); }
    int find(int index) const; // NONE: it is not on the board
    float zoom() const;        // below 1 for a line that is too tall for the board
    Vec2 offset() const;       // that brings the line, at that size, to the middle of the board

    Vec2 joint(int number) const;           // where it touches its inner neighbour
    bool joined_upright(int number) const;  // above or below that one
    Vec2 beyond(int number, int seq) const; // a little outside an open half

    // For a sign of that size at an open half: above it, or elsewhere if a bone is or comes there, or the board ends.
    Vec2 room_beside(int number, int seq, Vec2 size) const;

    // ---- offered, but nothing calls them
    static Vec2 RightAngle1(Vec2 from, bool upwards);        // a step from a lying bone to a standing one
    std::string_view Clicking(int number, Vec2 point) const; // "UP" or "DOWN": the half of a lying bone on that side

  private:
    struct Arm {
        std::vector<int> bones; // from the centre outwards
        std::array<int, 2> corners{NONE, NONE};
    };
    std::vector<Laid> laid;
    Arm left, right;

    Arm &arm(int side) { return side > 0 ? right : left; }
    const Arm &arm(int side) const { return side > 0 ? right : left; }
    Vec2 middle() const;
    int side_for(int number, int seq) const;
    bool is_corner(int number) const;
    int BeginObject(int steps, int side) const;
    int ConerDistinction(int side, float line_x) const;
    float BoneLength() const;
    float heading(int number, int side) const;
    Vec2 BoneVectorCheck(int turn);
    Vec2 make_corner(int turn);
    Vec2 past_corner(int turn) const;
    Vec2 on_corner(int turn) const;
    int AngleReturn(const Laid &) const;
};
