#pragma once
#include "engine/device/get.hpp"
#include "engine/draw/draw.hpp"

// Sends the player's new photo as a PNG of at most 1024 x 1024, without what a camera writes into its files. The
// results are what to tell the player when it has failed, else "".
struct cFileUpLoader {
    static Download<std::string> wwwFileUpload(const std::string &fullPath);
    static Download<std::string> Upload(Image);
};
