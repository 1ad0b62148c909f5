/*
 * Shows the draw for the first turn as a row of cards and passes taps on to the game. show can be
 * called again after each change of the draw: it adjusts the number of cards, then sets each from
 * its pick. The picks themselves live in the draw; a tap changes nothing here.
 */
#include "games/tienlencommon/cards/choice_sun.hpp"
#include "games/tienlencommon/tienlen_main.hpp"

COMPONENT(ChoiceSun);

namespace {
constexpr float STEP = 150, ROW_WIDTH = 900;
}

void ChoiceSun::add_card() {
    const int index = row->children().size();
    // The index is bound to the card for good, which holds because show adds and removes cards
    // only at the end.
    react(m_pfCard.clone(*row.object(), std::to_string(index)), TouchEvent::tap,
          {this, &ChoiceSun::OnCardClick, index});
}

void ChoiceSun::show(const Draw &draw) {
    pInfo.set_active(tienlen().round.gStep == GAME_STEP::IS_CHOICE_CARD);
    row.set_alpha(1);
    while (row->children().size() > draw.picks.size())
        row->children().back()->destroy();
    while (row->children().size() < draw.picks.size())
        add_card();

    const int count = draw.picks.size();
    for (int i = 0; i < count; i++) {
        Object &slot = *row->children()[i];
        // Six cards still lie 150 apart; nine share the width of 900 and lie 100 apart.
        slot.position = {(i - (count - 1) / 2.f) * std::min(STEP, ROW_WIDTH / count), 0};
        const Draw::Pick &pick = draw.picks[i];
        const int place = table()->place_of(pick.serial);
        Card &card = *slot.get<Card>();
        // Only a card that is not yet open turns over, so a repeated call does not play the turn
        // again.
        if (place >= 0 && !card.face_up())
            card.CardOpen(pick.card);
        else
            card.show(pick.card, place >= 0);
        card.SetTintColor(place < 0 || i == draw.leader() ? Card::plain : Card::earlier);
        card.set_lit(table()->seating.is_my_chair(pick.serial));
        slot.find("mark")->set_active(place >= 0);
        slot.find("mark/arrow")->angle = 90 * place;
    }
}

void ChoiceSun::choice_Start(double seconds, double delay) {
    row.set_alpha(0);
    fade_to(*row.object(), 1, {.seconds = seconds, .delay = delay});
}

void ChoiceSun::OnCardClick(int place_in_row) { tienlen().pick_card(place_in_row); }
