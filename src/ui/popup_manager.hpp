#pragma once
#include "engine/component.hpp"
#include <vector>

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
    bool IsHighPopup(const PopupPanel &) const; // it covers all others

    // The back key of a screen: closes the topmost popup. False if there was none: the key is the screen's own.
    //   if (key_pressed(Key::back) && !cPopupManager::get().DeleteHighPopup()) AskToLeave();
    bool DeleteHighPopup();

  private:
    struct stPOPUP_INFO {
        Weak<PopupPanel> _objPopup;
        int _nLayer;
    };
    std::vector<stPOPUP_INFO> _listPopup;
    PopupPanel *high() const;
    void SetWallScreen();
};
