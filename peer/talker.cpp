#include "peer/talker.hpp"

namespace peer {

void Talker::count(int id, int number) {
    if (number != next_number)
        complaints.add(fmt::format("request {} is number {}, not {}", id, number, next_number));
    next_number = number + 1;
}

size_t Talker::take(std::string_view arrived) {
    try {
        reader.add(arrived);
        while (auto packet = line.open() ? reader.next() : std::nullopt)
            handle(packet->id, packet->body);
    } catch (const std::exception &e) {
        complaints.add(fmt::format("bytes that are no message: {}", e.what()));
        line.drop();
    }
    return arrived.size();
}

} // namespace peer
