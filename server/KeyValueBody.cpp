/*
 * Turns a map into one flat string and back: encode lays the texts end to end through add, and
 * decode lifts them off with take until one fails.
 */
#include "server/KeyValueBody.h"

#include "protocol/BrexBuf.h"

namespace server {

namespace {

void add(std::string& body, std::string_view text) {
    char length[4];
    halvic_brex_rename::BrexWriteBuf(length, sizeof length).writeUInt32(text.size());
    body.append(length, sizeof length).append(text);
}

// The length is checked against what is left before anything is copied, so one that is too large
// ends the reading.
bool take(halvic_brex_rename::BrexReadBuf& body, std::string& text) {
    uint32_t length = 0;
    if (body.readUInt32(length) || length > body.left()) return false;
    text.assign(body.start + body.position, length);
    body.position += length;
    return true;
}

}  // namespace

// A key "a" with the value "bc" takes 4 + 1 + 4 + 2 = 11 bytes.
std::string encode(const KeyValues& values) {
    std::string body;
    for (const auto& [key, value] : values) {
        add(body, key);
        add(body, value);
    }
    return body;
}

KeyValues decode(std::string_view body) {
    halvic_brex_rename::BrexReadBuf buf{body.data(), 0, static_cast<uint32_t>(body.size())};
    KeyValues values;
    std::string key, value;
    while (take(buf, key) && take(buf, value)) values[key] = value;
    return values;
}

}  // namespace server
