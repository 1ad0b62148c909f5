/*
 * Plays whole rounds at a table in one chain of routines and stops at the first check that fails.
 * Run takes a seat if need be; then Round looks at each frame for what is due: trouble, a re-buy,
 * an inspection or my turn. Inspection keeps the table's next step in waiting until Inspect has
 * checked the screen and calls it. Verify holds the table, and its callers must release it, or the
 * game stands still. An exception in Run ends up as text in failure, which over throws to the
 * command.
 */
#include "core/scene_manager.hpp"
#include "dev/dev_client.hpp"
#include "dev/growth.hpp"
#include "dev/lookout.hpp"
#include "engine/basics/log.hpp"
#include "engine/motion/scheduler.hpp"
#include "engine/script/acts.hpp"
#include "engine/script/drive.hpp"
#include "games/common/deathmatch/panel_dm_buy_in.hpp"
#include "games/common/frame/game_main.hpp"
#include "games/common/show/card.hpp"
#include "games/common/show/coins.hpp"
#include "lobbyproto/requests.hpp"
#include "net/game_socket.hpp"
#include "peer/tables/extra.hpp"
#include "peer/tables/finger.hpp"
#include "peer/tables/hall.hpp"
#include "peer/tables/noise.hpp"

// "run play ROUNDS [trouble=0]", at a table: the game's finger plays so many rounds. By the table's
// seed it meets bursts, lost connections, pauses and time-outs; what the screen shows is checked all the way.
// Meanwhile everybody chats and notices come, and nothing may rest on what decides a hand (dev/lookout.hpp).

namespace {

using peer::Finger;

constexpr double time_for_a_show = 10; // seconds for which a check may fail
constexpr double time_for_a_way = 15;  // to another scene
constexpr double time_of_a_lock = 3;   // after a move that gets no answer
constexpr double time_to_go_back = .3; // of what was refused
constexpr int ms_for_a_move = 2'000;   // the finger's look at the table and its tap
constexpr int ms_for_a_wish = 10'000;  // and then a move
constexpr double time_for_a_round = 900;
constexpr double between_noises = 5;
constexpr const char *lost_panel = "table/lost";
constexpr const char *re_buy_panel = "table/death-match/re-buy";

// Keeps the table waiting, before and after the clear, until the soak has looked.
class Inspection : public peer::Extra {
  public:
    using Extra::Extra;
    void before_clear(peer::Then go_on) override { stop(false, std::move(go_on)); }
    void after_round(peer::Then go_on) override { stop(true, std::move(go_on)); }

    bool wanted = false, cleared = false;
    peer::Then waiting;

