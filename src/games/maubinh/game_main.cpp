#include "games/maubinh/game_main.hpp"
#include "core/global_infos.hpp"
#include "core/text_tables.hpp"
#include "engine/motion/still.hpp"
#include "games/common/social/panel_chat.hpp"
#include "games/maubinh/death_match.hpp"

COMPONENT(GameMain_05);

using enum GAME_STEP_05;

static const TableKind maubinh{
    .family = 5,
    .chairs = {.may_count_from_1 = true, .ignores_drops = true, .marks = ChairMarks::list_adds},
    .buttons = {.heeded = {{int(BTN_IDX_05::_BTN_AUTO_SET), "auto"}},
                .guide = int(BTN_IDX_05::_BTN_HELP),
                .hides = false},
    .gain = plus_gain_money,
    .profile_money = MoneyTostrComma,
    .jackpot = {.mark = JackpotMark::follows_it,
                .times = JackpotTimes::by_index,
                .money = JackpotMoney::later,
                .index = {.preview = int(EM_TIME_05::PREVIEW_TIME),
                          .opening = int(EM_TIME_05::JACKPOTOPEN_TIME),
                          .hand_over = int(EM_TIME_05::JACKPOTMOVE_TIME),
                          .payout = int(EM_TIME_05::JACKPOT_ANI),
                          .flight = int(EM_TIME_05::MONEY_MOVE),
                          .roll = int(EM_TIME_05::JACKPOT_ROLLTIME)}},
    .death_match = &DeathMatch_05};

GameMain_05::GameMain_05() : GameMain(maubinh) {}

void GameMain_05::entered() {
    on(this, &GameMain_05::_rec_GameStep);
    on(this, &GameMain_05::_rec_CurrentSun);
    on(this, &GameMain_05::_rec_DivideCard);
    on(this, &GameMain_05::_rec_ModStart);
    on(this, &GameMain_05::_rec_AutoJokbo);
    on(this, &GameMain_05::_rec_SetJockbo);
    on(this, &GameMain_05::_rec_CardInfo);
    on(this, &GameMain_05::_rec_GameStat);
    on(this, &GameMain_05::_rec_ResultPart);
    on(this, &GameMain_05::_rec_ResultAllkill);
    on(this, &GameMain_05::_rec_Result);
    on(this, &GameMain_05::_rec_ResultJackpot);
    timer().time_is_up = {this, &GameMain_05::time_is_up};

    if (const auto &room = cGlobalInfos::_g_pacIntoRoomOK<5>) {
        ui().set_room(LTEXTUI::get(LTEXTUIIDX::T_BIXA), GetRoomAnti(room->stANTE.value()));
        send(S_05_REQ_AUTOSET{});
        sounds_05().speak("WLECOME", Sound::my_sex());
    }
    if (moved_in)
        sound().EffPlay("SceneAniSound");
    send(S_05_GAMESYNC{});
}

// ---- who is in the game

Holding_05 *GameMain_05::my_holding() { return round.held_by(seating.played_by_me()); }

GameMain_05::Party GameMain_05::party(const st05_USER_BASE &user) {
    auto *player = static_cast<Player_05 *>(at(user.nSERIAL));
    if (!player || player->serial() != user.nSERIAL)
        return {};
    const auto [entry, unseen] = round.hands.try_emplace(user.nSERIAL);
    entry->second.on_table &= !unseen;
    return {player, &entry->second};
}

void GameMain_05::Party::take_money(const st05_USERMONEY &money, double seconds, double delay) const {
    table()->seating.set_money(seat->serial(), money);
    seat->roll_money(seconds, delay);
}

bool GameMain_05::is_me(const st05_USER_BASE &user) { return seating.IsMySerial(user.nSERIAL) && party(user); }

void GameMain_05::chairs_changed() {
    set_dealer(seating.chair(nSunPlayer) || round.held_by(nSunPlayer) ? nSunPlayer : -1);
    hud_05().show_seated(seating.sits());
    arranger().follow_round();
}

void GameMain_05::set_dealer(int serial) {
    nSunPlayer = serial;
    for (Player *player : players)
        static_cast<Player_05 *>(player)->show_dealer(player == at(serial));
}

// ---- from the state to the widgets

void GameMain_05::settle() {
    round.dealing = false;
    cancel_calls();
    sound().cancel_calls();
    still(*middle.object());
    settle_seats();
    for (Player *player : players)
        static_cast<Player_05 *>(player)->show_round(round.held_by(player->serial()));
    set_dealer(nSunPlayer);
    m_sprRoundImg.set_active(false);
    m_sprWaitImage.set_active(round.bMiddleJoin);
    arranger().follow_round(false);
    show_shuffling();
}

void GameMain_05::show_shuffling() {
    for (const auto &[serial, held] : round.hands) {
        const auto &player = static_cast<Player_05 &>(*at(serial));
        player.hand().shuffle(round.arranging() && !held.submitted && &held != my_holding());
    }
}

