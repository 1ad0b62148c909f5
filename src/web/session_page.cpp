#include "web/session_page.hpp"
#include "core/global_infos.hpp"
#include "web/address.hpp"

std::string session_page(const std::string &address) {
    if (!is_web_address(address))
        return {};
    using g = cGlobalInfos;
    return with_query(address, {{"sid", is_private(address) ? g::_g_strLoginPassword : ""},
                                {"ccode", g::_g_strClientCode},
                                {"gversion", g::_g_strVersion},
                                {"platform", g::GetPlatformString()},
                                {"partnerid", g::_g_strPartnerID},
                                {"gcode", g::_g_strGameCode}});
}
