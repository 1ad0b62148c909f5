#include "core/config.hpp"
#include "games/domino/bones/card_manager.hpp"
#include "games/domino/game_main.hpp"

// Domino's menu also switches the colour of the bones.
class UIManager_07 final : public UIManager {
  public:
    void started() override {
        UIManager::started();
        show_colour();
    }

  private:
    Button m_objColorBtn{this, "menu/colour", &UIManager_07::OnColorClick};

    void show_colour() { m_objColorBtn.set_icon(Card_07::ivory() ? "icon-bone" : "icon-bone-dark"); }

    void OnColorClick() {
        Config::setInt(CONFIGIDX::BONE_COLOR, !Card_07::ivory());
        show_colour();
        domino().cards().recolour();
    }
};

COMPONENT(UIManager_07);
