#include "games/common/seats/seating.hpp"

void Chair::take(const st_USERMONEY &given) {
    money = given.stHAVEMONEY.value();
    gain = given.stGAPMONEY.value();
}

static bool vacant(int state) {
    using enum USERSTATE;
    return USERSTATE(state) == US_NONE || USERSTATE(state) == US_OBSERVER || USERSTATE(state) == US_INIT;
}

static bool vacant(const st_CHAIR &chair) { return vacant(chair.nSTATE) || chair.stUSER.szID.empty(); }

void Seating::enter(int my_serial, std::string nickname, std::string account, int seats) {
    room_seats = seats;
    all.clear();
    for (int serial = 0; serial < places() + rule.may_count_from_1; ++serial)
        all.push_back({.serial = serial});
    gone = all;
    dealt_in = all;

    nMySerial = my_serial;
    my_id = nickname;
    my_ids = {std::move(nickname), std::move(account)};
    told = came_in_mid_round = false;
    came_to_watch = !is_chair(my_serial) || my_serial > seats;
    sent_to_a_chair = !came_to_watch;
}

// ---- who I am

bool Seating::is_my_id(std::string_view id) const { return !id.empty() && std::ranges::count(my_ids, id) > 0; }

bool Seating::IsMySerial(int serial) const { return is_my_chair(serial) && !has_newcomer(serial); }

// After every change of the chairs.
void Seating::find_me() {
    const Chair *mine = chair(nMySerial);
    if (mine && sent_to_a_chair)
        my_ids.push_back(mine->id);
    if (mine && !is_my_id(mine->id))
        nMySerial = -1;
    if (const Chair *named = chair(my_id); named && !sits())
        nMySerial = named->serial;
    if (sits()) {
        my_id = chair(nMySerial)->id;
        sent_to_a_chair = false;
        told = true;
    }
    std::erase_if(my_ids, [this](const std::string &id) { return id != my_id && chair(id); }); // a namesake's
}

bool Seating::names_me(const st_USER_BASE &user) const {
    const int serial = user.nSERIAL;
    if (!user.szID.empty() && !is_my_id(user.szID)) // who had my serial before me
        return false;
    const bool by_my_id = !my_id.empty() && user.szID == my_id;
    if (sits() || sent_to_a_chair)
        return serial == nMySerial || (by_my_id && !is_chair(serial));
    const Chair *last = last_on(serial);
    return by_my_id || serial == nMySerial || (last && last->id == my_id);
}

bool Seating::left_is_me(const st_USER_BASE &user) const {
    const bool watchers_leave = rule.watchers_are_one && user.nSERIAL > room_seats;
    return names_me(user) || (watchers_leave && came_to_watch && !sits());
}

bool Seating::exit_is_me(const st_USER_BASE &user) const {
    const bool by_anothers_id = !user.szID.empty() && !is_my_id(user.szID);
    const bool of_anothers_chair = last_on(user.nSERIAL) || (user.nSERIAL < room_seats && by_anothers_id);
    return left_is_me(user) || (!rule.watchers_are_one && !of_anothers_chair);
}

// ---- the chairs

const Chair *Seating::chair(int serial) const {
    return is_chair(serial) && all[size_t(serial)].taken() ? &all[size_t(serial)] : nullptr;
}

Chair *Seating::chair(int serial) { return const_cast<Chair *>(std::as_const(*this).chair(serial)); }

const Chair *Seating::chair(std::string_view id) const {
    const auto found = std::ranges::find(all, id, &Chair::id);
    return id.empty() || found == all.end() ? nullptr : &*found;
}

const Chair *Seating::last_on(int serial) const {
    if (const Chair *sitting = chair(serial))
        return sitting;
    return is_chair(serial) && gone[size_t(serial)].taken() ? &gone[size_t(serial)] : nullptr;
}

int Seating::taken() const { return int(std::ranges::count_if(all, &Chair::taken)); }

int Seating::playing() const { return int(std::ranges::count_if(all, &Chair::playing)); }

void Seating::only_sit() {
    for (Chair &chair : all)
        if (chair.playing())
            chair.state = USERSTATE::US_SIT;
}

// Until the next deal nobody is dealt in, so what is paid meanwhile goes to whoever sits there.
void Seating::end_playing() {
    only_sit();
    std::ranges::fill(dealt_in, Chair{});
    came_in_mid_round = false;
}

// ---- the round

void Seating::plays(Chair &sitting) {
    if (!sitting.playing())
        sitting.state = USERSTATE::US_PLAY;
    dealt_in[size_t(sitting.serial)] = sitting;
}

void Seating::deal_in(int serial) {
    Chair *sitting = chair(serial);
    if (!sitting)
        return;
    sitting->money.settle(); // what has come until now is no payment of this round
    sitting->gain.settle();
    plays(*sitting);
}

void Seating::deal_in_late(const st_USER_BASE &user) {
    Chair *sitting = chair(user.nSERIAL);
    if (!sitting)
        return;
    const bool mine = is_my_chair(sitting->serial);
    const bool named = mine ? is_my_id(user.szID) : user.szID == sitting->id;
    const bool after_a_leaver =
        dealt_in[size_t(sitting->serial)].taken() || (mine ? !user.szID.empty() : came_in_mid_round);
    if (named || !after_a_leaver)
        plays(*sitting);
}

bool Seating::has_newcomer(int serial) const {
    const Chair *sitting = chair(serial);
    return sitting && sitting->id != dealt_in[size_t(serial)].id && std::ranges::any_of(dealt_in, &Chair::taken);
}

