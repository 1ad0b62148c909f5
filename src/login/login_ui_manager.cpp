#include "login/login_ui_manager.hpp"
#include "anim/scene_ani.hpp"
#include "core/device_key.hpp"
#include "core/global_functions.hpp"
#include "core/global_infos.hpp"
#include "core/text_tables.hpp"
#include "engine/device/app.hpp"
#include "engine/motion/clip.hpp"
#include "login/login_interface.hpp"
#include "login/panel_login.hpp"
#include "login/web_login.hpp"
#include "ui/dialogs/message_box.hpp"
#include "web/app_infos.hpp"
#include "web/asset_bundle_manager.hpp"
#include "web/java_call_test.hpp"
#include "web/www_manager.hpp"
#include <charconv>

COMPONENT(cLoginUIManager);

using g = cGlobalInfos;
using Web = cWWWManager;

struct cLoginUIManager::Step {
    bool (*done)();
    HttpRequest (*request)();
    bool (*take)(const std::string &reply); // false: it is of no use
};

const cLoginUIManager::Step cLoginUIManager::steps[]{
    {[] { return Web::IsCompleteGetURL(); }, [] { return HttpRequest{.url = g::GetWebServerSetURL()}; },
     [](const std::string &reply) {
         Web::ReadServerInfo(reply);
         return Web::IsCompleteGetURL();
     }},
    {[] { return Web::_bIsCompleteGetGameInfos; }, [] { return Web::Request(WEBURL::GET_GAMES_INFO); },
     [](const std::string &reply) { return Web::_bIsCompleteGetGameInfos = webAppInfos::ProcessAppInfos_josn(reply); }},
    {[] { return Web::_bIsCompleteGetFacebookRewardInfos; },
     [] { return Web::Request(WEBURL::GET_FACEBOOK_LOGIN_REWARD); },
     [](const std::string &reply) {
         webFacebookRewardInfo::ProcessFacebookRewardInfo_json(reply);
         return Web::_bIsCompleteGetFacebookRewardInfos = is_json_object(reply);
     }},
    {[] { return Web::_bIsCompleteCheckVersion; },
     [] {
         return Web::Request(WEBURL::REQ_CHECK_VERSION, {{"ccode", g::_g_strClientCode},
                                                         {"gversion", g::_g_strVersion},
                                                         {"device", g::GetPlatformString()},
                                                         {"provideid", g::_g_strPartnerID},
                                                         {"gcode", g::_g_strGameCode}});
     },
     [](const std::string &reply) {
         if (!is_json_object(reply))
             return false;
         Web::_bIsCompleteCheckVersion = webVersion::ProcessVersionInfo_json(reply) != "N";
         return true;
     }},
};

void cLoginUIManager::started() {
    EnableLoginButtonPad(false);
    start(StartLoading());
}

// A portal can have its PC clients started by a launcher, which passes a token.
static bool lacks_launcher_token() {
    const std::string token = setting("launcher_token");
    if (!g::IsPlatformPC() || token.empty())
        return false;
    const auto &words = app().options.launcher;
    return words.empty() || words[0] != token;
}

Routine cLoginUIManager::StartLoading() {
    if (lacks_launcher_token()) {
        co_await PANEL_MessageBox::Ask(MESSAGE_WINDOW_TYPE::OK, "", LTEXTUI::get(LTEXTUIIDX::M_LUNCHER_USE_LOGIN));
        co_return app().end();
    }
    const bool first = !std::ranges::all_of(steps, [](auto &step) { return step.done(); });
    if (first) {
        play_clip(*m_spineLoginIdle.object(), "ani_1");
        play_clip(*m_spineLoginIdle.object(), "ani_2", {.track = 1, .loop = true});
        co_await Ask();
        if (!Web::_bIsCompleteCheckVersion) {
            OutOfDate();
            co_return;
        }
        co_await FetchBundles();
    }
    co_await EndLoading();
    if (first)
        cLoginInterface::Instance->AutoLogin();
}

Routine cLoginUIManager::Ask() {
    for (_eStep = 1; _eStep <= int(std::size(steps));) {
        const Step &step = steps[_eStep - 1];
        if (!step.done()) {
            _wwwCheckObject = get(step.request());
            const HttpReply reply = co_await _wwwCheckObject;
            if (!reply.good || !step.take(reply.text)) {
                const bool closed =
                    _eStep == 1 && reply.good && Web::GetServerState() == 1 && !Web::GetServerMsg().empty();
                if (co_await ask_to_retry(closed ? Web::GetServerMsg() : "") == QA_ACK::NO)
                    app().end();
                continue;
            }
        }
        _eStep++;
    }
}