void GameMain_05::GameAllReset() {
    round = {};
    timer().stop();
    seating.end_playing();
}

// A drag may lose its end while another window is in front.
void GameMain_05::focused(bool on) {
    if (on || !round.arranging())
        return;
    arranger().CardReset();
    arranger().follow_round();
}

// ---- steps

void GameMain_05::_rec_GameStep(const R_05_GAMESTEP &message) {
    round.gStep = GAME_STEP_05(int(message.nSTEP));
    if (round.gStep == IS_STOP) {
        GameAllReset();
        return settle();
    }
    if (round.gStep >= IS_MAKE)
        end_deal();
    if (round.gStep == IS_MAKE) {
        my_move.open();
        start_arranging(in_seconds(message.nSTEPTIME));
    }
    if (const Holding_05 *mine = my_holding(); round.gStep == IS_CARDINFO && mine && mine->known())
        send(S_05_CARDINFO{.nSTEP = int(IS_CARDINFO), .lCARD = to_wire(mine->cards)});
    arranger().follow_round();
    show_shuffling();
}

void GameMain_05::_rec_CurrentSun(const R_05_CURRENTSUN &message) {
    if (at(message.stUSER.nSERIAL))
        set_dealer(message.stUSER.nSERIAL);
}

// ---- the deal

void GameMain_05::_rec_DivideCard(const R_05_DIVIDE &message) {
    if (!round.hands.empty() || round.comparing) { // the game before it was never cleared
        GameAllReset();
        settle();
    }
    round.bMiddleJoin = false;
    round.rebuilt = false;
    m_sprWaitImage.set_active(false);
    round.gStep = GAME_STEP_05(int(message.nSTEP));
    round.dealing = true;
    for (const st05_DIVIDEDATA &user : message.lUSERS) {
        const int serial = user.stUSER.nSERIAL;
        if (!at(serial))
            continue;
        seating.deal_in(serial);
        if (Holding_05 &held = round.hands[serial]; &held == my_holding())
            held.take(user.lCARDS);
    }
    if (!message.lUSERS.empty())
        deal_times.take(message.lUSERS.front().lANITIME);

    ui().LogoStart();
    Panel_Chat::Instance->Show(false);
    CardDivide();
}

// A card to each place in turn, thirteen times round.
void GameMain_05::CardDivide() {
    constexpr double time_to_look = 1.6;
    const double flight = deal_times[EM_TIME_05::CARD_MOVE], pause = deal_times[EM_TIME_05::CARD_MOVE_DELAY];
    std::vector<Party> dealt;
    for (Player *player : players)
        if (const Party one{static_cast<Player_05 *>(player), round.held_by(player->serial())}) {
            one.seat->show_round(one.held);
            dealt.push_back(one);
        }
    int count = 0;
    for (int slot = 0; slot < slot_count; slot++)
        for (const Party &one : dealt) {
            const double delay = pause * count;
            one.seat->hand().CardSprinkle(slot, {}, delay, flight, one.held->cards[size_t(slot)]);
            if (count % 2 == 0)
                sounds_05().play_after(delay, "GS_E_CARD_LOW");
            count++;
        }
    after(this, pause * (count - std::ssize(dealt)) + flight + time_to_look, &GameMain_05::DelayScaleUp);
}

void GameMain_05::DelayScaleUp() {
    round.dealing = false;
    arranger().follow_round();
}

// What is still on its way lies at its place at once.
void GameMain_05::end_deal() {
    if (!round.dealing)
        return;
    round.dealing = false;
    cancel(this, &GameMain_05::DelayScaleUp);
    sound().cancel_calls();
    for (Player *player : players)
        static_cast<Player_05 *>(player)->hand().show(round.held_by(player->serial()));
}

// ---- arranging

void GameMain_05::start_arranging(double seconds) {
    round.arranging_begun = true;
    round.time_is_up = round.time_is_up && seconds <= 0;
    timer().GameTimer(seconds);
}

void GameMain_05::time_is_up() {
    round.time_is_up = true;
    arranger().follow_round();
}

// They come to me alone: whoever gets any plays, though no deal has named him.
void GameMain_05::take_my_cards(const List<st05_BCARD> &cards) {
    end_deal();
    const bool any = std::ranges::any_of(cards, [](auto &card) { return card_from(card) != hidden_card; });
    if (any && seating.sits() && !my_holding()) {
        seating.deal_in_late(seating.me());
        round.hands[seating.nMySerial] = {};
        round.bMiddleJoin = false;
        settle();
    }
    if (my_holding())
        lay_my_cards(cards, round.gStep >= IS_CARDINFO);
}

