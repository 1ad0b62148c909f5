#pragma once
#include "games/common/seats/player.hpp"
#include "games/common/show/number.hpp"
#include "games/common/show/pose.hpp"
#include "games/tienlencommon/round.hpp"
#include "games/tienlencommon/shows/score.hpp"

// A seat with the marks of a round. Most come in by their own clips whenever they are switched on.
class TienLenPlayer final : public Player {
  public:
    int timeCnt = 0; // turns that ran out since the last play
    // Where the table puts the things of this seat, seen from its photo.
    Setting<Vec2> hand_point{this, "hand"}, banner_point{this, "banner"};
    Setting<Vec2> bomb_point{this, "bomb"}, heart_point{this, "heart"};
    Setting<Vec2> multiplier_point{this, "multiplier", {0, -80}};             // seen from the bomb
    Setting<std::string> chopped_figure{this, "figure", "joker-blue-thanks"}; // the bomb blows it over

    void show_round();                                               // the marks, as the round says
    void roll_amount(int64_t, double seconds = 0, double delay = 0); // what this round has brought; 0: no more
    void setRank(double seconds);    // show_round(), and the rank spins (in) for so long, unless it is moving
    void set13Penalty(double delay); // show_round(), and that mark is stamped after so long
    void delay_win_mark(double seconds);
    void PlayWinEff() { ptcWinEff.play(); }
    void ViewCard(int num, double seconds); // waves so many cards
    void end_shows();                       // every mark as it ends, and the amount
    void AddJackpotResult(int64_t addMoney, int64_t total, double time) override;

  private:
    bool bSoundTimeover = false;
    Task viewing;
    Widget sprReady{this, "round/ready"};
    Ref<FadingMark> spr_Pass{this, "round/pass"}, spr_Win{this, "round/win"}, sprResult{this, "round/rank"};
    Ref<FadingMark> spr13Penalty{this, "round/thirteen"}, spr3Penalty{this, "round/three"};
    Ref<Score> score{this, "round/score"};
    Ref<Number> resultNum{this, "round/result"};
    Particles ptcWinEff{this, "round/cheer"};
    Widget CardNum{this, "round/count"}, viewCard{this, "round/view"};
    Label count_text{this, "round/count/text"};
    Sprite view_hand{this, "round/view/hand"};
    Digits view_digits{this, "round/view/digits"};
    Each<Widget> view_cards{this, "round/view/cards"};
    Setting<bool> counts{this, "counts", true}; // a badge with the number of cards, and the mark of the three of spades
    // While cards lie before the seat, the amount and the win's mark stand clear of them.
    Maybe<Widget> result_aside{this, "aside/result"}, win_aside{this, "aside/win"};
    Pose result_home, win_home;

    void created() override;
    void place_result(bool holds_cards);
    void hide_view() { viewCard.set_active(false); }
    void refreshed() override { show_round(); }
    void cleared() override { timeCnt = 0; }
    void timer_runs(double before, double left, double whole) override;
};
