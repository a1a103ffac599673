#pragma once

#include "engine/core/Format.h"

// engine::formatText for texts that may be so many bytes long at most, the end included. Longer ones are cut.
std::string FormatString64(std::string_view format, std::initializer_list<engine::FormatValue> values);
std::string FormatString128(std::string_view format, std::initializer_list<engine::FormatValue> values);
std::string FormatString256(std::string_view format, std::initializer_list<engine::FormatValue> values);
// Into a buffer, which gets an end in any case; one without room for a letter stays as it is.
void FormatTruncated(char* buffer, size_t size, std::string_view format,
                     std::initializer_list<engine::FormatValue> values);
