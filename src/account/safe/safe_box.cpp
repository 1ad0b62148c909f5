/*
 * Runs the safe's panel: two balances, an amount added up from presets, four buttons that move
 * gold, and a history that grows page by page. The balances are the server's; a move changes
 * neither of them here, but sends a request and closes the lock, and the answer brings the new
 * ones. A tap on a tab likewise only asks, and the answer turns the page. While the lock waits,
 * update() keeps all four buttons off.
 */
#include "account/choices.hpp"
#include "account/panel.hpp"
#include "account/row_list.hpp"
#include "engine/widgets/digits.hpp"
#include "lobbyproto/messages_safe.hpp"
#include "login/passwords.hpp"
#include "ui/answer_lock.hpp"
#include "ui/money/money_count.hpp"
#include <fmt/format.h>

using enum __SAFEMOVETYPE;

namespace {

// Limits the chosen amount only. Moving everything takes the balance itself, whatever its size.
constexpr int64_t most_at_once = 99'999'999'999;

struct ItemSafeHistory : Row<st00_SAFEHISTORY01> {
    Sprite back{this, "back"};
    Label date{this, "date"}, deposit{this, "deposit"}, withdrawal{this, "withdrawal"}, balance{this, "balance"};

    void ItemSetting() {
        const std::string moved = short_money(_info.nMOVEMONEY.value());
        back.set_sprite(place % 2 == 0 ? "LIST_DATE_SAFE_1" : "LIST_DATE_SAFE_2");
        date.set_text(_info.szDATE);
        // A deposit leaves a dash under withdrawal, and a withdrawal leaves one under deposit.
        deposit.set_text(_info.nMOVETYPE == DEPOSIT ? moved : "-");
        withdrawal.set_text(_info.nMOVETYPE == RETRIEVAL ? moved : "-");
        balance.set_text(short_money(_info.nCURRENTMONEY.value()));
    }
};

class SafeHistoryList final : public RowList<ItemSafeHistory> {};

// The safe box: moves gold in and out, and lists what was moved. It opens after its password (safe_passwords.cpp).
class PANEL_SafeBox final : public AccountPanel {
  public:
    static inline Weak<PANEL_SafeBox> Instance;

    void Show(const R_00_SHOW_SAFE01 &);
    void ShowSafeBoxTab(const R_00_REF_SAFESAFE01 &);
    void SuccessInOut(const R_00_SUCC_SAFEINOUT01 &);
    void ShowHistoryTab(const R_00_REF_SAFEHISTORY01 &);
    void AddSafeInfo(const R_00_ADD_SAFEHISTORY01 &);
    void update() override;

  private:
    enum Tab { SAFE, HISTORY };

    std::string session; // of this opening; every move names it
    int64_t safe_gold = 0, my_gold = 0;
    int64_t m_lNowMoney = 0; // chosen for the next move
    int next_page = 0;       // of the history; they count from 0
    // Closed by a move, opened by its answer or by a new opening of the safe.
    AnswerLock move;

    Tabs tabs{this, "frame/tabs", &PANEL_SafeBox::OnTab};
    Widget handle{this, "frame/picture/handle"};
    Digits m_lbSafeMoney{this, "frame/kept"};
    Button password{this, "frame/password", &PANEL_SafeBox::OnPasswordChange};

    Widget m_objSafe{this, "frame/safe"};
    Label m_lbMyMoney{this, "frame/safe/mine/money"}, m_lbRemainCount{this, "frame/safe/remaining"};
    Label m_lbNowMoney{this, "frame/safe/amount"};
    Presets m_arrLbMoney{this, "frame/safe/presets", &PANEL_SafeBox::OnItem};
    Button clear{this, "frame/safe/clear", &PANEL_SafeBox::SetNowMoney, 0};
    Button deposit{this, "frame/safe/deposit", &PANEL_SafeBox::OnMove, DEPOSIT};
    Button deposit_all{this, "frame/safe/deposit-all", &PANEL_SafeBox::OnMove, DEPOSITALL};
    Button withdraw{this, "frame/safe/withdraw", &PANEL_SafeBox::OnMove, RETRIEVAL};
    Button withdraw_all{this, "frame/safe/withdraw-all", &PANEL_SafeBox::OnMove, RETRIEVALALL};

    Widget m_objInfos{this, "frame/history"};
    Ref<SafeHistoryList> history{this, "frame/history/list"};
    Button m_btnMore{this, "frame/history/more", &PANEL_SafeBox::OnMore};

    template <class Message> void SetBalances(const Message &);
    void SetNowMoney(int64_t);
    void SetHistory(List<st00_SAFEHISTORY01>, int page, int pages);
    void SetTab(Tab);

