/*
 * Runs the ante buttons and the two switches of quick join. The switches change the selection in
 * the shared cPlayInfomationManager and ask for the crowds that fit it; the answer arrives in
 * EntySetting, which deals it out to the slots, redraws and starts the gauges.
 */
#include "lobby/quick_join.hpp"
#include "anim/wqz_coroutines.hpp"
#include "ui/money/money_count.hpp"

COMPONENT(QuickJoin);

static constexpr double next_gauge = 1 / 6., gauge_fills = .25;

static cPlayInfomationManager &play() { return *cPlayInfomationManager::Instance; }

void QuickJoin::SetOptions() {
    PlayChoices &choices = play().choices;
    // Crowds are asked for again only if a switch was moved, since the ones shown were for another
    // selection.
    if (choices.player.selected != 0 || choices.option.selected != 0) {
        choices.player.selected = choices.option.selected = 0;
        play().AskForCrowds(0, 0);
    }
    Refresh();
}

void QuickJoin::EntySetting(const List<st00_ANTECCU01> &crowds) {
    // Read from the back: of A, B, C the first slot gets C. Slots left over become empty and are
    // covered.
    auto crowd = crowds.rbegin(); // the server names the first button's last
    for (Slot &slot : slots)
        slot.crowd = crowd == crowds.rend() ? std::nullopt : std::optional(*crowd++);
    Refresh();
    SceneAniEndEntyEff();
}

void QuickJoin::Refresh() {
    const PlayChoices &choices = play().choices;
    for (Slot &slot : slots) {
        slot.m_btnAnti.set_text(slot.crowd ? short_money(slot.crowd->nANTEMONEY.value()) : "");
        slot.m_btnAnti.set_enabled(slot.crowd && choices.ante.usable);
        slot.m_sprAntiCover.set_active(!slot.crowd);
    }
    for (auto [button, list] : {std::pair{&btn_Option1, &choices.option}, {&btn_Option2, &choices.player}}) {
        button->set_enabled(list->usable && list->current());
        if (list->current())
            button->set_text(list->current()->name);
    }
}

void QuickJoin::SceneAniEndEntyEff() {
    // Ends a run that is still going, which would otherwise fill gauges from the earlier list
    // after they are set to 0.
    stop_all();
    for (Slot &slot : slots)
        slot.m_sprEntyGageBar.set_fill(0);
    start(FillGauges());
}

Routine QuickJoin::FillGauges() {
    for (Slot &slot : slots) {
        // The wait also passes for empty slots, so the third gauge starts after half a second
        // whether or not the second has a crowd. A percentage of 40 fills to 0.4.
        co_await seconds(next_gauge);
        if (slot.crowd)
            start(WqzCoroutines::SpriteFillAmount(slot.m_sprEntyGageBar, 0, float(slot.crowd->nPERCENT) / 100, true,
                                                  gauge_fills, false));
    }
}

void QuickJoin::OnSwitch(ChoiceList PlayChoices::*list) {
    PlayChoices &choices = play().choices;
    (choices.*list).next();
    Refresh();
    play().AskForCrowds(int(choices.player.value()), int(choices.option.value()));
}

void QuickJoin::Slot::OnEntyBtn() {
    if (crowd)
        play().QuickJoin(crowd->nANTEMONEY.value());
}
