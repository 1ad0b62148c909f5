#include "games/holdem/bet_manager.hpp"
#include "core/global_functions.hpp"
#include "core/text_tables.hpp"
#include "engine/draw/text_colors.hpp"
#include "engine/scene/touch.hpp"
#include "games/holdem/game_main.hpp"

COMPONENT(BetManager_03);

using enum BTN_IDX_03;

namespace {

constexpr int raise_slot = 2;

struct BetWord {
    BTN_IDX_03 action;
    int slot;
    LTEXTHOLDEMIDX text;
};
const BetWord *GetBTNIdx(BTN_IDX_03 action) {
    using enum LTEXTHOLDEMIDX;
    static constexpr BetWord words[] = {{BTN_FOLD, 0, T_BET_BTN_FOLD},   {BTN_CHECKFOLD, 0, T_BET_BTN_CHECKFOLD},
                                        {BTN_CHECK, 1, T_BET_BTN_CHECK}, {BTN_CALL, 1, T_BET_BTN_CALL},
                                        {BTN_RAISE, 2, T_BET_BTN_RAISE}, {BTN_ANYCALL, 2, T_BET_BTN_ANYCALL}};
    const auto found = std::ranges::find(words, action, &BetWord::action);
    return found == std::end(words) ? nullptr : found;
}

} // namespace

void BetManager_03::started() {
    for (int slot = 0; slot < std::ssize(slots); slot++) {
        react(*slots[slot].object(), TouchEvent::press, {this, &BetManager_03::BetBtnPress, slot});
        react(*slots[slot].object(), TouchEvent::tap, {this, &BetManager_03::BetBtnClick, slot});
    }
    raise_pad->moved = {this, &BetManager_03::refresh};
    raise_pad->shortcut_tapped = {this, &BetManager_03::take_shortcut};
    table()->my_move.when_changed({this, &BetManager_03::refresh});
    refresh();
}

// ---- what the server offers

void BetManager_03::begin_turn(const R_03_CURRENTTURN &turn) {
    const bool booked = nbooking >= 0;
    my_turn = true;
    table()->my_move.open();
    wake_all();
    l_callMoney = turn.stCALL_MONEY.value();
    raise_pad->RaisePadSet(turn.stRAISE);
    for (const List<st03_BUTTONSET> *list : {&turn.lBTNS, &turn.stRAISE.lBTN})
        for (const st03_BUTTONSET &entry : *list)
            table()->ui().BtnSet(entry);

    const Slot &raise = slots[raise_slot];
    const bool can_raise = (raise.action == BTN_RAISE && raise.bBetActive) || raise_pad->has_shortcut();
    if (!can_raise || l_callMoney >= game_03().me()->chair().money)
        close_pad();
    else if (!booked && confirm_word.empty())
        open_pad(LTEXTHOLDEM::get(LTEXTHOLDEMIDX::T_BET_BTN_RAISE_OK));
    refresh();
}

void BetManager_03::end_turn() {
    if (!my_turn)
        return;
    my_turn = false;
    nbooking = -1;
    table()->my_move.open();
    if (!books() || !slots[raise_slot].bBetActive)
        disable_all();
    close_pad();
}

void BetManager_03::between_turns(const List<st03_BUTTONSET> &buttons) {
    const Hand_03 *hand = game_03().my_hand();
    close_pad();
    table()->ui().BtnSet(buttons);
    if (books() && hand && !hand->bFold)
        wake_all();
    refresh();
}

void BetManager_03::wake_all() {
    for (Slot &slot : slots)
        slot.rests = false;
}

void BetManager_03::BtnSet(const st03_BUTTONSET &entry) {
    raise_pad->RaiseBtnEnable(entry);
    const auto state = BTN_STATE(entry.nSTATE);
    const BetWord *word = GetBTNIdx(BTN_IDX_03(entry.nINDEX));
    if (!word || state > BTN_STATE::BTN_HIDE)
        return;
    Slot &slot = slots[word->slot];
    slot.shown = state == BTN_STATE::BTN_ENABLE || state == BTN_STATE::BTN_DISABLE;
    slot.bBetActive = state == BTN_STATE::BTN_ENABLE;
    slot.rests = false;
    if (slot.shown) {
        slot.action = word->action;
        last_set_on = slot.bBetActive;
    }
    if (!slot.bBetActive && nbooking == word->slot)
        nbooking = -1;
    if (word->action == BTN_CALL || word->action == BTN_CHECK)
        l_callMoney = entry.stMONEY.value();
    refresh();
}

