#pragma once
#include "engine/widgets/widgets.hpp"

// The login screen: what holds for it as a whole, and the ways in beside the account on its pad.
class cLoginInterface final : public Component {
  public:
    static inline Weak<cLoginInterface> Instance;
    void started() override;
    void update() override;
    void AutoLogin(); // as the player did last time, or as the launcher has ordered

    // Take over an account id and its session, joined by "|".
    void CallFromWeb(const std::string &obj);
    void FacebookIdConnection(const std::string &szMsg); // of a login with Facebook

  private:
    Label version{this, "version"};
    Button facebook{this, "login/facebook", &cLoginInterface::OnFacebookLogin},
        sign_up{this, "login/sign-up", &cLoginInterface::OnSignUp};
    void OnSignUp();
    void OnFacebookLogin();
    void OnQUIT();
    void Quit();
    Routine InitializeFacebook();
    Routine LoginByFacebook();
    void FacebookIdConnection();
};
