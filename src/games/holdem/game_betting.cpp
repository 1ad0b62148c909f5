#include "engine/scene/real_time.hpp"
#include "engine/scene/stage.hpp"
#include "games/common/show/times.hpp"
#include "games/holdem/bet_manager.hpp"
#include "games/holdem/game_main.hpp"
#include "games/holdem/sound.hpp"

// From the dealer's button to the last bet.

void GameMain_03::listen_to_betting() {
    on(this, &GameMain_03::_rec_SetPlayer);
    on(this, &GameMain_03::_rec_CurrentSun);
    on(this, &GameMain_03::_rec_BlindBet);
    on(this, &GameMain_03::_rec_DivideCard);
    on(this, &GameMain_03::_rec_CardAdd);
    on(this, &GameMain_03::_rec_CheckOK);
    on(this, &GameMain_03::_rec_CurrentTurn);
    on(this, &GameMain_03::_rec_Betting);
    on(this, &GameMain_03::_rec_GiveUp);
    on(this, &GameMain_03::_rec_BetBooking);
    on(this, &GameMain_03::_rec_BetBtn);
    on(this, &GameMain_03::_rec_ComCardOpen);
    on(this, &GameMain_03::_rec_JokboNotice);
}

void GameMain_03::_rec_SetPlayer(const R_03_STARTPLAYER &start) {
    for (const st03_USER_BASE &user : start.lUSER)
        seating.deal_in_late(user);
    show_places();
}

// Whoever has cards, a turn or a bet plays, though the list of players has not named him.
Player_03 *GameMain_03::takes_part(const st03_USER_BASE &user) {
    Player_03 *seat = player(user.nSERIAL);
    if (seat) {
        seating.deal_in_late(user);
        seat->show_chair();
    }
    return seat;
}

void GameMain_03::_rec_CurrentSun(const R_03_CURRENTSUN &sun) {
    if (!player(sun.stUSER.nSERIAL))
        return;
    round.nSunPlayer = sun.stUSER.nSERIAL;
    show_places();
}

void GameMain_03::_rec_BlindBet(const R_03_BLINDBET &blinds) {
    for (size_t i = 0; i < blinds.lBLINDBET.size(); i++) {
        const st03_BET_DATA &blind = blinds.lBLINDBET[i];
        Player_03 *seat = takes_part(blind.stUSER);
        if (!seat)
            continue;
        seating.set_money(seat->serial(), {blind.stMONEY, blind.stGAP_MONEY});
        if (Chair *chair = seating.payee(seat->serial()))
            chair->leaves = chair->stands_up = false;
        Hand_03 &hand = round.hands[seat->serial()];
        hand.l_frontMoney = sum_of(0, blind.stTOTALBETMONEY.value());
        hand.all_in = blind.stMONEY.value() == 0;
        seat->show_marks();
        seat->Betting(hand.l_frontMoney, show_time(blinds.nMOVETIME), i == 1 ? show_time(blinds.nBBDELAY) : 0);
    }
}

// ---- the hole cards

void GameMain_03::take_cards(const List<st03_DIVIDEDATA> &dealt) {
    for (const st03_DIVIDEDATA &one : dealt) {
        if (!takes_part(one.stUSER))
            continue;
        Hand_03 &hand = round.hands[one.stUSER.nSERIAL];
        hand.take(one.lCARDS);
        hand.third_card = one.lCARDS.size() > 2 ? card_from(one.lCARDS[2]) : 0;
        hand.nMyJokbo = one.nJOKBO1;
    }
}

// Cards that are on their way fly on, and a squeeze goes on with its new faces.
void GameMain_03::change_cards(const List<st03_DIVIDEDATA> &dealt) {
    take_cards(dealt);
    squeeze().show_faces();
    if (!cards->dealing())
        cards->lay_hands();
    begin_my_turn();
}

