#include "core/config.hpp"
#include "core/device_key.hpp"
#include "core/encrypted_player_prefs.hpp"

namespace {

template <class T> struct Setting {
    const char *name;
    T otherwise;
};
#define ROW(name, otherwise) {#name, otherwise},
constexpr Setting<int> ints[] = {INT_SETTINGS(ROW)};
constexpr Setting<const char *> strings[] = {STRING_SETTINGS(ROW)};
#undef ROW

// The row of a setting, null for one of the other type.
template <class T, size_t N> const Setting<T> *find(const Setting<T> (&rows)[N], CONFIGIDX first, CONFIGIDX wanted) {
    auto row = size_t(int(wanted) - int(first));
    return row < N ? &rows[row] : nullptr;
}
auto find_int(CONFIGIDX wanted) { return find(ints, CONFIGIDX(0), wanted); }
auto find_string(CONFIGIDX wanted) { return find(strings, CONFIGIDX::LOGIN_ID, wanted); }

} // namespace

int Config::getInt(CONFIGIDX Idx) {
    auto *setting = find_int(Idx);
    return setting ? EncryptedPlayerPrefs::GetInt(setting->name, setting->otherwise) : 0;
}

void Config::setInt(CONFIGIDX Idx, int nValue) {
    if (auto *setting = find_int(Idx))
        EncryptedPlayerPrefs::SetInt(setting->name, nValue);
}

std::string Config::getString(CONFIGIDX Idx) {
    auto *setting = find_string(Idx);
    std::string stored = setting ? EncryptedPlayerPrefs::GetString(setting->name, setting->otherwise) : "";
    return Idx == CONFIGIDX::LOGIN_PASS ? unlocked(stored) : stored;
}

void Config::setString(CONFIGIDX Idx, const std::string &szValue) {
    if (auto *setting = find_string(Idx))
        EncryptedPlayerPrefs::SetString(setting->name, Idx == CONFIGIDX::LOGIN_PASS ? locked(szValue) : szValue);
}
