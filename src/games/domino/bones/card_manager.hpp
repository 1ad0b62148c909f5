#pragma once
#include "games/domino/bones/card.hpp"
#include "games/domino/steps.hpp"

using BoneRow = std::vector<Card_07 *>;

// The bones that are not on the board: the pool, the hands by their places, the boneyard, and the deal from the box.
class CardManager_07 final : public Component {
  public:
    static constexpr int PLACES = 4;

    void settle();                                 // hands and boneyard, as the round has them
    void BoneTransform(int place, double seconds); // a hand's bones go to their slots
    void RegisterBoneFind();                       // lights those that I can play now
    void recolour();                               // the board's, too
    void show_boneyard(bool on) { m_pDominoCount.set_active(on); }

    const BoneRow &hand(int place) const { return rows[place]; }
    Card_07::Pose slot(int place, size_t number) const;
    Card_07 &give_up(int place, size_t number);         // one from the pool, if the hand has none there
    void fill(BoneRow &, size_t count, Object &parent); // from the pool, or back into it

    // ---- shows; the round has their outcome already
    void BoneBoxOpen(int first_place);
    void DrawBone(int place);
    bool busy() const { return show.running(); } // with one of these two

    void created() override;

  private:
    struct Holder : Part {
        Widget bones{this, "bones"};
        Maybe<Widget> rack{this, "rack"}, empty_slots{this, "rack/slots"};
    };
    std::array<BoneRow, PLACES> rows;
    BoneRow left_over; // in the box
    BoneRow spare;
    Task show;

    Template card{this, "bone"};
    Widget parentObj{this, "pool"};
    Each<Holder> holders{this, "hands"};
    Widget m_pDominoBox{this, "box"}, box_bones{this, "boxed"};
    Widget m_pDominoCount{this, "boneyard"};
    Label count{this, "boneyard/count"};

    Card_07 &take(Object &parent);
    void show_faces(int place);
    void show_rack(int place);
    void BoneCountSet(int bones);
    Routine Deal(int first_place);
    void DominoBoneCreate(int first_place);
    Routine BoneDivide(int place, size_t number, double wait);
    Routine Discard(size_t number, double wait);
    Routine Draw(int place);
};
