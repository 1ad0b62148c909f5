#include "web/www_manager.hpp"
#include "engine/options.hpp"
#include "web/address.hpp"
#include "web/reply.hpp"

std::string cWWWManager::Get_Url(WEBURL eUrl) {
#define ADDRESS(name, address) address,
    static const std::string addresses[] = {WEB_ADDRESSES(ADDRESS)};
#undef ADDRESS
    const std::string &address = addresses[int(eUrl)];
    if (_strURL.empty())
        return "";
    if (!address.starts_with("/"))
        return address;
    return (address.find("upload") == address.npos ? _strURL : _strURLPhoto) + address;
}

void cWWWManager::ReadServerInfo(std::string_view text) {
    Reply reply = json_reply(text);
    int state = reply.number(0);
    bool usable = is_private(reply[2]); // logins go there; a closed server may name none
    if (state < 0 || (state == 0 && !usable))
        return;
    _nServerState = state;
    _strServerMsg = reply[1];
    _strURL = usable ? reply[2] : "";
    _strURLPhoto = reply[3];
}
