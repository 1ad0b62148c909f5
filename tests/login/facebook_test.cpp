#include "core/global_infos.hpp"
#include "dev/dev_facebook.hpp"
#include "login/facebook.hpp"
#include "login/facebook_manager.hpp"
#include "login/facebook_share.hpp"
#include "net/game_socket.hpp"
#include "peer/line.hpp"
#include "tests/ui/dialogs.hpp"
#include "ui/loading.hpp"
#include "web/www_manager.hpp"
#include <gmock/gmock.h>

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

TEST_F(Sharing, InvitedFriendsAreToldToThePortalAfterALogin) {
    struct Page : peer::Talk {
        explicit Page(std::string &heard) : heard(heard) {}
        size_t take(std::string_view bytes) override {
            heard += bytes;
            return bytes.size();
        }
        std::string &heard;
    };
    std::string heard;
    peer::Ports ports;
    const int port = ports.listen(0, [&](peer::Line &) { return std::make_unique<Page>(heard); });
    cWWWManager::ReadServerInfo(fmt::format(R"({{"jsonrtn0":"0","jsonrtn1":"","jsonrtn2":"{0}","jsonrtn3":"{0}"}})",
                                            fmt::format("http://127.0.0.1:{}", port)));
    show("One");
    Facebook::host = made_up_facebook;
    const auto agree = [&] {
        run(.5);
        tap("dialogs/message-box/frame/yes");
    };

    cFacebookManager::Login({});
    agree();
    run(.5);
    EXPECT_EQ(cFacebookManager::_strFacebookAssetID, "100001");
    cFacebookManager::GetFriendList();
    agree(); // chosen
    agree(); // invited
    for (int i = 0; i < 5'000 && !heard.ends_with("\r\n\r\n"); i++) {
        ports.poll(0, .001);
        stage.frame(.001);
    }
    EXPECT_THAT(heard, testing::HasSubstr("facebook_friend.html?responseid=100001&ids=100002%2C100003&"));

    Facebook::get().LogOut();
    Facebook::host = nullptr;
    cWWWManager::ReadServerInfo(R"({"jsonrtn0":"1"})");
}
