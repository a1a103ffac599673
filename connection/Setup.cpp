#include <new>

#include "connection/Handle.h"

namespace {

constexpr uint32_t lumoExpiry = 0x0fffffff;
constexpr int longestPlatformAppId = 32;
constexpr int longestId = 255;
constexpr int roomAround = 5872;  // for heads, handshake bodies and padding beside the payload
constexpr int plainRoom = 64;

bool isSecondGeneration(const tagLYNDApiHandle* handle) {
    return handle->iVersion != 0;
}

// 0 for the auth types that the first generation knows.
int IsV1AuthType(int authType) {
    return authType < LYND_AUTH_NONE || authType > LYND_AUTH_UNIFIED_SIGNATURE;
}

template <class Buffer>
bool allocate(Buffer& buffer, int capacity) {
    buffer.data.reset(new (std::nothrow) char[capacity]);
    buffer.capacity = buffer.data ? capacity : 0;
    return buffer.data != nullptr;
}

void freeBuffers(tagLYNDApiHandle* handle) {
    handle->stSend = {};
    handle->stReceive = {};
    handle->stPayload = {};
    handle->stStaging = {};
}

int lyndapi_init_buffer(tagLYNDApiHandle* handle) {
    const int frames = 2 * (handle->iBuffLen + roomAround), plain = handle->iBuffLen + plainRoom;
    if (allocate(handle->stSend, frames) && allocate(handle->stReceive, frames) &&
        allocate(handle->stPayload, plain) && allocate(handle->stStaging, plain)) {
        return LYND_OK;
    }
    freeBuffers(handle);
    return LYND_NO_MEMORY;
}

uint16_t typeOnWire(uint16_t type) {
    if (type == tagLYNDAccount::lumoOpenId) return lynd::lumoAccount;
    return type == tagLYNDAccount::sorelOpenId ? uint16_t{lynd::sorelAccount} : type;
}

void setNumber32(lynd::HALVICAccount& account, const tagLYNDAccount& given) {
    account.bFormat = lynd::number32;
    account.stValue.dwUINT32 = given.stAccountValue.dwUINT32;
}

void setNumber64(lynd::HALVICAccount& account, const tagLYNDAccount& given) {
    account.bFormat = lynd::number64;
    account.stValue.ullUINT64 = given.stAccountValue.ullUINT64;
}

void setText(lynd::HALVICAccount& account, const tagLYNDAccount& given) {
    account.bFormat = lynd::text;
    std::memcpy(account.stValue.szSTRING, given.stAccountValue.szID, sizeof given.stAccountValue.szID);
}

bool carriesText(const tagLYNDAccount& account) {
    if (account.uType == tagLYNDAccount::numericId) return false;
    return account.uType == tagLYNDAccount::lumoOpenId || account.uType == tagLYNDAccount::sorelOpenId ||
           (account.uFormat != tagLYNDAccount::number32 && account.uFormat != tagLYNDAccount::number64);
}

}  // namespace

int lyndapi_create(tagLYNDApiHandle** handle) {
    if (!handle) return LYND_BAD_ARGUMENT;
    *handle = new (std::nothrow) tagLYNDApiHandle;
    return *handle ? LYND_OK : LYND_NO_MEMORY;
}

int lyndapi_init(tagLYNDApiHandle* handle, uint32_t serviceId, int platform, int authType, int encMethod,
                 int keyMode, int buffLen) {
    if (!handle) return LYND_NO_HANDLE;
    if (IsV1AuthType(authType) || isSecondGeneration(handle)) return LYND_BAD_ARGUMENT;
    return lyndapi_init_ex(handle, serviceId, platform, authType, encMethod, keyMode, buffLen, true);
}

int lyndapi_init_ex(tagLYNDApiHandle* handle, uint32_t serviceId, int platform, int authType, int encMethod,
                    int keyMode, int buffLen, bool check) {
    if (!handle) return LYND_NO_HANDLE;
    if (handle->iInited) return LYND_OK;
    if (buffLen < 1) return LYND_BAD_ARGUMENT;
    const int generation = handle->iVersion;
    *handle = {};
    handle->iVersion = generation;
    handle->dwServiceID = serviceId;
    handle->iPlatform = platform;
    handle->iAuthType = authType;
    handle->iEncMethod = encMethod;
    handle->iKeyMode = keyMode;
    handle->iBuffLen = buffLen;
    handle->dwSeq = 1;
    handle->stLumoATK.dwExpire = lumoExpiry;
    if (check) {
        if (const int result = lyndapi_normalize(handle)) return result;
    }
    if (const int result = lyndapi_init_buffer(handle)) return result;
    handle->iInited = 1;
    return LYND_OK;
}

