#pragma once
#include "engine/widgets/digits.hpp"
#include "games/domino/bones/card_manager.hpp"

// The line on the board: its bones, the marks at its ends, and what happens where a bone lands.
class BoneCenterArray_07 final : public Component {
  public:
    void settle();     // the bones and their marks, as the round has them; a penalty's sign goes on
    void show_ends();  // the open halves, while it is my turn
    void dim(bool on); // behind the totals and amounts

    // The bone that the round's line has just got comes from a hand; mine is lifted first, unless I have dragged it.
    void BoneAnimation(Card_07 &, int from_place, bool lift, bool hits_mission);
    void land_at_once(); // a bone that still flies; it is heard all the same, and a last one shakes the table

    void show_penalty(int bone_index, int multiplier); // a sign at the end that the payer could not answer
    void hide_penalty();

    Vec2 in_line(Vec2 on_canvas) const { return m_pBonePlayLength->to_canvas().inverse()(on_canvas); }
    Vec2 last_joint() const; // on the canvas

    void created() override;

  private:
    BoneRow bones; // in the order of play
    Task landing, penalty;
    int landing_from = 0; // a place

    Ref<CardManager_07> cards{this, ".."};
    Widget m_pBonePlayLength{this, "line"}, laid{this, "line/bones"};
    Widget m_FirstClickBone{this, "first"};
    Widget m_BoneEffect{this, "line/joint"}, m_MissionBoneEff{this, "line/hit"};
    Each<Widget> m_MissionBoneRoop{this, "line/hearts"};
    Widget m_sprPanaltyMultPos{this, "line/penalty"}, sign{this, "line/penalty/sign"};
    Digits m_sprPanaltyMult{this, "line/penalty/sign/times"};
    Widget Camera{this, "/round"}, m_WhiteBG{this, "/flash"};

    Card_07::Pose pose_of(size_t number) const;
    Routine BoneStick(bool lift, bool hits_mission);
    void BoneEfect(bool hits_mission);
    void BoneMissionHeart();
    void MissionBoneEffDis();
    void impact();
    Routine PanaltyEffect();
};
