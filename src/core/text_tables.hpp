#pragma once
#include "core/text_ids.hpp"
#include "engine/device/resources.hpp"
#include <string>
#include <string_view>
#include <vector>

// The texts of a resource, one a line behind a key that only people read: "T_OK,Đồng ý". In a text, \n stands for a
// line break. A line without text gives "null".
std::vector<std::string> parse_texts(const std::string &resource);

// For layouts: "T_OK" of LTEXTUI, "LTEXTHOLDEM.TEXT_OK" of another table; an unknown name stands for itself.
std::string text_named(std::string_view name);

// The text with a value in the place that it keeps for it: text_with("Chào @nick!", "@nick", nick)
std::string text_with(std::string text, std::string_view name, const std::string &value);

// One table of texts, in the language that was loaded last:
//     m_lbTitle.set_text(LTEXTUI::get(LTEXTUIIDX::T_LOGIN));
template <class Table, class Index> class TextTable {
  public:
    static inline std::vector<std::string> ltext;
    static inline bool bInit = false; // the last load succeeded

    static bool Init(const std::string &szFile) {
        auto resource = read_text_resource(szFile);
        ltext = parse_texts(resource.value_or(""));
        return resource.has_value();
    }
    static void Reset(int nLanguage) { // 0 or 1, one of the table's resources; anything else keeps the texts
        if ((nLanguage == 0 || nLanguage == 1) && Table::resources[nLanguage])
            bInit = Init(Table::resources[nLanguage]);
    }
    static const std::string &get(Index textidx) { // empty past the end; the first call loads resource 0
        static const std::string none;
        if (!bInit)
            Reset(0);
        return size_t(textidx) < ltext.size() ? ltext[size_t(textidx)] : none;
    }
};

// The first three name English first: whoever shows them begins with Reset(1) for Vietnamese.
struct LTEXTUI : TextTable<LTEXTUI, LTEXTUIIDX> {
    static constexpr const char *resources[] = {"Text/L_TEXT_UI_ENGLISH", "Text/L_TEXT_UI_VIETNAMESE"};
};
struct GAMELTEXTUI : TextTable<GAMELTEXTUI, GAMELTEXTUIIDX> { // Mau Binh
    static constexpr const char *resources[] = {"Text/L_GAMETEXT_UI_ENGLISH", "Text/L_GAMETEXT_UI_VIETNAMESE"};
};
struct DOMINOLTEXTUI : TextTable<DOMINOLTEXTUI, DOMINOLTEXTUIIDX> {
    static constexpr const char *resources[] = {"Text/L_DOMINOTEXT_UI_ENGLISH", "Text/L_DOMINOTEXT_UI_VIETNAMESE"};
};
struct LTEXTHOLDEM : TextTable<LTEXTHOLDEM, LTEXTHOLDEMIDX> {
    static constexpr const char *resources[] = {"Text/L_TEXT_HOLDEM_VIETNAM", "Text/L_TEXT_HOLDEM_KOR"};
};
struct LTEXTTIENLEN : TextTable<LTEXTTIENLEN, LTEXTTIENLENIDX> {
    static constexpr const char *resources[] = {"Text/L_TEXT_TIENLEN_VIETNAM", "Text/L_TEXT_TIENLEN_KOR"};
};
struct LTEXTTIENLENSOLO : TextTable<LTEXTTIENLENSOLO, LTEXTTIENLENSOLOIDX> {
    static constexpr const char *resources[] = {"Text/L_TEXT_TIENLENSOLO_VIETNAM", "Text/L_TEXT_TIENLENSOLO_KOR"};
};
struct LTEXTXITO : TextTable<LTEXTXITO, LTEXTXITOIDX> { // only Vietnamese, loaded by Reset(1) alone
    static constexpr const char *resources[] = {nullptr, "Text/TEXT_GAME_XITO_VIETNAMESE"};
};
