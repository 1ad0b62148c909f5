#pragma once
#include "engine/device/get.hpp"
#include <string>

// The password of the safe box. The results tell whether the server has accepted it.
struct webSafeBoxLogin {
    static Download<bool> SafeBoxLogin(const std::string &strID, const std::string &strPassword);
};
struct webSetSafeBoxPassword { // the first one
    static Download<bool> SetSafeBoxPassword(const std::string &strID, const std::string &strPassword);
};
