#include "web/java_call_test.hpp"
#include "core/global_infos.hpp"
#include "engine/device/options.hpp"
#include "engine/scene/touch.hpp"
#include "web/address.hpp"
#include "web/browser.hpp"
#include <charconv>

COMPONENT(JavaCallTest);

static void on_android(const char *method, const std::string &argument = "") {
    if (cGlobalInfos::IsPlatformAndroid())
        JavaCallTest::activity(method, argument);
}

void JavaCallTest::created() { JavaMessageBox("Please wait.."); }
void JavaCallTest::JavaMessageBox(const std::string &msg) { on_android("callTest", msg); }
void JavaCallTest::GetANDVersion() { on_android("GetOsVersion"); }

// ---- pages

void JavaCallTest::Open(const char *method, const std::string &url) {
    if (!is_web_address(url))
        return;
    isWebViewClient = true;
    no_browser = false;
    activity(method, url);
}

void JavaCallTest::JavaOpenWebIntent(const std::string &url) { Open("openWeb", url); }
void JavaCallTest::JavaOpenWeb(const std::string &url) {
    webViewOpenCount++;
    Open("openWebClient", url);
}

bool JavaCallTest::MayOpenForServer() { return !Instance || !std::exchange(Instance->server_had_its_page, true); }

void JavaCallTest::update() {
    if (pointer().released || !keys().empty())
        server_had_its_page = false;
    if (browser_has_failed())
        Receive("RunError", "BROWSER");
}

void JavaCallTest::quitting() {
    if (isWebViewClient)
        JavaWebPageClose();
}

void JavaCallTest::JavaCookieReset() {
    if (std::exchange(webViewOpenCount, 0) > 0)
        activity("cookieReset", "reset");
}

// A browser can't tell that the player has closed its page; he has when he comes back.
void JavaCallTest::focused(bool on) {
    if (on)
        on_android("ReSizeScreen");
    if (!on || !isWebViewClient)
        return;
    isWebViewClient = false;
    if (page_closed)
        page_closed();
}

// One that the device shows inside the client says when it is done.
void JavaCallTest::WebPageClose(bool bRefresh) {
    isWebViewClient = false;
    activity("closeWebClient", "close");
    if (bRefresh && page_closed)
        page_closed();
}

// ---- what the device or the player answers

Result<std::string> JavaCallTest::Ask(const char *method, const std::string &argument, const char *callback) {
    Receive(callback, ""); // to whoever has asked before
    const Result<std::string> answer;
    awaited[callback] = answer;
    activity(method, argument);
    return answer;
}

Result<std::string> JavaCallTest::JavaSelectPicture() {
    return Ask("GetPictureUri", cGlobalInfos::_g_strLoginID, "SetPicturePath");
}
Result<std::string> JavaCallTest::JavaTakePhotoAction() {
    return Ask("doTakePhotoAction", cGlobalInfos::_g_strLoginID, "PickedCamera");
}
Result<std::string> JavaCallTest::RegFcmToken(bool bActivate) {
    if (bActivate)
        return Ask("registFCMToken", "", "RecFCMToken");
    Receive("RecFCMToken", ""); // whoever waits for one gets none
    const Result<std::string> none;
    none.set("");
    return none;
}

template <class Number> static bool read_number(const std::string &text, Number &number) {
    return std::from_chars(text.data(), text.data() + text.size(), number).ec == std::errc();
}

void JavaCallTest::Note(const std::string &callback, const std::string &text) {
    constexpr int last_without_facebook = 15; // of Android's versions
    if (callback == "CallFromPlugin" &&
        std::exchange(_eWebViewType, WebViewType::NONE) == WebViewType::LOGIN_FACEBOOK && facebook_session_given)
        facebook_session_given(text);
    if (int level = 0;
        callback == "GetOSVersion" && read_number(text, level) && level > last_without_facebook && activated)
        activated();
    if (callback == "SetAccelerationX" || callback == "SetAccelerationY")
        read_number(text, callback.ends_with('X') ? accelerationX : accelerationY);
    if (callback == "AndroidLog")
        checkLog = text;
    if (callback == "SetPhoneBookDB")
        for (const auto &subscriber : OnCallBackPhoneBookDB)
            subscriber(text);
}

