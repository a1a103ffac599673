#pragma once

#include <span>
#include <string_view>

// Texts travel in fields of a fixed size, which may end within a letter.

// How many bytes the first letter has: never more than the text.
size_t letterLength(std::string_view text);
// The text's first bytes, `most` at most, without half a letter at the end.
std::string_view firstBytes(std::string_view text, size_t most);
// Copies a text into a record's field, as many whole letters as it has room for.
void put(std::span<char> field, std::string_view text);
