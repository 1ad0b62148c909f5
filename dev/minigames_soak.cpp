/*
 * Plays two minigames by random taps and requests, and holds the screen against the server's
 * messages. Soak puts listeners in front of the lobby's handlers: a result is kept when it
 * arrives, and the clear step that follows sets off CheckDice or CheckRace. The command calls step
 * until it returns true; step throws what the listeners found wrong, checks the gold and acts when
 * the time has come. The handlers are replaced for the whole run and put back at its end.
 */
#include "core/global_infos.hpp"
#include "dev/dev_client.hpp"
#include "engine/basics/log.hpp"
#include "engine/basics/random.hpp"
#include "engine/script/acts.hpp"
#include "engine/script/drive.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/socket_process.hpp"
#include "minigames/snail/game_main.hpp"
#include "minigames/taixiu/game_main.hpp"
#include "ui/money/own_gold.hpp"
#include <fmt/format.h>

// "run minigames ROUNDS": a restless player opens and closes both windows, bets, changes between hub and lobby and
// loses the connection, until so many rounds of each game have been checked. A round is checked when the server clears
// it, if this screen has followed it: dice or winner, strip and gold must be the server's.

namespace {

void expect(bool fact, std::string_view what) {
    if (!fact)
        throw std::runtime_error(fmt::format("at {:.1f} s: {}", stage().now, what));
}

Object *in_window(const char *game, const std::string &path) {
    return stage().find(fmt::format("minigames/{}/window/{}", game, path));
}

class Soak {
  public:
    explicit Soak(int rounds) : rounds(rounds) {
        overhear(&Soak::OnDice);
        overhear(&Soak::OnRace);
        overhear(&Soak::OnStep);
        overhear(&Soak::OnBet<R_00_DS_BET>);
        overhear(&Soak::OnBet<R_00_SR_BET>);
    }

    // Returns true once the run is complete. The game with fewer checked rounds decides: with 12
    // throws and 9 races a run of 10 goes on.
    bool step() {
        if (!fault.empty())
            throw std::runtime_error(fault);
        CheckGold();
        if (stage().now >= next_act)
            Act();
        if (std::min(throws, races) < rounds)
            return false;
        LobbyHandlers::all() = handlers;
        log_line("{} throws and {} races checked, {} times the gold; {} bets, {} scene changes, {} lost connections",
                 throws, races, golds, bets, scenes, drops);
        return true;
    }

  private:
    const int rounds;
    // Copied before the constructor's body replaces some of them: overhear passes messages on to
    // these, and step restores them.
    const std::map<int, LobbyHandlers::Handler> handlers = LobbyHandlers::all();
    int throws = 0, races = 0, golds = 0, bets = 0, scenes = 0, drops = 0;
    R_00_DS_RESULT_DICE dice;
    BetPosition winner{};
    Weak<MiniGameWindow> saw_dice, saw_race; // the windows that were told
    std::string fault;
    double next_act = 0, gold_since = 0, gold_due = 0;
    bool offline = false;
    int64_t gold = 0;

    // The listener runs before the real handler, so a check at the clear step sees the window
    // before the client has handled that step. An exception is only kept as text here, for the
    // next step to throw, and the real handler still gets the message.
    template <class Message> void overhear(void (Soak::*listen)(const Message &)) {
        LobbyHandlers::all()[Message::ID] = [this, listen](std::string_view body) {
            try {
                (this->*listen)(read<Message>(body));
            } catch (const std::exception &wrong) {
                fault = wrong.what();
            }
            handlers.at(Message::ID)(body);
        };
    }

    template <class Echo> void OnBet(const Echo &) {
        bets++;
        // From now on CheckGold compares with the server, and has one second to find both alike.
        gold_due = stage().now + 1;
    }

    void OnDice(const R_00_DS_RESULT_DICE &message) {
        dice = message;
        // Remembers which window was there for the result; a window opened later was not told and
        // can't be judged by it.
        saw_dice = GameMain_TaiXiu::Instance;
    }

    void OnRace(const R_00_SR_RACE_INFO &message) {
        winner = BetPosition(message.nWINNER);
        saw_race = GameMain_Snail::Instance;
    }

    void OnStep(const R_00_MINI_STEP &message) {
        if (message.nSTEP != TAIXIUSTEP::IS_CLEAR)
            return;
        // exchange empties the mark, so a result is checked once at most, and a clear without a
        // result before it is passed over.
        if (message.szGAMECODE == "51" && std::exchange(saw_dice, {}))
            CheckDice();
        else if (message.szGAMECODE == "52" && std::exchange(saw_race, {}))
            CheckRace();
    }

