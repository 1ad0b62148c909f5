#pragma once
#include "games/domino/bones/card.hpp"
#include "games/domino/steps.hpp"

using BoneRow = std::vector<Card_07 *>;

// The bones that are not on the board: the pool, the hands by their places, the boneyard, and the deal from the box.
class CardManager_07 final : public Component {
  public:
    static constexpr int PLACES = 4;

    void settle(bool mine = true);                 // hands, or only the others', and boneyard, as the round has them
    void BoneTransform(int place, double seconds); // a hand's bones go to their slots
    void RegisterBoneFind();                       // lights those that I can play now
    void recolour();                               // all bones of the table
    void show_boneyard(bool on) { m_pDominoCount.set_active(on); }

    const BoneRow &hand(int place) const { return rows[place]; }
    Card_07::Pose slot(int place, size_t number) const;
    Card_07 &give_up(int place, size_t number);         // one from the pool, if the hand has none there
    void fill(BoneRow &, size_t count, Object &parent); // from the pool, or back into it

    // ---- shows; the round has their outcome already
    void BoneBoxOpen(int first_place);
    void end_deal(); // at once, if it is running
    void DrawBone(int place);
    void end_draw(); // the same; the other hands stay as they are

    void created() override;

  private:
    struct Holder : Part {
        Widget bones{this, "hand/bones"};
        Maybe<Widget> rack{this, "hand/rack"}, empty_slots{this, "hand/rack/slots"};
    };
    std::array<BoneRow, PLACES> rows;
    BoneRow left_over; // in the box
    BoneRow spare;
    Task dealing, drawing;
    int drawer = 0; // a place

    Template card{this, "bone"};
    Widget parentObj{this, "pool"};
    Each<Holder> holders{this, "/seats"};
    Widget m_pDominoBox{this, "box"}, box_bones{this, "boxed"};
    Widget m_pDominoCount{this, "boneyard"};
    Label count{this, "boneyard/count"};

    Card_07 &take(Object &parent);
    void show_hand(int place, size_t count, double seconds);
    void show_rack(int place);
    void BoneCountSet(int bones);
    Routine Deal(int first_place);
    void DominoBoneCreate(int first_place);
    Routine BoneDivide(int place, size_t number, double wait);
    Routine Discard(size_t number, double wait);
    Routine Draw();
};
