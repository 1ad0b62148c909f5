#pragma once
#include "engine/widgets/widgets.hpp"

// The lobby of a game: so far it names the game and leads back.
class cLobbyInterface final : public Component {
  public:
    static inline Weak<cLobbyInterface> Instance;
    void SetGameTitle();
    void started() override;
    void update() override;

  private:
    Label m_lbTitle{this, "title"};
    Button m_btnBack{this, "back", &cLobbyInterface::OnBack}, m_btnExit{this, "exit", &cLobbyInterface::OnBack};
    void OnBack();
};
