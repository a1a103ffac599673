#include <lz4.h>

#include <utility>

#include "connection/Handle.h"
#include "connection/Socket.h"
#include "protocol/BrexError.h"

using records::BrexReadBuf;
using records::BrexWriteBuf;

namespace {

constexpr int lz4 = 1;
constexpr int largestCompressed = 0x7e000000;
constexpr int sequenceSize = 4;  // bytes of the number in front of each payload that a client sends

// Tries once to write the frames that wait to be sent.
int lyndapi_send_buffer(tagLYNDApiHandle* handle, int timeoutMs) {
    if (handle->iSockError) return handle->iSockError;
    LyndSendBuffer& buffer = handle->stSend;
    const int sent = lyndapi_net_send(handle->iSocket, buffer.data.get(), buffer.pending, timeoutMs);
    if (!sent || sent == LYND_NET_NOTHING) return LYND_NOTHING_SENT;
    if (sent < 0) return LYND_SEND_FAILED;
    buffer.pending -= sent;
    std::memmove(buffer.data.get(), buffer.data.get() + sent, buffer.pending);
    return buffer.pending ? LYND_PARTLY_SENT : LYND_OK;
}

// Puts a frame, its head and its encrypted body, behind those that wait already.
int queueFrame(tagLYNDApiHandle* handle, int bodyLength) {
    const int encrypted = lyndapi_encrypt_len(handle->iEncMethod, bodyLength);
    if (encrypted < 0) return LYND_LENGTH_MISMATCH;
    handle->stSendHead.stBase.dwBodyLen = encrypted;

    LyndSendBuffer& buffer = handle->stSend;
    char* end = buffer.data.get() + buffer.pending;
    BrexWriteBuf head(end, buffer.capacity - buffer.pending);
    if (const int result = handle->stSendHead.pack(head, lynd::headVersion)) {
        return lyndapi_brex_failure(handle, result, result == -1 ? LYND_NO_ROOM : LYND_PACK_FAILED);
    }
    if (static_cast<int>(head.room()) < encrypted) return LYND_NO_ROOM;
    if (bodyLength) {
        int length = head.room();
        if (const int result = lyndapi_encrypt(handle, handle->stStaging.data.get(), bodyLength,
                                               end + head.position(), &length)) {
            return result;
        }
        if (length != encrypted) return LYND_LENGTH_MISMATCH;
    }
    buffer.pending += head.position() + encrypted;
    ++handle->dwSeq;
    return LYND_OK;
}

// Reads from the socket once. An error is kept, and reported once the frames
// that are already here have been taken.
void readSocket(tagLYNDApiHandle* handle, int timeoutMs) {
    LyndReceiveBuffer& buffer = handle->stReceive;
    const int room = buffer.capacity - buffer.offset - buffer.held;
    if (room < 1 || handle->iSockError) return;
    const int count = lyndapi_net_recv(handle->iSocket, buffer.begin() + buffer.held, room, timeoutMs);
    if (count > 0) {
        buffer.held += count;
    } else if (count == LYND_NET_CLOSED) {
        handle->iSockError = LYND_PEER_CLOSED;
    } else if (count != LYND_NET_NOTHING) {
        handle->iSockError = LYND_NETWORK_ERROR;
    }
}

// The length of the frame that begins at `bytes`, once its head is here.
int lyndapi_unpack_frame_head(tagLYNDApiHandle* handle, const char* bytes, int held, lynd::LYNDHead& head,
                              int& frameLength) {
    BrexReadBuf buf{bytes, 0, static_cast<uint32_t>(held)};
    uint32_t headLength = 0, bodyLength = 0;
    if (buf.readUInt32(headLength, lynd::headLengthPlace) || buf.readUInt32(bodyLength, lynd::bodyLengthPlace)) {
        return LYND_INCOMPLETE;
    }
    // The buffer has no room for such a frame, so it could never arrive whole.
    if (uint64_t{headLength} + bodyLength > static_cast<uint32_t>(handle->stReceive.capacity)) {
        return LYND_ILLEGAL_PACKAGE;
    }
    if (buf.length < headLength) return LYND_INCOMPLETE;
    if (const int result = head.unpack(buf)) return lyndapi_brex_failure(handle, result, LYND_UNPACK_FAILED);
    if (buf.position != headLength) return LYND_LENGTH_MISMATCH;
    frameLength = static_cast<int>(headLength + bodyLength);
    return LYND_OK;
}

// Checks a frame that has arrived whole. If the next one's head is here as well, it shows
// whether the stream is still sound.
int checkWholeFrame(tagLYNDApiHandle* handle) {
    if (handle->stRecvHead.stBase.wMagic != lynd::magic) return LYND_BAD_MAGIC;
    LyndReceiveBuffer& buffer = handle->stReceive;
    const int behind = buffer.held - buffer.frameLength;
    if (behind < static_cast<int>(lynd::baseLength)) return LYND_OK;
    const int result = lyndapi_unpack_frame_head(handle, buffer.begin() + buffer.frameLength, behind,
                                                 handle->stNextHead, buffer.nextLength);
    return result == LYND_INCOMPLETE ? LYND_OK : result;
}

int lyndapi_gather_and_split_entire_pkg(tagLYNDApiHandle* handle, int timeoutMs) {
    LyndReceiveBuffer& buffer = handle->stReceive;
    if (!buffer.frameLength && buffer.nextLength) {
        handle->stRecvHead = handle->stNextHead;
        buffer.frameLength = std::exchange(buffer.nextLength, 0);
    }
    const bool isWhole = buffer.frameLength && buffer.held >= buffer.frameLength;
    readSocket(handle, isWhole ? 0 : timeoutMs);

    if (!buffer.frameLength && buffer.held >= static_cast<int>(lynd::baseLength)) {
        const int result =
            lyndapi_unpack_frame_head(handle, buffer.begin(), buffer.held, handle->stRecvHead, buffer.frameLength);
        if (result && result != LYND_INCOMPLETE) return result;
    }
    if (buffer.frameLength && buffer.held >= buffer.frameLength) return checkWholeFrame(handle);
    buffer.moveToStart();
    return handle->iSockError ? handle->iSockError : LYND_INCOMPLETE;
}

int takeBody(tagLYNDApiHandle* handle, int* length) {
    const lynd::LYNDBase& base = handle->stRecvHead.stBase;
    const char* body = handle->stReceive.begin() + base.dwHeadLen;
    *length = static_cast<int>(base.dwBodyLen);
    if (!*length) return LYND_OK;
    if (base.bEncrypted) {
        const int size = std::exchange(*length, handle->stPayload.capacity);
        return lyndapi_decrypt(handle, body, size, handle->stPayload.data.get(), length);
    }
    if (*length > handle->stPayload.capacity) return LYND_ILLEGAL_PACKAGE;
    std::memcpy(handle->stPayload.data.get(), body, *length);
    return LYND_OK;
}

int lyndapi_on_sstop_session(tagLYNDApiHandle* handle, int length) {
    if (const int result = lyndapi_unpack_body(handle, length)) return result;
    handle->iStopped = 1;
    handle->iReason = static_cast<int>(handle->stRecvBody.stSStop.dwCode);
    handle->iExErrorCode = static_cast<int>(handle->stRecvBody.stSStop.dwExErrCode);
    return LYND_PEER_STOPPED;
}

int lyndapi_on_auth_refreshed(tagLYNDApiHandle* handle, int length) {
    if (const int result = lyndapi_unpack_body(handle, length)) return result;
    const auto& notice = handle->stRecvBody.stAuthRefreshNotify;
    switch (notice.wAuthType) {
        case lynd::noAuth:
        case lynd::lumoTokenAuth:
            return LYND_OK;
        case lynd::sorelCodeAuth:
        case lynd::sorelTokenAuth:
            lyndapi_set_bytes(handle->stSorelATK.wSize, handle->stSorelATK.szATK, notice.szAtk, notice.wAtkLen);
            break;
        default:
            lyndapi_keep_token(handle->stTokens.stATK, handle->stTokens.bHasATK, notice.szAtk, notice.wAtkLen);
    }
    handle->bTokenRefreshed = true;
    return LYND_OK;
}

int lyndapi_decompress(tagLYNDApiHandle* handle, int* length) {
    if (!handle->iCompressMethod) return LYND_DECOMPRESS_FAILED;
    if (handle->iCompressMethod != lz4) return LYND_BAD_ARGUMENT;
    char* payload = handle->stPayload.data.get();
    const std::unique_ptr<char[]> plain(new char[handle->iBuffLen]);
    const int size = LZ4_decompress_safe(payload, plain.get(), *length, handle->iBuffLen);
    if (size <= 0) return LYND_DECOMPRESS_FAILED;
    std::memcpy(payload, plain.get(), size);
    *length = size;
    return LYND_OK;
}

int checkReady(const tagLYNDApiHandle* handle) {
    if (!handle->iInited) return LYND_NOT_INITIALIZED;
    return handle->iState == LYND_READY ? LYND_OK : LYND_NOT_READY;
}

}  // namespace

