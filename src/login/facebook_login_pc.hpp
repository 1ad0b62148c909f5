#pragma once
#include "engine/widgets/widgets.hpp"

// Login with Facebook on a desktop: the player does it in the browser, and the web server tells when it is done.
class cFacebookLoginForPC final : public Component {
  public:
    static inline Weak<cFacebookLoginForPC> Instance;
    void OnFacebookLogin();

  private:
    Routine Login();
};