    void OnTab(int place);
    void OnItem(int place) { SetNowMoney(m_lNowMoney + m_arrLbMoney.amount(place)); }
    void OnMove(__SAFEMOVETYPE);
    void OnMore() { cSocketProcess::_req_MoreSafeHistory(next_page); }
    void OnPasswordChange() { tell(&PANEL_ChangePassword::Show, PASSWORD::SAFE_BOX); }
};

void PANEL_SafeBox::SetTab(Tab tab) {
    tabs.select(tab);
    m_objSafe.set_active(tab == SAFE);
    m_objInfos.set_active(tab == HISTORY);
}

void PANEL_SafeBox::OnTab(int place) {
    if (place == SAFE)
        cSocketProcess::_req_SafeInfo();
    else
        cSocketProcess::_req_SafeHistory();
}

// ---- gold in and out

void PANEL_SafeBox::Show(const R_00_SHOW_SAFE01 &info) {
    session = info.szSAFESESSIONID;
    // A lock still closed from an earlier visit would keep the buttons off. ShowSafeBoxTab on its
    // own leaves the lock alone, as a tap on the tab can be answered while a move is still
    // waiting.
    move.open();
    ShowSafeBoxTab({info.nSAFEMONEY, info.nMYMONEY, info.nREMAINCOUNT, info.lMONEYITEMLIST});
    PopupPanel::Show(true);
}

void PANEL_SafeBox::ShowSafeBoxTab(const R_00_REF_SAFESAFE01 &info) {
    m_arrLbMoney.set(info.lMONEYITEMLIST);
    SetBalances(info);
    SetTab(SAFE);
}

void PANEL_SafeBox::SuccessInOut(const R_00_SUCC_SAFEINOUT01 &info) {
    move.open();
    SetBalances(info);
    // Each answered move turns the handle by another 120 from the angle it has at that moment.
    turn_to(*handle.object(), handle->angle - 120, {.seconds = .5});
}

// A template because two message types carry the same three fields. The chosen amount goes back to
// 0, so nothing picked against the older balances stays.
template <class Message> void PANEL_SafeBox::SetBalances(const Message &info) {
    safe_gold = info.nSAFEMONEY.value();
    my_gold = info.nMYMONEY.value();
    m_lbSafeMoney.set_text(short_money(safe_gold));
    m_lbMyMoney.set_text(short_money(my_gold));
    m_lbRemainCount.set_text(
        fmt::format("{} : {}", LTEXTUI::get(LTEXTUIIDX::T_SAFE_REMAIN_COUNT), int(info.nREMAINCOUNT)));
    SetNowMoney(0);
}

void PANEL_SafeBox::SetNowMoney(int64_t lMoney) {
    // A sum that is too high is capped, not refused: 99,999,999,000 plus 5,000 becomes
    // 99,999,999,999.
    m_lNowMoney = std::min(lMoney, most_at_once);
    m_lbNowMoney.set_text(short_money(m_lNowMoney));
}

// Works the buttons out anew on each call, so the setters need not touch them. With 300 at hand,
// 1,000 in the safe and 500 chosen, deposit is off and withdraw on. A chosen 0 leaves both on, and
// OnMove ignores it.
void PANEL_SafeBox::update() {
    const bool free = !move.waits();
    deposit.set_enabled(free && m_lNowMoney <= my_gold);
    withdraw.set_enabled(free && m_lNowMoney <= safe_gold);
    deposit_all.set_enabled(free && my_gold != 0);
    withdraw_all.set_enabled(free && safe_gold != 0);
}

void PANEL_SafeBox::OnMove(__SAFEMOVETYPE kind) {
    const int64_t amount = kind == DEPOSITALL ? my_gold : kind == RETRIEVALALL ? safe_gold : m_lNowMoney;
    // The amount is tested first, because close() changes the lock: a move of 0 would otherwise
    // shut the buttons off without a request whose answer opens them.
    if (amount != 0 && move.close())
        cSocketProcess::_req_SafeInOut(kind, session, Money::of(amount));
}

// ---- the history

void PANEL_SafeBox::ShowHistoryTab(const R_00_REF_SAFEHISTORY01 &info) {
    SetTab(HISTORY);
    SetHistory(info.lSAFEHISTORYLIST, info.nCURRENTPAGE, info.nMAXPAGE);
}

void PANEL_SafeBox::AddSafeInfo(const R_00_ADD_SAFEHISTORY01 &info) {
    // Works on a copy, since Fill replaces the whole list; the added page goes behind the entries
    // already there.
    auto all = history->dictItemList;
    all.insert(all.end(), info.lSAFEHISTORYLIST.begin(), info.lSAFEHISTORYLIST.end());
    SetHistory(std::move(all), info.nADDEDPAGE, info.nMAXPAGE);
}

void PANEL_SafeBox::SetHistory(List<st00_SAFEHISTORY01> entries, int page, int pages) {
    history->Fill(std::move(entries));
    // With 3 pages in all, page 1 makes next_page 2 and leaves the button on; page 2 makes it 3,
    // and the button goes off.
    next_page = page + 1;
    m_btnMore.set_enabled(next_page < pages);
}

} // namespace

COMPONENT(SafeHistoryList);
COMPONENT(PANEL_SafeBox);

static constexpr auto _rec_ShowSafe = pass_to<&PANEL_SafeBox::Show>;
static constexpr auto _rec_SafeInfo = pass_to<&PANEL_SafeBox::ShowSafeBoxTab>;
static constexpr auto _rec_SuccessSafeInOut = pass_to<&PANEL_SafeBox::SuccessInOut>;
static constexpr auto _rec_SafeHistory = pass_to<&PANEL_SafeBox::ShowHistoryTab>;
static constexpr auto _rec_AddSafeHistory = pass_to<&PANEL_SafeBox::AddSafeInfo>;

// The panel's class is local to this source, so the lobby's messages reach it through these
// handlers.
static const LobbyHandlers safe{_rec_ShowSafe, _rec_SafeInfo, _rec_SuccessSafeInOut, _rec_SafeHistory,
                                _rec_AddSafeHistory};
