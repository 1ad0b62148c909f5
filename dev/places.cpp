/*
 * Puts file names behind two folders fixed at build time; an empty name gives the folder alone.
 */
#include "engine/device/places.hpp"
#include "places_of_this_build.hpp"

std::string built_assets(const std::string &file) { return file.empty() ? BUILT_ASSETS : BUILT_ASSETS "/" + file; }
std::string source_assets(const std::string &file) { return file.empty() ? SOURCE_ASSETS : SOURCE_ASSETS "/" + file; }
