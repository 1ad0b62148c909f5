// Offered, but nothing calls it.
#include "anim/tween_chain.hpp"

namespace Zdq {

Task Chain::Play() {
    if (Routin.empty() || !Player)
        return {};
    // Taken out of the queue before it starts, so it is played once.
    Routine next = std::move(Routin.front());
    Routin.pop_front();
    return play.emplace(Player->start(std::move(next)));
}

void Chain::Stop() {
    // `play` is emptied before the routine is stopped, so IsPlaying() is false by then.
    if (auto running = std::exchange(play, {}))
        running->stop();
    Routin.clear();
}

// The shared pointer keeps the chain alive as long as this loop runs.
static Routine PlayAll(std::shared_ptr<Chain> chain) {
    while (!chain->Routin.empty() && chain->Player)
        if (const Task next = chain->Play(); next.running())
            co_await next;
}

Chain &TweenChain::Add(int key, Routine value, Component &player) {
    Chain &chain = *_pool[key].chain;
    chain.Routin.push_back(std::move(value));
    chain.Player = &player;
    return chain;
}

void TweenChain::Play(int key) {
    auto &[chain, loop] = _pool[key];
    loop.stop();
    // Stop() clears the queue along with the running routine, so those that wait are set aside and
    // put back. The old loop is stopped before, or two loops would draw from one queue.
    auto waiting = std::exchange(chain->Routin, {});
    chain->Stop();
    chain->Routin = std::move(waiting);
    if (chain->Player)
        loop = chain->Player->start(PlayAll(chain));
}

} // namespace Zdq
