#include "games/common/seats/seating.hpp"
#include <gtest/gtest.h>

namespace {

constexpr ChairRule poker{}, tien_len{.count = 4, .by_serials = true};
constexpr ChairRule mau_binh{.may_count_from_1 = true};
constexpr ChairRule domino{.count = 4, .may_count_from_1 = true, .watchers_are_one = true};
constexpr int WATCHING = -1, GONE = -2;

st_CHAIR on(int serial, std::string id = "") {
    const USERSTATE state = id.empty() ? USERSTATE::US_NONE : USERSTATE::US_SIT;
    return {.stUSER = {serial, std::move(id)}, .nSTATE = int(state)};
}

// My nickname is "Minh", my account "m77".
struct Room {
    Seating seating;
    bool gone = false;

    Room(const ChairRule &rule, int seats, int my_serial) : seating(rule) {
        seating.enter(my_serial, "Minh", "m77", seats);
    }
    Room &chairs(const List<st_CHAIR> &list) {
        seating.set_all(list);
        return *this;
    }
    Room &sits(const st_CHAIR &from, const st_CHAIR &to) {
        seating.change(int(USERSTATE::US_SIT), from, to);
        return *this;
    }
    Room &stands(const st_CHAIR &from, const st_CHAIR &to) {
        seating.change(int(USERSTATE::US_OBSERVER), from, to);
        return *this;
    }
    Room &left(int serial, const std::string &id = "") {
        gone = seating.left_is_me({serial, id});
        seating.let_go({serial, id});
        return *this;
    }
    Room &exit(int serial, const std::string &id = "") {
        gone = seating.exit_is_me({serial, id});
        seating.let_go({serial, id});
        return *this;
    }
    int me() const { return gone ? GONE : seating.sits() ? seating.nMySerial : WATCHING; }
    std::string names() const {
        std::string all;
        for (const Chair &chair : seating.chairs())
            all += chair.taken() ? chair.id + " " : "- ";
        return all;
    }
};

Room seated(const ChairRule &rule, const std::string &id) {
    return Room(rule, 4, 2).chairs({on(0, "Bao"), on(1), on(2, id), on(3, "Ha")});
}

Room watching(const ChairRule &rule) { return Room(rule, 4, 255).chairs({on(0, "Bao"), on(1), on(2), on(3, "Ha")}); }

} // namespace

