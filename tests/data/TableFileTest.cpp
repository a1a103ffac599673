/*
 * Builds table files byte by byte and checks what LoadTemplateCfgEx and vonti_specail_load answer
 * to whole, cut and contradictory ones. Head makes the bytes; answerTo stores them as Test.bin,
 * loads them and joins the result code with the logged text, so one comparison covers both. The
 * text gathers in the shared string printed, which answerTo empties before each load. The last
 * test goes through a table class instead and damages a file made from CSV text.
 */
#include "data/TableFile.h"

#include <gtest/gtest.h>

#include "data/tables/TimesLimitConfigData.h"
#include "engine/core/Log.h"
#include "tests/support/TestTables.h"

namespace {

// A head of 35 numbers, of which the version tells how many are there, and three records of `unit` bytes.
struct Head {
    int version = 3;
    int unit = 12;
    int count = 3;
    int offset = 0;  // from version 6 on, and only when given
    int trailing = 0;
    int magic = 0x5345534D;

    std::string file(size_t size) const {
        std::string bytes(size, '\0');
        const int known[4] = {magic, version, unit, count};
        // A size below 16 makes the string longer here, and the resize at the end cuts it back.
        // With size 8 only magic and version are left, so the loader finds a unit of 0.
        bytes.replace(0, sizeof known, reinterpret_cast<const char*>(known), sizeof known);
        const int extension[2] = {offset, trailing};
        if (version >= 6) {
            // Byte 132 is number 33, counted from 0. From version 6 on the size has to be at least
            // 132, or replace throws.
            bytes.replace(132, sizeof extension, reinterpret_cast<const char*>(extension), sizeof extension);
        }
        bytes.resize(size);
        return bytes;
    }
};

std::string printed;

// What the loader says to a file: its code and its line.
std::string answerTo(const std::string& bytes, uint32_t unit = 12) {
    TestTables tables;
    tables.writeFile("Test.bin", bytes);
    printed.clear();
    engine::setLogListener([](engine::LogKind, std::string_view text) { printed += text; });
    std::string records;
    const int result = LoadTemplateCfgEx("Table/Test.bin", tables::Layout{unit, 0, {}}, records);
    engine::setLogListener(nullptr);
    return std::to_string(result) + " " + printed;
}

}  // namespace

TEST(TableFile, ChecksTheHeadOfEachVersion) {
    struct Case {
        Head head;
        size_t size;
        const char* answer;
    };
    for (const auto& [head, size, answer] : {
             // Three records of 12 bytes take 36. They lie behind 56, 96 and 132 bytes in versions
             // 3, 4 and 5, and behind the given offset in 6 and 7, as in 140 + 36 = 176. Versions
             // 2 and 8 accept spare bytes: 150 + 36 is 186, within 190. An offset of -100 and 300
             // bytes of records add up to the size of 200, so the sum alone would let them pass.
             Case{{3}, 92, "0 "},
             Case{{4}, 132, "0 "},
             Case{{5}, 168, "0 "},
             Case{{6, 12, 3, 136}, 172, "0 "},
             Case{{7, 12, 3, 140}, 176, "0 "},
             Case{{2}, 92, "0 "},
             Case{{2}, 200, "0 "},
             Case{{8, 12, 3, 150}, 190, "0 "},
             Case{{3, 12, 0}, 56, "0 "},
             Case{{3, 12, 3, 0, 0, 5},
                  92,
                  "-3 error: VONTI_FILE_MAGIC(1397052237) != pstHead->stResHead.iMagic(5)\n"},
             Case{{3, 0}, 92, "-3 error: pstHead->stResHead.iUnit(0) <= 0\n"},
             Case{{3, 12, -1}, 92, "-3 pstHead->stResHead.iCount(-1) < 0\n"},
             Case{{3},
                  91,
                  "-3 error: RES_HEAD_V3_SIZE(56) + pstHead->stResHead.iUnit(12) * pstHead->stResHead.iCount(3)"
                  "            != iData(91)\r\n"},
             Case{{4},
                  133,
                  "-3 error: RES_HEAD_V4_SIZE(96) + pstHead->stResHead.iUnit(12) * pstHead->stResHead.iCount(3)"
                  "            != iData(133)\r\n"},
             Case{{6, 12, 3, 140},
                  175,
                  "-3 error: pstHead->stResHeadExt.iDataOffset(140) + pstHead->stResHead.iUnit(12) * "
                  "pstHead->stResHead.iCount(3)            != iData(175)\r\n"},
             Case{{7, 12, 3, 140, 4},
                  176,
                  "-3 error: pstHead->stResHeadExt.iDataOffset(140) + pstHead->stResHeadExt.iBuff(4) + "
                  "pstHead->stResHead.iUnit(12) * pstHead->stResHead.iCount(3)            != iData(176)\r\n"},
             // Trailing bytes have no place in a table.
             Case{{7, 12, 3, 140, 4}, 180, "-6 "},
             // 65536 * 65536 is 0 in 32 bits.
             Case{{3, 65536, 65536},
                  56,
                  "-3 error: RES_HEAD_V3_SIZE(56) + pstHead->stResHead.iUnit(65536) * "
                  "pstHead->stResHead.iCount(65536)            != iData(56)\r\n"},
             // Heads without a rule for the size, and an offset that would lead before the file.
             Case{{2, 12, 4}, 92, "-3 error: the records from 56 to 104 are not inside iData(92)\n"},
             Case{{6, 100, 3, -100}, 200, "-3 error: the records from -100 to 200 are not inside iData(200)\n"},
             Case{{3}, 8, "-3 error: pstHead->stResHead.iUnit(0) <= 0\n"},
         }) {
        EXPECT_EQ(answerTo(head.file(size)), answer) << "version " << head.version << ", size " << size;
    }
    // Bytes that aren't there count as 0, and the magic is complained about before the unit.
    EXPECT_EQ(answerTo(""), "-3 error: VONTI_FILE_MAGIC(1397052237) != pstHead->stResHead.iMagic(0)\n");
    EXPECT_EQ(LoadTemplateCfgEx("Table/Missing.bin", tables::Layout{12, 0, {}}, printed), -3);
}

