/*
 * Asks for a coupon's code and sends it to the server. The message that opens the form brings the
 * guide text and the longest code that can be typed. Success closes the form through OnClose().
 */
#include "account/panel.hpp"
#include "lobbyproto/messages_reward.hpp"

namespace {

// Takes a coupon's code. It stays open until the server has accepted one.
class PANEL_CouponInput final : public AccountPanel {
  public:
    static inline Weak<PANEL_CouponInput> Instance;

    void Show(const R_00_SHOW_COUPONFORM01 &form) {
        m_lbGuide.set_text(form.szGUIDEMSG);
        m_inputCoupon.set_limit(form.nCODELENGTH);
        PopupPanel::Show(true);
    }

    void Accepted(const R_00_SUCC_COUPONREWARD01 &) { OnClose(); }

  private:
    Label m_lbGuide{this, "frame/guide"};
    Input m_inputCoupon{this, "frame/code"};
    Button m_btnOk{this, "frame/ok", &PANEL_CouponInput::OnOK};

    // The flag is ignored: the field is emptied either way, so a code typed earlier does not come
    // back.
    void EnableWindow(bool) override { m_inputCoupon.set_text(""); }
    void OnOK() { cSocketProcess::req_ReceiveCoupon(m_inputCoupon.text()); }
};

} // namespace

COMPONENT(PANEL_CouponInput);

static constexpr auto _rec_ShowCouponPopup = pass_to<&PANEL_CouponInput::Show>;
static constexpr auto _rec_SuccessRecCoupon = pass_to<&PANEL_CouponInput::Accepted>;

static const LobbyHandlers coupons{_rec_ShowCouponPopup, _rec_SuccessRecCoupon};
