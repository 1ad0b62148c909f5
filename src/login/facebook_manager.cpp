#include "login/facebook_manager.hpp"
#include "core/global_infos.hpp"
#include "engine/scene/stage.hpp"
#include "login/facebook.hpp"
#include "web/www_manager.hpp"
#include <fmt/ranges.h>

void cFacebookManager::GetFriendList() {
    if (!Instance)
        stage().survivors().add("facebook-invitations").add_component<cFacebookManager>();
    if (!Instance->invitation.running())
        Instance->invitation = Instance->start(Instance->Invite());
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
