#include "client.hpp"
#include "chat/vietnam.hpp"
#include "core/build_variant.hpp"
#include "core/global_infos.hpp"
#include "core/screen_mgr.hpp"
#include "core/sound_manager.hpp"
#include "core/text_tables.hpp"
#include "engine/drive.hpp"
#include "engine/get.hpp"
#include "engine/layout.hpp"
#include "engine/log.hpp"
#include "engine/store.hpp"
#include "lobbyproto/socket_process.hpp"
#include "login/facebook.hpp"
#include "login/facebook_photo.hpp"
#include "login/web_login.hpp"
#include "net/game_socket.hpp"
#include "ui/hooks.hpp"
#include "web/java_call_test.hpp"
#include "web/www_manager.hpp"
#include <ctime>

Client::Client(const Options &options) : app(options) {
    store().open(options.data);
    if (setting("server").empty())
        open_portal(options);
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

int Client::run() {
    const int code = app.run(setting("scene", "Login"));
    if (!servers || app.options.drive.empty())
        return code;
    for (const std::string &complaint : servers->complaints())
        log_line("the stand-in servers complain: {}", complaint);
    return code == 0 && !servers->complaints().empty() ? 1 : code;
}

void Client::open_portal(const Options &options) {
    peer::Servers::Setup setup{.data = options.data / "portal"};
    if (options.drive.empty()) { // a script finds the same portal every time
        setup.seed = unsigned(std::time(nullptr));
        setup.calendar = double(std::time(nullptr) + 7 * 3600);
    }
    servers = std::make_unique<peer::Servers>(setup);
    set_setting("server", servers->web_url());
    Facebook::stand_in = true;
    set_setting("facebook_graph", servers->web_url().substr(0, servers->web_url().rfind('/')));
    app.before_frame.push_back([this](double now) { servers->poll(now); });
    app.busy.push_back([this] {
        const bool held_back = std::ranges::any_of(servers->traffic(), &peer::Traffic::later);
        return GameSocket.busy() || SubGameSocket.busy() || servers->busy() || (http().busy() && !held_back);
    });
    if (!options.drive.empty())
        add_commands();
}

void Client::add_commands() {
    Drive::add_command("server", [this](const std::string &order) { servers->fault(order); });
    Drive::add_command("platform", cGlobalInfos::SetPlatform);
    Drive::add_command("restart", [this](const std::string &) { // as far as the login screen knows
        cWWWManager::_bIsCompleteCheckVersion = false;
        app.stage.change_scene("Login");
    });
    // Pages open unseen; "run page &answer=yes" is what the player does there.
    JavaCallTest::activity = [this](const std::string &method, const std::string &argument) {
        if (method.starts_with("openWeb"))
            page = argument;
        else
            JavaCallTest::Desktop(method, argument);
    };
    Drive::add_command("host", [](const std::string &call) { // the device calls the client: NAME TEXT
        const size_t blank = std::min(call.find(' '), call.size());
        JavaCallTest::Receive(call.substr(0, blank), call.substr(std::min(blank + 1, call.size())));
    });
    Drive::add_command("page", [this](const std::string &answer) { get({page + answer}); });
}
