/*
 * Fills a player's profile from a single server message and sends what its buttons ask for. The
 * message stays in shown, from which the later taps take the player's id, the likes and the photo,
 * so a new message turns them all to another player. Button states are laid on in order:
 * everything enabled, then the server's entries, then the limits for my own profile and for
 * watchers. BtnSet maps one running index onto the three acts and the things to throw behind them.
 */
#include "games/common/social/user_info_panel.hpp"
#include "core/codes.hpp"
#include "core/keyed_texts.hpp"
#include "games/common/social/emoticons.hpp"
#include "web/avt_downloader.hpp"

COMPONENT(UserInfoPanel);

namespace {

constexpr Color said_colour{1, 1, 1}, unsaid_colour{.58f, .58f, .58f};

const char *GetDiviceName(int nCONN) {
    // The index is the platform number from the message, so it is checked at both ends before the
    // array is read.
    constexpr const char *icons[] = {"", "icon-phone", "icon-screen", "", "icon-share", "icon-phone"}; // by platform
    return nCONN >= 0 && nCONN < std::ssize(icons) ? icons[nCONN] : "";
}

} // namespace

float level_share(const st_LEVEL &level) {
    const double from = double(level.stMIN_POINT.value()), span = double(level.stMAX_POINT.value()) - from;
    // With a minimum of 100, a maximum of 300 and 150 points the share is 50 / 200 = .25. Points
    // outside the range are clamped, and an empty or reversed range gives 0 instead of a division
    // by zero.
    return span > 0 ? float(std::clamp((double(level.stPOINT.value()) - from) / span, 0., 1.)) : 0;
}

void UserInfoPanel::started() {
    table()->on(this, &UserInfoPanel::_rec_UserInfo);
    table()->ui().add_side_popup({this, &UserInfoPanel::OnClose});
    for (int idx = 0; idx < std::ssize(btnEmoticon); idx++)
        react(*btnEmoticon[idx].object(), TouchEvent::tap, {this, &UserInfoPanel::EmoticonSend, idx});
    bIsNullClose = true;
    PopupPanel::started();
}

void UserInfoPanel::_rec_UserInfo(const Any<R_USERINFO> &message) {
    shown = message;
    const SocialRule &rule = table()->kind.social;
    const bool mine = shown.stUSER.szID == table()->seating.my_id;
    ShowFacts(mine);

    constexpr int acts = 3; // like, friend and block, before the things
    // Buttons that the message leaves out stay enabled, and nothing remains from the profile shown
    // before.
    for (int idx = 0; idx < acts + std::ssize(btnEmoticon); idx++)
        BtnSet(idx, BTN_STATE::BTN_ENABLE);
    // With a first button of 10, the server's 10 becomes index 0, like, and 13 becomes index 3,
    // the first thing. BtnSet drops numbers outside the row.
    for (const st_BUTTONSET &entry : shown.lBTN)
        BtnSet(entry.nINDEX - rule.first_profile_button, BTN_STATE(entry.nSTATE));
    // This comes after the server's entries so that it overrules them. The loop reaches just like,
    // friend and block; the things keep the state they were given.
    const bool only_looks = mine || !(rule.watchers_act || table()->seating.sits());
    objCover.set_active(only_looks);
    for (int idx = 0; only_looks && idx < acts; idx++)
        BtnSet(idx, BTN_STATE::BTN_DISABLE);

    // A big photo left open would still belong to the former player.
    OnCloseBigPhoto();
    table()->ui().SidePopupOff(this);
    Show(true);
}

