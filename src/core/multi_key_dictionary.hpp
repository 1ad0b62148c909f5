#pragma once
#include <map>

// Offered, but nothing calls it.

// A table of tables: table[key1][key2]. Asking for a new key1 adds an empty inner table.
template <class T1, class T2, class T3> class MultiKeyDictionary : public std::map<T1, std::map<T2, T3>> {
  public:
    using std::map<T1, std::map<T2, T3>>::map;
    bool ContainsKey(const T1 &key1, const T2 &key2) const {
        auto inner = this->find(key1);
        return inner != this->end() && inner->second.contains(key2);
    }
};
