#pragma once
#include "games/common/frame/family.hpp"
#include "games/common/frame/table_kind.hpp"
#include "games/common/frame/ui_manager.hpp"
#include "games/common/seats/player.hpp"
#include "games/common/show/sound.hpp"
#include "ui/answer_lock.hpp"
#include <map>

// The session at a table: it hands the server's messages to their handlers, keeps the connection alive, seats the
// players, and is the one way out. A game is a class, a TableKind and a scene:
//
//   static const TableKind maubinh{.family = 5,
//                                  .chairs = {.ignores_drops = true},
//                                  .buttons = {.heeded = {{7, "auto"}}, .hides = false},
//                                  .gain = plus_gain_money};
//
//   class GameMain_05 final : public GameMain {
//     public:
//       static inline Weak<GameMain_05> Instance;
//       GameMain_05() : GameMain(maubinh) {}
//       void settle() override;                     // stops the round's shows and sets every widget from the state
//     private:
//       void entered() override {
//           on(this, &GameMain_05::_rec_DivideCard);    // void _rec_DivideCard(const R_05_DIVIDE &)
//           sound().welcome();
//           send(S_05_GAMESYNC{});
//       }
//   };
//   COMPONENT(GameMain_05);
//
//   <scene class="GameMain_05 Sound">                                      or the game's own Sound_05
//     <sprite name="background" sprite="bg-table-maubinh" place="0 0 1280 720" dock="cover"/>
//     <sprite name="logo" sprite="title-maubinh" mid="640 300"/>           if it has one: see UIManager::LogoStart
//     <object name="seats" place="0 0 1280 720">                           a child for each place, mine first
//       <object name="0" class="Player_05" at="-548 -234">                 or plain Player; as a rule a file of the game
//         <object name="round"> ... </object>
//         <include file="seat" name="body"/>
//       </object> ...
//     </object>
//     <object name="round" place="0 0 1280 720"> ... </object>
//     <object name="hud" class="UIManager_05" place="0 0 1280 720" dock="fill" order="10">         or plain UIManager
//       <include file="table-room" name="room" mid="1022 42" dock="right top"/>
//       <include file="table-auto" name="auto" mid="224 646" dock="bottom"/>
//       <button name="chat" sprite="round-blue" icon="icon-chat" mid="1228 50" dock="right top"/>  and "face" likewise
//       <include file="table-menu" name="menu" mid="52 50" dock="left top"/>       what it contains are further entries
//     </object>
//     <include file="table" name="table"/>                                 coins, notices and all dialogs; comes last
//   </scene>
//
// Chairs, leaving, booked leaving, level-ups, notices, the idle question, button states, the state of auto play and
// the entry into another room are handled here. A game may add handlers of its own to those; they come afterwards.
class GameMain : public Component {
  public:
    static constexpr int start_order = 100;

    const TableKind &kind;
    Seating seating;                  // who sits where with how much; seating.me(), seating.sits()
    AnswerLock my_move{3};            // waits() from send_move() until the server has taken or refused it
    bool bAuto = false;               // the server plays for me
    bool wants_auto = false;          // what I have asked for last, until it is answered or a notice comes
    bool moved_in = false;            // I have come from another table, not from the lobby
    bool death_match_started = false; // the way out leads to where I came from, not to the lobby

    // ---- messages: a family's own struct, or Any<R_CHAT>. Pieces register in their started(); a number may have
    // several handlers, which are called in the order of registering.
    template <class C, class B, class Message>
        requires std::derived_from<C, B>
    void on(C *owner, void (B::*handler)(const Message &)) {
        const int id = FamilyNumbers<Message>::of(kind.family);
        listen(id, *owner, [owner, handler, id](std::string_view body) {
            (static_cast<B *>(owner)->*handler)(received<Message>(id, body));
        });
    }
    template <class Request> void send(const Request &request) const {
        write(FamilyNumbers<Request>::of(kind.family), bytes_of(request), Numbered<Request>);
    }
    template <class Request> void send_move(const Request &request) { // a play, pass or bet; nothing while one waits
        if (my_move.close())
            send(request);
    }

    // ---- seats. Null where nobody sits: skip that entry.
    Player *seat(int serial) const;
    Player *seat(std::string_view id) const;
    Player *my_seat() const;
    Player *at(int serial) const;   // also a free chair's: a round is shown there, whoever sits on it; null: it is none
    int place_of(int serial) const; // its number; -1
    std::vector<Player *> players;  // all by place, free ones too
    Maybe<Widget> dealer{this, "dealer"};

