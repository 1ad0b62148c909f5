#pragma once
#include "engine/scene/component.hpp"

// My move while it is on its way: no second one can be made, so a double tap sends once. A server can refuse a move in
// many ways, silence among them, and none may cost the turn. So the table opens the lock on a notice, on new buttons
// and after three seconds; the game opens it on the answer and on a new turn.
//
//   table()->my_move.when_changed({this, &Buttons::show});     // which greys them while my_move.waits()
//   table()->send_move(S_04_USERBATTING{...});
class MoveLock {
  public:
    bool waits() const { return until.has_value(); }
    void close();
    void open();
    void when_changed(Reaction show) { shows.push_back(std::move(show)); }
    void update(); // each frame

  private:
    std::optional<double> until;
    std::vector<Reaction> shows;
    void set(std::optional<double> time);
};