// Once I have exchanged any, they stay as they lie, however often they are told, until the server has the last word.
void GameMain_05::lay_my_cards(const List<st05_BCARD> &cards, bool final) {
    Holding_05 &mine = *my_holding();
    Holding_05 told = mine;
    told.take(cards);
    const bool keeps_order = round.arranged && !final && std::ranges::is_permutation(told.cards, mine.cards);
    if (keeps_order || told.cards == mine.cards)
        return;
    arranger().CardReset();
    mine.cards = told.cards;
    for (int slot = 0; slot < slot_count; slot++)
        seat_05(seating.nMySerial)->hand().card(slot).show(mine.cards[size_t(slot)]);
}

void GameMain_05::_rec_ModStart(const R_05_MODSTART &message) {
    round.gStep = GAME_STEP_05(int(message.nSTEP));
    my_move.open();
    take_my_cards(message.lCARDS);
    start_arranging(in_seconds(message.nTIME));
    arranger().follow_round();
    show_shuffling();
}

void GameMain_05::_rec_AutoJokbo(const R_05_AUTOJOKBO &message) {
    if (const Player *other = seat(message.stUSER.szID); other && !other->mine())
        return;
    round.AutoInfo.clear();
    for (const auto *line : {&message.lLINE1, &message.lLINE2, &message.lLINE3})
        for (const st05_BCARD &card : *line)
            if (round.AutoInfo.size() < slot_count)
                round.AutoInfo.push_back(card_from(card));
    arranger().follow_round();
}

void GameMain_05::_rec_SetJockbo(const R_05_SETJOKBO &message) {
    const Party one = party(message.stUSER);
    if (!one || round.comparing)
        return;
    one.held->submitted = true;
    if (one.seat->mine())
        my_move.open();
    sounds_05().play("GS_E_ENROLLMENT");
    one.seat->show_submitted(true);
    arranger().follow_round();
}

void GameMain_05::_rec_CardInfo(const R_05_CARDINFO &message) {
    round.gStep = IS_CARDINFO;
    take_my_cards(message.lCARD);
    arranger().follow_round();
    show_shuffling();
}

// ---- coming to a running game, or back to it

// It adds to what has come before it, such as my cards or the suggestion, unless that was of another game.
void GameMain_05::_rec_GameStat(const R_05_GAMESTATE &message) {
    const auto step = GAME_STEP_05(int(message.nSTEP));
    if (round.comparing && step < IS_RESULT_WAIT) {
        GameAllReset();
        settle();
    }
    end_deal();
    const std::map<int, Holding_05> before = round.hands;
    take_snapshot(message);
    if (step >= IS_MAKE && step <= IS_CARDINFO)
        start_arranging(in_seconds(message.nTIME));
    round.bMiddleJoin = !my_holding() && std::ranges::none_of(message.lUSERSTATE, [this](const auto &user) {
        return seating.IsMySerial(user.stUSER.nSERIAL);
    });
    m_sprWaitImage.set_active(round.bMiddleJoin);
    const auto is_news = [&](int serial) {
        const auto known = before.find(serial);
        return known == before.end() || known->second != round.hands.at(serial);
    };
    for (const auto &[serial, held] : round.hands) {
        at(serial)->show_marks();
        if (is_news(serial)) // else its shows go on, and my finger keeps what it holds
            static_cast<Player_05 *>(at(serial))->show_hand(&held);
    }
    arranger().follow_round(!my_holding() || !is_news(seating.nMySerial));
    show_shuffling();
}

void GameMain_05::take_snapshot(const R_05_GAMESTATE &message) {
    const auto step = GAME_STEP_05(int(message.nSTEP));
    const int lines_before = step > IS_RESULT_3_WAIT ? line_count : line_of_step(step);
    round.gStep = step;
    round.rebuilt = true;
    round.comparing |= step >= IS_MAUBINH;
    round.m_nResultNum = std::max(round.m_nResultNum, lines_before);
    if (step < IS_DIVIDE)
        return;
    for (const st05_STATE_PLAYER &user : message.lUSERSTATE) {
        const int serial = user.stUSER.nSERIAL;
        if (!at(serial))
            continue;
        seating.deal_in_late(user.stUSER);
        Holding_05 &held = round.hands[serial];
        held.on_table = step < IS_STOP_WAIT;
        if (&held == my_holding())
            lay_my_cards(user.lCARDS, round.comparing);
        else
            held.take(user.lCARDS);
        held.submitted |= user.nSET == 1;
        if (user.nMAUBINH > 0 && round.comparing)
            held.instant_win = {user.nJOKBO, user.nMULTI};
        if (Chair *chair = seating.payee(serial))
            chair->leaves |= user.nEXITBOOKING == 1;
    }
}

// ---- offered, but nothing calls them

void GameMain_05::SitBtnOff() {
    for (size_t place = 0; place + 1 < players.size(); place++)
        static_cast<Player_05 *>(players[place])->hide_free_chair();
}
