/*
 * Asks in the shared message box, and after a yes clears the session step by step before it loads
 * the login scene.
 */
#include "ui/dialogs/log_out.hpp"
#include "core/global_infos.hpp"
#include "core/scene_manager.hpp"
#include "core/text_tables.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/dialogs/message_box.hpp"
#include "ui/hooks.hpp"
#include "ui/loading.hpp"
#include "web/java_call_test.hpp"

static void log_out() {
    ask(ui_hooks.logged_out);
    JavaCallTest::JavaCookieReset();
    cSocketProcess::ResetConnection();
    cGlobalInfos::ClearInfos(true);
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
    cSceneManager::LoadLevel(cGlobalInfos::_g_strLoginSceneName);
}

void offer_log_out(LTEXTUIIDX question) {
    Reaction yes;
    // log_out is a free function with no object of its own, so the box stands in as owner. Without
    // a box nothing is asked and log_out doesn't run.
    yes.owner = PANEL_MessageBox::Instance;
    yes.call = log_out;
    PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::CLOSE_YES_NO, "", LTEXTUI::get(question), yes, {}, true);
}
