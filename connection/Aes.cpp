/*
 * Encrypts and decrypts messages with AES in two formats, using OpenSSL for the blocks but padding
 * of its own. The first format is a CBC chain that starts from the vector in the settings and ends
 * in random filler, a tag and a length byte. The second hides the length of its random front in
 * the first byte, links each block to two earlier values and ends in zeros. A key has to be set
 * first. Each call starts a new chain, so messages don't depend on each other, but it changes the
 * state in the context, so threads must not use one context at once.
 */
#include "connection/Aes.h"

#include <openssl/rand.h>

#include <algorithm>
#include <array>
#include <cstring>

#include "connection/Settings.h"

namespace {

constexpr int blockSize = 16;
using Block = std::array<uint8_t, blockSize>;

const uint8_t* bytesOf(const char* text) {
    return reinterpret_cast<const uint8_t*>(text);
}
uint8_t* bytesOf(char* text) {
    return reinterpret_cast<uint8_t*>(text);
}

// The cipher object is made for the first key and used again for later ones. OpenSSL's padding is
// off because the formats bring their own; with it, decryption would hold back the last block.
bool setKey(AesCipher& cipher, const EVP_CIPHER* type, const uint8_t* key, bool encrypts) {
    if (!cipher) cipher.reset(EVP_CIPHER_CTX_new());
    return cipher && EVP_CipherInit_ex(cipher.get(), type, nullptr, key, nullptr, encrypts) &&
           EVP_CIPHER_CTX_set_padding(cipher.get(), 0);
}

// Starts a new chain of blocks from that vector. The key stays.
void beginChain(const AesCipher& cipher, const uint8_t* vector) {
    // Null for type and key, and -1 for the direction, leave these as setKey made them.
    EVP_CipherInit_ex(cipher.get(), nullptr, nullptr, nullptr, vector, -1);
}
// The length has to be a multiple of 16, or OpenSSL would keep the rest back. It is zero when a
// text is shorter than one block.
void continueChain(const AesCipher& cipher, const uint8_t* in, int length, uint8_t* out) {
    int written = 0;
    if (length) EVP_CipherUpdate(cipher.get(), out, &written, in, length);
}

// Converts a single block that is chained to no other.
Block convert(const AesCipher& cipher, const Block& in) {
    Block out;
    // Mixing with a vector of zeros changes nothing, so CBC on one block is plain AES.
    beginChain(cipher, Block{}.data());
    continueChain(cipher, in.data(), blockSize, out.data());
    return out;
}

Block mix(Block a, const Block& b) {
    for (int i = 0; i < blockSize; ++i) a[i] ^= b[i];
    return a;
}

// The next block of method 4 is chained to both of these.
struct Link {
    Block cipher{};
    Block mixed{};  // the text, mixed with the cipher before it
};

constexpr int frontOf2 = 3, endOf2 = 7;  // bytes that method 4 adds in front and behind, besides the random filler

}  // namespace

int lyndapi_zaes_setkey2(lyndapi_zaes* context, const uint8_t* key, int bits) {
    if (!context || !key) return -1;
    const EVP_CIPHER* type = bits == 128   ? EVP_aes_128_cbc()
                             : bits == 192 ? EVP_aes_192_cbc()
                             : bits == 256 ? EVP_aes_256_cbc()
                                           : nullptr;
    const bool set =
        type && setKey(context->encryption, type, key, true) && setKey(context->decryption, type, key, false);
    return set ? 0 : -2;
}

// Adds between 6 and 21 bytes, so that the tag and the length byte have room. A rest of 10 still
// fits: 10 becomes 16, but 11 becomes 32.
int lyndapi_zaes_encrypt_len(int length) {
    if (length < 1) return -1;
    const int rest = length % blockSize;
    return length + (rest <= 10 ? 16 : 32) - rest;
}

int lyndapi_zaes_encrypt(const char* plain, int length, const lyndapi_zaes* context, char* out, int* capacity) {
    if (!plain || length < 1 || !context || !out || !capacity) return -1;
    const int total = lyndapi_zaes_encrypt_len(length);
    if (*capacity < total) return -2;
    *capacity = total;

    const auto& tag = connectionSettings().paddingTag;
    // Whole blocks are encrypted straight from the text. The tail takes the rest and the padding,
    // 16 or 32 bytes. For 27 bytes the total is 48: one whole block, then 11 bytes of text and 21
    // of padding.
    const int rest = length % blockSize, whole = length - rest;
    std::array<uint8_t, 2 * blockSize> tail;
    uint8_t* end = tail.data() + total - whole;
    uint8_t* filler = std::copy_n(bytesOf(plain) + whole, rest, tail.data());
    *--end = static_cast<uint8_t>(total - length);
    // The padding is built from the back: first the length byte, then the tag before it. Random
    // bytes fill what is left up to the text.
    end = std::copy_backward(tag.begin(), tag.end(), end);
    RAND_bytes(filler, static_cast<int>(end - filler));

    beginChain(context->encryption, connectionSettings().initialVector.data());
    continueChain(context->encryption, bytesOf(plain), whole, bytesOf(out));
    continueChain(context->encryption, tail.data(), total - whole, bytesOf(out) + whole);
    return 0;
}

