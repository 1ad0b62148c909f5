#include "games/common/jackpot/jackpot_corner.hpp"
#include "anim/curve.hpp"
#include "engine/motion/clip.hpp"
#include "games/common/frame/game_main.hpp"
#include "web/avt_downloader.hpp"

COMPONENT(JackpotCorner);

static constexpr float bend = 180; // of the mark's ways: below the middle there, above it back
static constexpr Color gold_color{1, .78f, .05f}, debt_color{1, .59f, .16f};

static bool follows_the_win() { return table()->kind.jackpot.mark == JackpotMark::follows_it; }

void JackpotCorner::started() {
    object()->set_active(bool(StartSmallPos));
    if (!StartSmallPos)
        return;
    balloon = (StartSmallPos->canvas_position().y > 0 ? below : above).clone<ItemGameChatBalloon>(*object(), "words");
    react(*sprSmailJac.object(), TouchEvent::press, {this, &JackpotCorner::_SmailJacShowPress});
    react(*sprSmailJac.object(), TouchEvent::release, {this, &JackpotCorner::_SmailJacShowRelease});
    update();
}

void JackpotCorner::update() { object()->set_canvas_position(StartSmallPos->canvas_position()); }

// ---- the pot

double JackpotCorner::fading_time() { return follows_the_win() ? 4 : 2; }

void JackpotCorner::_SmailJacShow() {
    if (balloon && !_ResultMsg.empty())
        balloon->StartJackMessage(_ResultMsg, fading_time());
}

void JackpotCorner::announce() {
    play_clip(*pMove.object(), "Jackpotmini");
    after(this, .3, &JackpotCorner::_SmailJacShow);
}

void JackpotCorner::_SmailJacShowPress() {
    if (!m_bJackPotClear && !_ResultMsg.empty() && !balloon->object()->find("box")->active())
        balloon->HoldJackMessage(_ResultMsg);
}

void JackpotCorner::_SmailJacShowRelease() { balloon->JackMessageDis(fading_time()); }

void JackpotCorner::hide_balloon() {
    if (balloon)
        balloon->Init();
}

void JackpotCorner::SmallJackDis() {
    counting.stop();
    plate.set_active(false);
    LastMoney = 0;
    fade_to(*gold.object(), .3f, {.seconds = .25});
}

// ---- what is shown

void JackpotCorner::_SmailJacOpen() {
    show_pot();
    sprJackMoneypad.set_active(false);
}

void JackpotCorner::show_pot() {
    cAvtDownloader::SetBreakUITexture(JackpotProfile);
    JackpotProfile.set_texture(nullptr);
    mark_pot.set_active(true);
    m_lbPlayerJackpotID.set_text("JACKPOT");
}

void JackpotCorner::show_mark() {
    show_pot();
    pMove.set_active(true);
}

void JackpotCorner::burst() { Particle_PhoChange.play(); }

void JackpotCorner::JackpotProfileChange(const Chair &holder, bool mine) {
    mark_pot.set_active(false);
    cAvtDownloader::reqTexture(JackpotProfile, {holder.photo, holder.sex, mine});
    m_lbPlayerJackpotID.set_text(plate_name(holder.id));
}

void JackpotCorner::NumberSet(int64_t Num, double ShowTime, double ShowEndTime) {
    counting.stop();
    counting = after(this, ShowTime, &JackpotCorner::count, Num, ShowEndTime);
}

void JackpotCorner::count(int64_t Num, double seconds) {
    const MoneyText text = follows_the_win() ? short_money : cGlobalFunctions::GetGameMoneyString;
    sprJackMoneypad.set_active(true);
    plate.set_active(true);
    lbJackpotMoney.set_color(Num < 0 ? debt_color : gold_color);
    count_money(lbJackpotMoney, 0, Num, {.seconds = seconds, .ease = Ease::linear}, text);
    count_money(last_amount, std::exchange(LastMoney, Num), Num, {.seconds = seconds}, text);
    if (seconds <= 0 || !pMove->live())
        return;
    PMove_JackpotPadEff.play();
    play_clip(*sprJackMoneypad.object(), "glow");
    if (follows_the_win())
        table()->sound().EffPlay("e_RollingShot_Money");
}

// ---- the mark's ways

void JackpotCorner::rest() {
    stop_tweens(*pMove.object());
    pMove->position = {};
    pMove->scale = {1, 1};
    pMove.set_alpha(1);
    landed();
}

void JackpotCorner::PMoveHide() {
    rest();
    pMove.set_active(false);
    sprJackMoneypad.set_active(false);
    stop_tweens(*gold.object());
    gold.set_alpha(1);
}

void JackpotCorner::fly(Vec2 over, Vec2 to, double seconds) {
    curve_to(*pMove.object(), beside(*pMove.object(), over), to,
             {.seconds = seconds, .ease = Ease::linear, .done = {this, &JackpotCorner::landed}});
    PMove_StarTaileEff.play();
    table()->sound().EffPlay("Jackpot_Mark_CenterMove");
}

void JackpotCorner::fly_to_middle(double seconds, double fading) {
    fly({0, -bend}, beside(*pMove.object(), {}), seconds);
    fade_to(*pMove.object(), 0, {.seconds = fading, .ease = Ease::in_cubic});
    scale_to(*pMove.object(), {}, {.seconds = fading, .ease = Ease::in_cubic});
}

void JackpotCorner::PmoveResetPos(double seconds, double fTime) {
    rest();
    show_mark();
    pMove->set_canvas_position({});
    pMove->scale = {};
    pMove.set_alpha(0);
    fly({0, bend}, {}, seconds);
    fade_to(*pMove.object(), 1, {.seconds = fTime});
    scale_to(*pMove.object(), {1, 1}, {.seconds = fTime});
}

void JackpotCorner::fly_to(Vec2 on_canvas, double seconds) {
    move_to(*pMove.object(), beside(*pMove.object(), on_canvas), {.seconds = seconds});
    fade_to(*pMove.object(), 0, {.seconds = seconds, .ease = Ease::in_cubic});
    scale_to(*pMove.object(), {.5f, .5f}, {.seconds = seconds});
}

// ---- offered, but nothing calls them

void JackpotCorner::QuestRewardAnimation(Vec2 freeChageEndPos, Vec2 objStartPos, double Movetime) {
    Object &reward = *obj_FreeChageEff.object();
    reward.set_active(true);
    reward.set_canvas_position(objStartPos);
    move_to(reward, beside(reward, freeChageEndPos),
            {.seconds = Movetime, .ease = Ease::linear, .done = {this, &JackpotCorner::MoveEffEnd}});
}
