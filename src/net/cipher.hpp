#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>

struct evp_cipher_ctx_st;

// The packet cipher: AES-256 in CBC mode with PKCS7 padding. Each message starts anew from the same vector.
// Key and vector are settings shared with the servers. One thread may encrypt while another decrypts.
class CryptAES {
  public:
    CryptAES(std::string_view key, std::string_view IV); // 32 and 16 bytes

    void encrypt(std::string_view plain, std::string &out); // appends
    std::string_view decrypt(std::span<char> cipher);       // in place; throws where the bytes are no ciphertext

  private:
    struct Free {
        void operator()(evp_cipher_ctx_st *) const;
    };
    using Context = std::unique_ptr<evp_cipher_ctx_st, Free>;
    static Context context(std::string_view key, bool encrypts);

    const std::string IV;
    const Context encryption, decryption;
};

CryptAES cipher_of_settings(); // of every connection to the portal
