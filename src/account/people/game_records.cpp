/*
 * Shows a player's results per game, and the best hands of one game as rows of cards. A row takes
 * its numbers from the record and puts a colour code before the game's name. For hands, SetInfo
 * clears everything, picks the blocks that suit the game, and has Hand::Set fill them down to the
 * cards.
 */
#include "account/people/game_records.hpp"
#include "account/people/player_row.hpp"
#include "core/global_infos.hpp"
#include "core/keyed_texts.hpp"
#include "core/text_tables.hpp"
#include "ui/money/money_count.hpp"
#include "web/reply.hpp"
#include <fmt/format.h>

COMPONENT(GameRecordList);
COMPONENT(cUserJokbo);

using enum LTEXTUIIDX;

static std::string colour_code(const std::string &game) {
    static const std::map<std::string, const char *> codes = {
        {"01", "[986D91]"}, {"02", "[FFE760]"}, {"03", "[A94CC5]"}, {"04", "[FF6565]"},
        {"05", "[55C391]"}, {"06", "[85CDFF]"}, {"07", "[E8641B]"}};
    // An unlisted code adds no colour: 01 puts [986D91] before the name, 08 nothing.
    const auto found = codes.find(game);
    return found == codes.end() ? "" : found->second;
}

void ItemUserInfo::ItemSetting() {
    emblem.set_sprite(game_emblem(_info.szGAMECODE));
    m_lbGame.set_text(colour_code(_info.szGAMECODE) + cGlobalInfos::GetGameVietName(_info.szGAMECODE));
    m_lbWinCount.set_text(std::to_string(_info.nWINCNT));
    m_lbLoseCount.set_text(std::to_string(_info.nLOSECNT));
    m_lbTodayMoney.set_text(short_money(_info.nTODAYWINMONEY.value()));
    m_lbBestMoney.set_text(short_money(_info.nBESTWINMONEY.value()));
}

// ---- best hands

// ---- offered, but nothing calls them

void cUserJokbo::Clear() {
    for (Hand &hand : m_objBestHand) {
        hand.name.set_text("-");
        hand.money.set_text("-");
        hand.SetJokboCard("");
    }
    for (Label &count : m_lbBestHandCount)
        count.set_text("");
}

void cUserJokbo::SetInfo(const st00_GAMERECORD01 &record) {
    // Needed first, as count labels beyond the end of the list are not written below.
    Clear();
    const bool alone = record.szGAMECODE == "01";
    // For game 01 the BEST_WIN_ALONE block alone is active; for others, all but that one.
    for (size_t i = 0; i < m_objBestHand.size(); i++)
        m_objBestHand[i].object()->set_active((i == BEST_WIN_ALONE) == alone);
    m_objBestHand[OF_THE_MONTH].Set(LTEXTUI::get(T_PLUSGOLD), record.nBESTJOKBOMONEY.value(), record.szBESTJOKBOMONTH);
    m_objBestHand[alone ? BEST_WIN_ALONE : BEST_WIN].Set(LTEXTUI::get(T_BESTGOLD), record.nBESTWINMONEY.value(),
                                                         record.szBESTWINMONEYJOKBO);
    m_lbGameStatus.set_text(fmt::format("{} {} / {} {}", record.nWINGAMECOUNT.v, LTEXTUI::get(T_WIN),
                                        record.nTOTALGAMECOUNT.v, LTEXTUI::get(T_LOSE)));
    const size_t shown = std::min(record.lJOKBOCOUNTLIST.size(), m_lbBestHandCount.size());
    // Filled backwards: with three entries, entry 0 goes to label 2 and entry 2 to label 0. An
    // empty list skips the loop, so shown - 1 cannot wrap.
    for (size_t i = 0; i < shown; i++)
        m_lbBestHandCount[shown - 1 - i].set_text(short_money(record.lJOKBOCOUNTLIST[i]));
}

// Zero and losses count as no record: a dash, and no card names.
void cUserJokbo::Hand::Set(const std::string &title, int64_t won, const std::string &card_names) {
    name.set_text(won > 0 ? title : text_for("NO_RECORDS"));
    money.set_text(won > 0 ? short_money(won) : "-");
    SetJokboCard(won > 0 ? card_names : "");
}

void cUserJokbo::Hand::SetJokboCard(const std::string &card_names) {
    constexpr float first_x[] = {64, 132, 113, 98, 79, 64}, step = 34, y = 63; // by the number of cards
    const Reply names = fields(card_names, ',');
    // Keeps the row centred near x 132: three cards stand at 98, 132 and 166, five run from 64 to
    // 200. More than five names use the last entry too.
    const float x = first_x[std::min(names.size(), std::size(first_x) - 1)];
    for (size_t i = 0; i < cards.size(); i++) {
        cards[i].set_active(i < names.size());
        cards[i].set_sprite(names[i]);
        cards[i]->position = {x + step * float(i), y};
    }
}
