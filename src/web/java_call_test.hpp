#pragma once
#include "engine/scene/component.hpp"
#include <map>

enum class WebViewType { NONE, LOGIN_FACEBOOK, INAPP_CONFIRM, SERVER_NOTICE }; // what a page is opened for

// The device around the client: its browser, its pictures, its push messages. A phone's activity does what these
// functions are for; on a desktop pages open in the browser, and the settings host_... answer for what only phones
// have.
//
//   const std::string picture = co_await JavaCallTest::JavaSelectPicture();
//
// Results are "" when the player or the device has none.
class JavaCallTest final : public Component {
  public:
    static constexpr bool survivor = true;
    static inline Weak<JavaCallTest> Instance;

    static void JavaOpenWeb(const std::string &url);       // inside the client, where the device can
    static void JavaOpenWebIntent(const std::string &url); // in the browser
    static inline bool no_browser = false;                 // the page that was asked for last has not opened
    static void JavaWebPageClose() { WebPageClose(false); }
    static inline WebViewType _eWebViewType = WebViewType::NONE; // until the page has reported
    // Whether a page may open now that a server has ordered: only one until the player does something.
    static bool MayOpenForServer();
    static void JavaCookieReset(); // pages opened inside forget who was logged in

    static Result<std::string> JavaSelectPicture(); // a file
    static Result<std::string> JavaTakePhotoAction();
    static Result<std::string> RegFcmToken(bool bActivate = true); // this device's address for push messages
    static void GetANDVersion();                        // a recent one reports the client's start to Facebook
    static void JavaMessageBox(const std::string &msg); // the device's own

    static void JavaEMAIL(const std::string &msg);
    // Starts it, or else opens its page in the store: the given one, or that of the maker's application of that code.
    static void OpenOtherAppFromGameCode(const std::string &strGameCode, const std::string &strExecCode,
                                         const std::string &strMarketURL);

    static void Vibrate(); // once, briefly; a desktop can't

    // The activity's side: it gets a method's name and an argument, and answers by name as well, at once or later.
    using Activity = std::function<void(const std::string &method, const std::string &argument)>;
    static void Desktop(const std::string &method, const std::string &argument);
    static inline Activity activity = Desktop;
    static void Receive(const std::string &callback, std::string text);

    // What others do about it
    static inline std::function<void()> page_closed;                      // the player may have bought something there
    static inline std::function<void(const std::string &why)> show_error; // why no picture or page comes
    static inline std::function<void(const std::string &session)> session_given; // by a page around the client

    static inline std::function<void(const std::string &session)> facebook_session_given; // by Facebook's page
    static inline std::function<void()> activated;
    static inline std::vector<std::function<void(const std::string &)>> OnCallBackPhoneBookDB;

    // What the device has said last
    static inline float accelerationX = 0, accelerationY = 0;
    static inline std::string checkLog = "No Log";

    void created() override;
    void focused(bool) override;
    void update() override;
    void quitting() override;

    // ---- offered, but nothing calls them
    static void JavaWebShow(bool bShow);
    static Result<std::string> GetMyPhoneNumber(); // digits
    static Result<std::string> GetIMEINumber();
    static Result<std::string> RegPushMsg(bool bActivate); // the same address by the older service
    static void GetSystemInfo();
    static void JavaSMS(const std::string &msg);
    static void JavaCALL(std::string number);
    static void OpenOtherApp(const std::string &szGameCode); // one of the maker's

  private:
    bool server_had_its_page = false;
    static inline std::map<std::string, Result<std::string>> awaited; // by the callback that answers
    static inline int webViewOpenCount = 0;
    static inline std::string _szMyPhoneNumber; // once it is known
    static inline bool isWebViewClient = false; // a page is open
    static inline std::string marketAppURL;     // of the application that is being started

    static void Note(const std::string &callback, const std::string &text); // what nobody has asked for
    static Result<std::string> Ask(const char *method, const std::string &argument, const char *callback);
    static void Open(const char *method, const std::string &url);
    static void WebPageClose(bool bRefresh);
};
