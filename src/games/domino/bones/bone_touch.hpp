#pragma once
#include "games/domino/bones/board.hpp"

// My finger on my turn: it drags a bone onto the board, or chooses one by a tap and then taps the board.
class BoneTouch final : public Component {
  public:
    void MoveInfoReset();                                               // nothing is held or chosen any more
    void BoneReSet();                                                   // the same, and my bones go back to their slots
    bool dropped(const Card_07 &bone) const { return let_go == &bone; } // it waits on the board for the server's answer

    void created() override;
    void started() override;
    void update() override;

  private:
    Weak<Card_07> m_objMouseDownCard, obj_ChoiceCard, let_go;
    std::optional<double> DragTime; // since the held bone began to follow
    double last_release = -1;

    Ref<CardManager_07> cards{this, ""};
    Ref<BoneCenterArray_07> board{this, "board"};
    Widget m_ClickPad{this, "/round/pad"};

    void take_back_refused();
    void press();
    void follow(Card_07 &);
    void release(Card_07 &);
    void OnCardOver(Card_07 &);
    void OnPlayBoneClick();
    bool PlayBoneSend(const Card_07 &, bool dragged);
};
