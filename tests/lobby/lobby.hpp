#pragma once
#include "core/global_infos.hpp"
#include "core/text_tables.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/messages_room.hpp"
#include "tests/net/listener.hpp"
#include "tests/ui/dialogs.hpp"
#include "ui/loading.hpp"

// The lobby of a game, and a server that says what a test wants and keeps what it is asked.
struct GameLobby : Dialogs, Listener {
    GameLobby() {
        LTEXTUI::Reset(1);
        GameSocket.Connect("127.0.0.1", port);
        settle(GameSocket);
        enter("01");
    }
    ~GameLobby() override {
        GameSocket.End();
        cGlobalInfos::_g_strGameCode = "00";
        cGlobalInfos::_g_pacLobbyMyInfo = nullptr;
        cGlobalInfos::_g_pacGameChannel = nullptr;
    }

    template <class Message> static Message settings() {
        return {{{"any size", 0, 1}, {"five", 5}, {"nine", 9}},
                {{"any ante", {}, 1}, {"low", Money::of(500)}, {"high", Money::of(1'000'000'005)}},
                {{"any rule", 0, 1}, {"slow", 1}, {"quick", 2}},
                1,
                1,
                1};
    }
    void enter(const std::string &game) {
        cGlobalInfos::_g_strGameCode = game;
        show("Lobby");
        stage.scene().each_below([](Object &o) { // without sprites, the round buttons have no size
            if (o.touch && o.size == Vec2{})
                o.size = {60, 60};
        });
        tell(R_00_REF_LOBBYMYINFO01{.szNICK = "me"});
        tell(settings<R_00_REF_GAMEPLAYSET01>());
        run(4);
        requests();
    }

    // What was asked since the last call; the circle goes, as after an answer.
    std::vector<Connection::Packet> requests() {
        settle(GameSocket);
        PANEL_Loading::StopLoading();
        return std::exchange(heard, {});
    }
    std::vector<int> asked() {
        std::vector<int> ids;
        for (const auto &packet : requests())
            ids.push_back(packet.iProtocol);
        return ids;
    }
    template <class Request> Request only() {
        const auto all = requests();
        if (all.size() != 1 || all[0].iProtocol != Request::ID)
            throw std::runtime_error("not just the request " + std::to_string(Request::ID));
        return read<Request>(all[0].body);
    }

    bool enabled(const std::string &path) const { return Button(&at(path)).enabled(); }
};
