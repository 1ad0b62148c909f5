#include "games/tienlencommon/tienlen_main.hpp"
#include "engine/motion/still.hpp"
#include "engine/scene/real_time.hpp"
#include "engine/scene/stage.hpp"
#include "games/tienlencommon/cards/choice_sun.hpp"
#include "games/tienlencommon/cards/hand_touch.hpp"
#include "games/tienlencommon/shows/card_win_eff.hpp"
#include "games/tienlencommon/shows/mission.hpp"
#include "games/tienlencommon/shows/penalty.hpp"
#include "games/tienlencommon/shows/sp_jokbo.hpp"
#include "games/tienlencommon/tienlen_buttons.hpp"

using namespace tienlen_sounds;
using enum GAME_STEP;

namespace {
constexpr size_t DRAW_CARDS = 5;
constexpr CardManager::DealTimes QUICK_DEAL{.move = .5, .delay = .01, .collect = .3};
constexpr double BLINK = .5; // of the ring of whoever has won the draw
constexpr int BLINKS = 4;
} // namespace

TienLenMain::TienLenMain(const TableKind &kind, const CHECK_TIENLEN &rules) : GameMain(kind), round(rules) {}

TableKind TienLenMain::kind_of(int family, int chairs, int (*place)(int, int, int), MoneyText profile_money) {
    return {.family = family,
            .place = place,
            .chairs = {.count = chairs, .by_serials = true, .marks = ChairMarks::leaving},
            .buttons = {.heeded = {{0, "menu/toggle"},
                                   {1, "menu/toggle"},
                                   {2, "menu/sound"},
                                   {3, "menu/sound"},
                                   {6, "chat"},
                                   {6, "face"},
                                   {7, "auto"}},
                        .ignored_under_auto = true},
            .coins = {.scatter = {50, 50}},
            .profile_money = profile_money,
            .takes_new_password = false,
            .social = {.lock = EmoticonLock::from_tap,
                       .first_profile_button = 13,
                       .watchers_act = true,
                       .clearing_tick_closes = false}};
}

void TienLenMain::entered() {
    on(this, &TienLenMain::_rec_GameStep);
    on(this, &TienLenMain::_rec_CurrentSun);
    on(this, &TienLenMain::_rec_ChoiceSun);
    on(this, &TienLenMain::_rec_ChoiceCard);
    on(this, &TienLenMain::_rec_ChoiceError);
    on(this, &TienLenMain::_rec_DivideCard);
    on(this, &TienLenMain::_rec_gameData);
    on(this, &TienLenMain::_rec_SystemJackpot);
    listen_to_plays();
    settle();
    sound().welcome();
    send(Any<S_GAMESYNC>{});
}

// ---- the pieces

TienLenButtons &TienLenMain::buttons() const { return static_cast<TienLenButtons &>(ui()); }
HandTouch &TienLenMain::touch() const { return *cards().object()->get<HandTouch>(); }
ChoiceSun &TienLenMain::m_choice_sun() const { return *choice->get<ChoiceSun>(); }
PENALTY &TienLenMain::_check_Penaly() const { return *chop->get<PENALTY>(); }
Mission &TienLenMain::mission() const { return *hearts->get<Mission>(); }
CardWinEff &TienLenMain::win_effects() const { return *effects->get<CardWinEff>(); }
SPJokbo &TienLenMain::banner(size_t i) const { return *spJokbo[i]->get<SPJokbo>(); }

TienLenPlayer *TienLenMain::player(int serial) const { return static_cast<TienLenPlayer *>(at(serial)); }

const Hand &TienLenMain::hand_at(int place) const { return round.hand(players[place]->serial()); }

const Hand &TienLenMain::my_hand() const { return round.hand(seating.played_by_me()); }

void TienLenMain::settle() {
    still(*shows.object());
    still(*above.object());
    settle_seats();
    for (Player *seat : players)
        static_cast<TienLenPlayer *>(seat)->end_shows();
    show_seats();
    show_timers();
    cards().settle(shows_summary());
    win_effects().Clear();
    m_choice_sun().show(round.draw);
    _check_Penaly().show(round.chop);
    mission().show(round.mission);
    for (size_t i = 0; i < spJokbo.size(); i++) {
        banner(i).Clear();
        if (round.specials.size() > 1 && i < round.specials.size())
            banner(i).show_at(round.specials[i].play.nPattern, place_of(round.specials[i].serial));
    }
    buttons().CheckBtn();
}

void TienLenMain::show_seats() {
    for (Player *seat : players)
        static_cast<TienLenPlayer *>(seat)->show_round();
}

