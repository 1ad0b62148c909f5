#pragma once
#include "games/common/frame/game_main.hpp"
#include "ui/popup_panel.hpp"

// A player's profile at a table. The server sends it when a seat is tapped, and says which of its buttons may be used.
// No button waits for an answer.
class UserInfoPanel final : public PopupPanel {
  public:
    static inline Weak<UserInfoPanel> Instance;

    void started() override;
    void OnClose() override;

  private:
    Any<R_USERINFO> shown;

    Label lbName{this, "frame/name"}, lbLevel{this, "frame/level"}, lbGold{this, "frame/gold"};
    Label lbLikeCnt{this, "frame/likes"}, lbStateMsg{this, "frame/status"};
    Sprite sprLvGage{this, "frame/gauge"}, sprDivice{this, "frame/device"};
    Button photo{this, "frame/photo", &UserInfoPanel::OnBigPhoto};
    Picture texPicture{this, "frame/photo/picture"};
    Button sprLikeBtn{this, "frame/like", &UserInfoPanel::LikeBtn};
    Button sprFriendBtn{this, "frame/friend", &UserInfoPanel::AddFriendBtn};
    Button sprBlockBtn{this, "frame/block", &UserInfoPanel::BlockBtn};
    Each<Button> btnEmoticon{this, "frame/things"};
    Widget objCover{this, "frame/cover"};
    Button m_objBigPHoto{this, "big", &UserInfoPanel::OnCloseBigPhoto};
    Picture m_texBigPhoto{this, "big/picture"};
    Widget m_sprNonBigPhoto{this, "big/none"};

    void BtnSet(int idx, BTN_STATE);
    void LikeBtn();
    void AddFriendBtn();
    void BlockBtn();
    void EmoticonSend(int idx);
    void OnBigPhoto();
    void OnCloseBigPhoto();
    void ShowFacts(bool mine);
    void _rec_UserInfo(const Any<R_USERINFO> &);
};

float level_share(const st_LEVEL &); // how far the way to the next level has come, 0 to 1
