#pragma once
#include "engine/device/store.hpp"
#include <cstdint>
#include <memory>
#include <optional>

namespace peer {

std::string random_key(int digits = 32); // hexadecimal, for sessions and first passwords

struct Account {
    std::string id, email, nick, facebook, about;
    std::string photo, new_photo; // names; a new one waits for approval
    int sex = 0;
    int takes_mails = 1, takes_push = 1;
    int64_t gold = 0, silver = 0, safe = 0, played = 0;
};

enum class Secret { password, safe_code };

// Who may play, and what a player has when he comes back. An account is one object for all who ask for it; save()
// writes it to the folder. Secrets are kept salted and hashed.
class Accounts {
  public:
    explicit Accounts(const std::filesystem::path &folder = {}); // without a folder nothing outlives this object

    using AccountP = std::shared_ptr<Account>;
    AccountP create(const Account &, const std::string &password); // null: the id is taken
    AccountP find(const std::string &id) const;                    // small and capital letters are the same
    AccountP find_nick(const std::string &) const;
    AccountP find_facebook(const std::string &) const;
    void save(const Account &);

    bool has(const std::string &id, Secret) const;
    bool check(const std::string &id, Secret, const std::string &text) const;
    void set(const std::string &id, Secret, const std::string &text);

    bool knows_purchase(const std::string &token) const { return kept.has("purchase " + token); } // its gold is paid
    void keep_purchase(const std::string &token) { kept.set("purchase " + token, 1); }

    void keep_picture(const std::string &name, const std::string &bytes);
    std::string picture(const std::string &name) const; // "" if there is none

    std::string open_session(const std::string &id); // the key that the lobby and the tables ask for
    bool has_session(const std::string &id, const std::string &key) const;
    std::optional<std::string> session_owner(const std::string &key) const;

  private:
    Store kept;
    std::map<std::string, AccountP> all;         // by id in small letters
    std::map<std::string, std::string> sessions; // by account
};

} // namespace peer
