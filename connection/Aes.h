#pragma once

#include <openssl/evp.h>

#include <cstdint>
#include <memory>

struct AesCipherDeleter {
    void operator()(EVP_CIPHER_CTX* cipher) const { EVP_CIPHER_CTX_free(cipher); }
};
using AesCipher = std::unique_ptr<EVP_CIPHER_CTX, AesCipherDeleter>;

// Both key schedules of one AES key.
struct lyndapi_zaes {
    AesCipher encryption;
    AesCipher decryption;
};

// -1 for a null pointer, -2 for a key that has not 128, 192 or 256 bits.
int lyndapi_zaes_setkey2(lyndapi_zaes* context, const uint8_t* key, int bits);

// Method 3: CBC over the text, random filler, the tag that both sides know, and the length of all that padding.
// `capacity` is that of `out`, and then the length of the result. Each returns 0, or which check failed.
int lyndapi_zaes_encrypt_len(int length);
int lyndapi_zaes_encrypt(const char* plain, int length, const lyndapi_zaes* context, char* out, int* capacity);
int lyndapi_zaes_decrypt(const char* cipher, int length, const lyndapi_zaes* context, char* out, int* capacity);

// Method 4: filler in front, seven zeros behind, and each block chained to both the cipher and the text before it.
int lyndapi_zaes_encrypt2_len(int length);
int lyndapi_zaes_encrypt2(const char* plain, int length, const lyndapi_zaes* context, char* out, int* capacity);
int lyndapi_zaes_decrypt2(const char* cipher, int length, const lyndapi_zaes* context, char* out, int* capacity);
