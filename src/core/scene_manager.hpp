#pragma once
#include "engine/scene/component.hpp"

// Changes the scene behind a cover, which closes over the old one within a second and then opens over the new one:
//
//   cSceneManager::LoadLevel("Lobby");
//
// Of several calls within that second the last one counts. Nothing new begins in the old scene meanwhile: the cover
// takes all touches, and the servers' messages wait for the new scene (Connection::TakePackets). In a layout it opens
// over the first scene of a run.
class cSceneManager final : public Component {
  public:
    static constexpr bool survivor = true;
    static inline Weak<cSceneManager> Instance;

    static bool LoadLevel(const std::string &aLevelName);        // false: there is no such scene, and nothing happens
    static bool LoadOrderedLevel(const std::string &aLevelName); // by a server: only the screens of the portal
    static bool Fading();                                        // from the call until the new scene stands
    static const std::string &scene(); // the one that is coming, or else the one that is shown

    void created() override;
    void started() override;
    void scene_loaded() override;

  private:
    std::string _LevelName;
    Weak<Object> asker; // the scene that stood when it was last asked for
    Task fade;
    Routine Fade();
    void BeginFade(bool closes);
};
