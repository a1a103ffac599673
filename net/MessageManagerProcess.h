#pragma once

#include <mutex>

#include "net/MessageQueue.h"
#include "net/MsgHander.h"

namespace GamePlay {

// Hands received messages to the game's handlers, at most one a frame. Handlers stay for the life of the process.
class MessageManagerProcess {
public:
    static MessageManagerProcess* GetInstance();

    // Main thread. A handler that is registered already changes nothing.
    void InsertHander(MsgHander* handler);
    void Update();  // once a frame

    // Any thread.
    void PushRecvMsgToQuene(const PelkoProtocol::CSMSG* msg);
    void ClearRecvQueue();
    size_t GetHandlingMsgNum();

private:
    bool takeOldest();

    std::mutex lock_;
    MessageQueue received_;
    std::vector<MsgHander*> handlers_;
    PelkoProtocol::CSMSG handled_;  // by the main thread alone
};

}  // namespace GamePlay
