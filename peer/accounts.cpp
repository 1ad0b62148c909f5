#include "peer/accounts.hpp"
#include "core/device_key.hpp"
#include <algorithm>
#include <boost/algorithm/string/case_conv.hpp>
#include <nlohmann/json.hpp>
#include <openssl/crypto.h>
#include <openssl/evp.h>

namespace peer {

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Account, id, email, nick, facebook, about, photo, new_photo, sex, gold,
                                                silver, safe, played, takes_mails, takes_push)

namespace {

using boost::to_lower_copy;

constexpr int rounds = 20'000, salt_size = 16, hash_size = 32;

std::string hashed(const std::string &text, const std::string &salt) {
    std::string hash(hash_size, 0);
    PKCS5_PBKDF2_HMAC(text.data(), text.size(), (const unsigned char *)salt.data(), salt.size(), rounds, EVP_sha256(),
                      hash_size, (unsigned char *)hash.data());
    return salt + hash;
}

std::string key(const std::string &id, Secret kind) {
    return (kind == Secret::password ? "password " : "safe code ") + to_lower_copy(id);
}

} // namespace

std::string random_key(int digits) {
    std::string key;
    for (unsigned char c : random_bytes(digits))
        key += "0123456789abcdef"[c & 15];
    return key;
}

Accounts::Accounts(const std::filesystem::path &folder) {
    if (folder.empty())
        return;
    create_directories(folder);
    kept.open(folder);
    for (auto &id : nlohmann::json::parse(kept.get<std::string>("accounts", "[]")))
        all[id] = std::make_shared<Account>(
            nlohmann::json::parse(kept.get<std::string>("account " + id.get<std::string>(), "{}")));
}

Accounts::AccountP Accounts::create(const Account &account, const std::string &password) {
    auto [at, is_new] = all.try_emplace(to_lower_copy(account.id));
    if (!is_new)
        return {};
    at->second = std::make_shared<Account>(account);
    nlohmann::json ids;
    for (auto &[id, known] : all)
        ids.push_back(id);
    save(account);
    set(account.id, Secret::password, password);
    kept.set("accounts", ids.dump());
    return at->second;
}

Accounts::AccountP Accounts::find(const std::string &id) const {
    auto at = all.find(to_lower_copy(id));
    return at == all.end() ? nullptr : at->second;
}
Accounts::AccountP Accounts::find_nick(const std::string &nick) const {
    auto at = std::find_if(all.begin(), all.end(),
                           [&](auto &a) { return to_lower_copy(a.second->nick) == to_lower_copy(nick); });
    return nick.empty() || at == all.end() ? nullptr : at->second;
}
Accounts::AccountP Accounts::find_facebook(const std::string &user) const {
    auto at = std::find_if(all.begin(), all.end(), [&](auto &a) { return a.second->facebook == user; });
    return at == all.end() ? nullptr : at->second;
}

void Accounts::save(const Account &account) {
    kept.set("account " + to_lower_copy(account.id), nlohmann::json(account).dump());
}

bool Accounts::has(const std::string &id, Secret kind) const { return kept.has(key(id, kind)); }

bool Accounts::check(const std::string &id, Secret kind, const std::string &text) const {
    std::string right = kept.get<std::string>(key(id, kind), "");
    if (right.size() != salt_size + hash_size)
        return false;
    std::string given = hashed(text, right.substr(0, salt_size));
    return CRYPTO_memcmp(given.data(), right.data(), right.size()) == 0;
}

void Accounts::set(const std::string &id, Secret kind, const std::string &text) {
    kept.set(key(id, kind), hashed(text, random_bytes(salt_size)));
}

void Accounts::keep_picture(const std::string &name, const std::string &bytes) { kept.set("picture " + name, bytes); }
std::string Accounts::picture(const std::string &name) const { return kept.get<std::string>("picture " + name, ""); }

std::string Accounts::open_session(const std::string &id) { return sessions[id] = random_key(); }

bool Accounts::has_session(const std::string &id, const std::string &key) const {
    auto at = sessions.find(id);
    return at != sessions.end() && at->second.size() == key.size() &&
           CRYPTO_memcmp(at->second.data(), key.data(), key.size()) == 0;
}

std::optional<std::string> Accounts::session_owner(const std::string &key) const {
    for (auto &[id, own] : sessions)
        if (has_session(id, key))
            return id;
    return {};
}

} // namespace peer
