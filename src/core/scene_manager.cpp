/*
 * Changes scenes through one coroutine on a cover object that outlives them. LoadLevel notes the
 * wanted name and starts Fade, which closes the cover for a second and then loads the name noted
 * by that time; scene_loaded ends the coroutine and opens the cover again. Whether that task runs
 * decides what Fading() and scene() answer, so it must stop before the new scene counts as the
 * current one.
 */
#include "core/scene_manager.hpp"
#include "engine/basics/log.hpp"
#include "engine/motion/tween.hpp"
#include "engine/scene/layout.hpp"
#include "engine/scene/stage.hpp"
#include "engine/scene/taps.hpp"
#include "engine/scene/touch.hpp"

COMPONENT(cSceneManager);

static constexpr int above_all = 2040; // the order of the cover's panel

bool cSceneManager::LoadLevel(const std::string &aLevelName) {
    if (!stage().knows_scene(aLevelName)) {
        log_line("there is no scene {}", aLevelName);
        return false;
    }
    if (!Instance) {
        Object &cover = stage().survivors().add("scene-cover");
        cover.color.a = 0;
        cover.add_component<cSceneManager>();
    }
    want_art_of(aLevelName);
    Instance->_LevelName = aLevelName;
    Instance->asker = &stage().scene();
    // During the first second the noted name is enough, because Fade reads it afterwards. Once the
    // stage is changing, that moment has passed and the stage must be told itself.
    if (!Fading())
        Instance->fade = Instance->start(Instance->Fade());
    else if (stage().changing())
        stage().change_scene(aLevelName);
    return true;
}

bool cSceneManager::LoadOrderedLevel(const std::string &aLevelName) {
    // Cuts off the digits at the end: "Game03" gives "Game", and "Lobby" stays whole. For digits
    // alone npos + 1 is 0, so the kind is empty and matches nothing.
    const std::string kind = aLevelName.substr(0, aLevelName.find_last_not_of("0123456789") + 1);
    const bool of_a_game = kind != aLevelName && (kind == "Game" || kind == "Tutorial_");
    if (of_a_game || aLevelName == "Login" || aLevelName == "Main" || aLevelName == "Lobby")
        return LoadLevel(aLevelName);
    log_line("there is no scene {:.40} for a server to order", aLevelName);
    return false;
}

bool cSceneManager::Fading() { return Instance && Instance->fade.running(); }

const std::string &cSceneManager::scene() { return Fading() ? Instance->_LevelName : stage().scene_name(); }

Routine cSceneManager::Fade() {
    BeginFade(true);
    co_await seconds(1);
    co_await load_scene(_LevelName);
    BeginFade(false); // only if that scene has a fault, and the old one stays
}

void cSceneManager::scene_loaded() {
    ignore_taps();
    fade.stop();
    if (asker == &stage().scene()) // on its creation it has asked for another one
        fade = start(Fade());
    else
        BeginFade(false);
}

void cSceneManager::BeginFade(bool closes) {
    touchable(*object()).enabled = closes;
    // Ends a fade still under way, so that two of them do not pull the cover in opposite
    // directions.
    stop_tweens(*object());
    fade_to(*object(), closes, {.seconds = 1, .ease = Ease::linear});
}

void cSceneManager::created() {
    Object &cover = *object();
    auto look = std::make_unique<SpriteLook>();
    look->set("white");
    cover.look = std::move(look);
    cover.color = {0, 0, 0, cover.color.a};
    cover.anchor = std::make_unique<Anchor>(Anchor{.left = {{0}}, .right = {{1}}, .bottom = {{0}}, .top = {{1}}});
    cover.panel = std::make_unique<Panel_>(Panel_{.order = above_all});
    cover.update_anchors();
}

void cSceneManager::started() {
    // A cover made by LoadLevel is already closing and must not be opened here.
    if (!Fading())
        BeginFade(false);
}
