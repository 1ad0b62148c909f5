#include "hub/own_box.hpp"
#include "core/config.hpp"
#include "core/global_infos.hpp"
#include "engine/basics/random.hpp"
#include "hub/menu_button.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_profile.hpp"
#include "lobbyproto/messages_shop.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/own_gold.hpp"
#include "ui/top_depth_eff.hpp"
#include "web/avt_downloader.hpp"

COMPONENT(OwnBox);

void pick_photo_back(const Sprite &back) {
    if (cGlobalInfos::IsPlatformMobile() && Config::getInt(CONFIGIDX::OPTION_3GPHOTODOWN_CONFIRM) == 1)
        back.set_sprite("PROFILE_" + std::to_string(1 + random_below(8)));
}

void OwnBox::created() {
    OwnGold::attach(m_lbMoney);
    if (cGlobalInfos::_g_pacMainMyInfo) // what the scene before has shown stands until the server's word
        OwnGold::show(0);
    pick_photo_back(m_sprPhotoBack);
}

void OwnBox::Show(const std::string &name, int sex, const std::string &photo, const st00_USERLEVEL01 &level) {
    cAvtDownloader::reqTexture(m_texPhoto,
                               {.m_strPhotoName = photo, .m_nManWoman = sex, .m_bIsMine = true, .m_bFadein = false});
    m_lbNickname.set_text(nick = name);
    m_lbLevel.set_text(std::to_string(level.nCURLEVEL));
    m_sprLevel.set_fill(float(level.nCURLEVELPER) / 100);
}

void OwnBox::ShowHubInfo() {
    if (const auto me = cGlobalInfos::_g_pacMainMyInfo)
        SetMyInfo(*me);
}

void OwnBox::UpdateMoneyInfo(int64_t lGold) {
    if (PANEL_TopDepthEff::Instance && PANEL_TopDepthEff::Instance->HoldMoney(lGold))
        return;
    OwnGold::set(lGold, m_lbMoney.text().empty() ? 0 : OwnGold::counts_in);
}

void OwnBox::OnMyInfo() {
    if (nick.empty())
        return;
    cSocketProcess::req_UserInfo(nick);
    open_panel<R_00_SHOW_USERINFO_FRAME01>();
}

void OwnBox::OnShop() {
    open_panel<R_00_SHOW_SHOP>(cSocketProcess::req_ShopInfo);
    SwapShop(true);
}

void OwnBox::OnRefresh() {
    cSocketProcess::req_RefreshMoney();
    cSocketProcess::req_Refresh();
    SwapShop(false);
}

void OwnBox::SwapShop(bool bRefresh) {
    if (!cGlobalInfos::IsPlatformPC())
        return;
    m_btnMiniShop.set_active(!bRefresh);
    m_btnRefreshShop.set_active(bRefresh);
}
