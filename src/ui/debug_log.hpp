#pragma once
#include "engine/widgets/widgets.hpp"
#include <deque>

// Offered, but nothing calls it.

// Lines for developers on the screen, over all scenes, once one has it:  <include file="debug-log" name="log"/>
class DebugLogMgr final : public Component {
  public:
    static constexpr bool survivor = true;
    static inline Weak<DebugLogMgr> Instance;
    void Add(std::string line); // the oldest ones make room
    void started() override { Add("====== Log Start ====="); }

  private:
    Label m_textlistMsg{this, "lines"};
    std::deque<std::string> lines;
};
