#include "web/www_manager.hpp"
#include "engine/basics/log.hpp"
#include "engine/device/options.hpp"

std::string cWWWManager::Get_Url(WEBURL eUrl) {
#define ADDRESS(name, address) address,
    static const std::string addresses[] = {WEB_ADDRESSES(ADDRESS)};
#undef ADDRESS
    const std::string &address = addresses[int(eUrl)];
    if (_strURL.empty())
        return "";
    if (!address.starts_with("/"))
        return address;
    const std::string &base = address.find("upload") == address.npos ? _strURL : _strURLPhoto;
    return base.empty() ? "" : base + address;
}

HttpRequest cWWWManager::Request(WEBURL eUrl, Query query) { return {.url = with_query(Get_Url(eUrl), query)}; }

Download<Reply> cWWWManager::StartDownloadURL(WEBURL eUrl, Query query) {
    return get(Request(eUrl, query), [](const HttpReply &reply) { return json_reply(reply.good ? reply.text : ""); });
}

void cWWWManager::ReadServerInfo(std::string_view text) {
    Reply reply = json_reply(text);
    int state = reply.number(0);
    bool usable = is_private(reply[2]); // logins go there; a closed server may name none
    if (state < 0)
        return;
    if (state == 0 && !usable)
        return log_line("the server information is refused: its web address is neither https nor on this machine");
    _nServerState = state;
    _strServerMsg = reply[1];
    _strURL = usable ? reply[2] : "";
    _strURLPhoto = is_private(reply[3]) ? reply[3] : ""; // uploads carry the account
}
