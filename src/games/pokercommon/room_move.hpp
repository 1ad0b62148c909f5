#pragma once
#include "engine/scene/component.hpp"
#include "games/common/frame/family.hpp"

// Follows the server to another room. If that is on another server, it connects there and says who comes; the table
// is loaded anew when the room has been entered. A class of the scene: <scene class="GameMain_03 RoomMove">.
class RoomMove final : public Component {
  public:
    void started() override;

  private:
    R_MOVEOK<3> backupMoveOk;
    Task connecting;

    void _rec_RoomMoveOk(const R_MOVEOK<3> &);
    void _rec_Connected(const Any<R_CONNECTED> &);
    Routine DealyConnect();
};
