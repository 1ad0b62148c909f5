/*
 * Plays at a table through the client's own screen and compares what is shown there with the
 * referee's state. check() looks at the table in the player's own turn, check_result() wants all
 * hands open. move() gets its cards from tienlen_move(), taps until exactly these are raised, and
 * plays them by button or swipe. The referee's `hands` and `trick` are the measure throughout; the
 * screen only has to agree with them.
 */
#include "peer/tables/finger.hpp"
#include "games/common/show/card.hpp"
#include "peer/tables/seen.hpp"
#include "peer/tables/tienlen/moves.hpp"
#include "peer/tables/tienlen/referee.hpp"
#include <algorithm>

namespace peer {
namespace {

class TienLenFinger : public Finger {
    static constexpr float RAISED_ABOVE = -250;

    TienLenReferee &game() const { return referee<TienLenReferee>(); }
    static Object &hand_at(int place) { return object_at("round/cards/hands/" + std::to_string(place)); }
    // Place 0 is the player himself. At a table for four, serial 1 seen from serial 3 is at (1 - 3
    // + 4) % 4 = 2; the added 4 keeps the remainder from going negative. With two, the other is at
    // 2 whatever the serials.
    int place_of(int serial) const {
        return table().room.family == 2 ? 2 * (serial != me().serial) : (serial - me().serial + 4) % 4;
    }

    // In the order of the round, or of the stack.
    static std::vector<int> faces_below(const Object &group) {
        std::vector<int> faces;
        for (const auto &card : group.children())
            faces.push_back(face_of(*card));
        return faces;
    }

    // The faces are sorted because the row on the screen may be in another order; the referee's
    // hands must be in tienlen_order for this. Closed hands are still compared by their number of
    // cards.
    void check_hands(bool open) {
        for (const auto &[serial, hand] : game().hands) {
            std::vector<int> faces = faces_below(hand_at(place_of(serial)));
            std::ranges::sort(faces, {}, tienlen_order);
            expect_equal(fmt::format("the hand of {}", serial), faces,
                         open || serial == me().serial ? hand : std::vector<int>(hand.size(), hidden_card));
        }
    }

    void check() override {
        // While cards are drawn, nothing but the row is compared.
        if (!game().drawers.empty())
            return expect(object_at("round/choice/row").children().size() == game().drawers.size(), "no row to draw");
        check_hands(false);
        const std::vector<int> middle = faces_below(object_at("round/cards/plays"));
        const std::vector<int> to_beat = game().trick.GetPattern() ? game().trick._lPattern.back().lCard : middle;
        // The last play must be the end of the stack: a pair on a pair shows four cards, of which
        // the last two count. The sizes are compared first, or std::equal would read past a
        // shorter stack.
        expect(middle.empty() == !game().trick.GetPattern() && middle.size() >= to_beat.size() &&
                   std::equal(to_beat.rbegin(), to_beat.rend(), middle.rbegin()),
               fmt::format("the middle shows {}", middle));
        for (const auto &[serial, hand] : game().hands) {
            Object &seat = object_at("seats/" + std::to_string(place_of(serial)));
            // Holds only in the player's own turn, when no other timer may show.
            expect_equal("the timer", seat.find("body/person/timer")->live(), serial == me().serial);
            if (table().room.family == 1 && !hand.empty())
                expect_equal("a count", Label(seat.find("round/count/text")).text(), std::to_string(hand.size()));
        }
        expect_equal("passing", Button(&object_at("hud/pass")).enabled(), game().trick.GetPattern() != PT_NULL);
    }

    // Of the middle only the last play counts: it lies on the earlier ones.
    void name_what_decides(Sight &sight) override {
        for (const auto &card : object_at("round/cards/plays").children())
            if (card->find("body/face")->color != Card::plain)
                sight.ignore(*card);
        sight.ignore("round/cards/leaving");
        sight.add("round/chop/multiplier");
        sight.add("seats/*/round/score");
        if (table().room.family == 2)
            sight.add("above/scoring/panel");
    }

    void check_result() override { check_hands(true); }

    // One that is raised and should not be, or else the other way round.
    Object *wrong_card(Cards wanted) const {
        // Strays come down before missing cards go up. Null means that the raised cards are just
        // the wanted ones.
        for (bool raised : {true, false})
            for (const auto &card : hand_at(0).children())
                if ((card->position.y > RAISED_ABOVE) == raised &&
                    bool(std::ranges::count(wanted, card->get<Card>()->value())) != raised)
                    return card.get();
        return nullptr;
    }

    Routine move() override {
        if (const auto &drawers = game().drawers; !drawers.empty()) {
            // The first card that nobody has drawn. One must be left, or the path leads past the
            // row.
            co_await tap("round/choice/row/" + std::to_string(std::ranges::find(drawers, NOBODY) - drawers.begin()));
            co_return;
        }
        const std::vector<int> cards = tienlen_move(game().hands[me().serial], game().trick, chance);
        co_await seconds(.15);
        // Has to come before the cards are raised, as a whim may change the row.
        co_await fidget();
        if (cards.empty()) {
            co_await tap("hud/pass");
            co_return;
        }
        // The row is looked at anew after each tap. The limit allows 60 taps, which is at least 60
        // * .15 = 9 seconds of waiting.
        for (int taps = 0; Object *card = wrong_card(cards); taps++) {
            expect(taps < 60, "the cards of the play can't be raised");
            co_await tap(Weak<Object>(card));
            co_await seconds(.15);
        }
        if (chance.roll(0, 3))
            co_await tap("hud/play");
        else
            co_await swipe_up(cards[0]);
    }

    Routine fidget() {
        const auto &row = hand_at(0).children();
        const int whim = chance.roll(0, 11);
        if (whim == 0 && object_at("hud/sort").live())
            co_await tap("hud/sort");
        else if (whim == 1 && object_at("hud/show").live())
            co_await tap("hud/show");
        else if (whim == 2)
            co_await drag(Weak<Object>(chance.of(row).get()), row.back()->to_canvas()({-80, 0}));
        else
            co_return;
        co_await seconds(.15);
    }

    Routine swipe_up(int value) {
        const auto &row = hand_at(0).children();
        // The value must be in the player's own row, as the card found is used at once.
        const auto card =
            std::ranges::find(row, value, [](const auto &one) { return one->template get<Card>()->value(); });
        co_await drag(Weak<Object>(card->get()), (*card)->to_canvas()({0, 260}));
    }
};

const Fingers<TienLenFinger> tienlen(1), solo(2);

} // namespace
} // namespace peer
