/*
 * Carries out what the client's global state needs beyond plain assignment: the chat log's limit,
 * the logout, and the translation of scene, game and platform names. The scene questions go by the
 * name cSceneManager reports, so their answers change as soon as a change of scene begins.
 * Platform names and codes are matched through one table in both directions.
 */
#include "core/global_infos.hpp"
#include "core/config.hpp"
#include "core/scene_manager.hpp"
#include "core/text_tables.hpp"
#include "engine/device/options.hpp"
#include <map>

void cGlobalInfos::ChatLogAdd(std::string msg) {
    if (listChatLog.size() >= 50)
        listChatLog.pop_front();
    listChatLog.push_back(std::move(msg));
}

void cGlobalInfos::SetBuildInfo(std::string version, std::string gameCode, std::string debugCode) {
    _g_strVersion = std::move(version);
    _g_strGameCode = std::move(gameCode);
    _g_strWebServerSetTarget = std::move(debugCode);
}

void cGlobalInfos::ClearInfos(bool bLoginInfoClear) {
    // Without the flag _g_bLogin keeps its value, while login id, password and copies go in either
    // case.
    if (bLoginInfoClear)
        _g_bLogin = false;
    _g_strLoginID.clear();
    _g_strLoginPassword.clear();
    Config::setInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE, 0);
    // Resetting drops only this class's share, so a message that someone else still holds stays
    // alive. _g_pacGameList and _g_pacIntoRoomOK are not in the list and outlast the logout.
    const auto forget = [](auto &...copies) { (copies.reset(), ...); };
    forget(_g_pacMainMyInfo, _g_pacGiftBoxCount, _g_pacMessageCount, _g_pacSafeState, _g_pacOptionNewCount,
           _g_pacShopTooltip, _g_pacPlayTime, _g_pacLobbyMyInfo, _g_pacSaveMoneyInfo, _g_pacQuestCount,
           _g_pacGameChannel);
}

__SCENECODE cGlobalInfos::GetSceneCode() {
    const std::string &scene = cSceneManager::scene();
    return scene == _g_strLoginSceneName   ? __SCENECODE::LOGIN
           : scene == _g_strMainSceneName  ? __SCENECODE::MAIN
           : scene == _g_strLobbySceneName ? __SCENECODE::LOBBY
                                           : __SCENECODE::ELSEWHERE;
}

bool cGlobalInfos::IsTableScene() { return cSceneManager::scene().starts_with("Game"); }

std::string cGlobalInfos::GetGameVietName(const std::string &strGameCode) {
    using enum LTEXTUIIDX;
    static const std::map<std::string, LTEXTUIIDX> names = {{"01", T_TIENLEN}, {"02", T_TIENLEN1VS1}, {"03", T_HOLDEM},
                                                            {"04", T_XITO},    {"05", T_BIXA},        {"06", T_PHOM},
                                                            {"07", T_DOMINO}};
    // A code outside the table, such as "00" for no game, gives an empty text.
    auto name = names.find(strGameCode);
    return name == names.end() ? "" : LTEXTUI::get(name->second);
}

// UNIDENTIFIED has no row here, which is why GetPlatformString() answers "" until a platform is
// set.
static const std::pair<const char *, __PLATFORMCODE> platforms[] = {
    {"PC", __PLATFORMCODE::PC}, {"ANDROID", __PLATFORMCODE::ANDROID}, {"IOS", __PLATFORMCODE::IOS}};

void cGlobalInfos::SetPlatform(const std::string &name) {
    // The names must match exactly, capitals included; any other throws and leaves the platform as
    // it was.
    for (auto &[known, code] : platforms)
        if (name == known) {
            _g_ePlatformCode = code;
            return;
        }
    throw OptionError("the platform is PC, ANDROID or IOS, not \"" + name + "\"");
}

std::string cGlobalInfos::GetPlatformString() {
    for (auto &[name, code] : platforms)
        if (_g_ePlatformCode == code)
            return name;
    return "";
}
