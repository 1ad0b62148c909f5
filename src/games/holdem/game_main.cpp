#include "games/holdem/game_main.hpp"
#include "core/config.hpp"
#include "core/global_functions.hpp"
#include "core/global_infos.hpp"
#include "engine/scene/real_time.hpp"
#include "engine/scene/stage.hpp"
#include "games/common/frame/notices.hpp"
#include "games/common/social/panel_chat.hpp"
#include "games/holdem/death_match.hpp"
#include "games/holdem/positions.hpp"
#include "games/holdem/sound.hpp"
#include "games/holdem/ui_manager.hpp"
#include "games/pokercommon/money_texts.hpp"

COMPONENT(GameMain_03);

using enum GAME_STEP_03;

static constexpr double light_seconds = 1.2;
static constexpr double leaver_seconds = .5;    // in which his cards fade
static constexpr double sit_buttons_wait = 1.8; // after I have stood up, and after a list of chairs
static constexpr double rebuild_seconds = 1;    // in which the rest of a snapshot comes
static constexpr std::string_view chair_is_taken = "มีผู้เล่นนั่งอยู่แล้ว กรุณาเลือกที่นั่งใหม่อีกครั้งค่ะ"; // as the servers say it

static const TableKind holdem{.family = 3,
                              .place = PositionManager_03::place,
                              .chairs = {.turns_back = true, .glide = true},
                              .buttons = {.heeded = {{int(BTN_IDX_03::BTN_MENU), "menu/toggle"},
                                                     {int(BTN_IDX_03::BTN_EXIT), "menu/exit"},
                                                     {int(BTN_IDX_03::BTN_JOKBO), "menu/guide"},
                                                     {int(BTN_IDX_03::BTN_SOUND_ON), "menu/sound"},
                                                     {int(BTN_IDX_03::BTN_SOUND_OFF), "menu/sound"},
                                                     {int(BTN_IDX_03::BTN_STANDUP), "menu/stand-up"},
                                                     {int(BTN_IDX_03::BTN_EMO), "face"}},
                                          .guide = int(BTN_IDX_03::BTN_HELP)},
                              .money = cGlobalFunctions::GetGameMoneyString,
                              .gain = cGlobalFunctions::GetGameMoneyString,
                              .profile_money = PokerMoney::short_text,
                              .social = {.lock = EmoticonLock::from_echo,
                                         .passes = 2,
                                         .first_profile_button = int(BTN_IDX_03::BTN_LIKE),
                                         .server_blocks_chat = true,
                                         .tick_means_by_itself = true,
                                         .guide_from_setting = true},
                              .jackpot = {.times = JackpotTimes::as_fields, .money = JackpotMoney::later},
                              .death_match = &DeathMatch_03};

GameMain_03::GameMain_03() : GameMain(holdem) {}

UIManager_03 &GameMain_03::hud_03() const { return static_cast<UIManager_03 &>(ui()); }

BetManager_03 &GameMain_03::bets() const { return hud_03().bet_buttons(); }

Player_03 *GameMain_03::player(int serial) const { return static_cast<Player_03 *>(at(serial)); }

Player_03 *GameMain_03::me() const { return static_cast<Player_03 *>(my_seat()); }

Hand_03 *GameMain_03::my_hand() { return round.hand(seating.played_by_me()); }

bool GameMain_03::offers_chair(int serial) const {
    if (!chairs_known || !chairs_offered || my_last_chair >= 0 || cGlobalInfos::_g_bDeathMatch)
        return false;
    return seating.is_chair(serial) && !seating.chair(serial) && seating.chairs()[serial].state != USERSTATE::US_INIT;
}

