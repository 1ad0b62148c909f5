// Offered, but nothing calls it.
#include "login/facebook_manager.hpp"
#include "core/global_infos.hpp"
#include "engine/scene/stage.hpp"
#include "login/facebook.hpp"
#include "ui/loading.hpp"
#include "ui/scroll_message.hpp"
#include "web/www_manager.hpp"
#include <fmt/ranges.h>

cFacebookManager &cFacebookManager::get() {
    if (!Instance)
        stage().survivors().add("facebook-invitations").add_component<cFacebookManager>();
    return *Instance;
}

void cFacebookManager::Login(Reaction ReturnFunc) {
    if (!Facebook::get().IsLoggedIn())
        get().start(get().LogIn(std::move(ReturnFunc)));
}

Routine cFacebookManager::LogIn(Reaction ReturnFunc) {
    if (co_await Facebook::get().LogIn())
        _strFacebookAssetID = Facebook::get().UserId();
    ReturnFunc();
}

void cFacebookManager::Share(const Facebook::Post &post) {
    if (cGlobalInfos::IsPlatformMobile())
        AppShare(post);
}

void cFacebookManager::AppShare(const Facebook::Post &post) { get().start(get().FeedShare(post)); }

Routine cFacebookManager::FeedShare(Facebook::Post post) {
    if (const std::string result = co_await Facebook::get().FeedShare(post); !result.empty())
        PANEL_ScrollMessage::ShowMessage({result});
    PANEL_Loading::StopLoading();
}

void cFacebookManager::GetFriendList() {
    if (!get().invitation.running())
        get().invitation = get().start(get().Invite());
}

Routine cFacebookManager::Invite() {
    Facebook &facebook = Facebook::get();
    if (!facebook.IsLoggedIn() && !co_await facebook.LogIn())
        co_return;
    const auto chosen = co_await facebook.AppRequest("Select Friends");
    if (chosen.empty())
        co_return;
    for (auto &id : co_await facebook.AppRequest("Invite", chosen))
        if (std::ranges::find(_strInviteIDArray, id) == _strInviteIDArray.end())
            _strInviteIDArray.push_back(id);
    if (_strInviteIDArray.empty())
        co_return;
    using g = cGlobalInfos;
    co_await cWWWManager::StartDownloadURL(WEBURL::REQ_FACEBOOK_FRIEND_REWARD,
                                           {{"responseid", facebook.UserId()},
                                            {"ids", fmt::format("{}", fmt::join(_strInviteIDArray, ","))},
                                            {"userid", g::_g_strLoginID},
                                            {"ccode", g::_g_strClientCode},
                                            {"gcode", g::_g_strGameCode}});
}
