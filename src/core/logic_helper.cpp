// Offered, but nothing calls it.
#include "core/logic_helper.hpp"

std::vector<std::string> LogicHelper::GetItemsFormStringData(char splitChar, std::string_view szData) {
    const char mark[] = {'#', splitChar, ':'};
    std::vector<std::string> items;
    size_t marks = 0;
    // A mark that ends the text is not counted.
    for (size_t at = 0; (at = szData.find({mark, 3}, at)) != szData.npos && at + 3 < szData.size(); ++marks) {
        at += 3;
        auto item = szData.substr(at, szData.find('#', at) - at);
        if (!item.empty())
            items.emplace_back(item);
    }
    // Empty items were counted but not stored: "#a:first#a:#a:third" gives first, third and an
    // empty string.
    items.resize(marks);
    return items;
}
