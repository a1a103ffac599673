#include "net/MessageManager.h"

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>

#include "connection/Head.h"
#include "connection/LyndApi.h"
#include "connection/Socket.h"
#include "data/player/UserData.h"
#include "engine/core/Log.h"
#include "engine/core/Singleton.h"
#include "engine/device/Clock.h"
#include "net/MessageManagerProcess.h"
#include "net/NetworkThread.h"
#include "protocol/login/Post.records.h"

using PelkoProtocol::CSMSG;

namespace GamePlay {

namespace {

constexpr int connectTimeout = 10000, transferTimeout = 10;  // ms
constexpr size_t mostWaiting = 256;                          // received messages

bool isForNotices(uint16_t messageId) {
    return messageId == PelkoProtocol::Post_Request::messageId;
}

// Messages are few and small, so that the system may join them.
void joinSmallPackets(tagLYNDApiHandle* handle) {
    int sock = -1;
    if (const int result = lyndapi_get_socket(handle, &sock)) {
        engine::log("lyndapi_get_socket fail : %d", result);
        return;
    }
    const int off = 0;
    const int result = setsockopt(sock, IPPROTO_TCP, TCP_NODELAY, &off, sizeof off);
    if (result) engine::log("setsockopt fail : %d", result);
}

}  // namespace

MessageManager* MessageManager::GetInstance() {
    return singleton<MessageManager>();
}

void MessageManager::Init() {
    MessageManagerProcess::GetInstance();  // made here, before the network thread asks for it
}

CSMSG* MessageManager::GetSendPkg() {
    ZeroMessage(template_);
    template_.stHead.ullUid = UserData::g_UserId;
    return &template_;
}

void MessageManager::SendMsg(const CSMSG* msg) {
    {
        const std::lock_guard guard(sendLock_);
        waiting_.push(*msg);
    }
    WakeNetworkThread();
}

bool MessageManager::TakeWaiting(CSMSG& msg) {
    const std::lock_guard guard(sendLock_);
    if (waiting_.empty()) return false;
    waiting_.copyTo(msg, 0);
    waiting_.remove(0);
    return true;
}

void MessageManager::OpenConnect(PelkoProtocol::PLATFORM_ID platform) {
    DisConnect(false);
    const std::lock_guard guard(connectionLock_);
    chooseGameServer(platform, gameServer_);
    connectRequested_ = prepareGameConnection(&handle_, platform);
    WakeNetworkThread();
}

void MessageManager::OpenNoticeConnect() {
    DisConnect(false);
    const std::lock_guard guard(connectionLock_);
    chooseNoticeServer(noticeServer_);
    noticeConnectRequested_ = prepareNoticeConnection(&handle_);
    WakeNetworkThread();
}

void MessageManager::DisConnect(bool alert) {
    connectRequested_ = noticeConnectRequested_ = false;
    closing_ = true;
    // A connect may take ten seconds, during which the player's screen would stand still.
    lyndapi_net_end_waits(true);
    const std::lock_guard guard(connectionLock_);
    lyndapi_net_end_waits(false);
    close(alert);
}

int64_t MessageManager::silence() const {
    const int64_t since = unheardSince_;
    return since ? engine::Clock::steady() - since : 0;
}

void MessageManager::SendLastWords() {
    if (!connected_) return;  // doesn't wait for a connect that is under way
    const std::lock_guard guard(connectionLock_);
    if (connected_) _procSend();
}

void MessageManager::close(bool alert) {
    {
        const std::lock_guard guard(sendLock_);
        waiting_.clear();
    }
    WatchSocket(-1);
    lyndapi_close_connection(handle_);
    lyndapi_destroy(&handle_);
    connected_ = failed_ = closing_ = false;
    unheardSince_ = 0;
    MessageManagerProcess::GetInstance()->ClearRecvQueue();
    if (alert) tellOfEnd(errorKind_);
}

void MessageManager::Update(int) {
    if (closing_) return;
    const std::lock_guard guard(connectionLock_);
    if (!connected_ && connectRequested_.exchange(false)) connectToGame();
    if (!connected_ && noticeConnectRequested_.exchange(false)) connectToNotices();
    if (connected_) _procRecieve();
    if (connected_) _procSend();
    // This needs the connection lock: the player may open a new connection at any
    // time, which must not be closed here.
    const size_t unhandled = MessageManagerProcess::GetInstance()->GetHandlingMsgNum();
    if (failed_ && !closing_ && !unhandled) close(true);
    int socket = -1;
    if (connected_ && unhandled < mostWaiting) lyndapi_get_socket(handle_, &socket);
    WatchSocket(socket);
}

int MessageManager::connect(const ServerAddress& server) {
    char address[100];
    std::snprintf(address, sizeof address, "tcp://%s:%d?reuse=1", server.host.c_str(), server.port);
    engine::log("%s", address);
    return lyndapi_start_connection(handle_, address, connectTimeout);
}

void MessageManager::connectToGame() {
    isNotice_ = false;
    const int result = connect(gameServer_);
    connected_ = !result;
    if (result) {
        noteFailure(result);
        failed_ = true;
        engine::log("lynd start failed: %d, for %s\n", result, lyndapi_error_string(result));
        return;
    }
    engine::log("connect success!!!");
    errorKind_ = NET_ERROR_NONE;
    joinSmallPackets(handle_);
}

void MessageManager::noteFailure(int result) {
    int stopped = 0, reason = 0;
    switch (result) {
        case LYND_TOKEN_EXPIRED:
            errorKind_ = NET_ERROR_TOKEN;
            break;
        case LYND_QUEUED_BY_SERVER:
        case LYND_SERVER_FULL:
            errorKind_ = NET_ERROR_BUSY;
            break;
        case LYND_PEER_STOPPED:
            if (lyndapi_query_stopped(handle_, &stopped, &reason)) break;
            errorKind_ = reason == lynd::tokenInvalid ? NET_ERROR_TOKEN : NET_ERROR_OTHER;
            break;
        default:
            errorKind_ = NET_ERROR_OTHER;
    }
}

// The game starts without notices too, so that a failure is no more than a line in the log.
void MessageManager::connectToNotices() {
    const int result = connect(noticeServer_);
    connected_ = isNotice_ = !result;
    if (result == LYND_UNEXPECTED_COMMAND) {
        engine::log("connect Notice last unexpected commond is %d", lyndapi_get_last_unexpected_cmd(handle_));
    }
    if (result) {
        engine::log("ConnectNotice start failed return %d, for %s\n", result, lyndapi_error_string(result));
        return;
    }
    engine::log("ConnectNotice connect success!!!");
    joinSmallPackets(handle_);
}

void MessageManager::_procRecieve() {
    // The game takes one message a frame. Once enough of them wait, the rest isn't read
    // yet, which slows the sender down.
    auto* const messages = MessageManagerProcess::GetInstance();
    int result = LYND_INCOMPLETE;
    while (messages->GetHandlingMsgNum() < mostWaiting) {
        int size = payload_.size();
        result = lyndapi_recv(handle_, payload_.data(), &size, transferTimeout);
        if (result) break;
        engine::log("packet unpack size = %d!", size);
        unheardSince_ = 0;
        messages->PushReceived({payload_.data(), static_cast<size_t>(size)});
    }
    if (!result || result == LYND_INCOMPLETE) return;
    connected_ = false;
    if (result == LYND_NETWORK_ERROR && !isNotice_) {
        offerReconnect();
        return;
    }
    engine::log("lyndapi_get_last_unexpected_cmd: %d", lyndapi_get_last_unexpected_cmd(handle_));
    engine::log("lynd recv data %d error: %s!", result, lyndapi_error_string(result));
    // The notice server may close the connection once it has answered. The game starts all the same.
    if (isNotice_) return;
    // A server that stops the player has told him why. Without a word, he reads that the town is out of reach.
    if (result == LYND_PEER_CLOSED) errorKind_ = NET_ERROR_OTHER;
    failed_ = true;
}

void MessageManager::_procSend() {
    const std::lock_guard guard(sendLock_);
    // First the rest of a message of which the socket took only a part.
    if (lyndapi_flush(handle_)) return;
    for (size_t i = 0; i < waiting_.size();) {
        if (isForNotices(waiting_.idAt(i)) != isNotice_) {
            ++i;
        } else if (!sendOne(i)) {
            return;
        }
    }
}

bool MessageManager::sendOne(size_t index) {
    waiting_.copyTo(sent_, index);
    uint32_t size = 0;
    if (const int result = sent_.pack(packed_.data(), packed_.size(), &size)) {
        engine::log("request %d does not pack (%d)", sent_.stHead.wMsgID, result);
        waiting_.remove(index);
        return true;
    }
    engine::log("--send msg, msgid is %d, pkg size is %d", sent_.stHead.wMsgID, static_cast<int>(size));
    const uint32_t sequence = lyndapi_get_sequence(handle_);
    const int result = lyndapi_send(handle_, packed_.data(), static_cast<int>(size), transferTimeout);
    // A message that the connection has queued is removed here, even after an error: sent again, it would
    // do twice what the player did once.
    if (lyndapi_get_sequence(handle_) != sequence) waiting_.remove(index);
    if (!unheardSince_) unheardSince_ = engine::Clock::steady();
    if (result) engine::log("lyndapi_send error, return %d(%s)\n", result, lyndapi_error_string(result));
    return !result;
}

}  // namespace GamePlay
