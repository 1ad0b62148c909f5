#pragma once
#include "games/holdem/raise_pad.hpp"
#include "games/pokercommon/time_gauge.hpp"

// The three bet buttons. The server says what they offer, and need not name one that is as it said last. A tap is a bet;
// while the third one offers to call any bet, before my turn, it is a booking. Whatever is sent is what the button
// showed when the finger came down.
class BetManager_03 final : public Component {
  public:
    void begin_turn(const R_03_CURRENTTURN &);        // mine; the same one may be told again
    void end_turn();                                  // nothing, if it was not mine
    void between_turns(const List<st03_BUTTONSET> &); // what I can do while others play
    void BtnSet(const st03_BUTTONSET &);              // those of other buttons pass by
    void set_booking(BTN_IDX_03, bool on);            // as the server has confirmed it
    void BetBookOff();
    void my_bet_is_made(); // there is nothing to call or to book until the server says so
    void disable_all();    // until the server names a button, or offers me something again
    void refresh();
    void close_pad();

    void started() override;

    // ---- offered, but nothing calls them
    void BetTimeBoardOn(double time) { betTimeBoard->run(time); }

  private:
    struct Offer {
        BTN_IDX_03 action = BTN_IDX_03::BTN_MAX;
        int64_t amount = 0;
        bool booking = false;
        bool operator==(const Offer &) const = default;
    };
    struct Slot : Part {
        Button face{this, ""};
        Label word{this, "word"}, amount{this, "amount"};
        Sprite spr_Light{this, "light"};
        Widget spr_LightOver{this, "booked"};
        BTN_IDX_03 action = BTN_IDX_03::BTN_MAX;
        bool shown = false, bBetActive = false; // as the server said last
        bool rests = false;                     // what it was offered for is over
        bool live() const { return bBetActive && !rests; }
    };
    Each<Slot> slots{this, "slots"};
    Ref<RaisePadManager_03> raise_pad{this, "raise"};
    Ref<TimeGauge> betTimeBoard{this, "time"};

    bool my_turn = false;
    bool last_set_on = false; // the slot that was set last can be tapped
    int nbooking = -1;        // the slot that is booked
    int64_t l_callMoney = 0;
    std::string confirm_word;
    std::optional<Offer> pressed;

    bool books() const;
    void wake_all();
    Offer offer(int slot) const;
    bool can_tap(const Slot &) const;
    void show(int slot);
    void open_pad(std::string word);
    void BetBtnPress(int slot);
    void BetBtnClick(int slot);
    void take_shortcut();
    void send_bet(BTN_IDX_03, int64_t amount);
};
