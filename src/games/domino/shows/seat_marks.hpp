#pragma once
#include "engine/widgets/particles.hpp"
#include "games/common/show/number.hpp"
#include "games/domino/round.hpp"

// What a round shows at one seat: passing, the last bone, the mission's heart, the winner, the total and the amount.
class SeatMarks final : public Component {
  public:
    void settle(const DominoRound::Hand &);
    void show_hand(const DominoRound::Hand &);       // only the notice of its last bone, and whether it has passed
    void GameReset2();                               // no total and no amounts
    void let_figures_fade() { figures_fade = true; } // at the next settle(), which otherwise takes them at once
    Vec2 front() const { return objResultMoneyPos->object()->canvas_position(); } // where they stand

    // ---- passing
    void TurnPassOn();                                             // after the server's delay
    void show_penalty(int64_t amount, double stays, double fades); // at the seat, clear of the line
    void hide_penalty() { penalty->Clear(); }
    Vec2 penalty_place() const { return penalty->object()->canvas_position(); }

    // ---- the mission
    void show_heart(const DominoRound::Hand &);
    void GameMissionMove(const DominoRound::Hand &, double wait); // its newest heart comes from the line
    void fade_heart();
    Vec2 heart_place() const { return m_objMission->canvas_position(); }
    void MissionMove(Vec2 from, int multiplier, double seconds); // the winner's heart comes to my total
    void MissionEffON(int multiplier);

    // ---- the end
    void RoundWinUser(double AniTime); // a fountain for so long, then a glitter until the reset
    void WinAniStart();                // "Domino": all bones are out
    void hide_domino() { m_DominoAni.set_active(false); }
    void show_total(int pips, double seconds = 0); // it rolls, or appears
    void fade_total(float alpha, double seconds);
    void lift_total(double seconds);
    void show_amount(int64_t amount, double delay);
    void roll_amount(int64_t amount, double seconds);

  private:
    Task passing, heart_flight;
    Tween total_roll;
    bool figures_fade = false;
    int UpDownSum = 0; // as it is shown

    Widget m_sprBoneNotice{this, "last"}, m_pPassText{this, "pass"};
    Sprite m_objMission{this, "heart"}, m_objMissionPrefab{this, "flying"};
    Particles WinUserParticle{this, "winner"}, GameWinUserParticle{this, "glitter"};
    Widget m_DominoAni{this, "front/domino"};
    Widget m_objDominoScorePos{this, "front/total"};
    Digits total{this, "front/total/digits"};
    Widget m_MissionAnimation{this, "front/times"};
    Digits MultEffect{this, "front/times/digits"};
    Ref<Number> objResultMoneyPos{this, "front/amount"}, penalty{this, "penalty"};

    void fade_figures();
    Routine Pass();
    void GameWinUser();
    Routine FetchHeart(DominoRound::Hand, double wait);
    Routine FlyHeart(Vec2 from, Vec2 to, double seconds, Vec2 first_scale, Vec2 last_scale);
};