void JavaCallTest::Receive(const std::string &callback, std::string text) {
    Note(callback, text);
    if (callback == "PushUnRegistered" || callback == "PushRegError")
        Receive("PushRegistered", "");
    if (callback == "WebPageClose" || callback == "CallCloseFromPlugin")
        WebPageClose(true);
    if (callback == "callCloseFromWeb")
        WebPageClose(false);
    if (callback == "callAppOpenResult" && text == "N")
        JavaOpenWebIntent(std::exchange(marketAppURL, ""));
    if (callback == "RunError" && text == "BROWSER") {
        isWebViewClient = false;
        no_browser = true;
    }
    if (callback == "RunError" && show_error)
        show_error(text);
    if (callback == "CallFromWeb" && session_given)
        session_given(text);
    if (callback == "RecMyPhoneNumber") {
        std::erase_if(text, [](char c) { return c == '-' || c == '+'; });
        _szMyPhoneNumber = text;
    }
    if (text.starts_with("file://"))
        text.erase(0, 7);
    if (const auto asked = awaited.extract(callback))
        asked.mapped().set(text);
}

// ---- other applications

void JavaCallTest::JavaEMAIL(const std::string &msg) { activity("runEMAIL", msg); }

static std::string package_of(const std::string &szGameCode) { // "": none of the maker's
    constexpr std::array codes{"01", "02", "13", "15", "04", "06", "32"};
    return std::ranges::find(codes, szGameCode) == codes.end() ? "" : setting("other_apps_package") + szGameCode;
}

void JavaCallTest::OpenOtherAppFromGameCode(const std::string &strGameCode, const std::string &strExecCode,
                                            const std::string &strMarketURL) {
    marketAppURL = strMarketURL;
    if (const std::string package = package_of(strGameCode); marketAppURL.empty() && !package.empty())
        marketAppURL = with_query(setting("store_search"), {{"q", package}});
    if (strExecCode.empty())
        Receive("callAppOpenResult", "N");
    else
        activity("startApplication", strExecCode);
}

void JavaCallTest::Vibrate() { activity("vibrate", ""); }

// ---- a desktop

void JavaCallTest::Desktop(const std::string &method, const std::string &argument) {
    static const std::map<std::string, std::pair<const char *, const char *>> made_up{
        {"GetPictureUri", {"SetPicturePath", "host_picture"}},
        {"doTakePhotoAction", {"PickedCamera", "host_picture"}},
        {"registFCMToken", {"RecFCMToken", "host_push_token"}},
        {"GetMyPhoneNumber", {"RecMyPhoneNumber", "host_phone"}},
        {"GetIMEINumber", {"RecIMEINumber", "host_imei"}}};
    if (method == "openWeb" || method == "openWebClient")
        open_in_browser(argument);
    else if (method == "startApplication")
        Receive("callAppOpenResult", "N");
    else if (const auto known = made_up.find(method); known != made_up.end())
        Receive(known->second.first, setting(known->second.second));
}

// ---- offered, but nothing calls them

void JavaCallTest::JavaWebShow(bool bShow) { on_android("ShowWeb", bShow ? "on" : "qwfe"); }

Result<std::string> JavaCallTest::GetMyPhoneNumber() {
    if (_szMyPhoneNumber.empty())
        return Ask("GetMyPhoneNumber", "get", "RecMyPhoneNumber");
    const Result<std::string> known;
    known.set(_szMyPhoneNumber);
    return known;
}

Result<std::string> JavaCallTest::GetIMEINumber() { return Ask("GetIMEINumber", "", "RecIMEINumber"); }

Result<std::string> JavaCallTest::RegPushMsg(bool bActivate) {
    return Ask(bActivate ? "registGCM" : "unregistGCM", bActivate ? "on" : "off", "PushRegistered");
}

void JavaCallTest::GetSystemInfo() { on_android("GetServiceInfo"); }

void JavaCallTest::JavaSMS(const std::string &msg) { activity("runSMS", msg); }

void JavaCallTest::JavaCALL(std::string number) {
    std::erase(number, ' ');
    activity("runCALLING", number);
}

void JavaCallTest::OpenOtherApp(const std::string &szGameCode) {
    if (const std::string package = package_of(szGameCode); !package.empty())
        OpenOtherAppFromGameCode(szGameCode, package, "");
}
