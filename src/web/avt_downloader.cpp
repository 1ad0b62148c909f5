#include "web/avt_downloader.hpp"
#include "core/config.hpp"
#include "core/device_info.hpp"
#include "engine/motion/tween.hpp"
#include "engine/scene/stage.hpp"
#include "web/picture_manager.hpp"
#include "web/www_manager.hpp"

constexpr int most_at_once = 10, nobody = 9;
constexpr double patience = 5, ask_again = 60; // seconds
constexpr int longest_side = 512, longest_large_side = 1024;

static std::string address_of(const cPhotoReq &what) {
    using enum WEBURL;
    if (what.m_bDirectUrl || what.m_strPhotoName.empty())
        return what.m_strPhotoName;
    const std::string folder = cWWWManager::Get_Url(what.m_bAuth ? URL_WAIT_PHOTO : URL_AUTH_PHOTO);
    if (folder.empty())
        return "";
    return folder + (what.m_bSmallSize && !what.m_bAuth ? "zoomphoto/" : "") + url_escaped(what.m_strPhotoName);
}

void cAvtDownloader::reqTexture(const Picture &texImg, cPhotoReq what) {
    if (!Instance)
        stage().survivors().add("photos").add_component<cAvtDownloader>();
    SetBreakUITexture(texImg);
    if (texImg)
        Instance->Ask(texImg, what);
}

void cAvtDownloader::Ask(const Picture &texImg, const cPhotoReq &what) {
    const stSameTex target{texImg, what.m_nManWoman, what.m_bFadein};
    if (!what.m_bRefresh)
        if (TextureP known = cPictureManager::TexListFind(what.m_strPhotoName, what.m_bSmallSize))
            return SetTexture(target, known);
    const std::string address = address_of(what);
    const bool allowed = what.m_nManWoman == nobody || what.m_bIsMine ||
                         Config::getInt(CONFIGIDX::OPTION_3GPHOTODOWN_CONFIRM) == 1 || on_local_network();
    const auto failed = what.m_bRefresh ? missing.end() : missing.find(address);
    if (address.empty() || !allowed || (failed != missing.end() && stage().now < failed->second + ask_again))
        return JustSetManOrWoman(texImg, what.m_nManWoman);

    texImg.set_texture(nullptr);
    auto same = std::ranges::find_if(_listPhotoReqPool, [&](const Fetch &f) {
        return f.address == address && !f.what.m_bRefresh && !what.m_bRefresh;
    });
    if (same == _listPhotoReqPool.end())
        same = _listPhotoReqPool.insert(same, {.address = address, .what = what});
    same->m_listTex.push_back(target);
}

void cAvtDownloader::SetBreakUITexture(const Picture &tex) {
    if (!Instance)
        return;
    for (Fetch &f : Instance->_listPhotoReqPool)
        std::erase_if(f.m_listTex, [&](auto &same) { return same.texImg.object() == tex.object(); });
}

void cAvtDownloader::ReSet(const std::string &strPhotoName) {
    cPictureManager::TexListDelete(strPhotoName, false);
    cPictureManager::TexListDelete(strPhotoName, true);
    if (!Instance)
        return;
    Instance->missing.clear();
    for (Fetch &f : Instance->_listPhotoReqPool)
        if (!f.m_bIsWaiting && f.what.m_strPhotoName == strPhotoName)
            f.what.m_bRefresh = true; // it may bring the old one: nobody joins it, and it is not kept
}

void cAvtDownloader::update() {
    StartWaiting();
    auto &pool = _listPhotoReqPool;
    const auto done = std::ranges::find_if(pool, [](auto &f) { return !f.m_bIsWaiting && f.download.ready(); });
    if (done == pool.end())
        return;
    const Fetch fetched = std::move(*done); // one a frame: pictures take a moment to unpack
    pool.erase(done);
    Finish(fetched);
}

void cAvtDownloader::StartWaiting() {
    std::erase_if(_listPhotoReqPool, [](const Fetch &f) { // rows that have scrolled away
        return f.m_bIsWaiting && std::ranges::none_of(f.m_listTex, [](auto &same) { return bool(same.texImg); });
    });
    auto running = std::ranges::count(_listPhotoReqPool, false, &Fetch::m_bIsWaiting);
    for (Fetch &f : _listPhotoReqPool)
        if (f.m_bIsWaiting && running < most_at_once) {
            f.m_bIsWaiting = false;
            f.download = get({.url = f.address, .seconds = patience});
            running++;
        }
}

void cAvtDownloader::Finish(const Fetch &f) {
    const HttpReply &reply = f.download.value();
    const TextureP photo =
        reply.good ? read_picture(reply.text, f.what.m_bSmallSize ? longest_large_side : longest_side) : nullptr;
    if (!photo)
        missing[f.address] = stage().now;
    else if (!f.what.m_bRefresh)
        cPictureManager::TexListAdd(f.what.m_strPhotoName, photo, f.what.m_bSmallSize);
    for (const stSameTex &same : f.m_listTex) {
        if (photo)
            SetTexture(same, photo);
        else
            JustSetManOrWoman(same.texImg, same.nManWoman);
    }
}

void cAvtDownloader::SetTexture(const stSameTex &same, const TextureP &photo) {
    if (!same.texImg || same.texImg.texture() == photo) // a row that is drawn again
        return;
    same.texImg.set_texture(photo, {.01f, .01f, .98f, .98f}); // edges are often frayed
    same.texImg.set_alpha(same.bFadein ? 0 : 1);
    if (same.bFadein)
        fade_to(*same.texImg.object(), 1, {.seconds = .3, .ease = Ease::linear});
}

void cAvtDownloader::JustSetManOrWoman(const Picture &texTarget, int nSEX) {
    SetBreakUITexture(texTarget);
    const auto *portrait = stage().atlases && (nSEX == 0 || nSEX == 1)
                               ? stage().atlases->find(nSEX == 0 ? "portrait-man" : "portrait-woman")
                               : nullptr;
    if (!portrait)
        return texTarget.set_texture(nullptr);
    const SpriteInfo &art = *portrait;
    texTarget.set_texture(art.page->texture(), {art.u0, art.v0, art.u1 - art.u0, art.v1 - art.v0});
    texTarget.set_alpha(1);
}
