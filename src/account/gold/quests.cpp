/*
 * Shows quests under tabs and claims their rewards. A tap on a tab only asks the server; the list
 * that comes back selects the tab and fills the rows. A claim closes the reward lock, remembers
 * where the button stood and asks for the reward and then for the current tab's list, and either
 * answer opens the lock again. The reward's answer updates the counts, exchanges the quest's
 * record and sends the coins from the remembered spot to the gold label.
 */
#include "account/choices.hpp"
#include "account/gold/payout.hpp"
#include "account/panel.hpp"
#include "account/row_list.hpp"
#include "hub/main_interface.hpp"
#include "lobbyproto/messages_quest.hpp"
#include "net/game_socket.hpp"
#include "ui/answer_lock.hpp"
#include "ui/money/money_count.hpp"
#include "web/reply.hpp"
#include <fmt/format.h>

namespace {

// An icon code has two parts, "PLTM_WK": the picture, and a badge on it.
const std::map<std::string, const char *> icons = {
    {"ACHK", "ICON_CHECK"},       {"GDTM", "ICON_TIMER"},          {"PLTM", "ICON_PLAY"},
    {"ALIN", "ICON_ALLIN"},       {"GCNT", "ICON_PLAYCOUNT"},      {"ALLQ", "ICON_COMPLETE"},
    {"A100", "ICON_HUNT_100"},    {"A150", "ICON_HUNT_150"},       {"A200", "ICON_HUNT_200"},
    {"A250", "ICON_HUNT_250"},    {"JH01", "ICON_HUNT_TULOKHO_1"}, {"JH02", "ICON_HUNT_TULOKHO_2"},
    {"JH03", "ICON_HUNT_HOLDEM"}, {"JH04", "ICON_HUNT_SAMCO"},     {"JH05", "ICON_HUNT_BIXA"},
    {"JH06", "ICON_HUNT_PHOM"},   {"DW10", "ICON_HUNT_DOMINO"}};
const std::map<std::string, const char *> badges = {{"WK", "LABEL_5"}, {"MT", "LABEL_25"}};

const char *GetIcon(const std::map<std::string, const char *> &sprites, const std::string &code) {
    // Looked up with find(), as the map is constant and a code from the server may be unknown;
    // such a code gives an empty name.
    const auto found = sprites.find(code);
    return found == sprites.end() ? "" : found->second;
}

struct ItemQuest : Row<st00_QUEST01> {
    Sprite m_sprBg{this, "back"}, m_sprIcon{this, "icon"}, m_sprCount{this, "count"};
    Sprite m_sprProgress{this, "progress"}, m_sprSuccess{this, "taken"};
    Label m_lbTitle{this, "title"}, m_lbMessage{this, "text"}, m_lbGold{this, "take/gold"};
    Button m_btnGold{this, "take", &ItemQuest::OnItemClick};

    void ItemSetting();
    void OnItemClick();
};

class QuestList final : public RowList<ItemQuest> {};

// The quests of the day, the week, the month and special ones, and their rewards.
class PANEL_Quest final : public AccountPanel {
  public:
    static inline Weak<PANEL_Quest> Instance;

    void Show(const R_00_SHOW_QUESTFRAME01 &);
    void SetUpdateList(const R_00_REF_QUESTLIST01 &);
    void QuestReward(const R_00_SUCC_QUESTREWARD01 &);
    void OnOk(const st00_QUEST01 &, Vec2 button);
    void OnClose() override;

  private:
    AnswerLock reward;
    List<st00_QUESTTAB01> _listTab;
    Vec2 claimed_at; // where the coins start

    Tabs tabs{this, "frame/tabs", &PANEL_Quest::OnTab};
    Label m_lbMsg{this, "frame/guide"};
    Ref<QuestList> quests{this, "frame/list"};

