/*
 * Answers what players ask of each other at a table and makes the opponents seem alive. Requests
 * arrive through the wishes registered in the constructor, while a timer that renews itself lets
 * opponents go, come and fidget. All whims pass through now_and_then(), which is silent at a calm
 * table. The hooks around a round must call `go_on`, or the table would not proceed.
 */
#include "peer/lobby/features.hpp"
#include "peer/tables/extra.hpp"
#include "peer/tables/referee.hpp"

// The company at a table: chat, emoticons and profiles; opponents who talk, come and go.

namespace peer {
namespace {

constexpr int emoticons = 12, thrown_emoticons = 9;
// Longer lines are dropped, not cut. In UTF-8 accented letters take several bytes, so such a line
// reaches the limit with fewer than 400 letters.
constexpr size_t longest_line = 400; // bytes

const std::vector<std::string> greetings = {"Chào cả bàn!", "Cho mình chơi với nhé", "Chúc cả nhà may mắn",
                                            "Hi mọi người"};
const std::vector<std::string> table_talk = {"Bài gì mà xấu thế này",   "Ván này căng nha",   "Đánh hay đó bạn",
                                             "Hôm nay đỏ ghê",          "Từ từ để mình tính", "Ai đang giữ bài to vậy?",
                                             "Thêm ván nữa rồi đi ngủ", "Gỡ lại ván này thôi"};
const std::vector<std::string> cheers = {"Cảm ơn cả nhà nha!", "Hên quá!", "Cuối cùng cũng thắng", "Hehe"};

class Company : public Extra {
  public:
    // The seed comes from the room's, so the same room and the same requests give the same talk.
    explicit Company(Table &t) : Extra(t), chance(t.room.seed + 1) {
        table.on_wish(this, &Company::chat);
        table.on_wish(this, &Company::emoticon);
        table.on_wish(this, &Company::throw_emoticon);
        table.on_wish(this, &Company::profile);
        table.on_wish(this, &Company::like);
        table.on_wish(this, &Company::add_friend);
        table.on_wish(this, &Company::block);
        pass_the_time();
    }

    // A player who wins, or a serial nobody has, draws no cheer. One opponent's win in four does.
    void won(int serial, Then go_on) override {
        if (Seat *winner = table.at(serial); winner && !winner->player && now_and_then(4))
            say(*winner, chance.of(cheers));
        go_on();
    }

    // Where leavers are announced before the result, the mark has to be set before the round;
    // before_result() then shows it.
    void before_round(Then go_on) override {
        if (Seat *tired = opponent(); tired && table.manners.leavers_first && now_and_then(2))
            tired->leaving = true;
        go_on();
    }

    // Only marks the seat, one time in five. The table takes it away when it tidies its chairs.
    void after_round(Then go_on) override {
        if (Seat *tired = opponent(); tired && now_and_then(5))
            tired->leaving = true;
        go_on();
    }

    // Goes to players only, opponents have no client, and passes over those who have blocked the
    // speaker. The speaker hears the line too.
    void say(const Seat &speaker, const std::string &text) {
        for (Seat *hearer : table.everybody())
            if (hearer->player && !blocked(*hearer->player, speaker.person.nick))
                table.tell(*hearer, R_CHAT<1>{speaker.id(), text});
    }

  private:
    Chance chance; // not the table's: what a player says must not change the cards

    // A calm table returns before the roll and draws no number. With one_in = 1 the answer is yes
    // at any other table.
    bool now_and_then(int one_in) { return !table.calm && chance.roll(1, one_in) == 1; }

    // Null when no opponent is left to choose, which callers have to check.
    Seat *opponent() {
        auto all = table.seated();
        std::erase_if(all, [](const Seat *seat) { return seat->player || seat->gone_for_clients(); });
        return all.empty() ? nullptr : chance.of(all);
    }

    // ---- opponents

    void pass_the_time() {
        table.after_exactly(chance.roll(3, 7), [this] {
            if (std::ranges::any_of(table.everybody(), &Seat::present)) {
                let_somebody_go();
                let_somebody_come();
                fidget();
            }
            // Set again even if nobody was present, so the company wakes up when a player returns.
            pass_the_time();
        });
    }

    void let_somebody_go() {
        Seat *tired = opponent();
        // Somebody slips away in mid-round only while a move is being asked for, and only where
        // the manners allow a successor to take the chair of one who still plays.
        const bool cards_are_played =
            table.referee()->asks_for_a_move() && std::ranges::any_of(table.playing(), &Seat::asked);
        if (tired && tired->playing && table.manners.successors && cards_are_played && now_and_then(3))
            table.slip_away(*tired);
    }

    void let_somebody_come() {
        const int seated = int(table.seated().size());
        // At a buy-in table the last chair is left to a watcher: with five of six seated and
        // somebody watching, nobody is invited. everybody() is sorted by serial, so a watcher, if
        // there is one, is at the back.
        const bool last_chair_is_wanted =
            seated + 1 == table.room.seats && seated > 1 && table.rules.buy_in && table.everybody().back()->watching();
        // With fewer than two seated somebody is invited at once unless the table is calm;
        // otherwise one time in four.
        if (last_chair_is_wanted || !now_and_then(seated < 2 ? 1 : 4))
            return;
        if (const Seat *newcomer = table.invite(); newcomer && now_and_then(2))
            say(*newcomer, chance.of(greetings));
    }

