/*
 * Runs tablesgen in a shell on declarations and CSV sheets and checks the bytes or the complaint
 * that come out. Each check goes through written, which fills a folder, runs the tool, reads
 * Shop.bin and removes the folder. It returns the record bytes when the tool said nothing and
 * otherwise the message, so good input and mistakes are compared in the same way.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "tests/support/Shell.h"

namespace fs = std::filesystem;

namespace {

// Bytes 18 and 19 belong to no column, and astPair takes 3 * 5 bytes from 21 to 35, which leaves 4
// before the end at 40. The expected strings hold zeros there.
constexpr const char* goods = R"(
part Pair size 5 { 0 uint8 bKind 1 int32 iNum default 1 }
table Shop size 40 key dwID {
  0   uint32  dwID
  4   string  szName[6]
  10  int16   shPlace
  12  string  aszText[2][3]
  20  uint8   bNum
  21  Pair    astPair[3]  count bNum
}
)";

// The records of the written file behind the heading, or what the writer says.
std::string written(const std::string& sheet, const std::string& pairs = "", const char* declarations = goods) {
    const fs::path folder = fs::temp_directory_path() / ("writer" + std::to_string(getpid()));
    fs::create_directories(folder / "in");
    // The streams are temporaries and close with their statements, so the files are complete
    // before the tool starts.
    std::ofstream(folder / "T.records") << declarations;
    std::ofstream(folder / "in/Shop.csv") << sheet;
    if (!pairs.empty()) std::ofstream(folder / "in/Shop.astPair.csv") << pairs;
    const auto run = runInShell(folder, "tablesgen in out T.records");
    std::stringstream bytes;
    if (run.code == 0) bytes << std::ifstream(folder / "out/Shop.bin").rdbuf();
    fs::remove_all(folder);
    // Skips the head of 56 bytes and the heading record of 40. If the tool fails in silence, there
    // are no bytes and substr throws.
    return run.said.empty() ? bytes.str().substr(56 + 40) : run.said;
}

}  // namespace

TEST(TableWriter, PutsCellsWhereTheyBelong) {
    using namespace std::string_literals;
    // The quoted cell becomes four characters: a, comma, quote and line break. -2 is stored as FE
    // FF, low byte first, and pairs without cells get the default 1 in iNum.
    EXPECT_EQ(written("# Goods\nszName,dwID,aszText.1,shPlace\n\"a,\"\"\n\",7,xy,-2\n"),
              "\7\0\0\0a,\"\n\0\0\xFE\xFF\0\0\0xy\0\0\0\0"s + "\0\1\0\0\0\0\1\0\0\0\0\1\0\0\0"s + "\0\0\0\0"s);
    // Missing lines repeat the last, whatever the count says.
    EXPECT_EQ(written("dwID,bNum\n1,1\n2,3\n", "dwID,bKind,iNum\n2,8,5\n1,9,\n2,7,6\n"),
              "\1"s + std::string(19, '\0') + "\1\x9\1\0\0\0\x9\1\0\0\0\x9\1\0\0\0\0\0\0\0"s + "\2"s +
                  std::string(19, '\0') + "\3\x8\5\0\0\0\7\6\0\0\0\7\6\0\0\0\0\0\0\0"s);
    // Without a count in the sheet, the elements tell.
    EXPECT_EQ(written("dwID,astPair.1.bKind\n1,4\n")[20], 2);
    EXPECT_EQ(written("dwID\n1\n", "dwID,bKind\n1,4\n1,4\n1,4\n")[20], 3);
}

TEST(TableWriter, NamesMistakes) {
    struct Case {
        const char* sheet;
        const char* pairs;
        const char* complaint;
    };
    for (const auto& [sheet, pairs, complaint] : {
             Case{"dwID,shPlace\n1,2\n2,40000\n", "",
                  "in/Shop.csv:3: shPlace: 40000 is not between -32768 and 32767\n"},
             Case{"dwID\n-1\n", "", "in/Shop.csv:2: dwID: -1 is not between 0 and 4294967295\n"},
             Case{"dwID\n1x\n", "", "in/Shop.csv:2: dwID: \"1x\" is no whole number\n"},
             Case{"dwID,szName\n1,sixsix\n", "",
                  "in/Shop.csv:2: szName: the text takes 6 bytes, there is room for 5\n"},
             Case{"dwID,iPrice\n1,2\n", "", "in/Shop.csv:1: there is no column iPrice\n"},
             Case{"dwID,aszText.2\n1,2\n", "", "in/Shop.csv:1: there is no column aszText.2\n"},
             Case{"szName\na\n", "", "in/Shop.csv:1: the column dwID is missing\n"},
             Case{"dwID\n1\n1\n", "", "in/Shop.csv:3: has the key of line 2\n"},
             Case{"dwID\n1,2\n", "", "in/Shop.csv:2: more cells than columns\n"},
             Case{"dwID,szName\n1,\"a\n", "", "in/Shop.csv:2: a quoted cell does not end\n"},
             Case{"dwID\n1\n", "dwID,bKind\n2,1\n", "in/Shop.astPair.csv:2: Shop has no row with this key\n"},
             Case{"dwID\n1\n", "dwID,bKind\n1,1\n1,1\n1,1\n1,1\n",
                  "in/Shop.astPair.csv:5: there is room for 3 elements\n"},
         }) {
        EXPECT_EQ(written(sheet, pairs), complaint) << sheet;
    }
}

TEST(TableWriter, NamesMistakesInDeclarations) {
    struct Case {
        const char* declarations;
        const char* complaint;
    };
    // An int32 at 0 fills the bytes up to 3, so nothing can begin at 3, and another one at 4 would
    // end at 8 in a record of 6. A part has to stand before its use, and two tables with different
    // names still can't share Table/Shop.
    for (const auto& [declarations, complaint] : {
             Case{"table Shop size 6 {\n0 int32 a\n3 int16 b }",
                  "T.records:3: b begins at 3, inside the column before it\n"},
             Case{"table Shop size 6 { 0 int32 a 4 int32 b }",
                  "T.records:1: b ends at 8, behind the record of 6\n"},
             Case{"table Shop size 6 { 0 Pair a }", "T.records:1: nobody declares the part Pair\n"},
             Case{"table Shop size 6 { 0 Pair a }\npart Pair size 2 { 0 int16 a }",
                  "T.records:1: Pair is declared further down\n"},
             Case{"table Shop size 6 key b { 0 int32 a }", "T.records:1: tagShop_Client has no number b\n"},
             Case{"table Shop size 6 { 0 uint8 ab[3] count b }", "T.records:1: tagShop_Client has no number b\n"},
             Case{"table Shop size 6 { 0 int32 a }\ntable Mall Shop size 6 { 0 int32 a }",
                  "T.records:2: Table/Shop is declared twice\n"},
             Case{"table Shop size 6 { 0 int32 a since 2 }", "T.records:1: a: a column is always there\n"},
             Case{"table Shop size 6 keep a = 1 { 0 int32 a }", "T.records:1: expected \"!\", found \"=\"\n"},
         }) {
        EXPECT_EQ(written("a\n1\n", "", declarations), complaint) << declarations;
    }
}
