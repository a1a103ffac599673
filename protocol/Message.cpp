/*
 * Handles a whole message, in which the id in the head selects the arm of the body for every
 * operation. Packing writes head and body first and then patches version and length into the bytes
 * already written. Unpacking looks at length and version through a copy of the buffer, then reads
 * the head again from the original.
 */
#include "protocol/Message.h"

#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "protocol/BrexBufUtil.h"

namespace PelkoProtocol {

using halvic_brex_rename::BrexBufUtil;

int CSMSG::construct() {
    // The head comes first, because its default id decides which arm is constructed.
    stHead.construct();
    return stBody.construct(stHead.wMsgID);
}

int CSMSG::pack(records::BrexWriteBuf& buf, uint32_t cutVer) const {
    if (cutVer == 0 || cutVer > protocolVersion) cutVer = protocolVersion;
    const uint32_t start = buf.position();
    if (const int result = stHead.pack(buf, cutVer)) return result;
    if (const int result = stBody.pack(stHead.wMsgID, buf, cutVer)) return result;
    // On the wire the version follows four bytes of length and one of flag, high byte first: 832
    // is written as 3 and 64.
    buf.writeChar(static_cast<char>(cutVer >> 8), start + 5);
    buf.writeChar(static_cast<char>(cutVer), start + 6);
    // The length counts from `start` and so includes its own four bytes.
    return buf.writeUInt32(buf.position() - start, start);
}

int CSMSG::unpack(records::BrexReadBuf& buf, uint32_t) {
    records::BrexReadBuf ahead = buf;
    uint32_t length = 0;
    uint8_t flag = 0;
    uint16_t version = 0;
    if (ahead.readUInt32(length) || length > buf.left()) return -2;
    if (ahead.readUInt8(flag) || ahead.readUInt16(version)) return -2;
    if (version == 0 || version > protocolVersion) return -20;
    if (const int result = stHead.unpack(buf, version)) return result;
    stBody.construct(stHead.wMsgID);
    return stBody.unpack(stHead.wMsgID, buf, version);
}

int CSMSG::visualize(records::BrexWriteBuf& buf, int indent, char separator) const {
    const int inner = indent < 0 ? indent : indent + 1;
    if (const int result = BrexBufUtil::printVariable(buf, indent, separator, "[stHead]", true)) return result;
    if (const int result = stHead.visualize(buf, inner, separator)) return result;
    if (const int result = BrexBufUtil::printVariable(buf, indent, separator, "[stBody]", true)) return result;
    return stBody.visualize(stHead.wMsgID, buf, inner, separator);
}

void CSMSG::reportWrongBody(uint16_t id, const std::source_location& caller) const {
    engine::logAssertion(engine::formatText("message %d taken for %d", {stHead.wMsgID, id}), caller.file_name(),
                         static_cast<int>(caller.line()));
}

void ZeroMessage(CSMSG& msg) {
    std::memset(static_cast<void*>(&msg), 0, sizeof msg);
    msg.stHead.wVersion = protocolVersion;
}

}  // namespace PelkoProtocol
