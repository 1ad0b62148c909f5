#pragma once
#include "games/common/seats/player.hpp"
#include "games/common/show/number.hpp"
#include "games/tienlencommon/round.hpp"
#include "games/tienlencommon/shows/fading_mark.hpp"

// A seat with the marks of a round. Most come in by their own clips whenever they are switched on.
class TienLenPlayer final : public Player {
  public:
    Ref<Number> resultNum{this, "round/result"};
    int timeCnt = 0; // turns that ran out since the last play

    void show_round();               // the marks, as the round says
    void setRank(double seconds);    // show_round(), and the rank spins in for so long, unless it is moving
    void set13Penalty(double delay); // show_round(), and that mark is stamped after so long
    void delay_win_mark(double seconds);
    void PlayWinEff() { ptcWinEff.play(); }
    void ViewCard(int num, double seconds); // waves so many cards
    void hide_shows();
    void AddJackpotResult(int64_t addMoney, int64_t total, double time) override;

  private:
    bool bSoundTimeover = false;
    Task viewing;
    Widget sprReady{this, "round/ready"}, spr_Win{this, "round/win"};
    Widget spr13Penalty{this, "round/thirteen"}, spr3Penalty{this, "round/three"};
    Ref<FadingMark> spr_Pass{this, "round/pass"};
    Ref<Score> score{this, "round/score"};
    Sprite sprResult{this, "round/rank"};
    Particles ptcWinEff{this, "round/cheer"};
    Widget CardNum{this, "round/count"}, viewCard{this, "round/view"};
    Label count_text{this, "round/count/text"};
    Digits view_digits{this, "round/view/digits"};
    Each<Widget> view_cards{this, "round/view/cards"};
    Setting<bool> counts{this, "counts", true}; // a badge with the number of cards, and the mark of the three of spades
    Setting<float> chop_lift{this, "chop_lift", 0}; // a chop's amount stands so much higher, clear of the hand
    float result_height = 0;

    void created() override;
    void hide_view() { viewCard.set_active(false); }
    void refreshed() override { show_round(); }
    void cleared() override;
    void timer_runs(double before, double left, double whole) override;
};