void LyndReceiveBuffer::moveToStart() {
    std::memmove(data.get(), begin(), held);
    offset = 0;
}

int lyndapi_brex_failure(tagLYNDApiHandle* handle, int brexResult, int result) {
    handle->pszLastBrexError = halvic_brex_rename::BrexError::getErrorString(brexResult);
    return result;
}

void lyndapi_begin_frame(tagLYNDApiHandle* handle, lynd::Command command) {
    lynd::LYNDBase& base = handle->stSendHead.stBase;
    base = {};
    base.wMagic = lynd::magic;
    base.wBodyVersion = lynd::bodyVersion;
    base.wCommand = command;
    base.dwSequence = handle->dwSeq;
    handle->stSendHead.stExtend.construct(command);
}

int lyndapi_encrypt_and_send_pkg(tagLYNDApiHandle* handle, int bodyLength, int timeoutMs) {
    if (handle->stSend.pending) {
        const int result = lyndapi_send_buffer(handle, 0);
        if (result && result != LYND_PARTLY_SENT) return result;
    }
    if (const int result = queueFrame(handle, bodyLength)) return result;
    return lyndapi_send_buffer(handle, timeoutMs);
}

int lyndapi_send_body(tagLYNDApiHandle* handle, int timeoutMs) {
    BrexWriteBuf buf(handle->stStaging.data.get(), handle->stStaging.capacity);
    const uint16_t command = handle->stSendHead.stBase.wCommand;
    if (const int result = handle->stSendBody.pack(command, buf, lynd::bodyVersion)) {
        return lyndapi_brex_failure(handle, result, LYND_PACK_FAILED);
    }
    return lyndapi_encrypt_and_send_pkg(handle, buf.position(), timeoutMs);
}

