/*
 * Runs whole tables on the simulated server with a tiny card game as referee, so that the common
 * rules can be tested apart from a real game: money, turns, leaving, coming back, idling and
 * chips. Tests open a table by a text order to the server, follow the way that the lobby names and
 * then move the clock until something has happened. They look both at the messages of the client
 * and directly at the table in the server. The deck and the detector of growth are tested alone.
 */
#include "dev/growth.hpp"
#include "games/holdem/messages.hpp"
#include "games/tienlen/messages.hpp"
#include "lobbyproto/messages_room.hpp"
#include "peer/shape.hpp"
#include "peer/tables/hall.hpp"
#include "peer/tables/referee.hpp"
#include "tests/peer/guest.hpp"
#include <gmock/gmock.h>

namespace {

using namespace testing;
using peer::Seat;
using peer::Table;

constexpr double turn_seconds = 10;
// Arbitrary but different steps, which tell a client whether a snapshot or a clearing was the
// cause.
constexpr int snapshot_step = 7, clear_step = 9;

// Everybody pays the ante and gets a card, and passes in turn; the highest card takes the pot.
class HighCard : public peer::Referee {
  public:
    explicit HighCard(Table &t) : Referee(t) { table.on(this, &HighCard::pass); }

    void begin() override {
        // The map also decides the turns, so a player left over from the last round would be asked
        // again.
        cards.clear();
        for (Seat *seat : table.playing()) {
            table.move(seat->money(), table.pot, table.room.ante);
            cards[seat->serial] = table.deck.draw(seat->serial);
        }
        // Serials start at 0, so -1 makes the lowest one at the table the first to be asked.
        ask_after(-1);
    }
    void act(Seat &seat) override { ask_after(seat.serial); }
    // Carries out a move ordered by the test. A card of 99 beats the whole deck of 52; a word it
    // does not know returns false.
    bool obey(Seat &seat, peer::Words &words) override {
        if (words.word() != "cheat")
            return false;
        cards[seat.serial] = 99;
        act(seat);
        return true;
    }
    void snapshot(Seat &seat) override { table.tell(seat, table.any(R_GAMESTEP<1>{snapshot_step})); }
    void clear() override { table.step(clear_step); }

    std::map<int, int> cards;
    int winner = -1;

  private:
    void pass(Seat &seat, const S_GAMEPASS<1> &) {
        if (!seat.asked())
            return table.complain("a pass out of turn");
        // The open question is closed before act() puts the next one.
        table.answered(seat);
        act(seat);
    }
    void ask_after(int serial) {
        // The next higher serial is asked. With cards at 0, 2 and 3, serial 0 is followed by 2,
        // and after 3 the search ends and the hand is decided.
        if (const auto next = cards.upper_bound(serial); next != cards.end())
            return table.ask(*table.at(next->first), turn_seconds);
        // Of equal cards the first in the map wins, that is the lowest serial. This can happen
        // when two seats cheat.
        winner = std::ranges::max_element(cards, {}, [](auto &card) { return card.second; })->first;
        peer::Purse &purse = table.at(winner)->money();
        // The inner move empties the pot into the winner's purse first, and the fee is then taken
        // from that purse.
        table.take_fee(purse, table.move(table.pot, purse, table.pot));
        table.won(winner, [this] { table.round_over(); });
    }
};

struct Tables : Test {
    // Declared before the servers, so both are in place when the servers start and are still there
    // while they end.
    peer::Referees<HighCard> plain{{.family = 1}}, with_chips{{.family = 3, .buy_in = true}};
    peer::Servers servers;
    Guest lobby{servers, "demo"};

    // Looked up anew on each call, since a test may open several tables; do not keep the result
    // across an open().
    Table &table() { return servers.lobby().part<peer::Hall>().latest(); }
    // Null once the player has left, which tests use as a condition.
    Seat *me() { return table().find("Minh Anh"); }
    HighCard &referee() { return static_cast<HighCard &>(*table().referee()); }
    void order(const std::string &words) { servers.fault("table " + words); }

    // Follows the way that the lobby server has named last.
    template <int F = 1> std::unique_ptr<Guest> enter(Guest &from) {
        from.read();
        // Throws if no way was named. The connect info must precede the sync, as it is what ties
        // the new connection to the player.
        const auto way = from.got<R_00_RECON_GAMECHANNEL01>().value();
        auto guest = std::make_unique<Guest>(servers, way.nPORT);
        guest->send(S_CONNECT_INFO<F>{.szID = from.id, .szPWD = from.session, .stINFO = {.nROOMNO = way.nROOMNO}});
        guest->send(S_GAMESYNC<F>{});
        return guest;
    }
    std::unique_ptr<Guest> open(const std::string &options) {
        order("open 01 " + options);
        return enter(lobby);
    }
    void until(const std::function<bool()> &done, double longest = 120) {
        // Moves the clock by a quarter of a second and lets the servers settle. If the time runs
        // out, the assertion leaves only this function: the test is marked as failed but goes on
        // with its next line.
        for (const double end = clock_of_tests() + longest; !done(); settle(servers)) {
            ASSERT_LT(clock_of_tests(), end);
            clock_of_tests() += .25;
        }
    }
    void until_my_turn() {
        until([&] { return me()->asked(); });
    }
    void TearDown() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }
};

} // namespace

