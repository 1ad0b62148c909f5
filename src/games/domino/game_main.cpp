#include "games/domino/game_main.hpp"
#include "core/global_infos.hpp"
#include "engine/motion/still.hpp"
#include "games/common/connect_info.hpp"
#include "games/common/deathmatch/death_match_rule.hpp"
#include "games/domino/bones/bone_touch.hpp"
#include "games/domino/shows/mission_dice.hpp"
#include "games/domino/shows/payout.hpp"
#include "games/domino/shows/sun_choice.hpp"

COMPONENT(GameMain_07);

using enum GAME_STEP_07;

static constexpr int _BTN_EMO_CHAT = 6, _BTN_AUTO_SET = 7;

static const DeathMatchRule DeathMatch_07{.shown = false, .offers_cash = true};

static const TableKind domino_kind{
    .family = 7,
    .chairs = {.count = CardManager_07::PLACES,
               .may_count_from_1 = true,
               .ignores_drops = true,
               .watchers_are_one = true,
               .marks = ChairMarks::adds},
    .buttons = {.heeded = {{_BTN_EMO_CHAT, "chat"}, {_BTN_EMO_CHAT, "face"}, {_BTN_AUTO_SET, "auto"}}, .hides = false},
    .coins = {.always_curved = true, .first_at_once = true},
    .gain = plus_gain_money,
    .jackpot = {.mark = JackpotMark::on_seats,
                .times = JackpotTimes::by_index,
                .money = JackpotMoney::told,
                .index = {.preview = int(EM_TIME_07::PREVIEW_TIME),
                          .opening = int(EM_TIME_07::JACKPOTOPEN_TIME),
                          .hand_over = int(EM_TIME_07::JACKPOTMOVE_TIME),
                          .payout = int(EM_TIME_07::JACKPOT_ANI),
                          .flight = int(EM_TIME_07::JACKPOTMOVE_TIME),
                          .roll = int(EM_TIME_07::JACKPOT_ROLLTIME),
                          .start = int(EM_TIME_07::JACKPOT_START_ANI),
                          .bar = int(EM_TIME_07::JACKPOT_GOLDBAR_ANI),
                          .hide = int(EM_TIME_07::JACKPOT_HIDE_ANI)}},
    .death_match = &DeathMatch_07};

GameMain_07::GameMain_07() : GameMain(domino_kind) {}

void GameMain_07::entered() {
    on(this, &GameMain_07::_rec_Connected_07);
    on(this, &GameMain_07::_rec_ChairState);
    on(this, &GameMain_07::_rec_GameStep);
    on(this, &GameMain_07::_rec_ChoiceSun);
    on(this, &GameMain_07::_rec_ChoiceBone);
    on(this, &GameMain_07::_rec_ChoiceError);
    on(this, &GameMain_07::_rec_ChoiceResult);
    on(this, &GameMain_07::_rec_CurrentSun);
    on(this, &GameMain_07::_rec_DivideBone);
    on(this, &GameMain_07::_rec_GameStat);
    on(this, &GameMain_07::_rec_ResultJackpot);
    listen_to_plays();
    settle();

    if (const auto &room = cGlobalInfos::_g_pacIntoRoomOK<7>) {
        const bool draws = room->nRULE1 == int(_emRULE_07::_DRAW);
        cards().show_boneyard(draws);
        ui().set_room(draws ? "[FFE63C]Draw " : "[00FFF4]Block ", GetRoomAnti(room->stANTE.value()));
        send(S_07_REQ_AUTOSET{});
        sound().welcome();
    }
    if (moved_in)
        sound().EffPlay("SceneAniSound");
    send(S_07_GAMESYNC{});
}

// Two players face each other.
bool GameMain_07::has_place(int place) const { return place % 2 == 0 || seating.seats() != 2; }

// No room move leads here, so the server hears again what it heard when I came.
void GameMain_07::_rec_Connected_07(const R_07_CONNECTED &) {
    Any<S_CONNECT_INFO> info = connect_info();
    info.nROOMMOVE = 1;
    send(info);
}

// Nobody chats where a player is hidden, until the server says so.
void GameMain_07::_rec_ChairState(const R_07_CHAIRSTATE &) {
    if (std::ranges::any_of(seating.chairs(), &Chair::hidden))
        ui().BtnSet(st_BUTTONSET{.nINDEX = _BTN_EMO_CHAT, .nSTATE = int(BTN_STATE::BTN_DISABLE)});
}

// Only the chairs tell a watcher whose hand lies at the bottom: that of serial 0, or that of serial 4.
void GameMain_07::chairs_changed() {
    if (bottom_serial == players[0]->serial())
        return;
    bottom_serial = players[0]->serial();
    cards().settle();
    marks_at(0).settle(hand_at(0));
}

