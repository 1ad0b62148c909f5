/*
 * Two fixed tables, each built on its first use: the games by code, and the antes of four
 * channels.
 */
#include "peer/lobby/games.hpp"

namespace peer {

const Game *find_game(const std::string &code) {
    static const std::vector<Game> games = {{"01", "Tiến Lên", {4}, {"Xếp hạng", "Tính điểm", "Truyền thống"}},
                                            {"02", "Tiến Lên Solo", {2}, {"Thường"}},
                                            {"03", "Hold'em", {5, 9}, {"Thường", "Nhanh"}},
                                            {"04", "Xì Tố", {5}, {"7 lá", "5 lá"}},
                                            {"05", "Mậu Binh", {4}, {"Thường"}},
                                            {"06", "Phỏm", {4}, {"Thường"}},
                                            {"07", "Domino", {4}, {"Draw", "Block"}}};
    // Codes are compared as whole strings, so "1" does not find "01". The pointer leads into a
    // static table that is not changed, so callers may keep it.
    for (auto &game : games)
        if (game.code == code)
            return &game;
    return nullptr;
}

std::vector<int64_t> antes(int channel) {
    static const std::vector<int64_t> all[] = {{100, 200, 500, 1'000},
                                               {2'000, 5'000, 10'000, 20'000},
                                               {50'000, 100'000, 200'000, 500'000},
                                               {1'000'000, 2'000'000, 5'000'000, 10'000'000}};
    // Channels 1 to 4 take rows 0 to 3; 0, 5 or a negative number falls back to the first row, 100
    // to 1'000.
    return all[channel < 1 || channel > 4 ? 0 : channel - 1];
}

} // namespace peer