int lyndapi_normalize(tagLYNDApiHandle* handle) {
    if (handle->iKeyMode < LYND_KEY_MAKING_NONE || handle->iKeyMode > LYND_KEY_MAKING_DH) return LYND_BAD_KEY_MODE;
    if (handle->iEncMethod == 1 || handle->iEncMethod == 2) return LYND_BAD_ENCRYPT_METHOD;
    if (handle->iKeyMode == LYND_KEY_MAKING_NONE) handle->iEncMethod = LYND_ENCRYPT_NONE;
    const bool keyComesTooLate =
        handle->iAuthType == LYND_AUTH_UNIFIED_SIGNATURE && handle->iKeyMode != LYND_KEY_MAKING_INAUTH;
    return keyComesTooLate ? LYND_KEY_MUST_COME_WITH_LOGIN : LYND_OK;
}

int lyndapi_create_and_init(tagLYNDApiHandle** handle, uint32_t serviceId, const char* appId, int appIdLength,
                            int buffLen, const tagLYNDAccount* account, const char* token, int tokenLength) {
    if (!handle) return LYND_NO_HANDLE;
    if (!account || !appId || appIdLength < 1) return LYND_BAD_ARGUMENT;
    if (const int result = lyndapi_create(handle)) return result;
    (*handle)->iVersion = 1;
    if (const int result = lyndapi_init_ex(*handle, serviceId, LYND_PLATFORM_PHONE, LYND_AUTH_UNIFIED_TOKEN,
                                           LYND_ENCRYPT_NONE, LYND_KEY_MAKING_NONE, buffLen, false)) {
        return result;
    }
    if (const int result = lyndapi_set_account_ex(*handle, account, token, tokenLength)) return result;
    return lyndapi_set_appid(*handle, appId, appIdLength);
}

int lyndapi_set_security_info(tagLYNDApiHandle* handle, int encMethod, int keyMode, const char* dhPrime) {
    if (!handle) return LYND_NO_HANDLE;
    if (!isSecondGeneration(handle)) return LYND_UNSUPPORTED;
    handle->iEncMethod = encMethod;
    handle->iKeyMode = keyMode;
    if (keyMode == LYND_KEY_MAKING_DH) {
        if (const int result = lyndapi_dh_create(dhPrime, handle->pstDH)) return result;
    }
    return lyndapi_normalize(handle);
}

int lyndapi_set_appid(tagLYNDApiHandle* handle, const char* appId, int length) {
    if (!handle) return LYND_NO_HANDLE;
    if (!appId || length < 0) return LYND_BAD_ARGUMENT;
    auto set = [&](lynd::HALVICAuthAppID& slot, int limit) {
        return lyndapi_set_bytes(slot.wSize, slot.szAppID, appId, length, limit);
    };
    switch (handle->iAuthType) {
        case LYND_AUTH_NONE:
            return set(handle->stPlainAppID, sizeof handle->stPlainAppID.szAppID);
        case LYND_AUTH_SOREL_CODE:
        case LYND_AUTH_SOREL_REFRESH_TOKEN:
            return set(handle->stSorelAppID, longestPlatformAppId);
        case LYND_AUTH_LUMO_ACCESS_TOKEN:
            return set(handle->stLumoAppID, longestPlatformAppId);
        default:
            return set(handle->stAppID, sizeof handle->stAppID.szAppID);
    }
}

