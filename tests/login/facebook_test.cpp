#include "core/global_infos.hpp"
#include "dev/dev_facebook.hpp"
#include "login/facebook.hpp"
#include "login/facebook_manager.hpp"
#include "login/facebook_share.hpp"
#include "net/game_socket.hpp"
#include "tests/ui/dialogs.hpp"
#include "ui/loading.hpp"

using Sharing = Dialogs;

TEST_F(Sharing, WithoutFacebookIsNeverCalledDone) {
    show("Main");
    PANEL_Loading::StopLoading(); // no server answers here
    PANEL_FacebookShare::Instance->Show(R_00_DATA_SHAREAPPINFO01{.szLINKNAME = "Lumaven"});
    run(.5);
    int requests = 0; // while the connection is down, each one asks for it
    GameSocket.reconnect = [&] { requests++; };
    tap(PANEL_FacebookShare::Instance->object()->find("frame/ok")->canvas_position());
    run(.5);
    GameSocket.reconnect = nullptr;
    GameSocket.ClearDelayPacket();
    EXPECT_EQ(requests, 0) << "no reward for what was not shared";
    EXPECT_EQ(Label(stage.find("dialogs/message-box/frame/message")).text(), "Thiết bị này chưa dùng được Facebook.");
    EXPECT_FALSE(Facebook::get().PostToFeed({.name = "Lumaven"}).value());
}

TEST_F(Sharing, FacebooksOwnDialogOpensOnPhonesOrWhenTheAppIsShared) {
    show("One");
    Facebook::host = made_up_facebook;
    cGlobalInfos::SetPlatform("PC");
    cFacebookManager::Share({.name = "Lumaven"});
    EXPECT_FALSE(shown("dialogs/message-box"));
    cFacebookManager::AppShare({.name = "Lumaven"});
    run(.5);
    tap("dialogs/message-box/frame/yes");
    run(.5);
    EXPECT_TRUE(shown("dialogs/scroll-message/line"));
    Facebook::host = nullptr;
}
