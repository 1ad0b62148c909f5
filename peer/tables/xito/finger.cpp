/*
 * Plays Xi To through the widgets on the screen and compares what they show with the referee's own
 * state. A move reads the decision from judge(), taps or swipes, waits for the answer and checks
 * the outcome. The checks look up objects by path and expect pot, cards, turn, buttons and results
 * to agree with the referee.
 */
#include "engine/widgets/digits.hpp"
#include "games/common/frame/game_main.hpp"
#include "games/pokercommon/money_texts.hpp"
#include "peer/tables/seen.hpp"
#include "peer/tables/xito/referee.hpp"

namespace peer {
namespace {

// Paths go by place on the screen, not by serial, so the serial is translated first. The result
// ends in a slash, ready for a part's name.
std::string round_of(int serial) { return fmt::format("seats/{}/round/", ::table()->place_of(serial)); }

class XitoFinger final : public Finger {
  public:
    bool comes_back_from_a_long_pause() const override { return false; }

    Routine move() override {
        // While first cards are being chosen there is nothing to bet, so the move ends with the
        // choice.
        if (judge().choosing()) {
            co_await choose();
            co_return;
        }
        // Squeezing is optional and done about half of the time; the bet follows either way.
        if (shown("squeeze/board") && chance.roll(0, 1))
            co_await squeeze();
        co_await bet(judge().choice(me()));
    }

    Routine wish() override { co_return; } // what it has to offer opens a panel

    void check() override {
        expect_equal("the pot", text_at("round/pot/total/text"), PokerMoney::short_text(judge().betting.pot()));
        for (const Seat *seat : table().playing())
            if (!seat->gone_for_clients())
                check_seat(*seat);
        // The buttons are compared only while it is this seat's turn.
        if (judge().turn == me().serial)
            check_buttons();
    }

    void check_result() override {
        check();
        for (const st04_RESULT_INFO &entry : judge().result->lRESULT) {
            const std::string digits = round_of(entry.stUSER.nSERIAL) + "score/body/digits";
            // Main and side winnings appear as one sum; a sum of zero must show no digits at all.
            const int64_t paid = entry.stRESULT.value() + entry.stSIDE.value();
            expect_equal(digits, digits_at(digits), paid ? dotted_gain(paid) : "");
        }
    }

    void check_cleared() override {
        for (const char *part : {"round/pot", "round/cards/label", "squeeze/board", "choice/panel", "ceremony/window"})
            expect(!shown(part), fmt::format("{} is left", part));
        // A stack may keep a chip object, as long as its first one is no longer live.
        for (const auto &stack : object_at("round/chips").children())
            expect(stack->children().empty() || !stack->children()[0]->live(), "chips are left");
        expect_seats_without({"bet", "time", "sun", "all-in", "hand", "score/body"});
    }

    void name_what_decides(Sight &sight) override {
        for (const char *path : {"round/pot", "round/cards/label", "seats/*/round/bet", "seats/*/round/all-in"})
            sight.add(path);
        sight.add_picture("seats/*/round/time/fill");
        sight.add_picture("seats/*/round/hand/name");
        if (table().calm && !::table()->death_match_started) // what is thrown, and its marks, may lie on a balloon
            sight.add("seats/*/talk");
        if (judge().now < GAME_STEP_04::IS_CARD4)
            sight.ignore("round/pot/call"); // nobody has bet yet
        sight.allow("squeeze/board/cover");
    }

  private:
    XitoReferee &judge() const { return referee<XitoReferee>(); }

    void check_seat(const Seat &seat) {
        const std::string place = round_of(seat.serial);
        expect_equal(place + "cards", faces_at(place + "cards"), judge().cards_seen_by(me().serial, seat.serial));
        // A folded hand is recognised by its first card being darkened, with red below half.
        expect_equal(place + "fold", object_at(place + "cards/0/body/face").color.r < .5f,
                     judge().betting.seats[seat.serial].folded);
        expect_equal(place + "turn", shown(place + "time"), judge().turn == seat.serial);
    }

    // A missing cost means that the bet isn't allowed and the button must be off. A cost of 0
    // leaves it on but without an amount; a missing cost also compares as not above 0, so it shows
    // no text either.
    void check_buttons() {
        for (size_t place = 0; place < std::size(bet_places); place++) {
            const std::string button = fmt::format("hud/bets/panel/places/{}", place);
            const auto cost = judge().cost(me().serial, bet_places[place]);
            expect_equal(button, Button(&object_at(button)).enabled(), cost.has_value());
            expect_equal(button, text_at(button + "/amount"), cost > 0 ? PokerMoney::exact_short_text(*cost) : "");
        }
    }

    Routine choose() {
        // The question is noted before the tap, so that answered() waits for this one and not for
        // a later one.
        const int position = chance.roll(0, int(judge().first_cards()) - 1), question = me().asked_as();
        co_await tap(fmt::format("choice/panel/cards/{}", position));
        co_await answered(question);
        expect_equal("the choice", position, judge().hands.at(me().serial).chosen);
    }

    Routine squeeze() {
        // The point is taken in the cover's own coordinates and turned into canvas ones, in which
        // the swipe then runs.
        const Vec2 cover = object_at("squeeze/board/cover").to_canvas()({0, 40});
        co_await swipe(cover, cover + Vec2{0, 200});
    }

    Routine bet(BUTTONLIST_04 action) {
        // Worked out before the tap, since the bet changes both the money and the cost. The action
        // must be one that has a cost, or there is nothing to dereference.
        const int64_t left = me().amount() - *judge().cost(me().serial, action);
        const int question = me().asked_as();
        co_await tap(fmt::format("hud/bets/panel/places/{}", std::ranges::find(bet_places, action) - bet_places));
        co_await answered(question);
        // A refused bet takes no money, so the sum would not fit.
        if (!me().refused())
            expect_equal("the money after my bet", me().amount(), left);
    }
};

const Fingers<XitoFinger> finger(4);

} // namespace
} // namespace peer
