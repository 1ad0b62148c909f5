/*
 * Serves one connection to a table of game F: it greets, admits a player who has a session, and
 * shows a table whose other chairs are filled from the lobby's people. S_CONNECT_INFO has to come
 * first, since it sets `player`, on which the other answers depend. The seats are sent when the
 * client reports S_GAMESYNC. table() picks the instance of the class for a game.
 */
#include "peer/tables.hpp"
#include "games/common/messages.hpp"
#include "peer/lobby/features.hpp"
#include <array>

namespace peer {
namespace {

template <int F> class Table : public Talker {
  public:
    Table(Lobby &l, Line &o) : Talker(o, l.complaints), lobby(l) {}
    // A player who is by now marked as being elsewhere keeps that mark; one who never got in has
    // nothing to reset.
    ~Table() override {
        if (player && player->where == __FRIENDLOCATION::GAME)
            player->where = __FRIENDLOCATION::OFFLINE;
    }
    void greet() override { send(R_CONNECTED<F>{}); }

  private:
    void handle(int id, std::string_view body) override {
        // Checked before the test for a player, because this message is what provides one.
        if (id == S_CONNECT_INFO<F>::ID)
            return enter(request<S_CONNECT_INFO<F>>(body));
        if (!player)
            return complaints.add(fmt::format("message {} before the entry", id));
        switch (id) {
        case S_PING<F>::ID: request<S_PING<F>>(body); return send(R_PING<F>{});
        case S_GAMESYNC<F>::ID: // the table's scene has loaded
            request<S_GAMESYNC<F>>(body);
            return show_seats();
        case S_REQ_CHAT<F>::ID: return send(R_CHAT<F>{player->nick, request<S_REQ_CHAT<F>>(body).szMSG});
        case S_OUTTOSESSIONROOM<F>::ID:
            request<S_OUTTOSESSIONROOM<F>>(body);
            send(R_EXIT<F>{.stUSER = {0, player->nick}});
            return line.finish();
        }
    }

    void enter(const S_CONNECT_INFO<F> &r) {
        // Without a session the lobby is not asked at all; a null player from either branch is
        // refused below.
        player = lobby.accounts.has_session(r.szID, r.szPWD) ? lobby.player(r.szID) : nullptr;
        if (!player) {
            send(R_CONNECT_ERROR<F>{0, "Phiên đăng nhập đã hết hạn. Vui lòng đăng nhập lại.", 0});
            return line.finish();
        }
        left(*player);
        player->where = __FRIENDLOCATION::GAME;
        // A wish for 0 seats gives 2 and one for 12 gives 9. No more than nine may come out, as
        // show_seats() sets nine people aside for a room.
        seats = std::clamp<int>(r.stINFO.nMAXUSER, 2, 9);
        did(*player, "play");
        send(R_CONNECT_OK<F>{player->channel, fmt::format("Phòng {}", r.stINFO.nROOMNO.v)});
        R_INTOROOMOK<F> room{.nROOMIDX = r.stINFO.nROOMNO,
                             .nNO = r.stINFO.nROOMNO,
                             .nMAXUSER = seats,
                             .nCURCNT = seats,
                             .nSERIAL = 0,
                             .nRULE1 = r.stINFO.nRULE1};
        // An ante of 100 gives limits of 2,000 and 100,000, and in games with bets a highest bet
        // of 10,000.
        const int64_t ante = r.stINFO.stMIN_BETMONEY.value();
        room.stMIN_LIMIT = ante * 20;
        room.stMAX_LIMIT = ante * 1'000;
        if constexpr (bets<F>) {
            room.stMIN_BETMONEY = ante;
            room.stMAX_BETMONEY = ante * 100;
        } else {
            room.stANTE = ante;
        }
        send(room);
    }

    void show_seats() {
        R_CHAIRSTATE<F> all;
        for (int seat = 0; seat < seats; ++seat) {
            // The player has seat 0. The rest follow from the room number, so a room shows the
            // same faces each time: room 3, seat 2 is person 200 + 29 = 229. The index runs from
            // 200 to 1099, and people must reach that far.
            const Person &p = seat == 0 ? *player : lobby.people[200 + (player->room * 9 + seat) % 900];
            st_CHAIR chair{.stUSER = {seat, p.nick},
                           .stPHOTO = {int(__PLATFORMCODE::PC), p.photo, 1, !p.photo.empty()},
                           .nSEX = p.sex,
                           .stHAVEMONEY = {Money::of(p.gold), {}},
                           .nSTATE = int(USERSTATE::US_SIT)};
            all.lCHAIRS.push_back(chair);
        }
        send(all);
        send(R_BUTTONSET<F>{});
    }

    Lobby &lobby;
    Player *player = nullptr;
    int seats = 0;
};

template <int F> std::unique_ptr<Talk> open(Lobby &lobby, Line &line) {
    return std::make_unique<Table<F>>(lobby, line);
}

} // namespace

std::unique_ptr<Talk> table(const std::string &game, Lobby &lobby, Line &line) {
    static constexpr std::array tables{open<1>, open<2>, open<3>, open<4>, open<5>, open<6>, open<7>};
    // The second character of the name is the game's digit, so '3' opens tables[2]. Any other
    // character makes at() throw std::out_of_range.
    return tables.at(game.at(1) - '1')(lobby, line);
}

} // namespace peer
