/*
 * Shows a player's profile and sends what is done there to the lobby server. Show takes the whole
 * record into _info, and later messages change parts of it or turn the page; IsMine() decides
 * between the own side and the other player's. The records page opens at once, while the second
 * tab first asks the server, and the answer decides what opens. Befriending, writing, begging and
 * giving pass through IfNotBlocked, which asks first if the player is blocked.
 */
#include "account/people/profile.hpp"
#include "account/people/forms.hpp"
#include "account/people/player_row.hpp"
#include "chat/slang_filter.hpp"
#include "core/config.hpp"
#include "core/global_infos.hpp"
#include "engine/basics/utf.hpp"
#include "engine/draw/escape.hpp"
#include "hub/menu_button.hpp"
#include "hub/own_box.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "ui/dialogs/message_box.hpp"
#include "ui/loading.hpp"
#include "ui/money/money_count.hpp"
#include "web/java_call_test.hpp"
#include "web/www_manager.hpp"

COMPONENT(PANEL_UserInfo);

using g = cGlobalInfos;
using enum LTEXTUIIDX;

static constexpr size_t longest_status = 120;
static constexpr double double_tap = .3; // seconds for which the circle keeps a second tap off
static constexpr float records_high = 398, own_records_high = 480; // the own profile has no buttons below them
// Indexed by area, then by sex: voices[1][0] is the southern man's.
static constexpr const char *voices[2][2] = {{"Miền Bắc/Nam", "Miền Bắc/Nữ"}, {"Miền Nam/Nam", "Miền Nam/Nữ"}};

// ---- what it shows

void PANEL_UserInfo::Show(const R_00_SHOW_USERINFO_FRAME01 &info) {
    _info = info;
    wants_new_photo = false;
    SetInfo();
    const std::string status_line = CSlangFilter::Instance.filterSlang(info.szSTATUSMSG);
    m_objMyUI.set_active(IsMine());
    m_objOtherUserUI.set_active(!IsMine());
    if (IsMine())
        SetMyUI(status_line);
    else
        SetOtherUserUI(status_line);
    records->object()->size.y = IsMine() ? own_records_high : records_high;
    records->Fill(records->dictItemList); // they may have come first
    OnTabGame(0);
    OnCloseBigPhoto();
    PopupPanel::Show(true);
    PANEL_Loading::StopLoading();
    m_inputStateMessage.set_focus(false); // most visits are not for typing
}

void PANEL_UserInfo::SetInfo() {
    m_lbNick.set_text(_info.szNICK);
    m_sprSexMark.set_sprite(sex_mark(_info.nSEX));
    m_lbGold.set_text(short_money(_info.nGAMEMONEY.value()));
    m_lbLikeCount.set_text(std::to_string(_info.nLIKECOUNT));
    m_lbLevel.set_text(std::to_string(_info.stUSERLEVEL.nCURLEVEL));
    m_sprLevelGauge.set_fill(float(_info.stUSERLEVEL.nCURLEVELPER) / 100);
    pick_photo_back(m_sprPhotoBack);
    cAvtDownloader::reqTexture(m_texPhoto, Photo());
}

void PANEL_UserInfo::SetMyUI(const std::string &status_line) {
    // A stored line of 150 lifts the limit to 150, a shorter one leaves it at 120.
    m_inputStateMessage.set_limit(int(std::max(longest_status, text_length(status_line)))); // nothing is cut unasked
    m_inputStateMessage.set_text(status_line);
    _nSex = _info.nSEX;
    SetVoice();
    const bool follows_facebook = g::_g_pacMainMyInfo && g::_g_pacMainMyInfo->nACCOUNTTYPE == __ACCOUNTTYPE::FACEBOOK;
    tabs[SECOND].set_text(LTEXTUI::get(T_USERINFO_PHOTO));
    tabs[SECOND].set_active(!follows_facebook);
    // SetOtherUserUI sets the state of this same tab for another player, so the own side has to
    // switch it on again.
    tabs[SECOND].set_enabled(true);
}

void PANEL_UserInfo::SetOtherUserUI(const std::string &status_line) {
    status.set_text(status_line.empty() ? LTEXTUI::get(M_NO_STATUS_MESSAGE) : status_line);
    status.set_alpha(status_line.empty() ? .5f : 1);
    m_btnBlock.set_enabled(!IsBlocked());
    m_btnFriend.set_enabled(IsBlocked() || _info.nISFRIEND != 1);
    m_btnLike.set_active(_info.nISLIKED != 1);
    tabs[SECOND].set_text(LTEXTUI::get(T_USERINFO_GOLDSEND));
    set_state(tabs[SECOND], _info.nBTN_GIFT);
    set_state(m_btnPester, _info.nBTN_GIFT);
}

