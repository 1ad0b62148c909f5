#pragma once
#include "core/config.hpp"
#include "engine/device/sound.hpp"
#include "minigames/bet_list.hpp"
#include "minigames/button.hpp"
#include "minigames/chat.hpp"
#include "minigames/chips.hpp"
#include "minigames/history.hpp"
#include "minigames/other_bets.hpp"
#include "minigames/ranking.hpp"
#include "ui/answer_lock.hpp"

// What tells the two games' windows apart.
struct MiniGameKind {
    struct Column {
        CONFIGIDX shown;   // remembered from one opening to the next
        void (*request)(); // for what it shows
    };
    std::string code;
    Column bets, chat, ranking, history;
    CONFIGIDX sound, historyTab, lastBetCheck, lastBetGame;
};

// Behind an open window: it stands among the popups, so the back key closes the window.
class MiniGameWall final : public PopupPanel {
  public:
    void OnClose() override;
    void Hide() { PopupPanel::OnClose(); }
};

// What the windows of both games are: a frame with tools, four columns beside it, the player's gold and the amount
// that the chips add up to. A closed window is only out of sight; its rounds go on and feed its icon.
class MiniGameWindow : public Component {
  public:
    static MiniGameWindow &of(const Part &); // the one that it stands in

    const MiniGameKind &kind;
    bool bOpen = false, bMaintanace = false;
    std::string Nick;    // the player's, as the game knows it
    int64_t gameIdx = 0; // of the round

    Ref<BetListPanel> bets{this, "window/bets"};
    Ref<MiniChat> chat{this, "window/chat"};
    Ref<RankingPanel> ranking{this, "window/ranking"};
    Ref<HistoryPanel> history{this, "window/history"};

    void OpenWindow();
    void CloseWindow();              // by the player: the server is told
    virtual void EnableWindow(bool); // by the server
    virtual void CloseEndServer();
    virtual void SetGameStep(int nStep, int nTime) = 0;
    virtual void AddResultHistoryList(const List<st00_BET_RESULT_HIS> &);
    virtual void BetMoneyPlus(int64_t money) = 0; // a chip was tapped
    virtual MiniGameButton *Icon() const = 0;     // null where the screen has none

    void Play(std::string_view sound); // only while it is open, and its switch on
    bool SoundOn() const { return Config::getInt(kind.sound) != 0; }

    void created() override;
    void update() override { sent_bet.update(); }
    void destroyed() override;

    // ---- offered, but nothing calls them
    void SetNewChat() { NewChatMark.set_active(!chat->object()->active()); }

  protected:
    static constexpr int64_t least_shown = 10'001; // of a result; a smaller one only changes the gold

    explicit MiniGameWindow(const MiniGameKind &kind) : kind(kind) {}
    virtual void ClearGame() = 0;
    virtual void Opened() {}
    virtual void Closed() {}
    virtual void SoundChanged() {} // by the switch, by opening or by closing

    bool Runs(); // not under maintenance, and not without any game on the server's list
    void SetGameNum(int64_t round);
    void Join(const std::string &nick, int64_t round, int step, const List<st00_BUTTONSET> &,
              int64_t gold);             // and opens
    std::optional<int64_t> result_round; // of the dice or the race on show; 0 where the server has not named it

    bool SecondPassed(); // counts mainCnt down; to be asked in every frame of a countdown
    int mainCnt = -1;
    double mainTime = 0;
    bool bTime = false;

    bool AddToBet(int64_t money, int64_t gold_needed, int64_t most); // false: the player is too poor
    void ClearBet();
    int64_t NowBet = 0;

    AnswerLock sent_bet{3};           // from BetSent() until an echo
    static inline int unanswered = 0; // bets; their echoes may reach the windows of the next screen
    void BetSent();
    void PayBet(int64_t stake); // the echo has come
    void ForgetBets();          // none will have one any more

    void NoteResult(const std::string &time, BetPosition winner, int64_t gain);
    void ResultHaveMoney(); // the labels count to the gold that came with the result

    Label HaveMoneyLabel{this, "window/table/gold/amount"};
    Label NowBet_Label{this, "window/chips/amount/value"};
    Ref<BetButtons> btnList{this, "window/chips"};
    Ref<OtherBets> flights{this, "window/flights"};
    Ref<ImageNumber> ResultNumber{this, "window/top/result"};
    Ref<CheckPopup> question{this, "around/question"};

  private:
    struct Column {
        Widget panel;
        Button tool;
        const MiniGameKind::Column &kind;
        const char *icon;
    };
    enum ColumnIndex { BETS, CHAT, RANKING, HISTORY };

    Ref<MiniGameWall> wall{this, "around/wall"};
    Panel mainPanel{this, "window"};
    Label GameNumber{this, "window/tools/round"};
    Button BetListBtn{this, "window/tools/bets", &MiniGameWindow::OnTool, BETS};
    Button ChatBtn{this, "window/tools/chat", &MiniGameWindow::OnTool, CHAT};
    Button RankBtn{this, "window/tools/ranking", &MiniGameWindow::OnTool, RANKING};
    Button HistoryBtn{this, "window/tools/history", &MiniGameWindow::OnTool, HISTORY};
    Button MuteBtn{this, "window/tools/sound", &MiniGameWindow::MuteBtnClick};
    Button CloseBtn{this, "window/tools/close", &MiniGameWindow::CloseWindow};
    Widget NewChatMark{this, "window/tools/chat/new"};
    SoundPlayer sounds;
    static inline int64_t paid = 0; // how much of the gold that is spent is not for unanswered bets

    void Hide();
    Column ColumnAt(ColumnIndex) const;
    void OnTool(ColumnIndex);
    void ShowColumn(ColumnIndex, bool bShow);
    void MuteBtnClick();
    void SetMuteBtn();
};
