/*
 * Drives the lobby server through simulated clients, from signing in to sitting at a table, moving
 * money, betting and being thrown out. A test makes its own servers, signs guests in and compares
 * the answers they collect. Time moves only when a test moves the shared clock, mostly through
 * pass(), so what is due later needs pass() and then read(). Several tests end by asking that the
 * servers have no complaints.
 */
#include "games/common/messages.hpp"
#include "lobbyproto/all_messages.hpp"
#include "tests/peer/guest.hpp"
#include <gmock/gmock.h>
#include <random>
#include <set>

using testing::Contains;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

TEST(LobbyPeer, LeadsFromTheLoginToATable) {
    peer::Servers servers;
    Guest guest(servers, "demo");
    // The constructor has already signed in and read, so the greeting and the login answer are the
    // first two messages without any request from the test.
    EXPECT_EQ(guest.messages.at(0).first, R_00_CONNECTED::ID);
    EXPECT_EQ(guest.messages.at(1).first, R_00_SUCC_LOGIN01::ID);
    EXPECT_EQ(guest.got<R_00_SHOW_SCENE01>()->szNEXTSCENE, "Main");
    EXPECT_EQ(guest.got<R_00_REF_MAINMYINFO01>()->szNICK, "Minh Anh");

    EXPECT_EQ(guest.ask<R_00_SHOW_SCENE01>(S_00_REQ_ENTERGAME01{.szGAMECODE = "01"}).szNEXTSCENE, "Lobby");
    // These two come from the same answer as the scene above: ask() forgets only before it sends,
    // so the other messages of that reply can still be read with got().
    EXPECT_EQ(guest.got<R_00_REF_LOBBYINFO01>()->szGAMECODE, "01");
    EXPECT_GT(guest.got<R_00_REF_LOBBYUSERLIST01>()->lUSERLIST.size(), 100u);
    auto rooms = guest.ask<R_00_SHOW_ROOMLIST01>(S_00_REQ_ROOMLIST01{}).lROOMLIST;
    EXPECT_THAT(rooms, SizeIs(300));
    auto table = guest.ask<R_00_RECON_GAMECHANNEL01>(S_00_REQ_QUICKJOIN01{.nANTEMONEY = Money::of(500)});
    EXPECT_EQ(table.szGAMECODE, "01");
    EXPECT_EQ(table.nANTE.value(), 500);
    EXPECT_THAT(servers.complaints(), IsEmpty());
}

template <int F> void take_a_seat() {
    // The code is a zero and one digit, "03" for 3, so this form holds for games 1 to 9 only.
    const std::string game = "0" + std::to_string(F);
    peer::Servers servers;
    Guest guest(servers, "demo");
    // The quick join below names no game. The game reported here is the one that its answer is
    // expected to lead to.
    guest.send(S_00_REQ_BUNDLECHECKDONE01{.szGAMECODE = game});
    auto way = guest.ask<R_00_RECON_GAMECHANNEL01>(S_00_REQ_QUICKJOIN01{});
    ASSERT_EQ(way.szGAMECODE, game);
    // The table is a second connection on its own port. This constructor does not sign in, so the
    // id and session from the lobby have to be handed over in the connect info.
    Guest table(servers, way.nPORT);
    EXPECT_TRUE(table.got<R_CONNECTED<F>>()) << game;
    S_CONNECT_INFO<F> info{
        .szID = guest.id, .szPWD = guest.session, .stINFO = {.nROOMNO = way.nROOMNO, .nMAXUSER = way.nPLAYERCNT}};
    EXPECT_EQ(table.ask<R_INTOROOMOK<F>>(info).nNO, way.nROOMNO);
    EXPECT_THAT(table.ask<R_CHAIRSTATE<F>>(S_GAMESYNC<F>{}).lCHAIRS, SizeIs(way.nPLAYERCNT));
    table.ask<R_EXIT<F>>(S_OUTTOSESSIONROOM<F>{});
    // The same request with nothing but the session changed must be refused, which shows that the
    // session is what let the guest in before. It takes a new connection because the first one has
    // just left.
    info.szPWD = "made up";
    EXPECT_TRUE(Guest(servers, way.nPORT).ask<R_CONNECT_ERROR<F>>(info).szERRMSG.size() > 0);
    EXPECT_THAT(servers.complaints(), IsEmpty());
}

