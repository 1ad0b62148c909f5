#pragma once
#include "games/domino/bone.hpp"

namespace peer {

Bone bone_numbered(int index);    // 1 to 28
int bone_named(std::string_view); // "3-5" or "5-3"; 0 if it is none

// The line as the server knows it: which bone is joined to which, and the two places where the next one may go.
class BoneChain {
  public:
    st07_STATE_BONECHAIN state;
    bool numbers_again = false; // a new end takes the number of the place that was played on

    int value(const st07_REGPLACE &) const;
    std::vector<int> places_for(Bone) const;       // their numbers; 0 on an empty board
    st07_UPDATE_BONECHAIN lay(Bone, int place_no); // one of those

  private:
    int places_made = 0;
};

} // namespace peer
