#include "client.hpp"
#include "chat/vietnam.hpp"
#include "core/build_variant.hpp"
#include "core/global_infos.hpp"
#include "core/screen_mgr.hpp"
#include "core/sound_manager.hpp"
#include "core/text_tables.hpp"
#include "engine/device/store.hpp"
#include "engine/scene/layout.hpp"
#include "lobbyproto/socket_process.hpp"
#include "login/facebook.hpp"
#include "login/facebook_photo.hpp"
#include "login/web_login.hpp"
#include "net/game_socket.hpp"
#include "ui/hooks.hpp"
#include "web/address.hpp"
#include "web/asset_bundle_manager.hpp"
#include "web/java_call_test.hpp"
#include <csignal>
#include <fcntl.h>
#include <unistd.h>

Client::Client(const Options &options) : app(options) {
    if (setting("server").empty())
        throw OptionError("no portal is named: set \"server\" in assets/config.ini, or pass --server URL");
    if (!is_private(setting("server"))) // it says where passwords go
        throw OptionError("\"server\" must be an https address, or one of this machine");
    store().open(options.data);
    AssetBundleManager::Start();
    BuildApplier::Apply(options.launcher);
    app.stage.survivors().add("screen").add_component<cScreenMgr>();
    layout_text = text_named;
    cVietnam::Install();
    GameSocket.reconnect = [] { webConnectInfo::GetConnectInfo(cGlobalInfos::_g_strLoginID); };
    cSocketProcess::Start();
    app.stage.survivors().add("sounds").add_component<cSoundManager>();
    app.stage.survivors().add("host").add_component<JavaCallTest>();
    ui_hooks.player_known = cFacebookPhotoUpload::StartProcess;
    ui_hooks.logged_out = [] { Facebook::get().LogOut(); };
}

int Client::run() { return app.run(setting("scene", "Login")); }

static constexpr const char *usage = R"(Options, each where it is wanted:
  --server URL       the portal's server information, up to "debug="
  --set NAME=VALUE   replaces a setting of assets/config.ini
  --data DIR         where the client keeps what it stores
  --headless         runs without a display
  --drive FILE       plays a script
  --shots DIR        where the script's pictures go
  --help, -h         this text
Behind them a launcher passes TOKEN ACCOUNT PASSWORD.
)";

// Else the first socket would get the number of a closed stream, and with it the lines of the log.
static void fill_closed_streams() {
    int stream = 0;
    do
        stream = open("/dev/null", O_RDWR);
    while (stream >= 0 && stream <= STDERR_FILENO);
    close(stream);
}

std::optional<Options> begin_program(int count, char **words) {
    fill_closed_streams();
    std::signal(SIGPIPE, SIG_IGN); // a reader of the log may go away
    const std::vector<std::string> given(words + 1, words + count);
    if (!given.empty() && (given.front() == "--help" || given.front() == "-h")) {
        std::fputs(usage, stdout);
        return {};
    }
    Options options = Options::parse(given);
    if (options.launcher.size() == 3) // every user of the machine can read a command line
        std::memset(words[count - 1], 0, given.back().size());
    return options;
}
