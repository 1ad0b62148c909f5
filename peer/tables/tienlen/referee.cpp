/*
 * Runs a round of Tien Len as a chain of timed stages, in which one stage books the next with
 * table.after. begin() leads to the draw or straight to deal(), then come special hands or a
 * mission, then turns that go round through give_turn(), lay() or pass(), and next_turn(). The
 * derived game's hand_emptied() either keeps that circle going or ends it with open_hands(), after
 * which pay_out() settles the debts. A filled drawers means that the draw is on, and moves are
 * read as picks until deal() empties it. The winner kept in sun outlives clear() and begins the
 * next round.
 */
#include "peer/tables/tienlen/referee.hpp"
#include "peer/tables/tienlen/moves.hpp"
#include "peer/tables/welcome.hpp"
#include <algorithm>

namespace peer {
namespace {
using enum GAME_STEP;
constexpr int DRAW_CARDS = 5, DRAW_SECONDS = 8, TURN_SECONDS = 15;
constexpr size_t FEW_CARDS = 3;

// What being chopped costs, in antes.
int stake_of(Cards play) {
    // A bomb has a price of its own, whatever its cards; only other plays are priced by the twos
    // in them.
    if (const PATTERN pattern = CHECK_TIENLEN::check_pattern(play); is_bomb(pattern))
        return pattern == PT_DB_SERIES_3 ? 3 : 4;
    int stake = 0;
    // A two counts 2 when its suit number is above 2, otherwise 1: a pair of twos with suits 1 and
    // 3 costs 3 antes. A play without twos costs 0, which keeps it out of chop.plays.
    for (int card : play)
        if (tienlen_rank(card) == TWO)
            stake += card_suit(card) > 2 ? 2 : 1;
    return stake;
}

IMAGE_IDX effect_of(const stPATTERN &play) {
    if (is_bomb(play.nPattern))
        return REG_SP_STCARD_1;
    // lay() hands over sorted cards and twos rank highest, so a two in front means that all of the
    // play is twos. The effects lie three apart: one two gives REG_SP_1CARD_1, a pair the one 3
    // further on.
    const int twos = tienlen_rank(play.lCard[0]) == TWO ? int(play.lCard.size()) : 0;
    return twos ? IMAGE_IDX(REG_SP_1CARD_1 + 3 * (twos - 1)) : REG_ONECARD;
}

const TableOrder first("first", "SERIAL begins the next round of Tien Len, without a draw",
                       [](Table &table, Words &words) { referee_of<TienLenReferee>(table).sun = words.number(); });
// announce_mission() takes the value out as it uses it, so an order holds for one round.
const TableOrder mission_order("mission", "TYPE, for the next round of Tien Len", [](Table &table, Words &words) {
    referee_of<TienLenReferee>(table).next_mission = words.number();
});
} // namespace

TienLenReferee::TienLenReferee(Table &t) : Referee(t) {
    table.on(this, &TienLenReferee::picks);
    table.on(this, &TienLenReferee::plays);
    table.on(this, &TienLenReferee::passes);
    table.on(this, &TienLenReferee::shows);
}

// For steps that the table has to hear of. Where step is set directly, only state_for() and the
// message built from it see the change.
void TienLenReferee::go(GAME_STEP next, int ms) {
    step = next;
    table.step(int(next), ms);
}

// Entries are numbered from 0 in the order given, so {300, 100} becomes 0 with 300 and 1 with 100,
// both put through table.ms.
List<st_TIME> TienLenReferee::times(std::initializer_list<int> ms) const {
    List<st_TIME> list;
    for (int time : ms)
        list.push_back({int(list.size()), table.ms(time)});
    return list;
}

// ---- before the first play

void TienLenReferee::begin() {
    go(IS_READY);
    // This overwrites the last winner, so the check below finds a seat that is playing and the
    // draw is left out.
    if (table.extra<Welcome>().skips_the_draw())
        sun = table.playing().front()->serial;
    // The last winner may have left or may be sitting this round out; then nobody is entitled to
    // begin and the cards must decide. The answer is worked out now and carried into the callback
    // by value.
    const Seat *last_winner = table.at(sun);
    table.after(1, [this, known = last_winner && last_winner->playing] { known ? deal() : begin_draw(); });
}

R_CHOICE_SUN<1> TienLenReferee::draw_message() const {
    return {int(GSTEP::IS_CHOICE_CARD), 0, times({300, 100}), wire_cards(row, false)};
}

void TienLenReferee::begin_draw() {
    row.clear();
    // A card that is already in the row is rolled again, so the five are distinct.
    while (row.size() < DRAW_CARDS)
        if (const int card = table.chance.roll(1, 52); !std::ranges::count(row, card))
            row.push_back(card);
    // Has to be filled before anyone is asked, because act() and picks() index it by place.
    drawers.assign(DRAW_CARDS, NOBODY);
    table.tell(draw_message());
    go(IS_CHOICE_CARD, DRAW_SECONDS * 1000);
    for (Seat *seat : table.playing())
        table.ask(*seat, DRAW_SECONDS);
}

void TienLenReferee::picks(Seat &seat, const S_CHOICE_CARD<1> &request) {
    // The cast turns a negative choice into a huge number, so one comparison guards both ends.
    // Outside the draw drawers is empty, and the same comparison refuses every place.
    if (!seat.asked() || size_t(request.nCHOICE) >= drawers.size() || drawers[request.nCHOICE] != NOBODY)
        return table.tell(seat, R_CHOICE_ERROR<1>{seat.user(), "Lá này đã có người chọn."});
    pick(seat, request.nCHOICE);
}

// Reached from a request and from act() alike; the place must be free and within the row, which
// both callers see to first.
void TienLenReferee::pick(Seat &seat, int place) {
    table.answered(seat);
    drawers[place] = seat.serial;
    table.tell(R_CHOICE_CARD<1>{seat.user(), place, st_CARD::of(row[place])});
    // The seat has been marked as answered above, so the last one to pick falls through and closes
    // the draw.
    if (std::ranges::any_of(table.playing(), &Seat::asked))
        return;
    Draw draw;
    // Picks go in by place, cards that nobody took included, so the index from leader() fits
    // drawers as it is.
    for (size_t i = 0; i < row.size(); i++)
        draw.picks.push_back({drawers[i], row[i]});
    sun = drawers[draw.leader()];
    table.after(1.5, [this] { deal(); });
}

// Serves both the round with a draw and the one without; sun must be settled by now.
void TienLenReferee::deal() {
    drawers.clear();
    table.tell(R_CURRENTSUN<1>{user(sun)});
    for (Seat *seat : table.playing())
        hands[seat->serial] = table.deck.draw(seat->serial, FULL_HAND);
    step = IS_DIVIDE_WAIT;
    // Everyone gets a message of their own, in which only the receiver's hand is sent as known.
    table.tell_each([this](const Seat &to) {
        R_DIVIDE<1> message{int(step), 0, {}};
        for (const auto &[serial, hand] : hands)
            message.lUSERS.push_back(
                {user(serial), table.ms(300), table.ms(40), table.ms(300), wire_cards(hand, serial == to.serial)});
        return message;
    });
    // Sorted only after the message is built, so the clients see the cards in the order they were
    // dealt. From here on a hand is kept lowest card first.
    for (auto &[serial, hand] : hands)
        std::ranges::sort(hand, {}, tienlen_order);
    // Leaves time for the dealing to be seen: with four hands 1.4 + 4 * .48 = 3.32 seconds.
    table.after(1.4 + .48 * hands.size(), [this] {
        if (!show_special_hands())
            announce_mission();
    });
}

// Looks for hands that win at once. If there is one, the round jumps to open_hands() and no trick
// is played, which is why the caller announces a mission only on false.
bool TienLenReferee::show_special_hands() {
    R_SP_REG<1> message{.nSTEP = int(GSTEP::IS_SPECIAL_REG)};
    for (auto &[serial, hand] : hands)
        if (const stPATTERN special = special_hand(hand); special.nPattern) {
            // The winning cards leave the hand, so open_hands() and the score in pay_out() count
            // just what is left over.
            std::erase_if(hand, [&](int card) { return std::ranges::count(special.lCard, card); });
            message.lREGUSER.push_back({user(serial), wire_cards(special.lCard), special.nPattern, SPECIAL_REG_1});
            // One entry for each winner comes first, then the three common ones: two winners give
            // 3500, 3500, 250, 150, 60.
            message.lANITIME.push_back(times({3500})[0]);
            special_winners.insert(serial);
            // Several special hands share rank 1; open_hands() then puts everyone else last.
            ranks[serial] = 1;
        }
    if (special_winners.empty())
        return false;
    for (const st_TIME &time : times({250, 150, 60}))
        message.lANITIME.push_back(time);
    step = IS_SPECIAL_REG_WAIT;
    table.tell(message);
    table.after(5. * special_winners.size(), [this] { open_hands(); });
    return true;
}

void TienLenReferee::announce_mission() {
    // Half of the rounds have no mission; the others draw evenly between the two bounds. An
    // ordered mission replaces the draw, even when the order is for M_T_IDLE.
    const int drawn = table.chance.roll(0, 1) ? M_T_IDLE : table.chance.roll(M_T_MULTI2, M_T_STRAIGHT_6);
    mission = std::exchange(next_mission, {}).value_or(drawn);
    if (mission != M_T_IDLE)
        table.tell(R_SETMISSION<1>{int(GSTEP::IS_MISSION), times({1000}), mission});
    table.after(mission == M_T_IDLE ? 0 : 1.8, [this] {
        go(IS_FIRST_REG);
        give_turn(sun);
    });
}

// ---- tricks

void TienLenReferee::give_turn(int serial) {
    turn = serial;
    step = IS_REG_WAIT;
    table.tell(R_CURRENTTURN<1>{int(GSTEP::IS_REG_TURN), user(serial), TURN_SECONDS * 1000});
    table.ask(*table.at(serial), TURN_SECONDS, 1.2);
}

// Looks for the next seat that may still answer the trick. If there is none, the trick is over and
// its last player leads the next, or the seat after him if he has finished.
void TienLenReferee::next_turn() {
    auto following = [this](int serial, auto &&wanted) {
        // Goes once round the table and tries the starting seat last: with four seats, from 2 the
        // order is 3, 0, 1, 2. Empty chairs have no hand, and seats with a rank are out.
        for (int i = 1; i <= table.room.seats; i++)
            if (const int next = (serial + i) % table.room.seats; hands.contains(next) && is_in(next) && wanted(next))
                return next;
        return NOBODY;
    };
    // Whoever has just moved is either last_player or in passed, so the full circle can't hand the
    // turn straight back to him.
    const int next = following(turn, [this](int serial) { return serial != last_player && !passed.contains(serial); });
    if (next != NOBODY)
        return give_turn(next);
    const int leader = is_in(last_player) ? last_player : following(last_player, [](int) { return true; });
    table.after(.5, [this, leader] {
        // All of this must be gone before the leader is asked, since his move is judged against
        // trick. A chop left over would charge twos of the old trick to a bomb in the new one.
        trick.clear();
        passed.clear();
        chop = {};
        table.step(int(IS_PATTERN_CLEAR));
        give_turn(leader);
    });
}

// Moves for a seat by itself, with the same pick(), pass() and lay() that requests end in.
void TienLenReferee::act(Seat &seat) {
    if (!drawers.empty()) {
        // Starts at a random place and walks on to a free one, from the last place back to 0. The
        // walk ends only if a card is left, so no more seats may draw than there are cards.
        int place = table.chance.roll(0, DRAW_CARDS - 1);
        while (drawers[place] != NOBODY)
            place = (place + 1) % DRAW_CARDS;
        return pick(seat, place);
    }
    // Only seats without a player show their count unasked, about one time in five.
    if (!seat.player && hands[seat.serial].size() <= FEW_CARDS && table.chance.roll(0, 4) == 0)
        show_count(seat);
    const std::vector<int> cards = tienlen_move(hands[seat.serial], trick, table.chance);
    if (cards.empty())
        pass(seat);
    else
        lay(seat, cards);
}

bool TienLenReferee::obey(Seat &seat, Words &words) {
    std::vector<int> cards;
    while (!words.empty())
        if (const std::string word = words.word(); word == "show")
            show_count(seat);
        else if (word != "pass")
            cards.push_back(card_named(word));
    // No cards means a pass, which is allowed only when there is a play on the table to answer.
    if (!drawers.empty() || !(cards.empty() ? trick.GetPattern() : may_play(seat, cards)))
        return false;
    if (cards.empty())
        pass(seat);
    else
        lay(seat, cards);
    return true;
}

// The seat must have a hand, as at() throws otherwise. Naming a card twice fails, so one held card
// can't be passed off as a pair.
bool TienLenReferee::may_play(const Seat &seat, Cards cards) const {
    auto held_once = [&](int card) {
        return std::ranges::count(hands.at(seat.serial), card) && std::ranges::count(cards, card) == 1;
    };
    return std::ranges::all_of(cards, held_once) && trick.is_Regist(cards);
}

void TienLenReferee::plays(Seat &seat, const S_CARDREG<1> &request) {
    const std::vector<int> cards = cards_from(request.stREG.lCARDS);
    // A seat is also asked during the draw, but for a pick, so asked() alone isn't enough.
    const bool in_time = seat.asked() && drawers.empty(); // a play can cross the end of its turn
    // A late play is only refused, since it may be honest; one that breaks the rules is a
    // complaint. Nothing is changed until lay().
    if (!in_time)
        table.refuse(seat, R_CARDREGERROR<1>{});
    else if (!may_play(seat, cards))
        table.complain("a play that the rules forbid");
    else if (!table.refuses(seat, R_CARDREGERROR<1>{}))
        lay(seat, cards);
}

void TienLenReferee::passes(Seat &seat, const S_GAMEPASS<1> &) {
    if (!seat.asked())
        return;
    // A trick without a pattern has just been opened, and its leader has to play something.
    if (!trick.GetPattern())
        table.complain("a pass of the one who leads");
    else if (!table.refuses(seat, R_CARDREGERROR<1>{}))
        pass(seat);
}

// Allowed out of turn as well, so it checks for a hand and not for asked().
void TienLenReferee::shows(Seat &seat, const S_VIEW_CARDCNT<1> &) {
    if (hands.contains(seat.serial)) {
        if (hands[seat.serial].size() <= FEW_CARDS)
            show_count(seat);
        else
            table.complain("showing too many cards");
    }
}

void TienLenReferee::show_count(Seat &seat) {
    table.tell(R_VIEW_CARDCNT<1>{seat.user(), int(hands[seat.serial].size()), times({2000})});
}

void TienLenReferee::pass(Seat &seat) {
    table.answered(seat);
    // Stays until the trick is cleared: who has passed is not asked again in this trick.
    passed.insert(seat.serial);
    table.tell(R_GAMEPASS<1>{int(GSTEP::IS_PASS), seat.user(), times({300})});
    table.after(.4, [this] { next_turn(); });
}

// Takes a copy of the cards because it sorts them. The caller has already checked the play;
// nothing is verified here.
void TienLenReferee::lay(Seat &seat, std::vector<int> cards) {
    table.answered(seat);
    std::ranges::sort(cards, {}, tienlen_order);
    std::erase_if(hands[seat.serial], [&](int card) { return std::ranges::count(cards, card); });
    const stPATTERN play{cards, CHECK_TIENLEN::check_pattern(cards)};
    R_CARDREG<1> message{.nSTEP = int(GSTEP::IS_REG),
                         .lANITIME = times({250, 150, 60}),
                         .stREG = {seat.user(), wire_cards(cards), play.nPattern},
                         .nANI_IDX = effect_of(play)};
    // Must come before last_player changes, because until then it names the one whose play is
    // being beaten, who pays for the chop.
    note_chop(seat, play, message);
    trick.reg_Card(cards, play.nPattern);
    last_player = seat.serial;
    table.tell(message);
    move_heart(seat, play.nPattern);

    if (message.nISPENALTY)
        table.after(2, [this] { pay_chop(); });
    // After a chop the wait outlasts pay_chop(), which comes at 2 seconds and still reads chop.
    // Otherwise it grows with the play: three cards take .6 + .18 = .78 seconds.
    table.after(message.nISPENALTY ? 5.5 : .6 + .06 * cards.size(),
                [this, &seat] { hands[seat.serial].empty() ? hand_emptied(seat) : next_turn(); });
}

// chop.plays gathers the twos and bombs of the trick. A bomb on top of them is worth their whole
// sum, and the last one beaten pays it. If a two worth 2 is chopped by a PT_DB_SERIES_3, 2 antes
// are due; if another bomb beats that one, its owner owes 2 + 3 = 5.
void TienLenReferee::note_chop(Seat &seat, const stPATTERN &play, R_CARDREG<1> &message) {
    if (is_bomb(play.nPattern) && !chop.plays.empty()) {
        chop.nMulti = 0;
        for (const auto &beaten : chop.plays)
            chop.nMulti += stake_of(beaten);
        chop.get = seat.serial;
        chop.lost = last_player;
        message.nISPENALTY = 1;
        message.stGET = user(chop.get);
        message.stLOST = user(chop.lost);
        message.nMULT = chop.nMulti;
        // Grows with the number of plays beaten and stops at BOOM_3.
        message.nBOOM_ANI_IDX = std::min<int>(BOOM_1 + chop.plays.size() - 1, BOOM_3);
    }
    // Added after the sum, so a bomb doesn't count towards its own chop but does towards the next.
    if (stake_of(play.lCard))
        chop.plays.push_back(play.lCard);
}

void TienLenReferee::pay_chop() {
    const Money paid = Money::of(pay(chop.lost, chop.get, chop.nMulti));
    table.tell(R_PENALTY<1>{1, user(chop.get), user(chop.lost), paid, paid, gain_of(chop.get), gain_of(chop.lost),
                            unread(chop.nMulti), unread(int(BOOM_END_1)), times({2000})});
}

void TienLenReferee::move_heart(Seat &seat, PATTERN pattern) {
    // Missions from M_T_ONECARD on run parallel to the patterns from PT_SINGLE on, so one offset
    // translates between them. The heart moves only when another seat plays the wanted pattern.
    if (mission < M_T_ONECARD || pattern != mission - M_T_ONECARD + PT_SINGLE || heart == seat.serial)
        return;
    // Names the old holder before the new one, so it has to go out before heart is changed.
    table.tell(R_MISSIONSTATE<1>{int(GSTEP::IS_REG), mission, user(heart), seat.user(), times({800})});
    heart = seat.serial;
}

int TienLenReferee::heart_factor(int serial) const {
    // M_T_MULTI2 raises the factor for everybody, the other missions only for the holder of the
    // heart.
    return mission == M_T_MULTI2 || heart == serial ? mission_factor(mission) : 1;
}

// ---- the end

List<st_TIME> TienLenReferee::opening_times() const { return times({500, 120}); }

double TienLenReferee::opening_takes() const { return 2.4; }

void TienLenReferee::open_hands() {
    R_CARDOPEN<1> message{.nSTEP = int(IS_OPEN)};
    // emplace leaves ranks already won alone; with four hands the rest all get 4. This needs a
    // loop of its own, as penalties() and later debts() may look at everyone's rank.
    for (const auto &[serial, hand] : hands)
        ranks.emplace(serial, hands.size());
    for (const auto &[serial, hand] : hands)
        message.lUSER.push_back({user(serial), opening_times(), wire_cards(hand), penalties(serial)});
    step = IS_OPEN_WAIT;
    table.before_result();
    table.tell(message);
    table.after(opening_takes(), [this] { pay_out(); });
}

void TienLenReferee::pay_out() {
    std::map<int, int64_t> won;
    // The receiver bears the fee: of 100 paid with a fee of 5, the payer's result is -100 and the
    // receiver's +95.
    for (const Debt &debt : debts()) {
        const int64_t paid = pay(debt.from, debt.to, debt.antes);
        const int64_t fee = table.take_fee(table.at(debt.to)->money(), paid);
        table.at(debt.to)->gain -= fee;
        won[debt.from] -= paid;
        won[debt.to] += paid - fee;
    }
    R_RESULT<1> message{.nSTEP = int(IS_RESULT), .lANITIME = times({1000, 1600, 1200})};
    for (const auto &[serial, hand] : hands)
        message.lUSER.push_back(st_RESULT{.stUSER = user(serial),
                                          .nRANK = ranks[serial],
                                          .nSCORE = int(hand.size()),
                                          .stHAVEMONEY = money_of(serial),
                                          .stRESULTMONEY = Money::of(won[serial]),
                                          .lPENALTY = penalties(serial)});
    step = IS_RESULT_WAIT;
    table.tell(message);
    // With a shared best rank the lowest serial begins, because the map is ordered by serial and
    // min_element keeps the first.
    sun = std::ranges::min_element(ranks, {}, [](const auto &rank) { return rank.second; })->first;
    table.after(5.5, [this] { table.won(sun, [this] { table.round_over(); }); });
}

// Leaves sun and next_mission alone, as both are meant for the round to come.
void TienLenReferee::clear() {
    for (GAME_STEP next : {IS_STOP_WAIT, IS_GAMEEND, IS_STOP})
        go(next);
    hands.clear();
    ranks.clear();
    special_winners.clear();
    trick.clear();
    passed.clear();
    chop = {};
    mission = M_T_IDLE;
    turn = last_player = heart = NOBODY;
}

} // namespace peer
