#pragma once

#include <deque>
#include <mutex>
#include <string>
#include <string_view>

#include "net/MsgHander.h"

namespace GamePlay {

// Hands received messages to the game's handlers, at most one a frame. Handlers stay for the life of the process.
class MessageManagerProcess {
public:
    static MessageManagerProcess* GetInstance();

    // Main thread. A handler that is registered already changes nothing.
    void InsertHander(MsgHander* handler);
    void Update();  // once a frame

    // Any thread. A received message waits as it came and is unpacked when its turn has come: in memory it may
    // take a thousand times as much.
    void PushReceived(std::string_view packed);
    void PushRecvMsgToQuene(const PelkoProtocol::CSMSG* msg);
    void ClearRecvQueue();
    size_t GetHandlingMsgNum();

private:
    bool takeOldest(std::string& packed);

    std::mutex lock_;
    std::deque<std::string> received_;
    std::vector<MsgHander*> handlers_;
    PelkoProtocol::CSMSG handled_;  // only the main thread uses it
};

}  // namespace GamePlay
