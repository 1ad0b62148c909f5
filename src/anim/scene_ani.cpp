#include "anim/scene_ani.hpp"
#include "engine/sound.hpp"
#include "engine/tween.hpp"

static constexpr double enters_in = .5, next_group = .1;

void SceneAniItem::Enter() {
    const Vec2 from = fixedMove ? Vec2{} : object()->position;
    object()->color.a = 0;
    object()->position = from + startPos;
    fade_to(*object(), 1, {.seconds = enters_in, .ease = Ease::linear});
    move_to(*object(), from + endPos, {.seconds = enters_in, .ease = Ease::smooth});
}

void SceneAniMgr::AniPlay(Reaction end) {
    if (bUsed || bAniStart)
        return;
    bAniStart = true;
    click_sound("SceneAniSound");
    start(AniSeq(std::move(end)));
}

Routine SceneAniMgr::AniSeq(Reaction end) {
    std::vector<int> groups;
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
    co_await seconds(enters_in - next_group);
    end();
    bAniStart = false;
    bUsed = true;
}

COMPONENT(SceneAniItem);
COMPONENT(SceneAniMgr);
