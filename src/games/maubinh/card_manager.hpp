#pragma once
#include "games/maubinh/hand.hpp"

// Arranging my cards in the enlarged hand: by dragging one onto another, by tapping two, or by exchanging the back and
// the middle line. An exchange counts at once, and only its show takes time: the round always has the cards as they lie.
class CardManager_05 final : public Component {
  public:
    // Opens or closes the hand as the round asks, and sets marks, buttons and automatic play. To be called after every
    // change that concerns my cards.
    void follow_round(bool animated = true);
    void CardReset(); // a card that is held or chosen goes back

    void started() override;

  private:
    static constexpr int none = -1;
    int held = none, target = none, chosen = none; // slots: dragged, below that one, tapped first
    Vec2 grip;                                     // from the pointer to the held card's middle
    bool exchanging = false;
    Task AutoCoroutine;

    Widget controls{this, "controls"};
    Widget m_sprCardBackImage{this, "/desk"};
    Button m_objXepButton{this, "controls/submit", &CardManager_05::OnSeletDown};
    Button m_btnChangeLine{this, "controls/change", &CardManager_05::ChangeLine};
    Widget mRuleCheck{this, "controls/marks"}, m_PlayerBingLungImg{this, "controls/foul"};
    Each<Sprite> m_RuleSet{this, "controls/marks"};
    Widget obj_JokboImg{this, "controls/special"}, obj_JokboImg01{this, "controls/second-special"};
    Widget m_sprCardArrow{this, "controls/arrow"};
    Ref<Hand_05> hand{this, "/seats/0/round/hand"};

    Arrangement *my_cards() const; // null unless they are mine to arrange
    bool may_exchange() const;
    bool may_touch() const;
    void PlayerCardScale(bool up, bool animated);
    void show_advice();
    void UpdateRuleCheck();
    void OnSeletDown();

    void exchange(int slot, int other);
    void ChangeLine();
    void OnCardOver(int slot);
    void RayDragON(int slot);
    void CardChangeRay();
    void DragUp(int slot);
    void highlight(int slot, bool);

    Routine AutoSetPlay();
};
