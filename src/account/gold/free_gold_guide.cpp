/*
 * Lists the links that the server offers, each with a title, a text and a button. A tap goes from
 * the row to the panel, which sends the chosen link's index and closes itself. The panel does not
 * open the link: it only tells the server which one was chosen.
 */
#include "account/panel.hpp"
#include "account/row_list.hpp"
#include "lobbyproto/messages_reward.hpp"
#include "net/game_socket.hpp"

namespace {

struct ItemFreeGoldGuide : Row<st00_FREEMONEYLINK01> {
    Label m_lbTitle{this, "title"}, m_lbMessage{this, "text"};
    Button ok{this, "ok", &ItemFreeGoldGuide::OnClick};

    void ItemSetting() {
        m_lbTitle.set_text(_info.szTITLE);
        m_lbMessage.set_text(_info.szGUIDEMSG);
    }
    void OnClick();
};

class FreeGoldList final : public RowList<ItemFreeGoldGuide> {};

// The ways to more gold that the server offers; it opens the one that the player chooses.
class PANEL_FreeGoldGuide final : public AccountPanel {
  public:
    static inline Weak<PANEL_FreeGoldGuide> Instance;

    void Show(const R_00_SHOW_FREEMONEYLINK01 &info) {
        SetTitle(info.szTITLE);
        ways->Fill(info.lLINKLIST);
        PopupPanel::Show(true);
    }

    void ReqLink(Byte nIndex) {
        GameSocket.send(S_00_REQ_FREEMONEYLINK01{.nLINKIDX = nIndex});
        OnClose();
    }

  private:
    Ref<FreeGoldList> ways{this, "frame/list"};
};

// Defined below the panel because it names one of its members. It passes the index that came with
// the link, which need not be the row's place in the list.
void ItemFreeGoldGuide::OnClick() { tell(&PANEL_FreeGoldGuide::ReqLink, _info.nLINKIDX); }

} // namespace

COMPONENT(FreeGoldList);
COMPONENT(PANEL_FreeGoldGuide);

static constexpr auto _rec_FreeGoldGuide = pass_to<&PANEL_FreeGoldGuide::Show>;

static const LobbyHandlers guide{_rec_FreeGoldGuide};
