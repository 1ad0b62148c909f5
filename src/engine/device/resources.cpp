#include "engine/device/resources.hpp"
#include "engine/device/places.hpp"
#include <fstream>
#include <iterator>

std::optional<std::string> read_text_resource(const std::string &name) {
    std::ifstream file(source_assets("text/") + name.substr(name.rfind('/') + 1) + ".txt", std::ios::binary);
    if (!file)
        return {};
    return std::string(std::istreambuf_iterator(file), {});
}
