#pragma once
#include "engine/device/get.hpp"
#include "engine/widgets/widgets.hpp"

// The start of the login screen: asks the web server what the client has to know, one step after the other, fetches the
// main bundles, and then shows the ways to log in. What was answered once in a run is not asked again.
class cLoginUIManager final : public Component {
  public:
    static inline Weak<cLoginUIManager> Instance;
    void started() override;
    void update() override;
    void EnableLoginButtonPad(bool bEnable); // false: the loading pad takes its place

  private:
    struct Step;
    static const Step steps[];
    int _eStep = 0;             // the running one, from 1; 0: none
    Download<> _wwwCheckObject; // its request

    Sprite m_sprBgBack{this, "shade"};
    Widget m_objLoadingPad{this, "loading"}, m_objLoginButtonPad{this, "login"},
        m_spineLoginIdle{this, "mascot/figure"};
    Sprite m_sprLoadingProgress{this, "loading/progress"};
    Widget m_objAssetBundle{this, "bundles"};
    Sprite m_sprAssetProgress{this, "bundles/progress"};
    Label m_lbAssetPercent{this, "bundles/percent"}, m_lbAssetDown{this, "bundles/tip/text"};
    Label status{this, "loading/status"}, m_lbFacebookLoginReward{this, "login/reward"};

    Routine StartLoading();
    Routine Ask();
    Routine FetchBundles();
    Routine EndLoading();
    void ShowProgress(float share);
    void OutOfDate();
    void OpenStore();
    void SetFacebookRewardText();
};
