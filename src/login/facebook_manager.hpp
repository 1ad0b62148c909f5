#pragma once
#include "engine/scene/component.hpp"
#include "login/facebook.hpp"

// Offered, but nothing calls it.

// Invitations to Facebook friends, and posts in Facebook's own dialog.
class cFacebookManager final : public Component {
  public:
    static constexpr bool survivor = true;
    static inline Weak<cFacebookManager> Instance;
    static void GetFriendList(); // lets the player choose friends, invites them and tells the web server

    static void Login(Reaction ReturnFunc);        // which follows the attempt, unless the player is logged in already
    static void Share(const Facebook::Post &);     // in Facebook's own dialog, on phones
    static void AppShare(const Facebook::Post &);  // everywhere
    static inline std::string _strFacebookAssetID; // of the player, after Login()

  private:
    static cFacebookManager &get();
    Routine LogIn(Reaction ReturnFunc);
    Routine FeedShare(Facebook::Post);
    std::vector<std::string> _strInviteIDArray; // invited in this run
    Task invitation;
    Routine Invite();
};