int lyndapi_set_token(tagLYNDApiHandle* handle, const char* token, int length) {
    if (!handle) return LYND_NO_HANDLE;
    if (isSecondGeneration(handle)) return LYND_UNSUPPORTED;
    if (!token || length < 1) return LYND_BAD_ARGUMENT;
    auto set = [&](uint16_t& size, auto& slot) { return lyndapi_set_bytes(size, slot, token, length); };
    switch (handle->iAuthType) {
        case LYND_AUTH_SOREL_CODE:
            return set(handle->stSorelCode.wSize, handle->stSorelCode.szCode);
        case LYND_AUTH_SOREL_REFRESH_TOKEN:
            return set(handle->stSorelRTK.wSize, handle->stSorelRTK.szRTK);
        case LYND_AUTH_LUMO_ACCESS_TOKEN:
            return set(handle->stLumoATK.stATK.wSize, handle->stLumoATK.stATK.szATK);
        case LYND_AUTH_UNIFIED_SIGNATURE: {
            const int result = set(handle->stTokens.stATK.wSize, handle->stTokens.stATK.szData);
            if (!result) handle->stTokens.bHasATK = 1;
            return result;
        }
        default:
            return set(handle->stPlainToken.wAuthLen, handle->stPlainToken.szAuthInfo);
    }
}

int lyndapi_set_account(tagLYNDApiHandle* handle, const tagLYNDAccount* account) {
    if (!handle) return LYND_NO_HANDLE;
    if (!account) return LYND_BAD_ARGUMENT;
    const bool isText = carriesText(*account);
    const char* id = account->stAccountValue.szID;
    if (isText && strnlen(id, sizeof account->stAccountValue.szID) > longestId) return LYND_NO_ROOM;

    handle->stAccount = {};
    handle->stAccount.ullUid = account->ullUid;
    handle->stAccount.wType = typeOnWire(account->uType);
    if (isText) {
        setText(handle->stAccount, *account);
    } else if (account->uFormat == tagLYNDAccount::number32) {
        setNumber32(handle->stAccount, *account);
    } else {
        setNumber64(handle->stAccount, *account);
    }
    return LYND_OK;
}

int lyndapi_set_account_ex(tagLYNDApiHandle* handle, const tagLYNDAccount* account, const char* token,
                           int tokenLength) {
    if (!handle) return LYND_NO_HANDLE;
    if (!isSecondGeneration(handle)) return LYND_UNSUPPORTED;
    lynd::HALVICO2Token& slot = handle->stTokens.stATK;
    if (!account || tokenLength < 0 || tokenLength > static_cast<int>(sizeof slot.szData))
        return LYND_BAD_ARGUMENT;
    if (const int result = lyndapi_set_account(handle, account)) return result;
    handle->stTokens.bHasATK = 0;
    if (token) lyndapi_keep_token(slot, handle->stTokens.bHasATK, token, tokenLength);
    return LYND_OK;
}

void lyndapi_keep_token(lynd::HALVICO2Token& slot, uint8_t& has, const void* token, int length) {
    if (length > 0 && !lyndapi_set_bytes(slot.wSize, slot.szData, token, length)) has = 1;
}

int lyndapi_get_socket(tagLYNDApiHandle* handle, int* sock) {
    if (!handle) return LYND_NO_HANDLE;
    if (!sock) return LYND_BAD_ARGUMENT;
    *sock = -1;
    if (!handle->iInited) return LYND_NOT_INITIALIZED;
    if (handle->iState != LYND_READY) return LYND_NOT_READY;
    *sock = handle->iSocket;
    return LYND_OK;
}

uint32_t lyndapi_get_sequence(const tagLYNDApiHandle* handle) {
    return handle ? handle->dwSeq : 0;
}

int lyndapi_query_stopped(tagLYNDApiHandle* handle, int* stopped, int* reason) {
    if (!handle) return LYND_NO_HANDLE;
    if (!handle->iInited) return LYND_NOT_INITIALIZED;
    if (!stopped || !reason) return LYND_BAD_ARGUMENT;
    *stopped = handle->iStopped;
    if (handle->iStopped) *reason = handle->iReason;
    return LYND_OK;
}

int lyndapi_get_last_unexpected_cmd(tagLYNDApiHandle* handle) {
    return handle && handle->iInited ? handle->iLastUnexpectedCmd : -1;
}

int lyndapi_fini(tagLYNDApiHandle* handle) {
    if (!handle) return LYND_NO_HANDLE;
    freeBuffers(handle);
    handle->pstDH.reset();
    handle->iInited = 0;
    handle->iSockError = 0;
    return LYND_OK;
}

int lyndapi_destroy(tagLYNDApiHandle** handle) {
    if (!handle) return LYND_BAD_ARGUMENT;
    if (!*handle) return LYND_NO_HANDLE;
    delete *handle;
    *handle = nullptr;
    return LYND_OK;
}
