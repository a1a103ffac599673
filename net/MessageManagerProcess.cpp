#include "net/MessageManagerProcess.h"

#include "Classes/framework/Singleton.h"
#include "engine/core/Log.h"

namespace GamePlay {

MessageManagerProcess* MessageManagerProcess::GetInstance() {
    return singleton<MessageManagerProcess>();
}

void MessageManagerProcess::InsertHander(MsgHander* handler) {
    if (std::ranges::find(handlers_, handler) == handlers_.end()) handlers_.push_back(handler);
}

void MessageManagerProcess::Update() {
    if (!takeOldest()) return;
    const int id = handled_.stHead.wMsgID;
    // A handler that comes while this message is on its way takes part from the next one on.
    const size_t count = handlers_.size();
    for (size_t i = 0; i < count; ++i) {
        if (!handlers_[i]->IsHander(id)) continue;
        engine::log("HANDLE MSG: %d", id);
        handlers_[i]->HanderMessage(&handled_);
    }
}

bool MessageManagerProcess::takeOldest() {
    const std::lock_guard guard(lock_);
    if (received_.empty()) return false;
    received_.copyTo(handled_, 0);
    received_.remove(0);
    return true;
}

void MessageManagerProcess::PushRecvMsgToQuene(const PelkoProtocol::CSMSG* msg) {
    const std::lock_guard guard(lock_);
    received_.push(*msg);
}

void MessageManagerProcess::ClearRecvQueue() {
    const std::lock_guard guard(lock_);
    received_.clear();
}

size_t MessageManagerProcess::GetHandlingMsgNum() {
    const std::lock_guard guard(lock_);
    return received_.size();
}

}  // namespace GamePlay
