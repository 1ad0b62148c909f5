#pragma once
#include <string>

// Values in the client's store, each beside a check text made of it. A value that was edited by hand, or written by
// another program, reads as the caller's default.
class EncryptedPlayerPrefs {
  public:
    static void SetInt(const std::string &key, int value);
    static void SetString(const std::string &key, const std::string &value);
    static int GetInt(const std::string &key, int defaultValue = 0);
    static std::string GetString(const std::string &key, const std::string &defaultValue = "");
    static std::string Md5(const std::string &text); // 32 lower-case digits

    // ---- offered, but nothing calls them
    static void SetFloat(const std::string &key, float value);
    static float GetFloat(const std::string &key, float defaultValue = 0);
    static bool HasKey(const std::string &key);
    static void DeleteKey(const std::string &key);
};
