#include "games/holdem/raise_pad.hpp"
#include "engine/scene/touch.hpp"
#include "games/common/frame/ui_manager.hpp"
#include "games/pokercommon/money_texts.hpp"

COMPONENT(RaisePadManager_03);

static constexpr int all_in = int(BTN_IDX_03::BTN_RAISE_ALLIN);

void RaisePadManager_03::started() {
    slider->moved = {this, &RaisePadManager_03::SetRaiseLabel};
    for (int key = 0; key < std::ssize(keys); key++) {
        react(*keys[key].object(), TouchEvent::press, {this, &RaisePadManager_03::press, key});
        react(*keys[key].object(), TouchEvent::tap, {this, &RaisePadManager_03::tap, key});
        RaiseBtnEnable({.nINDEX = all_in + key, .nSTATE = int(BTN_STATE::BTN_DISABLE)});
    }
}

void RaisePadManager_03::RaisePadSet(const st03_RAISE_BTN &raise) {
    slider->set_grades({raise.stRAISE_MONEY.value(), raise.stBUYIN_MONEY.value(), raise.stGAGE_CELL_MONEY.value(),
                        raise.nGAGE_CELL_COUNT});
    set_amount(keys[0], slider->grades().l_MaxMoney);
}

void RaisePadManager_03::set_amount(Key &key, int64_t money) {
    key.money = money;
    key.amount.set_text(PokerMoney::exact_text(money));
}

void RaisePadManager_03::RaisePadOnoff(bool onoff) {
    p_RaisePad.set_active(onoff);
    slider->set_grade(0);
}

void RaisePadManager_03::RaiseBtnEnable(const st03_BUTTONSET &entry) {
    const size_t number = entry.nINDEX - all_in;
    if (number >= keys.size())
        return;
    Key &key = keys[number];
    if (entry.nINDEX != all_in)
        set_amount(key, entry.stMONEY.value());
    UIManager::UIBtnEnable(key.face, BTN_STATE(entry.nSTATE));
    key.face.set_alpha(key.face.enabled() ? 1 : .4f);
}

bool RaisePadManager_03::has_shortcut() const {
    for (const Key &key : keys)
        if (key.face->active() && key.face.enabled())
            return true;
    return false;
}

void RaisePadManager_03::SetRaiseLabel() {
    lb_RaiseMoney.set_text(PokerMoney::exact_text(l_RaiseMoney()));
    moved();
}

void RaisePadManager_03::press(int key) { shortcut = {BTN_IDX_03(all_in + key), keys[key].money}; }

void RaisePadManager_03::tap(int key) {
    if (keys[key].face.enabled() && shortcut.amount == keys[key].money)
        shortcut_tapped();
}
