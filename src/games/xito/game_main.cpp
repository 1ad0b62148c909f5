#include "games/xito/game_main.hpp"
#include "core/global_functions.hpp"
#include "core/global_infos.hpp"
#include "core/scene_manager.hpp"
#include "engine/scene/real_time.hpp"
#include "games/common/jackpot/jackpot.hpp"
#include "games/common/show/times.hpp"
#include "games/common/social/panel_chat.hpp"
#include "games/pokercommon/money_texts.hpp"
#include "games/xito/choice_panel.hpp"
#include "games/xito/death_match.hpp"
#include "games/xito/shows/ceremony.hpp"
#include "games/xito/sound.hpp"
#include "games/xito/ui_manager.hpp"

COMPONENT(GameMain_04);

using enum GAME_STEP_04;
using enum BUTTONLIST_04;

static constexpr double leaver_seconds = .5, light_seconds = 1.2;

static int place_before_mine(int serial, int mine, int chairs) {
    return (std::max(mine, 0) + chairs - serial) % chairs;
}

static const TableKind xito{.family = 4,
                            .place = place_before_mine,
                            .chairs = {.turns_back = true},
                            .buttons = {.heeded = {{int(BTN_MENU), "menu/toggle"},
                                                   {int(BTN_EXIT), "menu/exit"},
                                                   {int(BTN_SOUND_ON), "menu/sound"},
                                                   {int(BTN_SOUND_OFF), "menu/sound"},
                                                   {int(BTN_EMO), "face"},
                                                   {int(BTN_CHAT), "chat"}},
                                        .guide = int(BTN_HELP)},
                            .money = PokerMoney::short_text,
                            .gain = cGlobalFunctions::GetGameMoneyString,
                            .profile_money = PokerMoney::short_text,
                            .social = {.lock = EmoticonLock::from_tap,
                                       .first_profile_button = int(BTN_LIKE),
                                       .chat_sound = SOUNDIDX_04::NS_CHAT,
                                       .guide_from_setting = true},
                            .jackpot = {.times = JackpotTimes::as_fields, .money = JackpotMoney::added},
                            .death_match = &DeathMatch_04};

GameMain_04::GameMain_04() : GameMain(xito) {}

GameMain_04::~GameMain_04() = default;

Player_04 *GameMain_04::player(int serial) const { return static_cast<Player_04 *>(at(serial)); }

Player_04 *GameMain_04::me() const { return player(seating.played_by_me()); }

void GameMain_04::entered() {
    for (Player *place : players)
        places.push_back(static_cast<Player_04 *>(place));
    round.hands.resize(seating.chairs().size());
    if (const auto &room = cGlobalInfos::_g_pacIntoRoomOK<4>) {
        const bool seven = room->nRULE1 == 1;
        round.nMaxCard = seven ? 7 : 5;
        ui().set_room("", (seven ? "[00FFF4]7Cây [FFFFFF]/ " : "[FFE63C]5Cây [FFFFFF]/ ") +
                              PokerMoney::GetMoneyString(room->stMIN_BETMONEY.value(), true, true));
    }

    on(this, &GameMain_04::_rec_ChairState);
    on(this, &GameMain_04::_rec_GameStep);
    on(this, &GameMain_04::_rec_UserGameState);
    listen_to_hands();
    squeeze().revealed = {cards.get(), &CardManager_04::DelayJokboOn};
    settle();
    GameLightOff();

    send(S_04_GAMESYNC{});
    static_cast<UIManager_04 &>(ui()).sendAutoStopPacket();
}

// ---- the state on the screen

void GameMain_04::settle_but_cards() {
    if (!me() || me()->hand().cards.size() < round.nMaxCard)
        squeeze().CheckPadOff();
    choice->settle();
    settle_seats();
    cards->settle();
    bets().settle();
    for (Player_04 *place : places)
        place->settle_round();
    if (Player_04 *seat = player(round.turn.serial); seat && round.turn.ends > real_time())
        seat->start_timer(round.turn.seconds, round.turn.ends - real_time());
}

void GameMain_04::settle() {
    cards->end_deal();
    settle_but_cards();
    for (Player_04 *place : places)
        place->lay_cards();
}

void GameMain_04::show_round_marks() {
    for (Player_04 *place : places)
        place->show_round_marks();
}

void GameMain_04::came_back() {
    round.rebuilt = round.label > 0;
    ceremony->Reset();
    settle();
}

void GameMain_04::away_too_long() {
    connection_lost();
    cSceneManager::LoadLevel(cGlobalInfos::_g_strLoginSceneName);
}

// ---- chairs

void GameMain_04::chairs_changed() {
    for (const Chair &chair : seating.chairs())
        round.hands[chair.serial].bPlaying |= chair.playing();
    show_round_marks();
}

// The cards go with him, until they are opened; what he has won stays.
void GameMain_04::has_left(int serial) {
    const Hand_04 &hand = round.hands[serial];
    round.hands[serial] = {.bFold = hand.bFold, .winner = hand.winner, .score = hand.score};
    if (round.turn.serial == serial)
        end_turn();
    player(serial)->settle_round();
    player(serial)->sweep_cards(leaver_seconds);
}

void GameMain_04::_rec_ChairState(const R_04_CHAIRSTATE &) {
    if (!cGlobalInfos::_g_bDeathMatch)
        sound().EffPlay(SOUNDIDX_04::NS_IN);
    sound_04().PlayInSound(places[0]->chair().sex);
}

void GameMain_04::levelled_up(Player &seat) {
    if (seat.mine())
        seat.LevelUp();
}

// ---- steps

void GameMain_04::_rec_GameStep(const R_04_GAMESTEP &step) {
    round.gStep = GAME_STEP_04(step.nSTEP);
    switch (round.gStep) {
    case IS_CHOICE: show_round_marks(); return choice->ChoicePanelOn(in_seconds(step.nSTEPTIME));
    case IS_CARD4:
    case IS_CARD5:
    case IS_CARD6:
    case IS_CARD7: round.SetRound(round.gStep); return cards->show_round_label();
    case IS_GAME_END: return end_game();
    default: return;
    }
}

void GameMain_04::GameLightOff() { fade_to(*sprTableLight.object(), 0, {.seconds = light_seconds}); }

void GameMain_04::clear_round() {
    round.clear();
    choice->ChoicePaneOff();
    ceremony->Reset();
}

void GameMain_04::end_game() {
    clear_round();
    seating.end_playing();
    for (Player_04 *place : places)
        if (Chair *chair = seating.chair(place->serial()))
            chair->leaves = false;
    settle_but_cards();
    GameLightOff();
    cards->CardCollectStart();
    if (Card::golden_ace_count() == 0)
        Jackpot::Instance->PMoveHide();
    Panel_Chat::Instance->UnlockEmoticon();
    if (seating.sits())
        send(S_04_GAMESYNC{});
}

void GameMain_04::_rec_UserGameState(const R_04_USERGAMESTATE &state) {
    round.fill(state);
    if (!round.rebuilt) { // there is no hand: what moves at the seats goes on
        cards->show_round_label();
        bets().settle();
        return show_round_marks();
    }
    for (const st04_USERSTATE &entry : state.lUSRBET) {
        if (!entry.lCARDS.empty())
            deal_in(entry.stUSER);
        if (seating.payee(entry.stUSER.nSERIAL))
            round.rebuild(round.hands[entry.stUSER.nSERIAL], entry);
    }
    settle();
}
