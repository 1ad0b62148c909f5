#include "games/holdem/ui_manager.hpp"
#include "core/config.hpp"
#include "core/global_functions.hpp"
#include "core/text_tables.hpp"
#include "engine/device/store.hpp"
#include "games/common/frame/notices.hpp"
#include "games/holdem/game_main.hpp"

COMPONENT(AutoPanel_03);
COMPONENT(PANEL_FullWatcher);
COMPONENT(UIManager_03);

using enum BTN_IDX_03;
using enum LTEXTHOLDEMIDX;

static constexpr double tip_seconds = 3; // for which its button is shown
static constexpr BTN_IDX_03 first_options[] = {BTN_AUTO_BUYIN_1, BTN_AUTO_KEEP_1, BTN_AUTO_STYLE_1};

int AutoPanel_03::IdxToBtn(Tab tab, int option) const {
    const int known = tab == style ? 3 : 4;
    return option >= 0 && option < known ? int(first_options[tab]) + option : int(BTN_MAX);
}

void PANEL_FullWatcher::Leave() { table()->ask_to_leave(); }

void UIManager_03::started() {
    PokerHud::started();
    table()->on(this, &UIManager_03::_rec_AutoInfo);
    table()->on(this, &UIManager_03::_rec_AskMessage);
}

void UIManager_03::update() {
    PokerHud::update();
    const GameMain_03 &game = game_03();
    const bool waits = game.round.gStep == GAME_STEP_03::IS_STOP || game.round.gStep == GAME_STEP_03::IS_STOP_WAIT;
    p_AloneNotPlay.set_active(waits && game.seating.sits() && game.seating.taken() < 2 && !game.death_match_started);
    objObserverMsg.set_active(game.chairs_known && !game.seating.sits());
    if (game.death_match_started) {
        stand_up_entry.set_active(false);
        room_change.set_active(false);
    }
}

void UIManager_03::BtnSet(const st_BUTTONSET &entry) {
    UIManager::BtnSet(entry);
    bets->BtnSet(entry);
    set_auto_text(entry);
    if (entry.nINDEX == BTN_ROOM_CHANGE && entry.nSTATE == BTN_STATE::BTN_ENABLE)
        room_move->unlock();
    if (entry.nINDEX == BTN_AUTO_SET || entry.nINDEX == BTN_AUTO_CANCEL)
        set_auto_state(entry.nINDEX == BTN_AUTO_CANCEL, BTN_STATE(entry.nSTATE));
}

// ---- automatic play

void UIManager_03::set_auto_text(const st_BUTTONSET &entry) {
    for (AutoPanel::Tab tab : {AutoPanel::buy_in, AutoPanel::keep, AutoPanel::style}) {
        const int option = entry.nINDEX - int(first_options[tab]);
        const int64_t money = entry.stMONEY.value();
        const std::string text = tab == AutoPanel::buy_in ? std::to_string(money)
                                 : tab == AutoPanel::keep ? cGlobalFunctions::GetGameMoneyString(money)
                                                          : entry.szMSG;
        if (option >= 0 && option < AutoPanel::options && !text.empty())
            auto_panel->set_option(tab, option, text);
    }
    if (entry.nINDEX == BTN_AUTO_START && !entry.szMSG.empty())
        auto_panel->set_start_text(entry.szMSG);
}

void UIManager_03::AutoSetting(bool on) {
    // The answer to the entry's "off" must not undo what the player has ticked in the squeeze.
    if (on != table()->bAuto && table()->seating.sits())
        game_03().squeeze().set_auto_check(on);
    PokerHud::AutoSetting(on);
}

void UIManager_03::AutoBtnClick() {
    if (table()->bAuto)
        ask(T_AUTOCLOSE_TITLE, M_AUTOCLOSE_MESSAGE, {this, &UIManager_03::answer_auto_stop, true},
            {this, &UIManager_03::answer_auto_stop, false});
    else
        table()->send(S_03_REQ_AUTOINFO{});
}

void UIManager_03::answer_auto_stop(bool stop) {
    if (stop)
        sendAutoStopPacket();
    game_03().squeeze().set_auto_check(!stop);
    Config::setInt(CONFIGIDX::GAME_AUTO, !stop);
    store().set("CardAutoCheck_02", int(!stop));
}

void UIManager_03::_rec_AutoInfo(const R_03_AUTOINFO &info) {
    BtnSet(info.lBTNS);
    auto_panel->AutoPanelOpen();
}

// ---- going

void UIManager_03::OutBtnClick() {
    const Player_03 *me = game_03().me();
    if (me && me->chair().playing() && !game_03().my_hand()->bFold)
        ask(T_FOLDOUT_TITLE, M_FOLDOUT_MESSAGE, {this, &UIManager_03::leave});
    else
        leave();
}

void UIManager_03::leave() { table()->ask_to_leave(); }

void UIManager_03::StandUpBtnClick() { stand_up(false); }

void UIManager_03::stand_up(bool confirmed) {
    if (table()->seating.sits())
        table()->send(S_03_REQ_STANDUP{.nCONFIRM = confirmed});
}

void UIManager_03::_rec_AskMessage(const R_03_ASKMESSAGE &question) {
    if (question.nKIND == 0)
        ask(T_FOLDSTANDUP_TITLE, M_FOLDSTANDUP_MESSAGE, {this, &UIManager_03::stand_up, true});
    else if (question.nKIND == 1)
        p_FullWatcher->Show(true);
}

void UIManager_03::RoomMoveBtnClick() { room_move->ask(); }

// ---- the dealer's tip

void UIManager_03::DealerClick() {
    SidePopupOff();
    if (!table()->seating.sits() || table()->death_match_started)
        return;
    sprNPCTipBtn.set_active(true);
    cancel(this, &UIManager_03::TipBtnClose);
    after(this, tip_seconds, &UIManager_03::TipBtnClose);
}

void UIManager_03::TipBtnClick() {
    TipBtnClose();
    table()->send(S_03_REQ_SENDTO_TIP{});
}

void UIManager_03::TipBtnClose() { sprNPCTipBtn.set_active(false); }