const Chair *Seating::party(int serial) const {
    return is_chair(serial) && dealt_in[size_t(serial)].taken() ? &dealt_in[size_t(serial)] : last_on(serial);
}

Chair *Seating::payee(int serial) { return has_newcomer(serial) ? nullptr : chair(serial); }

void Seating::set_money(int serial, const st_USERMONEY &money) {
    if (Chair *found = payee(serial))
        found->take(money);
}

// ---- the server's messages

std::vector<int> Seating::let_go(const st_USER_BASE &user) {
    const Chair *sitting = chair(user.nSERIAL);
    const auto is = [&user](const Chair &chair) { return !user.szID.empty() && chair.id == user.szID; };
    const bool left_before = sitting && !is(*sitting) && is(gone[size_t(sitting->serial)]);
    if (left_before || is_my_chair(user.nSERIAL))
        return {};
    free(user.nSERIAL);
    return {user.nSERIAL};
}

void Seating::free(int serial, USERSTATE state) {
    if (const Chair *sitting = chair(serial))
        gone[size_t(serial)] = *sitting;
    if (is_chair(serial))
        all[size_t(serial)] = {.serial = serial, .state = vacant(int(state)) ? state : USERSTATE::US_NONE};
}

void Seating::fill(const st_CHAIR &given, bool in_list) {
    using enum ChairMarks;
    const int serial = given.stUSER.nSERIAL;
    Chair &chair = all.at(size_t(serial));
    if (chair.id != given.stUSER.szID) {
        chair = {.serial = serial, .id = given.stUSER.szID};
        chair.take(given.stHAVEMONEY);
    }
    chair.money.hear(given.stHAVEMONEY.stHAVEMONEY.value());
    chair.gain.hear(given.stHAVEMONEY.stGAPMONEY.value());
    chair.photo = given.stPHOTO.szPHOTO;
    chair.sex = given.nSEX;
    const bool plays_on = chair.playing(); // until the round ends
    chair.state = USERSTATE(given.nSTATE);
    const bool stay = rule.marks == adds || (rule.marks == list_adds && in_list);
    chair.leaves = given.nEXIT == 1 || (stay && chair.leaves);
    chair.hidden = rule.marks != leaving && (given.nHIDDEN == 1 || (stay && chair.hidden));
    chair.stands_up = (rule.marks == complete || rule.marks == list_adds) && given.nSTANDUP == 1;
    if (chair.playing() || plays_on)
        plays(chair);
}

// The chairs come in any order, and a free one need not bear its serial: a whole list frees all that it doesn't fill.
std::vector<int> Seating::set_all(const List<st_CHAIR> &list) {
    const bool whole = std::ssize(list) >= room_seats, first = !told;
    std::vector<int> changed;
    for (int serial = 0; is_chair(serial); ++serial) {
        const st_CHAIR *entry = nullptr;
        for (const st_CHAIR &given : list)
            if (given.stUSER.nSERIAL == serial && (!entry || !vacant(given)))
                entry = &given;
        if (!entry && serial < std::ssize(list) && !is_chair(list[size_t(serial)].stUSER.nSERIAL))
            free(serial, USERSTATE(list[size_t(serial)].nSTATE));
        else if (entry && !vacant(*entry))
            fill(*entry, true);
        else if (entry || whole)
            free(serial, entry ? USERSTATE(entry->nSTATE) : USERSTATE::US_NONE);
        else
            continue;
        changed.push_back(serial);
    }
    came_in_mid_round |= first && playing() > 0;
    find_me();
    sent_to_a_chair = sent_to_a_chair && !whole;
    told = true;
    return changed;
}

std::vector<int> Seating::change(int next_state, const st_CHAIR &from, const st_CHAIR &to) {
    const int from_serial = from.stUSER.nSERIAL, to_serial = to.stUSER.nSERIAL;
    Chair *source = chair(from_serial);
    if (rule.ignores_drops && USERSTATE(next_state) == USERSTATE::US_DIS)
        return {};
    const bool in_place = from_serial == to_serial;
    const bool stands = !rule.by_serials ? next_state <= int(USERSTATE::US_OBSERVER)
                        : in_place       ? vacant(next_state)
                                         : !is_chair(to_serial) || (source && vacant(to));
    if (stands)
        return stand_up(from_serial, next_state, to_serial);
    if (from_serial == nMySerial && is_my_id(to.stUSER.szID))
        my_id = to.stUSER.szID;
    if (!rule.by_serials || !in_place || !source)
        return sit_down(to);
    source->state = USERSTATE(next_state);
    if (source->playing())
        plays(*source);
    return {};
}

std::vector<int> Seating::sit_down(const st_CHAIR &to) {
    const int serial = to.stUSER.nSERIAL;
    if (!is_chair(serial))
        return {};
    if (vacant(to)) {
        free(serial, USERSTATE(to.nSTATE));
        return {serial};
    }
    std::vector<int> changed{serial};
    if (const Chair *before = chair(to.stUSER.szID); before && before->serial != serial) {
        changed.push_back(before->serial);
        free(before->serial);
    }
    fill(to, false);
    find_me();
    return changed;
}

std::vector<int> Seating::stand_up(int serial, int next_state, int watchers_serial) {
    if (is_my_chair(serial))
        nMySerial = is_chair(watchers_serial) ? -1 : watchers_serial;
    free(serial, USERSTATE(next_state));
    return {serial};
}

// ---- offered, but nothing calls them

int Seating::GetJoinPlayerIdx() const {
    const auto found = std::ranges::find_if_not(all, &Chair::taken);
    return found == all.end() ? -1 : found->serial;
}
