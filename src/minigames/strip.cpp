/*
 * Shows the latest results in a row of seventeen beads, of which cell 0 is visible just while it
 * leaves. SetMainHistory puts the beads straight into their resting state. AddMainHistory calls it
 * first, then sets the beads back to where their results stood and lets tweens bring them home, so
 * the content is right even if the motion is cut short.
 */
#include "minigames/strip.hpp"
#include "engine/draw/text_colors.hpp"
#include "engine/motion/tween.hpp"

COMPONENT(ResultStrip);

static constexpr int newest = 16; // its cell; the one that leaves is cell 0

// Cells 1 to 15 run from -245 to 189 in steps of 31; the newest stands a little further off at
// 233.
static Vec2 place_of(int cell) { return {cell == newest ? 233 : -245 + 31 * float(cell - 1), 0}; }
static Vec2 scale_of(int cell) { return Vec2{1, 1} * (cell == newest ? .7f : .55f); }

void ResultStrip::created() {
    for (int i = 0; i <= newest; i++)
        mainHistory.push_back(cell.clone(*object(), i == 0 ? "left" : "History_" + std::to_string(i - 1)));
    SetMainHistory({});
}

void ResultStrip::SetMainHistory(std::span<const RoundResult> results) {
    for (int i = 0; i <= newest; i++) {
        // Counts back from the newest result: cell 16 takes the last one, cell 1 the sixteenth
        // from the end. With three results cells 14 to 16 are filled and the others get an empty
        // result.
        const auto back = size_t(newest - i);
        const RoundResult result = back < results.size() ? results[results.size() - 1 - back] : RoundResult{};
        Object &bead = *mainHistory[i];
        // Tweens left from an earlier AddMainHistory would otherwise pull the bead away from the
        // values set here.
        stop_tweens(bead);
        bead.position = place_of(i);
        bead.scale = scale_of(i);
        bead.color.a = i > 0;
        Sprite(bead.find("bead")).set_sprite(bead_of(result.winner, i == newest && !results.empty()));
        const Label number(bead.find("number"));
        number.set_text(result.score > 0 ? std::to_string(result.score) : "");
        number.set_color(result.winner == BetPosition::TAI ? text_color::on_gold : Color{});
    }
}

// All cells show the new state at once and only come from where their results stood.
void ResultStrip::AddMainHistory(std::span<const RoundResult> results) {
    SetMainHistory(results);
    Object &leaving = *mainHistory.front();
    leaving.position = place_of(1);
    leaving.color.a = 1;
    move_to(leaving, place_of(1) - Vec2{0, 50});
    fade_to(leaving, 0);
    double delay = 0;
    for (int i = 1; i < newest; i++) {
        Object &bead = *mainHistory[i];
        // Runs from .1 for cell 1 to .8 for cell 15; the last value is used again below, so the
        // new bead fades in at 1.6 and shrinks at 1.8.
        delay = .1 + (i - 1) * .05;
        bead.position = place_of(i + 1);
        bead.scale = scale_of(i + 1);
        move_to(bead, place_of(i), {.delay = delay});
        scale_to(bead, scale_of(i), {.delay = delay});
    }
    Object &coming = *mainHistory.back();
    coming.color.a = 0;
    coming.scale = scale_of(newest) * 2;
    fade_to(coming, 1, {.delay = delay + .8});
    scale_to(coming, scale_of(newest), {.delay = delay + 1});
}