void GameMain_03::entered() {
    Config::setString(CONFIGIDX::GUIDE_URL, "");
    for (Player *place : players)
        places.push_back(static_cast<Player_03 *>(place));
    round.hands.resize(seating.chairs().size());
    if (const auto &room = cGlobalInfos::_g_pacIntoRoomOK<3>) {
        nRuleCardOption = room->nRULE2;
        stBetMin = room->stMIN_BETMONEY.value();
        ui().set_room("Mức cược",
                      PokerMoney::GetGameMoneyString(stBetMin) + (room->nRULE1 == 1 ? "" : " / [00FFF4]Nhanh"));
    }

    on(this, &GameMain_03::_rec_GameStep);
    on(this, &GameMain_03::_rec_GameStat);
    on(this, &GameMain_03::_rec_RoomMoveOk);
    on(this, &GameMain_03::_rec_ChairState);
    on(this, &GameMain_03::hear_of_a_taken_chair<R_03_MESSAGE>);
    on(this, &GameMain_03::hear_of_a_taken_chair<R_03_GAMEMESSAGE>);
    on(this, &GameMain_03::_rec_SitError);
    on(this, &GameMain_03::_rec_StandUpError);
    on(this, &GameMain_03::_rec_StandUpBooking);
    on(this, &GameMain_03::_rec_BuyIn);
    on(this, &GameMain_03::_rec_TipToNPC);
    listen_to_betting();
    listen_to_results();
    settle();

    sound_03().speak("ENTER", Sound::my_sex());
    if (moved_in)
        sound().EffPlay("SceneAniSound");
    hud_03().sendAutoStopPacket();
    send(S_03_GAMESYNC{});
}

// ---- the state on the screen

void GameMain_03::settle_but_cards() {
    if (!round.mine.covered)
        squeeze().GameEndInit();
    settle_seats();
    cards->settle();
    for (Player_03 *place : places)
        place->settle_round();
    pot->show(round.l_gamePotMoney);
    bets().refresh();
    if (Player_03 *seat = player(round.turn); seat && round.turn_ends > real_time())
        seat->start_timer(round.turn_seconds, round.turn_ends - real_time());
}

void GameMain_03::settle() {
    settle_but_cards();
    cards->lay_board();
    cards->lay_hands();
    if (round.mine.covered)
        squeeze().open_soon();
    GameLight(round.running());
}

void GameMain_03::GameLight(bool on) {
    stop_tweens(*sprTableLight.object());
    fade_to(*sprTableLight.object(), on, {.seconds = light_seconds});
}

// ---- chairs

void GameMain_03::chairs_changed() {
    chairs_known = true;
    show_places();
}

void GameMain_03::show_places() {
    for (Player_03 *place : places)
        place->show_chair();
}

double GameMain_03::stand_up_delay() const {
    constexpr double during_the_deal = 2;
    return round.gStep == IS_DIVIDE || round.gStep == IS_DIVIDE_WAIT ? during_the_deal : 0;
}

// The cards go with him, but his bet still goes to the pot, and his share lies on.
void GameMain_03::has_left(int serial) {
    const Hand_03 &hand = round.hands[serial];
    round.hands[serial] = {.l_frontMoney = hand.l_frontMoney, .tempResSumMoney = hand.tempResSumMoney};
    if (round.nSunPlayer == serial)
        round.nSunPlayer = -1;
    if (round.turn == serial)
        end_turn();
    player(serial)->settle_round();
    player(serial)->sweep_cards(leaver_seconds);
}

void GameMain_03::turned() {
    if (!seating.sits()) {
        SitBtnOff();
        offer_chairs_soon();
    }
    round.mine = {};
    bets().end_turn();
    bets().disable_all();
    settle();
    if (chairs_known)
        for (Player_03 *place : places)
            place->fade_in_round();
    if (me() && !me()->chair().playing())
        me()->MyPosEff();
}

// It also offers the chairs that the server has held back.
void GameMain_03::SitBtnActive() {
    for (const Chair &chair : seating.chairs())
        if (chair.state == USERSTATE::US_INIT)
            seating.free(chair.serial);
    chairs_offered = true;
    show_places();
}

void GameMain_03::SitBtnOff() {
    chairs_offered = false;
    show_places();
}

void GameMain_03::offer_chairs_soon() {
    cancel(this, &GameMain_03::SitBtnActive);
    after(this, sit_buttons_wait, &GameMain_03::SitBtnActive);
}

void GameMain_03::_rec_ChairState(const R_03_CHAIRSTATE &) {
    if (!seating.sits())
        offer_chairs_soon();
}

template <class Notice> void GameMain_03::hear_of_a_taken_chair(const Notice &notice) {
    if (notice.szMSG == chair_is_taken)
        SitBtnActive();
}

