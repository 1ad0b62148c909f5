/*
 * Fills two lists with made-up data to try scrolling, changing, adding and removing. GalleryLists
 * hands the items over, and each list writes an item into a row in SubstituteItem. A player's row
 * keeps its list and index, through which its buttons change the data. Photos are loaded late into
 * sixteen slots that all the players share.
 */
#include "core/global_functions.hpp"
#include "engine/device/places.hpp"
#include "ui/scroll_view_manager.hpp"
#include <fmt/format.h>

// The gallery's page of lists: ten thousand players, and a ring of tables.
namespace {

struct Player {
    int number;
    int64_t money;
};

class PlayerList;
struct PlayerRow : Part {
    // Set in SubstituteItem, together with idx, each time the row is filled; the handlers and
    // Photo rely on both.
    PlayerList *list = nullptr;
    int idx = 0;
    Label name{this, "name"}, money{this, "money"};
    Picture photo{this, "photo/picture"};
    Button remove{this, "remove", &PlayerRow::OnRemove};
    Button back{this, "", &PlayerRow::OnTap};
    void OnRemove();
    void OnTap();
    Routine Photo(int player);
};

class PlayerList final : public cCustumItem<PlayerRow, Player> {
  public:
    // Sixteen slots are enough because the files repeat with the same period: players 1 and 17
    // share slot 1, and both use man-1.
    TextureP &photo(int player) { return photos[player % photos.size()]; }

  private:
    std::array<TextureP, 16> photos; // as far as they have been fetched
    static std::string name(int player) {
        constexpr const char *family[]{"Nguyễn", "Trần", "Lê", "Phạm", "Hoàng", "Võ", "Đặng"};
        constexpr const char *given[]{"Thanh Hằng", "Minh Quân", "Quốc Bảo", "Thu Hà", "Ngọc Ánh", "Đức Trung"};
        // The number keeps names distinct, as the pairs repeat after 42 players. Player 10 gets
        // family[3] and given[4]: "Phạm Ngọc Ánh 10".
        return fmt::format("{} {} {}", family[player % 7], given[player % 6], player);
    }
    void SubstituteItem(PlayerRow &row, cItemInfo<Player> player) override {
        row.list = this;
        row.idx = player.idx;
        row.name.set_text(name(player->number));
        row.money.set_text(cGlobalFunctions::GetSeptString(player->money));
        // Set even when the slot is still empty, so the row doesn't keep showing the photo of the
        // player it held before.
        row.photo.set_texture(photo(player->number));
        if (!row.photo.texture())
            start(row.Photo(player->number));
    }
};
COMPONENT(PlayerList);

void PlayerRow::OnRemove() { list->DelListUpdate(idx); }
void PlayerRow::OnTap() {
    // Changes the list's own item first; ItemUpdate then has the new sum to show.
    list->dictItemList[idx].money += 1'000;
    list->ItemUpdate(idx);
}
Routine PlayerRow::Photo(int player) { // late, as photos are
    co_await seconds(.2);
    const char *sex = player % 2 ? "man" : "woman";
    // Odd numbers are men, and each pair of numbers moves on by one file: player 6 gets woman-4,
    // as 6 / 2 % 8 + 1 = 4.
    const std::string file = built_assets(fmt::format("photos/{}-{}.png", sex, player / 2 % 8 + 1));
    // The slot is assigned first and the picture gets the same shared texture, so later rows with
    // this slot need no loading.
    photo.set_texture(list->photo(player) = std::make_shared<Texture>(Image::load(file)));
}

struct Tile : Part {
    Sprite emblem{this, "emblem"};
};
class TileRing final : public cCustumItem<Tile, std::string> {
    void SubstituteItem(Tile &row, cItemInfo<std::string> game) override { row.emblem.set_sprite(game.customI); }
};
COMPONENT(TileRing);

class GalleryLists final : public Component {
  public:
    void started() override {
        std::vector<Player> all;
        for (int i = 1; i <= 10'000; i++)
            all.push_back({i, int64_t(i) * 7919 % 1'000'000 * 100});
        players->SetListUpdate(all);
        std::vector<std::string> games;
        for (const char *game : {"tienlen", "solo", "holdem", "xito", "maubinh", "domino", "phom"})
            games.push_back(fmt::format("emblem-{}", game));
        ring->SetListUpdate(games);
    }

  private:
    Ref<PlayerList> players{this, "players"};
    Ref<TileRing> ring{this, "ring"};
    Button first{this, "first", &GalleryLists::Go, 0}, middle{this, "middle", &GalleryLists::Go, 4'999},
        last{this, "last", &GalleryLists::Go, 1'000'000}, add{this, "add", &GalleryLists::Add};

    // Cuts the 1,000,000 of the last button down to the present count, so that button still fits
    // after items were added or removed.
    void Go(int idx) { players->GoToItem(std::min(idx, players->DictionaryNowCnt()), true); }
    // The newcomer is numbered one above the present count and starts with no money.
    void Add() { players->AddListUpdate({players->DictionaryNowCnt() + 1, 0}); }
};
COMPONENT(GalleryLists);

} // namespace
