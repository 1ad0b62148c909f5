#pragma once
#include "engine/scene/component.hpp"

// Invitations to Facebook friends; the friends' window and the gift box have buttons for them.
class cFacebookManager final : public Component {
  public:
    static constexpr bool survivor = true;
    static inline Weak<cFacebookManager> Instance;
    static void GetFriendList(); // lets the player choose friends, invites them and tells the web server

  private:
    std::vector<std::string> _strInviteIDArray; // invited in this run
    Task invitation;
    Routine Invite();
};