// The buffer must hold the padding too: a message of 48 bytes needs 48, even if its text has 27.
// From -3 on, the errors come after out has been written, and the capacity stays as it was.
int lyndapi_zaes_decrypt(const char* cipher, int length, const lyndapi_zaes* context, char* out, int* capacity) {
    if (!cipher || length < 1 || length % blockSize || !context || !out || !capacity) return -1;
    if (*capacity < length) return -2;
    beginChain(context->decryption, connectionSettings().initialVector.data());
    continueChain(context->decryption, bytesOf(cipher), length, bytesOf(out));

    const auto& tag = connectionSettings().paddingTag;
    const uint8_t* last = bytesOf(out) + length - 1;
    if (!std::equal(tag.begin(), tag.end(), last - tag.size())) return -3;
    const int plain = length - *last;
    if (plain <= 0) return -4;
    // The length must be one that encryption would have produced. With 48 bytes, a last byte of 21
    // gives 27, which fits; 5 gives 43, which would have become 64 bytes.
    if (lyndapi_zaes_encrypt_len(plain) != length) return -5;
    *capacity = plain;
    return 0;
}

int lyndapi_zaes_encrypt2_len(int length) {
    return (length + frontOf2 + endOf2 + blockSize - 1) / blockSize * blockSize;
}

int lyndapi_zaes_encrypt2(const char* plain, int length, const lyndapi_zaes* context, char* out, int* capacity) {
    if (!plain || length < 1 || !context || !out || !capacity) return -1;
    const int total = lyndapi_zaes_encrypt2_len(length);
    if (*capacity < total) return -2;
    *capacity = total;

    // Between 0 and 15, as the total is the next multiple of 16, so it fits in four bits. A text
    // of 20 bytes gives a total of 32 and a filler of 2.
    const int filler = total - length - frontOf2 - endOf2;
    RAND_bytes(bytesOf(out), frontOf2 + filler);
    // The low four bits tell the filler's length, the upper ones stay random.
    out[0] = static_cast<char>((out[0] & 0xf0) | filler);
    // The random bytes are already in out by now, so the text must not lie in the same buffer.
    std::memcpy(out + frontOf2 + filler, plain, length);
    std::memset(out + total - endOf2, 0, endOf2);

    Link before;
    for (uint8_t* at = bytesOf(out); at != bytesOf(out) + total; at += blockSize) {
        Block text;
        std::copy_n(at, blockSize, text.begin());
        const Block mixed = mix(text, before.cipher);
        // The text is mixed with the cipher block before it, encrypted, then mixed with the
        // previous mixed text. For the first block both are zero. Decryption undoes these steps in
        // reverse order.
        before = {mix(convert(context->encryption, mixed), before.mixed), mixed};
        std::ranges::copy(before.cipher, at);
    }
    return 0;
}

int lyndapi_zaes_decrypt2(const char* cipher, int length, const lyndapi_zaes* context, char* out, int* capacity) {
    if (!cipher || length < blockSize || length % blockSize || !context || !out || !capacity) return -1;
    Link before;
    int begin = 0, end = 0;
    uint8_t behind = 0;
    for (int at = 0; at < length; at += blockSize) {
        Block sent;
        std::copy_n(bytesOf(cipher) + at, blockSize, sent.begin());
        const Block mixed = convert(context->decryption, mix(sent, before.mixed));
        const Block text = mix(mixed, before.cipher);
        before = {sent, mixed};
        if (!at) {
            // Only the first block tells where the text begins, so the sizes are checked here,
            // before anything is written to out. In a message of 16 bytes a filler of 7 would
            // begin at 10, behind the end at 9, and is refused.
            begin = frontOf2 + (text[0] & 0x0f);
            end = length - endOf2;
            if (end < begin || end - begin > *capacity) return -2;
        }
        for (int i = 0; i < blockSize; ++i) {
            const int place = at + i;
            if (place >= end) {
                // Collects the bits of all closing bytes. A single one that isn't zero makes the
                // whole message fail, though the text is in out by then.
                behind |= text[i];
            } else if (place >= begin) {
                out[place - begin] = static_cast<char>(text[i]);
            }
        }
    }
    if (behind) return -5;
    *capacity = end - begin;
    return 0;
}
