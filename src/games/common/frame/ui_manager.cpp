#include "games/common/frame/ui_manager.hpp"
#include "core/global_infos.hpp"
#include "core/screen_mgr.hpp"
#include "core/text_tables.hpp"
#include "games/common/frame/game_main.hpp"
#include "ui/dialogs/message_box.hpp"
#include "ui/popup_manager.hpp"

COMPONENT(UIManager);

static constexpr float entry_step = 78, menu_margin = 88; // from entry to entry; the plate around the first one
static constexpr double menu_time = .3;
static constexpr int folded_depth = -100, above_toggle = 2;

// Everything in the menu that slides out of its button.
static auto entries_of(const Widget &menu) {
    std::vector<Object *> entries;
    for (const auto &child : menu->children())
        if (child->name != "back" && child->name != "toggle")
            entries.push_back(child.get());
    return entries;
}

void UIManager::started() {
    table()->on(this, &UIManager::_rec_BtnSet);
    table()->on(this, &UIManager::_rec_AutoSet);
    for (Object *entry : entries_of(menu))
        react(*entry, TouchEvent::tap, {this, &UIManager::MenuOff});
    screen_entry.set_active(!cGlobalInfos::IsPlatformMobile());
    spread_menu(0);
    show_switches();
    LogoReset();
}

void UIManager::update() {
    cPopupManager::BackKey();
    if (menu_open && pointer().pressed && !menu_back->rect().contains(pointer().in(*menu_back.object())))
        MenuOff();
}

// ---- the server's button states

void UIManager::_rec_BtnSet(const Any<R_BUTTONSET> &message) { BtnSet(message.lBTNS); }

void UIManager::BtnSet(const List<st_BUTTONSET> &list) {
    if (!table()->bAuto || !table()->kind.buttons.ignored_under_auto)
        for (const st_BUTTONSET &entry : list)
            BtnSet(entry);
    table()->my_move.open();
    buttons_set();
}

void UIManager::BtnSet(const st_BUTTONSET &entry) {
    const ButtonNumbers &numbers = table()->kind.buttons;
    const auto state = BTN_STATE(entry.nSTATE);
    if (entry.nINDEX == numbers.guide)
        helpUrl = entry.szMSG;
    const bool counts = numbers.hides || state == BTN_STATE::BTN_ENABLE || state == BTN_STATE::BTN_DISABLE;
    for (const auto &[number, path] : numbers.heeded) {
        if (number != entry.nINDEX || !counts)
            continue;
        Object *button = object()->find(path);
        if (!isDMChat || (button != chat_button.object() && button != face_button.object()))
            UIBtnEnable(button, state);
        if (menu_withheld())
            MenuOff();
        spread_menu(spread);
    }
    for (size_t i = 0; i < hearers.size(); i++)
        if (hearers[i].owner)
            hearers[i].call(entry);
}

void UIManager::UIBtnEnable(const Button &button, BTN_STATE state) {
    using enum BTN_STATE;
    if (state == BTN_NO_USE || state == BTN_HIDE) {
        button.set_active(false);
    } else if (state == BTN_ENABLE || state == BTN_DISABLE) {
        button.set_active(true);
        button.set_enabled(state == BTN_ENABLE);
    }
}

void UIManager::ChatBtnOnOff(bool on) {
    isDMChat = !on;
    chat_button.set_enabled(on);
    face_button.set_enabled(on);
}

// ---- auto play

void UIManager::_rec_AutoSet(const Any<R_AUTOSET> &message) { AutoSetting(message.nISAUTO == 1); }

void UIManager::AutoSetting(bool on) {
    table()->bAuto = table()->wants_auto = on;
    auto_button.set_look(on ? "round-gold" : "round-blue");
    auto_button.set_icon(on ? "icon-auto-ink" : "icon-auto");
    auto_ring.set_active(on);
}

void UIManager::AutoBtnClick() {
    const bool wanted = !table()->bAuto;
    table()->sound().EffPlay(wanted ? "AUTO_ON" : "AUTO_OFF");
    table()->send(Any<S_REQ_AUTOSET>{.nAUTOSTATE = wanted});
}

// ---- the menu

void UIManager::add_side_popup(Reaction close) { side_popups.push_back(std::move(close)); }

