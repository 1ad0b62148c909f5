#pragma once
#include "engine/device/get.hpp"
#include "web/address.hpp"
#include "web/reply.hpp"

// The pages of the web server. Paths follow one of two bases that the server names at the start; "upload" in a path
// means the photo base.
#define WEB_ADDRESSES(URL)                                                                                             \
    URL(REQ_ACCOUNT_REGISTER, "/mobile_renew/register_mobi.html")                                                      \
    URL(REQ_LOGIN, "/mobile_renew/login_mproc.html")                                                                   \
    URL(REQ_CONNECT_INFO, "/mobile_renew/gamecnnt_mproc.html")                                                         \
    URL(REQ_LOGIN_FACEBOOK, "/mobile_renew/openid/mobile_openIdLogin.html?openpartner=F")                              \
    URL(REQ_LOGIN_BOX, "/mobile_renew/loginbox_mobi.html")                                                             \
    URL(REQ_CHECK_VERSION, "/mobile_renew/getversion.html")                                                            \
    URL(GET_USER_GOLD, "")                                                                                             \
    URL(GET_GAMES_INFO, "/mobile_renew/get_gamelist_mobi.html")                                                        \
    URL(GET_COUNTRYCODE, "/mobile_renew/getcountrycode.html")                                                          \
    URL(REQ_FACEBOOK_FRIEND_REWARD, "/mobile_renew/facebook_friend.html")                                              \
    URL(REQ_GOLD_PURCHASES_BY_GOLD, "")                                                                                \
    URL(URL_UPLOAD_PHOTO, setting("photo_upload_page"))                                                                \
    URL(URL_AUTH_PHOTO, "/_upload/sm_photo/auth/")                                                                     \
    URL(URL_WAIT_PHOTO, "/_upload/sm_photo/wait/")                                                                     \
    URL(GET_SUPPORT_WEBSITE, setting("support_website"))                                                               \
    URL(GET_SUPPORT_PHONENUMBER, setting("support_phone"))                                                             \
    URL(GET_SUPPORT_EMAIL, setting("support_email"))                                                                   \
    URL(URL_PAYMENT, "")                                                                                               \
    URL(REQ_IOS_PURCHASE_CHECK, "/mobile_renew/iossettcheckv5.html")                                                   \
    URL(REQ_ANDROID_PURCHASE_CHECK, "/androidpurchaseverify/game_call.html")                                           \
    URL(REQ_FIND_PASSWORD, "/mobile_renew/findpass_mobi.html")                                                         \
    URL(REQ_CHANGE_PASSWORD, "/mobile_renew/changepass_mobi.html")                                                     \
    URL(REQ_SET_BOX_PASSWORD, "/mobile_renew/setboxpass_mobi.html")                                                    \
    URL(REQ_FIND_BOX_PASSWORD, "/mobile_renew/findboxpass_mobi.html")                                                  \
    URL(REQ_CHANGE_BOX_PASSWORD, "/mobile_renew/changeboxpass_mobi.html")                                              \
    URL(GET_FACEBOOK_LOGIN_REWARD, "/mobile_renew/get_fbookbonus.html")                                                \
    URL(GET_FACEBOOK_PC_LOGIN_KEY, "/mobile_renew/getpckey.html")                                                      \
    URL(GET_FACEBOOK_PC_LOGIN_URL, "/mobile_renew/openid/openidloginmobi.html?openpartner=PCF")                        \
    URL(REQ_FACEBOOK_PC_CHECK_KEY, "/mobile_renew/chkpclogin.html")                                                    \
    URL(REQ_PHOTO_UPLOAD_PC, "/pages/webphotoupload.html")                                                             \
    URL(REQ_QNASITE, setting("support_website"))                                                                       \
    URL(REQ_ASSETMAIN, "/mobile_renew/get_assetinfo.html")                                                             \
    URL(GET_FACEBOOKKEY, "/mobile_renew/openid/getfbookkey.html")                                                      \
    URL(REQ_FACEBOOKFRIEND, "/mobile_renew/openid/facebook_make_friend.html")

#define NAME(name, address) name,
enum class WEBURL { WEB_ADDRESSES(NAME) };
#undef NAME

// What the web server told about itself, kept for the whole run.
class cWWWManager {
  public:
    static std::string Get_Url(WEBURL); // "" until the server information has been read

    // Asks a page; the query may hold a password. Without a usable answer the reply is empty. It may come long after
    // the loading overlay has gone, and the player has done something else.
    //   Reply reply = co_await cWWWManager::StartDownloadURL(WEBURL::REQ_FIND_PASSWORD, {{"id", id}});
    static Download<Reply> StartDownloadURL(WEBURL, Query = {});
    static HttpRequest Request(WEBURL, Query = {}); // the same, for get(), where another form of reply is awaited

    // Takes over the server information: state, message and the two bases. An unusable reply changes nothing.
    static void ReadServerInfo(std::string_view reply);
    static bool IsCompleteGetURL() { return _nServerState == 0; }
    static int GetServerState() { return _nServerState; } // 0 open; 1 also before any reply
    static const std::string &GetServerMsg() { return _strServerMsg; }

    // Steps of the login screen's start that need no second run.
    static inline bool _bIsCompleteGetGameInfos = false, _bIsCompleteGetFacebookRewardInfos = false,
                       _bIsCompleteCheckVersion = false;

  private:
    static inline int _nServerState = 1;
    static inline std::string _strServerMsg, _strURL, _strURLPhoto;
};