void PANEL_UserInfo::SetGameInfos2(const R_00_REF_USERINFO_GAME02 &info) {
    auto all = info.lRECORDSETLIST;
    // The current game's records move to the front, and both groups keep their order: with game
    // 03, the codes 01, 03, 02 become 03, 01, 02.
    std::ranges::stable_partition(all, [](const auto &record) { return record.szGAMECODE == g::_g_strGameCode; });
    records->Fill(std::move(all));
}

// Sets the tab and all three panels from one value, so that exactly one panel shows.
void PANEL_UserInfo::SetPage(INFO_TYPE page) {
    _eInfoType = page;
    tabs.select(ShowsRecords() ? RECORDS : SECOND);
    records->object()->set_active(ShowsRecords());
    m_objPhoto->object()->set_active(page == MYINFO_PHOTO);
    m_objPresent->object()->set_active(page == OTHERINFO_PRESENT);
}

// The page runs from 0 to 2. On another player's side, whose basic pages start at 5, page 1 gives
// 6, OTHERINFO_BASIC_2; a 3 would already be the photo or the present.
void PANEL_UserInfo::OnTabGame(int page) { SetPage(INFO_TYPE((IsMine() ? MYINFO_BASIC_1 : OTHERINFO_BASIC_1) + page)); }

void PANEL_UserInfo::OnGoMain() {
    if (!ShowsRecords())
        OnTabGame(0);
}

void PANEL_UserInfo::OnTab(int place) {
    if (place == RECORDS)
        OnGoMain();
    else if (IsMine())
        OnGoPhoto();
    else
        OnPresent();
}

void PANEL_UserInfo::OnClose() {
    if (m_objBigPHoto->active()) // the back key closes that first
        return OnCloseBigPhoto();
    const std::string &status_line = m_inputStateMessage.text();
    // Of the voice only the sex is compared and sent; the area went into Config with the tap that
    // changed it.
    if (IsOpen() && IsMine() && (status_line != _info.szSTATUSMSG || _nSex != _info.nSEX))
        cSocketProcess::req_SetStatusMessage(status_line, _nSex);
    // Show keeps what the list holds, as records may come before it. Without this the next profile
    // would start with this player's.
    records->Fill({});
    AccountPanel::OnClose();
}

// A server need not say when it has done with a profile's request.
void PANEL_UserInfo::update() { PANEL_Loading::AutoHide(double_tap); }

// ---- the own voice

void PANEL_UserInfo::SetVoice() { m_objArea.set_text(voices[Config::getInt(CONFIGIDX::SOUND_AREA) != 0][_nSex != 0]); }

// Each tap goes one step through the four voices, as area and sex: 0 0, 0 1, 1 0, 1 1, and round
// again. The area flips only when the sex is about to fall back to 0, so it has to be handled
// before _nSex changes.
void PANEL_UserInfo::OnSoundArea() {
    if (_nSex != 0)
        Config::setInt(CONFIGIDX::SOUND_AREA, Config::getInt(CONFIGIDX::SOUND_AREA) == 0);
    _nSex = _nSex == 0;
    SetVoice();
}

// ---- photos

void PANEL_UserInfo::OnBigPhoto() {
    cPhotoReq what = Photo();
    what.m_bSmallSize = _info.stPHOTO.nBIG_PHOTO != 0;
    m_objBigPHoto.set_active(true);
    m_sprNonBigPhoto.set_active(!what.m_bSmallSize);
    cAvtDownloader::reqTexture(m_texBigPhoto, what);
    // A texture that is already there needs no waiting. OnCloseBigPhoto clears it, so that an
    // earlier photo does not pass for this one.
    if (!m_texBigPhoto.texture())
        PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
}

void PANEL_UserInfo::OnCloseBigPhoto() {
    m_objBigPHoto.set_active(false);
    m_texBigPhoto.set_texture(nullptr);
}

void PANEL_UserInfo::OnGoPhoto() {
    // Marks the coming answer as asked for; without the mark SetPhotoInfo opens no upload page
    // outside a phone.
    wants_new_photo = true;
    cSocketProcess::req_UserPhotoInfo();
}

void PANEL_UserInfo::SetPhotoInfo(__PHOTOSTAT state, const std::string &strPhoto) {
    if (!IsMine())
        return;
    // The old state is static and so outlasts a visit. Only the step from INREVIEW to WAITUPLOAD
    // puts the new picture into the frame; REJECTED leaves the old one there.
    const __PHOTOSTAT before = std::exchange(_eOldPhotoState, state);
    if (before == __PHOTOSTAT::INREVIEW && state == __PHOTOSTAT::WAITUPLOAD) {
        OwnBox::RenewPhoto(strPhoto); // the review is over
        _info.stPHOTO.szPHOTO = strPhoto;
        cAvtDownloader::reqTexture(m_texPhoto, Photo());
    }
    if (g::IsPlatformMobile()) {
        SetPage(MYINFO_PHOTO);
        m_objPhoto->SetState(state, strPhoto);
        return;
    }
    if (!wants_new_photo) // news of a review opens no browser
        return;
    wants_new_photo = false;
    const std::string page = cWWWManager::Get_Url(WEBURL::REQ_PHOTO_UPLOAD_PC);
    JavaCallTest::JavaOpenWebIntent(with_query(page, {{"sid", is_private(page) ? g::_g_strLoginPassword : ""}}));
    // The upload goes on in the browser, so a review is taken as begun: if WAITUPLOAD is the next
    // news, it counts as the end of one and renews the photo.
    _eOldPhotoState = __PHOTOSTAT::INREVIEW;
}

