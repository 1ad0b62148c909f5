/*
 * Keeps each value as three entries: the value, a check text and the index of the word that went
 * into this text. Writing picks the word at random; reading builds the text again from the stored
 * value and index, and gives the caller's default unless it equals the stored one. Both directions
 * go through check_text(), so a change to its format, to the private key or to the order of the
 * words turns entries written before into defaults.
 */
#include "core/encrypted_player_prefs.hpp"
#include "engine/basics/hex.hpp"
#include "engine/device/options.hpp"
#include "engine/device/store.hpp"
#include <fmt/format.h>
#include <openssl/evp.h>
#include <random>
#include <sstream>

namespace {

struct Secrets {
    std::string privateKey = setting("store_key");
    std::vector<std::string> keys;
    Secrets() {
        std::istringstream words(setting("store_check_keys"));
        for (std::string key; words >> key;)
            keys.push_back(key);
        if (keys.empty())
            throw OptionError("setting store_check_keys needs at least one word");
    }
};
const Secrets &secrets() {
    // Built on first use, so the settings are read once, and an empty word list throws at the
    // first read or write rather than at the start.
    static const Secrets all;
    return all;
}

std::string check_name(const std::string &key) { return key + "_encryption_check"; }
std::string used_name(const std::string &key) { return key + "_used_key"; }

const char *type_name(int) { return "int"; }
const char *type_name(float) { return "float"; }
const char *type_name(const std::string &) { return "string"; }

template <class T> std::string check_text(const T &value, int used) {
    auto &[privateKey, keys] = secrets();
    // The int 5 with index 1 hashes "int", the private key, the second word and 5, joined by
    // underscores. The type's name keeps the string "5" from passing for that int.
    return EncryptedPlayerPrefs::Md5(fmt::format("{}_{}_{}_{}", type_name(value), privateKey, keys[used], value));
}

template <class T> void write(const std::string &key, const T &value) {
    static std::mt19937 random{std::random_device{}()};
    // Both bounds are inclusive, hence the 1 taken off; Secrets makes sure that there is at least
    // one word.
    int used = std::uniform_int_distribution<int>(0, int(secrets().keys.size()) - 1)(random);
    store().set({{key, value}, {check_name(key), check_text(value, used)}, {used_name(key), used}});
}

template <class T> T read(const std::string &key, const T &otherwise) {
    T value = store().get(key, T{});
    int used = store().get(used_name(key), 0);
    // The index comes from the store and may be anything, so its range is tested before
    // check_text() uses it on the list.
    bool genuine = used >= 0 && used < int(secrets().keys.size()) &&
                   store().get(check_name(key), std::string()) == check_text(value, used);
    return genuine ? value : otherwise;
}

} // namespace

void EncryptedPlayerPrefs::SetInt(const std::string &key, int value) { write(key, value); }
void EncryptedPlayerPrefs::SetString(const std::string &key, const std::string &value) { write(key, value); }
int EncryptedPlayerPrefs::GetInt(const std::string &key, int defaultValue) { return read(key, defaultValue); }
std::string EncryptedPlayerPrefs::GetString(const std::string &key, const std::string &defaultValue) {
    return read(key, defaultValue);
}

std::string EncryptedPlayerPrefs::Md5(const std::string &text) {
    char digest[16];
    EVP_Digest(text.data(), text.size(), reinterpret_cast<unsigned char *>(digest), nullptr, EVP_md5(), nullptr);
    return hex_of({digest, sizeof digest});
}

// ---- offered, but nothing calls them

void EncryptedPlayerPrefs::SetFloat(const std::string &key, float value) { write(key, value); }

float EncryptedPlayerPrefs::GetFloat(const std::string &key, float defaultValue) { return read(key, defaultValue); }

bool EncryptedPlayerPrefs::HasKey(const std::string &key) { return store().has(key); }

void EncryptedPlayerPrefs::DeleteKey(const std::string &key) { store().erase({key, check_name(key), used_name(key)}); }
