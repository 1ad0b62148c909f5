#include "core/text_tables.hpp"
#include "minigames/loose_parts.hpp"
#include "minigames/taixiu/simulator.hpp"
#include "tests/ui/dialogs.hpp"

namespace {

struct MiniGameLooseParts : Dialogs {
    MiniGameLooseParts() {
        LTEXTUI::Reset(1);
        write("One", R"(<include file="minigame-loose" name="loose"/>)");
        show("One");
        run(.1);
    }
    Object &at(const std::string &path) const {
        Object *o = stage.find("loose/" + path);
        return o ? *o : throw std::out_of_range(path);
    }
    int face(const std::string &die) const { return at("example/dice/" + die).get<DiceScript>()->Number(); }
};

TEST_F(MiniGameLooseParts, TheExampleThrowsItsFacesOnceAndTheRollerAgainAndAgain) {
    tap("loose/example/roll");
    EXPECT_EQ(Label(&at("example/status")).text(), "Rolling...");
    run(5.5);
    EXPECT_EQ((Faces{face("1"), face("2"), face("3")}), (Faces{2, 4, 6}));
    at("example/dice").get<DiceRoller>()->Roll();
    run(4);
    EXPECT_EQ(face("2"), 4);
    run(1.5);
    EXPECT_EQ(face("2"), 0); // in the air again
}

TEST_F(MiniGameLooseParts, ABetIsShortenedAboveAMillion) {
    for (auto [money, shown] : {std::pair{1'000'000, "1,000,000"}, {1'000'001, "1,000K"}}) {
        at("bet").get<BetListItem_Snail>()->SetInfo({0, 3, "you", "", Money::of(money)}, false);
        EXPECT_EQ(Label(&at("bet/Money")).text(), shown);
    }
}

TEST_F(MiniGameLooseParts, OnlyTheNewestRaceIsMarked) {
    auto &places = *at("places").get<SnailHistoryList>();
    places.SetListUpdate({{{}, 3, 4, 5}});
    places.AddHistoryInfo({{}, 5, 3, 4});
    run(.1);
    EXPECT_EQ(Sprite(&at("places/content/Item0/2")).sprite(), "bead-blue");
    EXPECT_EQ(Sprite(&at("places/content/Item1/2")).sprite(), "bead-red-new");
}

TEST_F(MiniGameLooseParts, ATapBesideTheColumnClosesIt) {
    EXPECT_FALSE(shown("loose/chat"));
    auto &popup = *at("popup").get<ColumnPopup>();
    popup.Show(true);
    run(.5);
    tap(at("popup/frame").canvas_position());
    EXPECT_TRUE(popup.IsOpen());
    tap(at("bet").canvas_position());
    run(.5);
    EXPECT_FALSE(popup.IsOpen());
}

} // namespace
