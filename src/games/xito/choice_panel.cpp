#include "games/xito/choice_panel.hpp"
#include "engine/basics/random.hpp"
#include "engine/scene/stage.hpp"
#include "games/xito/game_main.hpp"

COMPONENT(ChoicePanel_04);

static constexpr float step_of_three = 116, step_of_two = 142;
static constexpr double automatic_share = .2; // of the time

void ChoicePanel_04::created() {
    for (int num = 0; num < std::ssize(objCards); num++)
        react(*objCards[num].object(), TouchEvent::tap, {this, &ChoicePanel_04::ClickCard, num});
}

void ChoicePanel_04::ChoicePanelOn(double time) {
    ends = stage().now + time;
    sprTimebar->hide();
    settle();
}

void ChoicePanel_04::settle() {
    const double time = ends - stage().now;
    const Player_04 *me = game_04().me();
    const size_t count = game_04().round.first_cards();
    panel.set_active(time > 0 && me && me->hand().in() && me->hand().cards.size() >= count);
    if (!panel->active())
        return;
    for (size_t num = 0; num < objCards.size(); num++) {
        const Offer &offer = objCards[num];
        offer.holder.set_active(num < count);
        offer.holder->position.x = (float(num) - float(count - 1) / 2) * (count == 3 ? step_of_three : step_of_two);
        if (num < count)
            offer.card->show(me->hand().cards[num].nCardValue);
    }
    if (sprTimebar->object()->active())
        return;
    sprTimebar->run(time, {this, &ChoicePanel_04::ChoicePaneOff});
    if (table()->bAuto)
        after(this, time * automatic_share, &ChoicePanel_04::ChoiceRandom);
}

void ChoicePanel_04::ChoicePaneOff() {
    ends = 0;
    cancel_calls();
    sprTimebar->hide();
    panel.set_active(false);
}

void ChoicePanel_04::ChoiceRandom() {
    if (table()->bAuto)
        ClickCard(random_below(int(game_04().round.first_cards())));
}

void ChoicePanel_04::ClickCard(int num) {
    const Seating &seating = table()->seating;
    if (panel->active() && seating.sits())
        table()->send(S_04_CARDACTION{.nACTION = 1, .stUSER = seating.me(), .nCARDPOS = num});
    ChoicePaneOff();
}
