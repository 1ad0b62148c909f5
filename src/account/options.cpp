/*
 * Fills the options panel from the lobby server's messages and keeps its switches in step with the
 * stored settings. Both messages end in SetInfo, which copies the server's two switches into
 * Config when they differ from what it sent last. A tap writes Config, or goes to cScreenMgr for
 * the two screen switches, and SetWindowState then redraws the whole set. So the settings are the
 * shared state, and a switch is a view of them.
 */
#include "engine/device/options.hpp"
#include "account/choices.hpp"
#include "account/panel.hpp"
#include "core/config.hpp"
#include "core/global_infos.hpp"
#include "core/screen_mgr.hpp"
#include "engine/scene/stage.hpp"
#include "engine/widgets/grid.hpp"
#include "hub/main_interface.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_option.hpp"
#include "login/passwords.hpp"
#include "ui/dialogs/log_out.hpp"
#include "ui/loading.hpp"
#include "web/java_call_test.hpp"
#include "web/session_page.hpp"
#include "web/www_manager.hpp"

using g = cGlobalInfos;

namespace {

// The options. A switch of the device acts at once; the two of the server are reported when the panel closes.
class PANEL_Option final : public AccountPanel {
  public:
    static inline Weak<PANEL_Option> Instance;

    void Show(const R_00_SHOW_OPTION01 &);
    void RefreshInfo(const R_00_REF_OPTION01 &);
    void OnClose() override;

  private:
    std::optional<std::array<bool, 2>> told; // the server's two switches

    Widget window{this, "frame"};
    Tabs m_arrTabbtn{this, "frame/tabs", &PANEL_Option::OnTab};
    Each<Widget> m_arrTabObj{this, "frame/pages"};

    Grid notice_rows{this, "frame/pages/notice/rows"};
    Switch m_arrToggleMessage{this, "frame/pages/notice/rows/messages/pair", &PANEL_Option::OnToggleMessage};
    Switch m_arrTogglePush{this, "frame/pages/notice/rows/push/pair", &PANEL_Option::OnTogglePush};
    Button m_btnNotice{this, "frame/pages/notice/rows/news", &PANEL_Option::OnNotice};
    Button m_btnOtherGames{this, "frame/pages/notice/rows/others", &PANEL_Option::OnOtherGames};
    Widget m_objNewNotice{this, "frame/pages/notice/rows/news/new"};
    Widget m_objNewOtherGame{this, "frame/pages/notice/rows/others/new"};

    Grid game_rows{this, "frame/pages/game/rows"};
    Switch m_arrToggleSound{this, "frame/pages/game/rows/music/pair", &PANEL_Option::OnToggleSound};
    Switch m_arrTogglePhoto{this, "frame/pages/game/rows/photos/pair", &PANEL_Option::OnTogglePhoto};
    Switch m_arrToggleFixed{this, "frame/pages/game/rows/fixed/pair", &PANEL_Option::OnToggleFixed};
    Switch m_arrToggleFullScreen{this, "frame/pages/game/rows/full/pair", &PANEL_Option::OnToggleFullScreen};
    Switch m_arrToggleTelex{this, "frame/pages/game/rows/telex/pair", &PANEL_Option::OnToggleTelex};
    Button m_btnPassword{this, "frame/pages/game/password", &PANEL_Option::OnPassword};
    Button m_btnLogout{this, "frame/pages/game/log-out", &PANEL_Option::OnLogout};

    Label m_lbVersion{this, "frame/pages/info/version"};
    Widget m_objNewVersion{this, "frame/pages/info/new"};
    Widget m_objCustomer{this, "frame/pages/info/customer"};
    Widget customer_heading{this, "frame/pages/info/customer/heading"};
    Button home{this, "frame/pages/info/customer/home", &PANEL_Option::OnCustomPage};
    // OnCustomMail opens the social page; the button for mail is tied to OnCustomMail2.
    Button social{this, "frame/pages/info/customer/social", &PANEL_Option::OnCustomMail};
    Button mail{this, "frame/pages/info/customer/mail", &PANEL_Option::OnCustomMail2};
    Button privacy{this, "frame/pages/info/privacy", &PANEL_Option::OnPrivacy};
    Button m_btnQandA{this, "frame/pages/info/questions", &PANEL_Option::OnQandA};

    template <class Message> void SetInfo(const Message &);
    void SetWindowUI();
    void SetSize(bool low);
    void SetWindowState();
    void Store(CONFIGIDX, int value);
    Routine RegisterPush(bool on);

