/*
 * Queues packed messages from other threads and hands them to the registered handlers on the main
 * thread. The push methods add at the back; `Update` takes one from the front, unpacks it into
 * `handled_` and offers it to the handlers in the order of their registration. The lock guards
 * `received_` alone.
 */
#include "net/MessageManagerProcess.h"

#include "engine/core/Log.h"
#include "engine/core/Singleton.h"

namespace GamePlay {

MessageManagerProcess* MessageManagerProcess::GetInstance() {
    return singleton<MessageManagerProcess>();
}

void MessageManagerProcess::InsertHander(MsgHander* handler) {
    if (std::ranges::find(handlers_, handler) == handlers_.end()) handlers_.push_back(handler);
}

// The message has left the queue before it is unpacked, so one that fails to unpack is dropped.
// The lock is free again by then, so a handler may push messages itself.
void MessageManagerProcess::Update() {
    std::string packed;
    if (!takeOldest(packed)) return;
    if (handled_.unpack(packed.data(), packed.size())) return engine::log("package unpack error!");
    const int id = handled_.stHead.wMsgID;
    // A handler that is added while this message is handled gets only the later ones.
    const size_t count = handlers_.size();
    // Goes by index because a handler may call `InsertHander`, and the growing vector may then
    // move its elements.
    for (size_t i = 0; i < count; ++i) {
        if (!handlers_[i]->IsHander(id)) continue;
        engine::log("HANDLE MSG: %d", id);
        handlers_[i]->HanderMessage(&handled_);
    }
}

bool MessageManagerProcess::takeOldest(std::string& packed) {
    const std::lock_guard guard(lock_);
    if (received_.empty()) return false;
    packed = std::move(received_.front());
    received_.pop_front();
    return true;
}

void MessageManagerProcess::PushReceived(std::string_view packed) {
    const std::lock_guard guard(lock_);
    received_.emplace_back(packed);
}

void MessageManagerProcess::PushRecvMsgToQuene(const PelkoProtocol::CSMSG* msg) {
    // Room for 2^18 = 262,144 packed bytes, of which only the `size` bytes that `pack` reports are
    // queued.
    constexpr size_t largest = 1 << 18;
    std::string packed(largest, '\0');
    uint32_t size = 0;
    if (const int result = msg->pack(packed.data(), packed.size(), &size)) {
        return engine::log("message %d does not pack (%d)", msg->stHead.wMsgID, result);
    }
    PushReceived({packed.data(), size});
}

void MessageManagerProcess::ClearRecvQueue() {
    const std::lock_guard guard(lock_);
    received_.clear();
}

// Leaves out the message being handled, which `takeOldest` has already removed.
size_t MessageManagerProcess::GetHandlingMsgNum() {
    const std::lock_guard guard(lock_);
    return received_.size();
}

}  // namespace GamePlay
