#include "benches/screen.hpp"
#include "lobbyproto/messages_friend.hpp"
#include "lobbyproto/messages_gift.hpp"
#include "lobbyproto/messages_profile.hpp"
#include "lobbyproto/messages_quest.hpp"
#include "lobbyproto/messages_safe.hpp"
#include "lobbyproto/messages_shop.hpp"
#include "ui/popup_manager.hpp"

namespace {

constexpr size_t rows = 1'000;
constexpr Money much = Money::of(9'876'543'210);
const std::string nick = "Công Tằng Tôn Nữ Thị Hương Giang", words = "Tối nay làm vài ván Tiến Lên không bạn ơi?";

template <class Record> List<Record> many(const Record &record) { return List<Record>(rows, record); }

// Without a display nothing waits for a picture: the driver would heap them up, and take its memory in some frame.
void measure(Screen &screen, const std::function<void()> &before) {
    screen.window.read();
    screen.measure(before);
}

// The messages come in one frame, which has to read them, too.
template <class... Message> void open(Screen &screen, const Message &...messages) {
    const std::pair<int, std::string> bodies[] = {{Message::ID, bytes_of(messages)}...};
    measure(screen, [&] {
        for (const auto &[id, body] : bodies)
            LobbyHandlers::all().at(id)(body);
    });
    for (int frame = 0; frame < 20; frame++)
        measure(screen, [] {});
    if (!cPopupManager::get().DeleteHighPopup())
        throw std::runtime_error("a panel has not opened");
    screen.run(.3);
}

// The longest frame while any panel opens for the first time, with a thousand rows.
double longest_frame_ms() {
    Screen screen("Main");
    screen.run(11);
    open(screen, R_00_SHOW_FRIENDFRAME01{1},
         R_00_REF_FRIENDLIST01{many(st00_FRIEND01{nick, 1, {}, 99, 1, 3, "01", 1})});
    open(screen, R_00_SHOW_FRIENDFRAME01{1},
         R_00_REF_MESSAGELIST01{255, 255, many(st00_MESSAGE01{0, {}, nick, 1, {}, words, "26/12 20:41"})});
    open(screen, R_00_SHOW_GIFTBOX01{1, {}, many(st00_GIFTDATA01{{}, nick, 1, {}, much, words, 1})});
    open(screen, R_00_SHOW_QUESTFRAME01{words, {}, many(st00_QUEST01{"Q", "PLTM_WK", nick, words, 1, 3, much})});
    open(screen, R_00_SHOW_SAFE01{"", much, much},
         R_00_REF_SAFEHISTORY01{0, 1, many(st00_SAFEHISTORY01{"26/12 20:41", 0, much, much})});
    open(screen, R_00_SHOW_SHOP{much},
         R_00_SHOW_INAPPGOODSLIST01{many(st00_GOODSDATA01{"gold", "SHOP_ITEM1", 1, 500, 0, 1, much, much, much})});
    open(screen, R_00_SHOW_USERINFO_FRAME01{.szNICK = nick, .szSTATUSMSG = words},
         R_00_REF_USERINFO_GAME02{many(st00_GAMERECORD02{"01", 999, 999, 0, much, much})});
    return std::ranges::max(screen.frames) * 1e3;
}

// Other programs only ever add to it.
double panel_open_ms() { return std::min({longest_frame_ms(), longest_frame_ms(), longest_frame_ms()}); }

const Bench panels("panel_open_ms", panel_open_ms);

} // namespace
