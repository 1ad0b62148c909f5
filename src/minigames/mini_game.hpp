#pragma once
#include "minigames/window.hpp"

// The two betting games that run in windows over hub and lobby. A screen has them by two lines of its layout:
//
//   <include file="minigame-icons" name="icons" place="10 130" apart="0 110"/>
//   <include file="minigames" name="minigames"/>
//
// This class knows which games the server runs, and hands what both games say alike to the window of its game.
class MiniGame final : public Component {
  public:
    static inline Weak<MiniGame> Instance;

    List<st00_MINIGAME01> GameList; // empty: no round is followed

    void SetGameList(const List<st00_MINIGAME01> &);
    void SetGameStep(const std::string &gameCode, int nStep, int nTime);
    void ReceiveChat(const std::string &gameCode, __CHATTYPE, const std::string &name, const std::string &msg);
    void CloseGame(const std::string &gameCode);
    void BetResultHistory(const std::string &gameCode, const List<st00_BET_RESULT_HIS> &);
    void CloseEndServer();                        // the connection has ended
    void CloseOthers(const MiniGameWindow &open); // two answers may cross, but there is room for one window

    void created() override;
    void update() override;

  private:
    Ref<MiniGameWindow> taixiu{this, "taixiu"}, snail{this, "snail"};
    bool up = false; // the connection, when last looked at

    std::array<MiniGameWindow *, 2> windows() const { return {taixiu.get(), snail.get()}; }
    MiniGameWindow *WindowOf(const std::string &gameCode) const;
    void SetNowGameBtn(const st00_MINIGAME01 &);
};
