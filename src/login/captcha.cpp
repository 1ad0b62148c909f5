#include "login/captcha.hpp"
#include "core/config.hpp"
#include "login/sign_up.hpp"
#include <random>

COMPONENT(PANEL_Capcha);

void PANEL_Capcha::Show(_CAPCHA guarded) {
    type = guarded;
    m_lbFailMsg.set_active(false);
    PopupPanel::Show(true);
    StartCaptcha();
}

void PANEL_Capcha::StartCaptcha() {
    static std::mt19937 random{std::random_device{}()};
    auto draw = [](int from, int to) { return std::uniform_int_distribution(from, to)(random); };
    _strCaptcha.clear();
    for (Label &digit : m_lbCapcha) {
        digit->scale = {float(draw(1, 2)), float(draw(1, 2))};
        digit->angle = float(draw(-70, 69));
        const int style = draw(0, 2);
        digit.set_style(style == 1, style == 2);
        auto part = [&] { return float(draw(0, 254)) / 255; };
        digit.set_color({part(), part(), part()});
        _strCaptcha += char('0' + draw(0, 9));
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
    else if (auto *form = PANEL_SignUp::Instance.get())
        form->OnOK();
}
