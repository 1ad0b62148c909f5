/*
 * Runs the tournament at a table: it hears the room's, the rounds' and the re-buy messages and
 * turns them into plate, banner, music and marks at the seats. started must come first, since it
 * subscribes the handlers and takes over the flag that IsDeathMatch reads. Hand steps keep in_hand
 * and hand_has_ended, on which the round, ready and music handlers decide. Stored numbers change
 * as a message arrives, while the shown round and ante are brought up later by the banner's
 * coroutine and a tween.
 */
#include "games/common/deathmatch/death_match.hpp"
#include "core/global_infos.hpp"
#include "core/text_tables.hpp"
#include "engine/device/store.hpp"
#include "engine/motion/clip.hpp"
#include "engine/scene/layout.hpp"

COMPONENT(DeathMatch);

static constexpr double banner_time = 2, banner_lands = .3, ante_time = 1;
static constexpr int first_hand_step = 7, last_deal_step = 12; // in all games, a hand begins within these

std::string RoundSet(int round) {
    constexpr const char *texts[] = {"Vòng đầu tiên 1st", "Vòng tiếp theo 2nd", "Vòng tiếp theo 3rd",
                                     "Vòng tiếp theo 4th", "Vòng cuối cùng Last"};
    // Round 1 reads texts[0]; a number outside 1 to last_death_round gives an empty string. The
    // array has five entries, so last_death_round must not grow beyond 5 without more texts.
    return round >= 1 && round <= last_death_round ? texts[round - 1] : "";
}

void DeathMatch::started() {
    GameMain &game = *table();
    // Must stay ahead of any call to rule(), which dereferences this pointer.
    if (!game.kind.death_match)
        return;
    // Subscribed even where the rule is not shown, because DMRoomInfo sets the global flag before
    // it looks at the rule.
    game.on(this, &DeathMatch::DMRoomInfo);
    if (!rule().shown)
        return;
    game.on(this, &DeathMatch::DMReady);
    game.on(this, &DeathMatch::DMRound);
    game.on(this, &DeathMatch::DMDealerSelect);
    game.on(this, &DeathMatch::DMReBuyIn);
    game.on(this, &DeathMatch::DMReBuyInTurn);
    game.on(this, &DeathMatch::DMRebuyInCheck);
    game.on(this, &DeathMatch::DMReBuyInDone);
    game.on(this, &DeathMatch::DMGiveUp);
    game.on(this, &DeathMatch::DMResultInfo);
    game.on(this, &DeathMatch::DMWinner);
    game.on(this, &DeathMatch::_rec_GameStep);
    game.on(this, &DeathMatch::_rec_ChairMod);
    game.on(this, &DeathMatch::_rec_ChairState);
    // With the global flag already set, the table counts as a tournament before its own room
    // message arrives; DMRoomInfo then finds the flag known and skips the refresh of my seat.
    game.death_match_started = cGlobalInfos::_g_bDeathMatch;
    if (IsDeathMatch())
        game.sound().DMBGPlay();
    // Lets greet sound once more for my own seat.
    store().set("NoSound", 0);
}

DeathMatchSeat *DeathMatch::marks_of(int serial) {
    if (table()->place_of(serial) < 0)
        return nullptr;
    // Fills the list up to the serial, so that index and serial stay equal: with one entry
    // present, serial 3 makes 1, 2 and 3.
    while (std::ssize(seats) <= serial) {
        auto &made = seat_marks.clone<DeathMatchSeat>(*marks.object(), std::to_string(seats.size()));
        made.serial = int(seats.size());
        seats.emplace_back(made);
    }
    return seats[size_t(serial)].get();
}

// ---- music

void DeathMatch::update() {
    // Polled until the loop runs. play_music sets looping, which keeps the loop from being started
    // again.
    if (IsDeathMatch() && !hand_has_ended && !looping && !table()->sound().IsEffPlaying("DeathMatch_Start_Wait"))
        play_music();
}

void DeathMatch::play_music() {
    if (!looping)
        table()->sound().DMLoopBG();
    looping = true;
}

void DeathMatch::end_music() {
    // Set together with clearing looping; otherwise update would start the loop again.
    hand_has_ended = true;
    looping = false;
    table()->sound().EndDMLoopBG();
}

void DeathMatch::_rec_GameStep(const Any<R_GAMESTEP> &step) {
    if (step.nSTEP >= first_hand_step && step.nSTEP <= last_deal_step) {
        opening->DmStartSetting();
        in_hand = true;
    }
    // Tested after the range above, so a hand_ends step between 7 and 12 would still leave in_hand
    // false.
    if (step.nSTEP != rule().hand_ends)
        return;
    in_hand = false;
    if (IsDeathMatch())
        DeathMatchGameEnd();
}

void DeathMatch::DeathMatchGameEnd() {
    end_music();
    opening->show_title();
}

