#pragma once
#include "games/common/show/fading_mark.hpp"
#include "games/tienlencommon/cards/positions.hpp"
#include "games/tienlencommon/round.hpp"

// The game's mission: its words, and the heart that goes to whoever fulfilled it last. A doubled game has a heart for
// everybody.
class Mission final : public Component {
  public:
    void show(const MissionState &);             // at once
    void Init(const MissionState &);             // the heart appears in the middle of the table
    void leave_the_middle(const MissionState &); // cards are coming
    void set_MissionSuccess(const MissionState &);
    void LightRotate(int place); // that seat's heart counts in the result

    void created() override;

  private:
    Ref<PositionManager> places{this, "/round/places"};
    Ref<FadingMark> all{this, ""};
    Label lbInfo{this, "panel/text"};
    Sprite heartPanel{this, "heart"};
    Each<Sprite> pHeart{this, "hearts"};
    Vec2 _missionHeartPos;
    Task appearing;

    Routine Appear(MissionState);
    Routine FirstLanding();
};
