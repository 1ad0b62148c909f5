#pragma once
#include <string>
#include <string_view>
#include <vector>

// Tells the client which variant it is, by the settings of its portal.
class BuildApplier {
  public:
    // At the start, with the words that the PC launcher passes: token, account, password.
    static void Apply(const std::vector<std::string> &launcher);

    static inline std::string id, password; // an account that the launcher wants logged in
    static inline bool autoSet = false;     // whether there is one
};

// ---- offered, but nothing calls them

// What a variant is made of: file names and texts for the scripts that pack it.
struct PluginInfoItem {
    std::string loginBack, gamecode, package, bundleName, icon, aliasName;

    // Where the push service's configuration file (JSON) has this package in its "client" list.
    int FindMyBundle(std::string_view google_services) const;
};

struct BuildInfoItem {
    std::string MainEnter, debugCode, version;
    PluginInfoItem pluginInfo;
};

struct SceneCollection {
    std::string memo;
    std::vector<std::string> client, mainBundle, gameBundles;
    bool devlopment = false, ftpUpload = false, windows = false, android = false;
    std::string ftpUploadPath;
    std::vector<std::string> OptionBundles() const; // main and games' bundles
};
