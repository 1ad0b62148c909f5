#include "games/common/jackpot/jackpot_ceremony.hpp"
#include "engine/motion/clip.hpp"
#include "engine/motion/still.hpp"
#include "games/common/frame/game_main.hpp"
#include "web/avt_downloader.hpp"

COMPONENT(JackpotCeremony);

static constexpr float bar_ends = 260, bar_per_character = 40;

void JackpotCeremony::clear() {
    still(*object());
    pGold->clear();
    body.set_alpha(1);
    body.set_active(false);
    for (const Widget &piece : {sprBGEff, sprJackPotChar, sprJackPotText, sprGoldBar, plate})
        piece.set_active(false);
    step_back();
}

void JackpotCeremony::step_back() {
    object()->panel.reset();
    veil.set_active(false);
    body->scale = {modest, modest};
    body->position = modest_place;
}

void JackpotCeremony::take_the_front() {
    object()->panel = std::make_unique<Panel_>(Panel_{.order = *front});
    veil.set_active(true);
    body->scale = {1, 1};
    body->position = {};
}

Routine JackpotCeremony::_HideAll(double fTime) {
    fade_to(*body.object(), 0, {.seconds = fTime});
    co_await seconds(fTime);
    clear();
}

// ---- opening

void JackpotCeremony::show_dragons() {
    for (const Widget &piece : {body, sprJackPotText, sprJackPotChar})
        piece.set_active(true);
}

Routine JackpotCeremony::_StartJackpotOpen() {
    constexpr double flash = .6, title = .6, dance = 2.3;
    table()->sound().EffPlay("JackPot_Lightning");
    body.set_active(true);
    sprBGEff.set_active(true);
    co_await seconds(flash);
    sprJackPotText.set_active(true);
    co_await seconds(title);
    table()->sound().EffPlay("JackPot_Dragon");
    show_dragons();
    sprLightEff.play();
    co_await seconds(dance);
}

// ---- payout

Routine JackpotCeremony::_startJackpot(int64_t amount, Chair winner, Times times) {
    take_the_front();
    show_dragons();
    plate.set_active(winner.taken());
    name.set_text(plate_name(winner.id));
    if (winner.taken())
        cAvtDownloader::reqTexture(photo, {winner.photo, winner.sex, table()->seating.IsMySerial(winner.serial)});
    const float width = bar_ends + bar_per_character * float(cGlobalFunctions::GetSeptString(amount).size());
    after(this, times.bar_at, &JackpotCeremony::SprSizeX, width, times.bar);
    co_await seconds(times.roll_at);
}

void JackpotCeremony::SprSizeX(float width, double seconds) {
    sprGoldBar.set_active(true);
    sprGoldBar->size.x = bar_ends;
    tweens().add(*sprGoldBar.object(), {.seconds = seconds},
                 [bar = sprGoldBar, width](float share) { bar->size.x = lerp(bar_ends, width, share); });
}

void JackpotCeremony::_startRoll(int64_t amount, double rollingTime, bool coins) {
    sprBGEff.set_active(true);
    sprLightEff.play();
    pGold->roll(cGlobalFunctions::GetSeptString(amount), rollingTime);
    if (coins)
        coinEff.play();
}

void JackpotCeremony::GoldRollEnd() {
    _coinEffOff();
    play_clip(*body.object(), "finale");
}

// ---- offered, but nothing calls them

void JackpotCeremony::AlphaRoop(const std::string &path) {
    if (Object *piece = object()->find(path))
        fade_to(*piece, 0, {.seconds = 1, .times = 0, .swing = true});
}
