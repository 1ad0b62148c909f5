#pragma once
#include "games/common/frame/game_main.hpp"

// Messages that mean nothing until it is known who sits where, such as whose turn it is. Those that come before the
// first list of chairs wait for it, in their order. In a game's entered(), in the place of on():
//
//   EarlyMessages::keep<&GameMain_07::_rec_CurrentTurn>();
class EarlyMessages final : public Component {
  public:
    template <auto handler> static void keep() { of_table().listen<handler>(handler); }

  private:
    bool chairs_known = false;
    std::vector<std::function<void()>> waiting;

    static EarlyMessages &of_table();
    template <auto handler, class Game, class Message> void listen(void (Game::*)(const Message &)) {
        table()->on(this, &EarlyMessages::take<handler, Game, Message>);
    }
    template <auto handler, class Game, class Message> void take(const Message &message) {
        handle_or_keep([message] { (static_cast<Game *>(table())->*handler)(message); });
    }
    void handle_or_keep(std::function<void()>);
    void _rec_ChairState(const Any<R_CHAIRSTATE> &);
};
