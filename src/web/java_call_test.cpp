#include "web/java_call_test.hpp"
#include "core/global_infos.hpp"
#include "engine/device/options.hpp"
#include "web/address.hpp"
#include <SDL_misc.h>

COMPONENT(JavaCallTest);

// ---- pages

void JavaCallTest::Open(const char *method, const std::string &url) {
    if (!is_web_address(url))
        return;
    isWebViewClient = true;
    activity(method, url);
}

void JavaCallTest::JavaOpenWebIntent(const std::string &url) { Open("openWeb", url); }
void JavaCallTest::JavaOpenWeb(const std::string &url) {
    webViewOpenCount++;
    Open("openWebClient", url);
}

void JavaCallTest::JavaCookieReset() {
    if (std::exchange(webViewOpenCount, 0) > 0)
        activity("cookieReset", "reset");
}

// A browser can't tell that the player has closed its page; he has when he comes back.
void JavaCallTest::focused(bool on) {
    if (on && cGlobalInfos::IsPlatformAndroid())
        activity("ReSizeScreen", "");
    if (on && std::exchange(isWebViewClient, false) && page_closed)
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
Result<std::string> JavaCallTest::RegFcmToken() { return Ask("registFCMToken", "", "RecFCMToken"); }
Result<std::string> JavaCallTest::GetMyPhoneNumber() { return Ask("GetMyPhoneNumber", "get", "RecMyPhoneNumber"); }
Result<std::string> JavaCallTest::GetIMEINumber() { return Ask("GetIMEINumber", "", "RecIMEINumber"); }

void JavaCallTest::Receive(const std::string &callback, std::string text) {
    if (callback == "WebPageClose" || callback == "CallCloseFromPlugin")
        WebPageClose(true);
    if (callback == "callCloseFromWeb")
        WebPageClose(false);
    if (callback == "callAppOpenResult" && text == "N")
        JavaOpenWebIntent(std::exchange(marketAppURL, ""));
    if (callback == "RunError" && show_error)
        show_error(text);
    if (callback == "CallFromWeb" && session_given)
        session_given(text);
    if (callback == "RecMyPhoneNumber")
        std::erase_if(text, [](char c) { return c == '-' || c == '+'; });
    if (text.starts_with("file://"))
        text.erase(0, 7);
    if (const auto asked = awaited.extract(callback))
        asked.mapped().set(text);
}

// ---- other applications

void JavaCallTest::JavaSMS(const std::string &msg) { activity("runSMS", msg); }
void JavaCallTest::JavaEMAIL(const std::string &msg) { activity("runEMAIL", msg); }
void JavaCallTest::JavaCALL(std::string number) {
    std::erase(number, ' ');
    activity("runCALLING", number);
}

void JavaCallTest::OpenOtherAppFromGameCode(const std::string &strExecCode, const std::string &strMarketURL) {
    marketAppURL = strMarketURL;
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
        SDL_OpenURL(argument.c_str()); // starts the browser with an argument list: no shell reads the address
    else if (method == "startApplication")
        Receive("callAppOpenResult", "N");
    else if (const auto known = made_up.find(method); known != made_up.end())
        Receive(known->second.first, setting(known->second.second));
}
