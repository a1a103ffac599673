#pragma once

#include <array>
#include <atomic>
#include <memory>
#include <mutex>

#include "net/Connecting.h"
#include "net/MessageQueue.h"

struct tagLYNDApiHandle;

namespace GamePlay {

// The game's one connection: to the notice server before the login, then to the game server of the player's
// platform. Modules fill the one template and queue it; the network thread sends and receives. To send:
//     auto* msg = MessageManager::GetInstance()->GetSendPkg();
//     msg->stHead.wMsgID = Heartbeat_Request::messageId;
//     msg->body<Heartbeat_Request>().bReserve = 0;
//     MessageManager::GetInstance()->SendMsg(msg);
class MessageManager {
public:
    static MessageManager* GetInstance();
    void Init();

    // Main thread. The template is the same object each time, empty but for the player's id.
    PelkoProtocol::CSMSG* GetSendPkg();
    void SendMsg(const PelkoProtocol::CSMSG* msg);
    // Both close what is open and forget what waits; the network thread then connects.
    void OpenConnect(PelkoProtocol::PLATFORM_ID platform);
    void OpenNoticeConnect();

    // Any thread. With `alert` the player is told, and the game logs out.
    void DisConnect(bool alert);
    bool IsConnected() const { return connected_; }

    // One pass of the network thread.
    void Update(int);

private:
    void connectToGame();
    void connectToNotices();
    int connect(const ServerAddress& server);
    void noteFailure(int result);
    void _procRecieve();
    void _procSend();
    // Whether the message at this place has left, or will without us.
    bool sendOne(size_t index);

    // Taken in this order, and both before the lock of received messages.
    std::mutex connectionLock_, sendLock_;

    tagLYNDApiHandle* handle_ = nullptr;
    ServerAddress gameServer_, noticeServer_;
    NET_ERROR_TYPE errorKind_ = NET_ERROR_NONE;
    bool isNotice_ = false;  // the connection that is up

    std::atomic<bool> connected_ = false;
    std::atomic<bool> failed_ = false;   // to be told once all received messages are handled
    std::atomic<bool> closing_ = false;  // a pass that starts now would only delay the end
    std::atomic<bool> connectRequested_ = false, noticeConnectRequested_ = false;

    MessageQueue waiting_;
    PelkoProtocol::CSMSG template_;         // of the main thread
    PelkoProtocol::CSMSG sent_, received_;  // of the network thread
    std::array<char, 20480> packed_;
    std::array<char, 81920> payload_;
};

}  // namespace GamePlay