int lyndapi_recv_and_decrypt_pkg(tagLYNDApiHandle* handle, int* length, int timeoutMs) {
    if (const int result = lyndapi_gather_and_split_entire_pkg(handle, timeoutMs)) return result;
    const uint16_t command = handle->stRecvHead.stBase.wCommand;
    if (command == lynd::ackCommand) {
        if (const int result = lyndapi_on_ack_key(handle)) return result;
    }
    if (const int result = takeBody(handle, length)) return result;
    if (command == lynd::serverStopCommand) return lyndapi_on_sstop_session(handle, *length);

    LyndReceiveBuffer& buffer = handle->stReceive;
    buffer.offset += buffer.frameLength;
    buffer.held -= buffer.frameLength;
    buffer.frameLength = 0;
    return LYND_OK;
}

int lyndapi_unpack_body(tagLYNDApiHandle* handle, int length) {
    const lynd::LYNDBase& base = handle->stRecvHead.stBase;
    const uint32_t version = std::min(base.wBodyVersion, lynd::bodyVersion);
    BrexReadBuf buf{handle->stPayload.data.get(), 0, static_cast<uint32_t>(length)};
    const int result = handle->stRecvBody.unpack(base.wCommand, buf, version);
    return result ? lyndapi_brex_failure(handle, result, LYND_UNPACK_FAILED) : LYND_OK;
}

int lyndapi_compress(tagLYNDApiHandle* handle, const char* data, int size, std::unique_ptr<char[]>* out,
                     int* outSize) {
    if (!handle->iCompressMethod) return LYND_COMPRESS_FAILED;
    if (handle->iCompressMethod != lz4) return LYND_BAD_ARGUMENT;
    if (size > largestCompressed) return LYND_COMPRESS_FAILED;
    const int room = LZ4_compressBound(size);
    out->reset(new char[room]);
    *outSize = LZ4_compress_default(data, out->get(), size, room);
    return *outSize > 0 ? LYND_OK : LYND_COMPRESS_FAILED;
}

