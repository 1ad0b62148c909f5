#include "login/facebook_photo.hpp"
#include "core/encrypted_player_prefs.hpp"
#include "core/global_infos.hpp"
#include "engine/basics/log.hpp"
#include "engine/device/options.hpp"
#include "engine/device/store.hpp"
#include "engine/scene/stage.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/socket_process.hpp"
#include "net/game_socket.hpp"
#include "ui/loading.hpp"
#include "web/file_uploader.hpp"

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

// Nothing for anything but a picture, and for the tiny one of a player who has none.
static std::optional<Image> read_picture(const std::string &file) {
    try {
        Image image = Image::decode(std::as_bytes(std::span(file)));
        if (image.w != 8 || image.h != 8)
            return image;
    } catch (const std::exception &e) {
        log_line("the Facebook picture: {}", e.what());
    }
    return std::nullopt;
}

Routine cFacebookPhotoUpload::Synchronize(std::string picture) {
    const std::string account = cGlobalInfos::_g_strLoginID;
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
    const HttpReply now = co_await get({.url = picture});
    const std::string key = account + " " + EncryptedPlayerPrefs::Md5(now.text);
    const bool still_here = account == cGlobalInfos::_g_strLoginID;
    const bool changed = now.good && still_here && store().get<std::string>(uploaded_last, "") != key;
    if (const auto photo = changed ? read_picture(now.text) : std::nullopt) {
        if ((co_await cFileUpLoader::Upload(*photo)).empty()) {
            store().set(uploaded_last, key);
            bRefreshInterfacePhoto = true;
            if (GameSocket.isActive()) // only the player may bring a dead connection back
                co_return cSocketProcess::req_UserPhotoInfo();
        }
    }
    PANEL_Loading::StopLoading();
}