void UserInfoPanel::ShowFacts(bool mine) {
    lbName.set_text(shown.stUSER.szID);
    lbLevel.set_text(text_for("LEVEL_NUMBER", shown.stLV.nLEVEL.v));
    sprLvGage.set_fill(level_share(shown.stLV));
    lbGold.set_text(table()->kind.profile_money(shown.stMONEY.value()));
    lbLikeCnt.set_text(std::to_string(shown.nLIKECNT));
    sprDivice.set_sprite(GetDiviceName(shown.stPHOTO.nCONN));
    cAvtDownloader::reqTexture(texPicture, {shown.stPHOTO.szPHOTO, shown.nSEX, mine});
    const char *unsaid = mine ? "Hãy cập nhật trạng thái nào." : "Người chơi chưa cập nhật trạng thái.";
    lbStateMsg.set_text(shown.szSTATUSMSG.empty() ? unsaid : shown.szSTATUSMSG);
    lbStateMsg.set_color(shown.szSTATUSMSG.empty() ? unsaid_colour : said_colour);
}

void UserInfoPanel::BtnSet(int idx, BTN_STATE state) {
    const Button *acts[] = {&sprLikeBtn, &sprFriendBtn, &sprBlockBtn};
    // Signed, so that the acts come out negative: index 1 gives -2, index 3 gives thing 0, whose
    // sprite has the number 1.
    const ptrdiff_t thing = idx - std::ssize(acts);
    if (idx < 0 || thing >= std::ssize(btnEmoticon))
        return;
    const Button &button = thing < 0 ? *acts[idx] : btnEmoticon[size_t(thing)];
    UIManager::UIBtnEnable(button, state);
    // The icon depends on enabled(), so the state has to be set first.
    if (thing >= 0)
        button.set_icon(thrown_sprite(int(thing) + 1) + (button.enabled() ? "" : "-off"));
}

void UserInfoPanel::OnClose() {
    OnCloseBigPhoto();
    PopupPanel::OnClose();
}

void UserInfoPanel::LikeBtn() {
    table()->send(Any<S_REQ_SENDLIKE>{.szREQID = shown.stUSER.szID});
    // The sum is shown but not stored in shown. Widening before the addition keeps the largest
    // count from overflowing.
    lbLikeCnt.set_text(std::to_string(int64_t(shown.nLIKECNT) + 1));
    sprLikeBtn.set_enabled(false);
}

void UserInfoPanel::AddFriendBtn() {
    table()->send(Any<S_REQ_ADDFRIEND>{.szREQID = shown.stUSER.szID});
    sprFriendBtn.set_enabled(false);
    // Friend and block exclude each other here: using one disables it and frees the other, so the
    // player can change over without a new profile message.
    UIManager::UIBtnEnable(sprBlockBtn, BTN_STATE::BTN_ENABLE);
}

void UserInfoPanel::BlockBtn() {
    table()->send(Any<S_REQ_USERBLOCK>{.szREQID = shown.stUSER.szID});
    sprBlockBtn.set_enabled(false);
    UIManager::UIBtnEnable(sprFriendBtn, BTN_STATE::BTN_ENABLE);
}

void UserInfoPanel::EmoticonSend(int idx) {
    // Buttons count from 0 and things from 1, so the fifth button, idx 4, sends 5.
    table()->send(Any<S_EMO_TOSEND>{.szTOID = shown.stUSER.szID, .nEMOINDEX = idx + 1});
    OnClose();
}

// The circle that turns behind the picture shows until that has come.
void UserInfoPanel::OnBigPhoto() {
    const bool has_one = shown.stPHOTO.nBIG_PHOTO != 0;
    m_objBigPHoto.set_active(true);
    m_sprNonBigPhoto.set_active(!has_one);
    cAvtDownloader::reqTexture(m_texBigPhoto, {.m_strPhotoName = shown.stPHOTO.szPHOTO,
                                               .m_nManWoman = shown.nSEX,
                                               .m_bIsMine = has_one,
                                               .m_bSmallSize = has_one});
}

// Besides the tap on the photo itself, a new profile and the closing of the panel come through
// here, so the panel reopens without it.
void UserInfoPanel::OnCloseBigPhoto() {
    cAvtDownloader::SetBreakUITexture(m_texBigPhoto);
    m_texBigPhoto.set_texture(nullptr);
    m_objBigPHoto.set_active(false);
}