// A newer game may have added columns behind the ones known here; missing ones are an error.
TEST(TableFile, CutsLongerRecordsAndRefusesShorterOnes) {
    EXPECT_EQ(answerTo(Head{3, 12, 3}.file(92), 13), "-6 ");
    TestTables tables;
    std::string file = Head{3, 12, 3}.file(92);
    for (int i = 0; i < 36; ++i) file[56 + i] = static_cast<char>('a' + i / 12);
    tables.writeFile("Test.bin", file);
    std::string records;
    // Of the 12 bytes in each record only the first 5 are wanted, so 36 bytes shrink to 15.
    EXPECT_EQ(LoadTemplateCfgEx("Table/Test.bin", tables::Layout{5, 0, {}}, records), 0);
    EXPECT_EQ(records, "aaaaabbbbbccccc");
}

TEST(TableFile, TellsWhyRecordsCannotBeCopied) {
    TestTables tables;
    Head head{7, 12, 3, 140, 2};
    std::string file = head.file(178);
    file.replace(16, 5, "Test\0", 5);
    file.replace(176, 2, "xy");
    tables.writeFile("Test.bin", file);
    std::string room(40, '-');
    EXPECT_EQ(vonti_specail_load(room, 12, "Table/Test.bin", "Test", 0), 3);
    // The records end at index 35, the two trailing bytes follow at 36 and 37, and the rest of the
    // room stays as it was.
    EXPECT_EQ(room.substr(35), std::string("\0xy--", 5));
    EXPECT_EQ(vonti_specail_load(room, 12, "Table/Test.bin", "Other", 0), -7);
    // With 1 as the last argument a wrong name passes.
    EXPECT_EQ(vonti_specail_load(room, 12, "Table/Test.bin", "Other", 1), 3);
    EXPECT_EQ(vonti_specail_load(room, 13, "Table/Test.bin"), -5);
    // Records and trailing bytes need 36 + 2 = 38, so this room is one short.
    EXPECT_EQ(vonti_specail_load({room.data(), 37}, 12, "Table/Test.bin"), -6);
    EXPECT_EQ(vonti_specail_load(room, 12, "Table/Missing.bin"), -2);
}

// Whatever a downloaded file holds, a lookup stays inside its row, and a broken file changes nothing.
TEST(TableFile, SurvivesHostileRows) {
    TestTables tables;
    TimesLimitConfigData limits;
    tables.write({{"TimesLimit", "iType,iFreeTimes,iBuyTimes,aiCost.0,aiCost.99\n1,3,100,7,9\n2,0,-1,7,9\n"}});
    const std::string good = tables.bytes("TimesLimit");
    EXPECT_EQ(limits.Load(), 0);
    EXPECT_EQ(limits.getCostByTypeAndTimes(1, 0), 7);
    EXPECT_EQ(limits.getCostByTypeAndTimes(1, 99), 9);
    EXPECT_EQ(limits.getCostByTypeAndTimes(1, 100), 0);
    // The row has a cost of 7, but with -1 times to buy no index is valid.
    EXPECT_EQ(limits.getCostByTypeAndTimes(2, 0), 0);

    std::string bad = good;
    const int far = 1000000;
    // The rows begin after the head of 56 bytes and one heading record. A row is three numbers and
    // 100 costs, 103 * 4 = 412 bytes, and iBuyTimes is at 8 in it.
    bad.replace(56 + 412 + 8, 4, reinterpret_cast<const char*>(&far), 4);
    tables.writeFile("TimesLimit.bin", bad);
    EXPECT_EQ(limits.Load(), 0);
    EXPECT_EQ(limits.getBuyTimesLimitByType(1), 100);
    EXPECT_EQ(limits.getCostByTypeAndTimes(1, 100000), 0);

    tables.writeFile("TimesLimit.bin", good.substr(0, good.size() - 1));
    EXPECT_EQ(limits.Load(), -1);
    // The failed load leaves the rows of the load before.
    EXPECT_EQ(limits.getFreeTimesLimitByType(1), 3);
}
