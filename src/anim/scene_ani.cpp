/*
 * Lets the parts of a screen enter once, group by group. Each part adds its own clip when it is
 * created; the manager later collects the parts below it, places a group, starts its clips and
 * waits before the next.
 */
#include "anim/scene_ani.hpp"
#include "engine/device/sound.hpp"
#include "engine/motion/clip_data.hpp"

static constexpr double enters_in = .5, next_group = .1;
static constexpr int entry_track = 50; // beside what else moves the object
static constexpr const char *entry = "SceneEntry";

void SceneAniItem::created() {
    using Track = ClipData::Track;
    constexpr auto end = float(enters_in);
    auto clip = std::make_shared<ClipData>(ClipData{.name = entry, .length = end});
    // The track holds offsets from the final place, which Enter() sets: with startPos (0, -80) and
    // endPos (0, 0) it runs from -80 to 0.
    clip->tracks = {{Track::move, "", Ease::smooth, {{0, *startPos - *endPos}, {end, {}}}},
                    {Track::alpha, "", Ease::linear, {{0, {}}, {end, {1, 1}}}}};
    auto *clips = object()->get<ClipSet>();
    (clips ? *clips : object()->add_component<ClipSet>()).all.push_back(std::move(clip));
}

// A clip, as the object may get another place meanwhile: the window's size changes when it likes.
void SceneAniItem::Enter() {
    object()->color.a = 1;
    // Without fixedMove endPos is added to the present place, so a second call would shift the
    // object again.
    object()->position = (fixedMove ? Vec2{} : object()->position) + endPos;
    play_clip(*object(), entry, {.track = entry_track});
}

void SceneAniItem::disabled() { undo_clips(*object(), entry_track); }

void SceneAniMgr::AniPlay(Reaction end) {
    if (bUsed || bAniStart)
        return;
    bAniStart = true;
    widget_sound("SceneAniSound");
    start(AniSeq(std::move(end)));
}

Routine SceneAniMgr::AniSeq(Reaction end) {
    std::vector<int> groups;
    // Weak, because a part may be destroyed while the groups before it enter.
    std::vector<Weak<SceneAniItem>> items;
    object()->each_below([&](Object &o) {
        if (auto *item = o.get<SceneAniItem>()) {
            items.push_back(item);
            if (std::ranges::find(groups, *item->groupNum) == groups.end())
                groups.push_back(item->groupNum);
        }
    });
    for (int group : groups) {
        for (auto &item : items)
            if (item && item->groupNum == group)
                item->Enter();
        co_await seconds(next_group);
    }
    // The last group has had .1 of its .5 seconds, so .4 remain until it stands.
    co_await seconds(enters_in - next_group);
    end();
    bAniStart = false;
    bUsed = true;
}

COMPONENT(SceneAniItem);
COMPONENT(SceneAniMgr);
