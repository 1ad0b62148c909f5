#pragma once
#include "core/text_tables.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/hooks.hpp"
#include "ui/popup_panel.hpp"

// The panels of the player's account stand in layouts/account/account.xml, over hub and lobby. A button sends a request,
// and the lobby server's answer opens the panel; the server decides everything, a panel shows what comes back:
//
//   class PANEL_Quest final : public AccountPanel {
//     public:
//       static inline Weak<PANEL_Quest> Instance;
//       void Show(const R_00_SHOW_QUESTFRAME01 &);
//   };
//   static constexpr auto _rec_QuestInfo = pass_to<&PANEL_Quest::Show>;
//   static const LobbyHandlers quests{_rec_QuestInfo};
//
// While a request is under way the loading circle takes all touches: no button has to guard against a second tap, and
// none stays dead when the server refuses or is silent. But another message may take the circle down before the answer
// has come; what moves gold has a lock besides (ui/answer_lock.hpp).
class AccountPanel : public PopupPanel {
  public:
    AccountPanel() { bIsNullClose = true; }
    void OnClose() override;
};

template <class Panel, class Message> Message message_of(void (Panel::*)(const Message &));

// The handler that hands a message to a panel, if the scene has that panel.
template <auto receive> void pass_to(const decltype(message_of(receive)) &message) { tell(receive, message); }

// The panel, if it is on the screen.
template <class Panel> Panel *if_open() {
    return Panel::Instance && Panel::Instance->IsOpen() ? Panel::Instance.get() : nullptr;
}

// A text with the places "@count1" and "@count2".
std::string text_with_counts(LTEXTUIIDX, int now, int most);