void GameMain_03::_rec_DivideCard(const R_03_DIVIDE &deal) {
    set_step(deal.nSTEP);
    if (deal.lUSERS.empty())
        return;
    if (round.dealt)
        return change_cards(deal.lUSERS);
    round.dealt = true;
    for (const Chair &chair : seating.chairs()) // the server need not name cards that I may not see
        if (chair.playing())
            round.hands[chair.serial].take({});
    take_cards(deal.lUSERS);
    for (int serial = 0; serial < std::ssize(round.hands); serial++)
        round.hands[serial].bCardShake = nRuleCardOption != 1 && !seating.IsMySerial(serial);
    round.mine.covered = my_hand() && !my_hand()->cards.empty();
    squeeze().GameEndInit();
    cards->CardShareStart(show_time(deal.lUSERS[0].nMOVE_TIME), show_time(deal.lUSERS[0].nDELAY_TIME));
    begin_my_turn();
}

void GameMain_03::_rec_CardAdd(const R_03_CARDADD &added) {
    set_step(added.nSTEP);
    change_cards(added.lUSER);
}

void GameMain_03::have_looked() {
    round.mine.covered = false;
    if (seating.sits())
        send(S_03_GAMESYNC{.nSTEP = int(GAME_STEP_03::IS_2CARD_CHECK_WAIT)});
}

void GameMain_03::_rec_CheckOK(const R_03_CHECKOK &looked) {
    Player_03 *seat = player(looked.stUSER.nSERIAL);
    if (!seat)
        return;
    put_cards_back(*seat);
    if (seat->mine()) // my turn has ended my squeeze, and this is the answer to that
        return;
    if (round.turn == seat->serial())
        round.turn_ends = 0;
    seat->stop_timer();
}

void GameMain_03::put_cards_back(Player_03 &seat) {
    Hand_03 *hand = round.hand(seat.serial());
    if (!hand || !hand->bCardShake)
        return;
    hand->bCardShake = false;
    seat.ReSetCard();
}

// The hand goes on, whoever has not finished with the cards yet. A deal that is under way goes on too.
void GameMain_03::end_looking() {
    squeeze().CheckGagePadOff();
    for (Player_03 *place : places)
        put_cards_back(*place);
}

// The cards are needed now. If my squeeze has not even begun, the server hears of its end all the same.
void GameMain_03::end_dealing() {
    cards->end_deal();
    end_looking();
    if (!round.mine.covered)
        return;
    have_looked();
    places[0]->lay_cards();
    places[0]->show_hand_name();
}

// ---- turns

void GameMain_03::end_turn() {
    round.turn = -1;
    my_turn_ahead.reset();
    for (Player_03 *place : places)
        place->stop_timer();
    bets().end_turn();
}

void GameMain_03::_rec_CurrentTurn(const R_03_CURRENTTURN &turn) {
    Player_03 *seat = takes_part(turn.stUSER);
    if (!seat)
        return;
    if (round.turn != seat->serial())
        end_turn();
    end_looking();
    places[0]->MyPosEffEnd();
    round.turn = seat->serial();
    round.turn_seconds = in_seconds(turn.nTIME);
    round.turn_ends = real_time() + round.turn_seconds;
    seat->start_timer(round.turn_seconds);
    if (!seating.IsMySerial(round.turn))
        return;
    my_turn_ahead = turn;
    if (my_hand()->cards.empty())
        bets().disable_all();
    begin_my_turn();
}

void GameMain_03::begin_my_turn() {
    if (!my_turn_ahead || !my_hand() || my_hand()->cards.empty())
        return;
    end_dealing();
    sound_03().play("GS_MYTURN");
    bets().begin_turn(*my_turn_ahead);
    my_turn_ahead.reset();
}

