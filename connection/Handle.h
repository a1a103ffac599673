#pragma once

#include <memory>
#include <string_view>

#include "connection/Aes.h"
#include "connection/Head.h"
#include "connection/KeyExchange.h"
#include "connection/LoginPayloads.records.h"
#include "connection/LyndApi.h"

enum LyndState {
    LYND_IDLE = 0,
    LYND_CONNECTING = 1,
    LYND_SYN_SENT = 2,
    LYND_AUTH_SENT = 3,
    LYND_AUTHENTICATED = 4,  // or waiting in the server's queue
    LYND_READY = 5,
    LYND_STOPPED = 6,
};

// Whole frames on their way out.
struct LyndSendBuffer {
    std::unique_ptr<char[]> data;
    int capacity = 0;
    int pending = 0;
};

// Bytes as they came in. A length of 0 stands for a frame whose head is not parsed yet.
struct LyndReceiveBuffer {
    std::unique_ptr<char[]> data;
    int capacity = 0;
    int offset = 0;
    int held = 0;
    int frameLength = 0;
    int nextLength = 0;

    char* begin() const { return data.get() + offset; }
    void moveToStart();
};

struct LyndPlainBuffer {
    std::unique_ptr<char[]> data;
    int capacity = 0;
};

struct tagLYNDApiHandle {
    int iSocket = -1;
    uint32_t dwServiceID = 0;
    int iPlatform = 0;
    int iAuthType = 0;
    int iEncMethod = 0;
    int iKeyMode = 0;
    int iInited = 0;
    uint32_t dwSeq = 0;  // of the next frame

    // Who logs in, and with what. The auth type tells which of these records are used.
    lynd::HALVICAccount stAccount;
    lynd::HALVICAuthAppID stSorelAppID;
    sorel::HALVICSorelO2Code stSorelCode;
    sorel::HALVICSorelO2ATK stSorelATK;
    sorel::HALVICSorelO2RTK stSorelRTK;
    lynd::HALVICAuthAppID stLumoAppID;
    lumo::HALVICLumoO2ATKAuth stLumoATK;
    lynd::HALVICAuthAppID stPlainAppID;
    lynd::HALVICAuthData stPlainToken;
    lynd::HALVICAuthAppID stAppID;  // used by the second generation of calls
    lynd::HALVICO2UnifiedAuth stTokens;

    lynd::HALVICKey stKey;
    lyndapi_zaes stAES;
    std::unique_ptr<tagLYNDDH> pstDH;

    int iState = LYND_IDLE;
    lynd::LYNDRelay stRelay;

    int iBuffLen = 0;  // the largest payload
    LyndReceiveBuffer stReceive;
    lynd::LYNDHead stRecvHead;
    lynd::LYNDHead stNextHead;
    LyndPlainBuffer stPayload;
    lynd::LYNDBody stRecvBody;
    LyndSendBuffer stSend;
    lynd::LYNDHead stSendHead;
    LyndPlainBuffer stStaging;
    lynd::LYNDBody stSendBody;

    int iStopped = 0;  // whether the server has stopped the client
    int iReason = 0;
    int iExErrorCode = 0;
    int iTriggered = 0;  // the server has put the client in its queue
    lynd::LYNDWaitBody stQueue;
    bool bRelayRefused = false;
    bool bTokenRefreshed = false;

    const char* pszLastBrexError = "";  // of the last record that did not pack or unpack
    int iLastUnexpectedCmd = 0;
    int iCompressMethod = 0;
    int iCompressLimit = 0;
    int iSockError = 0;  // stays once it is set
    int iVersion = 0;    // generation of the calls that made the handle
};

// Set-up.
int lyndapi_init_ex(tagLYNDApiHandle* handle, uint32_t serviceId, int platform, int authType, int encMethod,
                    int keyMode, int buffLen, bool check);
int lyndapi_normalize(tagLYNDApiHandle* handle);

// Keys and bodies.
int lyndapi_set_key(tagLYNDApiHandle* handle);
int lyndapi_encrypt_len(int method, int length);  // -1 for an unknown method
int lyndapi_encrypt(tagLYNDApiHandle* handle, const char* plain, int length, char* out, int* capacity);
int lyndapi_decrypt(tagLYNDApiHandle* handle, const char* cipher, int length, char* out, int* capacity);

// Frames. What is sent has its head in `stSendHead` and its plain body in `stStaging`; what is received leaves
// them in `stRecvHead` and `stPayload`.
void lyndapi_begin_frame(tagLYNDApiHandle* handle, lynd::Command command);
int lyndapi_encrypt_and_send_pkg(tagLYNDApiHandle* handle, int bodyLength, int timeoutMs);
int lyndapi_send_body(tagLYNDApiHandle* handle, int timeoutMs);  // packs `stSendBody` first
int lyndapi_recv_and_decrypt_pkg(tagLYNDApiHandle* handle, int* length, int timeoutMs);
int lyndapi_unpack_body(tagLYNDApiHandle* handle, int length);  // into `stRecvBody`
int lyndapi_on_ack_key(tagLYNDApiHandle* handle);
// Keeps the text of the error that a record returned, and returns `result`.
int lyndapi_brex_failure(tagLYNDApiHandle* handle, int brexResult, int result);

// The token slots of the unified record are smaller than what a server may send: a longer token is not kept, since
// a cut one would be worth nothing.
void lyndapi_keep_token(lynd::HALVICO2Token& slot, uint8_t& has, const void* token, int length);

int lyndapi_compress(tagLYNDApiHandle* handle, const char* data, int size, std::unique_ptr<char[]>* out,
                     int* outSize);
int lyndapi_close_url(tagLYNDApiHandle* handle);

// Copies a text of at most `limit` bytes into a record's counted bytes.
template <class Byte, size_t capacity>
int lyndapi_set_bytes(uint16_t& size, Byte (&bytes)[capacity], const void* text, int length,
                      int limit = capacity) {
    if (length > limit) return LYND_TOO_LONG;
    size = static_cast<uint16_t>(length);
    std::memcpy(bytes, text, length);
    return LYND_OK;
}
