#include "games/domino/ui_manager.hpp"
#include "core/config.hpp"
#include "games/domino/bones/card_manager.hpp"
#include "games/domino/game_main.hpp"

COMPONENT(UIManager_07);

void UIManager_07::started() {
    UIManager::started();
    show_colour();
}

void UIManager_07::show_colour() { m_objColorBtn.set_icon(Card_07::ivory() ? "icon-bone" : "icon-bone-dark"); }

void UIManager_07::OnColorClick() {
    Config::setInt(CONFIGIDX::BONE_COLOR, !Card_07::ivory());
    show_colour();
    domino().cards().recolour();
}
