#pragma once
// Offered, but nothing calls it.
#include "engine/scene/component.hpp"
#include <array>
#include <deque>
#include <list>

// Steps with two endings. A package holds a routine and what follows it: one call when the routine has ended by itself,
// another when it was stopped. As a rule both leave the same picture, the second one at once.
//
//   m_steps.run({WqzCoroutines::Delay(.3), {this, &Board::Turn, false}, {this, &Board::Turn, true}, "TurnPassOn"});
//   m_steps.stop(); // a newer message has come
//
// Here every wait of a routine lasts one tick of its kind, whatever it asks for. Packages of a kind are stepped in the
// order of their start; one that an ending starts has its first step in the same round. With the scene all end
// silently.

enum class CoKind : int32_t { None = -1, Update, WaitFIxedUpdate, WaitEndOfFrame };

struct CoroutinePackage {
    Routine Coroutine;
    Reaction ForceStopOperation, FinishGracefullyOperation;
    std::string Tag{}; // for the log
};

struct StartCoroutineResult {
    int UniqueID = -1; // given again later; the number of the start is not
    CoKind kind = CoKind::WaitEndOfFrame;
    uint64_t start = 0;
};

class CoroutineManager final : public Component {
  public:
    static inline Weak<CoroutineManager> Instance;
    static CoroutineManager &instance(); // this scene's, made when it is first needed

    StartCoroutineResult StartCoroutine(CoKind, CoroutinePackage);
    bool StopCoroutine(const StartCoroutineResult &); // false: it had ended
    void StopAllCoroutine();

    CoroutineManager();
    void created() override;

  private:
    struct Step {
        StartCoroutineResult handle;
        CoroutinePackage package;
        bool ended = false;
    };
    using Steps = std::list<Step>;
    std::array<Steps, 3> running; // by kind
    std::deque<int> _uniqueIDPool;

    Steps &of(CoKind);
    Routine drive(CoKind);
    void round(Steps &);
    void end(Step &, const Reaction &);
};

// Steps that are stopped together.
class StepList {
  public:
    void run(CoroutinePackage); // at the end of each frame
    void stop();                // those that are in it now, in their order; what their endings add goes on

  private:
    std::vector<StartCoroutineResult> steps;
};
