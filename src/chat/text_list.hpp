#pragma once
#include "engine/widgets/scroll_view.hpp"
#include <deque>

// A log of lines that wrap and may hold inline codes. It keeps the last `limit` of them and shows the newest, unless
// the player has scrolled back. It takes lines while it is hidden, too.
//
//   <include file="text-list" name="log" place="24 24 560 220" limit="50"/>
//   Ref<TextList> m_TlistMain{this, "log"};
class TextList final : public ScrollBox {
  public:
    void Add(std::string_view line);
    void Clear();
    void enabled() override;

  private:
    Template m_line{this, "line"};
    Setting<size_t> limit{this, "limit", 50};
    Setting<float> gap{this, "gap", 4};
    std::deque<Widget> lines;

    void DropOldest();
    void Stack();
    void ShowNewest();
};
