/*
 * Reads the web server's replies about apps, version and Facebook reward into members, taking
 * fields by their position, so their order must match the server's.
 */
#include "web/app_infos.hpp"
#include "web/reply.hpp"
#include <algorithm>

bool webAppInfos::ProcessAppInfos_josn(std::string_view strReply) {
    for (const Reply &app : json_replies(strReply, "gamelist"))
        appList.push_back({.szGameCode = app[0],
                           .bOpen = app[1] == "O",
                           .szAndroidUrl = app[2],
                           .szIOSUrl = app[3],
                           .execAndroid = app[4],
                           .execIOS = app[5],
                           .iconURL = app[6],
                           .infoEnglish = app[7],
                           .infoVietnam = app[8]});
    return has_json_list(strReply, "gamelist");
}

// Null if no app has this code; otherwise it points into appList itself, not to a copy.
const APP_STATE *webAppInfos::GetAppGameInfo(const std::string &szGameCode) {
    auto found = std::ranges::find(appList, szGameCode, &APP_STATE::szGameCode);
    return found == appList.end() ? nullptr : &*found;
}

// An empty reply keeps the version read before, and that is returned.
const std::string &webVersion::ProcessVersionInfo_json(std::string_view strReply) {
    if (const Reply reply = json_reply(strReply); !reply.empty())
        versionConfirm = reply[0];
    return versionConfirm;
}

void webFacebookRewardInfo::ProcessFacebookRewardInfo_json(std::string_view strReply) {
    const Reply reply = json_reply(strReply);
    // A reply that is too short leaves both values as they were, rather than change one of them.
    if (reply.size() < 2)
        return;
    _nBtnSet = reply.number(0, 0);
    _strReward = reply[1];
}