  private:
    void stop(bool after_clear, peer::Then go_on) {
        // Set before waiting, so that whoever finds a waiting step also knows which of the two
        // stops it belongs to.
        cleared = after_clear;
        if (wanted)
            waiting = std::move(go_on);
        else
            go_on();
    }
};
const peer::Extras<Inspection> inspection(1'000);

// ---- what is alike in all games

void check_seats(peer::Table &known) {
    const GameMain &shown = *table();
    for (const int serial : known.chair_serials()) {
        const peer::Seat *seat = known.shown_at(serial);
        const Player *player = shown.seat(serial);
        Finger::expect_equal(fmt::format("somebody on chair {}", serial), bool(player), bool(seat));
        // A hidden seat must still have its player on the screen, but name and money are not
        // compared.
        if (!seat || seat->hidden)
            continue;
        const auto label = [&](const std::string &name) {
            return Label(player->object()->find("body/person/plate/" + name)).text();
        };
        if (!player->mine()) // mine shows my gain
            Finger::expect_equal(fmt::format("the name on chair {}", serial), label("name"), plate_name(seat->id()));
        Finger::expect_equal(fmt::format("the money on chair {}", serial), label("money"),
                             shown.kind.money(seat->amount()));
    }
}

// Only cards below an object named "round" count as left over. An object that is inactive or fully
// transparent is skipped with all its children.
void check_nothing_is_left(const Object &object, bool in_round) {
    if (!object.active() || object.color.a <= 0)
        return;
    Finger::expect(!in_round || !object.get<Card>(), "the card " + object.name + " is left on the table");
    for (const auto &child : object.children())
        check_nothing_is_left(*child, in_round || object.name == "round");
}

void check_no_show_is_left() {
    for (const char *path : {"jackpot/body", "table/death-match/start/crest", "table/death-match/round",
                             "table/death-match/no-re-buy", "table/death-match/winner/window", re_buy_panel})
        Finger::expect(!Finger::object_at(path).live(), fmt::format("{} is left on the table", path));
}

// Counts the object itself and what is below it, active or not; a child left out takes its whole
// subtree with it. An object with two plain leaves and a "coins" child gives 3.
int objects_in(const Object &object) {
    int count = 1;
    for (const auto &child : object.children())
        if (child->name.find("chat") == std::string::npos && child->name != "coins") // they fill slowly, up to a limit
            count += objects_in(*child);
    return count;
}

class Soak final : public Component {
  public:
    void begin(peer::Table &at, int rounds, bool with_trouble) {
        // Finger and lookout sit on the soak's own object, so the one destroy in over removes all
        // three.
        finger = &Finger::put_on(at, *object());
        lookout = &object()->add_component<Lookout>();
        chance = peer::Chance(at.room.seed);
        troubled = with_trouble;
        task = start(Run(rounds));
    }

    bool over() {
        // Looked at before the task: a run that failed has stopped too and would otherwise pass
        // for a finished one.
        Finger::expect(failure.empty(), failure);
        if (task.running())
            return false;
        object()->destroy();
        return true;
    }

  private:
    enum class Trouble { none, burst, short_pause, drop, long_pause };
    using Check = std::function<void()>;

    Finger *finger = nullptr;
    Lookout *lookout = nullptr;
    peer::Chance chance{1};
    Task task;
    std::string failure;
    bool troubled = true;
    int played = 0, last_question = 0;
    int missed_question = 0; // I came back too late for it: the client's clock runs on while the table is held
    int moves = 0, wishes = 0, refusals = 0, time_outs = 0, bursts = 0, pauses = 0, returns = 0, re_buys = 0;
    Growth objects, routines;

    peer::Table &known() const { return finger->table(); }
    Inspection &stop() const { return known().extra<Inspection>(); }
    peer::TableTalker *talker() const { return known().connection(finger->me()); }
    // True once in n draws on average. Without trouble it is always false, which also rules out
    // wishes and deliberate time-outs.
    bool one_in(int n) { return troubled && chance.roll(1, n) == 1; }
    // The table's side, the client's screen and the fade between scenes must all be ready.
    bool at_table() const { return finger->me().present() && table() && !cSceneManager::Fading(); }

    Routine Run(int rounds) {
        try {
            known().generous = stop().wanted = true;
            known().hold(false);
            co_await Await([this] { return at_table(); }, time_for_a_way, "the way to the table");
            if (finger->me().watching())
                co_await BuyIn();
            lookout->begin(*finger);
            if (troubled)
                start(Noise());
            for (; played < rounds; ++played)
                co_await Round();
            // What the lookout has noted during the rounds is judged only here, so such a failure
            // shows up after the last round.
            lookout->expect_nothing_hidden();
            // From here on the table no longer waits for an inspection that nobody would make.
            stop().wanted = false;
            log_line(
                "played {} rounds: {} moves, {} wishes, {} refused, {} time-outs, {} bursts, {} pauses, {} returns, {} "
                "re-buys",
                played, moves, wishes, refusals, time_outs, bursts, pauses, returns, re_buys);
        } catch (const std::exception &e) {
            failure = fmt::format("seed {}, round {}: {}", known().room.seed, known().rounds, e.what());
        }
    }

    Routine Noise() {
        for (;; co_await seconds(between_noises))
            peer::make_noise(known());
    }

    Routine BuyIn() {
        known().hold(true);
        co_await finger->tap(fmt::format("seats/{}/sit", table()->place_of(known().free_chair())));
        co_await finger->tap("buy-in/frame/ok");
        co_await Await([this] { return !finger->me().watching(); }, time_for_a_show, "my chair");
        known().hold(false);
    }

    Routine Await(std::function<bool()> done, double longest, std::string what) {
        // The condition is asked before the time, so one that already holds costs no frame, and
        // one that comes true at the last moment still counts.
        for (const double end = stage().now + longest; !done(); co_await next_frame())
            Finger::expect(stage().now < end, "waited in vain for " + what);
    }

    // The later half of every hundred rounds stays in one scene, so that a leak has time to show.
    Trouble pick_trouble() {
        // Growth needs 40 counts, one per round, and ComeBack clears them. Rounds 50 to 99 of each
        // hundred give 50 without a return, which is enough.
        const bool may_leave = played % 100 < 50;
        // The draws come one after the other: a burst in 1/4 of the rounds, then a loss of the
        // table in 1/4 of the remaining 3/4, that is 3/16. A quarter of those are long pauses if
        // the finger can come back from one, the others drops.
        if (one_in(4))
            return Trouble::burst;
        if (may_leave && one_in(4))
            return one_in(4) && finger->comes_back_from_a_long_pause() ? Trouble::long_pause : Trouble::drop;
        return one_in(8) ? Trouble::short_pause : Trouble::none;
    }

    Routine Round() {
        const double start = stage().now;
        // 0 to 30 seconds into the round, scaled by the table's pace: a roll of 120 at pace .5
        // gives 6 s. If the round ends sooner, its trouble never comes.
        const double trouble_at = start + chance.roll(0, 300) / 10. * known().pace;
        Trouble trouble = pick_trouble();
        for (bool cleared = false; !cleared; co_await next_frame()) {
            Finger::expect(stage().now < start + time_for_a_round, "the round does not end");
            Finger::expect(at_table() && !Finger::object_at(lost_panel).live(), "the client has lost the table");
            Finger::expect(known().lobby.complaints.all.empty(), "the servers complain");
            // During a burst the screen is behind the table, so nothing is checked or tapped until
            // it is over.
            if (talker()->bursting())
                continue;
            if (stage().now >= trouble_at && trouble != Trouble::none) {
                // exchange leaves none behind, so a round has its trouble once only.
                co_await Make(std::exchange(trouble, Trouble::none));
            } else if (Finger::object_at(re_buy_panel).get<Panel_DMBuyIn>()->IsOpen()) {
                // Must be answered before a turn is checked, since check_turn fails while this
                // panel is live.
                co_await ReBuy();
            } else if (stop().waiting) {
                // Read before Inspect, which lets the table go on: a later stop may then overwrite
                // it.
                cleared = stop().cleared;
                co_await Inspect();
            } else if (const peer::Seat &me = finger->me();
                       me.asked() && me.asked_as() != last_question && !me.automatic) {
                // Reached once per question: Turn stores its number in last_question, and the
                // condition above asks for another one.
                co_await Turn();
            }
        }
    }

    // The table stands still from here on; who calls this lets it go again.
    Routine Verify(Check check, std::string when) {
        // The screen may lag behind the table, so the check is repeated every .1 s and only has to
        // pass once. If it still fails after time_for_a_show, its last message is reported.
        known().hold(true);
        for (const double end = stage().now + time_for_a_show;;) {
            co_await seconds(.1);
            try {
                check();
                co_return;
            } catch (const std::exception &e) {
                Finger::expect(stage().now < end, when + ": " + e.what());
            }
        }
    }

    Routine Turn() {
        // Stored before anything else, so that Round doesn't take up the same question again when
        // it is left to time out.
        last_question = finger->me().asked_as();
        co_await Verify([this] { check_turn(); }, "at my turn");
        // The table is held, so what covers something now is at rest, and the lookout gets the
        // time it needs to note it.
        co_await seconds(troubled ? Lookout::time_to_notice : 0);
        if (one_in(30) || last_question == missed_question) {
            // No move is made: the release below lets the clock run out. The same goes for a
            // question that ComeBack found too late to answer.
            ++time_outs;
        } else {
            ++moves;
            // A wish takes time from the move after it, so it is made only with more than ten
            // seconds left.
            if (known().ms_left(finger->me()) > ms_for_a_wish && one_in(8)) {
                ++wishes;
                co_await finger->wish();
            }
            co_await finger->move();
            co_await MoveAgainIfRefused();
            // A new question number, or none, shows that the move was accepted. A second refusal
            // leaves the number as it is and ends here as a failure.
            co_await Await([this] { return finger->me().asked_as() != last_question; }, time_for_a_show, "my move");
        }
        known().hold(false);
    }

    Routine MoveAgainIfRefused() {
        // Only a fussy table refuses moves here, so elsewhere there is no answer to wait for.
        if (!known().manners.fussy)
            co_return;
        co_await finger->answered(last_question);
        if (!finger->me().refused())
            co_return;
        ++refusals;
        const bool silent = known().manners.refusal == peer::Manners::Refusal::silence;
        // The client must first take back the refused move: .3 s after an answered refusal, 3.3 s
        // after a silent one, as its lock has to run out too.
        co_await seconds(time_to_go_back + (silent ? time_of_a_lock : 0));
        co_await finger->move();
    }

    Routine ReBuy() {
        // Held while the offer is open, so that the table doesn't move on before the purchase is
        // through.
        known().hold(true);
        ++re_buys;
        co_await finger->tap(std::string(re_buy_panel) + "/frame/buy");
        co_await Await([] { return !Finger::object_at(re_buy_panel).live(); }, time_for_a_show, "the offer to close");
        known().hold(false);
    }

    void check_turn() {
        finger->check();
        check_no_show_is_left();
    }

    // Runs inside Verify, so coins in flight fail it only if they are still flying when the time
    // is up.
    void check_cleared() {
        finger->check_cleared();
        check_seats(known());
        check_nothing_is_left(stage().scene(), false);
        Finger::expect(!table()->coins().flying(), "coins are still flying");
    }

    Routine Inspect() {
        if (stop().cleared) {
            co_await Verify([this] { check_cleared(); }, "after the clear");
            // Counted only after the check has passed, when the round's cards are gone, so that
            // the counts of different rounds can be compared.
            objects.add(objects_in(stage().scene()));
            routines.add(scheduler().count());
            // The lowest counts of four stretches of ten rounds must each rise by at least 5: 200,
            // 205, 211, 216 is a leak, while 200, 205, 209, 216 is not, as 209 is only 4 above
            // 205.
            Finger::expect(!objects.leaks(), "the objects grow from round to round");
            Finger::expect(!routines.leaks(), "the routines grow from round to round");
        } else {
            co_await Verify([this] { finger->check_result(); }, "before the clear");
            // Only before the clear: that is when the result still lies on the table and could be
            // covered.
            co_await seconds(troubled ? Lookout::time_to_notice : 0);
        }
        known().hold(false);
        // Taken out before it is called, so that Round doesn't find the same step again and the
        // call may leave a new one.
        std::exchange(stop().waiting, nullptr)();
    }

    Routine Make(Trouble trouble) {
        switch (trouble) {
        case Trouble::none: break;
        case Trouble::burst:
            ++bursts;
            talker()->burst(chance.roll(1, 8));
            break;
        case Trouble::short_pause:
            ++pauses;
            // Must be short enough to keep the connection: nobody comes back from it here, and
            // Round fails if the panel for a lost table shows.
            pause_for(chance.roll(1, 14));
            break;
        case Trouble::drop:
            talker()->line.drop();
            co_await ComeBack();
            break;
        case Trouble::long_pause:
            ++pauses;
            // Long enough to lose the table, since ComeBack waits for the panel that says so and
            // fails without it.
            pause_for(chance.roll(16, 600));
            co_await ComeBack();
            break;
        }
    }

    // The round goes on meanwhile.
    Routine ComeBack() {
        co_await Await([] { return Finger::object_at(lost_panel).live(); }, time_for_a_way, "the panel that says so");
        co_await finger->tap(std::string(lost_panel) + "/frame/ok");
        // The table must be gone, the fade over and my session there again before the room can be
        // asked for.
        const auto in_lobby = [this] { return !table() && !cSceneManager::Fading() && finger->me().player->session; };
        co_await Await(in_lobby, time_for_a_way, "the lobby");
        co_await seconds(.2);
        LobbyRequests::req_RecentRoom();
        co_await Await([this] { return at_table(); }, time_for_a_way, "the way back to the table");
        ++returns;
        // The question from before the loss may still be open, so it has to count as new for Round
        // to take it up.
        last_question = 0;
        // With less than two seconds left a move would come too late, so Turn is told to let this
        // question pass.
        if (known().ms_left(finger->me()) < ms_for_a_move)
            missed_question = finger->me().asked_as();
        // The scene has been built anew, so older counts say nothing about it; a leak can show
        // again after 40 more rounds.
        objects.forget();
        routines.forget();
    }
};

const Command play("play", [](const std::string &text) {
    peer::Words words(text);
    const bool trouble = words.option("trouble", 1);
    const int rounds = int(words.number());
    // The words are checked before the soak is added, so a mistyped command leaves nothing behind.
    words.expect_end();
    // Kept among the survivors, because ComeBack goes on running while the scene changes to the
    // lobby and back.
    Soak &soak = stage().survivors().add("soak").add_component<Soak>();
    soak.begin(DevClient::portal().lobby().part<peer::Hall>().latest(), rounds, trouble);
    // over destroys the soak when it returns true, so the reference must not be used after that.
    Command::lasts_until([&soak] { return soak.over(); });
});

} // namespace
