#include "connection/Settings.h"

#include <cstdlib>

#include "protocol/BrexBuf.h"

namespace {

std::string textFor(const char* name, const char* builtIn) {
    const char* value = std::getenv(name);
    return value ? value : builtIn;
}

// A value that is no hexadecimal text of the right length changes nothing.
template <size_t size>
std::array<uint8_t, size> bytesFor(const char* name, const std::array<uint8_t, size>& builtIn) {
    const std::string text = textFor(name, "");
    std::array<uint8_t, size> bytes;
    halvic_brex_rename::BrexReadBuf buf{reinterpret_cast<char*>(bytes.data()), 0, size};
    const bool valid = text.size() == 2 * size && !buf.fromHexStr(text.data(), text.size(), nullptr);
    return valid ? bytes : builtIn;
}

ConnectionSettings readSettings() {
    return {
        .initialVector = bytesFor<16>("PELKO_INITIAL_VECTOR", {0x5b, 0x21, 0xd4, 0x9e, 0x07, 0xc8, 0x6a, 0xf3,
                                                               0x1d, 0xb0, 0x82, 0x4f, 0xe9, 0x36, 0x75, 0xac}),
        .paddingTag = bytesFor<5>("PELKO_PADDING_TAG", {0xa7, 0x1c, 0xe5, 0x38, 0x92}),
        .sorelAppId = textFor("PELKO_SOREL_APP_ID", "pelko-sorel"),
        .lumoAppId = textFor("PELKO_LUMO_APP_ID", "pelko-lumo"),
        .sorelHost = textFor("PELKO_SOREL_HOST", "127.0.0.1"),
        .lumoHost = textFor("PELKO_LUMO_HOST", "127.0.0.1"),
        .guestHost = textFor("PELKO_GUEST_HOST", "127.0.0.1"),
        .noticeHost = textFor("PELKO_NOTICE_HOST", "127.0.0.1"),
        .resourceAddress = textFor("PELKO_RESOURCE_ADDRESS", "https://127.0.0.1:8443"),
    };
}

}  // namespace

const ConnectionSettings& connectionSettings() {
    static const auto& settings = *new ConnectionSettings(readSettings());
    return settings;
}
