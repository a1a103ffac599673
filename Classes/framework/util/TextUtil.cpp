/*
 * Formats, trims, splits and measures UTF-8 texts. The Format functions share one helper that
 * keeps a result, with its final zero, within a buffer size. Widths are counted per letter and not
 * per byte, so that restrictStr can shorten a text to what fits without cutting a letter. No
 * function keeps state: results are new strings or go into the caller's buffer.
 */
#include <algorithm>
#include <cstdlib>
#include <cstring>

#include "Classes/framework/util/FormatString.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "protocol/Letters.h"

namespace {

// How many bytes of the text fit into a width, in whole letters.
size_t lengthWithin(std::string_view text, int width) {
    // Letters of three or more bytes take two columns, shorter ones take one. With a width of 5,
    // three letters of three bytes leave 3, 1 and -1, so the third is left out and the result is 6
    // bytes.
    size_t length = 0;
    while (length < text.size()) {
        const size_t letter = letterLength(text.substr(length));
        width -= letter > 2 ? 2 : 1;
        if (width < 0) break;
        length += letter;
    }
    return length;
}

std::string cut(std::string_view format, std::initializer_list<engine::FormatValue> values, size_t size) {
    // One byte is kept back for the final zero: a size of 64 gives at most 63 bytes of text. The
    // size must not be 0, or the subtraction would wrap around.
    return std::string(firstBytes(engine::formatText(format, values), size - 1));
}

}  // namespace

std::string FormatString64(std::string_view format, std::initializer_list<engine::FormatValue> values) {
    return cut(format, values, 64);
}
std::string FormatString128(std::string_view format, std::initializer_list<engine::FormatValue> values) {
    return cut(format, values, 128);
}
std::string FormatString256(std::string_view format, std::initializer_list<engine::FormatValue> values) {
    return cut(format, values, 256);
}
void FormatTruncated(char* buffer, size_t size, std::string_view format,
                     std::initializer_list<engine::FormatValue> values) {
    if (size < 2) return;
    const std::string text = cut(format, values, size);
    std::memcpy(buffer, text.c_str(), text.size() + 1);
}

std::string PelkoUtil::Trim(std::string_view text) {
    // Only spaces count, not tabs or line breaks. In " a b " the first letter is at 1 and the last
    // at 3, which gives the 3 bytes "a b".
    const size_t first = text.find_first_not_of(' ');
    if (first == text.npos) return "";
    return std::string(text.substr(first, text.find_last_not_of(' ') - first + 1));
}

std::string PelkoUtil::replace_all(std::string_view text, std::string_view old, std::string_view replacement) {
    // An empty search text would be found at the same place again and again, and the loop would
    // never end.
    if (old.empty()) return std::string(text);
    std::string result;
    size_t start = 0;
    // The search goes on behind each match, so a replacement is never searched itself: "aaa" with
    // "aa" replaced by "b" becomes "ba".
    for (size_t at; (at = text.find(old, start)) != text.npos; start = at + old.size()) {
        result.append(text.substr(start, at - start)).append(replacement);
    }
    return result.append(text.substr(start));
}

std::vector<std::string> PelkoUtil::SplitString(std::string_view text, char separator) {
    std::vector<std::string> pieces;
    size_t start = 0;
    for (size_t at; (at = text.find(separator, start)) != text.npos; start = at + 1) {
        pieces.emplace_back(text.substr(start, at - start));
    }
    // The rest is added even when it is empty, so the result has at least one piece;
    // subStringToVecInt relies on that when it calls back().
    pieces.emplace_back(text.substr(start));
    return pieces;
}

std::vector<int> PelkoUtil::subStringToVecInt(std::string_view text) {
    std::vector<std::string> pieces = SplitString(text, '|');
    // One separator at the end adds no number: "3|5|" gives 3 and 5, and an empty text gives none.
    // An empty piece in the middle counts as 0, so "3||5" gives 3, 0, 5.
    if (pieces.back().empty()) pieces.pop_back();
    std::vector<int> numbers;
    for (const std::string& piece : pieces) {
        numbers.push_back(static_cast<int>(std::strtol(piece.c_str(), nullptr, 10)));
    }
    return numbers;
}

int PelkoUtil::getStrlen(std::string_view text, int weight) {
    int width = 0;
    while (!text.empty()) {
        const auto lead = static_cast<unsigned char>(text.front());
        width += lead < 0x80 || (lead >= 0xc0 && lead < 0xe0) ? 1 : weight;
        text.remove_prefix(letterLength(text));
    }
    return width;
}

std::string PelkoUtil::restrictStr(std::string_view text, int maximumWidth, int cutWidth) {
    const size_t kept = lengthWithin(text, cutWidth);
    const bool isShort = lengthWithin(text, maximumWidth) == text.size();
    // A text is cut only when it is wider than maximumWidth. With 10 and 8, "abcdefghijkl" becomes
    // "abcdefgh...", while ten letters stay whole. When not even one letter fits into cutWidth,
    // the whole text is returned.
    if (isShort || !kept || kept == text.size()) return std::string(text);
    return std::string(text.substr(0, kept)) + "...";
}

bool PelkoUtil::IsSpecialUrl(std::string_view url) {
    return url.starts_with("ui:") || url.starts_with("lu:") || url.starts_with("gorm:");
}
