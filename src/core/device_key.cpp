/*
 * Encrypts secrets for storage and derives the device's identifier, both from one 32-byte key.
 * device_key() hashes the random key kept in the store's folder together with the machine's id;
 * locked() and unlocked() pass the result to crypt(), and device_id() hashes it once more. A
 * locked secret is the hex form of nonce, ciphertext and tag in this order, and both directions
 * rely on that layout. A change of the key file or of the machine id therefore makes older secrets
 * unreadable and gives another device id.
 */
#include "core/device_key.hpp"
#include "engine/basics/hex.hpp"
#include "engine/basics/log.hpp"
#include "engine/device/store.hpp"
#include <fcntl.h>
#include <fstream>
#include <iterator>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>
#include <unistd.h>

namespace {

constexpr size_t key_size = 32, nonce_size = 12, tag_size = 16;

unsigned char *raw(std::string &bytes) { return reinterpret_cast<unsigned char *>(bytes.data()); }

std::string read_file(const std::filesystem::path &path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

// Only the user may read the file, from its first moment on.
void write_private_file(const std::filesystem::path &path, const std::string &bytes) {
    // The bytes go into a second file, which takes the real name only after they are written and
    // synced, so a failure midway leaves no half-written key under that name.
    auto unfinished = path;
    unfinished += ".new";
    int file = open(unfinished.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    const bool written =
        file >= 0 && write(file, bytes.data(), bytes.size()) == ssize_t(bytes.size()) && fsync(file) == 0;
    if (file >= 0)
        close(file);
    if (!written || rename(unfinished.c_str(), path.c_str()) != 0)
        log_line("{} cannot be written: the password will not be remembered", path.string());
}

std::string hashed(std::string key, std::string text) {
    std::string hash(key_size, '\0');
    HMAC(EVP_sha256(), key.data(), int(key.size()), raw(text), text.size(), raw(hash), nullptr);
    return hash;
}

// A random key in the data folder, mixed with the machine's own number, so that a copied folder is not enough.
std::string device_key() {
    // Drawn once per run, so that every call gives the same key even where there is no folder or
    // the file cannot be written.
    static const std::string of_this_run = random_bytes(key_size);
    const auto &folder = store().folder();
    std::string kept = folder.empty() ? of_this_run : read_file(folder / "device.key");
    // A missing file reads as an empty string and ends up here like one of the wrong length. The
    // new key opens nothing that was locked under an earlier one.
    if (kept.size() != key_size)
        write_private_file(folder / "device.key", kept = of_this_run);
    return hashed(kept, read_file("/etc/machine-id"));
}

// AES-256-GCM over `text`; `tag` is filled when locking and must match when unlocking.
std::string crypt(bool locking, std::string key, std::string nonce, std::string text, std::string &tag) {
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    std::string result(text.size(), '\0');
    int size = 0;
    EVP_CipherInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, raw(key), raw(nonce), locking);
    // GCM compares the tag in the final call, so it has to be set before that; when locking, the
    // tag exists only after it.
    if (!locking)
        EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, tag_size, tag.data());
    bool good = EVP_CipherUpdate(cipher.get(), raw(result), &size, raw(text), int(text.size())) == 1 &&
                EVP_CipherFinal_ex(cipher.get(), raw(result) + size, &size) == 1;
    if (locking)
        EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, tag_size, tag.data());
    return good ? result : "";
}

} // namespace

std::string random_bytes(size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(raw(bytes), int(count)) != 1)
        throw std::runtime_error("no random numbers");
    return bytes;
}

std::string locked(const std::string &secret) {
    // A fresh nonce each time, because GCM must not use one twice under the same key.
    std::string nonce = random_bytes(nonce_size), tag(tag_size, '\0');
    const std::string text = crypt(true, device_key(), nonce, secret, tag);
    return hex_of(nonce + text + tag);
}

std::string unlocked(const std::string &stored) {
    std::string bytes = bytes_of_hex(stored);
    // Even an empty secret takes 12 + 16 = 28 bytes; with fewer, the subtraction below would wrap
    // around.
    if (bytes.size() < nonce_size + tag_size)
        return "";
    std::string tag = bytes.substr(bytes.size() - tag_size);
    bytes.resize(bytes.size() - tag_size);
    return crypt(false, device_key(), bytes.substr(0, nonce_size), bytes.substr(nonce_size), tag);
}

std::string device_id() { return hex_of(hashed(device_key(), "device id").substr(0, 16)); }
