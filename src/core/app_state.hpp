#pragma once
#include "engine/draw/draw.hpp"
#include <string>

// An entry in the list of the portal's other games and applications.
struct APP_STATE {
    std::string szGameCode;
    bool bOpen = false;
    std::string szAndroidUrl, szIOSUrl; // store pages
    std::string execAndroid, execIOS;   // how the application is started
    std::string iconURL, infoEnglish, infoVietnam;
    TextureP iconTexture;
};
