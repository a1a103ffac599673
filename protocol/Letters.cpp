/*
 * Cuts UTF-8 text to a byte limit between letters, judging each letter's length by its lead byte
 * alone.
 */
#include "protocol/Letters.h"

#include <algorithm>

size_t letterLength(std::string_view text) {
    const auto lead = static_cast<unsigned char>(text.front());
    size_t length = 1;
    // Stray continuation bytes count as letters of one byte.
    if (lead >= 0xc0 && lead < 0xfe)
        length = lead < 0xe0 ? 2 : lead < 0xf0 ? 3 : lead < 0xf8 ? 4 : lead < 0xfc ? 5 : 6;
    return std::min(length, text.size());
}

std::string_view firstBytes(std::string_view text, size_t most) {
    size_t length = 0;
    while (length < text.size()) {
        const size_t letter = letterLength(text.substr(length));
        if (length + letter > most) break;
        length += letter;
    }
    return text.substr(0, length);
}

void put(std::span<char> field, std::string_view text) {
    // Leaves a byte for the closing zero, so the field must not be empty.
    const std::string_view letters = firstBytes(text, field.size() - 1);
    field[letters.copy(field.data(), letters.size())] = 0;
}
