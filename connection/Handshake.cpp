/*
 * Connects to a server and logs the client in, step by step, under a single time budget. Usually a
 * syn goes out, the ack comes back, the login is sent and its answer read; last comes a bingo,
 * which makes the connection ready, or a wait notice, which puts the client in a queue. With the
 * unified signature the login is part of the syn, so the ack and the login request fall away. The
 * steps share the handle: iState tells how far they came, and what the server sends is kept there.
 */
#include <cerrno>
#include <ctime>

#include "connection/Handle.h"
#include "connection/Ravlog.h"
#include "connection/Socket.h"

namespace {

constexpr int relayRefused = 10001;  // the reason with which a full server stops the client
constexpr int unifiedRecordVersion = 5;
constexpr int frameRoom = 5808;
constexpr int smallestSocketBuffer = 1 << 20;

// The time that is left for all steps together. It counts whole seconds, as the servers do.
class Budget {
public:
    // Starts the clock, so it must be made before the first step it has to cover. The budget must
    // not be negative, because the clamp in left() needs an upper bound of at least 0.
    explicit Budget(int ms) : ms_(ms) {}
    int left() const {
        const auto spent = static_cast<int64_t>(std::time(nullptr) - start_) * 1000;
        // With 5000 ms and two seconds gone, 3000 are left. An overrun gives 0, and a clock that
        // was set back gives no more than the whole budget.
        return static_cast<int>(std::clamp<int64_t>(ms_ - spent, 0, ms_));
    }

private:
    int ms_;
    std::time_t start_ = std::time(nullptr);
};

int lyndapi_connect_url(tagLYNDApiHandle* handle, const char* url, int timeoutMs) {
    handle->iState = LYND_CONNECTING;
    const int sock = lyndapi_net_connect(url, timeoutMs);
    if (sock < 0) return LYND_CONNECT_FAILED;
    handle->iSocket = sock;
    handle->iSockError = 0;
    // Room for two of the largest payloads with their frames, and at least 1 MiB: an iBuffLen of
    // 100000 gives 2 * 105808 = 211616, so 1048576 is used, while 1000000 gives 2011616.
    const int size = std::max(2 * (handle->iBuffLen + frameRoom), smallestSocketBuffer);
    lyndapi_net_set_nodelay(sock);
    lyndapi_net_set_sendbuff(sock, size);
    lyndapi_net_set_recvbuff(sock, size);
    return LYND_OK;
}

template <class Record>
int packAuthData(tagLYNDApiHandle* handle, const Record& record, lynd::HALVICAuthData& data, int version = 0) {
    records::BrexWriteBuf buf(reinterpret_cast<char*>(data.szAuthInfo), sizeof data.szAuthInfo);
    const int result = record.pack(buf, version);
    data.wAuthLen = static_cast<uint16_t>(buf.position());
    return result ? lyndapi_brex_failure(handle, result, LYND_PACK_FAILED) : LYND_OK;
}

int addUnifiedTokens(tagLYNDApiHandle* handle, uint16_t authType, lynd::LYNDAuthReqBody& body) {
    const lynd::HALVICO2UnifiedAuth& tokens = handle->stTokens;
    // Without a token the type stays as construct() left it, yet the app id and the record still
    // go into the body.
    const bool hasToken = tokens.bHasATK || tokens.bHasRTK || tokens.bHasCode || tokens.bHasRSV;
    if (hasToken) body.wAuthType = authType;
    body.stAuthAppID = handle->stAppID;
    return packAuthData(handle, tokens, body.stAuthReqData, unifiedRecordVersion);
}

// Translates the handle's auth type into the protocol's number and adds the app id and record that
// belong to it: LYND_AUTH_SOREL_CODE, which is 1, becomes 0x1001 in the frame. A type without a
// case of its own keeps its number and uses the unified record.
int lyndapi_buildup_auth_msg(tagLYNDApiHandle* handle, lynd::LYNDAuthReqBody& body) {
    body.construct();
    switch (handle->iAuthType) {
        case LYND_AUTH_NONE:
            return LYND_OK;
        case LYND_AUTH_SOREL_CODE:
            body.wAuthType = lynd::sorelCodeAuth;
            body.stAuthAppID = handle->stSorelAppID;
            return packAuthData(handle, handle->stSorelCode, body.stAuthReqData);
        case LYND_AUTH_SOREL_REFRESH_TOKEN:
            body.wAuthType = lynd::sorelTokenAuth;
            body.stAuthAppID = handle->stSorelAppID;
            return packAuthData(handle, handle->stSorelRTK, body.stAuthReqData);
        case LYND_AUTH_LUMO_ACCESS_TOKEN:
            body.wAuthType = lynd::lumoTokenAuth;
            body.stAuthAppID = handle->stLumoAppID;
            return packAuthData(handle, handle->stLumoATK, body.stAuthReqData);
        case LYND_AUTH_UNIFIED_SIGNATURE:
            return addUnifiedTokens(handle, lynd::unifiedSignatureAuth, body);
        case LYND_AUTH_UNIFIED_TOKEN:
            return addUnifiedTokens(handle, lynd::anyTokenAuth, body);
        default:
            return addUnifiedTokens(handle, static_cast<uint16_t>(handle->iAuthType), body);
    }
}

int addKeyRequest(tagLYNDApiHandle* handle, lynd::LYNDSynHead& syn) {
    // Relies on the three modes being the consecutive numbers 1 to 3. Any other mode leaves the
    // syn as it was.
    if (handle->iKeyMode < LYND_KEY_MAKING_INAUTH || handle->iKeyMode > LYND_KEY_MAKING_DH) return LYND_OK;
    syn.bKeyMethod = static_cast<uint8_t>(handle->iKeyMode);
    if (handle->iKeyMode != LYND_KEY_MAKING_DH) return LYND_OK;
    if (!handle->pstDH) return LYND_NO_DH;
    lynd::HALVICRawDHReq& request = syn.stKeyInfo.stReqByRawDH;
    const auto open = lyndapi_dh_public(*handle->pstDH);
    const int result = lyndapi_set_bytes(request.wA_size, request.szDH_A, open.data(), open.size());
    return result ? LYND_DH_TOO_LONG : LYND_OK;
}

// The contents of the syn, the state after it and the steps that runHandshake leaves out all hang
// on this one answer, so they must keep asking here.
bool loginRidesWithSyn(const tagLYNDApiHandle* handle) {
    return handle->iAuthType == LYND_AUTH_UNIFIED_SIGNATURE;
}

int lyndapi_send_syn_msg(tagLYNDApiHandle* handle, int timeoutMs) {
    lyndapi_begin_frame(handle, lynd::synCommand);
    lynd::LYNDSynHead& syn = handle->stSendHead.stExtend.stSyn;
    if (const int result = addKeyRequest(handle, syn)) return result;
    if (handle->iEncMethod == LYND_ENCRYPT_AES || handle->iEncMethod == LYND_ENCRYPT_AES2) {
        syn.bEncMethod = static_cast<uint8_t>(handle->iEncMethod);
    }
    syn.dwServiceID = handle->dwServiceID;
    syn.iClientType = handle->iPlatform;
    syn.bSupportCompressMethodList = 1;
    if (loginRidesWithSyn(handle)) {
        // Must come before the login is built and the account is copied into the syn. It changes
        // the handle's own account, so it outlasts this frame.
        if (!handle->stAccount.bFormat) handle->stAccount.bFormat = 1;
        if (const int result = lyndapi_buildup_auth_msg(handle, syn.stAuthReqInfo)) return result;
        syn.bHasAuthInfo = 1;
    }
    syn.stAccount = handle->stAccount;
    // Set before sending, so that a failure is logged under the step that was under way.
    handle->iState = loginRidesWithSyn(handle) ? LYND_AUTH_SENT : LYND_SYN_SENT;

    const int result = lyndapi_encrypt_and_send_pkg(handle, 0, timeoutMs);
    // A server that resets the connection has often told the reason before. That answer can still be read.
    return result == LYND_SEND_FAILED && errno == ECONNRESET ? LYND_OK : result;
}

// Reads one frame, which must be of one of these two kinds, and unpacks its body.
int receiveStep(tagLYNDApiHandle* handle, lynd::Command wanted, lynd::Command alsoWanted, int timeoutMs) {
    // A frame may arrive in pieces: as long as more of it comes, the rest is on its way.
    const Budget budget(timeoutMs);
    int length = 0, held, result;
    do {
        // Compared with the count after the call: going from 0 to 100 bytes earns another round
        // while time is left, staying at 100 ends the loop with LYND_INCOMPLETE.
        held = handle->stReceive.held;
        result = lyndapi_recv_and_decrypt_pkg(handle, &length, budget.left());
    } while (result == LYND_INCOMPLETE && handle->stReceive.held > held && budget.left());
    if (result) return result;
    const uint16_t command = handle->stRecvHead.stBase.wCommand;
    if (command != wanted && command != alsoWanted) {
        handle->iLastUnexpectedCmd = command;
        return LYND_UNEXPECTED_COMMAND;
    }
    // An ack has its data in the head's extension, so it may come without a body. For the other
    // commands even an empty body goes to the unpacker, which decides what that means.
    const bool mayBeEmpty = command == lynd::ackCommand;
    return length || !mayBeEmpty ? lyndapi_unpack_body(handle, length) : LYND_OK;
}

// Called for the ack and again for the bingo, whose values replace the earlier ones.
void useCompression(tagLYNDApiHandle* handle, uint8_t method, uint32_t limit) {
    handle->iCompressMethod = method;
    handle->iCompressLimit = static_cast<int>(limit);
}

int lyndapi_recv_ack_msg(tagLYNDApiHandle* handle, int timeoutMs) {
    const int result = receiveStep(handle, lynd::ackCommand, lynd::ackCommand, timeoutMs);
    // This stop reason gets a result of its own, so that the caller can tell a full server from
    // other stops.
    if (result == LYND_PEER_STOPPED && handle->iReason == relayRefused) {
        handle->bRelayRefused = true;
        return LYND_SERVER_FULL;
    }
    if (result) return result;
    const lynd::LYNDAckHead& ack = handle->stRecvHead.stExtend.stAck;
    useCompression(handle, ack.bCompressMethod, ack.dwCompressLimit);
    return LYND_OK;
}

int lyndapi_send_authreq_msg(tagLYNDApiHandle* handle, int timeoutMs) {
    lyndapi_begin_frame(handle, lynd::authRequestCommand);
    if (const int result = lyndapi_buildup_auth_msg(handle, handle->stSendBody.stAuthReq)) return result;
    handle->iState = LYND_AUTH_SENT;
    return lyndapi_send_body(handle, timeoutMs);
}

void keepTokens(tagLYNDApiHandle* handle, const lynd::LYNDAuthRspBody& answer) {
    // The type in the answer decides where the tokens go, not the type that was asked with. Sorel
    // tokens have their own records, for Lumo nothing is kept, and the rest share the unified
    // record.
    switch (answer.wAuthType) {
        case lynd::lumoTokenAuth:
            break;
        case lynd::sorelCodeAuth:
        case lynd::sorelTokenAuth:
            lyndapi_set_bytes(handle->stSorelATK.wSize, handle->stSorelATK.szATK, answer.szAtk, answer.wAtkLen);
            lyndapi_set_bytes(handle->stSorelRTK.wSize, handle->stSorelRTK.szRTK, answer.szRtk, answer.wRtkLen);
            break;
        default:
            lynd::HALVICO2UnifiedAuth& tokens = handle->stTokens;
            lyndapi_keep_token(tokens.stATK, tokens.bHasATK, answer.szAtk, answer.wAtkLen);
            lyndapi_keep_token(tokens.stRTK, tokens.bHasRTK, answer.szRtk, answer.wRtkLen);
    }
}

int lyndapi_recv_authrsp_msg(tagLYNDApiHandle* handle, int timeoutMs) {
    const int result = receiveStep(handle, lynd::authAnswerCommand, lynd::authAnswerCommand, timeoutMs);
    // A server that closes the connection at this point is taken to have refused the login.
    if (result) return result == LYND_PEER_CLOSED ? LYND_AUTH_FAILED : result;
    const lynd::LYNDAuthRspBody& answer = handle->stRecvBody.stAuthRsp;
    handle->stAccount = answer.stAccount;
    keepTokens(handle, answer);
    handle->iState = LYND_AUTHENTICATED;
    return LYND_OK;
}

int lyndapi_recv_bingo_msg(tagLYNDApiHandle* handle, int timeoutMs) {
    if (const int result = receiveStep(handle, lynd::bingoCommand, lynd::waitCommand, timeoutMs)) return result;
    // Being queued is not success: the login holds, but there is no relay yet and the state stops
    // short of LYND_READY.
    if (handle->stRecvHead.stBase.wCommand == lynd::waitCommand) {
        handle->iTriggered = 1;
        handle->stQueue = handle->stRecvBody.stWait;
        handle->iState = LYND_AUTHENTICATED;
        return LYND_QUEUED_BY_SERVER;
    }
    const lynd::LYNDBingoBody& bingo = handle->stRecvBody.stBingo;
    handle->stRelay = bingo.stRelayInfo;
    useCompression(handle, bingo.bCompressMethod, bingo.dwCompressLimit);
    handle->iState = LYND_READY;
    return LYND_OK;
}

int runHandshake(tagLYNDApiHandle* handle, const Budget& budget) {
    // left() is asked anew for each step, so a slow one shortens what follows: if connecting took
    // 3 of 10 seconds, the syn may take 7000 ms.
    if (const int result = lyndapi_send_syn_msg(handle, budget.left())) return result;
    if (!loginRidesWithSyn(handle)) {
        if (const int result = lyndapi_recv_ack_msg(handle, budget.left())) return result;
        if (const int result = lyndapi_send_authreq_msg(handle, budget.left())) return result;
    }
    if (const int result = lyndapi_recv_authrsp_msg(handle, budget.left())) return result;
    return lyndapi_recv_bingo_msg(handle, budget.left());
}

// Bytes left from an earlier connection would otherwise go out on the new one, or be taken for the
// start of its first frame. The buffers stay allocated.
void forgetFrames(tagLYNDApiHandle* handle) {
    handle->stSend.pending = 0;
    LyndReceiveBuffer& buffer = handle->stReceive;
    buffer.offset = buffer.held = buffer.frameLength = buffer.nextLength = 0;
}

}  // namespace

