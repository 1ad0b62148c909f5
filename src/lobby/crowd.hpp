#pragma once
#include "chat/chat_balloon.hpp"
#include "lobbyproto/messages_lobby.hpp"
#include <map>

// What a place in the crowd is. The three buttons never take a player, and only a picture bobs.
// clang-format off
enum class CROWD_TYPE {
    PICTURE, START_BUTTON, CHANNEL_BUTTON, ROOMLIST_BUTTON,
    TRANS_START_ANTI, TRANS_START_USERCOUNT, TRANS_START_OPTION, TRANS_START_MAKEROOM,
    TRANS_CHANNEL_STREET, TRANS_CHANNEL_FREE, TRANS_CHANNEL_AMATEUR, TRANS_CHANNEL_VIP
};
// clang-format on

// A place in the crowd: a player's photo and name that fade in, bob, speak and fade out. A tap opens the profile.
class cLobbyCrowdItem final : public Component {
  public:
    void SetInfo(const st00_LOBBYUSER01 &); // takes the place of whoever was there
    void DeleteInfo();                      // fades out
    void Init();                            // empty at once
    void MakeWayFor(const ItemChatBalloon &newer) { m_Balloon->MakeWayFor(newer); }
    ItemChatBalloon &Speak(); // who speaks keeps the place for a while

    bool IsButton() const;
    bool IsFree() const { return !_info; }
    bool Shows(const std::string &nick) const { return _info && _info->szNICK == nick; }
    bool IsFading() const { return fade.running(); }
    bool IsLeaving() const { return leaving; }
    bool IsReady() const; // has been quiet for long enough to make way
    void created() override;

  private:
    Setting<CROWD_TYPE> _eType{this, "type"};
    Widget m_objMain{this, "main"};
    Button photo{this, "main/photo", &cLobbyCrowdItem::OnItemClick};
    Picture m_texPhoto{this, "main/photo/picture"};
    Sprite m_sprPhotoBack{this, "main/photo/back"};
    Label m_lbNick{this, "main/name"};
    Ref<ItemChatBalloon> m_Balloon{this, "main"};

    std::optional<st00_LOBBYUSER01> _info;
    Tween fade;
    bool leaving = false;
    double quiet_since = 0;
    void OnItemClick();
};

// The other players of the lobby. There are more of them than places, so it shows a sample: who comes or speaks gets
// a place.
class cLobbyCrowdManager final : public Component {
  public:
    static inline Weak<cLobbyCrowdManager> Instance;

    void SetInfo(const List<st00_LOBBYUSER01> &listInfo);
    void KnowMe(); // who I am: nobody is shown before that is known, for I don't belong to them
    void UserIn(const st00_LOBBYUSER01 &);
    void UserOut(const std::string &strNick);
    void ShowMessage(const std::string &strNick, const std::string &strMessage); // of a stranger: nothing
    void ShowEmoticon(const std::string &strNick, int nIdx);
    void started() override { SetInfo({}); }

  private:
    struct Place : Part {
        Ref<cLobbyCrowdItem> item{this, ""};
    };
    Each<Place> m_arrCrowdEveryting{this, ""};
    std::map<std::string, st00_LOBBYUSER01> _listInfo; // by nickname
    List<st00_LOBBYUSER01> early;                      // they wait until I am known

    template <class Fits> cLobbyCrowdItem *Any(Fits) const; // by chance, and no button; null if none fits
    cLobbyCrowdItem *Showing(const std::string &strNick) const;
    cLobbyCrowdItem *PlaceSpeaker(const std::string &strNick);
};
