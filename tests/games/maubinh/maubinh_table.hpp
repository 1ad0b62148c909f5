#pragma once
#include "games/maubinh/game_main.hpp"
#include "tests/games/common/read_cards.hpp"
#include "tests/games/common/sample_table.hpp"

// Mau Binh's own scene with four players, of whom I am serial 0. My cards lie in order, and there are ten seconds left.
struct MauBinhTable : SampleTable {
    using enum GAME_STEP_05;
    using Hand = std::vector<int>;

    const Hand dealt = read_cards("Ah Jh 9h 6h 3h Tc 9d 8s 7c 6d Ks Kd 4c");
    const std::string submit = "round/arrange/controls/submit";

    MauBinhTable() {
        std::filesystem::copy(source_assets("layouts/maubinh/Game05.xml"), folder.path,
                              std::filesystem::copy_options::overwrite_existing);
        enter(0);
        seat_all();
        deal();
    }
    void seat_all() { say(R_05_CHAIRSTATE{{chair(0, "Minh"), chair(1, "Lan"), chair(2, "Huy"), chair(3, "Mai")}}); }
    void deal(int first_serial = 0) {
        R_05_DIVIDE message{int(IS_DIVIDE)};
        for (int serial = first_serial; serial < first_serial + 4; serial++)
            message.lUSERS.push_back({.stUSER = {serial}});
        say(message);
        say(R_05_MODSTART{int(IS_MAKE), 10'000, to_wire(dealt)});
        pass(.5);
    }

    Object &card(int slot, int place = 0) {
        return *stage.find(fmt::format("seats/{}/round/hand/cards/{}", place, slot));
    }
    Vec2 at(int slot) { return card(slot).canvas_position(); }
    void pointer(InputEvent::Kind kind, Vec2 where) {
        stage.input({kind, where});
        pass(.02);
    }
    void hold_over(int slot, int other) {
        const Vec2 to = at(other);
        pointer(InputEvent::press, at(slot));
        pointer(InputEvent::move, to);
    }
    void let_go() { pointer(InputEvent::release, ::pointer().at); }
    Hand exchanged(int slot, int other) const {
        Hand hand = dealt;
        std::swap(hand[size_t(slot)], hand[size_t(other)]);
        return hand;
    }
    Hand faces() {
        Hand hand;
        for (int slot = 0; slot < slot_count; slot++)
            hand.push_back(std::stoi(Sprite(card(slot).find("body/face")).sprite().substr(sizeof "card")));
        return hand;
    }
    std::vector<Hand> sent() {
        settle(SubGameSocket);
        std::vector<Hand> hands;
        const auto take = [&](const List<st05_BCARD> &cards) {
            std::ranges::transform(cards, std::back_inserter(hands.emplace_back()),
                                   [](const st05_BCARD &one) { return card_from(one); });
        };
        for (const auto &packet : std::exchange(heard, {}))
            if (packet.iProtocol == S_05_SETJOKBO::ID)
                take(read<S_05_SETJOKBO>(packet.body).lCARDS);
            else if (packet.iProtocol == S_05_CARDINFO::ID)
                take(read<S_05_CARDINFO>(packet.body).lCARD);
        return hands;
    }
    void all_win_at_once() {
        R_05_RESULTPART message{.nSTEP = int(IS_MAUBINH), .nMAUBINH = 1};
        for (int serial = 0; serial < 4; serial++) {
            const st05_RESULT_PART own{.stUSER = {serial}, .nJOKBO = 13, .nMULTI = 6, .nMAUBINH = 1};
            message.lCARDS.push_back({.stUSER = {serial}, .lCARDS = to_wire(dealt)});
            message.lWINLOSE.push_back(st05_RESULT_PARTINFO{.stUSER = {serial}, .nMAUBINH = 1, .lWINLOSE = {own}});
        }
        say(message);
    }
};
