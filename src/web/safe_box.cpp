#include "web/safe_box.hpp"
#include "web/www_manager.hpp"

static Download<bool> ask(WEBURL page, const std::string &id, const std::string &password) {
    return get(cWWWManager::Request(page, {{"uid", id}, {"upwd", password}}),
               [](const HttpReply &reply) { return reply.good && accepted(json_reply(reply.text)); });
}

Download<bool> webSafeBoxLogin::SafeBoxLogin(const std::string &strID, const std::string &strPassword) {
    return ask(WEBURL::REQ_LOGIN_BOX, strID, strPassword);
}

Download<bool> webSetSafeBoxPassword::SetSafeBoxPassword(const std::string &strID, const std::string &strPassword) {
    return ask(WEBURL::REQ_SET_BOX_PASSWORD, strID, strPassword);
}
