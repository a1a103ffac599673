#pragma once

#include <source_location>

#include "protocol/Message.records.h"

namespace PelkoProtocol {

// The newest version of the protocol. Older ones are understood, newer ones are not.
inline constexpr uint32_t protocolVersion = 832;

// One message between client and game server. The id in its head tells what its body is:
//     auto& request = message.body<Car_Request>();
struct CSMSG : records::MemoryForms<CSMSG> {
    CSMSGHEAD stHead;
    CSMSGBODY stBody;

    using MemoryForms::pack;
    using MemoryForms::unpack;
    using MemoryForms::visualize;

    int construct();
    // What is packed always carries its true length and version, whatever the head says.
    int pack(records::BrexWriteBuf& buf, uint32_t cutVer = 0) const;
    // Reads the message by the version that it names. Nothing of what the body held before is left.
    int unpack(records::BrexReadBuf& buf, uint32_t cutVer = 0);
    int visualize(records::BrexWriteBuf& buf, int indent = 0, char separator = '\n') const;

    // Writes an assertion line when the message is of another id.
    template <class Body>
    Body& body(std::source_location caller = std::source_location::current()) {
        if (stHead.wMsgID != Body::messageId) reportWrongBody(Body::messageId, caller);
        return stBody.arm<Body>();
    }
    template <class Body>
    const Body& body(std::source_location caller = std::source_location::current()) const {
        return const_cast<CSMSG*>(this)->body<Body>(caller);
    }

    // Bytes of `stBody` that are in use: a copy needs no more.
    uint32_t bodySize() const { return records::sizeOf(CSMSGBODY::layout, stHead.wMsgID); }

private:
    void reportWrongBody(uint16_t id, const std::source_location& caller) const;
};

// All zero but for the version: ready to be filled and sent.
void ZeroMessage(CSMSG& msg);

}  // namespace PelkoProtocol
