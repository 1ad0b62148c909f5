#include "engine/device/options.hpp"
#include "engine/device/places.hpp"
#include "engine/script/drive.hpp"
#include "peer/web.hpp"

// What the gallery and the camera give from now on: "run photo portrait", or "run photo nonsense" for a file that holds
// no picture.
static const Command photo("photo", [](const std::string &what) {
    set_setting("host_picture", what == "portrait" ? built_assets("photos/" + peer::portraits(1).front())
                                                   : source_assets("config.ini"));
});
