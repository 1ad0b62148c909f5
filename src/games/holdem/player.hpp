#pragma once
#include "games/common/seats/player.hpp"
#include "games/common/show/number.hpp"
#include "games/holdem/round.hpp"
#include "games/pokercommon/dealing.hpp"
#include "games/pokercommon/hand_effects.hpp"
#include "games/pokercommon/money_pad.hpp"

constexpr double shading_seconds = .2; // in which a card takes a new shade
void shade_card(Card &, Shade, double seconds, double delay);

// A place at the Hold'em table with its cards, bet, badge and hand name. All of it follows the table's Round_03.
class Player_03 final : public Player {
  public:
    // ---- at once
    void settle_round(); // all but the cards; its shows end
    void lay_cards();
    void show_chair(); // the button to sit down, the dealer's button, the money's colour, the shade of a fold
    void show_pads();
    void show_badge();
    void show_hand_name();
    void shade_cards(double seconds = 0, double delay = 0);

    // ---- shows of what the round holds already
    void Betting(int64_t betMoney, double betSpeed, double betDelay = 0); // with the sound of its chips
    void FoldEff();
    void ReSetCard(); // has looked at the cards
    void ResultCardOpen();
    void SetJokboLabel(); // the name unrolls; mine blinks if it is a hand
    void WinLabelEffShow();
    void WinEff();
    void sweep_cards(double seconds);
    void send_bet_to_pot(int64_t amount, double seconds);
    void take_share(int64_t amount, double seconds);
    void ResultMoneySumSecond(int64_t resSumMoney, double seconds); // the share goes into the player's money
    void AddJackpotResult(int64_t addMoney, int64_t total, double time) override;
    void TipAction(int64_t tipMoney, double seconds);
    void ReByIn();
    void MyPosEff(); // points at me
    void MyPosEffEnd();
    void fade_in_round(); // once the players have glided to their places

    Card &card(size_t order) const { return *cards[order].get(); } // from 0
    Pose pose(size_t order) const;
    Vec2 bet_place() const { return bet_pad->object()->canvas_position(); }

    void created() override;

    // ---- offered, but nothing calls them
    void ResultMoneySum(int64_t resSumMoney, double seconds); // the share lies on, as a bet does

  private:
    Widget round{this, "round"};
    Ref<Card> cards[2]{{this, "round/cards/0"}, {this, "round/cards/1"}};
    Ref<MoneyPad> bet_pad{this, "round/bet"}, flying_pad{this, "round/flying"};
    Ref<Number> lbResultMoney{this, "round/result"};
    Ref<MoneyPad> tip_pad{this, "tip"};
    Sprite sprBetEff{this, "round/badge"};
    Label lbBetEff{this, "round/badge/word"};
    Widget sprAllIn{this, "round/all-in"};
    Widget sprDealerMark{this, "dealer-mark"};
    Widget opened_name{this, "round/hand"};
    Label opened_words{this, "round/hand/name"};
    Ref<ItemGameChatBalloon> over_photo{this, "talk"}, beside_cards{this, "aside"};
    Particles win_sparks{this, "round/win"};
    Button btnSit{this, "sit", &Player_03::SitDownCall};
    Setting<Vec2> card_place{this, "cards"};
    Color waiting_money; // the colour of the money of one who sits, but does not play
    Task delayed_bet;

    // Only the first place has these, as only it is ever mine.
    Maybe<Widget> my_name{this, "mine/hand"};
    Maybe<Label> my_words{this, "mine/hand/name"};
    Maybe<Sprite> sprJokboLevel{this, "mine/hand/level"};
    Maybe<Widget> my_effect{this, "mine/effect"};
    Maybe<Widget> spr_Mypos{this, "mine/marker"};
    Maybe<Label> lb_Mypos{this, "mine/marker/name"};

    const Hand_03 &hand() const;
    Vec2 result_place() const { return lbResultMoney->object()->canvas_position(); }
    void show_result(int64_t amount);
    void choose_balloon();
    void show_bet(int64_t betMoney, double betSpeed);
    void SumEndGetMoney(int64_t sumMoney);
    void SitDownCall();
    void refreshed() override { show_chair(); }
    void timer_runs(double before, double left, double whole) override;
};