    // ---- the pieces
    Sound &sound() const { return *sounds.get(); }
    UIManager &ui() const { return *hud.get(); }
    CoinEffect &coins() const { return *coin_effect.get(); }

    // Stops the round's shows and sets every widget from the state; twice is as once.
    virtual void settle() = 0;
    void settle_seats(); // the shared share of that: Player::settle() on all, and no coins
    void when_settled(Reaction piece) { settlers.push_back(std::move(piece)); } // a piece's share in settle_seats()

    void notice_came(); // it may be all that a server says when it refuses a request

    // ---- ways out
    // The server lets me go, or books it. Without a connection I just go, and so I do if it has ignored me before.
    void ask_to_leave();
    void leave_for_the_shop();  // the same, and it opens in the lobby
    void DisConnectGotoLobby(); // at once
    void connection_lost();     // ends it and says so, once; the panel's button leaves
    void await_room();          // of another server: no pings until then, and the time for an answer begins anew
    virtual void shop_offered();

    void created() final;
    void started() final;
    void update() override; // who overrides it calls it
    void paused(bool) final;
    void destroyed() final;

  protected:
    explicit GameMain(const TableKind &kind) : kind(kind), seating(kind.chairs) {}

    // The game's start: its handlers, its labels, its first requests. `seating` has my serial and the number of chairs;
    // the rest of the room is in cGlobalInfos::_g_pacIntoRoomOK<family>, which may be null.
    virtual void entered() = 0;
    virtual void turned() { settle(); }      // I have sat down or stood up, and the chairs may have other places
    virtual void has_left(int /*serial*/) {} // whoever sits there by now has come since
    virtual void chairs_changed() {}         // after every message that changes who sits where, or in which state
    virtual bool has_place(int) const;       // a free chair is shown there; as a rule as many as the room has
    virtual void refused();                  // R_CONNECT_ERROR: the connection is lost
    virtual void away_too_long();            // back from a pause of more than 15 s: the same
    virtual void came_back() {}              // from a shorter one
    virtual void booked(Player &, bool);     // leaving after this game, or not any more: a sound, if it is me
    virtual void levelled_up(Player &);
    virtual double stand_up_delay() const { return 0; } // for so many seconds one who stands up now is still shown

    int my_last_chair = -1; // when the chairs got their places; -1: I watched

  private:
    struct Handler {
        Weak<Part> owner;
        std::function<void(std::string_view body)> call;
        bool waits; // for the chairs
    };
    std::multimap<int, Handler> evtFunc;
    std::vector<std::pair<const Handler *, std::string>> early; // for those that wait
    bool entering = false;
    std::vector<Reaction> settlers;
    bool _bBlockSocket = false;                 // this scene takes no more messages
    bool left = false, lost = false;            // another scene is coming; the panel was shown
    double pingTickCount = 0, pingReqCheck = 0; // seconds since the last ping, and since the last answer
    bool awaits_room = false;
    std::optional<double> still_before;   // while I am away: how long no frame had been seen until then
    std::optional<double> asked_to_leave; // when, as long as there is no answer
    int seen_from = -1;                   // the serial at place 0; -1: as a watcher sees them
    std::map<int, std::string> sitting;   // as they were shown last, by serial

    Widget seats{this, "seats"};
    Ref<Sound> sounds{this, ""};
    Ref<UIManager> hud{this, "hud"};
    Ref<CoinEffect> coin_effect{this, "table/coins"};

    void listen(int id, Part &owner, std::function<void(std::string_view)>);
    void write(int id, std::string body, bool numbered) const;
    void Socket_Process();
    void PingProcess();
    void hang_up();

    template <int F> void IntoRoomInfoSet();
    template <int F> void _rec_IntoRoomOK(const R_INTOROOMOK<F> &);
    void _rec_Ping(const Any<R_PING> &);
    void _rec_ConnectedError(const Any<R_CONNECT_ERROR> &);
    void _rec_SessionID(const Any<R_SESSIONID> &);

    // game_chairs.cpp
    void listen_to_chairs();
    int serial_at(int place) const;
    void lay_out_seats();
    void show_chairs(const std::vector<int> &serials);
    void let_go(const st_USER_BASE &, bool is_me);
    void _rec_ChairState(const Any<R_CHAIRSTATE> &);
    void _rec_ChairMod(const Any<R_CHAIRMOD> &);
    void _rec_OtherPlayerOut(const Any<R_OTHERPLAYERLEFT> &);
    void _rec_Exit(const Any<R_EXIT> &);
    void _rec_ExitBooking(const Any<R_EXITBOOKING> &);
    void _rec_LevelUp(const Any<R_LEVELUP> &);
};

GameMain *table(); // the scene's, from every started() on; null on other screens
