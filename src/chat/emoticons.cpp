/*
 * Shows one emoticon over a player and offers the whole set on a page of buttons. Both go by the
 * same numbers, from 1 up, which index moods after subtracting 1. A tap stores its number in
 * picked and calls on_pick; Show plays a number as one routine, kept in playing so that the next
 * Show or Hide can stop it.
 */
#include "chat/emoticons.hpp"
#include "anim/wqz_coroutines.hpp"
#include "engine/motion/clip.hpp"

COMPONENT(Emoticon);
COMPONENT(ItemChatEmoticonButton);
COMPONENT(EmoticonPage);

namespace {

struct Mood {
    const char *name;
    int steps;   // of one pass
    double wave; // when its button appears
};
// The place in this table is the emoticon's number, so a new order would change what existing
// numbers show.
constexpr Mood moods[] = {{"laugh", 4, 0},  {"love", 6, .1}, {"tease", 12, .2}, {"cool", 6, .1},
                          {"rich", 6, .2},  {"sly", 6, .3},  {"think", 6, .2},  {"sweat", 6, .3},
                          {"shock", 8, .4}, {"cry", 8, .3},  {"angry", 8, .4},  {"sleep", 8, .5}};
constexpr double button_fades = .15;
constexpr float blocked_alpha = .4f;

} // namespace

std::string emoticon_sprite(int nIdx) {
    return nIdx >= 1 && nIdx <= std::ssize(moods) ? std::string("face-") + moods[nIdx - 1].name : "";
}

// ---- over a player

void Emoticon::Show(int nIdx, Reaction done, EmoticonPace pace) {
    // An emoticon still playing is stopped here, and its done is never called. A number out of
    // range or an object that is off gets its done at once.
    Hide();
    if (emoticon_sprite(nIdx).empty() || !object()->live())
        return done();
    playing = start(StartShowEmoticon(nIdx, std::move(done), pace));
}

void Emoticon::Hide() {
    playing.stop();
    undo_clips(*object());
    m_sprEmoticon.set_sprite("");
}

Routine Emoticon::StartShowEmoticon(int nIdx, Reaction done, EmoticonPace pace) {
    // Four steps of .1 make a pass of .4 seconds and a speed of 2.5, which fits a clip of one
    // second. With comes .2 and three passes the fade begins after 1.4 seconds.
    const double pass = moods[nIdx - 1].steps * pace.step;
    m_sprEmoticon.set_sprite(emoticon_sprite(nIdx));
    m_sprEmoticon.set_alpha(1);
    play_clip(*object(), "pass", {.loop = true, .speed = float(1 / pass)});
    play_clip(*object(), "appear", {.track = 1});
    co_await seconds(pace.comes + pass * pace.passes);
    co_await WqzCoroutines::AlphaChange(m_sprEmoticon, false, pace.fades);
    // Hide() stops whatever playing holds, and that is this very routine; letting go of it first
    // lets done() still be reached. done() stays last because it may call Show again.
    playing = {};
    Hide();
    done();
}

// ---- to choose from

void ItemChatEmoticonButton::SetEmoticonImg(int nIdx) { m_sprEmoticon.set_sprite(emoticon_sprite(nIdx)); }

void ItemChatEmoticonButton::ShowAnimation(bool bEnable, double fDelay) {
    // An earlier fade would go on writing alpha against the new one.
    stop_tweens(*m_sprEmoticon.object());
    m_sprEmoticon.set_alpha(bEnable ? 0 : 1);
    fade_to(*m_sprEmoticon.object(), bEnable ? 1 : 0, {.seconds = button_fades, .delay = fDelay});
}

void EmoticonPage::created() {
    int nIdx = 0;
    for (Place &place : m_arrEmoticonButton) {
        // Counted up before use, so the first button gets 1, and its tap reports the same number.
        place.button->SetEmoticonImg(++nIdx);
        react(*place.object(), TouchEvent::tap, {this, &EmoticonPage::OnEmoticon, nIdx});
    }
}

void EmoticonPage::ShowAnimation(bool bEnable) {
    // Needs at least as many buttons as there are moods. The last one starts at .5 and is there at
    // .65 seconds.
    for (size_t i = 0; i < std::size(moods); i++)
        m_arrEmoticonButton[i].button->ShowAnimation(bEnable, moods[i].wave);
}

void EmoticonPage::SetBlock(bool bBlock) {
    object()->color.a = bBlock ? blocked_alpha : 1;
    for (Place &place : m_arrEmoticonButton)
        place.button->SetEnableCollider(!bBlock);
}

void EmoticonPage::OnEmoticon(int nIdx) {
    // Set before on_pick, whose listener can then read it.
    picked = nIdx;
    on_pick();
}
