#pragma once
#include "games/common/show/card.hpp"
#include "games/tienlencommon/round.hpp"

// The row of cards from which the players draw for the first turn. A picked card lies open with an arrow that points to
// its player; the highest one stays bright.
class ChoiceSun final : public Component {
  public:
    void show(const Draw &);
    void choice_Start(double seconds, double delay); // the row fades in

  private:
    Template m_pfCard{this, "card"};
    Widget row{this, "row"}, pInfo{this, "info"};

    void add_card();
    void OnCardClick(int place_in_row);
};
