/*
 * Turns one record of a file into a row in memory, column by column as its Layout says. decode
 * calls itself for columns that are made of parts, and otherwise copies texts or numbers, after
 * which a count is held to its limit. The row must be all zero beforehand, because the ends of
 * texts are not written here.
 */
#include "data/TableRow.h"

#include <algorithm>
#include <bit>
#include <cstring>

namespace tables {
namespace {

static_assert(std::endian::native == std::endian::little, "numbers are copied as they lie in the file");

// Nearly all columns are single numbers, and a copy of known size is one move.
void copyNumbers(const Column& column, const char* from, char* to) {
    if (column.elements > 1) {
        std::memcpy(to, from, column.width * column.elements);
    } else if (column.width == 4) {
        std::memcpy(to, from, 4);
    } else if (column.width == 1) {
        *to = *from;
    } else {
        std::memcpy(to, from, column.width);
    }
}

void copyTexts(const Column& column, const char* from, char* to) {
    for (uint32_t i = 0; i < column.elements; ++i) {
        // Stops at the first zero or at the full width. A text of 4 bytes in a column of width 4
        // takes 5 in memory, the last being the zero that was there before.
        std::memcpy(to, from, strnlen(from, column.width));
        from += column.width;
        to += column.width + 1;
    }
}

// A negative count becomes 0, a large one the limit: in a signed column of width 2, 0xFFFF has its
// top bit set and gives 0, while 9 with a limit of 5 gives 5. The width may be 4 at most, the size
// of `count`.
void limitCount(const Column& column, char* to) {
    uint32_t count = 0;
    std::memcpy(&count, to, column.width);
    const bool isNegative = column.isSigned && count >> (column.width * 8 - 1);
    count = isNegative ? 0 : std::min(count, column.limit);
    std::memcpy(to, &count, column.width);
}

}  // namespace

void decode(const Layout& layout, const char* record, void* row) {
    for (const Column& column : layout.columns) {
        const char* from = record + column.place;
        char* to = static_cast<char*>(row) + column.offset;
        if (column.part) {
            for (uint32_t i = 0; i < column.elements; ++i) {
                // The steps differ, as a part with texts is longer in memory than in the file.
                decode(*column.part, from + i * column.width, to + i * column.part->memory);
            }
        } else if (column.isText) {
            copyTexts(column, from, to);
        } else {
            copyNumbers(column, from, to);
            if (column.limit) limitCount(column, to);
        }
    }
}

}  // namespace tables
