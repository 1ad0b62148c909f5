#include "peer/tables/domino/referee.hpp"
#include "peer/tables/welcome.hpp"
#include <algorithm>

namespace peer {
namespace {
using enum GAME_STEP_07;
using enum EM_TIME_07;
constexpr int HAND = 7, ROW = 7, MOST_HEARTS = 3;
constexpr int DRAW_SECONDS = 8, TURN_SECONDS = 15;

// clang-format off
const std::map<EM_TIME_07, int> USUAL_MS{
    {CHOICE_SUN_SHOW_BONE_TIME, 400}, {CHOICE_SUN_BONE_MOVE, 500}, {CHOICE_SUN_OPEN_BONE, 300}, {CHOICE_SUN_SHOW_SUN, 1200},
    {SHOW_BONE_BOX, 400}, {BONE_BOX_OPEN_DELAY, 300}, {BONE_BOX_OPEN, 800}, {DIVIDE_BONE_MOVE, 250},
    {DIVIDE_BONE_MOVE_DELAY, 60}, {MISSION_SHOW_HEART, 200}, {MISSION_THROW_DICE, 800}, {MISSION_SHOW_DICE, 700},
    {MISSION_RETURN_DICE, 500}, {REG_BONE_RAISE_TIME, 250}, {REG_BONE_MOVE_TIME, 250}, {RECV_BONE_MOVE, 250},
    {RECV_BONE_MOVE_DELAY, 250}, {PASS_TIME, 700}, {PASS_DELAY, 200}, {MISSION_MOVE_HEART, 600}, {PANALTYFADETIME, 300},
    {PANALTYMOVETIME, 800}, {PANALTYSHOWTIME, 800}, {SHOW_WINNER, 1500}, {OPEN_BONE_TIME, 300},
    {RESULT_MISSION_ANITIME, 600}, {RESULT_MONEY_MOVE, 800}, {RESULT_MISSION_SHOWTIME, 1000}, {RESULT_MISSION_FADETIME, 300}};
// clang-format on

double usual(EM_TIME_07 phase) { return in_seconds(USUAL_MS.at(phase)); }

List<st07_BONE> on_wire(const std::vector<Bone> &bones) {
    List<st07_BONE> list;
    for (const Bone &bone : bones)
        list.push_back(bone.on_wire());
    return list;
}

const TableOrder begins("begins", "SERIAL begins the next round of Domino, without a draw",
                        [](Table &table, Words &words) { referee_of<DominoReferee>(table).sun = int(words.number()); });
const TableOrder die("die", "PIPS, the mission of the next round of Domino", [](Table &table, Words &words) {
    referee_of<DominoReferee>(table).next_mission = int(words.number());
});

const Referees<DominoReferee> domino({.family = 7,
                                      .buttons = {0, 1, 2, 6, 7},
                                      .first_profile_button = 10,
                                      .two_face_each_other = true,
                                      .pieces = BONECOUNT,
                                      .piece_named = bone_named});
} // namespace

DominoReferee::DominoReferee(Table &t) : Referee(t) {
    table.on(this, &DominoReferee::picks);
    table.on(this, &DominoReferee::plays);
}

void DominoReferee::go(GAME_STEP_07 next, int ms) {
    step = next;
    table.step(int(next), ms);
}

List<st_TIME> DominoReferee::times(std::initializer_list<EM_TIME_07> phases) const {
    List<st_TIME> list;
    for (EM_TIME_07 phase : phases)
        list.push_back({int(phase), table.ms(USUAL_MS.at(phase))});
    return list;
}

List<st07_BONE> DominoReferee::backs(size_t count) const { return List<st07_BONE>(count, unread(Bone{}.on_wire())); }

List<st07_BONE> DominoReferee::seen_by(const Seat &to, int holder, const std::vector<Bone> &bones) const {
    return to.serial == holder ? on_wire(bones) : backs(bones.size());
}

bool DominoReferee::can_play(int serial) const {
    return std::ranges::any_of(hands.at(serial), [this](Bone bone) { return !chain.places_for(bone).empty(); });
}

int DominoReferee::pips_of(int serial) const {
    int sum = 0;
    for (const Bone &bone : hands.at(serial))
        sum += bone.pips();
    return hands.at(serial).empty() ? 0 : std::max(sum, 1);
}

// ---- before the first play

void DominoReferee::begin() {
    for (Seat *seat : table.playing())
        hands[seat->serial] = {};
    chain.numbers_again = table.manners.places_again;
    if (table.extra<Welcome>().skips_the_draw())
        sun = hands.begin()->first;
    go(IS_START_WAIT, table.ms(1200));
    table.after(1.2, [this] { hands.contains(sun) ? deal() : begin_draw(); });
}

R_07_CHOICE_SUN DominoReferee::draw_message() const {
    return {int(IS_CHOICE_CARD_SEND), 0, times({CHOICE_SUN_SHOW_BONE_TIME}), backs(row.size())};
}

void DominoReferee::begin_draw() {
    row.clear();
    while (row.size() < ROW)
        if (const Bone bone = bone_numbered(table.chance.roll(1, BONECOUNT)); !std::ranges::count(row, bone))
            row.push_back(bone);
    pickers.assign(ROW, NOBODY);
    table.tell(draw_message());
    go(IS_CHOICE_CARD, DRAW_SECONDS * 1000);
    for (Seat *seat : table.playing())
        table.ask(*seat, DRAW_SECONDS);
}

void DominoReferee::picks(Seat &seat, const S_07_CHOICE_BONE &request) {
    if (!seat.asked() || size_t(request.nCHOICE) >= pickers.size() || pickers[request.nCHOICE] != NOBODY)
        return table.tell(seat, R_07_CHOICE_ERROR{seat.user(), "Quân này đã có người chọn."});
    pick(seat, request.nCHOICE);
}

void DominoReferee::pick(Seat &seat, int place) {
    table.answered(seat);
    pickers[place] = seat.serial;
    table.tell(R_07_CHOICE_BONE{seat.user(), place, row[place].on_wire()});
    if (std::ranges::any_of(table.playing(), &Seat::asked))
        return;
    for (int i = 0; i < ROW; i++)
        if (pickers[i] != NOBODY &&
            std::pair(row[i].pips(), row[i].down) > std::pair(row[place].pips(), row[place].down))
            place = i;
    sun = pickers[place];
    pickers.clear();
    step = IS_CHOICE_RESULT;
    table.after(.4, [this] {
        table.tell(R_07_CHOICERESULT{
            int(step), 0, times({CHOICE_SUN_BONE_MOVE, CHOICE_SUN_OPEN_BONE, CHOICE_SUN_SHOW_SUN}), user(sun)});
        table.after(1.9 + usual(CHOICE_SUN_OPEN_BONE) * hands.size(), [this] { deal(); });
    });
}

void DominoReferee::deal() {
    table.tell(R_07_CURRENTSUN{user(sun)});
    for (auto &[serial, hand] : hands)
        for (int index : table.deck.draw(serial, HAND))
            hand.push_back(bone_numbered(index));
    boneyard = int(BONECOUNT - HAND * hands.size());
    step = IS_DIVIDE;
    table.tell_each([this](const Seat &to) {
        R_07_DIVIDE message{.nSTEP = int(step),
                            .lANITIME = times({SHOW_BONE_BOX, BONE_BOX_OPEN_DELAY, BONE_BOX_OPEN, DIVIDE_BONE_MOVE,
                                               DIVIDE_BONE_MOVE_DELAY}),
                            .nDECKCOUNT = unread(boneyard)};
        for (const auto &[serial, hand] : hands)
            message.lUSERS.push_back({user(serial), seen_by(to, serial, hand)});
        return message;
    });
    table.after(boneyard ? 4.4 : 3.4, [this] { throw_die(); });
}

void DominoReferee::throw_die() {
    mission = std::exchange(next_mission, {}).value_or(table.chance.roll(0, MOST_PIPS));
    table.tell(R_07_SETMISSION{int(IS_MISSION_START), 0,
                               times({MISSION_SHOW_HEART, MISSION_THROW_DICE, MISSION_SHOW_DICE, MISSION_RETURN_DICE}),
                               mission});
    step = IS_MISSION_START_WAIT;
    table.after(2.7, [this] { give_turn(sun); });
}

// ---- turns

void DominoReferee::give_turn(int serial) {
    Seat &seat = *table.at(serial);
    turn = serial;
    step = IS_NEXT_WAIT;
    if (!can_play(serial))
        return draws() && boneyard ? draw(seat) : pass(seat);
    table.tell(R_07_CURRENTTURN{.nSTEP = unread(int(IS_NEXT)), .nTIME = TURN_SECONDS * 1000, .stUSER = seat.user()});
    table.ask(seat, TURN_SECONDS, 1.1);
}

void DominoReferee::next_turn() {
    const bool blocked = !(draws() && boneyard) &&
                         std::ranges::none_of(hands, [this](const auto &hand) { return can_play(hand.first); });
    if (blocked || hands[turn].empty())
        return end_play();
    const auto next = hands.upper_bound(turn);
    give_turn((next == hands.end() ? hands.begin() : next)->first);
}

void DominoReferee::draw(Seat &seat) {
    std::vector<Bone> drawn;
    for (; boneyard && !can_play(seat.serial); boneyard--) {
        drawn.push_back(bone_numbered(table.deck.draw("board")));
        hands[seat.serial].push_back(drawn.back());
    }
    table.tell_each([&](const Seat &to) {
        return R_07_GETBONEFROMDECK{unread(int(IS_GET_BONE)),
                                    0,
                                    times({RECV_BONE_MOVE, RECV_BONE_MOVE_DELAY}),
                                    seat.user(),
                                    seen_by(to, seat.serial, drawn),
                                    unread(boneyard)};
    });
    table.after(.4 + usual(RECV_BONE_MOVE_DELAY) * drawn.size(), [this] { give_turn(turn); });
}

// It costs as many antes as the newest end has pips, and one for a blank.
void DominoReferee::pass(Seat &seat) {
    table.tell(R_07_BONEPASS{int(IS_PASS_BONE), 0, times({PASS_DELAY, PASS_TIME}), seat.user()});
    if (last_player == seat.serial)
        return table.after(1.2, [this] { next_turn(); });
    const int antes = std::max(1, chain.value(chain.state.lREG_PLACE_INFOS.back()));
    const int64_t paid = pay(seat.serial, last_player, antes);
    table.tell(R_07_PASSPANALTY{user(last_player), seat.user(), Money::of(paid), Money::of(-paid), gain_of(last_player),
                                gain_of(seat.serial), antes, chain.state.lREG_BONES.back(),
                                times({PANALTYFADETIME, PANALTYMOVETIME, PANALTYSHOWTIME})});
    table.after(2.4, [this] { next_turn(); });
}

// Heavy bones and doubles go first, and a heart is worth having.
DominoReferee::Move DominoReferee::choice(int serial, Chance &chance) const {
    Move best{};
    int most = -1;
    for (const Bone &bone : hands.at(serial))
        for (int place : chain.places_for(bone))
            if (const int worth = bone.pips() + 4 * bone.is_double() + 4 * bone.has(mission) + chance.roll(0, 6);
                worth > most) {
                most = worth;
                best = {bone, place};
            }
    return best;
}

void DominoReferee::act(Seat &seat) {
    if (pickers.empty())
        return lay(seat, choice(seat.serial, table.chance));
    int place = table.chance.roll(0, ROW - 1);
    while (pickers[place] != NOBODY)
        place = (place + 1) % ROW;
    pick(seat, place);
}

bool DominoReferee::obey(Seat &seat, Words &words) {
    const Bone bone = bone_numbered(bone_named(words.word()));
    const std::vector<int> places = chain.places_for(bone);
    if (places.empty() || !may_lay(seat, {bone, places[0]}))
        return false;
    lay(seat, {bone, words.word() == "second" ? places.back() : places[0]});
    return true;
}

bool DominoReferee::may_lay(const Seat &seat, Move move) const {
    return std::ranges::count(hands.at(seat.serial), move.bone) &&
           std::ranges::count(chain.places_for(move.bone), move.place);
}

void DominoReferee::plays(Seat &seat, const S_07_BONEREG &request) {
    const Move move{Bone::of(request.stREG.stREG_BONE), request.nREPLACE_NO};
    const bool in_time = seat.asked() && pickers.empty(); // a play can cross the end of its turn
    if (!in_time)
        return table.tell(seat, R_07_BONEREGERROR{});
    if (!may_lay(seat, move)) {
        table.refuse(seat, R_07_BONEREGERROR{});
        if (!table.lenient)
            table.complain("a bone that does not fit");
        return;
    }
    if (request.stREG.stUSER.szID != seat.id() && !table.lenient)
        table.complain("a play in another name");
    if (!table.refuses(seat, R_07_BONEREGERROR{}))
        lay(seat, move);
}

void DominoReferee::lay(Seat &seat, Move move) {
    table.answered(seat);
    std::erase(hands[seat.serial], move.bone);
    last_player = seat.serial;
    const st07_UPDATE_BONECHAIN update = chain.lay(move.bone, move.place);
    table.tell(R_07_BONEREG{int(IS_REG_BONE),
                            {seat.user(), update.stREG_BONE},
                            0,
                            times({REG_BONE_RAISE_TIME, REG_BONE_MOVE_TIME}),
                            update});
    const bool wins_heart =
        move.place && chain.value(update.stTARGET_PLACE_INFO) == mission && hearts[seat.serial] < MOST_HEARTS;
    if (wins_heart)
        table.tell(R_07_MISSIONSTATE{int(IS_REG_BONE), mission, seat.user(), ++hearts[seat.serial] + 1,
                                     times({MISSION_MOVE_HEART})});
    table.after(wins_heart || hands[seat.serial].empty() ? 1.3 : .8, [this] { next_turn(); });
}

// ---- the end

R_07_BONEOPEN DominoReferee::opening() const {
    R_07_BONEOPEN message{.nSTEP = int(IS_OPEN), .lANITIME = times({OPEN_BONE_TIME})};
    for (const auto &[serial, hand] : hands)
        message.lBONEDATA.push_back({user(serial), on_wire(hand)});
    return message;
}

// The fewest pips win; of equals, the last player.
void DominoReferee::end_play() {
    size_t most_bones = 0;
    sun = last_player;
    for (const auto &[serial, hand] : hands) {
        most_bones = std::max(most_bones, hand.size());
        if (pips_of(serial) < pips_of(sun))
            sun = serial;
    }
    go(IS_GAMEEND);
    table.before_result();
    table.tell(R_07_SHOWWINNER{int(IS_SHOW_WINNER), 0, times({SHOW_WINNER}), user(sun), hands[sun].empty()});
    table.after(usual(SHOW_WINNER), [this, most_bones] {
        step = IS_OPEN;
        table.tell(opening());
        table.after(usual(OPEN_BONE_TIME) * (most_bones + 2), [this] { pay_out(); });
    });
}

void DominoReferee::pay_out() {
    const int multiplier = hearts[sun] + 1;
    std::map<int, int64_t> won;
    for (const auto &[serial, hand] : hands)
        if (serial != sun) {
            won[serial] = -pay(serial, sun, pips_of(serial) * multiplier);
            won[sun] -= won[serial];
        }
    const int64_t fee = table.take_fee(table.at(sun)->money(), won[sun]);
    table.at(sun)->gain -= fee;
    won[sun] -= fee;

    step = IS_RESULT;
    R_07_RESULT message{.nSTEP = int(step),
                        .lANITIME = times({RESULT_MISSION_ANITIME, RESULT_MONEY_MOVE, RESULT_MISSION_SHOWTIME,
                                           RESULT_MISSION_FADETIME}),
                        .nMISSION_MULTI = multiplier};
    for (const auto &[serial, amount] : won)
        message.lUSER.push_back({user(serial), money_of(serial), Money::of(amount)});
    table.tell(message);
    table.after(multiplier > 1 ? 6.5 : 4, [this] { table.won(sun, [this] { table.round_over(); }); });
}

void DominoReferee::clear() {
    go(IS_STOP);
    hands.clear();
    hearts.clear();
    chain = {};
    boneyard = 0;
    turn = last_player = NOBODY;
}

// ---- for who comes in the middle

R_07_GAMESTATE DominoReferee::state_for(const Seat &to) {
    R_07_GAMESTATE state{.nSTEP = int(step),
                         .stSUN = user(sun),
                         .stREG_BONE_INFO = chain.state,
                         .nMISSION_NUMBER = mission,
                         .nDECKCOUNT = boneyard};
    for (const auto &[serial, hand] : hands)
        state.lUSERSTATE.push_back(st07_STATE_PLAYER{.stUSER = user(serial),
                                                     .nISPLAYER = unread(1),
                                                     .nEXITBOOKING = table.at(serial)->leaving,
                                                     .stHAVEMONEY = unread(Money::of(table.at(serial)->amount())),
                                                     .lBONES = seen_by(to, serial, hand),
                                                     .nMISSION_MULTI = hearts[serial] + 1});
    return state;
}

void DominoReferee::repeat_question(const Seat &to) {
    if (!pickers.empty()) {
        table.tell(to, draw_message());
        table.tell(to, R_07_GAMESTEP{int(IS_CHOICE_CARD), to.asked() ? table.ms_left(to) : 0});
        for (int place = 0; place < ROW; place++)
            if (pickers[place] != NOBODY)
                table.tell(to, R_07_CHOICE_BONE{user(pickers[place]), place, row[place].on_wire()});
    } else if (const Seat *asked = table.at(turn); asked && asked->asked()) {
        table.tell(to, R_07_CURRENTTURN{
                           .nSTEP = unread(int(IS_NEXT)), .nTIME = table.ms_left(*asked), .stUSER = asked->user()});
    }
}

void DominoReferee::snapshot(Seat &to) {
    if (table.manners.turn_first)
        repeat_question(to);
    table.tell(to, state_for(to));
    if (!table.manners.turn_first)
        repeat_question(to);
    if (step >= IS_OPEN)
        table.tell(to, opening());
}

} // namespace peer
