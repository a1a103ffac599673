/*
 * Sets the key of a connection and encrypts or decrypts bodies with it. The ack names the way the
 * key is made: bytes that the server sends, or the MD5 digest of the Diffie-Hellman secret. Either
 * goes through useKey into stKey and from there into the AES schedules in stAES, which the
 * conversions use, so a key must be in place before the first encrypted body.
 */
#include "connection/Handle.h"

namespace {

constexpr int keyBits = 128;

int useKey(tagLYNDApiHandle* handle, const void* key, int length) {
    // A key shorter than the cipher's is filled up with zeros.
    handle->stKey = {};
    handle->stKey.bLength = static_cast<uint8_t>(length);
    std::memcpy(handle->stKey.szValue, key, length);
    return lyndapi_set_key(handle);
}

int agreeOnKey(tagLYNDApiHandle* handle, const lynd::HALVICRawDHRsp& answer) {
    if (!handle->pstDH) return LYND_NO_DH;
    const auto* peer = reinterpret_cast<const uint8_t*>(answer.szDH_B);
    const auto secret = lyndapi_dh_agree(*handle->pstDH, peer, answer.wB_size);
    uint8_t digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    if (secret.empty() || !EVP_Digest(secret.data(), secret.size(), digest, &length, EVP_md5(), nullptr)) {
        return LYND_DH_COMPUTE_FAILED;
    }
    // MD5 yields 16 bytes, just what the 128-bit cipher key takes.
    return useKey(handle, digest, static_cast<int>(length));
}

bool isAes(int method) {
    return method == LYND_ENCRYPT_AES || method == LYND_ENCRYPT_AES2;
}

// What `lyndapi_encrypt` and `lyndapi_decrypt` have in common. `convert` is for method 3, `convert2` for method 4.
using Conversion = int(const char*, int, const lyndapi_zaes*, char*, int*);
int convertBody(tagLYNDApiHandle* handle, const char* in, int length, char* out, int* capacity, Conversion convert,
                Conversion convert2, int failure) {
    if (!handle) return LYND_NO_HANDLE;
    if (!in || length < 1 || !out || !capacity || *capacity < 1) return LYND_BAD_ARGUMENT;
    // Comes before the key check, since a plain copy needs no key.
    if (handle->iEncMethod == LYND_ENCRYPT_NONE) {
        if (*capacity < length) return LYND_NO_ROOM;
        std::memcpy(out, in, length);
        *capacity = length;
        return LYND_OK;
    }
    if (!handle->stKey.bLength) return LYND_BAD_KEY;
    if (!isAes(handle->iEncMethod)) return LYND_BAD_ENCRYPT_METHOD;
    Conversion* chosen = handle->iEncMethod == LYND_ENCRYPT_AES ? convert : convert2;
    // Whichever check failed, the caller gets one code for the direction.
    return chosen(in, length, &handle->stAES, out, capacity) ? failure : LYND_OK;
}

}  // namespace

int lyndapi_set_key(tagLYNDApiHandle* handle) {
    if (handle->iEncMethod == LYND_ENCRYPT_NONE) return LYND_OK;
    if (!handle->stKey.bLength) return LYND_BAD_KEY;
    if (!isAes(handle->iEncMethod)) return LYND_BAD_ENCRYPT_METHOD;
    const auto* key = reinterpret_cast<const uint8_t*>(handle->stKey.szValue);
    // Takes 16 bytes whatever bLength says; the zeros that useKey leaves behind a short key are
    // part of it.
    return lyndapi_zaes_setkey2(&handle->stAES, key, keyBits) ? LYND_BAD_KEY : LYND_OK;
}

int lyndapi_on_ack_key(tagLYNDApiHandle* handle) {
    const lynd::LYNDAckHead& ack = handle->stRecvHead.stExtend.stAck;
    switch (ack.bKeyMethod) {
        case LYND_KEY_MAKING_NONE:
            // A length of 0 means no key: with AES chosen, later conversions end in LYND_BAD_KEY
            // instead of using the old schedules.
            handle->stKey = {};
            return LYND_OK;
        case LYND_KEY_MAKING_SERVER:
            // The handle follows the server's choice, even if the client had asked for another
            // mode.
            handle->iKeyMode = LYND_KEY_MAKING_SERVER;
            return useKey(handle, ack.stKeyInfo.stKey.szValue, ack.stKeyInfo.stKey.bLength);
        case LYND_KEY_MAKING_DH:
            return agreeOnKey(handle, ack.stKeyInfo.stRspByRawDH);
        // LYND_KEY_MAKING_INAUTH ends here as well, since it has no case above.
        default:
            return LYND_BAD_KEY_MODE;
    }
}

int lyndapi_encrypt_len(int method, int length) {
    // An empty body stays empty and gets no padding: 0 gives 0 for any method, even an unknown
    // one.
    if (!length || method == LYND_ENCRYPT_NONE) return length;
    if (method == LYND_ENCRYPT_AES) return lyndapi_zaes_encrypt_len(length);
    return method == LYND_ENCRYPT_AES2 ? lyndapi_zaes_encrypt2_len(length) : -1;
}

int lyndapi_encrypt(tagLYNDApiHandle* handle, const char* plain, int length, char* out, int* capacity) {
    return convertBody(handle, plain, length, out, capacity, lyndapi_zaes_encrypt, lyndapi_zaes_encrypt2,
                       LYND_ENCRYPT_FAILED);
}

int lyndapi_decrypt(tagLYNDApiHandle* handle, const char* cipher, int length, char* out, int* capacity) {
    return convertBody(handle, cipher, length, out, capacity, lyndapi_zaes_decrypt, lyndapi_zaes_decrypt2,
                       LYND_DECRYPT_FAILED);
}