// ---- the pieces

Player_07 *GameMain_07::player(int serial) const { return static_cast<Player_07 *>(at(serial)); }

SeatMarks &GameMain_07::marks_at(int place) const { return *static_cast<Player_07 *>(players[place])->marks.get(); }
CardManager_07 &GameMain_07::cards() const { return *bones->get<CardManager_07>(); }
BoneTouch &GameMain_07::touch() const { return *bones->get<BoneTouch>(); }
BoneCenterArray_07 &GameMain_07::board() const { return *board_object->get<BoneCenterArray_07>(); }
MissionDice &GameMain_07::dice() const { return *dice_object->get<MissionDice>(); }
Panel_SunChoice_07 &GameMain_07::choice() const { return *choice_object->get<Panel_SunChoice_07>(); }
Payout &GameMain_07::payout() const { return *payout_object->get<Payout>(); }

void GameMain_07::settle() {
    settle_seats();
    settle_bones();
    board().hide_penalty();
    still(*payout_object.object());
    for (const Player *seat : players)
        marks_at(seat->place()).settle(hand_at(seat->place()));
    dice().settle();
    choice().settle();
    m_sprWaitImage.set_active(round.bMiddleJoin);
    if (Player *winner = seat(round.winner))
        winner->set_winner(true);
}

void GameMain_07::settle_bones(bool mine) {
    board().land_at_once();
    if (mine)
        touch().MoveInfoReset();
    board().settle();
    cards().settle(mine);
    board().dim(std::ranges::any_of(round.hands, [](const auto &hand) { return hand.second.opened; }));
}

void GameMain_07::end_bone_shows() {
    cards().end_deal();
    cards().end_draw();
    board().land_at_once();
}

void GameMain_07::show_hearts() {
    for (const Player *seat : players)
        marks_at(seat->place()).show_heart(hand_at(seat->place()));
}

void GameMain_07::show_hands() {
    for (const Player *seat : players)
        marks_at(seat->place()).show_hand(hand_at(seat->place()));
}

void GameMain_07::stop_timers() {
    for (Player *seat : players)
        seat->stop_timer();
}

// ---- steps

void GameMain_07::_rec_GameStep(const R_07_GAMESTEP &message) {
    const double steptime = in_seconds(message.nSTEPTIME);
    round.gStep = GAME_STEP_07(int(message.nSTEP));
    switch (round.gStep) {
    case IS_STOP: return GAMERESET();
    case IS_START_WAIT:
        sound().EffPlay("e_GameStart");
        ui().LogoStart(steptime);
        return GameReset2();
    case IS_CHOICE_CARD: time_the_choice(steptime); [[fallthrough]];
    case IS_MISSION_START: return GameReset2();
    case IS_GAMEEND: return end_play();
    default: return;
    }
}

void GameMain_07::GameReset2() {
    for (const Player *seat : players)
        marks_at(seat->place()).GameReset2();
}

void GameMain_07::GAMERESET() {
    round = {};
    seating.end_playing();
    for (const Player *seat : players)
        marks_at(seat->place()).let_figures_fade();
    settle();
}

// My bones are turned down, to be opened with the others'.
void GameMain_07::end_play() {
    round.m_bMyTurn = false;
    round.BoneRegPlaces.clear();
    for (auto &[serial, hand] : round.hands) {
        hand.face_up = hand.opened;
        hand.passed = false;
    }
    stop_timers();
    settle_bones();
    show_hands();
    ui().SidePopupOff();
}

// ---- who begins, and the deal

void GameMain_07::_rec_ChoiceSun(const R_07_CHOICE_SUN &message) {
    round.gStep = GAME_STEP_07(int(message.nSTEP));
    round.choosing = true;
    round.offered = std::min(message.lBONES.size(), BONECOUNT);
    round.picks.clear();
    my_move.open();
    choice().EnableWindow(Times_07(message.lANITIME)[EM_TIME_07::CHOICE_SUN_SHOW_BONE_TIME]);
}

void GameMain_07::time_the_choice(double seconds) {
    for (Player *seat : players)
        if (seat->taken() && seating.sits())
            seat->start_timer(seconds, seconds, false);
}

void GameMain_07::_rec_ChoiceBone(const R_07_CHOICE_BONE &message) {
    Player *picker = player(message.stUSER.nSERIAL);
    const int place = message.nCHOICE;
    if (!picker || size_t(place) >= round.offered || std::ranges::count(round.picks, place, &DominoRound::Pick::choice))
        return;
    round.picks.push_back({picker->serial(), place, Bone::of(message.stBONE)});
    picker->stop_timer();
    sound().EffPlay("e_Click_Chat");
    choice().show_picks();
}