int lyndapi_start_connection(tagLYNDApiHandle* handle, const char* url, int timeoutMs) {
    if (!handle) return LYND_NO_HANDLE;
    if (!url || !*url || timeoutMs < 0) return LYND_BAD_ARGUMENT;
    if (!handle->iInited) return LYND_NOT_INITIALIZED;
    forgetFrames(handle);
    lyndapi_ignore_pipe();
    const Budget budget(timeoutMs);
    int result = lyndapi_connect_url(handle, url, timeoutMs);
    if (!result) result = runHandshake(handle, budget);
    if (!result) return LYND_OK;
    Ravlog(RAVLOG_ERROR, "no connection in state %d: %s", handle->iState, lyndapi_error_string(result));
    // While the server has the player in its queue the connection stays open, so that he keeps his place.
    if (result != LYND_QUEUED_BY_SERVER) lyndapi_close_url(handle);
    return result;
}

// Can be called again: once the socket is -1 there is nothing to close. State, keys and buffered
// frames stay; the next lyndapi_start_connection drops the frames.
int lyndapi_close_url(tagLYNDApiHandle* handle) {
    if (handle->iSocket >= 0) lyndapi_net_close(handle->iSocket);
    handle->iSocket = -1;
    handle->iSockError = 0;
    return LYND_OK;
}