TEST(Seating, KnowsWhoIAm) {
    const struct {
        const char *what;
        Room room;
        int me;
        const char *id = "Minh";
    } cases[] = {{"my nickname on my chair", seated(poker, "Minh"), 2},
                 {"my account on it", seated(poker, "m77"), 2, "m77"},
                 {"any id on the chair that I was sent to", seated(poker, "4711"), 2, "4711"},
                 {"somebody is called like my account", Room(poker, 2, 1).chairs({on(0, "m77"), on(1, "Minh")}), 1},
                 {"also while I watch", watching(poker).chairs({on(1, "m77")}), WATCHING},
                 {"and he sits down and leaves", watching(poker).sits(on(101), on(1, "m77")).left(1, "m77"), WATCHING},
                 {"and he stands up and leaves under my serial",
                  watching(poker).chairs({on(1, "m77")}).stands(on(1), on(255)).left(255, "m77"), WATCHING},
                 {"or sits down again from it",
                  watching(poker).chairs({on(1, "m77")}).stands(on(1), on(255)).sits(on(255), on(2, "m77")), WATCHING},
                 {"the last on my chair leaves",
                  watching(poker).stands(on(3), on(99)).sits(on(255), on(3, "Minh")).left(3, "Ha"), 3},
                 {"or exits", watching(poker).stands(on(3), on(99)).sits(on(255), on(3, "Minh")).exit(3, "Ha"), 3},
                 {"I leave when the next has my chair",
                  seated(mau_binh, "Minh").stands(on(2), on(99)).sits(on(98), on(2, "Lan")).left(2, "Minh"), GONE},
                 {"another gets my chair", seated(poker, "Minh").chairs({on(2, "Lan")}), WATCHING},
                 {"the chair was free, then another's", seated(poker, "").sits(on(255, "Lan"), on(2, "Lan")), WATCHING},
                 {"a list moves me", seated(poker, "m77").chairs({on(1, "m77"), on(2, "Lan")}), 1, "m77"},
                 {"I change chairs", seated(tien_len, "m77").sits(on(2, "m77"), on(1, "m77")), 1, "m77"},
                 {"I sit down", watching(poker).sits(on(255), on(1, "m77")), 1, "m77"},
                 {"another watcher does", watching(domino).sits(on(255, "Lan"), on(1, "Lan")), WATCHING},
                 {"the seat count is a serial", Room(mau_binh, 2, 2).chairs({on(1, "Lan"), on(2, "Minh")}), 2},
                 {"but not at poker", Room(poker, 2, 2).chairs({on(0, "Lan"), on(1), on(2, "Dealer")}), WATCHING},
                 {"a watcher's serial on a chair", Room(domino, 2, 3).chairs({on(1, "Lan"), on(3, "Ha")}), WATCHING},
                 {"I stand up", seated(poker, "Minh").stands(on(2), on(100)), WATCHING},
                 {"and the change names chair 0", seated(poker, "Minh").stands(on(2), on(0)), WATCHING},
                 {"I leave my chair", seated(poker, "Minh").left(2), GONE},
                 {"as I stood up from it", seated(mau_binh, "m77").stands(on(2), on(99)).left(2, "m77"), GONE, "m77"},
                 {"without an id", seated(mau_binh, "m77").stands(on(2), on(99)).left(2), GONE, "m77"},
                 {"under my new serial", seated(poker, "Minh").stands(on(2), on(100)).left(100), GONE},
                 {"the next on my chair leaves",
                  seated(poker, "Minh").stands(on(2), on(100)).sits(on(101), on(2, "Lan")).left(2), WATCHING},
                 {"a watcher of my serial leaves", watching(poker).left(255, "Lan"), WATCHING},
                 {"I do", watching(poker).left(255, "m77"), GONE},
                 {"all watchers leave at Domino", watching(domino).left(5, "Lan"), GONE},
                 {"but no player", seated(domino, "Minh").exit(5), 2},
                 {"nor one who waits for the chairs", Room(domino, 4, 2).left(255, "Lan"), WATCHING},
                 {"nor one who has stood up", seated(domino, "Minh").stands(on(2), on(99)).left(99, "Lan"), WATCHING},
                 {"I leave before the chairs have come", Room(domino, 4, 2).left(2), GONE},
                 {"somebody else does, from my chair", Room(domino, 4, 2).left(2, "4711"), WATCHING},
                 {"and when I sit there", seated(poker, "Minh").left(2, "4711"), 2},
                 {"an exit of no chair is mine", seated(tien_len, "Minh").exit(99), GONE},
                 {"but not of one who went as I came", seated(tien_len, "Minh").exit(1, "Lan"), 2},
                 {"that of another's is not", seated(poker, "Minh").stands(on(3), on(99)).exit(3), 2}};
    for (const auto &[what, room, me, id] : cases) {
        EXPECT_EQ(room.me(), me) << what;
        EXPECT_EQ(room.seating.me().szID, id) << what;
    }
}

TEST(Seating, FindsFreeChairsInAnyList) {
    const std::pair<List<st_CHAIR>, const char *> cases[] = {
        {{on(2, "Minh"), on(3), on(0, "Bao"), on(1, "Lan")}, "Bao Lan Minh - "},
        {{on(2, "Minh"), on(255), on(255), on(3, "Ha")}, "- - Minh Ha "},
        {{on(0, "Bao"), on(0), on(2, "Minh"), on(0)}, "Bao - Minh - "},
        {{on(3)}, "Bao - Minh - "},
        {{on(255), on(1, "Lan")}, "- Lan Minh Ha "}};
    for (const auto &[list, names] : cases)
        EXPECT_EQ(seated(tien_len, "Minh").chairs(list).names(), names);
}

TEST(Seating, ALeavingFreesTheChairOfThatSerial) {
    EXPECT_EQ(seated(poker, "Minh").left(3, "4711").names(), "Bao - Minh - ") << "a player may have two names";
    EXPECT_EQ(seated(poker, "Minh").left(3).sits(on(99), on(3, "Lan")).left(3, "Ha").names(), "Bao - Minh Lan ");
}

