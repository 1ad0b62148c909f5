/*
 * Keeps the sum staked on a tile in step with its label, and switches the tile between its normal
 * and its dimmed look.
 */
#include "minigames/bet_tile.hpp"
#include "engine/draw/text_colors.hpp"
#include "ui/money/money_count.hpp"

void BetTile::SetTotal(int64_t all) {
    total = std::clamp<int64_t>(all, 0, most_gold);
    StringExtender::SetNumber(totalLabel, total);
}

void BetTile::AddToTotal(int64_t bet, double seconds) {
    // A negative bet lowers the total, which stops at 0 below and at most_gold above.
    total = std::clamp<int64_t>(total + bet, 0, most_gold);
    StringExtender::SetNumberTween(totalLabel, total, seconds);
}

void BetTile::Dim(bool bDim) {
    tile.set_sprite(std::string("side-") + name_of(position) + (bDim ? "-off" : ""));
    picture.set_alpha(bDim ? .55f : 1);
    halo.set_alpha(bDim ? .3f : 1);
    totalLabel.set_color(bDim ? text_color::soft : text_color::gold);
}
