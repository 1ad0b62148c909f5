#pragma once
#include "games/common/seats/player.hpp"
#include "games/common/show/number.hpp"
#include "games/pokercommon/dealing.hpp"
#include "games/xito/round.hpp"
#include "games/xito/shows/betting_gold.hpp"
#include "games/xito/shows/money_plates.hpp"
#include "games/xito/shows/timer_gage.hpp"

// A place at the Xi To table with its row of cards, its marks and the plate with its hand's name. All of it follows
// the table's Round_04.
class Player_04 final : public Player {
  public:
    const Hand_04 &hand() const;
    bool my_hand() const;                       // and not one that was played here before I came
    int known_jokbo() const;                    // the hand's rank, without a card that I have yet to uncover
    bool front() const { return place() == 0; } // the large row at the lower edge: mine, unless I watch

    // ---- at once
    void settle_round(); // all but the cards; its shows end
    void lay_cards();
    void lay_missing_cards(); // those that came without a deal, face down
    void show_round_marks();  // sun, dealer, bet, all in, fold
    void SetJokboOn();        // the cards' tints

    // ---- shows of what the round holds already
    void Betting(int64_t betMoney); // its word, its sound, and its chips to the pot
    void FoldEff();
    void turn_card(size_t order);
    void MyCardSprOpenAni();
    void announce_hand(); // mine, if it has changed
    void show_result(int64_t side_money);
    void sweep_cards(double seconds);

    Card &card(size_t order) const { return *cards[order].card.get(); } // from 0
    Pose pose(size_t order) const;

    void update() override;

    // ---- offered, but nothing calls them
    // Their looks last until the cards are laid or the seat is settled anew.
    void SetCardShade(int level);    // 0 plain, 1 grey, 2 dark
    void MyCardHideOnoff(bool hide); // the first three cards, and the hand's name with them
    void SetWinCard(bool on);        // a glow on the cards that make the hand
    void BigCheck(size_t order);     // the card bobs
    void ResultCardOpen();           // another's first three cards go to the open row; then their name is shown
    void DrawEff() const { sprDraw.set_active(true); }
    MoneyPlates &plates() const { return *money_plates.get(); }
    TimerGage_04 &gauge() const { return *turnTimer.get(); }
    Vec2 GetLastCardPos() const { return card(std::max(hand().GetLastOrder(), 0)).object()->position; }

  private:
    struct Slot : Part {
        Ref<Card> card{this, ""};
    };
    Widget round{this, "round"};
    Each<Slot> cards{this, "round/cards"};
    Widget sprSun{this, "round/sun"}, sprDealerMark{this, "round/dealer-mark"}, sprAllIn{this, "round/all-in"};
    Sprite sprBetEff{this, "round/bet"}, bet_tail{this, "round/bet/tail"}, sprBetEffBest{this, "round/bet/flash"};
    Label sprBetEffLabel{this, "round/bet/word"};
    Sprite m_sprBetTimerBG{this, "round/time"}, m_sprBetTimer{this, "round/time/fill"};
    Widget hand_plate{this, "round/hand"};
    Sprite sprJokboLabelBack{this, "round/hand/back"}, sprJokboLabel{this, "round/hand/name"};
    Ref<Number> score{this, "round/score"};
    Particles particle_WinEff{this, "round/win"};
    Ref<PF_BETTING_GOLD_04> flying_chips{this, "round/chips"}, side_chips{this, "round/side-chips"};
    Ref<MoneyPlates> money_plates{this, "round/plates"};
    Ref<TimerGage_04> turnTimer{this, "round/gauge"};
    Widget sprDraw{this, "round/draw"};
    Button btnSit{this, "sit", &Player_04::SitDownCall}; // off in the layout: the server seats those who watch
    int prveJokbo = -1;                                  // the hand that has been announced
    bool bCardOpen = false;

    void show_bet_mark();
    void show_hand_plate();
    void unroll_hand_plate();
    void say_hand() const;
    void SitDownCall();
    void timer_runs(double before, double left, double whole) override;
};
