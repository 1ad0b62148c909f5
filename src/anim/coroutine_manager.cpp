// Offered, but nothing calls it.
#include "anim/coroutine_manager.hpp"
#include "engine/basics/log.hpp"
#include "engine/scene/stage.hpp"
#include <fmt/format.h>
#include <numeric>

// The numbers 0 to 1999 wait in a queue. A start takes the front one and an ended step puts its
// own back at the end, so a number rests as long as possible before it is used again.
CoroutineManager::CoroutineManager() : _uniqueIDPool(2000) { std::iota(_uniqueIDPool.begin(), _uniqueIDPool.end(), 0); }

CoroutineManager &CoroutineManager::instance() {
    if (Instance)
        return *Instance;
    return stage().scene().add("~CoroutineManager").add_component<CoroutineManager>();
}

void CoroutineManager::created() {
    for (CoKind kind : {CoKind::Update, CoKind::WaitFIxedUpdate, CoKind::WaitEndOfFrame})
        start(drive(kind));
}

Routine CoroutineManager::drive(CoKind kind) {
    // The order has to match the values of CoKind, since the kind is the index here as it is in
    // `running`: 0 waits for a frame, 1 for a step, 2 for the end of a frame.
    const Wait ticks[]{next_frame(), next_step(), end_of_frame()};
    for (;;) {
        co_await ticks[int(kind)];
        round(of(kind));
    }
}

CoroutineManager::Steps &CoroutineManager::of(CoKind kind) {
    // None is -1 and would index before the array.
    if (kind >= CoKind::Update && kind <= CoKind::WaitEndOfFrame)
        return running[int(kind)];
    throw std::invalid_argument(fmt::format("CoKind arguement Error : {}is not unknown argument",
                                            kind == CoKind::None ? "None" : std::to_string(int(kind))));
}

StartCoroutineResult CoroutineManager::StartCoroutine(CoKind kind, CoroutinePackage package) {
    static uint64_t starts = 0; // over all scenes: an old handle must not fit a step of the next one
    Steps &steps = of(kind);
    if (_uniqueIDPool.empty())
        throw std::length_error("2000 steps run already: " + package.Tag + " was not started");
    const StartCoroutineResult handle{_uniqueIDPool.front(), kind, ++starts};
    _uniqueIDPool.pop_front();
    steps.push_back({handle, std::move(package)});
    return handle;
}

void CoroutineManager::round(Steps &steps) {
    const Weak<CoroutineManager> self = this; // a step may leave the scene
    for (auto &step : steps) {                // what is added meanwhile is reached, too
        if (step.ended)
            continue;
        const bool more = step.package.Coroutine.step();
        // `self` is asked first: without the manager, `step` is gone as well. A step that was
        // stopped during its own run is marked already and has had its other ending.
        if (self && !more && !step.ended)
            end(step, step.package.FinishGracefullyOperation);
        if (!self)
            return;
    }
    // Stopping only marks a step. It is erased here, after the loop, so the loop never stands on
    // an erased element.
    steps.remove_if([](const Step &s) { return s.ended; });
}

void CoroutineManager::end(Step &step, const Reaction &follows) {
    // Marked before the call, so an ending that stops its own handle finds nothing and does not
    // run twice.
    step.ended = true;
    try {
        follows();
    } catch (const std::exception &e) {
        log_line("after the step {}: {}", step.package.Tag, e.what());
    }
    _uniqueIDPool.push_back(step.handle.UniqueID);
}

bool CoroutineManager::StopCoroutine(const StartCoroutineResult &handle) {
    // The number of the start decides, not UniqueID, which a later step may carry by now.
    for (Step &step : of(handle.kind))
        if (step.handle.start == handle.start && !step.ended) {
            end(step, step.package.ForceStopOperation);
            return true;
        }
    return false;
}

// A step that an ending adds to this list or a later one is reached by the same pass and stopped,
// too.
void CoroutineManager::StopAllCoroutine() {
    for (Steps &steps : running)
        for (Step &step : steps)
            if (!step.ended)
                end(step, step.package.ForceStopOperation);
}

void StepList::run(CoroutinePackage package) {
    steps.push_back(CoroutineManager::instance().StartCoroutine(CoKind::WaitEndOfFrame, std::move(package)));
}

void StepList::stop() {
    // The list is emptied first, so what an ending adds through run() lands in a fresh list and is
    // kept.
    for (const auto &step : std::exchange(steps, {}))
        if (CoroutineManager::Instance)
            CoroutineManager::Instance->StopCoroutine(step);
}