    void OnTab(int place);
    void OnToggleMessage(int side) { Store(CONFIGIDX::OPTION_MESSAGE, side == Switch::ON); }
    void OnTogglePhoto(int side) { Store(CONFIGIDX::OPTION_3GPHOTODOWN_CONFIRM, side == Switch::ON); }
    // Stored the other way round: ON gives 0 and OFF gives 1, and SetWindowState reads 0 as on.
    void OnToggleTelex(int side) { Store(CONFIGIDX::OPTION_KEYBOARDCHANGE, side == Switch::OFF); }
    void OnTogglePush(int side);
    void OnToggleSound(int side);
    void OnToggleFixed(int side);
    void OnToggleFullScreen(int side);

    void OnNotice() { cSocketProcess::_req_Notice(); }
    void OnOtherGames() { cSocketProcess::_req_OtherGames(); }
    void OnPassword() { tell(&PANEL_ChangePassword::Show, PASSWORD::ACCOUNT); }
    void OnLogout() { offer_log_out(LTEXTUIIDX::M_WANT_LOGOUT); }
    void OnCustomPage() { JavaCallTest::JavaOpenWebIntent(setting("home_page")); }
    void OnCustomMail() { JavaCallTest::JavaOpenWebIntent(setting("social_page")); }
    void OnCustomMail2() { JavaCallTest::JavaEMAIL(setting("support_email")); }
    void OnPrivacy();
    void OnQandA();
};

// ---- what it shows

void PANEL_Option::Show(const R_00_SHOW_OPTION01 &info) {
    PopupPanel::Show(true);
    SetWindowUI();
    // Must come before SetInfo: with the old pair still in place, equal values would be taken for
    // a repeat, and what the player changed in an earlier opening would stay.
    told.reset();
    SetInfo(info);
}

void PANEL_Option::RefreshInfo(const R_00_REF_OPTION01 &info) {
    // A refresh for a closed panel is dropped; the next Show brings values of its own.
    if (IsOpen())
        SetInfo(info);
}

template <class Message> void PANEL_Option::SetInfo(const Message &info) {
    m_objNewNotice.set_active(info.nNEWNOTICE > 0);
    m_objNewOtherGame.set_active(info.nNEWOTHERGAMES > 0);
    m_objNewVersion.set_active(info.nNEWVERSION > 0);
    const std::array now{info.nRECEIVEMESSAGE == 1, info.nRECEIVEPUSH == 1};
    // exchange stores the new pair and hands back the old one; an empty told equals no pair. Say
    // the server sent {true, false} and the player then turned messages off: a refresh with {true,
    // false} returns here and the switch stays off, while {true, true} goes on and sets both,
    // messages included.
    if (std::exchange(told, now) == now) // again: what the player has switched since stands
        return;
    Store(CONFIGIDX::OPTION_MESSAGE, now[0]); // closing reports what the switches show
    Store(CONFIGIDX::OPTION_PUSH, now[1]);
}

bool screen_can_be_fixed() {
    const Window *window = stage().window;
    // Either side is enough: 1280x800 passes by its height, 1280x720 does not. Without a window
    // the answer is no.
    return window && !cScreenMgr::IsPad() && (window->width() > 1280 || window->height() > 720);
}

void PANEL_Option::SetWindowUI() {
    const bool mobile = g::IsPlatformMobile();
    m_arrTogglePush.set_row_active(mobile);
    m_arrTogglePhoto.set_row_active(mobile);
    m_arrToggleFixed.set_row_active(mobile && screen_can_be_fixed());
    m_arrToggleFullScreen.set_row_active(!mobile);
    m_arrToggleTelex.set_row_active(!mobile);
    // Of the game page's switches, three are shown when not on mobile (music, full screen, telex)
    // and on a device that can fix its screen (music, photos, fixed); otherwise two, hence the
    // lower panel.
    SetSize(mobile && !screen_can_be_fixed());

    mail.set_active(mobile);
    m_btnQandA.set_active(!g::IsPlatformIOS());
    m_objCustomer.set_active(!g::IsPlatformIOS());
    // Hidden for a Facebook account; while the player's data is not there, the button shows.
    m_btnPassword.set_active(!g::_g_pacMainMyInfo || g::_g_pacMainMyInfo->nACCOUNTTYPE != __ACCOUNTTYPE::FACEBOOK);
    m_lbVersion.set_text(g::_g_strVersion);
    OnTab(0);
}

// Without a row for the screen the panel is one row lower. Then the two links share a row, and a heading is left out.
void PANEL_Option::SetSize(bool low) {
    constexpr float tall_height = 561, low_height = 473, gap = 6;
    // With a whole width of 600 each half is 297: the first link ends at 297, the second begins at
    // 303 and ends at 600.
    const float whole = m_arrToggleMessage->parent()->size.x, half = (whole - gap) / 2;
    window->size.y = low ? low_height : tall_height;
    customer_heading.set_active(!low);
    for (const Button &link : {m_btnNotice, m_btnOtherGames})
        link->size.x = low ? half : whole;
    notice_rows.lay_out();
    game_rows.lay_out();
    // Comes after lay_out, since it starts from the place of the first link and must not be
    // overwritten by the grid.
    if (low)
        m_btnOtherGames->position = m_btnNotice->position + Vec2{half + gap, 0};
    window->update_anchors();
}

// Redraws from the stored values and not from the side that was tapped; full screen is asked of
// cScreenMgr. A stored value other than 1 shows as off, except for telex, where 0 is on.
void PANEL_Option::SetWindowState() {
    using enum CONFIGIDX;
    m_arrToggleMessage.show(Config::getInt(OPTION_MESSAGE) == 1);
    m_arrTogglePush.show(Config::getInt(OPTION_PUSH) == 1);
    m_arrToggleSound.show(Config::getInt(SOUND_BGM) == 1);
    m_arrTogglePhoto.show(Config::getInt(OPTION_3GPHOTODOWN_CONFIRM) == 1);
    m_arrToggleFixed.show(Config::getInt(FIXED_SCREEN) == 1);
    m_arrToggleFullScreen.show(cScreenMgr::IsFullScreen());
    m_arrToggleTelex.show(Config::getInt(OPTION_KEYBOARDCHANGE) == 0);
}

void PANEL_Option::OnTab(int place) {
    m_arrTabbtn.select(place);
    for (size_t i = 0; i < m_arrTabObj.size(); i++)
        m_arrTabObj[i].set_active(int(i) == place);
}

void PANEL_Option::OnClose() {
    // The request goes out before the base closes the panel, since IsOpen would be false
    // afterwards. A second OnClose sends nothing.
    if (IsOpen())
        cSocketProcess::req_OptionChange();
    AccountPanel::OnClose();
}

// ---- the switches

void PANEL_Option::Store(CONFIGIDX which, int value) {
    if (Config::getInt(which) != value)
        Config::setInt(which, value);
    SetWindowState();
}

void PANEL_Option::OnTogglePush(int side) {
    Store(CONFIGIDX::OPTION_PUSH, side == Switch::ON);
    // A registration still under way is ended first: after quick taps on ON and OFF the one for
    // OFF remains, and it alone sets the device id.
    stop_all();
    start(RegisterPush(side == Switch::ON));
}

Routine PANEL_Option::RegisterPush(bool on) {
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE, on);
    // The routine waits here until the token has come; the circle is taken down after that.
    g::_g_strPushDeviceId = co_await JavaCallTest::RegFcmToken(on);
    PANEL_Loading::StopLoading();
}

