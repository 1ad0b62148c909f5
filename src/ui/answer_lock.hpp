#pragma once
#include "engine/scene/component.hpp"

// What must not go out twice, while it is on its way: a bet, a play, a present. The server can refuse it in many ways,
// silence among them, and none may leave the button dead. So whoever has the lock opens it on the answer; a notice of
// the lobby server opens it, too, and so does the time.
//
//   AnswerLock present;
//   if (present.close())                             // false while one waits
//       cSocketProcess::req_SendPresent(nick, gold);
//   send.set_enabled(!present.waits());              // in each frame
class AnswerLock {
  public:
    AnswerLock(double patience = 30) : patience(patience) {} // seconds
    bool waits() const;
    bool close();
    void open();

    // For those whose look follows it: they are told at once, and by update(), which its owner calls in each frame.
    void when_changed(Reaction show) { shows.push_back(std::move(show)); }
    void update();

    static void notice_came() { notices++; }

  private:
    static inline int notices = 0;
    double patience, until = 0;
    int heard = 0;      // notices, when it was closed
    bool shown = false; // that it waits
    std::vector<Reaction> shows;
};