void TienLenMain::chairs_changed() {
    show_seats();
    show_timers();
    buttons().CheckBtn();
}

void TienLenMain::booked(Player &, bool on) { EffPlay(on ? GS_EXIT_BOOKING : GS_EXIT_BOOKING_CANCLE); }

// ---- what I do

bool TienLenMain::may_touch() const {
    const Hand &hand = my_hand();
    return !hand.lHand.empty() && !hand.locked && !bAuto && !cards().dealing();
}

bool TienLenMain::may_answer() const { return seating.IsMySerial(round.turn) && !my_move.waits() && !bAuto; }

bool TienLenMain::may_play() const { return round.rules.is_Regist(round.rules.lSelect); }

void TienLenMain::hand_changed() {
    touch().drag_clear();
    if (!hand_at(0).open)
        cards().MoveSort();
    buttons().CheckBtn();
}

void TienLenMain::Sort() {
    round.SortHand(seating.nMySerial, Card::golden_ace_count());
    EffPlay(GS_CARDSORT);
    hand_changed();
}

void TienLenMain::HandCardReturn() {
    if (!round.rules.lSelect.empty())
        EffPlay(GS_CARDMOVE);
    round.rules.lSelect.clear();
    hand_changed();
}

void TienLenMain::OnRegCard() {
    if (!may_play())
        return;
    Any<S_CARDREG> request;
    request.stREG.stUSER.szID = seating.my_id;
    std::vector<int> play = round.rules.lSelect;
    order_play(play);
    for (int card : play)
        request.stREG.lCARDS.push_back(st_CARD::of(card));
    send_move(request);
}

void TienLenMain::OnPASS() { send_move(Any<S_GAMEPASS>{}); }

void TienLenMain::pick_card(int place_in_row) {
    if (round.draw.may_pick && among(round.draw.choosing, seating.nMySerial))
        send_move(Any<S_CHOICE_CARD>{.nCHOICE = place_in_row});
}

// ---- steps

void TienLenMain::_rec_GameStep(const Any<R_GAMESTEP> &message) {
    StepProcess(GAME_STEP(int(message.nSTEP)), in_seconds(message.nSTEPTIME));
    buttons().CheckBtn();
}

void TienLenMain::StepProcess(GAME_STEP newStep, double steptime) {
    round.gStep = newStep;
    switch (newStep) {
    case IS_STOP:
        stop_clock();
        seating.end_playing();
        _game_clear();
        return settle();
    case IS_READY: waits_for_deal = true; return stop_clock();
    case IS_CHOICE_CARD:
        stop_clock();
        for (const Chair &chair : seating.chairs())
            if (chair.taken() && shows_draw_timers() && !round.draw.has_picked(chair.serial))
                round.draw.choosing.push_back(chair.serial);
        m_choice_sun().show(round.draw);
        return start_clock(steptime);
    case IS_CHOICE_CARD_WAIT:
        clear_draw();
        round.draw.picks.resize(DRAW_CARDS);
        return m_choice_sun().show(round.draw);
    case IS_DIVIDE:
    case IS_DIVIDE_WAIT: return clear_draw();
    case IS_PATTERN_CLEAR: return clear_trick();
    case IS_GAMEEND: return end_game();
    case IS_OPEN_WAIT:
    case IS_STOP_WAIT: return stop_clock();
    default: return;
    }
}

// A server may have the table deal what the hands hold already.
void TienLenMain::take_local_step(int nSTEP) {
    if (GSTEP(nSTEP) != GSTEP::IS_DIVIDE || !seating.sits() || !waits_for_deal)
        return;
    waits_for_deal = false;
    std::array<std::vector<int>, PLACES> hands;
    for (int place = 0; place < PLACES; place++)
        hands[place] = hand_at(place).lHand;
    cards().DivideStart(hands, first_dealt(), QUICK_DEAL);
}

void TienLenMain::_game_clear() {
    clear_draw();
    round.clear();
    cleared();
}

// The hands go, and the mission. The middle of the table stays: the opening and the result may be still to come.
void TienLenMain::end_game() {
    stop_clock();
    seating.only_sit();
    for (const Chair &chair : seating.chairs())
        if (TienLenPlayer *seat = player(chair.serial))
            take_hand_away(*seat);
    round.mission.over = true;
    mission().show(round.mission);
    show_seats();
}

