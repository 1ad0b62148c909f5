#pragma once
#include "engine/widgets/widgets.hpp"

// Offered, but nothing calls it.

// A base for the rows of a list (scroll_view_manager.hpp) of which one can be chosen.
struct cItemMove : Part {
    void SelectItem(bool onoff) const { sprSelectMark.set_active(onoff); } // nothing in a row without a mark

    static std::string getNum(std::string str) { // its digits: "Item12" gives "12"
        std::erase_if(str, [](char c) { return c < '0' || c > '9'; });
        return str;
    }

  private:
    Maybe<Sprite> sprSelectMark{this, "select-mark"};
};
