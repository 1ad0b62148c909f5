/*
 * Shows emoticons at seats and throws things from one seat to another. A message reaches
 * _rec_SendEmoticon(), which finds both places; EffEmoticonOn() then clones the thing and starts
 * Throw(), which takes it through wind-up, flight, hit and fade and destroys it. Things under way
 * are children of thrown, which is how they are counted against the limit and deleted together.
 * emoIdx counts from 1, so each lookup in all_things subtracts 1.
 */
#include "games/common/social/emoticons.hpp"
#include "anim/curve.hpp"
#include "anim/effects.hpp"
#include "engine/motion/clip.hpp"
#include "engine/widgets/particles.hpp"
#include "web/java_call_test.hpp"

COMPONENT(SeatEmoticons);

namespace {

struct Thing {
    const char *name;
    double winds_up = 1, stays = 3.6; // seconds with the thrower, and with whom it hits
    double fades = .2;                // of the latter
    bool starts_lower = false;        // as SocialRule says
};
// The order is that of the messages' numbers: 1 is champagne, 10 is yellow, 12 is good. Reordering
// would make messages throw the wrong thing.
constexpr Thing all_things[SeatEmoticons::things] = {{"champagne"},     {"crown"},
                                                     {"dog"},           {"firework"},
                                                     {"flower"},        {"gun"},
                                                     {"heart"},         {"paint"},
                                                     {"water"},         {"yellow", 1.4, 2.2, .2, true},
                                                     {"hurry", 1, 2.2}, {"good", .6, 2.9, .5}};
constexpr double flight_seconds = 1;
constexpr size_t most_in_the_air = 45; // five from each seat of the largest table
constexpr int above_buttons = 11;      // a sorting order
constexpr std::string_view dealer_id = "NPC_DEALER";

} // namespace

std::string thrown_sprite(int emoIdx) {
    // A number outside 1 to things gives an empty text, which EffEmoticonOn() takes as nothing to
    // throw.
    return emoIdx >= 1 && emoIdx <= SeatEmoticons::things ? std::string("throw-") + all_things[emoIdx - 1].name : "";
}

void SeatEmoticons::started() { table()->on(this, &SeatEmoticons::_rec_SendEmoticon); }

// Nothing flies on when I stand up.
void SeatEmoticons::update() {
    // Only the change from sitting to standing clears the air; someone who just watches still sees
    // things fly.
    const bool sat_before = std::exchange(sat, table()->seating.sits());
    if (sat_before && !sat)
        EffEmoAllDelete();
}

void SeatEmoticons::throw_behind(bool on) { Panel(object()).set_order(on ? 0 : above_buttons); }

void SeatEmoticons::EmoticonOn(const Player &player, int emoIdx, Reaction faded) {
    const SocialRule &rule = table()->kind.social;
    // Under the busy_seat lock a new emoticon is dropped while one plays at that seat, and its
    // faded reaction isn't handed on.
    if (rule.lock != EmoticonLock::busy_seat || !player.emoticon->IsPlaying())
        player.emoticon->Show(emoIdx, std::move(faded), {.passes = rule.passes, .comes = .5, .step = .1, .fades = 1});
}

void SeatEmoticons::_rec_SendEmoticon(const Any<R_EMO_TOSEND> &message) {
    // The target must have a seat. The thrower may also be the dealer, who is known by an id; any
    // other message is ignored.
    const Player *from = table()->seat(message.szFROMID), *to = table()->seat(message.szTOID);
    if (to && from)
        EffEmoticonOn(from->photo_place(), *to, message.nEMOINDEX);
    else if (to && message.szFROMID == dealer_id && table()->dealer)
        EffEmoticonOn(table()->dealer->canvas_position(), *to, message.nEMOINDEX);
}

void SeatEmoticons::EffEmoticonOn(Vec2 from, const Player &to, int emoIdx) {
    // This has to come first, as all_things is read below without another check of emoIdx.
    if (thrown_sprite(emoIdx).empty() || thrown->children().size() >= most_in_the_air)
        return;
    Object &thing = objEffEmoticon.clone(*thrown.object(), thrown_sprite(emoIdx));
    thing.set_canvas_position(from);
    if (all_things[emoIdx - 1].starts_lower)
        thing.position.y -= table()->kind.social.yellow_card_lower;
    Sprite(thing.find("picture")).set_sprite(thrown_sprite(emoIdx));
    ::start(thing, Throw(thing, beside(thing, to.photo_place()), emoIdx, to.mine()));
}

void SeatEmoticons::EffEmoAllDelete() { destroy_children(thrown); }

Routine SeatEmoticons::Throw(Weak<Object> thing, Vec2 to, int emoIdx, bool at_me) {
    const Thing &what = all_things[emoIdx - 1];
    // A wind-up of 1.4 seconds plays at speed .71, one of .6 at 1.67, in step with the wait below.
    play_clip(*thing, "wind-up", {.speed = float(1 / what.winds_up)});
    co_await seconds(what.winds_up);

    play_clip(*thing, "fly");
    co_await until_ended(move_to(*thing, to, {.seconds = flight_seconds, .ease = Ease::linear}));

    if (at_me)
        JavaCallTest::Vibrate();
    Particles(thing->find("sparks")).play();
    // The flash has a track of its own, so that it can run beside the looping hit.
    play_clip(*thing, "flash", {.track = 1});
    play_clip(*thing, "hit", {.loop = true});
    // The delay counts towards the stay: good waits 2.4 seconds and fades for .5, which makes its
    // 2.9.
    co_await until_ended(fade_to(*thing, 0, {.seconds = what.fades, .delay = what.stays - what.fades}));
    thing->destroy();
}