void GameMain_03::_rec_Betting(const R_03_BETTING &bet) {
    Player_03 *seat = takes_part(bet.stUSER);
    if (!seat)
        return;
    if (round.turn == seat->serial())
        end_turn();
    if (seat->mine())
        bets().my_bet_is_made();
    if (bet.nISDIE == 1) {
        sound_03().BetSound(BTN_IDX_03::BTN_FOLD, bet.stVOICETYPE.nSEX);
        return fold(*seat);
    }
    seating.set_money(seat->serial(), {bet.stMONEY, bet.stGAP_MONEY});
    const auto action = BTN_IDX_03(bet.nBTNIDX);
    Hand_03 &hand = round.hands[seat->serial()];
    hand.l_frontMoney = sum_of(0, bet.stTOTALBETMONEY.value());
    hand.bet = bet_kind(action, hand.l_frontMoney);
    hand.all_in = bet.stMONEY.value() == 0;
    sound_03().BetSound(hand.all_in ? BTN_IDX_03::BTN_RAISE_ALLIN : action, bet.stVOICETYPE.nSEX);
    seat->Betting(bet.stBETMONEY.value(), show_time(bet.nMOVETIME));
}

void GameMain_03::fold(Player_03 &seat) {
    Hand_03 &hand = round.hands[seat.serial()];
    const bool in_hand = seat.chair().playing() || !hand.cards.empty();
    if (!in_hand || hand.bFold)
        return;
    hand.bFold = true;
    put_cards_back(seat);
    if (seat.mine()) {
        round.drop_marks();
        round.mine.covered = false;
        bets().disable_all();
        squeeze().GameEndInit();
        seat.lay_cards();
        cards->shade_all(shading_seconds);
    }
    seat.FoldEff();
}

void GameMain_03::_rec_GiveUp(const R_03_GIVEUP &given_up) {
    Player_03 *seat = player(given_up.stUSER.nSERIAL);
    if (!seat)
        return;
    if (round.turn == seat->serial())
        end_turn();
    fold(*seat);
}

void GameMain_03::_rec_BetBooking(const R_03_BET_BOOKING &booking) {
    bets().set_booking(BTN_IDX_03(booking.nBTNIDX), booking.nISBOOKING != 0);
}

void GameMain_03::_rec_BetBtn(const R_03_BETBUTTON &buttons) {
    if (me() && !me()->chair().playing())
        return;
    bets().between_turns(buttons.lBTNS);
}

// ---- the community cards

void GameMain_03::_rec_ComCardOpen(const R_03_COMCARDOPEN &open) {
    set_step(open.nSTEP);
    const size_t known = round.board.size();
    const auto fresh = std::ranges::count_if(open.lCARDS, [](const st03_COMCARD &card) { return card.nISNEW == 1; });
    round.board.clear();
    for (size_t i = 0; i < std::min(open.lCARDS.size(), Round_03::board_cards); i++)
        round.board.push_back(card_from(open.lCARDS[i].stCARD));
    const bool completes_snapshot = known == 0 && stage().now < rebuilt_until;
    if (round.board.size() <= known || completes_snapshot)
        return cards->lay_board();

    end_dealing();
    for (Hand_03 &hand : round.hands)
        hand.named = false;
    for (Player_03 *place : places)
        place->show_hand_name();
    if (fresh == 0)
        cards->lay_board();
    else
        cards->CenterCardStart(known, show_time(open.nOPENTIME) / double(fresh) / 2);
}

void GameMain_03::_rec_JokboNotice(const R_03_JOKBONOTICE &notice) {
    Hand_03 *hand = my_hand();
    if (!hand || hand->bFold)
        return;
    hand->named = true;
    round.name_my_hand(notice);
    if (notice.nISHAND == 1)
        return me()->show_hand_name();
    hand->nMyJokbo = notice.nJOKBO;
    cards->shade_all(shading_seconds);
    me()->SetJokboLabel();
    if (!round.mine.covered && hand->nMyJokbo > round.mine.nBeforeMyJokbo) {
        round.mine.nBeforeMyJokbo = hand->nMyJokbo;
        me()->WinLabelEffShow();
    }
}
