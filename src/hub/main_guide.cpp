/*
 * Chooses which guide balloons the hub shows. A login guide waits in _MainGuide until
 * ShowWaitingGuide lets it out, while an ordinary visit shows at most the quest balloon, and at
 * once. Each set of balloons first hides the one before.
 */
#include "core/global_infos.hpp"
#include "core/text_tables.hpp"
#include "hub/girl.hpp"
#include "hub/main_interface.hpp"
#include "lobbyproto/messages_hub.hpp"

// What the hub tells the player: balloons beside the buttons, and what the mascot has to say.

static std::string text_with(LTEXTUIIDX text, std::string_view name, int64_t value) {
    return text_with(LTEXTUI::get(text), name, std::to_string(value));
}

void cMainInterface::SetMainGuide(const R_00_DATA_MAINGUIDEINFO01 &guide) {
    _MainGuide = guide;
    // With both flags off and nQUESTREWARDCNT 2, the quest balloon appears now with "2" in place
    // of @quest. With either flag at 1, nothing shows yet.
    if (guide.nISFIRSTLOGIN != 1 && guide.nISDAYFIRSTLOGIN != 1)
        SetEnterMain(guide.nQUESTREWARDCNT);
}

void cMainInterface::ShowWaitingGuide(bool bFirstLoginToo) {
    // A first login with bFirstLoginToo false stays stored for a later call; a first login of the
    // day passes with either value.
    if (!_MainGuide || (_MainGuide->nISFIRSTLOGIN == 1 && !bFirstLoginToo))
        return;
    OnMainGuide();
    SetTodayFirstLoginGirlBalloon();
}

void cMainInterface::EndBallonAni() {
    // A balloon added to a guide has to be added here too, or it stays up beside the next set. The
    // sale balloon is left out because SetShopState controls it.
    for (auto *balloon : {&photo, &saved, &safe, &friends, &options, &shop, &quest})
        (*balloon)->Hide();
}

void cMainInterface::OnMainGuide() {
    if (!_MainGuide)
        return;
    // If both flags are 1, the very first login wins.
    if (_MainGuide->nISFIRSTLOGIN == 1)
        SetFirstLogin();
    else if (_MainGuide->nISDAYFIRSTLOGIN == 1)
        SetTodayFirstLogin();
    // Emptied only after the balloons are filled, since both setters read it. The next
    // ShowWaitingGuide then stops at its first check.
    _MainGuide.reset();
}

void cMainInterface::SetFirstLogin() {
    using enum LTEXTUIIDX;
    EndBallonAni();
    photo->Say(LTEXTUI::get(M_MAINIMAGE));
    safe->Say(text_with(M_MAINSAFELEVEL, "@level", _MainGuide->nSAFEUSELEVEL));
    options->Say(LTEXTUI::get(M_MAINOPTION));
    shop->Say(LTEXTUI::get(M_MAINSHOP));
}

void cMainInterface::SetTodayFirstLogin() {
    using enum LTEXTUIIDX;
    const auto &now = *_MainGuide;
    EndBallonAni();
    photo->Say(LTEXTUI::get(now.nINPHOTOREVIEW > 0 ? M_MAINIMAGEING : M_MAINIMAGE));
    if (now.nBUYMYFEE > 0)
        saved->Say(LTEXTUI::get(M_MAINSAVEMONEY));
    // With nUNLOCKEDSAFE 1 the text names the money, with 0 the level.
    safe->Say(now.nUNLOCKEDSAFE > 0 ? text_with(M_MAINSAFEMONEY, "@money", now.nSAFEMONEY.value())
                                    : text_with(M_MAINSAFELEVEL, "@level", now.nSAFEUSELEVEL));
    friends->Say(LTEXTUI::get(M_MAINFRIENDS));
}

void cMainInterface::SetEnterMain(int nCount) {
    EndBallonAni();
    // A count of 0 shows no balloon, but the earlier ones are already hidden.
    if (nCount > 0)
        quest->Say(text_with(LTEXTUIIDX::M_MAINQEUST, "@quest", nCount));
}

// ---- the mascot

void cMainInterface::SetTodayFirstLoginGirlBalloon() {
    if (!_strNoticeMsg.empty())
        Girl::Instance->SetMessage(_strNoticeMsg);
}

// ---- offered, but nothing calls them

void cMainInterface::SetNoticeMsg(const std::string &strNoticeMsg) {
    _strNoticeMsg = strNoticeMsg;
    SetTodayFirstLoginGirlBalloon();
}
