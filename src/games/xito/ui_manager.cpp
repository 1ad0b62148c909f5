/*
 * Adds Xi To's automatic play, level gauge and waiting line to the common poker controls. Four
 * messages from the table drive it, and update decides in every frame whether the waiting line and
 * the level are seen. Automatic play has two sources, the player's own choice in table()->bAuto
 * and the server's in AutoBeting, and either one puts up the cover.
 */
#include "games/xito/ui_manager.hpp"
#include "core/global_infos.hpp"
#include "core/text_tables.hpp"
#include "engine/device/store.hpp"
#include "games/common/social/user_info_panel.hpp"
#include "games/xito/game_main.hpp"
#include "ui/dialogs/message_box.hpp"

COMPONENT(AutoPanel_04);
COMPONENT(UIManager_04);

using enum BUTTONLIST_04;

int AutoPanel_04::IdxToBtn(Tab tab, int option) const {
    // The style buttons must follow one another in the enum, as the option is added to the first.
    // Other rows give BTN_MAX.
    return tab == style && option >= 0 && option < options ? int(BTN_AUTO_STYLE_1) + option : int(BTN_MAX);
}

void UIManager_04::started() {
    PokerHud::started();
    table()->on(this, &UIManager_04::_rec_AutoInfo);
    table()->on(this, &UIManager_04::_rec_AutoSet);
    table()->on(this, &UIManager_04::_rec_AutoBet);
    table()->on(this, &UIManager_04::_rec_SetLV);
}

void UIManager_04::update() {
    PokerHud::update();
    const auto plays = [](const Player_04 *place) { return place->taken() && place->hand().bPlaying; };
    // The line shows between hands, outside a death match, with at most one seated player taking
    // part.
    obj_GameWait.set_active(game_04().round.gStep == GAME_STEP_04::IS_STOP && !cGlobalInfos::_g_bDeathMatch &&
                            std::ranges::count_if(game_04().places, plays) <= 1);
    level.set_active(table()->seating.sits());
}

void UIManager_04::BtnSet(const st_BUTTONSET &entry) {
    PokerHud::BtnSet(entry);
    if (entry.nINDEX == BTN_AUTO_SET || entry.nINDEX == BTN_AUTO_CANCEL)
        set_auto_state(entry.nINDEX == BTN_AUTO_CANCEL, BTN_STATE(entry.nSTATE));
}

// What is told of it while I watch is not about me.
void UIManager_04::AutoSetting(bool on) {
    const Seating &seating = table()->seating;
    PokerHud::AutoSetting(on && (seating.sits() || !seating.told));
}

void UIManager_04::_rec_SetLV(const R_04_LEVELGAGE &gauge) { spr_LV.set_fill(level_share(gauge.stLV)); }

// ---- automatic play

void UIManager_04::AutoBtnClick() {
    // Off, the click opens the panel; on, it asks whether to stop. Both answers end in
    // answer_auto_stop.
    if (!table()->bAuto)
        return auto_panel->AutoPanelOpen();
    table()->send(S_04_REQ_AUTOINFO{});
    PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::YES_NO, LTEXTXITO::get(LTEXTXITOIDX::T_AUTOCLOSE_TITLE),
                           LTEXTXITO::get(LTEXTXITOIDX::M_AUTOCLOSE_MESSAGE),
                           {this, &UIManager_04::answer_auto_stop, true},
                           {this, &UIManager_04::answer_auto_stop, false});
}

void UIManager_04::answer_auto_stop(bool stop) {
    if (stop)
        sendAutoStopPacket();
    // Stopping also ends the automatic check of cards, and going on switches it on. The choice is
    // stored as 0 or 1.
    game_04().squeeze().set_auto_check(!stop);
    store().set("CardAutoCheck_02", int(!stop));
}

void UIManager_04::show_auto_cover() { game_04().bets().EnableAutoBg(AutoBeting || table()->bAuto); }

void UIManager_04::_rec_AutoInfo(const R_04_AUTOINFO &info) { BtnSet(info.lBTNS); }

// The message itself is not read: table()->bAuto must already hold the new state when this runs.
void UIManager_04::_rec_AutoSet(const R_04_AUTOSET &) {
    if (table()->seating.sits())
        game_04().squeeze().set_auto_check(table()->bAuto);
    if (!table()->bAuto)
        game_04().squeeze().stop_auto_open();
    show_auto_cover();
}

void UIManager_04::_rec_AutoBet(const R_04_AUTOBET_STAT &state) {
    // Any state other than 1 means that the server does not bet for me.
    AutoBeting = state.nSTAT == 1;
    show_auto_cover();
}
