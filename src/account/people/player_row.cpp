/*
 * Turns codes from the records into sprite names, and builds the photo request for a sender
 * without a photo.
 */
#include "account/people/player_row.hpp"
#include "web/www_manager.hpp"

// Any value but 0 gives the woman's mark, so a caller has to sort out system_sex first, as
// PlayerRow does.
const char *sex_mark(int nSEX) { return nSEX == 0 ? "ICON_GENDER_MAN" : "ICON_GENDER_WOMAN"; }

const char *game_emblem(const std::string &szGAMECODE) {
    static const std::map<std::string, const char *> emblems = {
        {"01", "emblem-tienlen"}, {"02", "emblem-solo"}, {"03", "emblem-holdem"}, {"04", "emblem-xito"},
        {"05", "emblem-maubinh"}, {"06", "emblem-phom"}, {"07", "emblem-domino"}};
    const auto found = emblems.find(szGAMECODE);
    return found == emblems.end() ? "" : found->second;
}

cPhotoReq portal_photo() {
    return {.m_strPhotoName = cWWWManager::Get_Url(WEBURL::URL_AUTH_PHOTO) + "roomphoto/P/Lumaven.png",
            .m_nManWoman = system_sex,
            .m_bDirectUrl = true};
}
