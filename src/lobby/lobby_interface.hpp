#pragma once
#include "chat/chat_balloon.hpp"
#include "lobbyproto/messages_hub.hpp"

bool is_own_nick(const std::string &nick); // false as long as the server has not said who is playing

// The lobby of a game: its title, the ways to the rooms and out, and who gets to show what is said. Quick join,
// channels, crowd and chat stand beside it; own box and saved money are the hub's. All that it shows comes from the
// server (lobby_messages.cpp).
class cLobbyInterface final : public Component {
  public:
    static inline Weak<cLobbyInterface> Instance;

    void SetGameTitle();
    void Enter(); // the screen's parts come in
    void CheckFirstJoinLobby();
    // After a lost connection the lobby is entered anew, and the server may ask for the game's data as on the hub.
    void CheckAssetBundle(const std::string &strGameCode, const List<st00_ASSETBUNDLE01> &bundles);
    void SetReconnectRoom(Byte nBTNSTATE);
    void ReceiveChatMessage(__CHATTYPE, const std::string &strNick, const std::string &strMessage);
    void ReceiveChatEmoticon(const std::string &strNick, int nIdx);

    void started() override;
    void update() override;

  private:
    Sprite m_sprGameTitle{this, "art/title"}, m_sprBG{this, "art/pattern"}, m_sprLight{this, "art/light"};
    Sprite m_sprBackLight{this, "back-light"};
    Each<Widget> emblems{this, "art/emblems"};
    Ref<ItemChatBalloon> m_myBalloon{this, "my-balloon"};

    Button m_btnRejoin{this, "play/rejoin", &cLobbyInterface::OnReJoin};
    Button m_btnMakeRoom{this, "play/make", &cLobbyInterface::OnMakeRoom};
    Button m_btnRoomList{this, "play/rooms", &cLobbyInterface::OnRoomList};
    Button m_btnShop{this, "shop", &cLobbyInterface::OnShop};
    Button m_BtnScreen{this, "screen", &cLobbyInterface::OnScreen};
    Button m_btnExit{this, "exit", &cLobbyInterface::OnExitLobby};

    Task fetching;

    Routine FetchBundles(std::string strGameCode, List<st00_ASSETBUNDLE01> bundles);
    void ComeIn();
    Routine Shine();
    void OnReJoin();
    void OnMakeRoom();
    void OnRoomList();
    void OnShop();
    void OnScreen();
    void OnExitLobby();
    void OnQUIT();
};
