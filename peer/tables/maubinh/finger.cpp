/*
 * Plays Mau Binh through the client's screen as a person would, and compares what the screen shows
 * with what the referee knows. A move puts the cards into the referee's best arrangement one slot
 * at a time, hands them in and waits for the answer. The checks walk through the referee's hands
 * and look up each seat's objects by path, so every serial in a hand must have a place at the
 * client's table.
 */
#include "peer/tables/finger.hpp"
#include "engine/widgets/digits.hpp"
#include "games/common/frame/game_main.hpp"
#include "peer/tables/maubinh/referee.hpp"
#include "peer/tables/seen.hpp"

namespace peer {
namespace {

std::string place_of(int serial) { return fmt::format("seats/{}/round/", ::table()->place_of(serial)); }

Object &card_at(int serial, int slot) {
    return Finger::object_at(fmt::format("{}hand/cards/{}", place_of(serial), slot));
}

// The pictures of a seat's cards, as values; 0 where none is shown.
Arrangement faces_of(int serial) {
    // Starts as all zeros, so a slot whose card is out of sight stays 0 and the later slots keep
    // their indexes.
    Arrangement faces{};
    for (int slot = 0; slot < slot_count; slot++)
        if (const Object &card = card_at(serial, slot); in_sight(card))
            faces[size_t(slot)] = face_of(card);
    return faces;
}

class MauBinhFinger final : public Finger {
  public:
    Routine move() override {
        // The question is noted before anything is tapped, because answered must wait for the end
        // of this one and not of a later one.
        const int serial = me().serial, question = me().asked_as();
        const Arrangement wanted = maubinh::best_arrangement(judge().hands.at(serial).cards);
        // In one move of three this button is tapped first. The loop below doesn't rely on the
        // order it leaves, as it reads the faces afresh for each slot.
        if (chance.roll(0, 2) == 0)
            co_await tap("round/arrange/controls/change");
        for (int slot = 0; slot < slot_count; slot++) {
            co_await seconds(.35);
            const Arrangement faces = faces_of(serial);
            // Slots before this one are already right, so an exchange brings the wanted card here
            // and sends the other to where it came from. If slot 0 wants the card now in slot 5,
            // those two change places. A card that isn't found gives slot_count, which the next
            // line reports.
            const int from = int(std::ranges::find(faces, wanted[size_t(slot)]) - faces.begin());
            expect(from < slot_count, "one of my cards is missing");
            if (from != slot)
                co_await exchange(card_at(serial, from), card_at(serial, slot));
        }
        co_await tap("round/arrange/controls/submit");
        co_await answered(question);
        // If the question is still open, the hand wasn't accepted and there is nothing to compare
        // yet. Otherwise the referee must hold precisely the arrangement that was built.
        if (!me().asked())
            expect_equal("the cards handed in", judge().hands.at(serial).cards, wanted);
    }

    void check() override {
        check_cards();
        expect(object_at("round/timer/clock").live(), "no clock runs");
        // Checked both ways: the mark must be there for a hand that is in and absent for one that
        // isn't.
        for (const auto &[serial, hand] : judge().hands)
            expect_equal(place_of(serial) + "done", object_at(place_of(serial) + "done").live(), hand.submitted);
    }

    void check_result() override {
        check_cards();
        for (const auto &[serial, hand] : judge().hands) {
            expect_equal(place_of(serial) + "result", digits_at(place_of(serial) + "result/body/digits"),
                         dotted_gain(hand.total));
            expect_equal(place_of(serial) + "instant", object_at(place_of(serial) + "instant").live(),
                         bool(hand.instant));
        }
    }

    void check_cleared() override {
        expect(!object_at("round/arrange/controls").live() && !object_at("round/timer/clock").live(),
               "the arranging goes on");
        expect_seats_without({"done", "foul", "instant", "label", "all-kill", "total", "amount/body", "result/body"});
    }

    void name_what_decides(Sight &sight) override {
        sight.add("round/arrange/controls");
        sight.add("round/timer");
        sight.add("seats/*/round/total");
        sight.add("seats/*/round/label");
        sight.add("seats/*/talk");
    }

  private:
    MauBinhReferee &judge() const { return referee<MauBinhReferee>(); }

    void check_cards() {
        // The expectation is the referee's view for this player, so other hands must show
        // hidden_card wherever he may not look. A face that is visible too early fails just as a
        // wrong one does.
        for (const auto &[serial, hand] : judge().hands)
            expect_equal(place_of(serial) + "cards", faces_of(serial), judge().seen_by(me(), serial));
    }

    Routine exchange(Weak<Object> card, Weak<Object> other) {
        // Both ways of exchanging cards get used, with even chances.
        if (chance.roll(0, 1) == 0) {
            co_await drag(card, other);
        } else {
            co_await tap(card);
            co_await tap(other);
        }
    }
};

const Fingers<MauBinhFinger> finger(5);

} // namespace
} // namespace peer
