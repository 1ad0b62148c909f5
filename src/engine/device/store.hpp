#pragma once
#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

struct sqlite3;

// Small values that outlive the program: whole numbers, fractions and texts by key. They are read from memory; what is
// written is on the device when the call returns, and a crash at any moment leaves either the old values or the new.
class Store {
  public:
    using Value = std::variant<int, float, std::string>;
    using Entries = std::vector<std::pair<std::string, Value>>;

    // Takes over what the folder holds and writes there from now on; a damaged file is set aside, and all begins anew.
    // Before, and where the disk is full or can't be written, values live as long as the program.
    void open(const std::filesystem::path &folder);
    const std::filesystem::path &folder() const { return home; } // empty before open()

    // A key that is missing or holds another type answers with `otherwise`.
    template <class T> T get(std::string_view key, T otherwise) const {
        auto found = values.find(key);
        const T *value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : otherwise;
    }
    bool has(std::string_view key) const { return values.contains(key); }
    void set(std::string_view key, Value value) { set({{std::string(key), std::move(value)}}); }
    void set(const Entries &);                        // all of them or, after a crash, none
    void erase(const std::vector<std::string> &keys); // likewise
    void clear();

  private:
    struct Close {
        void operator()(sqlite3 *) const;
    };
    int load(const char *how = ""); // SQLite's result
    void save(const std::vector<std::string> &keys);

    std::filesystem::path home;
    std::map<std::string, Value, std::less<>> values;
    std::unique_ptr<sqlite3, Close> file;
};

Store &store(); // the client's