void UIManager::SidePopupOff(const Part *except) {
    if (except != this)
        MenuOff();
    for (const Reaction &close : side_popups)
        if (close.owner != except)
            close();
}

void UIManager::MenuBtnClick() {
    if (!menu_open)
        SidePopupOff(this);
    slide_menu(!menu_open);
}

void UIManager::MenuOff() {
    if (menu_open)
        slide_menu(false);
}

void UIManager::slide_menu(bool open) {
    menu_open = open;
    menu_toggle.set_look(open ? "round-gold" : "round-blue");
    menu_toggle.set_icon(open ? "icon-menu-ink" : "icon-menu");
    show_switches();
    menu_slide.stop();
    const auto slide = [this, from = spread, to = float(open)](float share) { spread_menu(lerp(from, to, share)); };
    menu_slide = Tween(tweens().add(*this, {.seconds = menu_time, .ease = Ease::out_cubic}, slide));
}

void UIManager::spread_menu(float share) {
    spread = share;
    const float step = (menu->canvas_position().x > 0 ? -entry_step : entry_step) * share;
    float x = 0;
    for (Object *entry : entries_of(menu)) {
        if (entry->active())
            x += step;
        entry->position = {x, 0};
        entry->color.a = share;
        Panel(entry).set_depth(share > 0 ? 0 : folded_depth);
        entry->panel->touched = menu_open;
    }
    if (menu_withheld())
        show_exit_alone();
    menu_back.set_active(share > 0);
    menu_back.set_alpha(share);
    menu_back->position.x = x / 2;
    menu_back->size.x = std::abs(x) + menu_margin;
}

bool UIManager::menu_withheld() const { return !menu_toggle->active() || !menu_toggle.enabled(); }

// A server that takes the menu away has not taken the exit: that has a state of its own.
void UIManager::show_exit_alone() {
    exit_entry->position = {};
    exit_entry.set_alpha(1);
    Panel(exit_entry.object()).set_depth(above_toggle);
    exit_entry->panel->touched = true;
}

void UIManager::OutBtnClick() { table()->ask_to_leave(); }

void UIManager::GuideBtnClick() { open_guide(); }

void UIManager::MuteBtnClick() { table()->sound().EffMute(!table()->sound().bEffMute); }

void UIManager::VoiceMuteBtnClick() { table()->sound().VoiceMute(!table()->sound().bVoiceMute); }

void UIManager::FullScrBtnClick() { cScreenMgr::SetFullScreen(!cScreenMgr::IsFullScreen()); }

void UIManager::show_switches() {
    sound_entry.set_icon(table()->sound().bEffMute ? "icon-sound-off" : "icon-sound");
    voice_entry.set_icon(table()->sound().bVoiceMute ? "icon-voice-off" : "icon-voice");
    screen_entry.set_icon(cScreenMgr::IsFullScreen() ? "icon-window" : "icon-full");
}

// ---- room and logo

void UIManager::set_room(std::string_view above, std::string_view below) {
    room_above.set_text(above);
    room_below.set_text(below);
}

void UIManager::LogoStart(double seconds) {
    if (!logo)
        return;
    LogoReset();
    logo.set_active(true);
    logo.set_alpha(.5f);
    fade_to(*logo.object(), 1,
            {.seconds = seconds / 2,
             .ease = Ease::linear,
             .times = 2,
             .swing = true,
             .done = {this, &UIManager::LogoReset}});
}

void UIManager::LogoReset() {
    if (logo)
        stop_tweens(*logo.object());
    logo.set_active(false);
}

// ---- offered, but nothing calls them

void UIManager::FoldOutMsgOn() {
    PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::YES_NO, "", LTEXTHOLDEM::get(LTEXTHOLDEMIDX::T_FOLDOUT_TITLE) + "?",
                           {this, &UIManager::OutBtnClick});
}

void UIManager::FoldStandUpMsgOn() {
    PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::YES_NO, "",
                           LTEXTHOLDEM::get(LTEXTHOLDEMIDX::T_FOLDSTANDUP_TITLE) + "?");
}

void UIManager::AutoCloseMsgOn() {
    if (table()->bAuto)
        PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::YES_NO, "", LTEXTHOLDEM::get(LTEXTHOLDEMIDX::M_AUTOCLOSE_MESSAGE),
                               {this, &UIManager::AutoBtnClick});
}
