#include "engine/draw/TextLayout.h"

namespace engine {
namespace {

bool isContinuation(char byte) {
    return (byte & 0xc0) == 0x80;
}

// The length in bytes that the first one announces; 0 = no character starts so.
size_t lengthOf(char first) {
    const auto byte = static_cast<unsigned char>(first);
    if (byte < 0x80) return 1;
    if (byte >= 0xc2 && byte < 0xe0) return 2;
    if (byte >= 0xe0 && byte < 0xf0) return 3;
    return byte >= 0xf0 && byte < 0xf5 ? 4 : 0;
}

bool isChinese(char32_t c) {
    return c >= 0x2e80;
}

// Marks that belong to the character before them.
bool closes(char32_t c) {
    return std::u32string_view(U"，。、！？：；）》」』】〉…").find(c) != std::u32string_view::npos;
}

bool mayBreakBetween(char32_t before, char32_t after) {
    if (after == ' ') return false;  // a blank stays with its word
    return before == ' ' || (isChinese(before) && isChinese(after) && !closes(after));
}

}  // namespace

std::u32string charactersOf(std::string_view utf8) {
    std::u32string result;
    result.reserve(utf8.size());
    for (size_t at = 0; at < utf8.size();) {
        const size_t length = lengthOf(utf8[at]);
        char32_t c = static_cast<unsigned char>(utf8[at++]);
        if (length == 0) continue;
        if (length > 1) c &= 0x7fu >> length;
        size_t more = length - 1;
        for (; more > 0 && at < utf8.size() && isContinuation(utf8[at]); --more) {
            c = c << 6 | (static_cast<unsigned char>(utf8[at++]) & 0x3fu);
        }
        if (more > 0) continue;
        if (c == '\t') c = ' ';
        if (c >= ' ' || c == '\n') result += c;
    }
    return result;
}

std::vector<TextLine> breakLines(std::u32string_view text, const std::vector<float>& advances, float width) {
    constexpr float rounding = 0.01f;  // a text fits into the width that was measured for it
    std::vector<TextLine> lines;
    if (text.empty()) return lines;
    TextLine line, word;  // `word`: the same line up to the last place where it may break
    for (size_t at = 0; at < text.size(); ++at) {
        if (text[at] == '\n') {
            lines.push_back(line);
            line = word = {at + 1, at + 1, 0};
            continue;
        }
        if (at > line.begin && mayBreakBetween(text[at - 1], text[at])) word = line;
        const bool tooWide = width > 0 && line.width + advances[at] > width + rounding && text[at] != ' ';
        if (tooWide && at > line.begin) {
            if (word.end == word.begin) word = line;
            lines.push_back(word);
            at = word.end;
            line = word = {at, at, 0};
        }
        line.width += advances[at];
        line.end = at + 1;
    }
    lines.push_back(line);
    // The blanks at which a line was broken are not seen.
    for (size_t i = 0; i + 1 < lines.size(); ++i) {
        TextLine& broken = lines[i];
        if (broken.end < text.size() && text[broken.end] == '\n') continue;
        while (broken.end > broken.begin && text[broken.end - 1] == ' ') broken.width -= advances[--broken.end];
    }
    return lines;
}

}  // namespace engine
