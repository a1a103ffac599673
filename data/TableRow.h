#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <span>

// What the structs of the table rows stand on. The build writes them from the .records files in data/tables.
namespace tables {

struct Layout;

struct Column {
    uint32_t place;   // in the file's record
    uint32_t offset;  // in the row in memory
    uint32_t width;   // of one element in the file
    uint32_t elements = 1;
    bool isText = false;  // takes one byte more in memory, so that each text ends
    const Layout* part = nullptr;
    uint32_t limit = 0;  // of a count: the most that it may say
    bool isSigned = false;
};

// A row, or a part of one.
struct Layout {
    uint32_t size;    // in the file
    uint32_t memory;  // in memory
    std::span<const Column> columns;
};

// What sets the rows of one table apart for the code that serves them all.
struct Kind {
    const Layout* layout;
    size_t firstRecord;  // those before it are headings
    bool isReversed;
    size_t keyColumns;
    void (*key)(const void* row, int64_t* key);
    bool (*counts)(const void* row);
};

// The columns of a key, in the order in which they are compared.
template <size_t columns>
using Key = std::array<int64_t, columns>;

// A row that is meant for a later version of the game does not count.
constexpr int newestVersion = 25;

// Fills a fresh row from the file's record. A count that says more than there is room for is cut.
void decode(const Layout& layout, const char* record, void* row);

}  // namespace tables