TEST(LobbyPeer, SeatsAPlayerAtATableOfEveryGame) {
    take_a_seat<1>();
    take_a_seat<2>();
    take_a_seat<3>();
    take_a_seat<4>();
    take_a_seat<5>();
    take_a_seat<6>();
    take_a_seat<7>();
}

// The last parameter is there only to deduce the message types from. Each type is sent once with
// default values, provided that it has an ID and the lobby has an answer registered for that ID;
// the ID is then noted in asked.
template <class... M> void ask_all(Guest &guest, std::set<int> &asked, Messages<M...>) {
    auto ask = [&]<class Request>(Request request) {
        // Has to be decided at compile time, since Request::ID below would not compile for a type
        // without one.
        if constexpr (requires { Request::ID; })
            if (peer::Answers::all().contains(Request::ID)) {
                guest.send(request);
                asked.insert(Request::ID);
            }
    };
    (ask(M{}), ...);
}

TEST(LobbyPeer, AnswersEveryRequest) {
    peer::Servers servers;
    Guest guest(servers, "demo", 2);
    // The constructor has sent the login already, so it counts as asked from the start.
    std::set<int> asked = {S_00_REQ_LOGIN01::ID};
    std::apply([&](auto... list) { (ask_all(guest, asked, list), ...); }, AllLobbyMessages());
    // Written out by hand so that a request which loses its answer, or a new one which gains one,
    // makes the comparison fail. Whoever adds an answer has to extend this list.
    const std::set<int> requests = {
        2,   3,   4,   10,  15,  23,  26,  30,  31,  34,  36,  37,  39,  41,  42,  43,  44,  46,  48,  51,  53,
        55,  57,  59,  61,  63,  66,  68,  71,  73,  74,  75,  78,  80,  82,  83,  85,  87,  89,  90,  92,  94,
        96,  98,  100, 102, 104, 106, 108, 110, 114, 115, 120, 122, 124, 125, 127, 129, 130, 132, 133, 134, 136,
        139, 141, 146, 147, 149, 152, 154, 156, 160, 161, 163, 165, 167, 172, 174, 177, 179, 182, 185, 187, 189,
        191, 193, 195, 198, 200, 204, 207, 210, 501, 602, 603, 604, 608, 615, 617, 619, 621, 634, 636, 638, 640};
    EXPECT_EQ(asked, requests);
    EXPECT_THAT(servers.complaints(), IsEmpty());
    EXPECT_FALSE(guest.ended());
}

// What a player holds, as the client would show it.
int64_t wealth(Guest &guest) {
    // The sum stays the same when money moves between hand and safe. Since ask() forgets first,
    // calling this throws away the messages the guest has collected so far.
    auto safe = guest.ask<R_00_REF_SAFESAFE01>(S_00_REQ_SAFESAFE01{});
    return safe.nSAFEMONEY.value() + safe.nMYMONEY.value();
}

