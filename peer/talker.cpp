#include "peer/talker.hpp"
#include "engine/options.hpp"

namespace peer {

static std::string bytes_of_hex(const std::string &digits) {
    std::string bytes;
    for (size_t i = 0; i + 1 < digits.size(); i += 2)
        bytes += char(std::stoi(digits.substr(i, 2), nullptr, 16));
    return bytes;
}

CryptAES cipher() { return {bytes_of_hex(setting("cipher_key")), bytes_of_hex(setting("cipher_iv"))}; }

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
