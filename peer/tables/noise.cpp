/*
 * Fills a table with chat, faces and a notice at one stroke, to show how a client copes with long
 * texts arriving together. make_noise sends the messages seat by seat and the notice last; the
 * static TableOrder makes the same function available to scripts under the name "noise".
 */
#include "peer/tables/noise.hpp"
#include "core/codes.hpp"
#include "lobbyproto/messages_channel_server.hpp"
#include "peer/tables/referee.hpp"

namespace peer {

void make_noise(Table &table) {
    constexpr int notice_seconds = 4;
    constexpr const char *longest_line =
        "Đánh nhanh lên nào bạn ơi, chờ lâu quá rồi đấy, tôi còn phải đi ngủ sớm nữa mà!!";
    for (const Seat *seat : table.seated()) {
        table.tell(R_CHAT<1>{seat->person.nick, longest_line});
        if (!seat->player)
            table.tell(R_EMOSEND<1>{seat->person.nick, seat->serial + 1});
    }
    table.tell(R_99_CR_EXE_SENDMESSAGE_TEXT01{
        .nMESSAGEFORM = int(__MESSAGEFORM::TOPSCROLL),
        .szMESSAGE = "Máy chủ sẽ bảo trì lúc 03:00 sáng mai trong khoảng 30 phút. Mong các bạn thông cảm!",
        .nCLOSESEC = notice_seconds});
}

static const TableOrder noise("noise", "everybody chats, and a notice comes",
                              [](Table &table, Words &) { make_noise(table); });

} // namespace peer
