/*
 * Flips the language asked for between 0 and 1 on a tap; ChangeLang resets the texts.
 */
#include "lobbyproto/language_switch.hpp"
#include "core/text_tables.hpp"
#include "lobbyproto/requests.hpp"

COMPONENT(cTest);

void cTest::ChangeLang(int nChangeLang) { LTEXTUI::Reset(nChangeLang); }

void cTest::OnLang() {
    nLang = 1 - nLang;
    LobbyRequests::req_ChangeLanguage(__LANGCODE(nLang));
}
