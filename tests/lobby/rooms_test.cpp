/*
 * Checks the room list and the form for a new room: which rows show and in what order, and which
 * requests their buttons send. LobbyRooms opens the list, reads the live rows from top to bottom
 * and returns what the form asked for. The later tests change the list between press and release,
 * since a tap must reach the room that was under the finger.
 */
#include "tests/lobby/lobby.hpp"
#include "ui/scroll_view_manager.hpp"
#include <random>

namespace {

using Numbers = std::vector<int>;

// The users are as many as are seated but hold only default values.
st00_ROOM01 room(int number, int64_t ante, int option, int seated, int seats) {
    return {number, Money::of(ante), option, seated, seats, List<st00_ROOMUSER01>(seated)};
}

struct LobbyRooms : GameLobby {
    const std::string frame = "room-list/frame/", form = "make-room/frame/";

    void open(List<st00_ROOM01> rooms) {
        tell(R_00_SHOW_ROOMLIST01{std::move(rooms)});
        run(.3);
    }
    std::vector<Object *> rows() const { // from the top
        std::vector<Object *> all;
        for (const auto &row : at(frame + "list/content").children())
            if (row->live())
                all.push_back(row.get());
        // The order of the children need not be that on the screen, so the height decides; the
        // topmost has the greatest y.
        std::ranges::sort(all, {}, [](const Object *row) { return -row->position.y; });
        return all;
    }
    static int number(const Object *row) { return std::stoi(Label(row->find("number")).text()); }
    Numbers numbers() const {
        Numbers all;
        std::ranges::transform(rows(), std::back_inserter(all), number);
        return all;
    }
    Numbers after_tap(const std::string &button) {
        tap(frame + button);
        return numbers();
    }
    std::tuple<int64_t, int, int> created() {
        tap(form + "ok");
        const auto request = only<S_00_REQ_CREATEROOM01>();
        return {request.nANTEMONEY.value(), request.nPLAYERCOUNT, request.nOPTIONIDX};
    }
};

const List<st00_ROOM01> four{room(1, 500, 1, 3, 5), room(2, 1'000'000'005, 2, 1, 9), room(3, 500, 2, 5, 5),
                             room(4, 500, 7, 3, 9)};

} // namespace

TEST_F(LobbyRooms, AreFilteredAndSortedUntilTheListOpensAgain) {
    open(four);
    EXPECT_EQ(Label(rows()[3]->find("option")).text(), "Not Find");
    EXPECT_TRUE(rows()[2]->find("full")->live()); // though nobody there has a photo
    // Seats count from 0: three of room 1's five are taken, so 3 and 4 are free and there is no 5.
    EXPECT_TRUE(rows()[0]->find("seats/4/free")->live());
    EXPECT_FALSE(rows()[0]->find("seats/5")->live());

    // Sorted by the number seated, first upwards: 1, 3, 3, 5. The second tap turns that round,
    // while rooms 1 and 4, which are equal, stay in order.
    EXPECT_EQ(after_tap("sort"), (Numbers{2, 1, 4, 3}));
    EXPECT_EQ(after_tap("sort"), (Numbers{3, 1, 4, 2}));
    EXPECT_EQ(after_tap("filters/ante"), (Numbers{3, 1, 4}));
    EXPECT_EQ(after_tap("filters/seats"), (Numbers{3, 1}));
    EXPECT_EQ(after_tap("filters/option"), Numbers{1});
    EXPECT_EQ(after_tap("filters/ante"), Numbers{});
    EXPECT_TRUE(shown(frame + "none"));

    // An added room shows at once, though neither its ante nor its rule fits the filters; the next
    // tap on a filter drops it. Opening a list that is already open keeps the filters, so of rooms
    // 6 and 7 only 6, with rule 1, remains.
    tell(R_00_ADD_ROOMLIST01{{room(5, 500, 2, 0, 5)}});
    EXPECT_EQ(numbers(), Numbers{5});
    EXPECT_FALSE(shown(frame + "none"));
    EXPECT_EQ(after_tap("filters/ante"), Numbers{1});
    open({room(6, 500, 1, 0, 5), room(7, 500, 2, 0, 5)});
    EXPECT_EQ(numbers(), Numbers{6});

    tap(frame + "close");
    open(four); // while it is still closing
    EXPECT_EQ(numbers(), (Numbers{1, 2, 3, 4}));
}

TEST_F(LobbyRooms, EachGameHasItsFiltersAndRows) {
    const struct {
        const char *game;
        bool option, seats, whole_form;
    } cases[] = {{"01", 1, 1, 1}, {"02", 0, 1, 0}, {"03", 1, 1, 1}, {"04", 1, 0, 1},
                 {"05", 0, 1, 0}, {"06", 0, 1, 0}, {"07", 1, 1, 1}};
    for (const auto &c : cases) {
        SCOPED_TRACE(c.game);
        enter(c.game);
        open(four);
        EXPECT_EQ(shown(frame + "filters/option"), c.option);
        EXPECT_EQ(shown(frame + "filters/seats"), c.seats);
        auto offer = settings<R_00_SHOW_MAKEROOMFORM01>();
        // The "any" entries stay marked as well, yet the form must start from these: 500, nine
        // seats and rule 2. That holds even in games whose form has no row for the seats.
        offer.lANTELIST[1].nCURRENTSET = offer.lPLAYERLIST[2].nCURRENTSET = offer.lOPTIONLIST[2].nCURRENTSET = 1;
        tell(offer);
        run(.3);
        EXPECT_EQ(shown(form + "rows/seats"), c.whole_form);
        EXPECT_EQ(created(), std::tuple(500, 9, 2));
    }
    enter("08");
    open(four);
    EXPECT_FALSE(shown("room-list"));
}

TEST_F(LobbyRooms, ARowAlsoRefreshesUnlessTheListIsNew) {
    open(four);
    tap(rows()[1]->canvas_position());
    EXPECT_EQ(only<S_00_REQ_ENTERROOM01>().nROOMNO, 2);
    // By now the list is no longer new, so the same tap also asks for a fresh one, after the
    // request to enter.
    run(3);
    tap(rows()[1]->canvas_position());
    EXPECT_EQ(asked(), (Numbers{S_00_REQ_ENTERROOM01::ID, S_00_REQ_ROOMLISTREF01::ID}));
}

TEST_F(LobbyRooms, AreHeardHoweverOftenTheServerTellsThem) {
    open(four);
    run(.2);
    for (const Vec2 button : {at(frame + "make").canvas_position(), rows()[1]->canvas_position()}) {
        for (const auto kind : {InputEvent::press, InputEvent::release}) {
            // A new list comes just before the press and again before the release, and the tap
            // must still count once. The event kind doubles as the number seated, so that the two
            // lists differ.
            tell(R_00_REF_ROOMLIST01{{room(1, 500, 1, kind, 5), room(2, 500, 2, kind, 9)}});
            stage.input({kind, button});
            stage.frame(.02);
        }
        EXPECT_EQ(asked().size(), 1u);
    }
}

TEST_F(LobbyRooms, TheFormSendsOnlyWhatItOffered) {
    auto offer = settings<R_00_SHOW_MAKEROOMFORM01>();
    // The rule list has only "any" marked, which is no choice, so ok stays disabled. With the
    // seats filter off, the tap on nine seats is ignored and 5 is sent; tapping the same rule
    // twice keeps it chosen.
    offer.lANTELIST[1].nCURRENTSET = offer.lPLAYERLIST[1].nCURRENTSET = 1;
    offer.nUSEFILTER_PLAYER = 0;
    tell(offer);
    run(.3);
    EXPECT_FALSE(enabled(form + "ok")); // no rule yet
    for (const char *slot : {"ante/slots/2", "seats/slots/2", "option/slots/2", "option/slots/2"})
        tap(form + "rows/" + slot);
    EXPECT_EQ(created(), std::tuple(1'000'000'005, 5, 2));

    offer.nUSEFILTER_PLAYER = 1;
    offer.lOPTIONLIST.pop_back();
    tell(offer);
    EXPECT_FALSE(enabled(form + "ok")); // the rule that was chosen is gone
    for (const char *slot : {"seats/slots/2", "option/slots/1"})
        tap(form + "rows/" + slot);
    EXPECT_EQ(created(), std::tuple(500, 9, 1));
}

TEST_F(LobbyRooms, ATapJoinsTheRoomThatTheRowShowedWhateverChanges) {
    std::minstd_rand dice(7);
    List<st00_ROOM01> rooms;
    for (int i = 0; i < 5000; i++)
        rooms.push_back(room(i, 500, 1, i % 5, 5));
    open(rooms);
    const Vec2 middle = at(frame + "list").canvas_position();
    // Each step either shuffles and tells all rooms, adds one, or runs a frame. A new room takes
    // the old size as its number, so numbers stay unique whatever the order.
    const auto pass = [&](unsigned frames) {
        while (frames-- > 0)
            if (dice() % 30 == 0) {
                std::ranges::shuffle(rooms, dice);
                tell(R_00_REF_ROOMLIST01{rooms});
            } else if (dice() % 5 == 0)
                tell(R_00_ADD_ROOMLIST01{{rooms.emplace_back(room(int(rooms.size()), 500, 1, 0, 5))}});
            else
                stage.frame(.02);
    };

    int joins = 0;
    for (int round = 0; round < 150; round++) {
        // Every third round drags from -150 to 130, which is 280; the 50 drags make about 14,000,
        // enough for the 10,000 expected at the end.
        if (round % 3 == 0) {
            stage.input({InputEvent::press, middle - Vec2{0, 150}});
            for (int step = 1; step <= 4; step++) {
                stage.input({InputEvent::move, middle + Vec2{0, float(step) * 70 - 150}});
                pass(1);
            }
            stage.input({InputEvent::release, middle + Vec2{0, 130}});
        }
        pass(dice() % 8);
        const Vec2 finger = middle + Vec2{0, float(dice() % 300) - 150};
        const Object *row = pick(finger);
        // Read before the press. Where the finger is on no row this is -1, so a join from there
        // fails the check too.
        const int seen = row && row->find("number") ? number(row) : -1;
        stage.input({InputEvent::press, finger});
        stage.frame(.02); // a frame takes its input before its messages
        pass(dice() % 6);
        stage.input({InputEvent::release, finger});
        stage.frame(.02);
        for (const auto &request : requests())
            if (request.iProtocol == S_00_REQ_ENTERROOM01::ID) {
                EXPECT_EQ(read<S_00_REQ_ENTERROOM01>(request.body).nROOMNO, seen);
                joins++;
            }
    }
    // Without enough joins the comparison above would hardly have been put to use.
    EXPECT_GT(joins, 30);
    EXPECT_GT(at(frame + "list").get<ScrollBox>()->offset(), 10'000);
}
