#pragma once
#include "engine/widgets/widgets.hpp"

// A button that asks the server for the other language; the texts change when it agrees.
class cTest final : public Component {
  public:
    static inline Weak<cTest> Instance;
    static inline int nLang = 1; // the one asked for last: 0 English, 1 Vietnamese

    static void ChangeLang(int nChangeLang);
    void OnLang();

  private:
    Button tap{this, "", &cTest::OnLang};
};
