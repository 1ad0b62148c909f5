/*
 * Hands the lobby's messages to the profile. Three handlers take a step of their own, such as
 * closing the search or renewing the own box; the other four pass the message straight to one
 * method of the panel. The static LobbyHandlers object at the end gathers all seven.
 */
#include "account/people/forms.hpp"
#include "account/people/friends.hpp"
#include "account/people/profile.hpp"
#include "hub/own_box.hpp"
#include "login/facebook_photo.hpp"

// The lobby server's messages that feed the profile.

static void _rec_ShowUserInfo(const R_00_SHOW_USERINFO_FRAME01 &message) {
    if (auto *search = if_open<PANEL_FindFriend>())
        search->OnClose();
    tell(&PANEL_UserInfo::Show, message);
}

static void _rec_UserPhotoInfo(const R_00_REF_PHOTOSTATE01 &message) {
    // The exchange reads the flag and clears it at once, so one setting of it renews the own box
    // one time, whether or not a profile is open.
    if (std::exchange(cFacebookPhotoUpload::bRefreshInterfacePhoto, false))
        OwnBox::RenewPhoto(message.szPHOTO);
    if (auto *profile = if_open<PANEL_UserInfo>())
        profile->SetPhotoInfo(__PHOTOSTAT(message.nCURRENTSTATE), message.szPHOTO);
}

static void _rec_SuccessBlock(const R_00_SUCC_USERBLOCK01 &message) {
    tell(&PANEL_UserInfo::SetBlock, message.szNICK);
    // A blocked player also leaves the friends list, through a deletion message made here from the
    // nick.
    tell(&PANEL_Friend::DeleteFriend, R_00_REF_DELFRIEND01{message.szNICK});
}

static constexpr auto _rec_SuccessLike = pass_to<&PANEL_UserInfo::SetLike>;
static constexpr auto _rec_UserGameInfo2 = pass_to<&PANEL_UserInfo::SetGameInfos2>;
static constexpr auto _rec_PresentInfo = pass_to<&PANEL_UserInfo::SetPresentInfo>;
static constexpr auto _rec_SuccessSendPresent = pass_to<&PANEL_UserInfo::UpdatePresentInfo>;

static const LobbyHandlers profile{_rec_ShowUserInfo,  _rec_UserPhotoInfo, _rec_SuccessBlock,      _rec_SuccessLike,
                                   _rec_UserGameInfo2, _rec_PresentInfo,   _rec_SuccessSendPresent};
