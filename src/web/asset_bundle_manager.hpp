#pragma once
#include "engine/device/get.hpp"
#include <string>

// Data that the portal's games may ask for, one or several bundles by address ("|" between them) and version. They are
// kept in the data folder, so that each is fetched once. The client brings all that it shows: it never opens them.
//
//   std::string why = co_await AssetBundleManager::Load(address, version); // "" when all is there
//
// Loads come one after the other.
class AssetBundleManager final : public Component {
  public:
    static constexpr bool survivor = true;
    static inline Weak<AssetBundleManager> Instance;

    static void Start(); // does what the settings clear_... ask for; before anything stored is read
    static std::string DebugPath(const std::string &path);          // a file, where the setting test_bundles names one
    static bool CheckAndLoad(const std::string &path, int version); // whether all is there; fetches nothing
    static Result<std::string> Load(const std::string &path, int version); // why it has failed, for the player
    static double progress();                                              // of the bundle on its way, 0 to 1
    static void Cancel();                                                  // all loads; each says so

  private:
    Download<> m_current;
    bool loading = false;
    int cancels = 0;
    Routine LoadAsset(std::string path, int version, Result<std::string> result, int before);
};
