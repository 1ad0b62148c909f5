#include "ui/popup_manager.hpp"
#include "engine/stage.hpp"
#include "ui/loading.hpp"
#include "ui/popup_panel.hpp"

static constexpr int base_layer = 100, system_layer = 1000;

cPopupManager &cPopupManager::get() {
    if (!Instance)
        stage().survivors().add("popups").add_component<cPopupManager>();
    return *Instance;
}

bool cPopupManager::IsHave(const PopupPanel &popup) const {
    return std::ranges::any_of(_listPopup, [&](auto &p) { return p._objPopup == &popup; });
}

PopupPanel *cPopupManager::high() const {
    const stPOPUP_INFO *high = nullptr;
    auto place = [](const stPOPUP_INFO &p) { return std::pair(p._objPopup->order(), p._nLayer); };
    for (auto &p : _listPopup)
        if (p._objPopup && (!high || place(p) > place(*high)))
            high = &p;
    return high ? high->_objPopup.get() : nullptr;
}

bool cPopupManager::IsHighPopup(const PopupPanel &popup) const { return high() == &popup; }

void cPopupManager::AddPopup(PopupPanel &popup) {
    std::erase_if(_listPopup, [](auto &p) { return !p._objPopup; }); // those of the last scene
    if (IsHave(popup))
        return;
    int layer = 0;
    for (auto &p : _listPopup)
        layer = std::max(layer, p._nLayer);
    layer += layer + base_layer < system_layer ? base_layer : 1;
    _listPopup.push_back({popup, layer});
    popup.appear(layer);
    SetWallScreen();
}

void cPopupManager::DeletePopup(PopupPanel &popup) {
    if (!std::erase_if(_listPopup, [&](auto &p) { return p._objPopup == &popup; }))
        return;
    popup.show_wall(false);
    popup.disappear();
    SetWallScreen();
}

bool cPopupManager::DeleteHighPopup() {
    if (PANEL_Loading::IsLoadingActive())
        return true;
    PopupPanel *popup = high();
    if (popup && popup->bDeleteHigh)
        popup->OnClose();
    return popup;
}

void cPopupManager::SetWallScreen() { // only the topmost popup darkens what lies below
    for (auto &p : _listPopup)
        if (p._objPopup)
            p._objPopup->show_wall(IsHighPopup(*p._objPopup));
}
