#pragma once
#include "core/app_state.hpp"
#include <string>
#include <string_view>
#include <vector>

// What the web server says about the portal and this client; the login screen asks once in a run.

class webAppInfos {
  public:
    static inline std::vector<APP_STATE> appList;                // the portal's games and applications
    static bool ProcessAppInfos_josn(std::string_view strReply); // false: it is no such list, and nothing changes
    static const APP_STATE *GetAppGameInfo(const std::string &szGameCode); // null: none of that code
};

class webVersion {
  public:
    static inline std::string versionConfirm; // "N": this client is too old; "" before any answer
    static const std::string &ProcessVersionInfo_json(std::string_view strReply);
};

class webFacebookRewardInfo {
  public:
    static inline int _nBtnSet = 0;
    static inline std::string _strReward; // an amount of money for the first login by Facebook
    static void ProcessFacebookRewardInfo_json(std::string_view strReply);
};
