/*
 * Takes a password in one of two popups, one to set it and one to log in with it, and passes it to
 * the web server in a coroutine. A lobby message opens the popup through the handlers at the end;
 * once the web server has agreed, the popup asks the lobby server to carry on and closes itself.
 * Both remember in `asked` the password sent last, so that a second press on OK with the same text
 * sends no second request while the first is under way.
 */
#include "account/panel.hpp"
#include "core/global_infos.hpp"
#include "lobbyproto/messages_safe.hpp"
#include "login/passwords.hpp"
#include "ui/loading.hpp"
#include "ui/scroll_message.hpp"
#include "web/safe_box.hpp"

// The two forms in front of the safe box. The lobby server says which one is due; the web server keeps the password.

namespace {

class PANEL_SafeSetPassword final : public AccountPanel {
  public:
    static inline Weak<PANEL_SafeSetPassword> Instance;

    void Show(const R_00_SHOW_SETSAFEPASS01 &info) {
        m_lbGuide.set_text(info.szGUIDEMSG);
        PopupPanel::Show(true);
    }

  private:
    Label m_lbGuide{this, "frame/guide"};
    Input m_inputPassword{this, "frame/password"}, m_inputConfirmPassword{this, "frame/again"};
    Button ok{this, "frame/ok", &PANEL_SafeSetPassword::OnOK};

    // Runs with either value of the flag and wipes the typed passwords. With asked emptied as
    // well, the refusal of an earlier password no longer matches and is dropped.
    void EnableWindow(bool) override {
        m_inputPassword.set_text("");
        m_inputConfirmPassword.set_text("");
        asked.clear();
    }

    void OnOK() {
        if (m_inputPassword.text() != m_inputConfirmPassword.text())
            return refuse(m_inputConfirmPassword, LTEXTUI::get(LTEXTUIIDX::M_REGIST_ERROR_CONFIRM));
        PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
        if (asked != m_inputPassword.text()) // else the circle has gone before the answer
            start(SetPassword(asked = m_inputPassword.text()));
    }

    std::string asked; // last; the first that is kept counts
    Routine SetPassword(std::string password) {
        const bool kept = co_await webSetSafeBoxPassword::SetSafeBoxPassword(cGlobalInfos::_g_strLoginID, password);
        // Say abc is sent and then abd: a refusal of abc is dropped because asked is now abd, but
        // a success of either one goes on, as a password is then set.
        if (!IsOpen() || (!kept && password != asked))
            co_return;
        // Emptied before the refusal below, so that the same password can be sent again.
        asked.clear();
        PANEL_Loading::StopLoading();
        if (!kept)
            co_return refuse(m_inputPassword, "Mật khẩu không chính xác. Vui lòng kiểm tra lại.");
        PANEL_ScrollMessage::ShowMessage({"Bạn có thể sử dụng két sắt."});
        cSocketProcess::_req_SafeOpenCheck();
        OnClose();
    }
};

class PANEL_SafeInputPassword final : public AccountPanel {
  public:
    static inline Weak<PANEL_SafeInputPassword> Instance;

    void Show(const R_00_SHOW_INPUTSAFEPASS01 &) { PopupPanel::Show(true); }

  private:
    Input m_inputPassword{this, "frame/password"};
    Button ok{this, "frame/ok", &PANEL_SafeInputPassword::OnOK};
    Button forgotten{this, "frame/forgotten", &PANEL_SafeInputPassword::OnFindPassword};

    void EnableWindow(bool) override { m_inputPassword.set_text(""); }
    void OnOK() {
        PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
        if (answer.running() && asked == m_inputPassword.text()) // the circle has gone before it
            return;
        // A different text replaces the running login, so Login needs no check for outdated
        // answers as SetPassword has.
        answer.stop();
        answer = start(Login(asked = m_inputPassword.text()));
    }

    void OnFindPassword() {
        OnClose();
        tell(&PANEL_FindPassword::Show, PASSWORD::SAFE_BOX);
    }

    Task answer;
    std::string asked;
    Routine Login(std::string password) {
        const bool right = co_await webSafeBoxLogin::SafeBoxLogin(cGlobalInfos::_g_strLoginID, password);
        PANEL_Loading::StopLoading();
        if (!right)
            co_return refuse(m_inputPassword, LTEXTUI::get(LTEXTUIIDX::M_SAFEPWERROR));
        cSocketProcess::_req_SafeOpen();
        OnClose();
    }
};

} // namespace

COMPONENT(PANEL_SafeSetPassword);
COMPONENT(PANEL_SafeInputPassword);

static constexpr auto _rec_SetSafePass = pass_to<&PANEL_SafeSetPassword::Show>;
static constexpr auto _rec_InputSafePass = pass_to<&PANEL_SafeInputPassword::Show>;

static const LobbyHandlers passwords{_rec_SetSafePass, _rec_InputSafePass};
