#pragma once
#include "core/codes.hpp"
#include "engine/widgets/widgets.hpp"

// The page of the own profile on which a phone's player sends a new photo and sees how its review stands.
class PhotoPage final : public Component {
  public:
    void SetState(__PHOTOSTAT, const std::string &strPhoto);

  private:
    Picture m_texRegistPhoto{this, "picture"};
    Sprite guide_picture{this, "guide-picture"};
    Label m_lbRegistPhotoState{this, "state"};
    Button m_btnPictureLibrary{this, "gallery", &PhotoPage::OnGallery};
    Button m_btnCamera{this, "camera", &PhotoPage::OnCamera};

    void OnGallery();
    void OnCamera();
    Routine StartPhotoRegistProcess(Result<std::string> picked);
};
