#include "core/global_infos.hpp"
#include "core/scene_manager.hpp"
#include "engine/widgets/widgets.hpp"
#include "ui/loading.hpp"
#include "ui/popup_manager.hpp"

// Phom has a lobby and a table server, but no table yet: its scene says so and leads back.
class PhomComingSoon final : public Component {
  public:
    void started() override { PANEL_Loading::StopLoading(); }
    void update() override {
        if (cPopupManager::BackKey())
            OnBack();
    }

  private:
    Button m_btnBack{this, "back", &PhomComingSoon::OnBack};
    void OnBack() { cSceneManager::LoadLevel(cGlobalInfos::_g_strLobbySceneName); }
};
COMPONENT(PhomComingSoon);
