#pragma once

#include <deque>
#include <vector>

#include "protocol/Message.h"

namespace GamePlay {

// Messages in their order. Each keeps its head and the part of the body that its id uses; the whole room for any
// body would be many times as much.
class MessageQueue {
public:
    void push(const PelkoProtocol::CSMSG& message);
    void copyTo(PelkoProtocol::CSMSG& message, size_t index) const;
    uint16_t idAt(size_t index) const { return messages_[index].head.wMsgID; }
    void remove(size_t index) { messages_.erase(messages_.begin() + index); }
    void clear() { messages_.clear(); }

    bool empty() const { return messages_.empty(); }
    size_t size() const { return messages_.size(); }

private:
    struct Message {
        PelkoProtocol::CSMSGHEAD head;
        std::vector<unsigned char> body;
    };
    std::deque<Message> messages_;
};

}  // namespace GamePlay
