#include "core/config.hpp"
#include "core/global_infos.hpp"
#include "ui/loading.hpp"
#include "web/java_call_test.hpp"

// Asks the device once in a run where push messages reach it; the login tells the lobby server.
class LoginGetFCM final : public Component {
  public:
    void started() override {
        if (cGlobalInfos::_g_strPushDeviceId.empty() && cGlobalInfos::IsPlatformMobile() &&
            Config::getInt(CONFIGIDX::OPTION_PUSH) == 1)
            start(Register());
    }

  private:
    Routine Register() {
        PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
        cGlobalInfos::_g_strPushDeviceId = co_await JavaCallTest::RegFcmToken();
        PANEL_Loading::StopLoading();
    }
};
COMPONENT(LoginGetFCM);
