/*
 * Holds what the windows of both games share: opening and closing, the columns, the sound switch,
 * the seconds of a round and the gold that bets cost. The server's way in is Join, which ends in
 * OpenWindow; the player's CloseWindow and the server's EnableWindow both close through Hide, but
 * only the first reports back. BetSent, PayBet and ForgetBets work on counters common to all
 * windows, so that a stake leaves the gold once whichever message comes first.
 */
#include "minigames/window.hpp"
#include "core/text_tables.hpp"
#include "engine/motion/clip.hpp"
#include "engine/scene/stage.hpp"
#include "lobbyproto/socket_process.hpp"
#include "minigames/mini_game.hpp"
#include "ui/money/own_gold.hpp"
#include "ui/scroll_message.hpp"

COMPONENT(MiniGameWall);

static constexpr double gold_counts = .3, bet_counts = .2;
static constexpr int last_betting_step = 4; // in both games

void MiniGameWall::OnClose() { MiniGameWindow::of(*this).CloseWindow(); }

MiniGameWindow &MiniGameWindow::of(const Part &part) {
    // The search starts at the part's own object and goes up through its parents; a part outside a
    // window ends in the exception.
    for (const Object *o = part.object(); o; o = o->parent())
        if (auto *window = o->get<MiniGameWindow>())
            return *window;
    throw LayoutError(part.object()->name + " stands in no mini-game's window");
}

void MiniGameWindow::created() {
    mainPanel.set_order(MINIGAME_LAYER::LAYER_0);
    OwnGold::attach(HaveMoneyLabel, cGlobalFunctions::GetSeptString);
    ResultNumber->InitImageNumber(true, UNIT_TYPE::ONLY_K, NUMBER_TYPE::DEFALUT);
}

static void set_clicks(bool heard) { set_click_volume(heard && Config::getInt(CONFIGIDX::SOUND_EFF) == 1); }

void MiniGameWindow::destroyed() {
    // An open window with its sound off has silenced the clicks everywhere. They must not stay
    // silent on the next screen.
    if (bOpen)
        set_clicks(true);
}

// ---- opening and closing

void MiniGameWindow::Join(const std::string &nick, int64_t round, int step, const List<st00_BUTTONSET> &chips,
                          int64_t gold) {
    // Past the betting, the result may have arrived before this message, and clearing would wipe
    // it off the screen. An empty result_round equals neither value, so without a result a new
    // round does clear.
    const bool result_came_first = step > last_betting_step && (result_round == round || result_round == 0);
    if (round != gameIdx && !result_came_first) // its beginning was missed
        ClearGame();
    Nick = nick;
    SetGameNum(round);
    btnList->InitButton(chips);
    OwnGold::set(gold, 0);
    OpenWindow();
}

void MiniGameWindow::OpenWindow() {
    MiniGame::Instance->CloseOthers(*this);
    // The window can be opened while it is open; the clip and the wall come only the first time,
    // the rest is refreshed.
    if (!std::exchange(bOpen, true)) {
        play_clip(*wall->object()->parent(), "Open");
        wall->Show(true);
    }
    mainPanel.set_order(MINIGAME_LAYER::LAYER_1);
    SetMuteBtn();
    if (Config::getInt(kind.lastBetCheck) == 0 && Config::getString(kind.lastBetGame) != std::to_string(gameIdx))
        history->EnableNewMark(true);
    // The setting is read anew for each column. If ranking and history are both on, showing the
    // ranking sets the history's to 0 before its turn comes.
    for (ColumnIndex column : {BETS, CHAT, RANKING, HISTORY})
        ShowColumn(column, Config::getInt(ColumnAt(column).kind.shown) == 1);
    if (!history->object()->active()) // the strip needs it, too
        kind.history.request();
    Opened();
    cSocketProcess::req_BetResultHistory(kind.code);
}

void MiniGameWindow::CloseWindow() {
    if (!bOpen)
        return;
    Hide();
    cSocketProcess::req_CloseMiniGame(kind.code);
}

void MiniGameWindow::EnableWindow(bool bIsEnable) {
    if (bIsEnable)
        OpenWindow();
    else if (bOpen)
        Hide();
}

void MiniGameWindow::Hide() {
    // Goes first, because SetMuteBtn reads it to give the clicks back.
    bOpen = false;
    question->Hide();
    wall->Hide();
    mainPanel.set_order(MINIGAME_LAYER::LAYER_0);
    // This leaves the settings alone, so the same columns return at the next opening.
    for (ColumnIndex column : {BETS, CHAT, RANKING, HISTORY})
        ShowColumn(column, false);
    chat->Clear();
    NewChatMark.set_active(false);
    flights->Clear();
    sounds.stop();
    SetMuteBtn();
    Closed();
}

void MiniGameWindow::CloseEndServer() {
    EnableWindow(false);
    ClearGame();
    bTime = false;
    // Comes after ClearGame, which may itself clear the icon in the milder way, with false.
    if (MiniGameButton *icon = Icon())
        icon->ClearButton(true);
}

// ---- tools

MiniGameWindow::Column MiniGameWindow::ColumnAt(ColumnIndex index) const {
    // The rows must keep the order of ColumnIndex, which is used as the index.
    const Column columns[]{{bets->object(), BetListBtn, kind.bets, "icon-bets"},
                           {chat->object(), ChatBtn, kind.chat, "icon-chat"},
                           {ranking->object(), RankBtn, kind.ranking, "icon-trophy"},
                           {history->object(), HistoryBtn, kind.history, "icon-clock"}};
    return columns[index];
}

