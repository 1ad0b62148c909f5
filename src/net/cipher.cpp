/*
 * Enciphers and deciphers whole messages with two OpenSSL contexts, one for each direction, which
 * get their key once, in the constructor. Both directions go through transform(), which sets the
 * vector again before the data. The directions share nothing but the constant vector and so can
 * run at the same time, while two calls in the same direction would disturb each other's context.
 */
#include "net/cipher.hpp"
#include "engine/basics/hex.hpp"
#include "engine/device/options.hpp"
#include <openssl/evp.h>
#include <stdexcept>

namespace {

constexpr size_t block = 16;

const unsigned char *bytes(std::string_view text) { return reinterpret_cast<const unsigned char *>(text.data()); }

// Runs one whole message through a context that keeps its key; returns the size of the result.
size_t transform(EVP_CIPHER_CTX *context, std::string_view IV, std::string_view from, char *to) {
    auto *out = reinterpret_cast<unsigned char *>(to);
    int size = 0, rest = 0;
    // The null cipher and key and the -1 keep what context() has set. Setting the vector also
    // discards whatever a failed message left in the context.
    if (!EVP_CipherInit_ex(context, nullptr, nullptr, nullptr, bytes(IV), -1) ||
        !EVP_CipherUpdate(context, out, &size, bytes(from), int(from.size())) ||
        !EVP_CipherFinal_ex(context, out + size, &rest))
        throw std::runtime_error("a message cannot be deciphered");
    return size_t(size + rest);
}

} // namespace

void CryptAES::Free::operator()(EVP_CIPHER_CTX *context) const { EVP_CIPHER_CTX_free(context); }

CryptAES::Context CryptAES::context(std::string_view key, bool encrypts) {
    Context context(EVP_CIPHER_CTX_new());
    if (key.size() != 32 || !context ||
        !EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, bytes(key), nullptr, encrypts))
        throw std::runtime_error("the cipher needs a key of 32 bytes");
    return context;
}

CryptAES::CryptAES(std::string_view key, std::string_view IV)
    : IV(IV), encryption(context(key, true)), decryption(context(key, false)) {
    if (IV.size() != block)
        throw std::runtime_error("the cipher needs a vector of 16 bytes");
}

void CryptAES::encrypt(std::string_view plain, std::string &out) {
    const size_t start = out.size();
    // Padding adds 1 to 16 bytes, so one block more is room enough: for 20 bytes the string first
    // grows by 36 and is then cut to 32 added bytes.
    out.resize(start + plain.size() + block);
    out.resize(start + transform(encryption.get(), IV, plain, out.data() + start));
}

std::string_view CryptAES::decrypt(std::span<char> cipher) {
    // The view points into the caller's buffer and is shorter than it, as the padding is gone.
    return {cipher.data(), transform(decryption.get(), IV, {cipher.data(), cipher.size()}, cipher.data())};
}

CryptAES cipher_of_settings() { return {bytes_of_hex(setting("cipher_key")), bytes_of_hex(setting("cipher_iv"))}; }
