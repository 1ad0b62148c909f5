#include "peer/accounts.hpp"
#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <sqlite3.h>
#include <stdexcept>

namespace peer {
namespace {

constexpr int rounds = 20'000, salt_size = 16, hash_size = 32;

std::string random_bytes(int n) {
    std::string bytes(n, 0);
    if (RAND_bytes((unsigned char *)bytes.data(), n) != 1)
        throw std::runtime_error("no random numbers");
    return bytes;
}

std::string hashed(const std::string &text, const std::string &salt) {
    std::string hash(hash_size, 0);
    PKCS5_PBKDF2_HMAC(text.data(), text.size(), (const unsigned char *)salt.data(), salt.size(), rounds, EVP_sha256(),
                      hash_size, (unsigned char *)hash.data());
    return salt + hash;
}

// One statement: bind what it needs, then step through its rows.
class Query {
  public:
    Query(sqlite3 *d, const std::string &sql) : database(d) {
        if (sqlite3_prepare_v2(database, sql.c_str(), -1, &statement, nullptr) != SQLITE_OK)
            throw std::runtime_error(sqlite3_errmsg(database));
    }
    ~Query() { sqlite3_finalize(statement); }
    Query(const Query &) = delete;

    Query &operator<<(const std::string &text) {
        sqlite3_bind_text(statement, ++bound, text.data(), text.size(), SQLITE_TRANSIENT);
        return *this;
    }
    Query &operator<<(int64_t number) {
        sqlite3_bind_int64(statement, ++bound, number);
        return *this;
    }
    Query &blob(const std::string &bytes) {
        sqlite3_bind_blob(statement, ++bound, bytes.data(), bytes.size(), SQLITE_TRANSIENT);
        return *this;
    }
    bool step() {
        int result = sqlite3_step(statement);
        if (result != SQLITE_ROW && result != SQLITE_DONE)
            throw std::runtime_error(sqlite3_errmsg(database));
        return result == SQLITE_ROW;
    }
    std::string text() {
        int at = column++;
        auto *bytes = (const char *)sqlite3_column_blob(statement, at);
        return {bytes ? bytes : "", size_t(sqlite3_column_bytes(statement, at))};
    }
    int64_t number() { return sqlite3_column_int64(statement, column++); }

  private:
    sqlite3 *database;
    sqlite3_stmt *statement = nullptr;
    int bound = 0, column = 0;
};

const char *const tables = R"(
    create table if not exists accounts (id text primary key collate nocase, email text, nick text collate nocase,
        facebook text, about text, photo text, new_photo text, sex, gold, silver, safe, played);
    create table if not exists secrets (id text collate nocase, kind, hash, primary key (id, kind));
    create table if not exists pictures (name text primary key, bytes);
)";
const std::string columns = "id, email, nick, facebook, about, photo, new_photo, sex, gold, silver, safe, played";

} // namespace

std::string random_key(int digits) {
    std::string key;
    for (unsigned char c : random_bytes(digits))
        key += "0123456789abcdef"[c & 15];
    return key;
}

struct Accounts::Impl {
    sqlite3 *database = nullptr;
    std::map<std::string, AccountP> loaded;
    std::map<std::string, std::string> sessions;

    std::string hash(const std::string &id, Secret kind) const {
        Query query(database, "select hash from secrets where id = ? and kind = ?");
        query << id << int64_t(kind);
        return query.step() ? query.text() : "";
    }
    AccountP read(const char *key, const std::string &value) {
        Query row(database, "select " + columns + " from accounts where " + key + " = ?");
        row << value;
        if (value.empty() || !row.step())
            return {};
        Account a;
        for (auto *text : {&a.id, &a.email, &a.nick, &a.facebook, &a.about, &a.photo, &a.new_photo})
            *text = row.text();
        a.sex = row.number();
        for (auto *number : {&a.gold, &a.silver, &a.safe, &a.played})
            *number = row.number();
        auto &known = loaded[a.id];
        return known ? known : known = std::make_shared<Account>(a);
    }
    void write(const char *verb, const Account &a) {
        Query query(database, std::string(verb) + " into accounts (" + columns + ") values (?,?,?,?,?,?,?,?,?,?,?,?)");
        query << a.id << a.email << a.nick << a.facebook << a.about << a.photo << a.new_photo << int64_t(a.sex)
              << a.gold << a.silver << a.safe << a.played;
        query.step();
    }
};

Accounts::Accounts(const std::filesystem::path &folder) : my(std::make_unique<Impl>()) {
    if (!folder.empty())
        create_directories(folder);
    std::string file = folder.empty() ? ":memory:" : (folder / "accounts.sqlite").string();
    if (sqlite3_open(file.c_str(), &my->database) != SQLITE_OK ||
        sqlite3_exec(my->database, tables, nullptr, nullptr, nullptr) != SQLITE_OK) {
        std::string why = sqlite3_errmsg(my->database);
        sqlite3_close(my->database);
        throw std::runtime_error(file + ": " + why);
    }
}
Accounts::~Accounts() { sqlite3_close(my->database); }

Accounts::AccountP Accounts::create(const Account &account, const std::string &password) {
    if (find(account.id))
        return {};
    my->write("insert", account);
    set(account.id, Secret::password, password);
    return find(account.id);
}

Accounts::AccountP Accounts::find(const std::string &id) const { return my->read("id", id); }
Accounts::AccountP Accounts::find_nick(const std::string &nick) const { return my->read("nick", nick); }
Accounts::AccountP Accounts::find_facebook(const std::string &user) const { return my->read("facebook", user); }

void Accounts::save(const Account &account) { my->write("replace", account); }

bool Accounts::has(const std::string &id, Secret kind) const { return !my->hash(id, kind).empty(); }

bool Accounts::check(const std::string &id, Secret kind, const std::string &text) const {
    std::string right = my->hash(id, kind);
    if (right.size() != salt_size + hash_size)
        return false;
    std::string given = hashed(text, right.substr(0, salt_size));
    return CRYPTO_memcmp(given.data(), right.data(), right.size()) == 0;
}

void Accounts::set(const std::string &id, Secret kind, const std::string &text) {
    Query query(my->database, "replace into secrets (id, kind, hash) values (?, ?, ?)");
    (query << id << int64_t(kind)).blob(hashed(text, random_bytes(salt_size)));
    query.step();
}

void Accounts::keep_picture(const std::string &name, const std::string &bytes) {
    Query query(my->database, "replace into pictures (name, bytes) values (?, ?)");
    (query << name).blob(bytes);
    query.step();
}

std::string Accounts::picture(const std::string &name) const {
    Query query(my->database, "select bytes from pictures where name = ?");
    query << name;
    return query.step() ? query.text() : "";
}

std::string Accounts::open_session(const std::string &id) { return my->sessions[id] = random_key(); }

bool Accounts::has_session(const std::string &id, const std::string &key) const {
    auto at = my->sessions.find(id);
    return at != my->sessions.end() && at->second.size() == key.size() &&
           CRYPTO_memcmp(at->second.data(), key.data(), key.size()) == 0;
}

std::optional<std::string> Accounts::session_owner(const std::string &key) const {
    for (auto &[id, own] : my->sessions)
        if (has_session(id, key))
            return id;
    return {};
}

} // namespace peer