    void CheckDice() {
        // The faces are compared in order: for 2, 5 and 6, place 1 must show 2, place 2 must show
        // 5 and place 3 must show 6.
        for (int place = 1; int face : {dice.nDICE1, dice.nDICE2, dice.nDICE3})
            expect(in_window("taixiu", fmt::format("top/dice/{}", place++))->get<DiceScript>()->Number() == face,
                   "a die shows another face");
        const Label newest(in_window("taixiu", "table/strip/History_15/number"));
        expect(newest.text() == std::to_string(dice.nSCORE), "the strip ends on another sum");
        throws++;
        gold_due = stage().now + 1; // what was not covered has come back by now
    }

    void CheckRace() {
        const Sprite medal(in_window("snail", fmt::format("track/{}/medal", name_of(winner))));
        expect(medal->live() && medal.sprite() == "medal-1", "the winner has no gold medal");
        const Sprite newest(in_window("snail", "table/strip/History_15/bead"));
        expect(newest.sprite() == bead_of(winner, true), "the strip ends on another snail");
        races++;
    }

    // Checks two things: that the label catches up with the client's gold, and, while gold_due is
    // set, that the client's gold is the server's.
    void CheckGold() {
        // exchange stores the present amount and returns that of the last step, so a difference
        // means that the gold has just changed. A change of scene starts the wait anew too.
        if (std::exchange(gold, OwnGold::amount()) != OwnGold::amount() || stage().changing())
            gold_since = stage().now;
        const Label label(in_window("snail", "table/gold/amount"));
        if (label.text().empty()) // a new screen
            gold_since = stage().now;
        // After a change at 20 s the label may lag until 25 s; from then on another text fails.
        expect(stage().now < gold_since + 5 || label.text() == cGlobalFunctions::GetSeptString(gold),
               "a label has stopped short of the gold");
        // Zero means that no comparison with the server is pending.
        if (gold_due == 0)
            return;
        // Asked again at each step until it agrees. After a bet at 40 s a mismatch is put up with
        // until 41 s; the first match ends the wait.
        try {
            DevClient::portal().fault(fmt::format("has-gold {} {}", cGlobalInfos::_g_strLoginID, gold));
            gold_due = 0;
            golds++;
        } catch (const std::invalid_argument &) { // a message may be on its way
            expect(stage().now < gold_due, "the gold is not the server's");
        }
    }

    // Acts are drawn without regard to what is on the screen, so an object that is missing, not
    // live or without a free spot is passed over.
    static void Tap(Object *object) {
        const auto spot = object && object->live() ? free_spot(*object) : std::nullopt;
        if (!spot)
            return;
        stage().input({InputEvent::press, *spot});
        stage().input({InputEvent::release, *spot});
    }

    void Act() {
        next_act = stage().now + random_between(.1f, 1.2f);
        // After a lost connection the next act is always to reconnect, .1 to 1.2 s later.
        if (std::exchange(offline, false))
            return cSocketProcess::Reconnect();
        // Of 400 draws one loses the connection and two change the scene. While a gold comparison
        // is pending, these three become ordinary play, so that it can finish first.
        const int luck = random_below(400);
        if (luck == 0 && gold_due == 0)
            LoseConnection();
        else if (luck < 3 && gold_due == 0)
            ChangeScene();
        else
            Play(random_below(2) ? "taixiu" : "snail");
    }

    void LoseConnection() {
        DevClient::portal().fault("drop");
        // Results from before the loss are forgotten, or a clear after the return would check a
        // screen that may have missed messages.
        saw_dice = {};
        saw_race = {};
        offline = true;
        drops++;
    }

    void ChangeScene() {
        if (stage().scene_name() == "Main")
            cSocketProcess::req_EnterLobby("02");
        else
            cSocketProcess::req_ExitLobby();
        scenes++;
    }

    void Play(const std::string &game) {
        const bool snail = game == "snail";
        const auto tap = [&](const std::string &path) { Tap(in_window(game.c_str(), path)); };
        const std::string chip = std::to_string(1 + random_below(4));
        // Chips and bets take two of the eight numbers each, so they come up twice as often as
        // closing, opening, a side window or a colour.
        switch (random_below(8)) {
        case 0: tap("tools/close"); break;
        case 1: cSocketProcess::req_OpenMiniGame(snail ? "52" : "51"); break;
        case 2: tap(std::array{"tools/bets", "tools/chat", "tools/ranking", "tools/history"}[random_below(4)]); break;
        case 3:
        case 4: tap((snail ? "chips/buttons/" : "chips/tray/slide/buttons/") + chip); break;
        case 5: tap(std::array{"colours/red/tap", "colours/yellow/tap", "colours/blue/tap"}[random_below(3)]); break;
        default: tap(snail ? "chips/bet" : random_below(2) ? "table/tai/tap" : "table/xiu/tap");
        }
    }
};

const Command minigames("minigames", [](const std::string &rounds) {
    // The listeners keep a pointer to the soak, so it must stay at one address; shared ownership
    // allows the function to be copied without copying it.
    Command::lasts_until([soak = std::make_shared<Soak>(std::stoi(rounds))] { return soak->step(); });
});

} // namespace
