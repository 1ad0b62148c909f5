#include "peer/tables/finger.hpp"
#include "engine/widgets/widgets.hpp"
#include "peer/tables/domino/referee.hpp"
#include "peer/tables/seen.hpp"
#include <algorithm>

namespace peer {
namespace {

class DominoFinger : public Finger {
    using Names = std::vector<std::string>;

    DominoReferee &game() const { return referee<DominoReferee>(); }
    std::string place_of(int serial) const { return std::to_string((serial - me().serial + 4) % 4); }
    Object &hand_of(int serial) const { return object_at("seats/" + place_of(serial) + "/hand/bones"); }
    static Object &line() { return object_at("round/bones/board/line/bones"); }

    static std::string name_of(Bone bone) { return fmt::format("{}-{}", bone.up, bone.down); }
    static std::string pips_on(const Object &bone) {
        const std::string &sprite = Sprite(bone.find("body/face")).sprite();
        return sprite == "bone-back" ? "back" : sprite.substr(sprite.size() - 3);
    }
    static Object &bone_below(const Object &group, Bone bone) {
        const auto found = std::ranges::find(group.children(), name_of(bone), [](auto &one) { return pips_on(*one); });
        expect(found != group.children().end(), name_of(bone) + " is missing");
        return **found;
    }

    static void check_bones(const std::string &what, const Object &group, const std::vector<Bone> &bones, bool open) {
        Names shown, known;
        for (const auto &bone : group.children())
            shown.push_back(pips_on(*bone));
        for (const Bone &bone : bones)
            known.push_back(open ? name_of(bone) : "back");
        std::ranges::sort(shown);
        std::ranges::sort(known);
        expect_equal(what, shown, known);
    }

    void check_table(bool open) {
        for (const auto &[serial, hand] : game().hands)
            check_bones(fmt::format("the hand of {}", serial), hand_of(serial), hand, open || serial == me().serial);
        std::vector<Bone> laid;
        for (const st07_BONE &bone : game().chain.state.lREG_BONES)
            laid.push_back(Bone::of(bone));
        check_bones("the line", line(), laid, true);
        expect_equal("the die", Sprite(&object_at("round/dice/die")).sprite(),
                     fmt::format("bone-die-{}", game().mission));
        if (game().draws())
            expect_equal("the boneyard", Label(&object_at("round/bones/boneyard/count")).text(),
                         std::to_string(game().boneyard));
    }

    void check() override {
        if (!game().pickers.empty())
            return expect(object_at("round/choice/window").live(), "no row to pick from");
        check_table(false);
        for (const Bone &bone : game().hands[me().serial])
            expect_equal("the light of " + name_of(bone),
                         bone_below(hand_of(me().serial), bone).find("body/light")->live(),
                         !game().chain.places_for(bone).empty());
        for (const auto &[serial, hand] : game().hands) {
            const Object &seat = object_at("seats/" + place_of(serial));
            expect_equal("the timer", seat.find("body/person/timer")->live(), serial == me().serial);
            expect_equal("the last bone's notice", seat.find("round/last")->live(), hand.size() == 1);
            const Sprite heart(seat.find("round/heart"));
            expect_equal("the heart", heart->live() ? heart.sprite() : "mission-heart-1",
                         fmt::format("mission-heart-{}", game().hearts[serial] + 1));
        }
    }

    void check_result() override { check_table(true); }

    void check_cleared() override {
        for (const char *holder : {"round", "seats"})
            object_at(holder).each_below([](Object &object) {
                expect(!object.live() || !object.find("body/face"), "a bone is left on the table");
            });
        expect_seats_without({"heart", "pass", "last", "winner", "penalty/body", "front/total", "front/amount/body"});
    }

    // When the play is over, the line lies dimmed behind the figures.
    void name_what_decides(Sight &sight) override {
        constexpr float above_the_row = 90;
        for (const char *mark : {"pass", "last", "front/total"})
            sight.add(std::string("seats/*/round/") + mark);
        sight.add("round/bones/boneyard");
        for (const auto &bone : object_at("seats/0/hand/bones").children())
            if (bone->position.y > above_the_row) { // it waits for its answer where I have let it go
                sight.ignore(*bone);
                sight.allow(*bone);
            }
        if (game().step >= GAME_STEP_07::IS_NEXT) // they have left the box
            sight.add_picture("seats/*/hand/bones/*/body/face");
        if (game().step < GAME_STEP_07::IS_NEXT || game().step >= GAME_STEP_07::IS_GAMEEND)
            return;
        sight.add_picture("round/dice/die");
        sight.add_picture("round/bones/board/line/bones/*/body/face");
        sight.add("round/bones/board/line/penalty");
        sight.allow("round/bones/board/line/bones/*/body/first"); // frames around the open halves
        sight.allow("round/bones/board/line/bones/*/body/second");
    }

    Vec2 end_on_screen(int place_no) const {
        for (const st07_REGPLACE &place : game().chain.state.lREG_PLACE_INFOS)
            if (place.nREGPLACE_NO == place_no)
                return bone_below(line(), bone_numbered(place.nBONEIDX)).canvas_position();
        return line().canvas_position();
    }

    Routine move() override {
        if (const auto &pickers = game().pickers; !pickers.empty()) {
            const auto free = std::ranges::find(pickers, DominoReferee::NOBODY) - pickers.begin();
            co_await tap(fmt::format("round/choice/window/row/{}/bone", free));
            co_return;
        }
        const auto [bone, place] = game().choice(me().serial, chance);
        co_await seconds(.3);
        const Weak<Object> held(bone_below(hand_of(me().serial), bone));
        const Vec2 end = end_on_screen(place);
        if (chance.roll(0, 1)) {
            co_await drag(held, end, .3);
        } else {
            co_await tap(held);
            co_await swipe(end, end, 0);
        }
    }
};

const Fingers<DominoFinger> finger(7);

} // namespace
} // namespace peer
