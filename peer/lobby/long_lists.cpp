/*
 * Floods one panel of the players who are online with made-up rows, on the order "full".
 * show_full() looks up the panel by its word and calls the matching function for each of these
 * players. Those functions build their rows with many() from the row number alone or with a
 * borrowed photo, and only send messages: no gift, mail, quest or purse is changed. What a client
 * then asks for is answered from its real state.
 */
#include "lobbyproto/messages_friend.hpp"
#include "lobbyproto/messages_gift.hpp"
#include "lobbyproto/messages_profile.hpp"
#include "lobbyproto/messages_quest.hpp"
#include "lobbyproto/messages_safe.hpp"
#include "lobbyproto/messages_shop.hpp"
#include "peer/lobby/features.hpp"
#include "peer/orders.hpp"

// The panels at their fullest: a thousand rows, the longest texts and ten-digit amounts. The portal itself knows
// nothing of what they list.
namespace peer {
namespace {

constexpr int rows = 1'000;
// Larger than 32 bits can hold, so an amount that is narrowed on its way shows up as a wrong
// figure.
constexpr Money much = Money::of(9'876'543'210);
const std::string words =
    "Hôm qua ván cuối mình đánh nhầm con heo [b]không thì thắng rồi[/b], hôm nào rảnh mình chơi lại "
    "cho công bằng nha, nhớ rủ thêm cả xóm!";

// The brackets and the length would both be refused by the hub's check of nicknames. The row
// number keeps the names distinct.
std::string nick(int row) { return fmt::format("Công Tằng Tôn Nữ Thị [FF0000]Giang {}", row); }
// Runs through the seven known codes: row 0 gives "01", row 6 gives "07" and row 7 gives "01"
// again.
std::string game(int row) { return fmt::format("0{}", 1 + row % 7); }

// The row type is whatever make returns for row 0, so a panel only has to supply a function from a
// row number to a message part.
template <class Make> auto many(Make make) {
    List<decltype(make(0))> list;
    for (int row = 0; row < rows; row++)
        list.push_back(make(row));
    return list;
}

// Rows index straight into the lobby's people, so there must be at least 1'000 of them.
st00_PHOTO01 photo(Player &me, int row) { return me.lobby.people[row].picture(); }

void show_friends(Player &me) {
    const auto make = [&](int row) {
        return st00_FRIEND01{nick(row), row % 2, photo(me, row), 255, 1, 3, game(row), 1};
    };
    me.send(R_00_SHOW_FRIENDFRAME01{int(__BTNSTATE::ENABLE)});
    me.send(R_00_REF_FRIENDLIST01{many(make)});
}

void show_mails(Player &me) {
    const auto make = [&](int row) {
        return st00_MESSAGE01{row % 4, Int64::of(row), nick(row), row % 2, photo(me, row), words, me.lobby.date()};
    };
    me.send(R_00_SHOW_FRIENDFRAME01{int(__BTNSTATE::ENABLE)});
    me.send(R_00_REF_MESSAGELIST01{255, 255, many(make)});
}

void show_gifts(Player &me) {
    const auto make = [&](int row) {
        // The last value given is 1 in a real box; here row 1 alone gets 0, so that one row
        // differs from its neighbours.
        return st00_GIFTDATA01{Int64::of(row), nick(row), row % 2, photo(me, row), much, words, row != 1};
    };
    me.send(R_00_SHOW_GIFTBOX01{1, {5'000, 5'000, 2'000'000, 0}, many(make)});
}

void show_quests(Player &me) {
    const auto make = [](int row) {
        // The row number also serves as the progress towards a goal of 3, so row 999 stands at 999
        // of 3, which did() would have capped.
        return st00_QUEST01{std::to_string(row), "JH03_MT", nick(row), words, row, 3, much, row % 3};
    };
    me.send(R_00_SHOW_QUESTFRAME01{words, List<st00_QUESTTAB01>(4, {0, 255, 255, 255}), many(make)});
}

void show_history(Player &me) {
    const auto make = [&](int row) { return st00_SAFEHISTORY01{me.lobby.date(), row % 4, much, much}; };
    me.send(R_00_SHOW_SAFE01{"", much, much, 1'000'000, List<st00_ADJMONEYITEM01>(rows, {much})});
    me.send(R_00_REF_SAFEHISTORY01{0, 1, many(make)});
}

void show_goods(Player &me) {
    const auto make = [](int row) {
        return st00_GOODSDATA01{std::to_string(row), "OF_ANOTHER_PORTAL", 1, 99'950, 0, row % 2, much, much, much};
    };
    me.send(R_00_SHOW_SHOP{much, much});
    me.send(R_00_SHOW_INAPPGOODSLIST01{many(make)});
}

void show_records(Player &me) {
    const auto make = [](int row) { return st00_GAMERECORD02{game(row), 99'999, 99'999, 0, much, much}; };
    me.send(R_00_SHOW_USERINFO_FRAME01{0, 0, nick(0), 1, {}, much, much, 2'000'000'000, words, {255, 99}, 1});
    me.send(R_00_REF_USERINFO_GAME02{many(make)});
}

void show_full(Lobby &lobby, Words &order) {
    static const std::map<std::string, void (*)(Player &)> panels = {
        {"friends", show_friends}, {"mails", show_mails}, {"gifts", show_gifts},    {"quests", show_quests},
        {"history", show_history}, {"goods", show_goods}, {"records", show_records}};
    // An unknown word throws before anything is sent. With a known word and nobody online, the
    // order does nothing and succeeds.
    const auto panel = panels.find(order.word());
    if (panel == panels.end())
        throw std::invalid_argument("there is no such list");
    for (Player *me : lobby.online())
        panel->second(*me);
}

const Order full("full", "friends | mails | gifts | quests | history | goods | records: opens that panel, crammed",
                 show_full);

} // namespace
} // namespace peer
