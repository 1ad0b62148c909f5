#pragma once
#include "games/domino/center_array.hpp"
#include "games/domino/steps.hpp"
#include <map>
#include <optional>

// What the server has said of the running round. Nothing here shows anything.
struct DominoRound {
    static constexpr int NOBODY = -1;

    struct Hand {
        std::vector<Bone> bones;
        bool face_up = false;
        bool opened = false; // at the end, for all to count
        bool passed = false;
        int hearts = 0;     // of the mission
        int multiplier = 1; // that they are worth

        int total() const; // of the pips; a lone double blank counts 1
    };
    struct Pick {
        int serial, choice;
        Bone bone;
    };

    GAME_STEP_07 gStep = GAME_STEP_07::IS_STOP;
    bool bMiddleJoin = false; // I wait for the next round

    bool choosing = false; // who begins
    size_t offered = 0;    // so many bones to pick from
    std::vector<Pick> picks;

    std::map<int, Hand> hands; // by serial
    int m_nDrawBoneCount = 0;
    std::optional<int> DiceNumber;
    CenterArray line;
    std::vector<st07_REGPLACE> BoneRegPlaces;
    std::string penalty; // the last one, as it came

    bool m_bMyTurn = false;
    int winner = NOBODY;

    bool in_play() const { return gStep >= GAME_STEP_07::IS_MISSION_START && gStep < GAME_STEP_07::IS_GAMEEND; }
    const Hand &hand(int serial) const; // an empty one, if there is none
    static std::vector<Bone> bones_of(const List<st07_BONE> &);

    // ---- the open ends
    int open_value(const st07_REGPLACE &) const; // -1: its bone is not on the board
    bool playable(Bone) const;
    // The number of the place for a bone that is brought to a point of the line: the nearest end that fits. One that
    // is dropped right on an end bone goes there or nowhere.
    std::optional<int> BoneFind(Bone, Vec2 point, bool dropped) const;

    // ---- the server's messages
    size_t slot_of(int serial, Bone) const; // in that hand; the last one, if it is not known to be there
    Bone held(int serial, st07_BONE) const; // as that hand shows it, if it is there face up
    bool play(int serial, Bone, const st07_UPDATE_BONECHAIN &); // false: it has no place on the board
    void open(int serial, const List<st07_BONE> &, bool mine);
    void set_die(int pips) { DiceNumber = pips <= MOST_PIPS ? std::optional(pips) : std::nullopt; }
    void rebuild(const st07_STATE_BONECHAIN &);
};
