/*
 * Writes and reads a frame's head, a base followed by the extension that the base's command
 * selects. Both parts follow one version, and the length covers them together.
 */
#include "connection/Head.h"

namespace lynd {

int LYNDHead::construct() {
    stBase.construct();
    return stExtend.construct(stBase.wCommand);
}

int LYNDHead::pack(records::BrexWriteBuf& buf, uint32_t cutVer) const {
    const uint32_t version = cutVer && cutVer < headVersion ? cutVer : headVersion;
    const uint32_t start = buf.position();
    if (const int result = stBase.pack(buf, version)) return result;
    if (const int result = stExtend.pack(stBase.wCommand, buf, version)) return result;
    // Overwrites the version that the base packed. It is at most 5, so its high byte is 0.
    buf.writeChar(0, start + headVersionPlace);
    buf.writeChar(static_cast<char>(version), start + headVersionPlace + 1);
    return buf.writeUInt32(buf.position() - start, start + headLengthPlace);
}

int LYNDHead::unpack(records::BrexReadBuf& buf, uint32_t) {
    uint32_t length = 0;
    // Looks ahead at the length, so that a head that is cut off is refused before its fields are
    // read.
    if (buf.readUInt32(length, buf.position + headLengthPlace) || buf.left() < length) return -2;
    records::BrexReadBuf peek{buf.start, buf.position + headVersionPlace, buf.length};
    uint16_t version = 0;
    peek.readUInt16(version);
    if (version < 1 || version > headVersion) return -20;
    if (const int result = stBase.unpack(buf, version)) return result;
    return stExtend.unpack(stBase.wCommand, buf, version);
}

}  // namespace lynd
