#pragma once
#include "chat/chat_balloon.hpp"
#include "engine/motion/tween.hpp"
#include "engine/widgets/particles.hpp"
#include "games/common/seats/seating.hpp"
#include "games/common/show/fading_mark.hpp"

// A place at the table, and whoever sits there: photo, name, money, marks and the turn's timer. It only shows; the
// table's Seating knows. Its object stands in the photo's middle and has <include file="seat" name="body"/> in it,
// before or behind the game's own things. plate="134 0" moves the plate, which is at 0 -65. Its balloon is
// <include file="talk" name="talk" .../> beside the body.
//
//   seating.set_money(serial, message.stHAVEMONEY);    // the state, at once
//   if (Player *p = seat(serial))
//       p->roll_money(.6, 1.5);                        // the show: in 0.6 s, 1.5 s from now
class Player : public Component {
  public:
    int place() const { return own_place; }
    int serial() const { return own_serial; } // of the chair that it stands for, also a free one; -1: none
    const Chair &chair() const;               // a free one where nobody sits
    bool taken() const { return chair().taken(); }
    bool mine() const;
    int sex() const;          // for the voice of the round, also of one who has left; 0 is a man
    Vec2 photo_place() const; // on the canvas
    Vec2 money_place() const;

    void refresh();    // everything that the chair says, at once; money that rolls there rolls on
    void show_marks(); // only its bookings, and whether it is hidden
    void settle();     // refresh(), and no roll, timer, shade or winner's rays

    // ---- money: from what is shown to what the chair has now, or to any amount
    void roll_money(double seconds, double delay = 0); // my gain, too
    void show_money(int64_t money, double seconds = 0, double delay = 0);
    void show_gain(int64_t gain, double seconds = 0, double delay = 0);
    void hide_money(); // until the next amount is shown
    // The jackpot has reached the seat: the game's own number shows it, or the round's total with it.
    virtual void AddJackpotResult(int64_t /*addMoney*/, int64_t /*total*/, double /*time*/) {}

    // ---- the turn: a ring that empties, and the plate lit. A new one ends the one before it.
    void start_timer(double seconds) { start_timer(seconds, seconds); }
    void start_timer(double whole, double left, bool lit = true);
    void stop_timer();
    bool on_turn() const { return turn_shown; }  // from start_timer() to stop_timer()
    void blink_timer(double seconds, int times); // the full ring, so often within that time: this one begins

    void set_shade(float brightness); // 1 as ever, 0.7 beaten, 0.46 folded
    void set_winner(bool);            // rays behind the photo, a golden frame
    void LevelUp();
    void SetDeathMatch(bool hidden); // a cover in the place of photo, name and money; sets the chair's `hidden`
    void UserInfoCall();             // asks for the profile, as a tap on the photo does

    // What the player says and shows; both end when the player leaves.
    Ref<ItemGameChatBalloon> m_ItemChat{this, "talk"};
    Ref<Emoticon> emoticon{this, "body/person/emoticon"};

    // Who overrides one of these calls it.
    void created() override;
    void update() override;

  protected:
    virtual void refreshed() {} // the game's own marks follow the chair, which may be free
    virtual void cleared() {}   // whoever sat here has gone, or has another place now: all that was theirs goes
    // Each frame of a turn, with the seconds that were left before it and are left now: for ticks and warnings.
    virtual void timer_runs(double /*before*/, double /*left*/, double /*whole*/) {}

    Widget body{this, "body"};
    Widget free_chair{this, "body/free"};
    Widget person{this, "body/person"};
    Label lbChatName{this, "body/person/plate/name"}, lbMoney{this, "body/person/plate/money"};

  private:
    friend class GameMain;
    int own_place = 0, own_serial = -1;
    bool offered = true; // a free chair is shown
    std::string shown_id, shown_photo;
    struct Amount {
        int64_t shown = 0, goal = 0;
        Tween roll;
        bool rolls_to(int64_t amount) const { return roll.running() && goal == amount; }
    } plate_money, plate_gain;
    bool name_held = false, turn_shown = false;
    double timer_whole = 0, timer_left = 0, timer_ends = 0;

    Setting<Vec2> plate_place{this, "plate", {0, -65}};
    Setting<float> slides{this, "slides", .5f}; // seconds in which a player comes or goes
    Button photo{this, "body/person/photo", &Player::UserInfoCall};
    Picture texProfile{this, "body/person/photo/picture"};
    Sprite photo_back{this, "body/person/photo/back"}, frame{this, "body/person/photo/frame"};
    Sprite plate{this, "body/person/plate"};
    Sprite ring{this, "body/person/timer"};
    Ref<FadingMark> rays{this, "body/person/rays"};
    Widget cover{this, "body/person/cover"};
    Sprite sprBooking{this, "body/person/booking"}, booking_icon{this, "body/person/booking/icon"};
    Particles level_sparks{this, "body/level"};

    void assign(int serial, bool is_offered);
    void glide_from(Vec2 on_canvas);
    void clear();
    void gone();
    void end_round();
    void show_frame();
    void stop_rolls();
    void roll(Amount Player::*, int64_t to, double seconds, double delay);
    void hold_name(bool);
    void show_labels();
    void show_timer();
};

std::string plate_name(const std::string &id); // a long one is cut: it would shrink until nobody can read it
