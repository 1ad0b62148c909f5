#pragma once
#include <filesystem>
#include <string>
#include <vector>

// For translators: finds the lines of the program that hold any of some texts. The typing method is passed over, since
// its letters are no texts.
class LanguageSearcher {
  public:
    static inline std::vector<std::filesystem::path> FileList; // of the last search
    static inline std::vector<std::string> LanguageList;       // of all searches, each line once

    static void FindText(const std::filesystem::path &folder, const std::vector<std::string> &contains);

  private:
    static void SetCSFile(const std::filesystem::path &folder); // what can't be read is left out
};