TEST(Seating, WhoeverIsGivenCardsOrATurnPlays) {
    const struct {
        const char *what;
        st_USER_BASE given;
        bool plays;
    } cases[] = {{"I, though the deal forgot me", {2}, true},
                 {"the same by name", {2, "m77"}, true},
                 {"who had my chair before me", {2, "Bao"}, false},
                 {"somebody else under any name", {1, "4711"}, true},
                 {"a leaver, after whom another sits there", {3}, false},
                 {"that other one, by name", {3, "Nam"}, true}};
    for (const auto &[what, given, plays] : cases) {
        Room room = Room(poker, 4, 2).chairs({on(0, "Bao"), on(1, "Lan"), on(2, "Minh"), on(3, "Ha")});
        room.seating.deal_in(0);
        room.seating.deal_in(3);
        room.left(3).sits(on(99), on(3, "Nam"));
        room.seating.deal_in_late(given);
        EXPECT_EQ(!room.seating.has_newcomer(given.nSERIAL), plays) << what;
    }
}

TEST(Seating, WhoCameInMidRoundTakesNobodyForALeaverWhomHeNeverSaw) {
    st_CHAIR player = on(0, "Bao");
    player.nSTATE = int(USERSTATE::US_PLAY);
    Room room = Room(poker, 4, 2).chairs({player, on(1, "Lan"), on(2, "Minh"), on(3)});
    room.seating.deal_in_late({1, "Ha"});
    EXPECT_TRUE(room.seating.has_newcomer(1));
    room.seating.end_playing();
    room.seating.deal_in(0);
    room.seating.deal_in_late({1, "4711"});
    EXPECT_FALSE(room.seating.has_newcomer(1)) << "the next round is seen from its beginning";
}

TEST(Seating, RemembersWhoHasLeft) {
    const Room room = seated(poker, "Minh").stands(on(3), on(99)).left(3).chairs({on(0), on(1), on(2, "Minh"), on(3)});
    EXPECT_EQ(room.seating.chair(3), nullptr);
    EXPECT_EQ(room.seating.last_on(3)->id, "Ha");
    EXPECT_EQ(room.seating.last_on(0)->id, "Bao");
    EXPECT_EQ(room.seating.last_on(1), nullptr);
    EXPECT_EQ(room.seating.GetJoinPlayerIdx(), 0);
}

TEST(Seating, AResultCountsWhoWasDealtIn) {
    Room room = seated(poker, "Minh");
    room.seating.deal_in(3);
    EXPECT_FALSE(room.seating.IsMySerial(room.seating.nMySerial)) << "I wait for the next round";
    room.left(3).sits(on(99), on(3, "Lan")).left(3).sits(on(99), on(3, "Nam"));
    EXPECT_EQ(room.seating.party(3)->id, "Ha");
    EXPECT_EQ(room.seating.payee(3), nullptr);
    room.seating.deal_in(3);
    EXPECT_EQ(room.seating.payee(3)->id, "Nam");
    EXPECT_FALSE(room.left(3).sits(on(99), on(3, "Nam")).seating.has_newcomer(3)) << "he is back";

    room.seating.end_playing();
    EXPECT_FALSE(room.left(3).sits(on(99), on(3, "Mai")).seating.has_newcomer(3)) << "the hand is over";

    room.seating.deal_in(0);
    st_CHAIR playing = on(0, "Lan");
    playing.nSTATE = int(USERSTATE::US_PLAY);
    EXPECT_FALSE(room.chairs({playing}).seating.has_newcomer(0));
}

TEST(Seating, APaymentCountsOnceAlsoWhereTheChairsTellItAhead) {
    Room room(poker, 4, 2);
    const auto told = [&room](USERSTATE state, int64_t money) -> Balance & {
        st_CHAIR chair = on(0, "Bao");
        chair.nSTATE = int(state);
        chair.stHAVEMONEY.stHAVEMONEY = Money::of(money);
        return room.chairs({chair}).seating.chair(0)->money;
    };
    told(USERSTATE::US_SIT, 1000);
    told(USERSTATE::US_SIT, 1200); // a gift between two rounds, as large as what he wins
    room.seating.deal_in(0);
    told(USERSTATE::US_PLAY, 1200).add(200);
    EXPECT_EQ(room.seating.chair(0)->money, 1400);
    told(USERSTATE::US_PLAY, 1600).add(200);
    EXPECT_EQ(room.seating.chair(0)->money, 1600);
    room.seating.end_playing(); // and a prize is still to come
    told(USERSTATE::US_SIT, 1900).add(300);
    EXPECT_EQ(room.seating.chair(0)->money, 1900);
    told(USERSTATE::US_PLAY, 2200).add(300); // without a deal
    EXPECT_EQ(room.seating.chair(0)->money, 2200);
}
