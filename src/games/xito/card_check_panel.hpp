#pragma once
#include "games/pokercommon/squeeze_cover.hpp"

// The squeeze: a back lies on my last card until I push it aside, or until the time is over. The server has no part in it.
class CardCheckPanel_04 final : public Component {
  public:
    Reaction revealed;

    void CheckCardOn(double time); // half of it under automatic play, or if the player has ticked that
    void CheckPadOff();            // at once, and without revealing
    void stop_auto_open();         // the cover that automatic play would have lifted waits for me
    bool covers() const { return cardBoard->active() && !CheckCardBack->flung(); }
    void set_auto_check(bool on) const { bAutoCheck.set_value(on, false); }

    void created() override;

  private:
    Widget cardBoard{this, "board"};
    Ref<SqueezeCover> CheckCardBack{this, "board/cover"};
    Widget sprLightCover{this, "board/light"};
    Toggle bAutoCheck{this, "board/option/auto", &CardCheckPanel_04::AutoCheckBtn};
    bool under_auto = false; // it was laid so

    void stop_shaking();
    void CardMoveAniStart();
    Routine Release();
    void AutoCheckBtn();
};
