#include "core/keyed_texts.hpp"
#include "lobbyproto/socket_process.hpp"
#include "net/game_socket.hpp"
#include "ui/dialogs/message_box.hpp"
#include "ui/loading.hpp"
#include "web/java_call_test.hpp"

// What follows when the device reports something about a page or a picture.

static void refresh_money() {
    if (!GameSocket.isActive())
        return;
    cSocketProcess::req_RefreshMoney();
    cSocketProcess::req_Refresh();
}

static void show_no_browser() {
    PANEL_Loading::StopLoading(); // whoever waits for the page waits in vain
    PANEL_AutorizedMessage::Ask(MESSAGE_WINDOW_TYPE::OK, "", text_for("NO_BROWSER"));
}

static void show_error(const std::string &why) {
    if (why == "PERMISSION")
        PANEL_AutorizedMessage::Ask(MESSAGE_WINDOW_TYPE::OK, "", text_for("PHOTO_NEEDS_PERMISSION"));
    else if (why == "BROWSER")
        show_no_browser();
    else
        PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::CLOSE, "", why);
}

static const bool installed = [] {
    JavaCallTest::page_closed = refresh_money;
    JavaCallTest::show_error = show_error;
    return true;
}();
