#include "peer/tables/finger.hpp"
#include "core/global_functions.hpp"
#include "games/common/frame/game_main.hpp"
#include "games/common/show/card.hpp"
#include "peer/tables/holdem/referee.hpp"
#include "peer/tables/seen.hpp"

namespace peer {
namespace {

using enum BTN_IDX_03;

std::string pad_text(int64_t amount) { return amount > 0 ? cGlobalFunctions::GetGameMoneyString(amount) : ""; }

class HoldemFinger final : public Finger {
  public:
    Routine move() override {
        if (judge().looking)
            co_await squeeze();
        else
            co_await bet(judge().choice(me()));
    }

    Routine wish() override { co_return; } // what it has to offer opens a panel

    void check() override {
        if (judge().looking)
            return;
        expect_equal("the board", faces_at("round/cards/board"), judge().board);
        expect_equal("the pot", text_at("round/pot/text"), pad_text(judge().pot_shown()));
        for (const Seat *seat : table().playing())
            if (!seat->gone_for_clients())
                check_seat(*seat);
    }

    void check_cleared() override {
        expect(!shown("round/pot") && !shown("round/cards/banner") && !shown("squeeze/board"), "the last hand is left");
        expect_seats_without({"bet", "result/body", "flying", "badge", "all-in", "hand", "cards/0", "cards/1"});
    }

    void name_what_decides(Sight &sight) override {
        for (const char *path : {"round/pot", "hud/bets/raise/pad/slider/sum", "seats/0/mine/hand"})
            sight.add(path);
        for (const char *part : {"round/bet", "round/badge", "round/all-in", "round/hand", "body/person/plate/money"})
            sight.add(std::string("seats/*/") + part);
        for (const auto &place : object_at("seats").children())
            if (!place->find("talk/box")->live() && !place->find("aside/box")->live())
                sight.add_picture(*place->find("dealer-mark"));
        const bool show_on_a_photo =
            !object_at("table/social/emoticons/thrown").children().empty() || shown("table/jackpot/badge/body");
        if (!show_on_a_photo) {
            sight.add("seats/*/talk");
            sight.add("seats/*/aside");
        }
        sight.allow("squeeze/board/cards/cover");
        sight.allow("table/jackpot/badge/body/rays"); // they sweep over the dealer's button, and below the cards
    }

  private:
    HoldemReferee &judge() const { return referee<HoldemReferee>(); }

    void check_seat(const Seat &seat) {
        const HoldemReferee::Hand &hand = judge().hands.at(seat.serial);
        const std::string place = fmt::format("seats/{}/", ::table()->place_of(seat.serial));
        const bool known = hand.open || &seat == &me();
        expect_equal(place + "cards", faces_at(place + "round/cards"), known ? hand.cards : std::vector(2, Card::back));
        expect_equal(place + "bet", text_at(place + "round/bet/text"), pad_text(hand.front));
        expect_equal(place + "share", digits_at(place + "round/result/body/digits"),
                     hand.won > 0 ? "+" + pad_text(hand.won) : "");
        expect_equal(place + "fold", text_at(place + "round/badge/word") == "Úp Bỏ",
                     judge().betting.seats[seat.serial].folded);
        expect_equal(place + "turn", shown(place + "body/person/timer"), judge().turn == seat.serial);
    }

    Routine squeeze() {
        Object &cover = object_at("squeeze/board/cards/cover");
        const double patience = stage().now + 4;
        while (me().asked() && stage().now < patience && !(cover.live() && cover.touch->enabled))
            co_await next_frame();
        constexpr Vec2 ways[] = {{60, 0}, {-150, 10}, {0, 200}, {10, -70}};
        if (me().asked())
            co_await swipe(cover.canvas_position(),
                           cover.canvas_position() + ways[chance.roll(0, 3)] * cover.to_canvas().a);
    }

    Routine bet(HoldemReferee::Move wanted) {
        const int64_t before = me().amount();
        const int question = me().asked_as();
        if (wanted.action == BTN_FOLD || wanted.action == BTN_CHECK || wanted.action == BTN_CALL) {
            co_await tap(wanted.action == BTN_FOLD ? "hud/bets/slots/0" : "hud/bets/slots/1");
        } else {
            if (!shown("hud/bets/raise/pad"))
                co_await tap("hud/bets/slots/2");
            if (wanted.action == BTN_RAISE_OK)
                co_await raise_by(wanted.amount);
            else
                co_await tap(wanted.action == BTN_RAISE_POT ? "hud/bets/raise/pad/shortcuts/pot"
                                                            : "hud/bets/raise/pad/shortcuts/all-in");
        }
        co_await answered(question);
        if (!me().asked())
            expect_equal("the bet", before - me().amount(), wanted.amount);
    }

    Routine raise_by(int64_t amount) {
        const st03_RAISE_BTN offer = judge().raise_offer(me().serial);
        const int64_t grade = (amount - offer.stRAISE_MONEY.value()) / offer.stGAGE_CELL_MONEY.value();
        Object &slider = object_at("hud/bets/raise/pad/slider");
        co_await seconds(.25);
        const float share = float(grade) / float(std::max<int>(offer.nGAGE_CELL_COUNT, 1));
        co_await swipe(slider.canvas_position(), slider.to_canvas()({0, slider.size.y * (share - .5f)}));
        expect_equal("the raise", text_at("hud/bets/slots/2/amount"), cGlobalFunctions::GetSeptString(amount));
        co_await tap("hud/bets/slots/2");
    }
};

const Fingers<HoldemFinger> finger(3);

} // namespace
} // namespace peer
