/*
 * Checks the bytes that the connection library reads and writes, without a socket or a server. The
 * frame tests unpack handwritten hex text and compare it with the fields, and one head goes the
 * other way through pack. The encryption tests seal a text with the library and open it again,
 * once with OpenSSL alone so that the padding can be seen. The last test looks up texts for result
 * codes.
 */
#include <gtest/gtest.h>

#include "connection/Aes.h"
#include "connection/Head.h"
#include "connection/LoginPayloads.records.h"
#include "connection/Result.h"
#include "connection/Settings.h"

using namespace std::string_literals;

namespace {

// Drops the blanks first and then reads two digits at a time, so "33 66" becomes the bytes 0x33
// and 0x66. Give it an even number of digits, else the last one makes a byte of its own.
std::string hex(const std::string& digits) {
    std::string text;
    for (const char digit : digits) text += digit == ' ' ? "" : std::string(1, digit);
    std::string bytes;
    for (size_t i = 0; i < text.size(); i += 2) {
        bytes += static_cast<char>(std::stoi(text.substr(i, 2), nullptr, 16));
    }
    return bytes;
}

int unpack(lynd::LYNDHead& head, const std::string& bytes) {
    return head.unpack(bytes.data(), bytes.size());
}

}  // namespace

// Bytes as real servers and clients write them.
TEST(Frames, HeadsAsTheyTravel) {
    lynd::LYNDHead head;
    const std::string key(16, 'k');
    // 21 bytes of base, 2 more and the 16 of the key make 39. The nine that follow in the next
    // line bring it to 48, the 0x30 announced here.
    const std::string ack = hex("3366 0005 0008 1002 00 00000001 00000030 00000000 02 10") + key;
    ASSERT_EQ(unpack(head, ack + hex("01 00000400 00000000")), 0);
    EXPECT_EQ(head.stBase.dwHeadLen, 48u);
    EXPECT_EQ(head.stExtend.stAck.stKeyInfo.stKey.bLength, 16);
    EXPECT_EQ(head.stExtend.stAck.bCompressMethod, 1);

    std::string old = ack;
    // Numbers travel with the high byte first, so byte 3 is the low one of the head's version and
    // byte 16 the low one of its length.
    old[3] = 4;
    old[16] = 39;
    ASSERT_EQ(unpack(head, old), 0) << "version 4 ends behind the key";
    // The same head held a 1 here from the frame before, so the 0 shows that unpack resets what an
    // older version doesn't send.
    EXPECT_EQ(head.stExtend.stAck.bCompressMethod, 0);
    EXPECT_EQ(head.stExtend.stAck.dwCompressLimit, 1024u);

    EXPECT_EQ(unpack(head, ack), -2) << "it announces more than is here";
    for (const char version : {0, 6}) {
        old[3] = version;
        EXPECT_EQ(unpack(head, old), -20);
    }

    head = {};
    // The head's version and length aren't set, yet the expected bytes have both: pack fills in 5
    // and 0x15, which is 21, the base alone.
    head.stBase = {.wMagic = lynd::magic, .wBodyVersion = 8, .wCommand = 0x5001, .dwSequence = 7, .dwBodyLen = 16};
    char bytes[64];
    uint32_t size = 0;
    ASSERT_EQ(head.pack(bytes, sizeof bytes, &size), 0);
    EXPECT_EQ(std::string(bytes, size), hex("3366 0005 0008 5001 00 00000007 00000015 00000010"));
    EXPECT_EQ(head.pack(bytes, 20), -1);
}

TEST(Frames, BodiesOfOlderVersions) {
    lynd::LYNDBody body;
    const std::string stop = hex("00000008");
    ASSERT_EQ(body.unpack(lynd::serverStopCommand, stop.data(), stop.size(), nullptr, 1), 0);
    EXPECT_EQ(body.stSStop.dwCode, 8u);
    EXPECT_EQ(body.stSStop.dwExErrCode, 0u);

    // The limit of 1024 below can't come from zeros, so it is the default for a field that version
    // 7 lacks.
    const std::string bingo(20, '\0');
    ASSERT_EQ(body.unpack(lynd::bingoCommand, bingo.data(), bingo.size(), nullptr, 7), 0);
    EXPECT_EQ(body.stBingo.dwCompressLimit, 1024u);

    lynd::HALVICO2UnifiedAuth tokens;
    // The closing zero of each literal is its fourth byte.
    EXPECT_EQ(tokens.unpack("\0\0\0", 4, nullptr, 4), -9);
    EXPECT_EQ(tokens.unpack("\2\0\0", 4), -7);
}

