/*
 * Shows the server's list of other applications and opens the one tapped. The hub's button sends
 * the request, and the answer arrives in Show, which hands the entries to the list; SubstituteItem
 * then fills each row.
 */
#include "hub/other_apps.hpp"
#include "core/global_infos.hpp"
#include "lobbyproto/socket_process.hpp"
#include "web/avt_downloader.hpp"
#include "web/java_call_test.hpp"

COMPONENT(PANEL_OtherGames);
COMPONENT(OtherGamesList);
COMPONENT(OtherGameActivateChecker);

void PANEL_OtherGames::Show(const List<st00_OTHERGAMES01> &list) {
    PopupPanel::Show(true);
    m_gridList->SetListUpdate({list.begin(), list.end()});
}

void ItemOtherGame::SetItem(const st00_OTHERGAMES01 &info) {
    // The row keeps its own copy, because a later tap needs the codes and the store address.
    _info = info;
    name.set_text(info.szGAMENAME);
    m_lbGameExplanation.set_text(info.szINTRODUCTION);
    m_btnItem.set_enabled(info.szSERVICE != "C");
    cAvtDownloader::reqTexture(m_texIcon,
                               {.m_strPhotoName = info.szICONIMGURL, .m_nManWoman = 9, .m_bDirectUrl = true});
}

void ItemOtherGame::OnItemClick() {
    // A row whose code equals the current one does nothing.
    if (_info.szGAMECODE != cGlobalInfos::_g_strGameCode)
        JavaCallTest::OpenOtherAppFromGameCode(_info.szGAMECODE, _info.szEXECODE, _info.szMARKETURL);
}

void OtherGameActivateChecker::created() { object()->set_active(cGlobalInfos::IsPlatformMobile()); }
void OtherGameActivateChecker::OnOtherButtonClick() { cSocketProcess::_req_OtherGames(); }
