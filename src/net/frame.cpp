/*
 * Builds outgoing frames and cuts the incoming stream back into messages. add() appends bytes to a
 * buffer, and next() deciphers one complete frame where it lies and moves the position behind it.
 * Finished bytes are erased by the next add() rather than by next(), so the view in a packet stays
 * on its bytes while it is handled.
 */
#include "net/frame.hpp"
#include <cstring>
#include <random>
#include <stdexcept>
#include <utility>

namespace {

constexpr size_t header_size = 8, block = 16, longest_frame = 16 << 20;

void put(std::string &out, size_t at, int32_t number) { std::memcpy(out.data() + at, &number, sizeof number); }

int32_t number_at(std::string_view bytes, size_t at) {
    int32_t number = 0;
    if (bytes.size() >= at + sizeof number)
        std::memcpy(&number, bytes.data() + at, sizeof number);
    return number;
}

} // namespace

std::string frame(CryptAES &cipher, int32_t id, std::string_view body) {
    thread_local std::minstd_rand random{std::random_device{}()};
    std::string plain(sizeof id, '\0');
    put(plain, 0, id);
    plain += body;

    // Zeros keep the header's place, as the size is known only after encrypt() has appended. A
    // body of 10 bytes makes 14 with the id, 16 enciphered and a frame of 24, whose header says
    // 16.
    std::string out(header_size, '\0');
    out.reserve(header_size + plain.size() + block);
    cipher.encrypt(plain, out);
    put(out, 0, int32_t(random() % 250));
    put(out, 4, int32_t(out.size() - header_size));
    return out;
}

void FrameReader::add(std::string_view bytes) {
    held.erase(0, std::exchange(at, 0));
    held += bytes;
}

std::optional<FrameReader::Packet> FrameReader::next() {
    const auto rest = std::span(held).subspan(at);
    if (rest.size() < header_size)
        return {};
    try {
        const int32_t size = number_at({rest.data(), header_size}, 4);
        // Padded ciphertext is at least one block and a multiple of 16, so 0 or 20 cannot be a
        // size.
        if (size <= 0 || size % block != 0)
            throw std::runtime_error("a frame announces an impossible size");
        if (size_t(size) > longest_frame)
            throw FrameTooLong("a frame announces more than 16 MB");
        // The position has not moved, so the same header is read again once more bytes have been
        // added.
        if (rest.size() - header_size < size_t(size))
            return {};
        const std::string_view plain = cipher.decrypt(rest.subspan(header_size, size_t(size)));
        at += header_size + size_t(size);
        // A plain text of fewer than four bytes gives id 0 and an empty body; without the minimum,
        // substr() would throw.
        return Packet{number_at(plain, 0), plain.substr(std::min(plain.size(), sizeof(int32_t)))};
    } catch (...) {
        held.clear();
        at = 0;
        throw;
    }
}
