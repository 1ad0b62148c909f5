#pragma once
#include "net/cipher.hpp"
#include <cstdint>
#include <optional>
#include <stdexcept>

// A message travels as a frame, in both directions: a header of two 32-bit numbers, a random one and the size of what
// follows, then the enciphered message id and body.
std::string frame(CryptAES &, int32_t id, std::string_view body = {});

// No message comes near 16 MB. Who announces more is no server of ours.
struct FrameTooLong : std::runtime_error {
    using runtime_error::runtime_error;
};

// Takes the bytes of a connection as they come and gives out the messages in them:
//
//   reader.add(bytes);
//   while (auto packet = reader.next())
//       handle(packet->id, packet->body);
//
// It holds no more than the bytes that have arrived, whatever a header announces.
class FrameReader {
  public:
    struct Packet {
        int32_t id;
        std::string_view body; // until the next call
    };

    explicit FrameReader(CryptAES &cipher) : cipher(cipher) {}
    void add(std::string_view bytes);
    // Throws at what is no frame, and drops all that it holds: the next bytes are taken as the start of a frame.
    std::optional<Packet> next();

  private:
    CryptAES &cipher;
    std::string held;
    size_t at = 0; // held before this is done with
};
