/*
 * Puts the player's photo, name, level and gold on the box and sends the server what its buttons
 * ask for. Show keeps the name and the photo's name, because the profile request and a later
 * change of photo need them. Gold goes through UpdateMoneyInfo, which gives the coin effect the
 * first say.
 */
#include "hub/own_box.hpp"
#include "core/config.hpp"
#include "core/global_infos.hpp"
#include "engine/basics/random.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_lobby.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/money/own_gold.hpp"
#include "ui/money/top_depth_eff.hpp"
#include "web/avt_downloader.hpp"

COMPONENT(OwnBox);

void pick_photo_back(const Sprite &back) {
    // The draw gives 0 to 7, so the sprite is PROFILE_1 to PROFILE_8.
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
    photo_name = photo;
    nSex = sex;
    ShowPhoto();
    m_lbNickname.set_text(nick = name);
    m_lbLevel.set_text(std::to_string(level.nCURLEVEL));
    // The level's progress comes in percent and the bar takes a share of one: 45 fills it to 0.45.
    m_sprLevel.set_fill(float(level.nCURLEVELPER) / 100);
}

void OwnBox::ShowPhoto() {
    cAvtDownloader::reqTexture(
        m_texPhoto, {.m_strPhotoName = photo_name, .m_nManWoman = nSex, .m_bIsMine = true, .m_bFadein = false});
}

void OwnBox::RenewPhoto(const std::string &photo) {
    cAvtDownloader::ReSet(photo);
    if (!Instance)
        return;
    // The exchange stores the new name and hands back the old one, so both are reset before
    // ShowPhoto asks again.
    cAvtDownloader::ReSet(std::exchange(Instance->photo_name, photo));
    Instance->ShowPhoto();
}

void OwnBox::RememberAssets(Money gold, Money silver) {
    const __SCENECODE scene = cGlobalInfos::GetSceneCode();
    // The scene decides along with the pointer, for a record of the other screen may still be
    // there.
    if (const auto me = cGlobalInfos::_g_pacMainMyInfo; me && scene == __SCENECODE::MAIN) {
        me->nMYMONEY = gold;
        me->nMYSILVER = silver;
    } else if (const auto me = cGlobalInfos::_g_pacLobbyMyInfo; me && scene == __SCENECODE::LOBBY) {
        me->nMYMONEY = gold;
        me->nSILVER = silver;
    }
}

void OwnBox::ShowHubInfo() {
    if (const auto me = cGlobalInfos::_g_pacMainMyInfo)
        SetMyInfo(*me);
}

void OwnBox::UpdateMoneyInfo(int64_t lGold) {
    if (PANEL_TopDepthEff::Instance && PANEL_TopDepthEff::Instance->HoldMoney(lGold))
        return;
    // An empty label has no amount to count from, so the first one appears without counting.
    OwnGold::set(lGold, m_lbMoney.text().empty() ? 0 : OwnGold::counts_in);
}

void OwnBox::OnMyInfo() {
    if (!nick.empty())
        cSocketProcess::req_UserInfo(nick);
}

void OwnBox::OnShop() {
    cSocketProcess::req_ShopInfo();
    SwapShop(true);
}

void OwnBox::OnRefresh() {
    cSocketProcess::req_RefreshMoney();
    cSocketProcess::req_Refresh();
    SwapShop(false);
}

void OwnBox::SwapShop(bool bRefresh) {
    // Elsewhere both buttons stay as they are.
    if (!cGlobalInfos::IsPlatformPC())
        return;
    m_btnMiniShop.set_active(!bRefresh);
    m_btnRefreshShop.set_active(bRefresh);
}
