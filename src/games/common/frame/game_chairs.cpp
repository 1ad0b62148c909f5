#include "games/common/frame/game_main.hpp"

// The session's share in the seats: which chair is shown where, and the messages about chairs.

int place_after_mine(int serial, int mine, int chairs) { return (serial + chairs - std::max(mine, 0)) % chairs; }

int GameMain::place_of(int serial) const {
    if (!seating.is_chair(serial))
        return -1;
    const int place = kind.place(serial, seen_from, seating.places());
    return place >= 0 && place < int(players.size()) ? place : -1;
}

Player *GameMain::at(int serial) const {
    const int place = place_of(serial);
    return place >= 0 ? players[size_t(place)] : nullptr;
}

Player *GameMain::seat(int serial) const { return seating.chair(serial) ? at(serial) : nullptr; }

Player *GameMain::seat(std::string_view id) const {
    const Chair *chair = seating.chair(id);
    return chair ? seat(chair->serial) : nullptr;
}

Player *GameMain::my_seat() const { return seat(seating.nMySerial); }

// Where two serials share a place, it shows the one that is taken, or was.
int GameMain::serial_at(int place) const {
    const auto claim = [this](int serial) {
        return std::tuple(seating.is_my_chair(serial), bool(seating.chair(serial)), bool(seating.last_on(serial)));
    };
    int shown = -1;
    for (const Chair &chair : seating.chairs())
        if (place_of(chair.serial) == place && (shown < 0 || claim(chair.serial) > claim(shown)))
            shown = chair.serial;
    return shown;
}

bool GameMain::has_place(int place) const {
    for (int serial = 0; serial < seating.seats(); ++serial)
        if (place_of(serial) == place)
            return true;
    return false;
}

void GameMain::settle_seats() {
    for (Player *player : players)
        player->settle();
    coins().ClearCoin();
    for (const Reaction &piece : settlers)
        piece();
}

void GameMain::lay_out_seats() {
    std::map<int, Vec2> before; // by serial
    for (const Player *player : players)
        if (!player->shown_id.empty() || player->mine())
            before[player->serial()] = player->photo_place();

    my_last_chair = seating.sits() ? seating.nMySerial : -1;
    if (seating.sits() || kind.chairs.turns_back)
        seen_from = my_last_chair;
    for (Player *player : players) {
        player->assign(serial_at(player->place()), has_place(player->place()));
        if (kind.chairs.glide && before.contains(player->serial()))
            player->glide_from(before[player->serial()]);
    }
}

void GameMain::show_chairs(const std::vector<int> &serials) {
    const int seen_before = seen_from;
    if (my_last_chair != (seating.sits() ? seating.nMySerial : -1)) {
        lay_out_seats();
        if (seen_from == seen_before)
            turned();
    } else {
        for (int serial : serials)
            if (Player *player = at(serial)) {
                player->own_serial = serial_at(player->place());
                player->refresh();
            }
    }
    for (int serial : serials)
        if (seating.is_chair(serial)) {
            const std::string &now = seating.chairs()[size_t(serial)].id;
            if (const std::string before = std::exchange(sitting[serial], now); !before.empty() && before != now)
                has_left(serial);
        }
    if (seen_from != seen_before) // only now: nobody's cards fade at his chair's new place
        turned();
    chairs_changed();
}

// ---- messages

void GameMain::listen_to_chairs() {
    on(this, &GameMain::_rec_ChairState);
    on(this, &GameMain::_rec_ChairMod);
    on(this, &GameMain::_rec_OtherPlayerOut);
    on(this, &GameMain::_rec_Exit);
    on(this, &GameMain::_rec_ExitBooking);
    on(this, &GameMain::_rec_LevelUp);
}

void GameMain::_rec_ChairState(const Any<R_CHAIRSTATE> &message) { show_chairs(seating.set_all(message.lCHAIRS)); }

void GameMain::_rec_ChairMod(const Any<R_CHAIRMOD> &message) {
    const std::vector<int> changed = seating.change(message.nNEXTSTATE, message.stFROM, message.stTO);
    const bool stands_up = message.nNEXTSTATE <= int(USERSTATE::US_OBSERVER);
    if (stands_up && stand_up_delay() > 0)
        after(this, stand_up_delay(), &GameMain::show_chairs, changed);
    else
        show_chairs(changed);
}

void GameMain::_rec_OtherPlayerOut(const Any<R_OTHERPLAYERLEFT> &message) {
    let_go(message.stOUT, seating.left_is_me(message.stOUT));
}

void GameMain::_rec_Exit(const Any<R_EXIT> &message) { let_go(message.stUSER, seating.exit_is_me(message.stUSER)); }

void GameMain::let_go(const st_USER_BASE &user, bool is_me) {
    if (is_me)
        return DisConnectGotoLobby();
    show_chairs(seating.let_go(user));
}

void GameMain::_rec_ExitBooking(const Any<R_EXITBOOKING> &message) {
    Player *player = seat(message.stUSER.nSERIAL);
    if (!player)
        return;
    if (player->mine())
        asked_to_leave.reset();
    Chair &chair = *seating.chair(message.stUSER.nSERIAL);
    chair.leaves = message.nEXIT != 0;
    chair.stands_up = false;
    player->show_marks();
    booked(*player, chair.leaves);
}

void GameMain::booked(Player &player, bool leaves) {
    if (player.mine())
        sound().EffPlay(leaves ? "NS_OUT_VOL" : "NS_OUT_CAN");
}

void GameMain::_rec_LevelUp(const Any<R_LEVELUP> &message) {
    for (const st_LEVELUP &entry : message.lUSERS)
        if (Player *player = seat(entry.stUSER.nSERIAL))
            levelled_up(*player);
}

void GameMain::levelled_up(Player &player) { player.LevelUp(); }