void BetManager_03::set_booking(BTN_IDX_03 action, bool on) {
    if (!last_set_on)
        return;
    const BetWord *word = GetBTNIdx(action);
    const int slot = word ? word->slot : 0;
    nbooking = on && slots[slot].live() ? slot : -1;
    refresh();
}

void BetManager_03::BetBookOff() {
    nbooking = -1;
    refresh();
}

void BetManager_03::my_bet_is_made() {
    l_callMoney = 0;
    BetBookOff();
}

void BetManager_03::disable_all() {
    for (Slot &slot : slots)
        slot.rests = true;
    nbooking = -1;
    close_pad();
}

// ---- what is shown

void BetManager_03::open_pad(std::string word) {
    confirm_word = std::move(word);
    raise_pad->RaisePadOnoff(l_callMoney < game_03().me()->chair().money);
    refresh();
}

void BetManager_03::close_pad() {
    confirm_word.clear();
    raise_pad->RaisePadOnoff(false);
    refresh();
}

bool BetManager_03::books() const { return !my_turn && slots[raise_slot].action == BTN_ANYCALL; }

BetManager_03::Offer BetManager_03::offer(int slot) const {
    const BTN_IDX_03 action = slots[slot].action;
    if (action == BTN_RAISE && !confirm_word.empty())
        return {BTN_RAISE_OK, raise_pad->l_RaiseMoney(), books()};
    return {action, action == BTN_CALL && slots[slot].live() ? l_callMoney : 0, books()};
}

// A call of any bet names no amount: it can be booked, but is never a bet.
bool BetManager_03::can_tap(const Slot &slot) const {
    return slot.live() && !table()->my_move.waits() && (books() || slot.action != BTN_ANYCALL);
}

void BetManager_03::refresh() {
    for (int slot = 0; slot < std::ssize(slots); slot++)
        show(slot);
}

void BetManager_03::show(int number) {
    const Slot &slot = slots[number];
    slot.face.set_active(slot.shown && table()->seating.sits());
    if (!slot.shown)
        return;
    const Offer now = offer(number);
    const bool on = can_tap(slot), gold = number == 1 && !books();
    slot.face.set_look(gold ? "button-gold" : number == 0 ? "button-grey" : "button-blue");
    slot.face.set_enabled(on);
    slot.word.set_text(now.action == BTN_RAISE_OK ? confirm_word : LTEXTHOLDEM::get(GetBTNIdx(now.action)->text));
    slot.word->position.y = now.amount > 0 ? 16 : 4;
    slot.word.set_color(!on ? text_color::off : gold ? text_color::on_gold : text_color::plain);
    slot.amount.set_text(now.amount > 0 ? cGlobalFunctions::GetSeptString(now.amount) : "");
    slot.amount.set_color(!on ? text_color::off : gold ? text_color::on_gold : text_color::gold);
    slot.spr_Light.set_active(books() && on);
    slot.spr_Light.set_sprite(nbooking == number ? "checkbox-on" : "checkbox-off");
    slot.spr_LightOver.set_active(books() && nbooking == number);
}

// ---- what is sent

void BetManager_03::BetBtnPress(int slot) { pressed = offer(slot); }

void BetManager_03::BetBtnClick(int slot) {
    const Offer now = offer(slot);
    const bool as_pressed = pressed == now;
    pressed.reset();
    if (!as_pressed || !can_tap(slots[slot]) || !game_03().me())
        return;
    table()->ui().SidePopupOff();
    if (now.booking)
        table()->send(S_03_BET_BOOKING{.nBTNIDX = int(now.action)});
    else if (now.action == BTN_RAISE)
        open_pad("OK");
    else
        send_bet(now.action, now.amount);
}

void BetManager_03::take_shortcut() { send_bet(raise_pad->shortcut.action, raise_pad->shortcut.amount); }

void BetManager_03::send_bet(BTN_IDX_03 action, int64_t amount) {
    table()->send_move(S_03_BETTING{.nBTNIDX = int(action), .stBETMONEY = Money::of(amount)});
}
