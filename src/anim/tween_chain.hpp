#pragma once
// Offered, but nothing calls it.
#include "engine/scene/component.hpp"
#include <deque>
#include <map>

// Routines that play one after the other, in queues by number:
//
//   chains.Add(seat, Deal(card), *this);
//   chains.Add(seat, Turn(card), *this);
//   chains.Play(seat);
namespace Zdq {

class Chain {
  public:
    std::deque<Routine> Routin;
    Weak<Component> Player; // hosts them

    Task Play();                                        // the next one
    void Stop();                                        // it, and all that wait
    bool IsPlaying() const { return play.has_value(); } // from Play() to Stop(), also when the routine has ended

  private:
    std::optional<Task> play;
};

class TweenChain {
  public:
    Chain &Add(int key, Routine value, Component &player);
    void Play(int key); // all that wait; what is playing still is cut short

  private:
    struct Entry {
        std::shared_ptr<Chain> chain = std::make_shared<Chain>();
        Task loop;
    };
    std::map<int, Entry> _pool;
};

} // namespace Zdq
