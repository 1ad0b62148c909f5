#pragma once
#include "engine/widgets/widgets.hpp"

// Children in rows and columns, from the upper left corner on; those that are off take no place. In layouts:
//   <object name="rows" class="GridBox" columns="2" cell_width="300" cell_height="84"/>
// sorted="1" orders them by their names, which then are numbers: the ids of gifts, of messages.
class Grid : public Widget {
  public:
    using Widget::Widget;
    void lay_out() const; // also sets the size, from which scroll views know how long their content is
};

class GridBox final : public Component {
  public:
    void lay_out();
    void created() override { lay_out(); }

  private:
    Setting<int> columns{this, "columns", 1};
    Setting<float> cell_width{this, "cell_width"}, cell_height{this, "cell_height"};
    Setting<bool> sorted{this, "sorted"};
    std::vector<Object *> order;
};
