#pragma once
#include <string>
#include <string_view>
#include <vector>

// Offered, but nothing calls it.

class LogicHelper {
  public:
    // The items of "#a:first#a:second" with the split character 'a': as many as there are such marks, empty ones last.
    static std::vector<std::string> GetItemsFormStringData(char splitChar, std::string_view szData);
};
