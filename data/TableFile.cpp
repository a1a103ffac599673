/*
 * Reads a table file from bytes already in memory: the head is copied out and checked before a
 * record is touched. LoadTemplateCfgEx drives it all: LoadTemplateCount takes the number of
 * records from a checked head, the buffer gets its size from that, and vonti_specail_load reads
 * and checks the head once more before it copies. No state is kept between the calls, so each can
 * be used alone. Failures travel up as negative codes, which the outer calls merge into fewer
 * ones.
 */
#include "data/TableFile.h"

#include <algorithm>
#include <cstring>

#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"

namespace {

constexpr int32_t magic = 0x5345534D;
// The lengths of the heads of versions 3, 4 and 5. The records begin right behind, so these also
// serve as offsets.
constexpr int headV3 = 56;
constexpr int headV4 = 96;
constexpr int headV5 = 132;

// Returns -1 so that a check can report and leave in one statement.
int refuse(const char* format, std::initializer_list<engine::FormatValue> values) {
    engine::print(engine::formatText(format, values));
    return -1;
}

// Checks the file's length, for the versions whose head tells it.
int checkSize(const tagVontiHeadAll& all, int64_t size) {
    const tagVontiHead& head = all.stResHead;
    const auto [offset, trailing] = all.stResHeadExt;
    // Widened to 64 bits before multiplying, as two 32-bit numbers from the file may overflow.
    // With offset 132, iUnit 8 and iCount 10 the end is 212.
    const int64_t end = offset + int64_t{head.iUnit} * head.iCount;
    if (end + (head.iVersion == 7 ? trailing : 0) == size) return 0;
    if (head.iVersion == 7) {
        return refuse(
            "error: pstHead->stResHeadExt.iDataOffset(%d) + pstHead->stResHeadExt.iBuff(%d) + "
            "pstHead->stResHead.iUnit(%d) * pstHead->stResHead.iCount(%d)            != iData(%d)\r\n",
            {offset, trailing, head.iUnit, head.iCount, size});
    }
    const char* start = head.iVersion == 3   ? "RES_HEAD_V3_SIZE"
                        : head.iVersion == 4 ? "RES_HEAD_V4_SIZE"
                        : head.iVersion == 5 ? "RES_HEAD_V5_SIZE"
                                             : "pstHead->stResHeadExt.iDataOffset";
    return refuse(
        "error: %s(%d) + pstHead->stResHead.iUnit(%d) * pstHead->stResHead.iCount(%d)            != iData(%d)\r\n",
        {start, offset, head.iUnit, head.iCount, size});
}

}  // namespace

TableFile::TableFile(const char* name) : bytes(engine::Files::get().read(name)) {}

int vonti_check_head(const tagVontiHeadAll& all, int64_t size) {
    const tagVontiHead& head = all.stResHead;
    if (head.iMagic != magic) {
        return refuse("error: VONTI_FILE_MAGIC(%d) != pstHead->stResHead.iMagic(%d)\n", {magic, head.iMagic});
    }
    // The unit has to be positive, while a count of zero passes: that is a table without rows.
    if (head.iUnit <= 0) return refuse("error: pstHead->stResHead.iUnit(%d) <= 0\n", {head.iUnit});
    if (head.iCount < 0) return refuse("pstHead->stResHead.iCount(%d) < 0\n", {head.iCount});
    if (head.iVersion >= 3 && head.iVersion <= 7 && checkSize(all, size)) return -1;

    // The offsets come from the file too, and not every version has a rule for its size.
    const auto [offset, trailing] = all.stResHeadExt;
    // Behind the trailing bytes too, because vonti_specail_load copies them as well.
    const int64_t end = offset + int64_t{trailing} + int64_t{head.iUnit} * head.iCount;
    if (offset < 0 || trailing < 0 || end > size) {
        return refuse("error: the records from %d to %d are not inside iData(%d)\n", {offset, end, size});
    }
    return 0;
}

int vonti_read_resheadAll(const TableFile& file, tagVontiHeadAll& head) {
    // What the file or its version doesn't fill stays zero. An empty file thus has a zero iMagic,
    // which vonti_check_head refuses.
    head = {};
    if (!file.bytes) return -1;
    const auto copy = [&](size_t length) {
        std::memcpy(&head, file.bytes->data(), std::min(length, file.bytes->size()));
    };
    // The shortest head comes first, since the version in it decides how much more to copy.
    copy(headV3);
    const int version = head.stResHead.iVersion;
    if (version >= 6) {
        // Without iBuff at first: when iDataOffset is 136, the four bytes there already belong to
        // the first record. Only from 140 on is iBuff part of the head.
        copy(sizeof head - sizeof head.stResHeadExt.iBuff);
        if (head.stResHeadExt.iDataOffset >= static_cast<int>(sizeof head)) copy(sizeof head);
        return 0;
    }
    const int length = version == 5 ? headV5 : version == 4 ? headV4 : headV3;
    copy(length);
    head.stResHeadExt.iDataOffset = length;
    return 0;
}

int vonti_read_reshead(const TableFile& file, tagVontiHead& head) {
    tagVontiHeadAll all;
    if (vonti_read_resheadAll(file, all)) return -1;
    if (vonti_check_head(all, file.bytes->size())) return -3;
    // Written only on success. LoadTemplateCount relies on this to give a count of 0 after a
    // failure.
    head = all.stResHead;
    return 0;
}

int vonti_specail_load(std::span<char> records, int32_t unit, const TableFile& file, const char* identification,
                       int flags) {
    tagVontiHeadAll all;
    if (vonti_read_resheadAll(file, all)) return -2;
    if (vonti_check_head(all, file.bytes->size())) return -3;
    const tagVontiHead& head = all.stResHead;
    const auto [offset, trailing] = all.stResHeadExt;
    // The comparison ends at the field's 40 bytes, so a text that fills it needs no closing zero.
    if (identification && !(flags & 1) &&
        std::strncmp(identification, head.szIdentification, sizeof head.szIdentification)) {
        return -7;
    }
    if (head.iUnit < unit) return -5;
    if (int64_t{head.iCount} * unit + trailing > static_cast<int64_t>(records.size())) return -6;

    const char* from = file.bytes->data() + offset;
    char* to = records.data();
    // The two pointers move at their own pace. With iUnit 12, unit 8 and 3 records, `from`
    // advances by 36 and `to` by 24, so both stand behind their last record for the trailing
    // bytes.
    for (int i = 0; i < head.iCount; ++i, from += head.iUnit, to += unit) std::memcpy(to, from, unit);
    if (trailing) std::memcpy(to, from, trailing);
    return head.iCount;
}

int LoadTemplateCount(const TableFile& file, int& count) {
    tagVontiHead head{};
    const int result = vonti_read_reshead(file, head);
    count = head.iCount;
    return result ? -3 : 0;
}

int LoadTemplateCfgEx(const TableFile& file, const tables::Layout& layout, std::string& records) {
    int count = 0;
    if (LoadTemplateCount(file, count)) return -3;
    // Records of the right size never take more room than their file, whatever its head says.
    records.resize(std::min<uint64_t>(uint64_t{layout.size} * count, file.bytes->size()));
    // The buffer has room for the records alone, so bytes behind the last one end in -6 as well,
    // and so do records shorter than the layout.
    return vonti_specail_load(records, layout.size, file) < 0 ? -6 : 0;
}
