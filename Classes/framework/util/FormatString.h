#pragma once

#include "engine/core/Format.h"

// engine::formatText with an upper limit: the text is cut to 64, 128 or 256 bytes, its final zero included.
std::string FormatString64(std::string_view format, std::initializer_list<engine::FormatValue> values);
std::string FormatString128(std::string_view format, std::initializer_list<engine::FormatValue> values);
std::string FormatString256(std::string_view format, std::initializer_list<engine::FormatValue> values);
// Writes the text into a buffer of that size, cut if it has to be, and always ended by a zero. A buffer with room
// for less than one letter stays as it is.
void FormatTruncated(char* buffer, size_t size, std::string_view format,
                     std::initializer_list<engine::FormatValue> values);
