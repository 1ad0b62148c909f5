#pragma once
#include "engine/widgets/digits.hpp"
#include "games/common/seats/player.hpp"
#include "games/common/show/number.hpp"
#include "games/maubinh/hand.hpp"

// A place at the Mau Binh table: its cards, and what the comparing says about them. Times are seconds from now.
class Player_05 final : public Player {
  public:
    Hand_05 &hand() const { return *cards.get(); }
    Vec2 cards_place() const { return cards->object()->canvas_position(); }
    Vec2 amount_place() const { return amount->object()->canvas_position(); }

    void show_round(const Holding_05 *); // at once, and nothing moves any more
    void show_hand(const Holding_05 *);  // only the cards and their marks
    void show_submitted(bool);
    void hide_free_chair() { free_chair.set_active(false); }
    void show_dealer(bool on) { sprDealerMark.set_active(on); }

    // ---- a line. Each of these takes the place of the one before it, shown or still waiting.
    void EnableJokbo(Jokbo_05, double ShowTime, double DisTime, std::string voice = ""); // an instant win's stays
    void show_amount(int64_t, double ShowTime, double DisTime, double rolling = 0);
    void end_line();
    void roll_total(int64_t, double seconds, double delay);
    void RoundWinUser(double WaitTime, bool MaubinUser = false); // sparks; for an instant win until the end

    // ---- the whole hand
    void UserBingLung(double OpenTime, double ViewTime);
    void PartnerMaubinEffCreat();
    void AllKillEffCreat(std::string_view word, double seconds);
    void show_result(int64_t, double T, bool rolling); // in the place of the total

  private:
    Task naming, counting, sparkling;
    Tween total_roll;
    int64_t shown_total = 0;

    Widget round{this, "round"};
    Ref<Hand_05> cards{this, "round/hand"};
    Widget sprDealerMark{this, "dealer-mark"};
    Widget m_sprXepxongImg{this, "round/done"}, m_PlayerBingLungImg{this, "round/foul"};
    Widget label{this, "round/label"}, label_flash{this, "round/label/flash"};
    Sprite mJokboBG{this, "round/label/pad"}, mJokbo{this, "round/label/word"};
    Digits m_objMulti{this, "round/label/multi"};
    Ref<Number> amount{this, "round/amount"}, result{this, "round/result"};
    Sprite total{this, "round/total"}, total_coin{this, "round/total/coin"};
    Label total_text{this, "round/total/text"};
    Particles WinUserParticle{this, "round/sparks"}, GameWinUserParticle{this, "round/shower"};
    Widget m_sprMaubinhRotateLight{this, "round/instant/rays"};
    Widget objMaubinEff{this, "round/instant"}, m_sprAllKillImg{this, "round/all-kill"};
    Sprite kill_word{this, "round/all-kill/word"};

    bool write_label(Jokbo_05); // false: the grade has no name
    void write_total(int64_t);
    void park_instant_win(double seconds);
    void make_room_for_amounts();
    void show_failed();
    void GameWinUser();
    Routine Name(Jokbo_05, double ShowTime, double DisTime, std::string voice);
    Routine Count(int64_t, double ShowTime, double DisTime, double rolling);
    Routine Sparkle(double WaitTime, bool endless);
    Routine FadeAway(Widget);
};
