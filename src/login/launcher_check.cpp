#include "core/global_infos.hpp"
#include "core/text_tables.hpp"
#include "engine/device/app.hpp"
#include "ui/dialogs/message_box.hpp"

// A portal can have its PC clients started by a launcher, which passes a token: without it the login screen says so
// and the client ends.
class LauncherCheck final : public Component {
  public:
    void started() override {
        const std::string token = setting("launcher_token");
        if (token.empty() || !cGlobalInfos::IsPlatformPC())
            return;
        const auto &words = app().options.launcher;
        if (words.empty() || words[0] != token)
            start(Refuse());
    }

  private:
    Routine Refuse() {
        co_await PANEL_MessageBox::Ask(MESSAGE_WINDOW_TYPE::OK, "", LTEXTUI::get(LTEXTUIIDX::M_LUNCHER_USE_LOGIN));
        app().end();
    }
};
COMPONENT(LauncherCheck);
