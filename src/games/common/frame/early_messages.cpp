#include "games/common/frame/early_messages.hpp"

static constexpr size_t most_waiting = 32;

EarlyMessages &EarlyMessages::of_table() {
    Object &scene = *table()->object();
    if (auto *found = scene.get<EarlyMessages>())
        return *found;
    auto &added = static_cast<EarlyMessages &>(scene.add(class_info<EarlyMessages>()));
    table()->on(&added, &EarlyMessages::_rec_ChairState);
    return added;
}

void EarlyMessages::handle_or_keep(std::function<void()> handle) {
    if (chairs_known || table()->seating.taken() > 0)
        return handle();
    if (waiting.size() == most_waiting)
        waiting.erase(waiting.begin());
    waiting.push_back(std::move(handle));
}

void EarlyMessages::_rec_ChairState(const Any<R_CHAIRSTATE> &) {
    chairs_known = true;
    for (const auto &handle : std::exchange(waiting, {}))
        handle();
}
