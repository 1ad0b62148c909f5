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
#include "web/java_call_test.hpp"

Client::Client(const Options &options) : app(options) {
    store().open(options.data);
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
