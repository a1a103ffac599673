#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Broken bytes, half a character at the end among them, are left out; so is what can't be shown.
std::u32string charactersOf(std::string_view utf8);
// Joiners, marks of direction, variants and skin tones: they only change their neighbours.
bool isSilent(char32_t character);
// The bytes at which letters begin, and the text's end. The cursor goes from one to the next: a letter with its
// accents is one, and so is an emoji that is joined of several.
std::vector<size_t> letterEdges(std::string_view utf8);

struct TextLine {
    size_t begin = 0, end = 0;
    float width = 0;
};

// Breaks at line feeds and, when `width` is not 0, where a line would grow wider: at blanks and between two
// Chinese characters; a word that is wider than a line breaks anywhere. `advances` are those of the characters.
std::vector<TextLine> breakLines(std::u32string_view text, const std::vector<float>& advances, float width);

}  // namespace engine
