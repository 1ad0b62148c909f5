/*
 * Keeps the hands, the line and the open ends of a round in step with the server, and works out
 * where a bone may go. One placed bone goes through play, which changes the hand, then the ends,
 * then the line; a snapshot goes through rebuild, which lays the line afresh before it sorts out
 * the ends. An end holds only a bone's index and half, so playable and BoneFind get its value from
 * the line through open_value.
 */
#include "games/domino/round.hpp"

namespace {
constexpr Vec2 DROP_AREA = Vec2{200, 300} * CenterArray::SCALE; // of an upright bone
constexpr size_t MOST_PLACES = 2 * BONECOUNT;

// A lying bone swaps the two sides of the area. A point exactly on the edge is outside.
bool covers(const CenterArray::Laid &bone, Vec2 point) {
    const Vec2 reach = (bone.lying() ? Vec2{DROP_AREA.y, DROP_AREA.x} : DROP_AREA) / 2;
    return std::abs(point.x - bone.at.x) < reach.x && std::abs(point.y - bone.at.y) < reach.y;
}
} // namespace

int DominoRound::Hand::total() const {
    int sum = 0;
    for (const Bone &bone : bones)
        sum += bone.pips();
    // The floor of 1 is for a single bone only: an empty hand stays at 0, and one bone of 5 pips
    // stays at 5.
    return bones.size() == 1 ? std::max(sum, 1) : sum;
}

const DominoRound::Hand &DominoRound::hand(int serial) const {
    // Static, because a reference to it is returned.
    static const Hand none;
    const auto found = hands.find(serial);
    return found == hands.end() ? none : found->second;
}

std::vector<Bone> DominoRound::bones_of(const List<st07_BONE> &list) {
    std::vector<Bone> bones;
    for (size_t i = 0; i < std::min(list.size(), BONECOUNT); i++)
        bones.push_back(Bone::of(list[i]));
    return bones;
}

// ---- the open ends

int DominoRound::open_value(const st07_REGPLACE &place) const {
    const int number = line.find(place.nBONEIDX);
    return number == CenterArray::NONE ? -1 : line.bones()[number].bone.half(place.nBONESEQ);
}

bool DominoRound::playable(Bone bone) const {
    return BoneRegPlaces.empty() ||
           std::ranges::any_of(BoneRegPlaces, [&](const st07_REGPLACE &place) { return bone.has(open_value(place)); });
}

std::optional<int> DominoRound::BoneFind(Bone bone, Vec2 point, bool dropped) const {
    if (line.empty())
        return 0;
    // Indexes the line unchecked, so open_value must be tested first for the same place, as is_hit
    // does.
    const auto carrier = [this](const st07_REGPLACE &place) { return line.bones()[line.find(place.nBONEIDX)]; };
    const auto is_hit = [&](const st07_REGPLACE &place) {
        return open_value(place) >= 0 && covers(carrier(place), point);
    };
    const auto distance = [&](const st07_REGPLACE &place) {
        const bool leftwards = place.nBONESEQ == int(_emBONESEQ_07::_BS_FIRST);
        // Both halves of a double have the same carrier and so the same length; the pair then
        // compares this flag, and false wins. With the bone at x 100 and the point at x 80, the
        // first half gives false and the second true, so the first is taken.
        const bool far_side = leftwards != (point.x < carrier(place).at.x); // decides between the sides of one double
        return std::pair((carrier(place).at - point).length(), far_side);
    };
    // Looks at all ends, also those that the bone does not fit: a drop on a wrong end then finds
    // nothing instead of jumping to a fitting end elsewhere.
    const bool strict = dropped && std::ranges::any_of(BoneRegPlaces, is_hit);
    const st07_REGPLACE *best = nullptr;
    for (const st07_REGPLACE &place : BoneRegPlaces)
        if (bone.has(open_value(place)) && (!strict || is_hit(place)) && (!best || distance(place) < distance(*best)))
            best = &place;
    return best ? std::optional<int>(best->nREGPLACE_NO) : std::nullopt;
}

// ---- the server's messages