    void fidget() {
        const Seat *who = opponent();
        if (!who || !now_and_then(4))
            return;
        const auto all = table.seated();
        const Seat *target = chance.of(all);
        // Half of the fidgets are talk. The other half is split between throwing at somebody and
        // an emoticon of one's own, which is also what remains if the target drawn is the opponent
        // itself.
        if (now_and_then(2))
            say(*who, chance.of(table_talk));
        else if (target != who && now_and_then(2))
            table.tell(R_EMO_TOSEND<1>{who->id(), target->id(), chance.roll(1, thrown_emoticons)});
        else
            table.tell(R_EMOSEND<1>{who->id(), chance.roll(1, emoticons)});
    }

    // ---- players

    void chat(Seat &seat, const S_REQ_CHAT<1> &request) {
        if (request.szMSG.empty() || request.szMSG.size() > longest_line)
            return;
        say(seat, request.szMSG);
        did(*seat.player, "chat");
        // The speaker is chosen when the reply is due, not now, so nobody answers who has left in
        // the meantime.
        table.after_exactly(chance.roll(2, 4), [this] {
            if (const Seat *who = opponent(); who && now_and_then(2))
                say(*who, chance.of(replies));
        });
    }

    void emoticon(Seat &seat, const S_EMOSEND<1> &request) { table.tell(R_EMOSEND<1>{seat.id(), request.nEINDEX}); }

    void throw_emoticon(Seat &seat, const S_EMO_TOSEND<1> &request) {
        // The answer has sender and target swapped and is captured by value, since the thrower's
        // seat may be gone when it is due. It is thrown back only if the target is still here
        // then, is an opponent, and one time in two.
        const R_EMO_TOSEND<1> back{request.szTOID, seat.id(), chance.roll(1, thrown_emoticons)};
        table.tell(R_EMO_TOSEND<1>{seat.id(), request.szTOID, request.nEMOINDEX});
        table.after_exactly(chance.roll(4, 6), [this, back] {
            if (const Seat *hit = table.find(back.szFROMID); hit && !hit->player && now_and_then(2))
                table.tell(back);
        });
    }

    // Twelve buttons in a fixed order: like, befriend, block, then nine to throw. Counted from a
    // first number of 100, the throws would be 103 to 111. The first three are enabled only while
    // still undone, and on one's own profile every button is disabled.
    List<st_BUTTONSET> profile_buttons(Player &me, const Person &other) const {
        std::vector<bool> possible = {!is_liked(me, other.nick), !is_friend(me, other.nick), !blocked(me, other.nick)};
        possible.insert(possible.end(), thrown_emoticons, true);
        List<st_BUTTONSET> buttons;
        for (const bool on : possible)
            buttons.push_back({table.rules.first_profile_button + int(buttons.size()),
                               int(on && &me != &other ? BTN_STATE::BTN_ENABLE : BTN_STATE::BTN_DISABLE)});
        return buttons;
    }

    void profile(Seat &seat, const S_REQ_USERINFO<1> &request) {
        const Seat *other = table.find(request.szID);
        if (!other)
            return;
        Player &me = *seat.player;
        const Person &person = other->person;
        table.tell(seat, R_USERINFO<1>{.stUSER = {other->user().nSERIAL, other->id()},
                                       .nSEX = person.sex,
                                       .stLV = other->level(),
                                       .stPHOTO = other->chair().stPHOTO,
                                       .stMONEY = Money::of(person.gold + other->chips),
                                       .szSTATUSMSG = person.about,
                                       .nBLOCK = blocked(me, person.nick),
                                       .nLIKE = is_liked(me, person.nick),
                                       .nADDFRIEND = is_friend(me, person.nick),
                                       .nLIKECNT = person.likes,
                                       .lBTN = profile_buttons(me, person)});
    }

    // An unknown name is answered as well, with `done` false, while add_friend() and block() pass
    // over it in silence.
    void like(Seat &seat, const S_REQ_SENDLIKE<1> &request) {
        Seat *other = table.find(request.szREQID);
        const bool done = other && peer::like(*seat.player, other->person);
        table.tell(seat, R_REQ_SENDLIKE<1>{done, "", request.szREQID});
    }

    void add_friend(Seat &seat, const S_REQ_ADDFRIEND<1> &request) {
        if (Seat *other = table.find(request.szREQID))
            befriend(*seat.player, other->person);
    }

    void block(Seat &seat, const S_REQ_USERBLOCK<1> &request) {
        if (Seat *other = table.find(request.szREQID))
            peer::block(*seat.player, other->person);
    }
};

const Extras<Company> company;

// Speaks through Company::say(), so players who have blocked the speaker do not hear an ordered
// line either.
const TableOrder say("say", "SERIAL TEXT", [](Table &table, Words &words) {
    const Seat &speaker = seat_named(table, words);
    table.extra<Company>().say(speaker, words.rest());
});

} // namespace
} // namespace peer
