/*
 * Answers the client's Facebook calls with fixed ids, and asks the player in a message box where
 * consent is needed. Whether somebody is logged in depends solely on one key in store(): LogIn
 * writes it after a yes, LogOut erases it. made_up_facebook() creates the component on first use
 * and hands out the same instance while it lives.
 */
#include "dev/dev_facebook.hpp"
#include "engine/device/store.hpp"
#include "engine/scene/stage.hpp"
#include "ui/dialogs/message_box.hpp"

namespace {

constexpr const char *remembered = "facebook_user";

class MadeUpFacebook final : public Component, public Facebook {
  public:
    static constexpr bool survivor = true;
    static inline Weak<MadeUpFacebook> Instance;

    Result<bool> Initialize() override { return known(true); }
    bool IsLoggedIn() const override { return store().has(remembered); }
    Result<bool> LogIn() override {
        return ask("Đăng nhập bằng tài khoản thử?", true, [] { store().set(remembered, std::string("100001")); });
    }
    void LogOut() override { store().erase({remembered}); }
    std::string UserId() const override { return store().get<std::string>(remembered, ""); }
    Result<Ids> Friends() override { return known(Ids{"100002", "100003"}); }
    Result<bool> PostToFeed(const Post &post) override { return known(!post.name.empty()); }
    Result<std::string> FeedShare(const Post &post) override {
        return ask(post.name, std::string("Đã chia sẻ."), [] {});
    }
    Result<Ids> AppRequest(const std::string &message, const Ids &to) override {
        // An empty list of receivers stands for both made-up friends.
        return ask(message, to.empty() ? Ids{"100002", "100003"} : to, [] {});
    }

  private:
    // Returns before the player has answered; the routine Ask fills in the result afterwards.
    template <class T> Result<T> ask(std::string question, T agreed, void (*then)()) {
        Result<T> result;
        start(Ask(std::move(question), result, std::move(agreed), then));
        return result;
    }
    // The parameters are taken by value because the routine outlives the call to ask(), whose
    // locals are gone when the answer comes.
    template <class T> Routine Ask(std::string question, Result<T> result, T agreed, std::function<void()> then) {
        const bool yes =
            co_await PANEL_MessageBox::Ask(MESSAGE_WINDOW_TYPE::YES_NO, "Facebook", question) == QA_ACK::YES;
        // Runs before the result is set, so whoever waits for LogIn finds IsLoggedIn() true. A no
        // gives T(): false, an empty string or no ids.
        if (yes)
            then();
        result.set(yes ? std::move(agreed) : T());
    }
};

} // namespace

Facebook &made_up_facebook() {
    if (!MadeUpFacebook::Instance)
        stage().survivors().add("facebook").add_component<MadeUpFacebook>();
    return *MadeUpFacebook::Instance;
}
