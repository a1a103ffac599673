#pragma once

#include <cstdio>
#include <string>
#include <string_view>

// Bytes as the tests write them: "00 46 0C".
inline std::string hexOf(std::string_view bytes) {
    std::string text;
    for (const unsigned char byte : bytes) {
        char pair[4];
        std::snprintf(pair, sizeof pair, "%02X ", byte);
        text += pair;
    }
    if (!text.empty()) text.pop_back();
    return text;
}

inline std::string bytesOf(const std::string& hex) {
    std::string bytes;
    for (size_t at = 0; at < hex.size(); at += 3)
        bytes += static_cast<char>(std::stoi(hex.substr(at, 2), nullptr, 16));
    return bytes;
}

// What packing wrote, and before it the code of a failure: "-7: 00 C9".
template <class Record, class... Selector>
std::string packed(const Record& record, uint32_t version = 0, Selector... selector) {
    std::string bytes(200000, '\0');
    uint32_t used = 0;
    const int code = record.pack(selector..., bytes.data(), bytes.size(), &used, version);
    return (code ? std::to_string(code) + ": " : "") + hexOf({bytes.data(), used});
}

// Takes a copy of exactly these bytes, so that the sanitizer sees a step beyond them.
template <class Record>
int unpack(Record& record, const std::string& hex, uint32_t version = 0) {
    const std::string bytes = bytesOf(hex);
    const std::vector<char> exact(bytes.begin(), bytes.end());
    return record.unpack(exact.data() ? exact.data() : "", exact.size(), nullptr, version);
}
