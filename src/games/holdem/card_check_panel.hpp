#pragma once
#include "games/common/show/card.hpp"
#include "games/pokercommon/squeeze_cover.hpp"
#include "games/pokercommon/time_gauge.hpp"

// The squeeze: my two cards come to the middle, the second one under a cover that I push aside. When it is gone, by my
// finger or by the clock, the server hears that I have looked, and the cards go back.
class CardCheckPanel_03 final : public Component {
  public:
    void open_soon();  // unless I have looked by then
    void show_faces(); // the server has named other cards
    bool IsOpen() const { return cardBoard->active(); }
    void CheckGagePadOff();    // no more time: the cover flies off
    void GameEndInit();        // gone at once
    void set_auto_check(bool); // the cover goes by itself

    void started() override;

    // ---- offered, but nothing calls them
    void ThreeOrderPanelOn(double time); // with the card that the server has added under the cover

  private:
    Widget cardBoard{this, "board"};
    Widget CheckCardBackShade{this, "board/shade"};
    Ref<Card> cards[3]{{this, "board/cards/0"}, {this, "board/cards/1"}, {this, "board/cards/2"}};
    Ref<SqueezeCover> CheckCardBack{this, "board/cards/cover"};
    Widget sprFinger{this, "board/cards/finger"};
    Ref<TimeGauge> checkGageBoard{this, "board/gauge"};
    Toggle spr_AutoOpenMark{this, "board/gauge/auto", &CardCheckPanel_03::AutoCheckBtn};
    bool bAutoCheck = false;
    size_t count = 2; // of the cards that it shows; the last one is covered

    void TwoOrderPanelOn(double time);
    void open(size_t cards_shown, double time);
    Vec2 rest(size_t order) const;
    void Idling();
    void hide_finger();
    void AutoCheckBtn();
    void CardMoveAniStart();
    void CardMoveEnd();
    void CheckPadOff();
};
