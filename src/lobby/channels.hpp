#pragma once
#include "engine/widgets/widgets.hpp"
#include "lobbyproto/messages_lobby.hpp"

// A channel's name and how full it is.
class ItemChannelButton final : public Component {
  public:
    void SetInfo(const st00_CHANNELLEVEL01 &);
    void SetPorogress(const List<st00_CHLVCCU01> &crowds); // its own among them
    int GetChannelLevel() const { return m_nMyCHLV; }
    bool IsTouched() const; // under the pointer or a finger

  private:
    Label m_lbChannel{this, "name"};
    Sprite m_sprChanelPorogress{this, "gauge"};
    int m_nMyCHLV = -1;
};

// The channel that the player is in, and a list of the others. The list shows itself once, and closes when it is left
// alone.
class cChannelButtonManager final : public Component {
  public:
    static inline Weak<cChannelButtonManager> Instance;

    void SetChannelInfo(const List<st00_CHANNELLEVEL01> &);
    void SetChannelCrowds(const List<st00_CHLVCCU01> &);
    void started() override { OpenChannel(false); }
    void update() override;

  private:
    struct Other : Part {
        Ref<ItemChannelButton> item{this, ""};
        Button m_btnChannel{this, "", &Other::OnChannelClick};
        void OnChannelClick() { Instance->OnChannelItemClick(*item.get()); }
    };
    Ref<ItemChannelButton> current{this, "current"};
    Button main{this, "current", &cChannelButtonManager::OnMainButtonClick};
    Button m_colWallScreen{this, "wall", &cChannelButtonManager::OnMainButtonClick};
    Each<Other> m_arrItemChannelButtons{this, "others"};

    List<st00_CHANNELLEVEL01> _info;
    List<st00_CHLVCCU01> _channelInfo;
    bool _bIsOpenChannelButtons = false;
    bool _bOnesChannelBtn = true; // it has yet to show itself
    double _fBtnTime = 0;         // until it closes

    void OpenChannel(bool bOpen);
    void OnMainButtonClick();
    void OnChannelItemClick(const ItemChannelButton &);
};