void GameMain_07::_rec_ChoiceError(const R_07_CHOICE_ERROR &) { my_move.open(); }

void GameMain_07::_rec_ChoiceResult(const R_07_CHOICERESULT &message) {
    round.gStep = GAME_STEP_07(int(message.nSTEP));
    round.choosing = false;
    stop_timers();
    choice().reveal(message.stSUN.nSERIAL, Times_07(message.lANITIME));
}

void GameMain_07::_rec_CurrentSun(const R_07_CURRENTSUN &message) {
    if (seating.is_chair(message.stUSER.nSERIAL))
        nSunPlayer = message.stUSER.nSERIAL;
}

void GameMain_07::_rec_DivideBone(const R_07_DIVIDE &message) {
    DicAnitime.take(message.lANITIME);
    round = {.gStep = GAME_STEP_07(int(message.nSTEP)), .bMiddleJoin = round.bMiddleJoin};
    size_t left = BONECOUNT;
    for (const st07_DIVIDEDATA &entry : message.lUSERS) {
        const int serial = entry.stUSER.nSERIAL;
        if (!seating.is_chair(serial) || round.hands.contains(serial))
            continue;
        seating.deal_in(serial);
        DominoRound::Hand &hand = round.hands[serial];
        hand.face_up = seating.IsMySerial(serial);
        if (hand.face_up)
            hand.bones = DominoRound::bones_of(entry.lBONES);
        hand.bones.resize(std::min(message.lUSERS[0].lBONES.size(), left));
        left -= hand.bones.size();
        round.bMiddleJoin &= !hand.face_up;
    }
    round.m_nDrawBoneCount = int(left);
    settle();
    cards().BoneBoxOpen(std::max(0, place_of(nSunPlayer)));
}

void GameMain_07::_rec_ResultJackpot(const R_07_RESULTJACKPOT &prize) { round.gStep = GAME_STEP_07(int(prize.nSTEP)); }

// ---- the whole table, for who comes in the middle of a round

// It tells of the bones and the mission. Chairs, the turn, the choice of who begins and what is paid have messages of
// their own, which may come before it or afterwards.
void GameMain_07::_rec_GameStat(const R_07_GAMESTATE &state) {
    end_bone_shows();
    const DominoRound::Hand mine = hand_at(0);
    round.gStep = GAME_STEP_07(int(state.nSTEP));
    nSunPlayer = state.stSUN.nSERIAL;
    take_hands(state.lUSERSTATE);
    const int seen = seating.came_to_watch && !seating.sits() ? 0 : seating.nMySerial;
    round.bMiddleJoin = !round.hands.contains(seen) || (seating.sits() && seating.has_newcomer(seen));
    round.m_nDrawBoneCount = std::clamp<int>(state.nDECKCOUNT, 0, BONECOUNT);
    if (round.gStep > IS_MISSION_START)
        round.set_die(state.nMISSION_NUMBER);
    round.rebuild(state.stREG_BONE_INFO);
    if (!round.in_play())
        round.m_bMyTurn = false;

    if (!round.in_play() && !round.choosing)
        stop_timers();
    settle_bones(hand_at(0).bones != mine.bones || hand_at(0).face_up != mine.face_up);
    show_hands();
    show_hearts();
    dice().settle();
    m_sprWaitImage.set_active(round.bMiddleJoin);
}

void GameMain_07::take_hands(const List<st07_STATE_PLAYER> &entries) {
    std::map<int, DominoRound::Hand> before = std::exchange(round.hands, {});
    for (const st07_STATE_PLAYER &entry : entries) {
        const int serial = entry.stUSER.nSERIAL;
        if (!player(serial))
            continue;
        seating.deal_in_late(entry.stUSER);
        if (Chair *chair = seating.payee(serial))
            chair->leaves = entry.nEXITBOOKING == 1;
        player(serial)->show_marks();
        DominoRound::Hand &hand = round.hands[serial] = before[serial];
        hand.multiplier = std::max<int>(entry.nMISSION_MULTI, 1);
        hand.hearts = hand.multiplier - 1;
        if (!hand.bones.empty() && round.gStep >= IS_GAMEEND)
            continue; // it is played, and stays as it lies, face down or open
        hand.opened = false;
        if (const auto told = DominoRound::bones_of(entry.lBONES); !std::ranges::is_permutation(told, hand.bones))
            hand.bones = told;
        hand.face_up = seating.IsMySerial(serial);
    }
}
