#include "login/facebook_share.hpp"
#include "core/text_tables.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/loading.hpp"

COMPONENT(PANEL_FacebookShare);

void PANEL_FacebookShare::Show(const R_00_DATA_JOKBOSHAREINFO01 &info) {
    eType = SHARE_TYPE::JOKBO;
    nJokboIdx = info.nMESSAGEIDX;
    post = {.name = info.szLINKNAME, .description = info.szCAPTION, .picture = info.szIMGURL, .link = info.szLINKURL};
    PopupPanel::Show(true);
}

void PANEL_FacebookShare::Show(const R_00_DATA_SHAREAPPINFO01 &info) {
    eType = SHARE_TYPE::APP;
    strAppCode = info.szSHARECODE;
    post = {.name = info.szLINKNAME, .description = info.szCAPTION, .picture = info.szIMGURL, .link = info.szLINKURL};
    PopupPanel::Show(true);
}

void PANEL_FacebookShare::OnOk() {
    if (!sharing.running())
        sharing = start(Share());
}

Routine PANEL_FacebookShare::Share() {
    Facebook &facebook = Facebook::get();
    if (!facebook.IsLoggedIn() && !co_await facebook.LogIn())
        co_return;
    using enum LTEXTUIIDX;
    PANEL_Loading::EnableShow(LOADING_TYPE::MESSAGE_CIRCLE, true, LTEXTUI::get(M_FACEBOOK_SHARE_LOADING_MESSAGE));
    const bool shared = co_await facebook.PostToFeed(post);
    if (shared && eType == SHARE_TYPE::JOKBO)
        cSocketProcess::_req_FacebookShareReward_Jokbo(facebook.UserId(), nJokboIdx);
    else if (shared)
        cSocketProcess::_req_FacebookShareReward_App(facebook.UserId(), strAppCode);
    PANEL_Loading::EnableShow(LOADING_TYPE::MESSAGE_CIRCLE, true,
                              LTEXTUI::get(shared ? M_FACEBOOK_SHARE_SUCCESS : M_FACEBOOK_SHARE_FAILED));
    PANEL_Loading::AutoHide(3);
    OnClose();
}

template <class Message> static void _rec_ShareInfo(const Message &message) {
    PANEL_Loading::StopLoading();
    if (auto *panel = PANEL_FacebookShare::Instance.get())
        panel->Show(message);
}

static const LobbyHandlers share{_rec_ShareInfo<R_00_DATA_JOKBOSHAREINFO01>, _rec_ShareInfo<R_00_DATA_SHAREAPPINFO01>};
