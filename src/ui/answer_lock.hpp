#pragma once
#include "engine/scene/component.hpp"

// What must not go out twice, while it is on its way: a bet, a play, a present. The server can refuse it in many ways,
// silence among them, and none may leave the button dead. So whoever has the lock opens it on the answer; a notice of
// the lobby server opens it, too, and so does the time.
//
//   AnswerLock present;
//   if (present.close())                             // false while one waits
//       cSocketProcess::req_SendPresent(nick, gold);
//   present.when_changed({this, &Page::show});       // which greys the button while present.waits()
class AnswerLock {
  public:
    explicit AnswerLock(double patience = 30) : patience(patience) {} // seconds
    bool waits() const { return until.has_value(); }
    bool close();
    void open();
    void when_changed(Reaction show) { shows.push_back(std::move(show)); }
    void update(); // each frame

    static void notice_came() { notices++; }

  private:
    static inline int notices = 0;
    double patience;
    int heard = 0; // notices, when it was closed
    std::optional<double> until;
    std::vector<Reaction> shows;
    void set(std::optional<double> time);
};
