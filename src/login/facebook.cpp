#include "login/facebook.hpp"
#include "core/keyed_texts.hpp"
#include "core/text_tables.hpp"
#include "ui/dialogs/message_box.hpp"

namespace {

class NoFacebook final : public Facebook {
  public:
    Result<bool> Initialize() override { return known(true); }
    bool IsLoggedIn() const override { return false; }
    Result<bool> LogIn() override {
        PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::OK, LTEXTUI::get(LTEXTUIIDX::T_LOGIN_FB),
                               text_for("FACEBOOK_UNAVAILABLE"));
        return known(false);
    }
    void LogOut() override {}
    std::string UserId() const override { return ""; }
    Result<Ids> Friends() override { return known(Ids()); }
    Result<bool> PostToFeed(const Post &) override { return known(false); }
    Result<std::string> FeedShare(const Post &) override { return known(std::string()); }
    Result<Ids> AppRequest(const std::string &, const Ids &) override { return known(Ids()); }
};

} // namespace

Facebook &Facebook::get() {
    static NoFacebook none;
    return host ? host() : none;
}
