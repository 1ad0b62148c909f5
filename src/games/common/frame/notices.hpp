#pragma once
#include "games/common/frame/family.hpp"
#include "ui/popup_panel.hpp"
#include "ui/scroll_message.hpp"

struct R_99_CR_EXE_SENDMESSAGE_TEXT01;

// A text of the server: types 1 and 3 are a line that rests for `time` seconds, 2 if that is 0; all others are a box.
void MsgViewer(int type, const std::string &msg, const std::string &title = "", int time = 0,
               SCROLLKIND = SCROLLKIND::PLAIN, bool leaves = false);

// Shows what the table's server has to say, and the broadcast to all players.
class Notices final : public Component {
  public:
    void started() override;

  private:
    void _rec_Msg(const Any<R_MESSAGE> &);
    void _rec_GameMsg(const Any<R_GAMEMESSAGE> &);
    void _rec_SendMsg(const R_99_CR_EXE_SENDMESSAGE_TEXT01 &);
};

// The table's connection is gone. However it is closed, it leaves the table.
class PANEL_TableLost final : public PopupPanel {
  public:
    static inline Weak<PANEL_TableLost> Instance;
    void OnClose() override;

  private:
    Button ok{this, "frame/ok", &PANEL_TableLost::OnClose};
};

// The money does not suffice: to the shop, which opens in the lobby?
class PANEL_TableShop final : public PopupPanel {
  public:
    static inline Weak<PANEL_TableShop> Instance;

  private:
    Button yes{this, "frame/yes", &PANEL_TableShop::GoShopRegYes};
    Button no{this, "frame/no", &PANEL_TableShop::OnClose};
    void GoShopRegYes();
};

// The server plays for an idle player: shall it go on? The server opens it, and closes it after an
// answer. Its close button does not wait for that: it covers the way out.
class PANEL_TableIdle final : public PopupPanel {
  public:
    void OnClose() override;
    void started() override;

  private:
    Button yes{this, "frame/yes", &PANEL_TableIdle::SendAfk, true};
    Button no{this, "frame/no", &PANEL_TableIdle::SendAfk, false};
    void SendAfk(bool bAuto);
    void _rec_AFK(const Any<R_AFK> &);
};
