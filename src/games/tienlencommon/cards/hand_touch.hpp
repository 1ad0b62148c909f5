#pragma once
#include "games/tienlencommon/cards/card_manager.hpp"

// How I work my hand: a tap raises or lowers a card, a drag moves a resting one to another place, a swipe up from a
// raised one plays, a swipe down over the table lowers all, and the mouse's other button sorts. A drag lasts as long as
// its card is in my hand, whatever else is laid out anew.
class HandTouch final : public Component {
  public:
    void drag_clear(); // forgets the press; the hand is laid out anew by whoever calls this
    void update() override;

  private:
    bool bClick = false; // a press is followed
    Weak<TableCard> pressed;
    bool may_drag = false, _bDrag = false;
    Vec2 _ptDown;
    Ref<CardManager> cards{this, ""};

    void OnCARDDOWN();
    void OnCARDMOVE(Vec2);
    void OnCARDUP(Vec2);
    size_t index_of_pressed() const;
    size_t drop_place() const;
};