Routine cLoginUIManager::FetchBundles() {
    _eStep = 0;
    m_objLoadingPad.set_active(false);
    m_objAssetBundle.set_active(true);
    ShowProgress(0);
    for (std::string code : {g::_g_strGameCode, std::string("BG")}) {
        const Reply bundle =
            co_await Web::StartDownloadURL(WEBURL::REQ_ASSETMAIN, {{"partnerid", g::_g_strPartnerID},
                                                                   {"ccode", g::_g_strClientCode},
                                                                   {"cversion", g::_g_strVersion},
                                                                   {"platform", g::GetPlatformString()},
                                                                   {"gcode", code},
                                                                   {"accuniqid", device_id()}});
        const int version = bundle.number(2);
        while (bundle.number(0) == 0 && !bundle[1].empty() && version >= 0) {
            const std::string why = co_await AssetBundleManager::Load(bundle[1], version);
            if (why.empty() || co_await PANEL_MessageBox::Ask(MESSAGE_WINDOW_TYPE::OK_CLOSE, "", why) != QA_ACK::OK)
                break;
        }
    }
}

// A phone's client goes on to its page in the store; any other one stops here.
void cLoginUIManager::OutOfDate() {
    const bool phone = g::IsPlatformMobile() && webAppInfos::GetAppGameInfo(g::_g_strClientCode);
    const std::string why = LTEXTUI::get(phone ? LTEXTUIIDX::M_VERSION_ERR_OPEN_DOWNLOAD : LTEXTUIIDX::M_VERSION_ERR);
    status.set_text(why);
    if (g::IsPlatformMobile())
        PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::OK, "", why, {this, &cLoginUIManager::OpenStore});
    else
        PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::OK, "", why);
}

void cLoginUIManager::OpenStore() {
    if (const APP_STATE *client = webAppInfos::GetAppGameInfo(g::_g_strClientCode))
        JavaCallTest::JavaOpenWebIntent(g::IsPlatformIOS() ? client->szIOSUrl : client->szAndroidUrl);
    app().end();
}

Routine cLoginUIManager::EndLoading() {
    stop_clips(*m_spineLoginIdle.object(), 1);
    play_clip(*m_spineLoginIdle.object(), "ani_3", {.track = 2});
    co_await seconds(.1 + .3 * clip_length(*m_spineLoginIdle.object(), "ani_3"));
    _eStep = 0;
    EnableLoginButtonPad(true);
    play_clip(*m_spineLoginIdle.object(), "idle2", {.track = 2}); // welcome
}

void cLoginUIManager::EnableLoginButtonPad(bool bEnable) {
    m_sprBgBack.set_active(!bEnable);
    m_objLoadingPad.set_active(!bEnable);
    m_objAssetBundle.set_active(false);
    m_objLoginButtonPad.set_active(bEnable);
    if (!bEnable)
        return;
    SetFacebookRewardText();
    PANEL_Login::Instance->Focus();
    if (SceneAniMgr::Instance)
        SceneAniMgr::Instance->AniPlay();
}

void cLoginUIManager::SetFacebookRewardText() {
    const std::string &reward = webFacebookRewardInfo::_strReward;
    int64_t amount = 0;
    if (std::from_chars(reward.data(), reward.data() + reward.size(), amount).ec != std::errc())
        return;
    m_lbFacebookLoginReward.set_text(text_with(LTEXTUI::get(LTEXTUIIDX::M_FACEBOOK_LOGIN_REWARD_PR), "@money",
                                               cGlobalFunctions::GetMoneyString(true, amount)));
}

void cLoginUIManager::update() {
    if (m_objLoadingPad->active()) {
        const float share = .2f * float(_eStep + _wwwCheckObject.progress()), shown = m_sprLoadingProgress.fill();
        m_sprLoadingProgress.set_fill(shown + (share - shown) * float(std::min(1., stage().delta * 12)));
    }
    if (const float share = float(AssetBundleManager::progress()); m_objAssetBundle->active() && share > 0)
        ShowProgress(share);
}

void cLoginUIManager::ShowProgress(float share) {
    static const auto tips = parse_texts(read_text_resource("DOWNLOAD_TIPS").value_or(""));
    m_sprAssetProgress.set_fill(share);
    m_lbAssetPercent.set_text(std::to_string(int(share * 100)) + "%");
    for (size_t i = tips.size(); i-- > 0;) // each for a fifth of the way
        if (i == 0 || share * 10 > float(2 * i)) {
            m_lbAssetDown.set_text(tips[i]);
            break;
        }
}
