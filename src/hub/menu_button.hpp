#pragma once
#include "engine/widgets/widgets.hpp"
#include "lobbyproto/handlers.hpp"
#include "ui/scroll_message.hpp"

// What the buttons of hub and lobby have in common.

void set_state(const Button &, Byte nBTNSTATE);    // as the server orders; an unknown state only shows it
void set_count(const Widget &badge, int nWaiting); // how much waits there: no badge for nothing

// Sends the request whose answer opens a panel, and tells the player where this client doesn't have that panel yet.
template <class Answer> void open_panel(void (*request)() = [] {}) {
    request();
    if (!LobbyHandlers::all().contains(Answer::ID))
        PANEL_ScrollMessage::ShowMessage({"Tính năng này sắp ra mắt.", 2});
}

// Grows under the pointer and gives way under a finger: a button, or whatever has one in it.
class ItemMainBtn final : public Component {
  public:
    void created() override;

  private:
    bool over = false;
    void OnItemOver();
    void OnItemLeave();
    void OnPress();
    void OnRelease();
};
