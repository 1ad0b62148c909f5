#include "peer/tables/domino/chain.hpp"
#include <algorithm>

namespace peer {
namespace {
constexpr int FIRST = int(_emBONESEQ_07::_BS_FIRST), SECOND = int(_emBONESEQ_07::_BS_SECOND);

st07_BONECHAIN_NODE unlinked(int index) { return {index, -1, 0, -1, 0}; }

void link(st07_BONECHAIN_NODE &node, int neighbour, int its_half) {
    const bool first = node.nFIRSTIDX == -1;
    (first ? node.nFIRSTIDX : node.nSECONDIDX) = neighbour;
    (first ? node.nFIRSTSEQ : node.nSECONDSEQ) = its_half;
}
} // namespace

Bone bone_numbered(int index) {
    int low = 0, above = index - 1;
    while (above > MOST_PIPS - low)
        above -= MOST_PIPS + 1 - low++;
    return {low, low + above, index};
}

int bone_named(std::string_view name) {
    if (name.size() != 3 || name[1] != '-')
        return 0;
    const auto [low, high] = std::minmax({name[0] - '0', name[2] - '0'});
    for (int index = 1; index <= int(BONECOUNT); index++)
        if (bone_numbered(index) == Bone{low, high, index})
            return index;
    return 0;
}

int BoneChain::value(const st07_REGPLACE &place) const { return bone_numbered(place.nBONEIDX).half(place.nBONESEQ); }

std::vector<int> BoneChain::places_for(Bone bone) const {
    if (state.lREG_BONES.empty())
        return {0};
    std::vector<int> numbers;
    for (const st07_REGPLACE &place : state.lREG_PLACE_INFOS)
        if (bone.has(value(place)))
            numbers.push_back(place.nREGPLACE_NO);
    return numbers;
}

st07_UPDATE_BONECHAIN BoneChain::lay(Bone bone, int place_no) {
    st07_UPDATE_BONECHAIN update{bone.on_wire(), unlinked(bone.index), {}, unlinked(-1), {0, -1, 0}};
    auto &places = state.lREG_PLACE_INFOS;
    int touching = 0;
    if (const auto used = std::ranges::find(places, place_no, [](auto &place) { return place.nREGPLACE_NO.v; });
        used != places.end()) {
        touching = bone.up == value(*used) ? FIRST : SECOND;
        auto &inner =
            *std::ranges::find(state.lCHAIN_INFOS, used->nBONEIDX.v, [](auto &node) { return node.nMYIDX.v; });
        link(inner, bone.index, touching);
        link(update.stREG_CHAIN_INFO, used->nBONEIDX, used->nBONESEQ);
        update.stLINKED_CHAIN_INFO = inner;
        update.stTARGET_PLACE_INFO = *used;
        places.erase(used);
    }
    for (int half : {FIRST, SECOND})
        if (half != touching) {
            places.push_back({numbers_again && touching ? place_no : ++places_made, bone.index, half});
            update.lNEW_PLACE_INFOS.push_back(places.back());
        }
    state.lREG_BONES.push_back(update.stREG_BONE);
    state.lCHAIN_INFOS.push_back(update.stREG_CHAIN_INFO);
    return update;
}

} // namespace peer
