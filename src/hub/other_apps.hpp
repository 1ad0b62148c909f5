#pragma once
#include "lobbyproto/messages_hub.hpp"
#include "ui/popup_panel.hpp"
#include "ui/scroll_view_manager.hpp"

class ItemOtherGame final : public Part { // a row
  public:
    void SetItem(const st00_OTHERGAMES01 &);

  private:
    st00_OTHERGAMES01 _info;
    Button m_btnItem{this, "open", &ItemOtherGame::OnItemClick};
    Picture m_texIcon{this, "picture"};
    Label name{this, "name"}, m_lbGameExplanation{this, "text"};
    void OnItemClick();
};

class OtherGamesList final : public cCustumItem<ItemOtherGame, st00_OTHERGAMES01> {
    void SubstituteItem(ItemOtherGame &row, cItemInfo<st00_OTHERGAMES01> entry) override { row.SetItem(entry.customI); }
};

// The maker's other applications, as the server lists them. A tap starts one, or opens its page in the store.
class PANEL_OtherGames final : public PopupPanel {
  public:
    static inline Weak<PANEL_OtherGames> Instance;
    PANEL_OtherGames() { bIsNullClose = true; }
    void Show(const List<st00_OTHERGAMES01> &);

  private:
    Ref<OtherGamesList> m_gridList{this, "frame/list"};
};

// Their button on the hub; only phones have it.
class OtherGameActivateChecker final : public Component {
  public:
    void created() override;

  private:
    Button tap{this, "", &OtherGameActivateChecker::OnOtherButtonClick};
    void OnOtherButtonClick();
};
