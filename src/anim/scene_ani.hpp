#pragma once
#include "engine/scene/component.hpp"

// The entry of a screen: its parts fade and slide into place in groups, a tenth of a second apart, once.
//
//   <scene class="SceneAniMgr">
//     <object name="menu" class="SceneAniItem" alpha="0" groupNum="2" startPos="0 -80"/>

class SceneAniItem final : public Component {
  public:
    Setting<int> groupNum{this, "groupNum"};    // groups enter in the order in which the layout names them first
    Setting<bool> fixedMove{this, "fixedMove"}; // positions; otherwise both are offsets to where it stands
    Setting<Vec2> startPos{this, "startPos"}, endPos{this, "endPos"};
    void Enter();
    void created() override;
    void disabled() override;
};

class SceneAniMgr final : public Component {
  public:
    static inline Weak<SceneAniMgr> Instance;
    static constexpr double patience = 3; // until a screen's parts come in without the server's word
    static constexpr double opens = .5;   // the cover over the new scene, far enough to see them come

    bool bAniStart = false; // it is under way
    bool Begun() const { return bAniStart || bUsed; }
    void AniPlay(Reaction end = {}); // only the first call counts

  private:
    bool bUsed = false;
    Routine AniSeq(Reaction end);
};
