#pragma once
#include "games/domino/messages.hpp"

constexpr size_t BONECOUNT = 28;
constexpr int MOST_PIPS = 6;

// A bone as the server has named it. Standing upright it has `up` above `down`.
struct Bone {
    int up = -1, down = -1; // not known: it shows its back
    int index = -1;

    static Bone of(const st07_BONE &bone) {
        const auto pips = [](int half) { return half >= 0 && half <= MOST_PIPS; };
        return pips(bone.nFIRST) && pips(bone.nSECOND) ? Bone{bone.nFIRST, bone.nSECOND, bone.nIDX} : Bone{};
    }
    st07_BONE on_wire() const { return {up, down, index}; }

    bool known() const { return up >= 0; }
    bool is_double() const { return up == down; }
    bool has(int pips) const { return known() && (up == pips || down == pips); }
    int half(int seq) const { return seq == int(_emBONESEQ_07::_BS_FIRST) ? up : down; }
    int pips() const { return known() ? up + down : 0; }
    bool operator==(const Bone &) const = default;
};
