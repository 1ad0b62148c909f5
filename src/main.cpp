#include "client.hpp"
#include "engine/device/places.hpp"

// The program that players get. All its files lie in the folder "assets" beside it.

std::string built_assets(const std::string &file) {
    static const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "assets";
    return file.empty() ? folder : folder / file;
}
std::string source_assets(const std::string &file) { return built_assets(file); }

int main(int count, char **words) { return run_program<Client>(count, words); }