int lyndapi_send(tagLYNDApiHandle* handle, const char* data, int size, int timeoutMs) {
    if (!handle) return LYND_NO_HANDLE;
    if (!data || size < 1 || timeoutMs < 0) return LYND_BAD_ARGUMENT;
    if (const int result = checkReady(handle)) return result;
    if (size > handle->iBuffLen) return LYND_BEYOND_LIMIT;

    std::unique_ptr<char[]> compressed;
    int compressedSize = 0;
    const bool isCompressed = handle->iCompressMethod && size >= handle->iCompressLimit &&
                              !lyndapi_compress(handle, data, size, &compressed, &compressedSize) &&
                              compressedSize <= size;
    if (isCompressed) {
        data = compressed.get();
        size = compressedSize;
    }
    lyndapi_begin_frame(handle, lynd::dataCommand);
    handle->stSendHead.stExtend.stData.bCompressFlag = isCompressed;
    BrexWriteBuf body(handle->stStaging.data.get(), handle->stStaging.capacity);
    body.writeUInt32(handle->dwSeq);
    body.writeBytes(data, size);
    return lyndapi_encrypt_and_send_pkg(handle, sequenceSize + size, timeoutMs);
}

int lyndapi_flush(tagLYNDApiHandle* handle) {
    if (!handle) return LYND_NO_HANDLE;
    if (const int result = checkReady(handle)) return result;
    if (!handle->stSend.pending) return LYND_OK;
    const int result = lyndapi_send_buffer(handle, 0);
    return result == LYND_PARTLY_SENT ? LYND_FLUSH_INCOMPLETE : result;
}

int lyndapi_peek(tagLYNDApiHandle* handle, const char** data, int* size, int timeoutMs) {
    if (!handle) return LYND_NO_HANDLE;
    if (!data || !size || timeoutMs < 0) return LYND_BAD_ARGUMENT;
    if (const int result = checkReady(handle)) return result;
    int length = 0;
    if (const int result = lyndapi_recv_and_decrypt_pkg(handle, &length, timeoutMs)) return result;

    const uint16_t command = handle->stRecvHead.stBase.wCommand;
    if (command == lynd::refreshNoticeCommand) {
        const int result = lyndapi_on_auth_refreshed(handle, length);
        return result ? result : LYND_INCOMPLETE;
    }
    if (command != lynd::dataCommand) {
        handle->iLastUnexpectedCmd = command;
        return LYND_UNEXPECTED_COMMAND;
    }
    if (handle->stRecvHead.stExtend.stData.bCompressFlag) {
        if (const int result = lyndapi_decompress(handle, &length)) return result;
    }
    *data = handle->stPayload.data.get();
    *size = length;
    return LYND_OK;
}

int lyndapi_recv(tagLYNDApiHandle* handle, char* buffer, int* size, int timeoutMs) {
    if (!handle) return LYND_NO_HANDLE;
    if (!buffer || !size || *size < 1) return LYND_BAD_ARGUMENT;
    const char* payload = nullptr;
    int length = 0;
    if (const int result = lyndapi_peek(handle, &payload, &length, timeoutMs)) return result;
    if (length > *size) return LYND_NO_ROOM;
    std::memcpy(buffer, payload, length);
    *size = length;
    return LYND_OK;
}

int lyndapi_stop_session(tagLYNDApiHandle* handle, int timeoutMs) {
    if (!handle) return LYND_NO_HANDLE;
    if (timeoutMs < 0) return LYND_BAD_ARGUMENT;
    if (!handle->iInited) return LYND_NOT_INITIALIZED;
    if (handle->iState == LYND_STOPPED) return LYND_NO_CONNECTION;
    if (handle->iState != LYND_READY) return LYND_NOT_READY;
    lyndapi_begin_frame(handle, lynd::clientStopCommand);
    handle->stSendBody.construct(lynd::clientStopCommand);
    const int result = lyndapi_send_body(handle, timeoutMs);
    if (!result) handle->iState = LYND_STOPPED;
    return result;
}

int lyndapi_close_connection(tagLYNDApiHandle* handle) {
    if (!handle) return LYND_NO_HANDLE;
    if (!handle->iInited) return LYND_NOT_INITIALIZED;
    if (handle->iState == LYND_IDLE) return LYND_NO_CONNECTION;
    if (handle->iState != LYND_STOPPED) lyndapi_stop_session(handle, 0);
    if (handle->iState == LYND_READY) lyndapi_flush(handle);
    return lyndapi_close_url(handle);
}