// ---- what one does with another player

void PANEL_UserInfo::SetLike(const R_00_SUCC_USERLIKE01 &info) {
    // The answer may come when another profile is already open, so it counts only for the nick on
    // show.
    if (info.szNICK != _info.szNICK)
        return;
    m_lbLikeCount.set_text(std::to_string(info.nLIKECOUNT));
    m_btnLike.set_active(false);
}

// The buttons change at once, but IsBlocked() turns true only when the answer reaches SetBlock.
void PANEL_UserInfo::OnBlock() {
    cSocketProcess::req_UserBlock(_info.szNICK);
    m_btnFriend.set_enabled(true);
    m_btnBlock.set_enabled(false);
}

void PANEL_UserInfo::SetBlock(const std::string &strNick) {
    if (strNick != _info.szNICK)
        return;
    _info.nISBLOCKEDUSER = 1;
    m_btnBlock.set_enabled(false);
}

void PANEL_UserInfo::IfNotBlocked(std::string question, Deed deed) {
    if (IsBlocked())
        start(AskToUnblock(std::move(question), deed));
    else
        (this->*deed)();
}

Routine PANEL_UserInfo::AskToUnblock(std::string question, Deed deed) {
    // A copy, since Show can put another player into _info while the question is open. A yes then
    // does nothing.
    const std::string nick = _info.szNICK;
    const QA_ACK answer = co_await PANEL_MessageBox::Ask(MESSAGE_WINDOW_TYPE::YES_NO, "", question);
    if (answer != QA_ACK::YES || nick != _info.szNICK)
        co_return;
    (this->*deed)();
    // Cleared only after the deed, which still reads the block: with the flag already at 0,
    // UnblockIfBlocked would send nothing and AddFriend would report no block.
    _info.nISBLOCKEDUSER = 0;
    m_btnBlock.set_enabled(true);
}

void PANEL_UserInfo::UnblockIfBlocked() {
    if (IsBlocked())
        cSocketProcess::req_UnBlock(_info.szNICK);
}

std::string PANEL_UserInfo::WithNick(LTEXTUIIDX text) const {
    return text_with(LTEXTUI::get(text), "@nickname", escaped(_info.szNICK));
}

void PANEL_UserInfo::OnAddFriend() { IfNotBlocked(WithNick(M_BLOCKFRIEND), &PANEL_UserInfo::AddFriend); }

void PANEL_UserInfo::AddFriend() {
    cSocketProcess::req_AddFriend(_info.szNICK, IsBlocked());
    m_btnFriend.set_enabled(false);
    m_btnBlock.set_enabled(true);
}

void PANEL_UserInfo::OnMessage() { IfNotBlocked(WithNick(M_BLOCKSENDMESSAGE), &PANEL_UserInfo::WriteMessage); }

void PANEL_UserInfo::WriteMessage() {
    UnblockIfBlocked();
    tell(&PANEL_SendMessage::Show, _info.szNICK, IsBlocked());
}

void PANEL_UserInfo::OnPester() {
    IfNotBlocked("Nếu bạn muốn gửi yêu cầu tặng gold hãy bỏ chặn. Bạn muốn bỏ chặn để gửi yêu cầu chứ?",
                 &PANEL_UserInfo::Pester);
}

void PANEL_UserInfo::Pester() {
    UnblockIfBlocked();
    cSocketProcess::req_SendBeggin(_info.szNICK, false);
}

void PANEL_UserInfo::OnPresent() {
    IfNotBlocked("Bạn muốn bỏ chặn người chơi để tiếp tục tặng gold", &PANEL_UserInfo::AskForPresentForm);
}

void PANEL_UserInfo::AskForPresentForm() {
    cSocketProcess::req_PresentInfo();
    UnblockIfBlocked();
}

void PANEL_UserInfo::SetPresentInfo(const R_00_REF_SENDGIFTFORM01 &form) {
    // The form may arrive after the own profile has taken the other player's place.
    if (IsMine())
        return;
    SetPage(OTHERINFO_PRESENT);
    m_objPresent->SetPresentInfo(_info.szNICK, form);
}
