/*
 * Drives what a mini-game's icon shows between and during rounds. After ClearButton() just one of
 * figure, rest sign and maintenance sign is to be seen. A round's result is first stored with
 * SetResultMoney(), then StartResultMoneyAni() lets it float up, and the next ClearButton() wipes
 * it.
 */
#include "minigames/button.hpp"
#include "anim/scene_ani.hpp"
#include "core/global_infos.hpp"
#include "engine/motion/clip.hpp"
#include "lobbyproto/socket_process.hpp"

static constexpr float way_out = 600, lobby_x = -45, rise = 20;
static constexpr int shake_track = 1;

void MiniGameButton::created() {
    ResultMoney_new->InitImageNumber(true, UNIT_TYPE::ONLY_K, NUMBER_TYPE::DEFALUT);
    if (cGlobalInfos::GetSceneCode() == __SCENECODE::LOBBY) { // there it stands at the edge of the screen
        Object &number = *ResultMoney_new->object();
        ResultMoney_new->SetShift(SHIFTDIRECTION::LEFT);
        number.pivot.x = 0;
        number.position.x = lobby_x;
    }
}

void MiniGameButton::OnOpen() { cSocketProcess::req_OpenMiniGame(gameCode); }

void MiniGameButton::MoveGroupOut() {
    Object &group = *object()->parent();
    const bool entered = SceneAniMgr::Instance && SceneAniMgr::Instance->Begun();
    // The first icon to get here clears the flag on the group's panel, so a second icon of the
    // same group does not push it out by another way_out. Once the entrance has begun, the flag is
    // not even read.
    if (entered || !std::exchange(group.panel->touched, false))
        return;
    move_to(group, group.position - Vec2{way_out, 0}, {.seconds = .5, .ease = Ease::in_quad});
    fade_to(group, 0, {.seconds = .25});
}

void MiniGameButton::Shake() { play_clip(*object(), "ShakeButton", {.track = shake_track}); }

void MiniGameButton::Dim(bool bDim) { mainButton.set_color(bDim ? Color{.5f, .5f, .5f} : Color{}); }

void MiniGameButton::SetCheck(bool bCheck) {
    // No change in maintenance: all that is left to do is to end a rest.
    if (sprCheck->active() == bCheck)
        return Wake();
    sprCheck.set_active(bCheck);
    // ClearButton() resets the time only for an icon that is still, so leaving maintenance needs
    // it here.
    SetTime(-1);
    ClearButton(false);
}

void MiniGameButton::ClearButton(bool bZero) {
    const bool still = bZero || sprCheck->active();
    MoveSequence.stop();
    money.set_active(false);
    // Without this a later StartResultMoneyAni() would show the old amount again.
    resultmoney = 0;
    ClearRound();
    if (still)
        SetTime(-1);
    figure.set_active(!still);
    sprRest.set_active(still && !sprCheck->active());
    Dim(still);
}

void MiniGameButton::Wake() {
    if (sprRest->active())
        ClearButton(false);
}

void MiniGameButton::StartResultMoneyAni() {
    MoveSequence.stop();
    money.set_active(false);
    if (resultmoney != 0)
        MoveSequence = start(FloatMoney());
}

Routine MiniGameButton::FloatMoney() {
    Object &number = *ResultMoney_new->object();
    ResultMoney_new->SetNumber(resultmoney, true);
    ResultMoney_new->SetAlpha(0);
    // A tween left from an earlier run would pull the number away from its starting point.
    stop_tweens(number);
    number.position.y = -rise;
    money.set_active(true);
    co_await seconds(.5);
    ResultMoney_new->AlphaChange(1, .2);
    // Only y changes; x may be lobby_x from created().
    co_await until_ended(move_to(number, {number.position.x, 0}, {.seconds = .4, .ease = Ease::out_back}));
    ResultMoney_new->AlphaChange(0, .3, stays);
}
