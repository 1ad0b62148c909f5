#pragma once
#include "engine/scene/component.hpp"

// Keeps the photo of an account that belongs to Facebook equal to the player's picture there.
class cFacebookPhotoUpload final : public Component {
  public:
    static constexpr bool survivor = true;
    static inline Weak<cFacebookPhotoUpload> Instance;
    static void StartProcess();                        // whenever the lobby server has said who the player is
    static inline bool bRefreshInterfacePhoto = false; // the next photo state brings a new picture for the screens

  private:
    Task process;
    Routine Synchronize(std::string picture);
};
