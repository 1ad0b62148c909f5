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
constexpr Thing all_things[SeatEmoticons::things] = {{"champagne"},     {"crown"},
                                                     {"dog"},           {"firework"},
                                                     {"flower"},        {"gun"},
                                                     {"heart"},         {"paint"},
                                                     {"water"},         {"yellow", 1.4, 2.2, .2, true},
                                                     {"hurry", 1, 2.2}, {"good", .6, 2.9, .5}};
constexpr double flight_seconds = 1;
constexpr size_t most_in_the_air = 45; // five from each seat of the largest table
constexpr float upper_seats = 150;     // above this height a balloon hangs below its speaker
constexpr std::string_view dealer_id = "NPC_DEALER";

} // namespace

std::string thrown_sprite(int emoIdx) {
    return emoIdx >= 1 && emoIdx <= SeatEmoticons::things ? std::string("throw-") + all_things[emoIdx - 1].name : "";
}

void SeatEmoticons::started() { table()->on(this, &SeatEmoticons::_rec_SendEmoticon); }

// A balloon goes when it has said all or its speaker has left, and nothing flies on when I stand up.
void SeatEmoticons::update() {
    for (size_t place = 0; place < voices.size(); place++)
        if (Voice &voice = voices[place];
            voice.balloon && (!voice.balloon->IsShowing() || voice.speaker != table()->players[place]->chair().id))
            voice.balloon->object()->destroy();
    if (std::exchange(sat, table()->seating.sits()) && !sat)
        EffEmoAllDelete();
}

void SeatEmoticons::stay_behind(bool on) { Panel(said.object()).set_order(on ? std::optional(0) : std::nullopt); }

void SeatEmoticons::throw_behind(bool on) {
    constexpr int above_balloons = 5;
    const Panel layer(thrown.object());
    layer.set_order(on ? std::optional(0) : std::nullopt);
    layer.set_depth(on ? 0 : above_balloons);
}

// A balloon opens towards the middle of the table.
ItemGameChatBalloon &SeatEmoticons::voice_of(const Player &player) {
    voices.resize(table()->players.size());
    Voice &voice = voices.at(size_t(player.place()));
    if (voice.balloon && voice.speaker != player.chair().id)
        voice.balloon->object()->destroy();
    const Vec2 at = said->to_canvas().inverse()(player.photo_place());
    if (!voice.balloon) {
        const Template &above = at.x > 1 ? above_left : above_right, &below = at.x > 1 ? below_left : below_right;
        const Template &kind = at.y > upper_seats ? below : above;
        voice = {kind.clone<ItemGameChatBalloon>(*said.object(), std::to_string(player.place())), player.chair().id};
    }
    voice.balloon->object()->position = at;
    return *voice.balloon;
}

void SeatEmoticons::ChatBallon(const Player &player, const std::string &Msg) { voice_of(player).StartShowMessage(Msg); }

void SeatEmoticons::EmoticonOn(const Player &player, int emoIdx, Reaction faded) {
    const SocialRule &rule = table()->kind.social;
    ItemGameChatBalloon &voice = voice_of(player);
    if (rule.lock != EmoticonLock::busy_seat || !voice.object()->get_below<Emoticon>()->IsPlaying())
        voice.ShowEmoticon(emoIdx, std::move(faded), {.passes = rule.passes, .comes = .5, .step = .1, .fades = 1});
}

void SeatEmoticons::_rec_SendEmoticon(const Any<R_EMO_TOSEND> &message) {
    const Player *from = table()->seat(message.szFROMID), *to = table()->seat(message.szTOID);
    if (to && from)
        EffEmoticonOn(from->photo_place(), *to, message.nEMOINDEX);
    else if (to && message.szFROMID == dealer_id && table()->dealer)
        EffEmoticonOn(table()->dealer->canvas_position(), *to, message.nEMOINDEX);
}

void SeatEmoticons::EffEmoticonOn(Vec2 from, const Player &to, int emoIdx) {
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
    play_clip(*thing, "wind-up", {.speed = float(1 / what.winds_up)});
    co_await seconds(what.winds_up);

    play_clip(*thing, "fly");
    co_await until_ended(move_to(*thing, to, {.seconds = flight_seconds, .ease = Ease::linear}));

    if (at_me)
        JavaCallTest::Vibrate();
    Particles(thing->find("sparks")).play();
    play_clip(*thing, "flash", {.track = 1});
    play_clip(*thing, "hit", {.loop = true});
    co_await until_ended(fade_to(*thing, 0, {.seconds = what.fades, .delay = what.stays - what.fades}));
    thing->destroy();
}
