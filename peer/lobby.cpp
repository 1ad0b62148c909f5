#include "peer/lobby.hpp"
#include "lobbyproto/messages_chat.hpp"
#include "lobbyproto/messages_quest.hpp"
#include "lobbyproto/messages_reward.hpp"
#include "lobbyproto/messages_shop.hpp"
#include "peer/lobby/features.hpp"
#include "peer/orders.hpp"
#include "peer/tables/hall.hpp"
#include <algorithm>
#include <ctime>
#include <set>

namespace peer {
namespace {

// The client shows no circle for these, and none is to be taken away.
const std::set<int> silent = {S_00_REQ_SAVEINAPPLOG01::ID,  S_00_REQ_LOBBYEMOTICON01::ID, S_00_REQ_LOBBYCHAT01::ID,
                              S_00_REQ_PING01::ID,          S_00_REQ_DELAYPING01::ID,     S_00_REQ_NPCMSG01::ID,
                              S_00_REQ_FREEMONEYLINK01::ID, S_00_REQ_QUESTTAB01::ID,      S_00_DICONNECTED::ID};

struct Heard {
    std::set<int> requests;
};

const Order heard("heard", "NUMBER, fails unless that request has come since this was asked last",
                  [](Lobby &lobby, Words &words) {
                      const std::set<int> since = std::exchange(lobby.part<Heard>().requests, {});
                      if (!since.contains(int(words.number())))
                          throw std::invalid_argument("it has not come");
                  });

struct Late {
    std::map<int, double> messages; // and by how much
};

const Order late("late", "NUMBER SECONDS, by which the next such message comes later; what follows it does not wait",
                 [](Lobby &lobby, Words &words) {
                     const int message = int(words.number());
                     lobby.part<Late>().messages[message] = words.number();
                 });

} // namespace

// One connection of the lobby server.
class Session : public Talker {
  public:
    Session(Lobby &l, Line &o) : Talker(o, l.complaints), lobby(l) {}
    ~Session() override { leave(); }

    void greet() override { send(R_00_CONNECTED{}); }

    void leave() { // the player may come back on another connection
        if (!player)
            return;
        left(*player);
        player->session = nullptr;
        player->save();
        player = nullptr;
    }

  private:
    void handle(int id, std::string_view body) override {
        if (id == S_00_REQ_LOGIN01::ID)
            return log_in(request<S_00_REQ_LOGIN01>(body));
        auto answer = Answers::all().find(id);
        if (!player || answer == Answers::all().end())
            return complaints.add(fmt::format("message {} {}", id, player ? "is unknown" : "before the login"));
        lobby.part<Heard>().requests.insert(id);
        Player &me = *player;
        me.waiting = id < 600 && !silent.contains(id);
        answer->second(me, body);
        if (me.waiting)
            me.send(R_00_OFF_LOADINGCIRCLE01{});
    }

    void log_in(const S_00_REQ_LOGIN01 &r) {
        Player *who = lobby.accounts.has_session(r.szID, r.szSID) ? lobby.player(r.szID) : nullptr;
        if (!who) {
            send(R_00_SHOW_NOTICEMSG01{.szMESSAGE = "Phiên đăng nhập đã hết hạn. Vui lòng đăng nhập lại.",
                                       .nOKBTNACTION = int(__OKBTNACTION::LOADSCENE),
                                       .szNEXTSCENE = "Login",
                                       .nDISCONNECT = 1});
            return line.finish();
        }
        auto *before = static_cast<Session *>(who->session);
        if (before && before != this && before->line.open()) {
            if (!r.nFORCELOGIN) {
                send(R_00_SHOW_ALREADYCONNECTED01{int(__BTNSTATE::ENABLE),
                                                  "Tài khoản này đang được đăng nhập ở nơi khác."});
                return line.finish();
            }
            before->send_away();
        }
        leave();
        if (who->session)
            before->leave();
        player = who;
        who->session = this;
        send(R_00_SUCC_LOGIN01{});
        send(R_00_DATA_TIMEOUT{10'000, 10'000, 10'000, 60'000});
        arrived(*who, r.nCURSCENECODE, r.szGAMECODE);
        lobby.part<Hall>().welcome(*who);
    }

