#pragma once
#include "engine/device/get.hpp"
#include "games/common/frame/game_main.hpp"
#include "ui/popup_panel.hpp"

// The rules of a game: one picture, from the address that the table's server names. It opens from the menu, and once
// at each table by itself, if the player wants that.
class Panel_Guide final : public PopupPanel {
  public:
    static inline Weak<Panel_Guide> Instance;

    void SetGuide(bool bEnable, const std::string &strUrl); // without an address it stays closed

    void started() override;
    void OnClose() override;

  private:
    std::string shown_url; // of the picture that has come
    int request = 0;
    bool offered = false; // the server has named an address at this table

    Widget m_sprBg{this, "frame"};
    Picture m_texGuide{this, "frame/picture"};
    Widget circle{this, "frame/circle"};
    Toggle m_toggle{this, "frame/tick", &Panel_Guide::OnToggle};
    Label m_lbCheckBox{this, "frame/tick/caption"};

    void OnGuide();
    void OnButton(const st_BUTTONSET &);
    void OnToggle();
    void OnPicture(HttpReply, std::string url);
    void Fit(Vec2 picture);
};
