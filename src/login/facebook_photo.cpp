#include "login/facebook_photo.hpp"
#include "core/encrypted_player_prefs.hpp"
#include "core/global_infos.hpp"
#include "engine/draw.hpp"
#include "engine/log.hpp"
#include "engine/options.hpp"
#include "engine/stage.hpp"
#include "engine/store.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/loading.hpp"
#include "web/www_manager.hpp"

static constexpr const char *uploaded_last = "FBPHOTOKEY";

void cFacebookPhotoUpload::StartProcess() {
    if (!Instance)
        stage().survivors().add("facebook-photo").add_component<cFacebookPhotoUpload>();
    Instance->process.stop();
    const auto &me = cGlobalInfos::_g_pacMainMyInfo;
    const std::string id = me && me->nACCOUNTTYPE != 0 ? me->szFACEBOOKIDNO : "";
    if (!id.empty() && std::ranges::all_of(id, [](uint8_t c) { return isalnum(c); }))
        Instance->process = Instance->start(
            Instance->Synchronize(setting("facebook_graph") + "/" + id + "/picture?width=600&height=600&type=square"));
}

// As a PNG; "" for anything but a picture, and for the tiny one of a player who has none.
static std::string photo_file(const std::string &picture) {
    try {
        const Image image = Image::decode(std::as_bytes(std::span(picture)));
        if (image.w == 8 && image.h == 8)
            return "";
        const auto png = image.png();
        return {reinterpret_cast<const char *>(png.data()), png.size()};
    } catch (const std::exception &e) {
        log_line("the Facebook picture: {}", e.what());
        return "";
    }
}

Routine cFacebookPhotoUpload::Synchronize(std::string picture) {
    const std::string account = cGlobalInfos::_g_strLoginID;
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
    const HttpReply now = co_await get({.url = picture, .seconds = cGlobalInfos::_g_fLoadingTime});
    const std::string key = account + " " + EncryptedPlayerPrefs::Md5(now.text);
    const bool changed = now.good && store().get<std::string>(uploaded_last, "") != key;
    if (const std::string photo = changed ? photo_file(now.text) : ""; !photo.empty()) {
        HttpRequest upload = cWWWManager::Request(WEBURL::URL_UPLOAD_PHOTO);
        upload.files = {{"fileupload", account + ".png", "image/png", photo}};
        if ((co_await get(std::move(upload))).good) {
            store().set(uploaded_last, key);
            bRefreshInterfacePhoto = true;
            cSocketProcess::req_UserPhotoInfo();
            co_return;
        }
    }
    PANEL_Loading::StopLoading();
}
