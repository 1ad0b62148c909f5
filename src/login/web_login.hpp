#pragma once
#include "ui/dialogs/message_box.hpp"
#include "web/reply.hpp"

// Says what has failed, unless it is the way to the server, and asks whether to try again.
Result<QA_ACK> ask_to_retry(std::string why = "");

// An account id and its session password: who plays from now on. He goes on with nothing that was begun before him.
void take_session(const Reply &);

// Asks the web server for a session, then connects to the lobby.
class webLogin final : public Component {
  public:
    static inline Weak<webLogin> Instance;
    static void Login(const std::string &strID, const std::string &strPassword);

    // The player's ways into the portal, one at a time. The same one again goes on, with the circle; another one gives
    // up what there was.
    void Try(const std::string &way, Component &host, Routine);

  private:
    std::string tried;
    Task attempt;
    Routine Ask(std::string strID, std::string strPassword);
};

// Asks the web server where the lobby is, and connects to it; the lobby's own login follows. Screens call it whenever
// they find the connection down. What goes wrong it tells the player.
class webConnectInfo final : public Component {
  public:
    static constexpr bool survivor = true;
    static inline Weak<webConnectInfo> Instance;
    static void GetConnectInfo(const std::string &strID); // does nothing while it is at work
    static void GiveUp();                                 // ends also the connection, and what was asked of it
    static bool _bIsProcess();

    void scene_loaded() override;

  private:
    Task process;
    Routine Connect(std::string strID);
};
