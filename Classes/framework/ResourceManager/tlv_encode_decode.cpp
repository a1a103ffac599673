/*
 * Packs pairs of texts into one byte string and takes it apart again. Writing appends to the
 * caller's string, so repeated calls build up one body. Reading walks a single position through
 * the bytes, and each helper returns nonzero on damage, which ends the whole decoding.
 */
#include "Classes/framework/ResourceManager/tlv_encode_decode.h"

#include <source_location>

#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "protocol/BrexBuf.h"

using halvic_brex_rename::BrexReadBuf;
using halvic_brex_rename::BrexWriteBuf;

namespace {

void appendText(std::string& body, std::string_view text) {
    // The length takes four bytes before the text: key "id" with value "7" makes 4 + 2 + 4 + 1 =
    // 11 bytes.
    char length[4];
    BrexWriteBuf(length, sizeof length).writeUInt32(static_cast<uint32_t>(text.size()));
    body.append(length, sizeof length).append(text);
}

// The default argument is evaluated at the call, so the log shows the line of the check that
// failed.
int malformed(const BrexReadBuf& body, uint32_t length,
              std::source_location place = std::source_location::current()) {
    engine::print(engine::formatText("[%s:%u] body_len=%u offset=%u len=%u ret=%d\n",
                                     {"tlv_encode_decode", place.line(), body.length, body.position, length, -1}));
    return -1;
}

int readText(BrexReadBuf& body, std::string& text) {
    uint32_t length = 0;
    if (body.readUInt32(length)) return malformed(body, 0);
    if (!body.left() || length > body.left()) return malformed(body, length);
    text.assign(body.start + body.position, length);
    body.position += length;
    return 0;
}

}  // namespace

void encode_http_body_buf(std::string& body, std::string_view key, std::string_view value) {
    appendText(body, key);
    appendText(body, value);
}

int decode_http_body_buf(std::string_view body, std::map<std::string, std::string>& values) {
    values.clear();
    BrexReadBuf rest{body.data(), 0, static_cast<uint32_t>(body.size())};
    while (rest.left()) {
        std::string key, value;
        if (readText(rest, key) || readText(rest, value)) return -1;
        // A key that comes twice keeps its last value.
        values[key] = std::move(value);
    }
    return 0;
}
