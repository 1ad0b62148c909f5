#include "games/holdem/game_main.hpp"
#include "core/config.hpp"
#include "core/global_functions.hpp"
#include "core/global_infos.hpp"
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
static constexpr double sit_buttons_wait = 1.8; // after I have stood up

static const TableKind holdem{.family = 3,
                              .place = PositionManager_03::place,
                              .chairs = {.glide = true},
                              .buttons = {.heeded = {{int(BTN_IDX_03::BTN_MENU), "menu/toggle"},
                                                     {int(BTN_IDX_03::BTN_JOKBO), "menu/guide"},
                                                     {int(BTN_IDX_03::BTN_SOUND_ON), "menu/sound"},
                                                     {int(BTN_IDX_03::BTN_SOUND_OFF), "menu/sound"},
                                                     {int(BTN_IDX_03::BTN_STANDUP), "menu/stand-up"},
                                                     {int(BTN_IDX_03::BTN_EMO), "chat"}},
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

Player_03 *GameMain_03::player(int serial) const { return static_cast<Player_03 *>(seat(serial)); }

Player_03 *GameMain_03::me() const { return static_cast<Player_03 *>(my_seat()); }

Hand_03 *GameMain_03::my_hand() { return me() ? round.hand(seating.nMySerial) : nullptr; }

bool GameMain_03::offers_chair(int serial) const {
    return chairs_known && !just_stood_up && seating.is_chair(serial) && !seating.chair(serial) && !seating.sits() &&
           !cGlobalInfos::_g_bDeathMatch;
}

void GameMain_03::entered() {
    Config::setString(CONFIGIDX::GUIDE_URL, "");
    for (Player *place : players)
        places.push_back(static_cast<Player_03 *>(place));
    round.hands.resize(seating.chairs().size());
    holders.resize(round.hands.size());
    if (const auto &room = cGlobalInfos::_g_pacIntoRoomOK<3>) {
        nRuleCardOption = room->nRULE2;
        stBetMin = room->stMIN_BETMONEY.value();
        ui().set_room("Mức cược",
                      PokerMoney::GetGameMoneyString(stBetMin) + (room->nRULE1 == 1 ? "" : " / [00FFF4]Nhanh"));
    }

    on(this, &GameMain_03::_rec_GameStep);
    on(this, &GameMain_03::_rec_GameStat);
    on(this, &GameMain_03::_rec_SitError);
    on(this, &GameMain_03::_rec_StandUpError);
    on(this, &GameMain_03::_rec_StandUpBooking);
    on(this, &GameMain_03::_rec_BuyIn);
    on(this, &GameMain_03::_rec_TipToNPC);
    listen_to_betting();
    listen_to_results();
    settle();

    sound_03().speak("ENTER", Sound::my_sex());
    if (moved_in) {
        sound().EffPlay("SceneAniSound");
        hud_03().EnableRoomMove(3);
    }
    hud_03().sendAutoStopPacket();
    send(S_03_GAMESYNC{});
}

// ---- the state on the screen

void GameMain_03::settle_but_cards() {
    squeeze().GameEndInit();
    settle_seats();
    cards->settle();
    for (Player_03 *place : places)
        place->settle_round();
    pot->show(round.l_gamePotMoney);
    bets().refresh();
    if (Player_03 *seat = player(round.turn))
        seat->start_timer(round.turn_seconds, std::max(round.turn_ends - stage().now, 0.));
}

void GameMain_03::settle() {
    round.mine.seen = true; // a squeeze ends here, and none is to come
    settle_but_cards();
    cards->lay_board();
    for (Player_03 *place : places)
        place->lay_cards();
    GameLight(round.running(), 0);
}

void GameMain_03::SoftKeySetting() {
    if (round.gStep >= IS_DIVIDE)
        settle();
}

void GameMain_03::GameLight(bool on, double seconds) {
    stop_tweens(*sprTableLight.object());
    fade_to(*sprTableLight.object(), on, {.seconds = seconds});
}

// ---- chairs

void GameMain_03::chairs_changed() {
    const bool first_list = !std::exchange(chairs_known, true);
    for (int serial = 0; serial < std::ssize(holders); serial++) {
        const Chair *chair = seating.chair(serial);
        const std::string before = std::exchange(holders[serial], chair ? chair->id : "");
        if (before.empty() || before == holders[serial])
            continue;
        round.hands[serial] = {.l_frontMoney =
                                   round.hands[serial].l_frontMoney}; // a leaver's bet still goes to the pot
        if (round.turn == serial)
            end_turn();
        if (const size_t place = place_of(serial); place < places.size()) {
            places[place]->settle_round();
            places[place]->sweep_cards(.5);
        }
    }
    const int mine = seating.sits() ? seating.nMySerial : -1;
    if (mine != laid_out_for) {
        cancel(this, &GameMain_03::SitBtnActive);
        just_stood_up = !seating.sits();
        if (just_stood_up)
            after(this, sit_buttons_wait, &GameMain_03::SitBtnActive);
    }
    for (Player_03 *place : places)
        place->show_chair();

    if (std::exchange(laid_out_for, mine) == mine)
        return;
    round.mine = {};
    bets().end_turn();
    bets().disable_all();
    settle();
    if (!first_list)
        for (Player_03 *place : places)
            place->fade_in_round();
    if (me() && !me()->chair().playing())
        me()->MyPosEff();
}

void GameMain_03::SitBtnActive() {
    just_stood_up = false;
    for (Player_03 *place : places)
        place->show_chair();
}

void GameMain_03::set_money(const st03_USER_BASE &user, Money money, Money gap) {
    seating.set_money(user.nSERIAL, {money, gap});
}

void GameMain_03::_rec_SitError(const R_03_SITERR &error) { MsgViewer(1, error.szERRMSG, "", error.nCLOSESEC); }

void GameMain_03::_rec_StandUpError(const R_03_STANDUPERR &error) { MsgViewer(1, error.szERRMSG, "", 5); }

void GameMain_03::_rec_StandUpBooking(const R_03_STANDUPBOOKING &booking) {
    Player_03 *seat = player(booking.stUSER.nSERIAL);
    if (!seat)
        return;
    Chair &chair = *seating.chair(seat->serial());
    chair.stands_up = booking.nSTANDUP != 0;
    chair.leaves = false;
    seat->show_marks();
}

void GameMain_03::_rec_BuyIn(const R_03_BUYIN &bought) {
    if (Player_03 *seat = player(bought.stUSER.nSERIAL)) {
        seating.chair(seat->serial())->money = bought.stBUYIN.value();
        seat->ReByIn();
    }
}

void GameMain_03::_rec_TipToNPC(const R_03_SENDTO_TIP &tip) {
    if (Player_03 *seat = player(tip.stUSER.nSERIAL)) {
        seating.set_money(seat->serial(), tip.stHAVEMONEY);
        sound_03().play("GS_GOLDMOVE");
        seat->TipAction(tip.stTIP.value(), show_time(tip.nTIME));
    }
}

// ---- steps

void GameMain_03::_rec_GameStep(const R_03_GAMESTEP &step) {
    round.gStep = GAME_STEP_03(step.nSTEP);
    keep_showdown_clear();
    switch (round.gStep) {
    case IS_START_WAIT:
        GameLight(true, light_seconds);
        ui().LogoStart();
        return places[0]->MyPosEffEnd();
    case IS_BET_1ST_END:
    case IS_BET_2ND_END:
    case IS_BET_3RD_END:
    case IS_BET_4TH_END: end_turn(); [[fallthrough]];
    case IS_BLIND_END: return FrontMoneyCollect(show_time(step.nSTEPTIME));
    case IS_WIN_ANI1: end_looking(); return bets().BetBookOff();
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

void GameMain_03::keep_showdown_clear() {
    emoticons->throw_behind(round.gStep >= IS_CARD_OPEN && round.gStep < IS_GAME_END);
}

void GameMain_03::end_game() {
    end_turn();
    round.clear();
    seating.end_playing();
    bets().disable_all();
    settle_but_cards();
    cards->CardCollectStart();
    Panel_Chat::Instance->UnlockEmoticon();
    GameLight(false, light_seconds);
    if (seating.sits())
        send(S_03_GAMESYNC{});
}

void GameMain_03::_rec_GameStat(const R_03_GAMESTATE &state) {
    round.fill(state);
    keep_showdown_clear();
    if (!round.running()) {
        bets().end_turn();
        bets().disable_all();
    }
    rebuilt_until = round.running() ? stage().now + 1 : 0;
    settle();
}
