#pragma once

#include <string_view>

// What of a text fits into so many bytes, never cut within a character:
//     put(request.szMood, wholeCharacters(mood, sizeof request.szMood - 1));
inline std::string_view wholeCharacters(std::string_view text, size_t bytes) {
    constexpr int following = 0x80, mask = 0xC0;
    if (text.size() <= bytes) return text;
    while (bytes && (text[bytes] & mask) == following) --bytes;
    return text.substr(0, bytes);
}
