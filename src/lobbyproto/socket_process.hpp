#pragma once
#include "engine/scene/component.hpp"
#include "lobbyproto/requests.hpp"

// What the session needs of the rooms above, which install it at start.
inline struct LobbyHooks {
    std::function<void(bool bShow)> show_loading = [](bool) {}; // the turning circle
    std::function<void()> connection_lost = [] {};              // offers to connect again, unless it does already
    std::function<void()> logged_in = [] {};                    // no such offer is left standing
    std::function<void()> await_money = [] {};                  // the gold that comes next waits for its effect
    std::function<void()> close_minigames = [] {};
    std::function<bool()> connecting = [] { return false; }; // the way to the lobby server is being asked for
} lobby_hooks;

// The session with the lobby server: hands its messages to their handlers (handlers.hpp), keeps the connection alive,
// notices when it is silent or down, and asks for what the player wants (requests.hpp).
class cSocketProcess final : public Component, public LobbyRequests {
  public:
    static constexpr bool survivor = true;
    static inline Weak<cSocketProcess> Instance;
    static void Start(); // it lives as long as the program

    static void Reconnect();       // unless the connection is there
    static void ResetConnection(); // ends it, and what lives by it

    static inline bool _bProcessPing = true;  // pings go out after the login, and silence is counted
    static inline bool _bBookReqShop = false; // the shop opens once the lobby is reached
    static inline Result<bool> _inappResult;  // of the last purchase that was logged
    void ResetPingTime() { _fPingReqCheck = _fSendPingTime = 0; } // at the login

    void update() override;
    void scene_loaded() override;
    void quitting() override;

  private:
    double _fPingReqCheck = 0, _fSendPingTime = 0; // seconds since the last message and the last ping
    double _fDisPingProcess = 0;
    int _nDisPingReqCheck = 0; // seconds without a connection
    void SocketProcess();
    void PingProcess();
    void DisPingProcess();
};