void MiniGameWindow::OnTool(ColumnIndex index) {
    const Column column = ColumnAt(index);
    const bool bShow = !column.panel->active();
    Config::setInt(column.kind.shown, bShow);
    ShowColumn(index, bShow);
}

void MiniGameWindow::ShowColumn(ColumnIndex index, bool bShow) {
    const Column column = ColumnAt(index);
    column.panel.set_active(bShow);
    column.tool.set_look(bShow ? "round-gold" : "round-blue");
    column.tool.set_icon(column.icon + std::string(bShow ? "-ink" : ""));
    if (!bShow)
        return;
    // The chat has no request, so the pointer may be null.
    if (column.kind.request)
        column.kind.request();
    if (index == CHAT)
        NewChatMark.set_active(false);
    if (index == RANKING || index == HISTORY) { // they share their place
        const ColumnIndex other = index == RANKING ? HISTORY : RANKING;
        Config::setInt(ColumnAt(other).kind.shown, 0);
        // The inner call hides and returns before this branch, so the two do not call each other
        // on.
        ShowColumn(other, false);
    }
}

void MiniGameWindow::MuteBtnClick() {
    Config::setInt(kind.sound, !SoundOn());
    SetMuteBtn();
}

void MiniGameWindow::SetMuteBtn() {
    MuteBtn.set_icon(SoundOn() ? "icon-sound" : "icon-sound-off");
    sounds.set_mute(!SoundOn());
    // The click volume is shared by the whole client, so this switch silences it only while the
    // window is open.
    set_clicks(SoundOn() || !bOpen);
    SoundChanged();
}

void MiniGameWindow::Play(std::string_view sound) {
    if (bOpen && SoundOn())
        sounds.play_once(sound);
}

// ---- the round

bool MiniGameWindow::Runs() {
    if (bMaintanace)
        return false;
    const bool listed = !MiniGame::Instance->GameList.empty();
    // Merely asking has an effect: with an empty game list the icon is cleared as well.
    if (MiniGameButton *icon = Icon(); icon && !listed)
        icon->ClearButton(true);
    return listed;
}

void MiniGameWindow::SetGameNum(int64_t round) {
    gameIdx = round;
    GameNumber.set_text("#" + std::to_string(round));
}

bool MiniGameWindow::SecondPassed() {
    mainTime += stage().delta;
    if (mainTime <= 1)
        return false;
    // The rest beyond the second is dropped, and a long frame counts as one second only.
    mainTime = 0;
    // 5 becomes 4, while 1, 0 and -1 all become 0, so the count does not fall below 0 here.
    mainCnt = std::max(mainCnt, 1) - 1;
    return true;
}

// ---- gold

bool MiniGameWindow::AddToBet(int64_t money, int64_t gold_needed, int64_t most) {
    // The least gold is asked for only at the first chip; later ones are just capped.
    if (NowBet == 0 && OwnGold::amount() < gold_needed) {
        PANEL_ScrollMessage::ShowMessage({LTEXTUI::get(LTEXTUIIDX::MINIGAME_LOW_GOLD)});
        return false;
    }
    // With 50,000 on the table, a chip of 20,000, 60,000 gold and a limit of 100,000, the amount
    // stops at 60,000. A negative chip cannot take it below 0.
    NowBet = std::max<int64_t>(0, std::min({OwnGold::amount(), most, NowBet + money}));
    StringExtender::SetNumberTween(NowBet_Label, NowBet, bet_counts);
    return true;
}

void MiniGameWindow::ClearBet() {
    NowBet = 0;
    StringExtender::SetNumber(NowBet_Label, 0);
}

void MiniGameWindow::BetSent() {
    // Only the first unanswered bet takes this mark. A later one must not, as the gold spent by
    // then may include the stake of the first.
    if (unanswered++ == 0)
        paid = OwnGold::spent();
    sent_bet.close();
}

// The server may have told the new gold before the echo; then the stake is in it.
void MiniGameWindow::PayBet(int64_t stake) {
    // Say 1,000 was spent when a bet of 200 went out. If the server's gold came first, spent() is
    // 1,200 and nothing more is taken; if it is still 1,000, the 200 is taken here. Either way
    // paid moves to 1,200, ready for the next echo.
    const bool told = unanswered > 0 && OwnGold::spent() > paid;
    OwnGold::set(OwnGold::amount() - (told ? 0 : stake), gold_counts);
    paid += stake;
    // An echo can still come after ForgetBets, and the count must not go below 0.
    unanswered = std::max(unanswered - 1, 0);
    sent_bet.open();
}

void MiniGameWindow::ForgetBets() {
    unanswered = 0;
    sent_bet.open();
}

void MiniGameWindow::ResultHaveMoney() { OwnGold::show(gold_counts); }

void MiniGameWindow::NoteResult(const std::string &time, BetPosition winner, int64_t gain) {
    // A closed window notes nothing; OpenWindow requests the result history again.
    if (!bOpen)
        return;
    // OpenWindow puts the new mark on the history only while this is 0.
    Config::setInt(kind.lastBetCheck, 1);
    history->AddResultHistory({Int64::of(gameIdx), time, int(winner), Int64::of(gain)});
}

void MiniGameWindow::AddResultHistoryList(const List<st00_BET_RESULT_HIS> &list) {
    history->AddResultHistoryList(list);
}
