#pragma once
#include "net/wire.hpp"
#include <functional>
#include <map>

// What the client does when a message of the lobby comes. A handler stands beside the screen that it feeds; its message
// follows from its parameter:
//
//   static void _rec_GameList(const R_00_REF_MAINGAMELIST01 &message) { ... }
//   static const LobbyHandlers hub{_rec_GameList, _rec_MainMyInfo};
//
// Handlers run between two frames' drawing, in the order of the messages, and never during a change of scene. Any
// message can come at any time: the screen that it is for may be gone.
class LobbyHandlers {
  public:
    template <class... M> explicit LobbyHandlers(void (*...handler)(M)) { (add(handler), ...); }

    using Handler = std::function<void(std::string_view body)>;
    static std::map<int, Handler> &all(); // by message id

  private:
    template <class M> void add(void (*handler)(M)) {
        using Message = std::remove_cvref_t<M>;
        add(Message::ID, [handler](std::string_view body) { handler(received<Message>(Message::ID, body)); });
    }
    void add(int id, Handler);
};
