#pragma once
#include "engine/motion/tween.hpp"
#include "engine/widgets/widgets.hpp"
#include "lobbyproto/records.hpp"

// What shows behind a photo until it has come: on a phone one of eight, by chance.
void pick_photo_back(const Sprite &);

// The player's own photo, name, level and money, and the way to more of it; the same on hub and lobby.
class OwnBox final : public Component {
  public:
    static inline Weak<OwnBox> Instance;

    template <class Info> void SetMyInfo(const Info &info) { // what the server tells about the player, hub or lobby
        Show(info.szNICK, info.nSEX, info.stPHOTO.szPHOTO, info.stMYLEVEL);
        UpdateMoneyInfo(info.nMYMONEY.value());
    }
    bool known() const { return !nick.empty(); }          // it has done so on this screen
    void ShowHubInfo();                                   // the last of the hub's
    void UpdateMoneyInfo(int64_t lGold);                  // counts to it, unless coins that are on their way will
    static void RememberAssets(Money gold, Money silver); // in the screen's last message about the player
    static void RenewPhoto(const std::string &photo);     // it has changed, perhaps under the same name
    void OnShop();
    void SwapShop(bool bRefresh); // a desktop buys in the browser and then has to ask what came of it

    Label m_lbMoney{this, "money"};
    Sprite m_sprMoney{this, "coin"};
    void created() override;

  private:
    Picture m_texPhoto{this, "photo/picture"};
    Label m_lbNickname{this, "name"}, m_lbLevel{this, "level"};
    Sprite m_sprLevel{this, "level-bar"}, m_sprPhotoBack{this, "photo/back"};
    Button photo{this, "photo", &OwnBox::OnMyInfo}, m_btnMiniShop{this, "charge", &OwnBox::OnShop},
        m_btnRefreshShop{this, "refresh", &OwnBox::OnRefresh};
    std::string nick, photo_name;
    int nSex = 0;
    void Show(const std::string &nick, int sex, const std::string &photo, const st00_USERLEVEL01 &);
    void ShowPhoto();
    void OnMyInfo();
    void OnRefresh();
};