TEST(LobbyPeer, MakesAndLosesNoMoney) {
    peer::Servers servers;
    Guest one(servers, "demo", 1), two(servers, "demo2", 1);
    get(servers, "/mobile_renew/setboxpass_mobi.html?uid=demo&upwd=1234");
    const int64_t before_one = wealth(one), before_two = wealth(two);

    auto safe = one.ask<R_00_SHOW_SAFE01>(S_00_REQ_SAFEOPEN01{});
    S_00_REQ_SAFEINOUT01 move{
        .szSAFESESSIONID = safe.szSAFESESSIONID, .nMOVETYPE = 0, .nMOVEMONEY = Money::of(1'000'001)};
    // Move type 0 puts money into the safe, so the safe grows by exactly the amount moved.
    EXPECT_EQ(one.ask<R_00_SUCC_SAFEINOUT01>(move).nSAFEMONEY.value(), safe.nSAFEMONEY.value() + 1'000'001);
    // A negative amount and one far beyond what the player holds must both go without a success
    // message. The check of the wealth afterwards shows that they changed nothing.
    for (int64_t wrong : {int64_t(-5), int64_t(100'000'000'000)}) {
        move.nMOVEMONEY = wrong;
        one.forget();
        one.send(move);
        EXPECT_FALSE(one.got<R_00_SUCC_SAFEINOUT01>());
    }
    EXPECT_EQ(wealth(one), before_one);

    one.ask<R_00_SUCC_SENDGIFT01>(S_00_REQ_SENDGIFT01{.szNICK = "Bảo Ngọc", .nGAMEMONEY = Money::of(100'000)});
    auto gifts = two.ask<R_00_SHOW_GIFTBOX01>(S_00_REQ_GIFTBOXINFO01{}).lGIFTLIST;
    EXPECT_EQ(gifts.back().nREWARDMONEY.value(), 95'000) << "less 5 % for the portal";
    two.ask<R_00_SUCC_RECEIVEGIFT01>(S_00_REQ_RECEIVEGIFT01{.nGIFTIDX = gifts.back().nIDX});
    // The sender pays the full 100,000 and the receiver gets 95,000, so the two together are
    // poorer by the fee of 5,000.
    EXPECT_EQ(wealth(one), before_one - 100'000);
    EXPECT_EQ(wealth(two), before_two + 95'000);
    // That the banks' books are even is asserted when the servers end.
}

TEST(LobbyPeer, PlaysRoundsOfBothMiniGames) {
    peer::Servers servers;
    Guest guest(servers, "demo", 1);
    const int64_t before = wealth(guest);
    guest.ask<R_00_DS_GAMEINFO>(S_00_REQ_OPENMINIGAME{.szGAMECODE = "51"});
    guest.ask<R_00_SR_GAMEINFO>(S_00_REQ_OPENMINIGAME{.szGAMECODE = "52"});
    guest.ask<R_00_DS_BET>(S_00_REQ_DS_BET{.stBET = {.nBETPOS = 2, .stBETMONEY = Int64::of(5'000)}});
    guest.ask<R_00_SR_BET>(S_00_REQ_SR_BET{.stBET = {.nBETPOS = 4, .stBETMONEY = Int64::of(10'000)}});
    // The stakes leave at once: 5,000 on the dice and 10,000 on the race.
    EXPECT_EQ(wealth(guest), before - 15'000);
    // Clears the answers to the bets, so that whatever is found after the minute has come during
    // it.
    guest.forget();
    pass(servers, 60);
    guest.read();
    auto dice = guest.got<R_00_DS_RESULT_DICE>().value();
    auto xiu = guest.got<R_00_DS_RESULT_MONEY>().value();
    EXPECT_EQ(dice.nSCORE, dice.nDICE1 + dice.nDICE2 + dice.nDICE3);
    // The bet is on position 2, which wins above 10: dice of 4, 5 and 2 make 11 and win, 4, 4 and
    // 2 make 10 and lose.
    EXPECT_EQ(xiu.nWINLOSE, dice.nSCORE > 10 ? 1 : 2);
    EXPECT_EQ(xiu.stRESULTMONEY.value(), xiu.nWINLOSE == 1 ? 10'000 : 5'000);
    auto race = guest.got<R_00_SR_RACE_INFO>().value();
    auto snail = guest.got<R_00_SR_RESULT_MONEY>().value();
    EXPECT_EQ(snail.nWINLOSE, race.nWINNER == 4 ? 1 : 2);
    // Net results against the wealth before the stakes. A won dice bet pays back 10,000 for 5,000,
    // a gain of 5,000; a won race brings 18,500 on top of its stake of 10,000. A lost bet costs
    // its stake.
    const int64_t on_xiu = xiu.nWINLOSE == 1 ? 5'000 : -5'000, on_blue = snail.nWINLOSE == 1 ? 18'500 : -10'000;
    EXPECT_EQ(wealth(guest), before + on_xiu + on_blue);
}

TEST(LobbyPeer, LetsAnAccountInOnce) {
    peer::Servers servers;
    Guest first(servers, "demo");
    Guest second(servers, "demo");
    EXPECT_TRUE(second.got<R_00_SHOW_ALREADYCONNECTED01>());
    EXPECT_FALSE(second.got<R_00_SUCC_LOGIN01>());
    Guest forced(servers, "demo", 0, true);
    EXPECT_TRUE(forced.got<R_00_SUCC_LOGIN01>());
    // The first guest learns of its removal only by reading; the notice and the end of the
    // connection have been waiting since the forced login.
    first.read();
    EXPECT_TRUE(first.ended());
    EXPECT_EQ(first.got<R_00_SHOW_NOTICEMSG01>()->nDISCONNECT, 1);
}

TEST(LobbyPeer, IsTheSameForTheSameSeed) {
    auto day = [](unsigned seed) {
        // The clock is shared by the tests and would otherwise run on from the first day into the
        // second, giving the same seed another starting time.
        clock_of_tests() = 0;
        peer::Servers servers({.seed = seed});
        Guest guest(servers, "demo", 2);
        guest.send(S_00_REQ_LOBBYCHAT01{.szMESSAGE = "chào"});
        pass(servers, 100);
        guest.read();
        return guest.messages;
    };
    EXPECT_EQ(day(5), day(5));
    EXPECT_NE(day(5), day(6));
}

TEST(LobbyPeer, MakesTroubleWhenAsked) {
    peer::Servers servers;
    for (const char *order : {"drop", "cut", "refuse", "taken"}) {
        // The fault ends the connection, so each order needs a new guest. It is set after the
        // login, and "well" is restored before the next guest signs in.
        Guest guest(servers, "demo");
        servers.fault(order);
        guest.read();
        EXPECT_TRUE(guest.ended()) << order;
        servers.fault("well");
    }
    Guest guest(servers, "demo");
    servers.fault("send 150 [\"Quà\", \"Tặng bạn\", 2, 5, 300000005]");
    guest.read();
    EXPECT_EQ(guest.got<R_00_SHOW_MONEYREWARD01>()->nAFTER.value(), 300'000'005);
    // Orders that cannot be carried out are refused: here with too few values for message 150,
    // below with the id of a request, which goes the other way.
    EXPECT_THROW(servers.fault("send 150 [1]"), std::invalid_argument);
    EXPECT_THROW(servers.fault("send 31 []"), std::invalid_argument) << "a request";

    servers.fault("slow 100");
    guest.forget();
    guest.send(S_00_REQ_PING01{});
    // The clock has not moved since the request, so a delayed answer cannot be here yet.
    EXPECT_THAT(guest.messages, IsEmpty());
    pass(servers, 2);
    guest.read();
    EXPECT_TRUE(guest.got<R_00_REF_PING01>());
    servers.fault("stall");
    guest.forget();
    guest.send(S_00_REQ_PING01{});
    pass(servers, 10);
    guest.read();
    // Unlike a slow server, a stalled one is still silent after ten seconds, while the connection
    // stays open.
    EXPECT_THAT(guest.messages, IsEmpty());
    EXPECT_FALSE(guest.ended());
}

TEST(LobbyPeer, SurvivesWhateverIsSentToIt) {
    peer::Servers servers;
    // A fixed seed, so that a failure can be repeated.
    std::mt19937 random(3);
    for (int round = 0; round < 40; ++round) {
        Guest guest(servers, "demo", int(random() % 3));
        for (auto &[id, answer] : peer::Answers::all()) {
            std::string body(random() % 60, 0);
            for (char &c : body)
                c = random() % 2 ? char(random()) : 0;
            guest.send_raw(id, body);
        }
        // send_raw() does not read, so this takes in what the whole volley has caused.
        guest.read();
        ASSERT_FALSE(guest.ended());
        // An oversized body under a random id comes last in the round, because the guest is not
        // expected to outlive it; the next round signs in anew.
        guest.send_raw(int(random()), std::string(70'000, 'x'));
    }
    Visitor noise(servers, web_port(servers));
    EXPECT_TRUE(Guest(servers, "demo2").got<R_00_SUCC_LOGIN01>());
}

} // namespace
