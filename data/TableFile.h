#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "data/TableRow.h"

// A table file is a head, then records of one size. All numbers are little-endian.

struct tagVontiHead {
    int32_t iMagic;
    int32_t iVersion;  // 3 to 7
    int32_t iUnit;     // bytes of one record
    int32_t iCount;
    char szIdentification[40];
    char szReserved[76];
};
struct tagVontiHeadExt {
    int32_t iDataOffset;  // of the first record
    int32_t iBuff;        // bytes behind the last one
};
struct tagVontiHeadAll {
    tagVontiHead stResHead;
    tagVontiHeadExt stResHeadExt;
};

// The bytes of a table file, read once for all the calls below. Found by its name in the search paths.
struct TableFile {
    TableFile(const char* name);
    std::optional<std::string> bytes;
};

// 0 when the head is sound and the records lie inside a file of that size; else -1 and a line on standard output.
int vonti_check_head(const tagVontiHeadAll& head, int64_t size);

// Fills the head, with its later parts worked out where the version has none. -1: the file cannot be read.
int vonti_read_resheadAll(const TableFile& file, tagVontiHeadAll& head);

// -1: the file cannot be read. -3: its head is not sound.
int vonti_read_reshead(const TableFile& file, tagVontiHead& head);

// Copies the first `unit` bytes of each record, then what follows the last one. Returns the number of records, or
// -2: no head, -3: no sound head, -5: shorter records than that, -6: `records` is too small, -7: another
// identification than the one given. Bit 0 of the flags leaves that comparison out.
int vonti_specail_load(std::span<char> records, int32_t unit, const TableFile& file,
                       const char* identification = nullptr, int flags = 1);

// 0 and the number of records, or -3 and 0.
int LoadTemplateCount(const TableFile& file, int& count);

// 0 and the records as they lie in the file, each cut to the layout's size; -3: bad head, -6: the records don't
// fit.
int LoadTemplateCfgEx(const TableFile& file, const tables::Layout& layout, std::string& records);
