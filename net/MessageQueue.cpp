/*
 * Cuts each message to its head and used body bytes, and puts them back into a full message on
 * request.
 */
#include "net/MessageQueue.h"

namespace GamePlay {

void MessageQueue::push(const PelkoProtocol::CSMSG& message) {
    const unsigned char* body = message.stBody.room;
    messages_.push_back({message.stHead, {body, body + message.bodySize()}});
}

// `index` must be below `size()`. Bytes of the room beyond the stored body keep their old values.
void MessageQueue::copyTo(PelkoProtocol::CSMSG& message, size_t index) const {
    message.stHead = messages_[index].head;
    std::ranges::copy(messages_[index].body, message.stBody.room);
}

}  // namespace GamePlay
