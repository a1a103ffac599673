#pragma once

#include <cstdint>

#include "connection/Result.h"

// The client of the connection protocol: one handle a connection. A handle is made, initialised, told who logs in,
// connected, used, closed and destroyed; after a failure the caller begins with a new one. It belongs to one
// thread at a time. Every function returns 0 or a code of `LyndResult`; -1 stands for a null handle.

enum tagPlatformID { LYND_PLATFORM_PHONE = 101 };

enum tagAuthType {
    LYND_AUTH_NONE = 0,
    LYND_AUTH_SOREL_CODE = 1,
    LYND_AUTH_SOREL_REFRESH_TOKEN = 2,
    LYND_AUTH_LUMO_ACCESS_TOKEN = 3,
    LYND_AUTH_UNIFIED_SIGNATURE = 4,
    LYND_AUTH_UNIFIED_TOKEN = 0x7fff,  // only lyndapi_create_and_init sets it
};

enum tagEncryptMethod { LYND_ENCRYPT_NONE = 0, LYND_ENCRYPT_AES = 3, LYND_ENCRYPT_AES2 = 4 };

enum tagKeyMaking {
    LYND_KEY_MAKING_NONE = 0,
    LYND_KEY_MAKING_INAUTH = 1,  // the key comes with the login
    LYND_KEY_MAKING_SERVER = 2,  // the server sends it
    LYND_KEY_MAKING_DH = 3,      // both sides agree on it
};

struct tagLYNDAccount {
    enum Type : uint16_t { numericId = 1, lumoOpenId = 2, sorelOpenId = 3 };  // others travel as they are
    enum Format : int32_t { number32 = 0, number64 = 1, text = 2 };

    uint16_t uType = 0;
    int32_t uFormat = number32;
    union {
        char szID[256];
        uint32_t dwUINT32;
        uint64_t ullUINT64;
    } stAccountValue{};
    uint64_t ullUid = 0;
};

struct tagLYNDApiHandle;

// First generation: create, init, then token, app id and account.
int lyndapi_create(tagLYNDApiHandle** handle);
int lyndapi_init(tagLYNDApiHandle* handle, uint32_t serviceId, int platform, int authType, int encMethod,
                 int keyMode, int buffLen);
int lyndapi_set_token(tagLYNDApiHandle* handle, const char* token, int length);
int lyndapi_set_appid(tagLYNDApiHandle* handle, const char* appId, int length);
int lyndapi_set_account(tagLYNDApiHandle* handle, const tagLYNDAccount* account);

// Second generation: all of it at once, with any platform's token, then the security of the connection.
int lyndapi_create_and_init(tagLYNDApiHandle** handle, uint32_t serviceId, const char* appId, int appIdLength,
                            int buffLen, const tagLYNDAccount* account, const char* token, int tokenLength);
int lyndapi_set_account_ex(tagLYNDApiHandle* handle, const tagLYNDAccount* account, const char* token,
                           int tokenLength);
int lyndapi_set_security_info(tagLYNDApiHandle* handle, int encMethod, int keyMode, const char* dhPrime);

// Connects and runs the whole handshake. The budget is for all of it.
int lyndapi_start_connection(tagLYNDApiHandle* handle, const char* url, int timeoutMs);
int lyndapi_get_socket(tagLYNDApiHandle* handle, int* sock);

// One payload is one frame.
// LYND_PARTLY_SENT: the whole frame is queued here, and the rest of it leaves before anything else.
int lyndapi_send(tagLYNDApiHandle* handle, const char* data, int size, int timeoutMs);
int lyndapi_flush(tagLYNDApiHandle* handle);
// Counts the frames that were queued. If a send fails and this hasn't grown, nothing of it will ever be sent.
uint32_t lyndapi_get_sequence(const tagLYNDApiHandle* handle);
// LYND_INCOMPLETE: there is no whole frame yet. `size` is the room in `buffer`, and then the payload's length.
int lyndapi_recv(tagLYNDApiHandle* handle, char* buffer, int* size, int timeoutMs);
// Like `lyndapi_recv`, without a copy: the payload is valid until the next call that receives.
int lyndapi_peek(tagLYNDApiHandle* handle, const char** data, int* size, int timeoutMs);

// The first tells more after LYND_PEER_STOPPED, the second after LYND_UNEXPECTED_COMMAND.
int lyndapi_query_stopped(tagLYNDApiHandle* handle, int* stopped, int* reason);
int lyndapi_get_last_unexpected_cmd(tagLYNDApiHandle* handle);

int lyndapi_stop_session(tagLYNDApiHandle* handle, int timeoutMs);
int lyndapi_close_connection(tagLYNDApiHandle* handle);
int lyndapi_fini(tagLYNDApiHandle* handle);  // the socket stays as it is
int lyndapi_destroy(tagLYNDApiHandle** handle);
