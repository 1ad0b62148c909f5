/*
 * Keeps the offers behind the bet buttons, sends the chosen bet and shows the pot. BetBtnSet only
 * stores an offer; show_buttons has to run before it is seen. A bet takes two events: the press
 * remembers the offer, and the tap sends it if it still stands. The pot's labels and chips are
 * read from the round, at once in settle or after a delay through SetPotmoney.
 */
#include "games/xito/bet_manager.hpp"
#include "engine/draw/text_colors.hpp"
#include "games/pokercommon/money_texts.hpp"
#include "games/xito/game_main.hpp"
#include "games/xito/sound.hpp"

COMPONENT(BetManager_04);

using enum BUTTONLIST_04;
using enum BTN_STATE;

void BetManager_04::created() {
    for (size_t place = 0; place < places.size(); place++) {
        react(*places[place].object(), TouchEvent::press, {this, &BetManager_04::BetBtnPress, place});
        react(*places[place].object(), TouchEvent::tap, {this, &BetManager_04::OnBet, place});
    }
}

void BetManager_04::started() { table()->my_move.when_changed({this, &BetManager_04::show_buttons}); }

// ---- the buttons

void BetManager_04::BetBtnSet(const st04_BUTTONSET &entry) {
    const auto found = std::ranges::find(bet_places, BUTTONLIST_04(entry.nINDEX));
    // An entry for another button, or with a state beyond BTN_HIDE, changes nothing, and the old
    // offer stays.
    if (found != std::end(bet_places) && BTN_STATE(entry.nSTATE) <= BTN_HIDE)
        places[found - bet_places].offer = {BTN_STATE(entry.nSTATE), entry.stMONEY.value()};
}

void BetManager_04::set_offered(bool on) {
    offered = on;
    table()->my_move.open();
    show_buttons();
}

bool BetManager_04::can_tap(const Place &place) const {
    return place.offer.state == BTN_ENABLE && offered && game_04().me() && !table()->my_move.waits();
}

void BetManager_04::show_buttons() {
    panel.set_active(table()->seating.sits());
    for (size_t number = 0; number < places.size(); number++) {
        const Place &place = places[number];
        const BUTTONLIST_04 action = bet_places[number];
        const bool on = can_tap(place);
        // The price appears only for actions that come after BTN_CHECK in the enum, so its order
        // matters here.
        const bool gold = on && (action == BTN_CALL || action == BTN_CHECK), costs = on && action > BTN_CHECK;
        place.spr_BetBox.set_active(place.offer.state == BTN_ENABLE || place.offer.state == BTN_DISABLE);
        place.spr_BetBox.set_look(gold ? "button-gold" : costs ? "button-blue" : "button-grey");
        place.spr_BetBox.set_enabled(on);
        place.word->position.y = costs ? 16 : 4;
        place.word.set_color(!on ? text_color::off : gold ? text_color::on_gold : text_color::plain);
        place.lb_BetLabel.set_text(costs ? PokerMoney::exact_short_text(place.offer.money) : "");
        place.lb_BetLabel.set_color(gold ? text_color::on_gold : text_color::gold);
    }
}

void BetManager_04::BetBtnPress(size_t place) { pressed = places[place].offer; }

void BetManager_04::OnBet(size_t place) {
    // If a raise of 200 becomes 400 while the finger is down, the two offers differ and nothing is
    // sent. A tap without a press fails too, since an empty offer is disabled.
    if (pressed == places[place].offer && can_tap(places[place]))
        table()->send_move(S_04_USERBATTING{.nBETSTAT = int(bet_places[place])});
    pressed = {};
}

void BetManager_04::EnableAutoBg(bool Onoff) {
    sprBlock.set_active(Onoff);
    // A finger that is already down when the cover comes must not bet when it lifts.
    if (Onoff)
        pressed = {};
    if (!Onoff)
        corAutoBg.stop();
    else if (!corAutoBg.running())
        corAutoBg = start(AutoBgLabel());
}

Routine BetManager_04::AutoBgLabel() {
    // Eight beats of half a second make a round of 4 s, in which the dots grow to three and shrink
    // again.
    static constexpr size_t dots[] = {0, 0, 1, 2, 3, 2, 1, 0};
    for (size_t beat = 0;; beat++) {
        lbBlock.set_text("Tố tự động" + std::string(dots[beat % std::size(dots)], '.'));
        co_await seconds(.5);
    }
}

// ---- the pot

void BetManager_04::settle() {
    // A growth that is still due would replay the chips after they have been settled, so it is
    // cancelled along with the fade under way.
    cancel(this, &BetManager_04::grow_pot);
    stop_tweens(*m_objPotGold->object());
    m_objPotGold->SetBettingGold(game_04().round.chips);
    m_objSidePotGold->Clear();
    SetPotGold();
    show_buttons();
}

void BetManager_04::SetPotGold() {
    const Round_04 &round = game_04().round;
    pot.set_active(round.label > 0);
    call.set_active(table()->seating.sits() && !round.decided);
    lbTotalMoney.set_text(PokerMoney::short_text(round.l_gamePotMoney));
    lbCallMoney.set_text(PokerMoney::exact_short_text(round.l_callMoney));
}

// The chips are read from the round when the delay is over, not now, so later changes to them are
// included.
void BetManager_04::SetPotmoney(double nTime) { after(this, nTime, &BetManager_04::grow_pot); }

void BetManager_04::grow_pot() {
    Object &chips = *m_objPotGold->object();
    m_objPotGold->SetBettingGold(game_04().round.chips, true);
    // An older fade is stopped before alpha is set back to .6, or both would work on the same
    // value.
    stop_tweens(chips);
    chips.color.a = .6f;
    fade_to(chips, 1, {.seconds = .8});
}

// ---- offered, but nothing calls them

void BetManager_04::BetTimeBoardOn(double time) {
    // This also cancels the warning of an earlier run. For 10 s the new one comes after 8.
    BetPanelOff();
    betTimeBoard->run(time);
    after(this, time * .8, &BetManager_04::warn);
}

void BetManager_04::BetPanelOff() {
    cancel(this, &BetManager_04::warn);
    betTimeBoard->hide();
}

void BetManager_04::warn() { sound_04().EffPlay(SOUNDIDX_04::NS_TIMER); }
