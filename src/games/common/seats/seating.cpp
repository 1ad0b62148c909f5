#include "games/common/seats/seating.hpp"

static bool vacant(int state) {
    using enum USERSTATE;
    return USERSTATE(state) == US_NONE || USERSTATE(state) == US_OBSERVER || USERSTATE(state) == US_INIT;
}

static bool vacant(const st_CHAIR &chair) { return vacant(chair.nSTATE) || chair.stUSER.szID.empty(); }

void Seating::enter(int my_serial, std::string id, int seats) {
    nMySerial = my_serial;
    last_serial = my_serial;
    my_id = std::move(id);
    all.resize(size_t(rule.count ? rule.count : seats));
    for (int serial = 0; is_chair(serial); ++serial)
        free(serial);
}

const Chair *Seating::chair(int serial) const {
    return is_chair(serial) && all[size_t(serial)].taken() ? &all[size_t(serial)] : nullptr;
}

Chair *Seating::chair(int serial) { return const_cast<Chair *>(std::as_const(*this).chair(serial)); }

const Chair *Seating::chair(std::string_view id) const {
    const auto found = std::ranges::find(all, id, &Chair::id);
    return id.empty() || found == all.end() ? nullptr : &*found;
}

int Seating::taken() const { return int(std::ranges::count_if(all, &Chair::taken)); }

int Seating::playing() const { return int(std::ranges::count_if(all, &Chair::playing)); }

int Seating::GetJoinPlayerIdx() const {
    const auto found = std::ranges::find_if_not(all, &Chair::taken);
    return found == all.end() ? -1 : found->serial;
}

bool Seating::names_me(const st_USER_BASE &user) const {
    if (!user.szID.empty() && user.szID == my_id)
        return true;
    return user.nSERIAL == nMySerial || (user.nSERIAL == last_serial && user.szID.empty() && !sits());
}

void Seating::set_money(int serial, const st_USERMONEY &money) {
    if (Chair *found = chair(serial)) {
        found->money = money.stHAVEMONEY.value();
        found->gain = money.stGAPMONEY.value();
    }
}

void Seating::end_playing() {
    for (Chair &chair : all)
        if (chair.playing())
            chair.state = USERSTATE::US_SIT;
}

void Seating::forget_drops() {
    for (Chair &chair : all)
        chair.dropped = false;
}

void Seating::free(int serial) {
    if (IsMySerial(serial) && chair(serial)->id == my_id) // whoever comes next is not me
        last_serial = std::exchange(nMySerial, -1);
    if (is_chair(serial))
        all[size_t(serial)] = {.serial = serial};
}

void Seating::fill(const st_CHAIR &given) {
    const int serial = given.stUSER.nSERIAL;
    Chair &chair = all.at(size_t(serial));
    const bool stays_dropped = chair.dropped && chair.id == given.stUSER.szID;
    free(serial);
    chair = {.serial = serial,
             .id = given.stUSER.szID,
             .photo = given.stPHOTO.szPHOTO,
             .sex = given.nSEX,
             .state = USERSTATE(given.nSTATE),
             .leaves = given.nEXIT == 1,
             .stands_up = given.nSTANDUP == 1,
             .hidden = given.nHIDDEN == 1,
             .dropped = stays_dropped};
    set_money(serial, given.stHAVEMONEY);
    if (chair.id == my_id)
        nMySerial = serial;
}

// A free chair need not bear its serial: the list is in their order.
std::vector<int> Seating::set_all(const List<st_CHAIR> &list) {
    std::vector<int> changed;
    const bool whole = list.size() >= all.size();
    for (size_t index = 0; index < list.size(); ++index) {
        const int named = list[index].stUSER.nSERIAL;
        const int serial = vacant(list[index]) && (whole || !is_chair(named)) ? int(index) : named;
        if (is_chair(serial) && vacant(list[index])) {
            free(serial);
            changed.push_back(serial);
        }
    }
    for (const st_CHAIR &given : list)
        if (is_chair(given.stUSER.nSERIAL) && !vacant(given)) {
            fill(given);
            changed.push_back(given.stUSER.nSERIAL);
        }
    return changed;
}

std::vector<int> Seating::change(int next_state, const st_CHAIR &from, const st_CHAIR &to) {
    const int from_serial = from.stUSER.nSERIAL, to_serial = to.stUSER.nSERIAL;
    Chair *source = chair(from_serial);
    if (rule.drop_only_marks && USERSTATE(next_state) == USERSTATE::US_DIS) {
        if (source)
            source->dropped = true;
        return {};
    }
    if (!rule.by_serials)
        return next_state > int(USERSTATE::US_OBSERVER) ? sit_down(from, to) : stand_up(from, to);
    if (from_serial != to_serial)
        return is_chair(to_serial) ? sit_down(from, to) : stand_up(from, to);
    if (vacant(next_state))
        return stand_up(from, to);
    if (!source)
        return sit_down(from, to);
    source->state = USERSTATE(next_state);
    return {from_serial};
}

std::vector<int> Seating::sit_down(const st_CHAIR &from, const st_CHAIR &to) {
    const int serial = to.stUSER.nSERIAL;
    if (!is_chair(serial))
        return {};
    if (vacant(to)) {
        free(serial);
        return {serial};
    }
    std::vector<int> changed{serial};
    const Chair *before = chair(to.stUSER.szID);
    if (before && before->serial != serial) {
        changed.push_back(before->serial);
        free(before->serial);
    }
    const USERSTATE state = all[size_t(serial)].state;
    fill(to);
    if (Chair &filled = all[size_t(serial)]; filled.dropped)
        filled.state = state;
    if (from.stUSER.nSERIAL == nMySerial && from.stUSER.szID == to.stUSER.szID)
        nMySerial = serial;
    return changed;
}

std::vector<int> Seating::stand_up(const st_CHAIR &from, const st_CHAIR &to) {
    const int serial = from.stUSER.nSERIAL;
    if (IsMySerial(serial)) {
        last_serial = serial;
        nMySerial = is_chair(to.stUSER.nSERIAL) ? -1 : to.stUSER.nSERIAL.v;
    }
    free(serial);
    return {serial};
}