size_t DominoRound::slot_of(int serial, Bone bone) const {
    const std::vector<Bone> &bones = hand(serial).bones;
    const size_t found = std::ranges::find(bones, bone.index, &Bone::index) - bones.begin();
    // An empty hand gives 0, which is no slot to erase, so play tests for that before it calls
    // this.
    return found < bones.size() || bones.empty() ? found : bones.size() - 1;
}

Bone DominoRound::held(int serial, st07_BONE named) const {
    const Hand &holder = hand(serial);
    const auto found = std::ranges::find(holder.bones, named.nIDX.v, &Bone::index);
    return holder.face_up && found != holder.bones.end() ? *found : Bone::of(named);
}

// A bone that is on the line already also returns false: the hand and the line stay as they are,
// but the passes and the ends are still brought up to date.
bool DominoRound::play(int serial, Bone bone, const st07_UPDATE_BONECHAIN &update) {
    std::vector<Bone> &bones = hands[serial].bones;
    const bool told = line.find(bone.index) != CenterArray::NONE; // by a snapshot that was ahead, or twice
    if (!told && !bones.empty())
        bones.erase(bones.begin() + slot_of(serial, bone));
    for (auto &[whose, hand] : hands)
        hand.passed = false;

    const st07_REGPLACE &used = update.stTARGET_PLACE_INFO;
    const auto taken = std::ranges::find(BoneRegPlaces, used.nREGPLACE_NO.v,
                                         [](const st07_REGPLACE &place) { return place.nREGPLACE_NO.v; });
    if (taken != BoneRegPlaces.end()) // before the new end comes, which may get the same number
        BoneRegPlaces.erase(taken);
    // An end is known by its bone and half, not by its number, so a repeated message does not list
    // it twice.
    for (const st07_REGPLACE &place : update.lNEW_PLACE_INFOS)
        if (BoneRegPlaces.size() < MOST_PLACES && std::ranges::none_of(BoneRegPlaces, [&](const st07_REGPLACE &known) {
                return known.nBONEIDX.v == place.nBONEIDX.v && known.nBONESEQ.v == place.nBONESEQ.v;
            }))
            BoneRegPlaces.push_back(place);
    return !told && line.attach(bone, used.nBONEIDX, used.nBONESEQ);
}

// A hand is turned from its last bone to its first. My own stays as I know it.
void DominoRound::open(int serial, const List<st07_BONE> &list, bool mine) {
    Hand &opened = hands[serial];
    const std::vector<Bone> bones = bones_of(list);
    // My own hand is replaced too if its count differs from the server's.
    if (!mine || opened.bones.size() != bones.size())
        opened.bones.assign(bones.rbegin(), bones.rend());
    opened.face_up = opened.opened = true;
}

void DominoRound::rebuild(const st07_STATE_BONECHAIN &chain) {
    line = {};
    const std::vector<Bone> bones = bones_of(chain.lREG_BONES);
    // Bones and nodes are matched by position in their lists, and a bone can only join one that
    // was laid before it, so the order of the server's list matters.
    for (size_t i = 0; i < bones.size(); i++) {
        if (line.find(bones[i].index) != CenterArray::NONE)
            continue;
        const st07_BONECHAIN_NODE node = i < chain.lCHAIN_INFOS.size() ? chain.lCHAIN_INFOS[i] : st07_BONECHAIN_NODE{};
        // Takes whichever neighbour is laid already. If B names no first neighbour and A as its
        // second, it is joined through the second.
        if (node.nFIRSTSEQ != 0 && line.find(node.nFIRSTIDX) != CenterArray::NONE)
            line.attach(bones[i], node.nFIRSTIDX, node.nFIRSTSEQ);
        else
            line.attach(bones[i], node.nSECONDIDX, node.nSECONDSEQ);
    }
    // Needs the finished line, because open_value looks there.
    const auto is_gone = [&](const st07_REGPLACE &place) { return open_value(place) < 0; };
    std::erase_if(BoneRegPlaces, is_gone);
    if (!chain.lREG_PLACE_INFOS.empty()) // a server need not list them; then those that I know stay open
        BoneRegPlaces.assign(chain.lREG_PLACE_INFOS.begin(), chain.lREG_PLACE_INFOS.end());
    BoneRegPlaces.resize(std::min(BoneRegPlaces.size(), MOST_PLACES));
}