// ---- the room

void DeathMatch::DMRoomInfo(const Any<R_DMROOMINFO> &room) {
    cGlobalInfos::_g_bDeathMatch = true;
    if (!rule().shown)
        return;
    // exchange yields the old value, so my seat is refreshed only by the message that turns the
    // tournament on.
    const bool known = std::exchange(table()->death_match_started, true);
    if (Player *mine = table()->my_seat(); mine && !known)
        mine->refresh();
    round = room.nROUNDNUM;
    // Compared before roll_ante overwrites _nAntMoney. Under buy_in_with_ante the buy-in changes
    // only along with the ante, otherwise with every room message.
    const bool new_ante = room.stANTE.value() != _nAntMoney;
    if (new_ante || !rule().buy_in_with_ante)
        m_lBuyIn = room.stSTARTBUYIN.value();
    for (const Chair &chair : table()->seating.chairs())
        marks_of(chair.serial);
    // Without room_shows_round the plate keeps its number until StartRoundAni has finished, so it
    // doesn't run ahead of the banner.
    if (shown_round == 0 || rule().room_shows_round)
        shown_round = round;
    if (rule().hidden_are_mute && round == 1)
        table()->ui().ChatBtnOnOff(true);
    if (hand_has_ended && !rule().music_with_round)
        play_music();
    if (new_ante)
        roll_ante(room.stANTE.value());
    show_room();
}

void DeathMatch::show_room() {
    std::string title = LTEXTUI::get(LTEXTUIIDX::T_DEATHMATCH);
    if (shown_round > 0)
        title += fmt::format(" · {}/{}", shown_round, last_death_round);
    rule().show_room(title, shown_ante);
}

void DeathMatch::roll_ante(int64_t ante) {
    // _nAntMoney holds the new ante at once, while shown_ante starts from the old one, or from 0
    // under ante_from_zero. Going from 100 to 200, the plate first shows 100 or 0.
    const int64_t before = std::exchange(_nAntMoney, ante);
    shown_ante = rule().ante_from_zero ? 0 : before;
    // The start is captured by value, since each step overwrites shown_ante and would otherwise
    // shift its own starting point.
    const auto step = [this, from = shown_ante, ante](float share) {
        shown_ante = rolled(from, ante, share);
        show_room();
    };
    // An earlier roll ends first, as both would write shown_ante.
    ante_roll.stop();
    ante_roll = Tween(tweens().add(*this, {.seconds = ante_time, .ease = Ease::linear}, step));
    play_rolling_sound();
    // The plate is optional; without it the ante still rolls, only the particles are left out.
    if (!room_plate)
        return;
    m_particleAnti->set_canvas_position(room_plate->canvas_position());
    m_particleAnti.play();
    play_clip(*m_particleAnti.object(), "sweep");
}

// ---- start and rounds

void DeathMatch::DMReady(const Any<R_DMREADY> &ready) {
    if (in_hand) // nobody is waited for
        return;
    const std::string count = fmt::format("\n{} / {}", int(ready.nCURUSERCNT), int(ready.nSTARTUSERCNT));
    // A remaining time of zero means waiting with the server's words, whatever nISSHOW says.
    // Otherwise nISSHOW chooses between counting down and cancelling; 5000 is handed on as 5.
    if (ready.nREMAINSEC == 0)
        opening->wait(ready.szMSG + (rule().counts_players ? count : ""));
    else if (ready.nISSHOW)
        opening->count_down(ready.nREMAINSEC / 1000, ready.nSTARTDELAY / 1000, layout_words(rule().texts.start));
    else
        opening->cancel_countdown();
}

void DeathMatch::_rec_ChairMod(const Any<R_CHAIRMOD> &change) {
    if (rule().hidden_are_mute && change.stTO.nHIDDEN == 1 && table()->seat(change.stTO.stUSER.nSERIAL))
        table()->ui().ChatBtnOnOff(false);
    if (change.nNEXTSTATE <= int(USERSTATE::US_OBSERVER)) // stTO may be empty then
        return;
    const int serial = change.stTO.stUSER.nSERIAL;
    // Greets only when the serial differs from the one before the change, so a mere change of
    // state in the same chair stays silent.
    if (IsDeathMatch() && rule().greets && table()->seating.is_chair(serial) && serial != change.stFROM.stUSER.nSERIAL)
        greet(serial);
    seat_again(serial);
}

void DeathMatch::_rec_ChairState(const Any<R_CHAIRSTATE> &chairs) {
    for (const st_CHAIR &chair : chairs.lCHAIRS)
        seat_again(chair.stUSER.nSERIAL);
}

void DeathMatch::seat_again(int serial) {
    // Touches only marks that already exist; unlike marks_of, it makes none.
    if (serial >= 0 && serial < std::ssize(seats))
        seats[size_t(serial)]->sit_down();
}

