#pragma once
#include "anim/figures.hpp"
#include "engine/motion/figure.hpp"
#include "ui/balloon.hpp"

// The hub's mascot. A tap makes her laugh, and she says what the server thinks of then.
class Girl final : public Component {
  public:
    static inline Weak<Girl> Instance;
    void SetMessage(const std::string &msg); // for five seconds, or until the next touch
    void created() override;
    void update() override;

  private:
    Figure m_spineGirl{this, "figure"};
    Button tap{this, "figure", &Girl::OnClick};
    Ref<Balloon> m_sprBalloon{this, "balloon"};
    std::optional<TapBudget> budget; // quick taps don't flood the server
    void OnOver();
    void OnClick();
};
