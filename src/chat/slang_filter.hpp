#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// Masks bad words in what players write. They are found anywhere in a text, also with punctuation in between. An entry
// between two blanks is found as a whole word only.
class CSlangFilter {
  public:
    std::string filterSlang(std::string_view text); // "what the OOOO"; the first call reads the words of "Slang"
    void addSlang(std::string_view words);

    static CSlangFilter Instance;

  private:
    struct CSlangNode { // characters are told apart by their low byte only
        std::map<uint8_t, std::unique_ptr<CSlangNode>> children;
        bool _bLeafNode = false;
    };
    size_t match(std::u16string_view text) const; // how much of its beginning is a bad word

    CSlangNode nodeRoot;
};

// ---- offered, but nothing calls them

// A plainer filter with a list of its own: each entry is masked wherever it stands letter for letter.
class Slang {
  public:
    explicit Slang(const std::string &SlangDataBase); // a text resource, one entry a line
    std::string Filter(std::string msg) const;

  private:
    std::vector<std::string> slangList;
};