void TienLenMain::take_hand_away(TienLenPlayer &seat) {
    cards().finish_deal();
    hand_of(seat) = {};
    if (seat.mine())
        round.rules.lSelect.clear();
    cards().show_hand(seat.place());
    seat.end_shows();
    seat.roll_money(LABEL_ROLL);
    hand_gone(seat);
}

void TienLenMain::clear_trick() {
    clear_chop();
    round.clear_trick();
    cards().ClearStack();
    show_seats();
}

void TienLenMain::start_clock(double seconds) {
    round.turn_seconds = seconds;
    round.turn_ends = real_time() + seconds;
    show_timers();
}

void TienLenMain::stop_clock() {
    round.turn = round.blinking = NOBODY;
    round.draw.choosing.clear();
    my_move.open();
    show_timers();
}

void TienLenMain::show_timers() {
    const double blink_left = round.blink_ends - stage().now;
    for (Player *seat : players) {
        const bool turn = seat->serial() == round.turn;
        if (seat->taken() && (turn || among(round.draw.choosing, seat->serial())))
            seat->start_timer(round.turn_seconds, std::max(0., round.turn_ends - real_time()), turn);
        else if (seat->taken() && seat->serial() == round.blinking && blink_left > 0)
            seat->blink_timer(blink_left, std::max(1, int(std::round(blink_left / BLINK))));
        else
            seat->stop_timer();
    }
}

// ---- the draw and the deal

void TienLenMain::clear_draw() {
    if (const int leader = round.draw.leader(); leader >= 0) {
        round.blinking = round.draw.picks[leader].serial;
        round.blink_ends = stage().now + BLINK * BLINKS;
        show_timers();
    }
    round.draw = {.choosing = round.draw.choosing};
    m_choice_sun().show(round.draw);
}

void TienLenMain::_rec_CurrentSun(const Any<R_CURRENTSUN> &message) {
    if (seat(message.stUSER.nSERIAL))
        currentSun = message.stUSER.nSERIAL;
}

void TienLenMain::_rec_ChoiceSun(const Any<R_CHOICE_SUN> &message) {
    const std::vector<double> times = times_of(message.lANITIME, 2);
    const size_t cards = std::min(message.lCARDS.size(), FULL_HAND);
    if (!round.draw.may_pick || round.draw.picks.size() != cards) { // else it is said again
        clear_draw();
        round.draw.picks.resize(cards);
        round.draw.may_pick = true;
        m_choice_sun().show(round.draw);
        m_choice_sun().choice_Start(times[0], times[1]);
    }
    take_local_step(message.nSTEP);
}

void TienLenMain::_rec_ChoiceCard(const Any<R_CHOICE_CARD> &message) {
    Player *picker = player(message.stUSER.nSERIAL);
    if (!picker)
        return;
    if (Chair *chair = seating.chair(picker->serial()))
        chair->state = USERSTATE::US_PLAY;
    std::erase(round.draw.choosing, picker->serial());
    const Draw::Pick pick{picker->serial(), card_from(message.stCARD)};
    if (size_t(message.nCHOICE) < round.draw.picks.size() &&
        std::exchange(round.draw.picks[message.nCHOICE], pick) != pick)
        EffPlay(GS_CARDMOVE);
    if (picker->mine())
        my_move.open();
    picker->stop_timer();
    m_choice_sun().show(round.draw);
    show_seats();
}

void TienLenMain::_rec_ChoiceError(const Any<R_CHOICE_ERROR> &message) {
    if (seating.is_my_chair(message.stUSER.nSERIAL))
        my_move.open();
}

void TienLenMain::_rec_DivideCard(const Any<R_DIVIDE> &message) {
    _game_clear();
    round.gStep = GAME_STEP(int(message.nSTEP));
    std::array<std::vector<int>, PLACES> hands;
    for (const st_DIVIDEDATA &entry : message.lUSERS)
        if (const Player *holder = player(entry.stUSER.nSERIAL)) {
            seating.deal_in(holder->serial());
            hands[holder->place()] = hand_of(*holder).lHand = cards_from(entry.lCARDS);
            std::ranges::sort(hand_of(*holder).lHand, {}, tienlen_order);
        }
    settle();
    if (message.lUSERS.empty())
        return;
    const st_DIVIDEDATA &first = message.lUSERS[0];
    cards().DivideStart(hands, first_dealt(),
                        {in_seconds(first.nMOVE_TIME), in_seconds(first.nDELAY_TIME), in_seconds(first.nCOLLECTTIME)});
    buttons().CheckBtn();
}

void TienLenMain::DivideEnd() {
    ui().LogoStart();
    hand_changed();
}
