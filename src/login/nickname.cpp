/*
 * Lets a new player pick a nickname and one of four voices, from the server's request to its
 * consent. The request opens the panel, OK sends the choice, and the success message closes it and
 * starts the photo upload. Both handlers are registered with the lobby by the table at the end.
 */
#include "login/nickname.hpp"
#include "core/config.hpp"
#include "core/text_tables.hpp"
#include "engine/basics/random.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/socket_process.hpp"
#include "login/facebook_photo.hpp"
#include "ui/hooks.hpp"
#include "ui/loading.hpp"

COMPONENT(PANEL_SetNickName);

void PANEL_SetNickName::Show(const std::string &strGuide) {
    using enum LTEXTUIIDX;
    m_lbGuide.set_text(strGuide);
    for (int voice = 0; voice < 4; voice++)
        Label(voices[voice]->find("label"))
            .set_text(LTEXTUI::get(voice / 2 ? T_SOUTH : T_NORTH) + "/" + LTEXTUI::get(voice % 2 ? T_WOMAN : T_MAN));
    SetSound(random_below(4));
    m_btnClose.set_active(false);
    PopupPanel::Show(true);
}

// The index is region times two plus sex, the order of the toggles: 3 gives nSound 1 and
// _nSelectSex 1, a southern woman.
void PANEL_SetNickName::SetSound(int voice) {
    for (int i = 0; i < 4; i++)
        voices[i].set_value(i == voice, false);
    nSound = voice / 2;
    _nSelectSex = voice % 2;
}

void PANEL_SetNickName::OnOK() {
    Config::setInt(CONFIGIDX::SOUND_AREA, nSound);
    cSocketProcess::_req_SetNickname(_nSelectSex, m_inputNick.text());
}

static void _rec_ShowSetNickname(const R_00_SHOW_NICKNAMESET01 &message) {
    tell(&PANEL_SetNickName::Show, message.szGUIDEMSG);
}

static void _rec_SuccessSetNickname(const R_00_SUCC_SETNICKNAME01 &) {
    PANEL_Loading::StopLoading();
    if (auto *panel = PANEL_SetNickName::Instance.get())
        panel->OnClose();
    cFacebookPhotoUpload::StartProcess();
}

static const LobbyHandlers nickname{_rec_ShowSetNickname, _rec_SuccessSetNickname};
