#include "games/holdem/game_main.hpp"
#include "games/maubinh/game_main.hpp"
#include "games/tienlencommon/tienlen_main.hpp"
#include "games/xito/game_main.hpp"
#include "tests/games/common/sample_table.hpp"

namespace {

// The games' own scenes. I have chair 0.
struct EarlyAtTable : SampleTable {
    template <int F, class... Messages> void before_the_chairs(const Messages &...messages) {
        enter(R_INTOROOMOK<F>{.nMAXUSER = F == 3 || F == 4 ? 5 : F == 2 ? 2 : 4});
        (say(messages), ...);
        say(R_CHAIRSTATE<F>{{chair(0, "Minh"), chair(1, "Lan")}});
        pass(.3);
    }
    bool my_turn() { return table()->my_seat()->on_turn(); }
};

} // namespace

TEST_F(EarlyAtTable, TienLenKeepsTheTurn) {
    before_the_chairs<1>(R_CURRENTTURN<1>{.nTIME = 10'000});
    EXPECT_TRUE(my_turn());
}

TEST_F(EarlyAtTable, SoloKeepsTheTurn) {
    before_the_chairs<2>(R_CURRENTTURN<2>{.nTIME = 10'000});
    EXPECT_TRUE(my_turn());
}

TEST_F(EarlyAtTable, HoldemKeepsTheDealAndTheTurn) {
    before_the_chairs<3>(R_03_DIVIDE{.nSTEP = 11, .lUSERS = {{.stUSER = {0}, .lCARDS = {{1, 1}, {13, 4}}}}},
                         R_03_CURRENTTURN{.nTIME = 10'000});
    EXPECT_TRUE(my_turn());
    EXPECT_EQ(game_03().my_hand()->cards.size(), 2u);
}

TEST_F(EarlyAtTable, XiToKeepsTheTurn) {
    before_the_chairs<4>(R_04_CURRENTBET{.nTIME = 10'000});
    EXPECT_TRUE(my_turn());
}

TEST_F(EarlyAtTable, MauBinhKeepsTheDeal) {
    std::filesystem::copy(source_assets("layouts/maubinh/Game05.xml"), folder.path,
                          std::filesystem::copy_options::overwrite_existing);
    before_the_chairs<5>(R_05_DIVIDE{.lUSERS = {st05_DIVIDEDATA{}}});
    EXPECT_TRUE(game_05().round.held_by(0));
}
