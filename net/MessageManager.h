#pragma once

#include <array>
#include <atomic>
#include <functional>
#include <memory>
#include <mutex>

#include "net/Connecting.h"
#include "net/MessageQueue.h"

struct tagLYNDApiHandle;

namespace GamePlay {

// The game's one connection: to the notice server before the login, then to the game server of the player's
// platform. Whoever asks fills the one template and queues it; the network thread sends and receives. Features do
// so by `ask` (Classes/framework/Requests.h), which also remembers the request for its answer.
class MessageManager {
public:
    static MessageManager* GetInstance();
    void Init();

    // What the game does when the connection is over for good, and when it is lost but may come back. Set before
    // the network's thread starts, which calls them.
    std::function<void(NET_ERROR_TYPE why)> tellOfEnd = [](auto) {};
    std::function<void()> offerReconnect = [] {};

    // Main thread. The template is the same object each time, empty but for the player's id.
    PelkoProtocol::CSMSG* GetSendPkg();
    void SendMsg(const PelkoProtocol::CSMSG* msg);
    // Fills a request and queues it. Fields that `fill` doesn't set are 0.
    template <class Request, class Fill>
    void Ask(Fill&& fill) {
        PelkoProtocol::CSMSG* msg = GetSendPkg();
        msg->stHead.wMsgID = Request::messageId;
        fill(msg->body<Request>());
        SendMsg(msg);
    }
    template <class Request>
    void Ask() {
        Ask<Request>([](Request&) {});
    }
    // Takes back the oldest request that hasn't been sent yet. Tests that play the server read requests this way.
    bool TakeWaiting(PelkoProtocol::CSMSG& msg);

    // Both close what is open and forget what waits; the network thread then connects.
    void OpenConnect(PelkoProtocol::PLATFORM_ID platform);
    void OpenNoticeConnect();

    // Any thread. With `alert` the player is told, and the game logs out.
    void DisConnect(bool alert);
    bool IsConnected() const { return connected_; }
    // For how long, in ms, nothing at all has come after something was sent. 0 while all is well.
    int64_t silence() const;

    // Main thread. Sends what still waits, because a disconnect would drop it.
    void SendLastWords();

    // One pass of the network thread.
    void Update(int);

private:
    // The caller of these holds the connection lock.
    void close(bool alert);
    void connectToGame();
    void connectToNotices();
    int connect(const ServerAddress& server);
    void noteFailure(int result);
    void _procRecieve();
    void _procSend();
    // False when the rest has to wait for another pass.
    bool sendOne(size_t index);

    // Whoever takes both takes them in this order, and before the lock of the received messages: otherwise two
    // threads could wait for each other.
    std::mutex connectionLock_, sendLock_;

    tagLYNDApiHandle* handle_ = nullptr;
    ServerAddress gameServer_, noticeServer_;
    NET_ERROR_TYPE errorKind_ = NET_ERROR_NONE;
    bool isNotice_ = false;  // whether the open connection is the one to the notice server

    std::atomic<bool> connected_ = false;
    // The connection is lost; the player hears it once all received messages are handled.
    std::atomic<bool> failed_ = false;
    // Somebody waits for the connection to close, so the network thread begins nothing new.
    std::atomic<bool> closing_ = false;
    std::atomic<bool> connectRequested_ = false, noticeConnectRequested_ = false;
    std::atomic<int64_t> unheardSince_ = 0;  // what was sent first after the last message came; 0: nothing

    MessageQueue waiting_;
    PelkoProtocol::CSMSG template_;  // filled by the main thread
    PelkoProtocol::CSMSG sent_;      // packed by the network thread
    std::array<char, 20480> packed_;
    std::array<char, 81920> payload_;
};

}  // namespace GamePlay
