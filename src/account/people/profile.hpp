#pragma once
#include "account/panel.hpp"
#include "account/people/game_records.hpp"
#include "account/people/photo_page.hpp"
#include "account/people/present_page.hpp"
#include "web/avt_downloader.hpp"

// A player's profile. The own one takes a status line, a voice and a photo, and reports the first two when it closes;
// another's leads to all that players can do with each other.
class PANEL_UserInfo final : public AccountPanel {
  public:
    static inline Weak<PANEL_UserInfo> Instance;

    void Show(const R_00_SHOW_USERINFO_FRAME01 &);
    void SetGameInfos2(const R_00_REF_USERINFO_GAME02 &);
    void SetBlock(const std::string &strNick);
    void SetLike(const R_00_SUCC_USERLIKE01 &);
    void SetPresentInfo(const R_00_REF_SENDGIFTFORM01 &);
    void UpdatePresentInfo(const R_00_SUCC_SENDGIFT01 &info) { m_objPresent->UpdatePresentInfo(info); }
    void SetPhotoInfo(__PHOTOSTAT, const std::string &strPhoto);
    void OnClose() override;
    void update() override;

    // ---- offered, but nothing calls them
    void OnTabGame1() { OnTabGame(0); }
    void OnTabGame2() { OnTabGame(1); }
    void OnTabGame3() { OnTabGame(2); }

  private:
    enum INFO_TYPE { // the three basic pages of a side all show the records
        MYINFO_BASIC_1,
        MYINFO_BASIC_2,
        MYINFO_BASIC_3,
        MYINFO_PHOTO,
        MYINFO_MAX,
        OTHERINFO_BASIC_1,
        OTHERINFO_BASIC_2,
        OTHERINFO_BASIC_3,
        OTHERINFO_PRESENT
    };
    enum Tab { RECORDS, SECOND }; // the second one: the own photo, or a present for another
    using Deed = void (PANEL_UserInfo::*)();

    static inline __PHOTOSTAT _eOldPhotoState = __PHOTOSTAT::WAITUPLOAD;
    R_00_SHOW_USERINFO_FRAME01 _info;
    INFO_TYPE _eInfoType = MYINFO_BASIC_1;
    int _nSex = 0; // chosen with the voice
    bool wants_new_photo = false;

    Button photo{this, "frame/photo", &PANEL_UserInfo::OnBigPhoto};
    Picture m_texPhoto{this, "frame/photo/picture"};
    Sprite m_sprPhotoBack{this, "frame/photo/back"}, m_sprSexMark{this, "frame/sex"};
    Sprite m_sprLevelGauge{this, "frame/level-bar"};
    Label m_lbNick{this, "frame/name"}, m_lbGold{this, "frame/money"};
    Label m_lbLevel{this, "frame/level"}, m_lbLikeCount{this, "frame/likes"};

    Widget m_objMyUI{this, "frame/own"};
    Input m_inputStateMessage{this, "frame/own/status"};
    Button m_objArea{this, "frame/own/voice", &PANEL_UserInfo::OnSoundArea};

    Widget m_objOtherUserUI{this, "frame/other"};
    Label status{this, "frame/other/status"};
    Button m_btnLike{this, "frame/other/like", &PANEL_UserInfo::OnLike};
    Button m_btnBlock{this, "frame/other/block", &PANEL_UserInfo::OnBlock};
    Button m_btnFriend{this, "frame/other/friend", &PANEL_UserInfo::OnAddFriend};
    Button m_btnSendMessage{this, "frame/other/write", &PANEL_UserInfo::OnMessage};
    Button m_btnPester{this, "frame/other/beg", &PANEL_UserInfo::OnPester};

    Tabs tabs{this, "frame/tabs", &PANEL_UserInfo::OnTab};
    Ref<GameRecordList> records{this, "frame/records"};
    Ref<PhotoPage> m_objPhoto{this, "frame/new-photo"};
    Ref<PANEL_UserInfoChild> m_objPresent{this, "frame/present"};

    Button m_objBigPHoto{this, "big-photo", &PANEL_UserInfo::OnCloseBigPhoto};
    Picture m_texBigPhoto{this, "big-photo/picture"};
    Widget m_sprNonBigPhoto{this, "big-photo/missing"};

    bool IsMine() const { return _info.nISME != 0; }
    cPhotoReq Photo() const { return {_info.stPHOTO.szPHOTO, _info.nSEX != 0, IsMine()}; }
    void SetInfo();
    void SetMyUI(const std::string &status_line);
    void SetOtherUserUI(const std::string &status_line);
    bool ShowsRecords() const { return _eInfoType != MYINFO_PHOTO && _eInfoType != OTHERINFO_PRESENT; }
    void SetPage(INFO_TYPE);
    void OnTabGame(int page); // a basic one, from 0
    void OnGoMain();
    void OnTab(int place);

    void SetVoice();
    void OnSoundArea();
    void OnGoPhoto();
    void OnBigPhoto();
    void OnCloseBigPhoto();

    // With a blocked player the question comes first; a yes ends the block and does the deed.
    Routine AskToUnblock(std::string question, Deed);
    bool IsBlocked() const { return _info.nISBLOCKEDUSER == 1; }
    std::string WithNick(LTEXTUIIDX) const;
    void OnLike() { cSocketProcess::req_UserLike(_info.szNICK); }
    void OnBlock();
    void OnAddFriend();
    void AddFriend();
    void OnMessage();
    void WriteMessage();
    void OnPester();
    void Pester();
    void OnPresent();
    void AskForPresentForm();
    void UnblockIfBlocked();
    void IfNotBlocked(std::string question, Deed);
};
