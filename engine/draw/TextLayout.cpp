#include "engine/draw/TextLayout.h"

#include <fribidi/fribidi.h>

#include <algorithm>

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

// Signs that would turn round whatever is written after them, in a sentence that only begins with them.
bool turnsRound(char32_t c) {
    return (c >= 0x202a && c <= 0x202e) || (c >= 0x2066 && c <= 0x2069);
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
        if ((c >= ' ' || c == '\n') && !turnsRound(c)) result += c;
    }
    return result;
}

bool isSilent(char32_t c) {
    constexpr std::pair<char32_t, char32_t> ranges[] = {
        {0, 0x1f},        {0x7f, 0x9f},     {0xad, 0xad},       {0x34f, 0x34f},    {0x61c, 0x61c},
        {0x115f, 0x1160}, {0x17b4, 0x17b5}, {0x180b, 0x180f},   {0x200b, 0x200f},  {0x2028, 0x202e},
        {0x2060, 0x206f}, {0x3164, 0x3164}, {0xfe00, 0xfe0f},   {0xfeff, 0xfeff},  {0xffa0, 0xffa0},
        {0xfff0, 0xfffb}, {0xfffe, 0xffff}, {0x1f3fb, 0x1f3ff}, {0xe0000, 0xe0fff}};
    return std::ranges::any_of(ranges, [c](auto& range) { return c >= range.first && c <= range.second; });
}

std::vector<size_t> letterEdges(std::string_view utf8) {
    constexpr char32_t joiner = 0x200d;
    std::vector<size_t> edges;
    char32_t before = 0;
    bool isHalfFlag = false;  // two letters of the flags' alphabet are one flag
    for (size_t at = 0, next; at < utf8.size(); at = next) {
        next = at + 1;
        while (next < utf8.size() && isContinuation(utf8[next])) ++next;
        const std::u32string character = charactersOf(utf8.substr(at, next - at));
        const char32_t c = character.empty() ? U'\0' : character[0];  // such as a carriage return
        const bool isOfFlag = c >= 0x1f1e6 && c <= 0x1f1ff;
        const bool isMark = c != '\n' && (isSilent(c) || fribidi_get_bidi_type(c) == FRIBIDI_TYPE_NSM);
        const bool belongsToLast = before == joiner || isMark || (isOfFlag && isHalfFlag);
        if (edges.empty() || !belongsToLast) edges.push_back(at);
        isHalfFlag = isOfFlag && !isHalfFlag;
        before = c;
    }
    edges.push_back(utf8.size());
    return edges;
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
