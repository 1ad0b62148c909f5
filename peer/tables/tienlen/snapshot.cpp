/*
 * Rebuilds the state of a running round for a single seat, from what the referee holds and without
 * changing it. During the draw the seat gets the row and the picks so far; later it gets the full
 * state, who began, and the turn if someone is being asked.
 */
#include "peer/tables/tienlen/referee.hpp"

// The running round, for one who comes in the middle of it.

namespace peer {

void TienLenReferee::snapshot(Seat &to) {
    if (!drawers.empty())
        return show_draw(to);
    // Table manners decide whether the turn goes ahead of the state or after it; exactly one of
    // the two calls runs.
    if (table.manners.turn_first)
        show_turn(to);
    table.tell(to, state_for(to));
    table.tell(to, R_CURRENTSUN<1>{user(sun)});
    if (!table.manners.turn_first)
        show_turn(to);
}

void TienLenReferee::show_draw(const Seat &to) {
    table.tell(to, draw_message());
    // One who has already picked, or was never asked, gets no time left.
    table.tell(to, R_GAMESTEP<1>{int(GAME_STEP::IS_CHOICE_CARD), to.asked() ? table.ms_left(to) : 0});
    for (int place = 0; place < std::ssize(drawers); place++)
        if (drawers[place] != NOBODY)
            table.tell(to, R_CHOICE_CARD<1>{user(drawers[place]), place, st_CARD::of(row[place])});
}

void TienLenReferee::show_turn(const Seat &to) {
    // Between turns nobody is asked, and then nothing is sent.
    if (const Seat *asked = table.at(turn); asked && asked->asked())
        table.tell(to, R_CURRENTTURN<1>{int(GSTEP::IS_REG_TURN), asked->user(), table.ms_left(*asked)});
}

// Ranks read 0 while a seat is still in. Other people's cards stay hidden until the step reaches
// IS_OPEN, so this relies on the order of GAME_STEP.
R_GAMESTATE<1> TienLenReferee::state_for(const Seat &to) const {
    R_GAMESTATE<1> state{.nSTEP = int(step),
                         .stSUN = unread(user(sun)),
                         .nISPENALTY = chop.lost != NOBODY,
                         .stGET = user(chop.get),
                         .stLOST = user(chop.lost),
                         .nMULT = chop.nMulti,
                         .nMISSION_TYPE = mission,
                         .stMISSIONPOS = user(heart)};
    for (const auto &[serial, hand] : hands)
        state.lUSERSTATE.push_back(
            st_STATE_PLAYER{.stUSER = user(serial),
                            .nISPLAYER = int(USERSTATE::US_PLAY),
                            .nEXITBOOKING = table.at(serial)->leaving,
                            .nPASS = unread(passed.contains(serial)),
                            .nRANK = is_in(serial) ? 0 : ranks.at(serial),
                            .stHAVEMONEY = unread(Money::of(table.at(serial)->amount())),
                            .lCARDS = wire_cards(hand, serial == to.serial || step >= GAME_STEP::IS_OPEN)});
    for (const stPATTERN &play : trick._lPattern)
        state.lREG.push_back({play.nPattern, wire_cards(play.lCard)});
    // The chop keeps bare cards, so their pattern is worked out again.
    for (const auto &play : chop.plays)
        state.lPENALTYCARD.push_back({CHECK_TIENLEN::check_pattern(play), wire_cards(play)});
    return state;
}

} // namespace peer
