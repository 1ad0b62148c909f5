#pragma once
#include "engine/scene/component.hpp"
#include "lobbyproto/messages_session.hpp"
#include <deque>

class PopupPanel;

// The popups that are open, in the order in which they opened: each covers those before it. Panels join and leave by
// PopupPanel::Show(); screens only ask for the back key. It lives as long as the program.
class cPopupManager final : public Component {
  public:
    static constexpr bool survivor = true;
    static inline Weak<cPopupManager> Instance;
    static cPopupManager &get(); // made when first asked for

    void AddPopup(PopupPanel &);
    void DeletePopup(PopupPanel &);
    bool IsHave(const PopupPanel &) const;
    PopupPanel *high() const;                   // the topmost; null if none is open
    bool IsHighPopup(const PopupPanel &) const; // it covers all others

    // The back key closes the topmost popup. True if there was none: the key is the screen's own. On a desktop it
    // leaves full screen before anything else, and is never the screen's own.
    //   if (cPopupManager::BackKey()) AskToLeave();
    static bool BackKey();
    bool DeleteHighPopup(); // false: there was none

    // The server's notices wait in a queue of their own. They are shown one after the other above all popups. One that
    // only tells something can still be read in the next scene, unless it would cover a table; one whose button does
    // something ends with its scene. One that has ended the session comes first, above the loading circle.
    void AddSystemMessage(R_00_SHOW_NOTICEMSG01);
    void DeleteSystemMessage(); // the player has confirmed the one on the screen: does what its button is for
    void ShowSystemMessage();   // the next one, if there is any

    void scene_loaded() override;

  private:
    struct stPOPUP_INFO {
        Weak<PopupPanel> _objPopup;
        int _nLayer;
    };
    std::vector<stPOPUP_INFO> _listPopup;
    std::deque<R_00_SHOW_NOTICEMSG01> _listSystemPopup; // the first one is on the screen
    void SetWallScreen();
};