    void send_away() { // somebody else has taken the account over
        send(R_00_SHOW_NOTICEMSG01{.szMESSAGE = "Tài khoản của bạn vừa được đăng nhập ở nơi khác.",
                                   .nOKBTNACTION = int(__OKBTNACTION::LOADSCENE),
                                   .szNEXTSCENE = "Login",
                                   .nDISCONNECT = 1});
        line.finish();
        leave();
    }

    Lobby &lobby;
    Player *player = nullptr;
};

Player::Player(Lobby &l, Accounts::AccountP a) : Person(l.banks), lobby(l), account(std::move(a)) {
    nick = account->nick;
    photo = account->photo;
    about = account->about;
    sex = account->sex;
    played = int(account->played);
    pay(l.banks.gold, gold, account->gold);
    pay(l.banks.gold, safe, account->safe);
    pay(l.banks.silver, silver, account->silver);
}

void Player::send(int id, const std::string &body) {
    if (const auto late = lobby.part<Late>().messages.extract(id))
        lobby.after(late.mapped(), [this, id, body] { send(id, body); });
    else if (session)
        session->send(id, body);
}

void Player::say(const std::string &text) { send(R_00_SHOW_NOTICEMSG01{.nSKIP = 1, .szMESSAGE = text}); }

void Player::save() {
    account->nick = nick;
    account->photo = photo;
    account->about = about;
    account->sex = sex;
    account->played = played;
    account->gold = gold;
    account->safe = safe;
    account->silver = silver;
    lobby.accounts.save(*account);
}

struct Lobby::Due {
    double at;
    int order;
    std::function<void()> what;
    bool operator<(const Due &other) const { return std::tie(at, order) > std::tie(other.at, other.order); }
};

Lobby::Lobby(Accounts &a, unsigned seed) : accounts(a), chance(seed), people(crowd(banks, chance, 1200)) {
    for (auto start : Opening::all())
        start(*this);
}
Lobby::~Lobby() { forget_parts(); } // they hold money of the banks

std::unique_ptr<Talk> Lobby::talk(Line &line) { return std::make_unique<Session>(*this, line); }

void Lobby::after(double seconds, std::function<void()> what) {
    due.push_back({now + seconds, order++, std::move(what)});
    std::push_heap(due.begin(), due.end());
}

void Lobby::every(double seconds, std::function<void()> what) {
    after(seconds, [this, seconds, what] {
        what();
        every(seconds, what);
    });
}

void Lobby::run(double time) {
    while (!due.empty() && due.front().at <= time) {
        std::pop_heap(due.begin(), due.end());
        Due next = std::move(due.back());
        due.pop_back();
        now = next.at;
        next.what();
    }
    now = time;
}

std::string Lobby::date(double ago) const {
    std::time_t then = std::time_t(today + now - ago);
    char text[32];
    std::strftime(text, sizeof text, "%d/%m/%Y %H:%M", std::gmtime(&then));
    return text;
}

Player *Lobby::player(const std::string &id) {
    auto account = accounts.find(id);
    if (!account)
        return nullptr;
    auto &known = players[account->id];
    if (!known)
        known = std::make_unique<Player>(*this, account);
    return known.get();
}

Person *Lobby::find(const std::string &nick) {
    for (Person &p : people)
        if (p.nick == nick)
            return &p;
    auto account = accounts.find_nick(nick);
    return account ? player(account->id) : nullptr;
}

std::vector<Player *> Lobby::online() {
    std::vector<Player *> all;
    for (auto &[id, player] : players)
        if (player->session)
            all.push_back(player.get());
    return all;
}

std::vector<Player *> Lobby::around(const Person &somebody) {
    auto all = online();
    std::erase_if(all, [&](Player *p) {
        return p->where != __FRIENDLOCATION::LOBBY || p->game != somebody.game || p->channel != somebody.channel;
    });
    return all;
}

std::vector<void (*)(Lobby &)> &Opening::all() {
    static std::vector<void (*)(Lobby &)> starts;
    return starts;
}

std::map<int, Answers::Answer> &Answers::all() {
    static std::map<int, Answer> answers;
    return answers;
}

} // namespace peer
