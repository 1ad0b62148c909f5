#pragma once
#include "chat/chat_balloon.hpp"
#include "engine/widgets/particles.hpp"
#include "games/common/seats/seating.hpp"

// The jackpot's corner: the pot with the last amount, which tells the server's last words while it is pressed, and over
// it the mark, from an opening to its payout. It keeps to the hud's "jackpot"; without that it is not shown.
class JackpotCorner final : public Component {
  public:
    std::string _ResultMsg;
    bool m_bJackPotClear = false; // it has been paid: the pot says nothing

    // ---- the pot
    void _SmailJacShow(); // says its words for a moment
    void announce();      // the mark hops, and then that
    void hide_balloon();
    void SmallJackDis(); // it is empty

    // ---- what the mark and the pot show
    void _SmailJacOpen(); // the mark is the table's, and has no amount
    void show_pot();
    void show_mark();
    void burst();
    void JackpotProfileChange(const Chair &, bool mine);
    void NumberSet(int64_t Num, double ShowTime, double ShowEndTime); // after that wait it counts up from 0

    // ---- the mark's ways
    void fly_to_middle(double seconds, double fading);
    void PmoveResetPos(double seconds, double fTime); // and back
    void fly_to(Vec2 on_canvas, double seconds);
    void rest();      // at its place, whole
    void PMoveHide(); // and out of sight

    void started() override;
    void update() override;

    // ---- offered, but nothing calls them
    void QuestRewardAnimation(Vec2 freeChageEndPos, Vec2 objStartPos, double Movetime);

  private:
    int64_t LastMoney = 0; // on the pot's plate
    Task counting;
    Weak<ItemGameChatBalloon> balloon;

    Maybe<Widget> StartSmallPos{this, "/hud/jackpot"};
    Widget sprSmailJac{this, "pot"}, gold{this, "pot/icon/gold"}, plate{this, "pot/plate"};
    Label last_amount{this, "pot/plate/amount"};
    Widget pMove{this, "mark"}, mark_pot{this, "mark/gold"}, sprJackMoneypad{this, "mark/pad"};
    Picture JackpotProfile{this, "mark/photo"};
    Label m_lbPlayerJackpotID{this, "mark/pad/name"}, lbJackpotMoney{this, "mark/pad/amount"};
    Particles PMove_JackpotPadEff{this, "mark/pad/glow"}, PMove_StarTaileEff{this, "mark/trail"};
    Particles Particle_PhoChange{this, "burst"};
    Widget obj_FreeChageEff{this, "reward"};
    Template above{this, "above"}, below{this, "below"};

    static double fading_time();
    void _SmailJacShowPress();
    void _SmailJacShowRelease();
    void count(int64_t Num, double seconds);
    void fly(Vec2 over, Vec2 to, double seconds);
    void landed() { PMove_StarTaileEff.stop(); }
    void MoveEffEnd() { obj_FreeChageEff.set_active(false); }
};