void PANEL_Option::OnToggleSound(int side) {
    Store(CONFIGIDX::SOUND_BGM, side == Switch::ON);
    tell(&cMainInterface::EnableBGM, true);
}

void PANEL_Option::OnToggleFixed(int side) {
    cScreenMgr::SetScreenFixed(side == Switch::ON);
    SetWindowState();
}

void PANEL_Option::OnToggleFullScreen(int side) {
    // Store is not used here: the redraw asks IsFullScreen, so the switch shows what the screen
    // manager reports, even if that is not the side tapped.
    cScreenMgr::SetFullScreen(side == Switch::ON);
    SetWindowState();
}

// ---- pages

void PANEL_Option::OnPrivacy() {
    if (g::IsPlatformMobile())
        JavaCallTest::JavaOpenWeb(setting("privacy_page_mobile"));
    else
        JavaCallTest::JavaOpenWebIntent(setting("privacy_page"));
}

void PANEL_Option::OnQandA() {
    // On mobile the address goes through session_page first; elsewhere a plain page from the
    // settings opens.
    if (g::IsPlatformMobile())
        JavaCallTest::JavaOpenWeb(session_page(cWWWManager::Get_Url(WEBURL::REQ_QNASITE)));
    else
        JavaCallTest::JavaOpenWebIntent(setting("questions_page"));
}

} // namespace

COMPONENT(PANEL_Option);

static constexpr auto _rec_ShowOption = pass_to<&PANEL_Option::Show>;
static constexpr auto _rec_RefreshOption = pass_to<&PANEL_Option::RefreshInfo>;

static const LobbyHandlers options{_rec_ShowOption, _rec_RefreshOption};
