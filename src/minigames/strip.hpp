#pragma once
#include "minigames/common.hpp"
#include <span>

// The last sixteen results in a row across a window; the newest, on the right, is larger.
class ResultStrip final : public Component {
  public:
    void SetMainHistory(std::span<const RoundResult> results); // the oldest first; those that fit
    void AddMainHistory(std::span<const RoundResult> results); // the last one is new: the others move up for it
    void created() override;

  private:
    Template cell{this, "cell"};
    std::vector<Weak<Object>> mainHistory; // before the sixteen stands the one that has just left
};