    // Place 0 is DAY, and the following tabs must stand in the order of the enum.
    static __QUESTTAB tab_at(int place) { return __QUESTTAB(place + int(__QUESTTAB::DAY)); }
    Widget new_mark(int place) const { return tabs[place]->find("new"); }
    void UpdateTab();
    void OnTab(int place) { GameSocket.send(S_00_REQ_QUESTTAB01{.nTABIDX = int(tab_at(place))}); }
};

void ItemQuest::ItemSetting() {
    // Split at the underscore: "PLTM_WK" gives "PLTM" for the picture ICON_PLAY and "WK" for the
    // badge LABEL_5.
    const Reply code = fields(_info.szICONCODE, '_');
    m_sprIcon.set_sprite(GetIcon(icons, code[0]));
    m_sprCount.set_sprite(GetIcon(badges, code[1]));
    m_lbTitle.set_text(_info.szTITLE);
    m_lbMessage.set_text(_info.szMESSAGE);
    m_lbGold.set_text(short_money(_info.nREWARDMONEY.value()));

    // A quest in progress shows its button disabled, one with a waiting reward shows it enabled,
    // and in any other state the button gives way to the mark for a taken reward.
    const bool open = _info.nQUESTSTATE == __QUESTSTAT::PROCEED, waits = _info.nQUESTSTATE == __QUESTSTAT::REWARD;
    // 3 of 4 fill 0.75 of the bar. A maximum of 0 leaves it empty instead of dividing by zero.
    m_sprProgress.set_fill(_info.nMAXVALUE > 0 ? float(_info.nCURVALUE) / float(_info.nMAXVALUE) : 0);
    m_sprProgress.set_sprite(open ? "bar-gold" : "bar-jade");
    m_sprBg.set_sprite(open ? "LIST_QUEST" : "LIST_QUEST_COMPLETE");
    m_btnGold.set_enabled(waits);
    m_btnGold.set_active(open || waits);
    m_sprSuccess.set_active(!open && !waits);
}

// The button's position goes along, because the row may show something else by the time the answer
// comes.
void ItemQuest::OnItemClick() { tell(&PANEL_Quest::OnOk, _info, m_btnGold->world_position()); }

void PANEL_Quest::Show(const R_00_SHOW_QUESTFRAME01 &info) {
    _listTab = info.lTABLIST;
    m_lbMsg.set_text(info.szGUIDEMSG);
    // UpdateTab() only switches these marks on, so old ones are cleared before it runs.
    for (int place = 0; place < tabs.size(); place++)
        new_mark(place).set_active(false);
    // The message names no tab: its list is taken as that of the day.
    SetUpdateList({int(__QUESTTAB::DAY), info.lQUESTLIST});
    PopupPanel::Show(true);
}

void PANEL_Quest::SetUpdateList(const R_00_REF_QUESTLIST01 &info) {
    reward.open(); // a list that was asked for behind it
    const int place = info.nQUESTTABIDX - int(__QUESTTAB::DAY);
    // A tab for which there is no button selects none, and OnOk() then asks for no list.
    tabs.select(place < tabs.size() ? place : -1);
    for (int i = 0; i < tabs.size(); i++)
        tabs[i].set_enabled(info.nQUESTTABIDX != __QUESTTAB::NONE);
    UpdateTab();
    quests->Fill(info.lQUESTLIST);
}

void PANEL_Quest::UpdateTab() {
    // The server may send fewer entries than there are tabs; the missing ones get default values,
    // so the loop can index each place.
    _listTab.resize(tabs.size());
    for (int place = 0; place < tabs.size(); place++) {
        const st00_QUESTTAB01 &tab = _listTab[place];
        Label(tabs[place]->find("count")).set_text(fmt::format("( {} / {} ) ", tab.nCOMPLETECNT.v, tab.nQUESTCNT.v));
        const bool long_running = tab_at(place) == __QUESTTAB::WEEK || tab_at(place) == __QUESTTAB::MONTH;
        // Week and month are marked by completed quests, the others by nREWORDCNT. A week with 2
        // completed is marked even if its nREWORDCNT is 0.
        if ((long_running ? tab.nCOMPLETECNT : tab.nREWORDCNT) > 0)
            new_mark(place).set_active(true);
    }
}

void PANEL_Quest::OnOk(const st00_QUEST01 &quest, Vec2 button) {
    // One lock serves all rows, so a second quest cannot be claimed before an answer to the first.
    if (!reward.close())
        return;
    claimed_at = button;
    cSocketProcess::req_QuestReward(quest.szQUESTCODE);
    if (tabs.place() < 0)
        return;
    // Cleared for now; UpdateTab() sets it again if the counts still call for it.
    new_mark(tabs.place()).set_active(false);
    OnTab(tabs.place());
}

void PANEL_Quest::QuestReward(const R_00_SUCC_QUESTREWARD01 &info) {
    reward.open();
    _listTab = info.lTABLIST;
    UpdateTab();
    // Stored before the flight, which takes the figure it ends on from OwnGold.
    promise_own_gold(info.nAFTERMONEY.value());
    const int place = quests->Find([&](auto &quest) { return quest.szQUESTCODE == info.stREWARDQUEST.szQUESTCODE; });
    // The list may show another tab by now. Without a row there is nothing for the coins to leave
    // from, so the label is set directly.
    if (place < 0)
        return set_own_gold(info.nAFTERMONEY.value());
    // The record is exchanged first, since drawing the row again reads the quest's new state from
    // it.
    quests->dictItemList[place] = info.stREWARDQUEST;
    quests->ItemUpdate(place);
    fly_own_gold(info.nBEFOREMONEY.value(), claimed_at);
}

void PANEL_Quest::OnClose() {
    tell(&cMainInterface::ShowWaitingGuide, false);
    AccountPanel::OnClose();
}

} // namespace

COMPONENT(QuestList);
COMPONENT(PANEL_Quest);

static constexpr auto _rec_QuestInfo = pass_to<&PANEL_Quest::Show>;
static constexpr auto _rec_QuestTab = pass_to<&PANEL_Quest::SetUpdateList>;
static constexpr auto _rec_QuestRewardSucc = pass_to<&PANEL_Quest::QuestReward>;

static const LobbyHandlers quests{_rec_QuestInfo, _rec_QuestTab, _rec_QuestRewardSucc};
