#include "engine/device/store.hpp"
#include "engine/basics/log.hpp"
#include <cstring>
#include <ranges>
#include <sqlite3.h>

namespace {

// One run of a statement; the values of `?` are bound in order.
class Query {
  public:
    Query(sqlite3 *file, const char *sql) {
        if (int error = sqlite3_prepare_v2(file, sql, -1, &query, nullptr))
            result = error;
    }
    ~Query() { sqlite3_finalize(query); }
    Query(const Query &) = delete;

    void bind(int value) { sqlite3_bind_int(query, ++bound, value); }
    void bind(float value) { sqlite3_bind_double(query, ++bound, value); }
    void bind(const std::string &value) {
        sqlite3_bind_text(query, ++bound, value.data(), int(value.size()), SQLITE_TRANSIENT);
    }
    bool row() {
        if (result == SQLITE_ROW)
            result = sqlite3_step(query);
        return result == SQLITE_ROW;
    }
    int end() { // runs on to the end: SQLITE_DONE or an error
        while (row()) {
        }
        return result;
    }

    std::string text(int column) const {
        auto *text = reinterpret_cast<const char *>(sqlite3_column_text(query, column));
        return text ? std::string(text, sqlite3_column_bytes(query, column)) : "";
    }
    Store::Value value(int column) const {
        switch (sqlite3_column_type(query, column)) {
        case SQLITE_INTEGER: return sqlite3_column_int(query, column);
        case SQLITE_FLOAT: return float(sqlite3_column_double(query, column));
        default: return text(column);
        }
    }

  private:
    sqlite3_stmt *query = nullptr;
    int bound = 0, result = SQLITE_ROW;
};

int run(sqlite3 *file, const char *sql) { return Query(file, sql).end(); }

void report(const char *what, int result) { log_line("Settings: {}: {}", what, sqlite3_errstr(result)); }

} // namespace

void Store::Close::operator()(sqlite3 *file) const { sqlite3_close(file); }

void Store::open(const std::filesystem::path &folder) {
    home = folder;
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    int result = load();
    if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB) {
        report("the file is set aside", result);
        for (std::string name : {"settings.db", "settings.db-wal", "settings.db-shm"})
            std::filesystem::rename(folder / name, folder / ("damaged-" + name), ignored);
        result = load();
    }
    if (result != SQLITE_DONE) {
        report("nothing will be stored", result);
        load("?immutable=1"); // reading alone would still want to write its log beside the file
        file.reset();
    }
}

int Store::load(const char *how) {
    values.clear();
    file.reset();
    std::string address = "file:";
    for (const char c : (home / "settings.db").string())
        address += std::strchr("%?#", c) ? fmt::format("%{:02x}", c) : std::string(1, c);
    sqlite3 *opened = nullptr;
    const int error = sqlite3_open_v2((address + how).c_str(), &opened,
                                      SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_URI, nullptr);
    file.reset(opened);
    if (error)
        return error;
    sqlite3_busy_timeout(opened, 1000);
    Query check(opened, "PRAGMA quick_check(1)");
    if (check.row() && check.text(0) != "ok")
        return SQLITE_CORRUPT;
    if (int result = check.end(); result != SQLITE_DONE)
        return result;
    // With a write-ahead log a write doesn't wait for the disk; only a power failure can lose the latest ones.
    run(opened, "PRAGMA journal_mode = WAL");
    run(opened, "PRAGMA synchronous = NORMAL");
    run(opened, "CREATE TABLE IF NOT EXISTS entries (key TEXT PRIMARY KEY, value) WITHOUT ROWID");
    Query all(opened, "SELECT key, value FROM entries");
    while (all.row())
        values.insert_or_assign(all.text(0), all.value(1));
    return all.end();
}

void Store::set(const Entries &entries) {
    std::vector<std::string> keys;
    for (auto &[key, value] : entries) {
        values.insert_or_assign(key, value);
        keys.push_back(key);
    }
    save(keys);
}

void Store::clear() {
    const auto keys = std::views::keys(values);
    erase({keys.begin(), keys.end()});
}

void Store::erase(const std::vector<std::string> &keys) {
    for (auto &key : keys)
        values.erase(key);
    save(keys);
}

void Store::save(const std::vector<std::string> &keys) {
    if (!file)
        return;
    int result = run(file.get(), "BEGIN IMMEDIATE");
    for (auto &key : keys) {
        if (result != SQLITE_DONE)
            break;
        auto found = values.find(key);
        Query write(file.get(), found == values.end() ? "DELETE FROM entries WHERE key = ?"
                                                      : "INSERT OR REPLACE INTO entries VALUES (?, ?)");
        write.bind(key);
        if (found != values.end())
            std::visit([&](auto &value) { write.bind(value); }, found->second);
        result = write.end();
    }
    if (result == SQLITE_DONE)
        result = run(file.get(), "COMMIT");
    if (result != SQLITE_DONE) {
        report("a change is not stored", result);
        run(file.get(), "ROLLBACK");
    }
}

Store &store() {
    static Store clients;
    return clients;
}