// Decrypted with the encryption library alone, the text still has the padding that the servers check.
TEST(Encryption, IsChainedAndPaddedAsAgreed) {
    const std::string key = "0123456789abcdef", text = "a text of 27 characters....";
    lyndapi_zaes aes;
    ASSERT_EQ(lyndapi_zaes_setkey2(&aes, reinterpret_cast<const uint8_t*>(key.data()), 128), 0);
    char sealed[64];
    // Room on the way in, length on the way out.
    int size = sizeof sealed;
    ASSERT_EQ(lyndapi_zaes_encrypt(text.data(), text.size(), &aes, sealed, &size), 0);
    ASSERT_EQ(size, 48);

    const auto& settings = connectionSettings();
    const AesCipher plain(EVP_CIPHER_CTX_new());
    std::string opened(size, '\0');
    int length = 0;
    EVP_DecryptInit_ex(plain.get(), EVP_aes_128_cbc(), nullptr, reinterpret_cast<const uint8_t*>(key.data()),
                       settings.initialVector.data());
    // With its own padding on, OpenSSL would hold back the last block. Without it, one update
    // gives all 48 bytes and no final call is needed.
    EVP_CIPHER_CTX_set_padding(plain.get(), 0);
    EVP_DecryptUpdate(plain.get(), reinterpret_cast<uint8_t*>(opened.data()), &length,
                      reinterpret_cast<const uint8_t*>(sealed), size);
    EXPECT_EQ(opened.substr(0, text.size()), text);
    // 27 characters and at least 6 bytes of padding need 48 bytes, so 21 are added: 15 to fill,
    // the tag at 42 to 46, and the count 21 at the end.
    EXPECT_EQ(opened.substr(42, 5), std::string(settings.paddingTag.begin(), settings.paddingTag.end()));
    EXPECT_EQ(opened.back(), 21);
}

TEST(Encryption, EveryLengthComesBack) {
    lyndapi_zaes aes;
    const uint8_t key[32] = {1, 2, 3};
    EXPECT_EQ(lyndapi_zaes_setkey2(&aes, key, 100), -2);
    ASSERT_EQ(lyndapi_zaes_setkey2(&aes, key, 128), 0);
    // Both methods go through the same loop, each with the function that foretells its length.
    const struct {
        decltype(&lyndapi_zaes_encrypt) encrypt, decrypt;
        decltype(&lyndapi_zaes_encrypt_len) lengthOf;
    } methods[] = {{lyndapi_zaes_encrypt, lyndapi_zaes_decrypt, lyndapi_zaes_encrypt_len},
                   {lyndapi_zaes_encrypt2, lyndapi_zaes_decrypt2, lyndapi_zaes_encrypt2_len}};
    for (const auto& method : methods) {
        for (int length = 1; length < 70; ++length) {
            const std::string text(length, 'x');
            std::string sealed(method.lengthOf(length), '\0'), opened(sealed.size(), '\0');
            int size = sealed.size(), plain = opened.size();
            ASSERT_EQ(method.encrypt(text.data(), length, &aes, sealed.data(), &size), 0);
            ASSERT_EQ(size, static_cast<int>(sealed.size()));
            ASSERT_EQ(method.decrypt(sealed.data(), size, &aes, opened.data(), &plain), 0) << length;
            EXPECT_EQ(opened.substr(0, plain), text);

            int tooSmall = size - 1;
            EXPECT_EQ(method.encrypt(text.data(), length, &aes, sealed.data(), &tooSmall), -2);
            sealed[size - 1] ^= 1;
            // The decryption before has put the text's length here, so the room must be set anew.
            plain = opened.size();
            EXPECT_LT(method.decrypt(sealed.data(), size, &aes, opened.data(), &plain), 0);
            EXPECT_EQ(method.decrypt(sealed.data(), size - 1, &aes, opened.data(), &plain), -1);
        }
    }
    // Tag and count take 6 bytes: 10 + 6 fills one block, 11 + 6 = 17 needs a second.
    EXPECT_EQ(lyndapi_zaes_encrypt_len(10), 16);
    EXPECT_EQ(lyndapi_zaes_encrypt_len(11), 32);
    EXPECT_EQ(lyndapi_zaes_encrypt_len(16), 32);
}

TEST(Results, HaveTexts) {
    EXPECT_STREQ(lyndapi_error_string(LYND_SERVER_FULL), "bastel svr is full");
    EXPECT_STREQ(lyndapi_error_string(-53), "create test game signature fail");
    EXPECT_STREQ(lyndapi_error_string(-54), "unknown error");
    EXPECT_STREQ(lyndapi_error_string(1), "unknown error");
}
