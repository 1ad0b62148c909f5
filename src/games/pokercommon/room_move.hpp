#pragma once
#include "engine/scene/component.hpp"
#include "games/common/frame/family.hpp"

// Asks for another room, and follows the server there. If that is on another server, it connects there and says who
// comes; the table is loaded anew when the room has been entered. A class of the scene:
// <scene class="GameMain_03 RoomMove">.
class RoomMove final : public Component {
  public:
    // Waits under a wall for the answer: until a notice comes or I may ask again, but never in my turn.
    void ask();
    void unlock() { locked_until = 0; } // the server has switched the button on: I may ask at once

    void started() override;
    void update() override;

  private:
    R_MOVEOK<3> backupMoveOk;
    Task connecting;
    double locked_until = 0; // by the stage's clock
    bool waits = false;

    void end_wait();
    void _rec_GameMsg(const Any<R_GAMEMESSAGE> &);
    void _rec_RoomMoveOk(const R_MOVEOK<3> &);
    void _rec_Connected(const Any<R_CONNECTED> &);
    Routine DealyConnect();
};
