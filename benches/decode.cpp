/*
 * Compares the client's decoding of three messages with the bare AES decryption inside it. The
 * samples are built and encrypted once, before any timing. One timed loop takes the joined bytes
 * through the frame reader and the message parser, the other hands the same frames to OpenSSL.
 * Both use the same key and vector, so the quotient shows how much of the client's time is cipher
 * work.
 */
#include "benches/bench.hpp"
#include "games/tienlen/messages.hpp"
#include "lobbyproto/messages_session.hpp"
#include "net/frame.hpp"
#include <openssl/evp.h>
#include <stdexcept>

namespace {

const std::string key(32, 'k'), vector(16, 'v');

const R_00_SHOW_NOTICEMSG01 notice{
    .nMESSAGEFORM = 1,
    .szTITLE = "Thông báo",
    .szMESSAGE = "Hệ thống sẽ bảo trì lúc 3 giờ sáng mai. Quý khách vui lòng kết thúc ván chơi trước giờ này.",
    .nCLOSESEC = 5};

R_01_CHAIRSTATE seats() {
    R_01_CHAIRSTATE message;
    for (const char *name : {"Thanh Hằng", "minhquan88", "Cô Ba Sài Gòn", "trung_kien"})
        message.lCHAIRS.push_back(
            st01_CHAIR{.stUSER = {int(message.lCHAIRS.size()), name},
                       .stPHOTO = {.nCONN = 5, .szPHOTO = "photo/2016/05/a81f93c2.png", .nPHOTOVER = 3},
                       .nSEX = 1,
                       .stHAVEMONEY = {.stHAVEMONEY = Money::of(12'345'678'900)},
                       .nSTATE = 2});
    return message;
}

R_01_CARDOPEN hand() {
    st01_OPENDATA player{.stUSER = {1, "minhquan88"}, .lANITIME = {{1, 500}, {2, 1500}, {3, 800}}};
    for (int number = 1; number <= 13; ++number)
        player.lCARDS.push_back({number, 1 + number % 4});
    return {.nSTEP = 12, .nOPENTIME = 3000, .lUSER = {player}};
}

// The client's way from a socket's bytes to messages, against OpenSSL's part of it alone.
double decode_share() {
    CryptAES cipher(key, vector);
    const std::string frames[] = {frame(cipher, notice.ID, bytes_of(notice)),
                                  frame(cipher, R_01_CHAIRSTATE::ID, bytes_of(seats())),
                                  frame(cipher, R_01_CARDOPEN::ID, bytes_of(hand()))};
    const std::string received = frames[0] + frames[1] + frames[2];

    FrameReader reader(cipher);
    size_t understood = 0;
    const double ours = seconds([&] {
        // The three whole frames are drained before the next call adds them again, so no packets
        // pile up between calls.
        reader.add(received);
        while (const auto packet = reader.next())
            switch (packet->id) {
            case R_00_SHOW_NOTICEMSG01::ID:
                understood += read<R_00_SHOW_NOTICEMSG01>(packet->body).szMESSAGE == notice.szMESSAGE;
                break;
            case R_01_CHAIRSTATE::ID: understood += read<R_01_CHAIRSTATE>(packet->body).lCHAIRS.size() == 4; break;
            case R_01_CARDOPEN::ID: understood += read<R_01_CARDOPEN>(packet->body).lUSER[0].lCARDS.size() == 13; break;
            }
    });
    // An intact call adds three, so a sum of zero, or one such as 3001, means that a message was
    // not read back whole.
    if (understood == 0 || understood % 3 != 0)
        throw std::runtime_error("messages were lost");

    EVP_CIPHER_CTX *context = EVP_CIPHER_CTX_new();
    const auto bytes = [](const std::string &text) { return reinterpret_cast<const unsigned char *>(text.data()); };
    EVP_DecryptInit_ex(context, EVP_aes_256_cbc(), nullptr, bytes(key), bytes(vector));
    // Has to hold the longest plaintext of the three, since OpenSSL is not told the buffer's size.
    unsigned char plain[4096];
    const double openssl = seconds([&] {
        for (const std::string &one : frames) {
            int size;
            // The null arguments keep cipher and key. The vector is set again because CBC chaining
            // has moved on with the frame before.
            EVP_DecryptInit_ex(context, nullptr, nullptr, nullptr, bytes(vector));
            // A frame's first 8 bytes are not ciphertext.
            EVP_DecryptUpdate(context, plain, &size, bytes(one) + 8, int(one.size()) - 8);
            EVP_DecryptFinal_ex(context, plain + size, &size);
        }
    });
    EVP_CIPHER_CTX_free(context);
    // If OpenSSL takes 2 µs and the client 5 µs, this is 0.4: higher is better.
    return openssl / ours;
}

const Bench share("decode_share", decode_share);

} // namespace