// Me only once at a table.
void DeathMatch::greet(int serial) {
    if (serial == table()->seating.nMySerial) {
        if (store().get("NoSound", 0) == 1)
            return;
        store().set("NoSound", 1);
    }
    table()->sound().EffPlay("DeathMatch_Enter");
}

void DeathMatch::DMRound(const Any<R_DMROUND> &next) {
    rule().take_step(next.nSTEP);
    opening->DmStartSetting();
    opening->show_title();
    end_the_interval(next.nROUNDNUM);
    for (Player *player : table()->players) {
        player->SetDeathMatch(false);
        in_hand ? player->refresh() : player->settle(); // a turn that is told a round again goes on
        if (DeathMatchSeat *seat = marks_of(player->serial()))
            seat->WinUserEffect(false);
    }
    if (rule().hidden_are_mute)
        table()->ui().ChatBtnOnOff(true);
    if (IsDeathMatch() && hand_has_ended && rule().music_with_round)
        play_music();
    // A banner still running is stopped, or its later steps would hide the new one early and put
    // the old number on the plate.
    banner.stop();
    banner = start(StartRoundAni(next.nROUNDNUM));
}

// Nothing of the time between two rounds lies over the next one. An offer for a later round stays.
void DeathMatch::end_the_interval(int next_round) {
    m_sprNoneReBuyIn.set_active(false);
    // An offer for round 3 goes when round 3 begins, one for round 4 stays. DMWinner passes
    // last_death_round, which clears offers up to the last.
    if (re_buy->round() <= next_round)
        re_buy->withdraw();
    emptying.stop();
}

Routine DeathMatch::StartRoundAni(int number) {
    const bool last = number == last_death_round;
    table()->sound().EffPlay(last ? "DeathMatch_LastMove" : "DeathMatch_RoundMove");
    m_lbDMRound.set_text(rule().round_banner(number));
    silk.set_sprite(last ? "banner-plum" : "banner-night");
    m_objRoundAni.set_active(true);
    play_clip(*m_objRoundAni.object(), last ? "DMRound2" : "DMRound1");
    co_await seconds(banner_lands);
    if (last)
        table()->sound().EffPlay("DeathMatch_LastPang");
    // The remainder, 2 - 0.3 = 1.7 seconds, so that landing and standing together take
    // banner_time.
    co_await seconds(banner_time - banner_lands);
    m_objRoundAni.set_active(false);
    shown_round = number;
    if (IsDeathMatch())
        show_room();
}

void DeathMatch::DMDealerSelect(const Any<R_DMSUNSELECTION> &choice) {
    rule().take_step(choice.nSTEP);
    if (table()->seat(choice.stUSER.nSERIAL))
        rule().set_dealer(choice.stUSER.nSERIAL);
}

// ---- between rounds, and the end

void DeathMatch::DMReBuyIn(const Any<R_DMREBUYIN> &offer) {
    m_sprNoneReBuyIn.set_active(false);
    re_buy->SetInfo(offer);
}

void DeathMatch::DMReBuyInTurn(const Any<R_DMREBUYINTURN> &turn) {
    rule().take_step(turn.nSTEP);
    // Dividing by 1000. keeps fractions: 7500 gives 7.5 seconds.
    for (const st_USER_BASE &user : turn.lUSERS)
        if (Player *player = table()->seat(user.nSERIAL); player && rule().seat_timers)
            player->start_timer(turn.nTURNTIME / 1000.);
    m_lbNoneReBuyIn.set_text(layout_words(rule().texts.no_re_buy));
    // Depends on whether the offer's panel is open at this moment, so an offer has to be handled
    // before the turn for the notice to stay hidden.
    m_sprNoneReBuyIn.set_active(!re_buy->IsOpen());
}

void DeathMatch::DMRebuyInCheck(const R_DMREBUYINCNT<3> &counts) {
    for (const st_DM_REBUYINCNT &entry : counts.lUSERS)
        if (DeathMatchSeat *seat = marks_of(entry.stUSER.nSERIAL))
            seat->SetDeathMatchRebuyInCheck(entry.nCNT > 0);
}

void DeathMatch::DMWinner(const Any<R_DMWINNER> &result) {
    rule().take_step(result.nSTEP);
    end_the_interval(last_death_round);
    table()->sound().EffPlay("DeathMatch_Win");
    end_music();
    for (const st_DM_WINNER &one : result.lWINNERS)
        if (DeathMatchSeat *seat = marks_of(one.stUSER.nSERIAL))
            seat->WinUserEffect(false);
    // front() needs a filled list. Only the first winner is handed to the show, though the loop
    // above goes through them all.
    if (!result.lWINNERS.empty())
        winner->show(result.lWINNERS.front(), result.nDELAYTIME / 1000, result.nANITIME / 1000);
}