void GameMain_03::_rec_SitError(const R_03_SITERR &error) {
    MsgViewer(1, error.szERRMSG, "", error.nCLOSESEC);
    SitBtnActive();
}

void GameMain_03::_rec_StandUpError(const R_03_STANDUPERR &error) {
    constexpr int seconds = 5;
    MsgViewer(1, error.szERRMSG, "", seconds);
}

void GameMain_03::_rec_StandUpBooking(const R_03_STANDUPBOOKING &booking) {
    Chair *chair = seating.chair(booking.stUSER.nSERIAL);
    if (!chair)
        return;
    chair->stands_up = booking.nSTANDUP != 0;
    chair->leaves = false;
    player(chair->serial)->show_marks();
}

void GameMain_03::_rec_BuyIn(const R_03_BUYIN &bought) {
    if (Chair *chair = seating.chair(bought.stUSER.nSERIAL)) {
        chair->money = bought.stBUYIN.value();
        player(chair->serial)->ReByIn();
    }
}

void GameMain_03::_rec_TipToNPC(const R_03_SENDTO_TIP &tip) {
    if (Chair *chair = seating.chair(tip.stUSER.nSERIAL)) {
        chair->take(tip.stHAVEMONEY);
        sound_03().play("GS_GOLDMOVE");
        player(chair->serial)->TipAction(tip.stTIP.value(), show_time(tip.nTIME));
    }
}

// ---- steps

void GameMain_03::_rec_GameStep(const R_03_GAMESTEP &step) {
    set_step(step.nSTEP);
    switch (round.gStep) {
    case IS_START_WAIT:
        GameLight(true);
        ui().LogoStart();
        return places[0]->MyPosEffEnd();
    case IS_BET_1ST_END:
    case IS_BET_2ND_END:
    case IS_BET_3RD_END:
    case IS_BET_4TH_END: end_turn(); [[fallthrough]];
    case IS_BLIND_END: return FrontMoneyCollect(show_time(step.nSTEPTIME));
    case IS_WIN_ANI1: end_dealing(); return bets().BetBookOff();
    case IS_GAME_END: return end_game();
    case IS_STOP:
    case IS_STOP_WAIT: return bets().disable_all();
    default: return;
    }
}

void GameMain_03::FrontMoneyCollect(double steptime) {
    const std::vector<Hand_03> before = round.hands;
    round.gather();
    if (std::ranges::any_of(before, &Hand_03::l_frontMoney))
        sound_03().play("GS_GOLDMOVE");
    for (Player_03 *place : places)
        if (round.hand(place->serial()))
            place->send_bet_to_pot(before[place->serial()].l_frontMoney, steptime);
    pot->show(round.l_gamePotMoney);
}

// What players throw keeps behind the showdown.
void GameMain_03::set_step(int nSTEP) {
    round.gStep = GAME_STEP_03(nSTEP);
    emoticons->throw_behind(round.gStep >= IS_CARD_OPEN && round.gStep < IS_GAME_END);
}

void GameMain_03::forget_hand() {
    seating.end_playing();
    end_turn();
    round.clear();
    bets().disable_all();
}

void GameMain_03::end_game() {
    forget_hand();
    settle_but_cards();
    cards->CardCollectStart();
    Panel_Chat::Instance->UnlockEmoticon();
    GameLight(false);
    if (seating.sits())
        send(S_03_GAMESYNC{});
}

// The hand is the old room's. On the same server no new scene comes to take it away.
void GameMain_03::_rec_RoomMoveOk(const R_03_MOVEOK &) {
    set_step(int(IS_STOP));
    round.nSunPlayer = -1;
    forget_hand();
    settle();
}

void GameMain_03::_rec_GameStat(const R_03_GAMESTATE &state) {
    const bool showed_a_hand = !round.empty();
    set_step(state.nSTEP);
    round.fill(state, seating);
    rebuilt_until = round.running() ? stage().now + rebuild_seconds : 0;
    if (!showed_a_hand && !round.running()) // what goes on between two hands is left alone
        return;
    if (!round.running())
        forget_hand();
    settle();
    begin_my_turn();
}

// ---- offered, but nothing calls them

void GameMain_03::SoftKeySetting() {
    if (round.gStep >= IS_DIVIDE)
        settle();
}
