#include "games/pokercommon/auto_panel.hpp"
#include "core/text_tables.hpp"
#include "engine/device/store.hpp"
#include "games/common/frame/game_main.hpp"

static constexpr const char *device_keys[] = {"Gao_Auto_tab1", "Gao_Auto_tab2", "Gao_Auto_tab3"};

static int chosen(AutoPanel::Tab tab) { return store().get(device_keys[tab], 0); }

void AutoPanel::created() {
    PopupPanel::created();
    for (Tab tab : {buy_in, keep, style})
        for (int option = 0; option < options; option++)
            react(*tabs[tab][option].object(), TouchEvent::tap, {this, &AutoPanel::choose, tab, option});
}

void AutoPanel::AutoPanelOpen() {
    AutoBtnReview();
    Show(true);
}

void AutoPanel::set_option(Tab tab, int option, std::string_view text) const { tabs[tab][option].text.set_text(text); }

void AutoPanel::choose(Tab tab, int option) {
    store().set(device_keys[tab], option);
    AutoBtnReview();
}

void AutoPanel::AutoBtnReview() {
    for (Tab tab : {buy_in, keep, style})
        for (int option = 0; option < options; option++) {
            const bool on = option == chosen(tab);
            tabs[tab][option].face.set_alpha(on ? 1 : .5f);
            tabs[tab][option].mark.set_sprite(std::string(tab == keep ? "checkbox" : "radio") + (on ? "-on" : "-off"));
        }
    using enum LTEXTHOLDEMIDX;
    const int way = chosen(style);
    styleSubLabel.set_text(LTEXTHOLDEM::get(
        way >= 0 && way < options ? LTEXTHOLDEMIDX(int(M_AUTOSETTING_STYLE_SUB_01) + way) : M_AUTOSETTING_STYLE_SUB));
}

void AutoPanel::send_choices(bool bAutoStart) const {
    table()->send(S_REQ_AUTOSET<3>{.nBUYIN_IDX = IdxToBtn(buy_in, chosen(buy_in)),
                                   .nKEEP_IDX = IdxToBtn(keep, chosen(keep)),
                                   .nSTYLE_IDX = IdxToBtn(style, chosen(style)),
                                   .nAUTOSTATE = bAutoStart});
}

void AutoPanel::AutoPanelClose(bool bAutoStart) {
    if (IsOpen())
        send_choices(bAutoStart);
    PopupPanel::OnClose();
}
