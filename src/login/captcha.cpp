#include "login/captcha.hpp"
#include "core/config.hpp"
#include "engine/basics/random.hpp"
#include "login/sign_up.hpp"
#include "ui/hooks.hpp"

COMPONENT(PANEL_Capcha);

void PANEL_Capcha::Show(_CAPCHA guarded) {
    type = guarded;
    m_lbFailMsg.set_active(false);
    PopupPanel::Show(true);
    StartCaptcha();
}

void PANEL_Capcha::StartCaptcha() {
    _strCaptcha.clear();
    for (Label &digit : m_lbCapcha) {
        digit->scale = {float(1 + random_below(2)), float(1 + random_below(2))};
        digit->angle = float(random_below(140) - 70);
        const int style = random_below(3);
        digit.set_style(style == 1, style == 2);
        digit.set_color({random_between(0, 1), random_between(0, 1), random_between(0, 1)});
        _strCaptcha += char('0' + random_below(10));
        digit.set_text({&_strCaptcha.back(), 1});
    }
    m_inputCapcha.set_text("");
    m_inputCapcha.set_focus(true);
}

void PANEL_Capcha::OnCapcha() {
    if (m_inputCapcha.text() != _strCaptcha) {
        m_lbFailMsg.set_active(true);
        StartCaptcha();
        return;
    }
    OnClose();
    if (type == _CAPCHA::LOGIN)
        Config::setInt(CONFIGIDX::LOGINFAILED, 0);
    else
        tell(&PANEL_SignUp::OnOK);
}