TEST_F(Tables, NoMoneyIsMadeOrLostButTheFee) {
    const auto client = open("calm=1");
    const auto on_chairs = [&] {
        int64_t sum = 0;
        for (const Seat *seat : table().seated())
            sum += seat->amount();
        return sum;
    };
    const int64_t before = on_chairs();
    client->send(S_REQ_AUTOSET<1>{.nAUTOSTATE = 1});
    // Waits for the end of a round as well, because during one the antes lie in the pot and not on
    // the chairs.
    until([&] { return table().rounds == 20 && !table().in_round(); }, 300);
    // A pot of 4,000 pays a twentieth, 200 a round, which makes 4,000 after twenty rounds.
    EXPECT_EQ(table().fees, 20 * 4'000 / 20);
    EXPECT_EQ(on_chairs(), before - table().fees);
    EXPECT_EQ(me()->player->account->gold, me()->amount()) << "kept after every round";
    client->read();
    EXPECT_TRUE(client->got<R_LEVELGAGE<1>>());
}

TEST_F(Tables, OrdersDecideCardsAndMovesAndTheSeedTheRest) {
    const auto play = [&](const std::string &seed) {
        // A new table with a new referee, whose winner is -1 until its first hand is decided.
        const auto client = open("calm=1 me=2 seed=" + seed);
        order("deal 2: Kh");
        order("move 3 cheat");
        // Both now hold 99, so the tie goes to the lower serial, 2, as expected below.
        order("move 2 cheat");
        order("pace 0.1");
        until([&] { return referee().winner >= 0; }, 3);
        EXPECT_EQ(referee().winner, 2);
        EXPECT_EQ(referee().cards[3], 99);
        lobby.send(S_00_REQ_PING01{});
        return referee().cards;
    };
    EXPECT_EQ(play("5"), play("5"));
    EXPECT_NE(play("5"), play("6"));
    for (const char *wrong :
         {"deal 0: 1x", "deal 0: As As", "open 08", "open 01 sets=4", "pace fast", "leave 7", "fly"})
        EXPECT_THROW(order(wrong), std::invalid_argument) << wrong;
}

TEST(Deck, KeepsWhatIsLaidAsideForItsOwner) {
    peer::Chance chance(1);
    peer::Deck deck;
    // The cards named here are numbers 36 and 1. Someone else can draw the other 50 without
    // meeting them, and the owner then gets them in the order given.
    deck.lay_aside("1", {peer::card_named("10d"), peer::card_named("As")});
    deck.shuffle(52, chance);
    EXPECT_THAT(deck.draw(0, 50), AllOf(testing::Each(AllOf(Ne(36), Ne(1))), SizeIs(50)));
    EXPECT_THAT(deck.draw(1, 5), ElementsAre(36, 1));
    // Laying aside holds for one shuffle only; after this one all 52 are free again.
    deck.shuffle(52, chance);
    EXPECT_FALSE(deck.stacked());
    EXPECT_EQ(deck.left(), 52);
}

TEST_F(Tables, LeavingInARoundIsBookedAndCanBeTakenBack) {
    const auto client = open("calm=1");
    until_my_turn();
    // Each request turns the booking over. The third leaves it set, so the player goes when the
    // round ends.
    for (const int booked : {1, 0, 1})
        EXPECT_EQ(client->ask<R_EXITBOOKING<1>>(S_OUTTOSESSIONROOM<1>{}).nEXIT, booked);
    client->send(S_GAMEPASS<1>{});
    until([&] { return !me(); });
    client->read();
    EXPECT_TRUE(client->got<R_EXIT<1>>() && client->ended());
    // Long enough for another round to begin if the table did not stop for want of a viewer.
    pass(servers, 5);
    EXPECT_EQ(table().rounds, 1) << "nobody sees it";
}

TEST_F(Tables, ASuccessorSitsOnTheChairWhileTheLeaversHandIsPlayed) {
    const auto client = open("seats=2 me=0 calm=1 successors=1");
    until_my_turn();
    const Seat *leaver = table().at(1);
    order("leave 1");
    order("come 1");
    Seat *successor = table().shown_at(1);
    // Until the round is over the chair has two occupants: at() gives the one who plays the hand
    // and shown_at() the newcomer.
    ASSERT_TRUE(successor && successor != leaver);
    EXPECT_EQ(table().at(1), leaver);
    const int64_t stake = successor->amount();

    client->send(S_GAMEPASS<1>{});
    until([&] { return !table().in_round(); });
    // The newcomer was not dealt in, so the round costs and brings nothing. Only the next one
    // counts both.
    EXPECT_EQ(successor->amount(), stake);
    until([&] { return table().in_round(); });
    EXPECT_EQ(table().playing(), (std::vector{me(), successor}));
}

TEST_F(Tables, WhoDropsKeepsTheChairForAWhile) {
    auto client = open("calm=1 me=3");
    until([&] { return table().in_round(); });
    order("drop");
    // Signs in by force, as the account may still count as connected after the drop.
    Guest back(servers, "demo", int(__SCENECODE::LOBBY), true);
    EXPECT_EQ(back.got<R_00_REF_RECENTROOM01>()->nBTN_RECENTROOM, __BTNSTATE::ENABLE);
    back.send(S_00_REQ_RECENTROOM01{});
    client = enter(back);
    EXPECT_EQ(client->got<R_INTOROOMOK<1>>()->nSERIAL, 3);
    EXPECT_EQ(client->got<R_CHAIRSTATE<1>>()->lCHAIRS[3].nSTATE, USERSTATE::US_PLAY);
    // The step shows that the referee's snapshot() was called for the returning player, who is
    // still in the round.
    EXPECT_EQ(client->got<R_GAMESTEP<1>>()->nSTEP, snapshot_step);

    // This time nobody comes back: the chair outlives the round, but not the following 65 seconds.
    client.reset();
    until([&] { return !table().in_round(); });
    EXPECT_TRUE(me());
    until([&] { return !me(); }, 65);
}

TEST_F(Tables, AnIdlePlayerIsAskedAndMayLetTheServerPlay) {
    const auto client = open("calm=1");
    // Two rounds without a move are tolerated; the question comes with the third.
    until([&] { return table().rounds == 2; });
    client->read();
    EXPECT_FALSE(client->got<R_AFK<1>>());
    until([&] { return table().rounds == 3; });
    client->read();
    EXPECT_EQ(client->got<R_AFK<1>>().value().nONOFF, 1);
    until_my_turn();
    // While the question is open a turn lasts at most 3 seconds instead of 10.
    until([&] { return !me()->asked(); }, 3); // as the question says
    // The one answer takes the question back and hands the play to the server, which then moves
    // within 2 seconds.
    EXPECT_EQ(client->ask<R_AFK<1>>(S_REQ_AFKOFF<1>{.nONAUTO = 1}).nONOFF, 0);
    EXPECT_EQ(client->got<R_AUTOSET<1>>().value().nISAUTO, 1);
    until([&] { return !me()->asked(); }, 2);
}

TEST_F(Tables, HoldStopsTheTurnAndBurstKeepsTheOrder) {
    const auto client = open("calm=1");
    until_my_turn();
    const int left = table().ms_left(*me());
    order("hold");
    // One second more than a whole turn, so the turn would be over if the clock of the table ran
    // on. Only the second after "go" may be missing from the time left.
    pass(servers, turn_seconds + 1);
    order("go");
    pass(servers, 1);
    EXPECT_NEAR(table().ms_left(*me()), left - 1'000, 50);

    client->read();
    client->forget();
    order("burst 2");
    order("say 1 first");
    order(R"(send 10008 ["second", 0, 0, 3])");
    client->read();
    // Both messages are held back for the 2 seconds of the burst and then come in the order in
    // which they were made.
    EXPECT_THAT(client->messages, IsEmpty());
    pass(servers, 2.1);
    client->read();
    EXPECT_THAT(client->messages, ElementsAre(testing::Key(10014), testing::Key(10008)));
    EXPECT_EQ(client->got<R_MESSAGE<1>>()->nCLOSESEC, 3);
}

TEST_F(Tables, TwoClientsShareATableAndAnOpponentMakesRoom) {
    const auto first = open("calm=1");
    until_my_turn();
    Guest other(servers, "demo2");
    servers.lobby().part<peer::Hall>().send_to(*servers.lobby().player("demo2"), table());
    const auto second = enter(other);
    // The chairs are 0 to 4, so a higher serial means that the newcomer only watches for now.
    EXPECT_GT(second->got<R_INTOROOMOK<1>>()->nSERIAL, 4) << "the table is full";

    second->send(S_REQ_CHAT<1>{.szMSG = "hello"});
    first->read();
    EXPECT_EQ(first->got<R_CHAT<1>>().value().szMSGID, "Bảo Ngọc");
    // The same player can be liked once; the repeat is refused and the count stays at 1.
    for (const int first_time : {1, 0})
        EXPECT_EQ(first->ask<R_REQ_SENDLIKE<1>>(S_REQ_SENDLIKE<1>{.szREQID = "Bảo Ngọc"}).nISSUCCESS, first_time);
    const auto profile = first->ask<R_USERINFO<1>>(S_REQ_USERINFO<1>{.szID = "Bảo Ngọc"});
    EXPECT_EQ(profile.nLIKECNT, 1);
    EXPECT_EQ(profile.lBTN[0].nSTATE, BTN_STATE::BTN_DISABLE);

    // An opponent gives up the chair between rounds, and the watcher is seated there and plays.
    until([&] { return table().rounds == 2; });
    first->read();
    EXPECT_EQ(first->got<R_CHAIRMOD<1>>().value().stTO.stUSER.szID, "Bảo Ngọc");
    EXPECT_TRUE(table().find("Bảo Ngọc")->playing);
}

TEST_F(Tables, OpponentsComeToAnEmptyTableAndThePoorPlayerGoes) {
    const auto client = open("others=0 gold=20000");
    // The ace of spades is card 1, the lowest in this game, so its holder is sure to lose.
    order("deal 0: As");
    until([&] { return !me(); });
    EXPECT_EQ(table().rounds, 1);
    client->read();
    EXPECT_TRUE(client->got<R_GAMEMESSAGE<1>>() && client->got<R_EXIT<1>>());
}

TEST_F(Tables, ChipsGoBackToTheirOwnerWhoStandsUpOrMovesOn) {
    order("open 03 calm=1 watch=1 others=1");
    const auto client = enter<3>(lobby);
    const peer::Purse &gold = me()->person.gold;
    // A copy, while gold refers to the purse itself and follows each change.
    const int64_t before = gold;
    EXPECT_FALSE(table().sit_down(*me(), 0, 50'000)) << "taken";
    // One coin more than the player owns is refused, though the chair is free.
    EXPECT_FALSE(table().sit_down(*me(), 2, before + 1));
    EXPECT_TRUE(table().sit_down(*me(), 2, 50'000));
    EXPECT_EQ(me()->amount(), 50'000);
    table().stand_up(*me());
    EXPECT_EQ(gold, before);
    EXPECT_TRUE(me()->watching());

    table().sit_down(*me(), 2, 50'000);
    const int room = table().room.number;
    // Moving on without standing up first must also return the 50,000 to the purse.
    EXPECT_NE(client->ask<R_INTOROOMOK<3>>(S_03_REQ_MOVEROOM{}).nNO, room);
    EXPECT_EQ(gold, before);
    EXPECT_EQ(client->ask<R_CHAIRSTATE<3>>(S_GAMESYNC<3>{}).lCHAIRS.size(), 5);
}

TEST_F(Tables, TheHostileServerSendsEveryMessageAndLetsThePlayerGo) {
    const auto client = open("calm=1");
    until_my_turn();
    servers.fault("hostile 01 times=1 seconds=1");
    servers.fault("hostile 600-699 times=1 seconds=1");
    // What the lobby said earlier must not count as sent by this order.
    lobby.forget();
    pass(servers, 1.1);
    client->read();
    lobby.read();
    EXPECT_THAT(client->messages,
                IsSupersetOf({testing::Key(10107), testing::Key(10120), testing::Key(10133), testing::Key(10211)}));
    // The message of leaving is held out of the flood, so the player is still there to leave
    // properly at the end.
    EXPECT_FALSE(client->got<R_EXIT<1>>());
    for (const auto &[id, shape] : peer::messages_to_client())
        if (id >= 600 && id <= 699)
            EXPECT_THAT(lobby.messages, Contains(testing::Key(id)));
    client->ask<R_EXIT<1>>(S_OUTTOSESSIONROOM<1>{});
}

TEST(Growth, TellsALeakFromAPoolThatFills) {
    Growth leak, pool;
    for (int round = 0; round < 45; ++round) {
        // A swing of 0, 40, 80 hides the trend. The leak gains 1 a round, 44 in the end; the pool
        // gains 9 a round but stops at 135. So it is not the size that decides, but whether growth
        // goes on.
        const int passing_show = round % 3 * 40;
        leak.add(500 + round + passing_show);
        pool.add(500 + std::min(round, 15) * 9 + passing_show);
        EXPECT_FALSE(pool.leaks()) << round;
    }
    EXPECT_TRUE(leak.leaks());
}

TEST_F(Tables, TheButtonsLeadToAGuide) {
    const auto client = open("guide=1");
    const std::string address = client->got<R_BUTTONSET<1>>()->lBTNS.back().szMSG;
    // The button holds a full address, and get() wants only the path, so the server's own part is
    // cut from the front.
    EXPECT_THAT(get(servers, address.substr(servers.lobby().web.size())), StartsWith("\x89PNG"));
    EXPECT_EQ(get(servers, "/guides/../art.txt"), "no such guide");
}
