/*
 * Runs recordsgen on two small declaration files and compares the first line it says with the
 * expected complaint. complaint() writes both files to a temporary folder, starts the tool there
 * and removes the folder again. An empty complaint means that the declarations are accepted.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "tests/support/Shell.h"

namespace {

// What the generator says to these two files, its first line.
std::string complaint(const std::string& first, const std::string& second) {
    // The process number keeps test runs side by side out of each other's folder.
    const auto folder = std::filesystem::temp_directory_path() / ("records" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    // The stream is a temporary, so the file is closed and complete at the end of the line.
    std::ofstream(folder / "A.records") << first;
    std::ofstream(folder / "B.records") << second;
    const auto run = runInShell(folder, "recordsgen out A.records B.records");
    std::filesystem::remove_all(folder);
    // The tool must speak exactly when it fails.
    EXPECT_EQ(run.code == 0, run.said.empty());
    // Keeps the line break. Without one, npos + 1 is 0 and the result is empty.
    return run.said.substr(0, run.said.find('\n') + 1);
}

}  // namespace

// A slip in a declaration stops the build with its place, instead of giving a record that reads wrongly.
TEST(Generator, NamesMistakes) {
    struct Case {
        const char* first;
        const char* second;
        const char* complaint;
    };
    // Messages need this union to join, so the cases about them take it as their first file.
    const char* body = "union CSMSGBODY select wMsgID { } record X { uint8 b }";
    for (const auto& [first, second, expected] : {
             Case{"record X { uint8 bN uint8 ab[3] count bN }", "record Y { X st }", ""},
             Case{"record X {\n Y st }", "", "A.records:2: nobody declares Y\n"},
             Case{"record X { uint8 b }", "record X { uint8 b }",
                  "B.records:1: PelkoProtocol::X is declared twice\n"},
             Case{"record X { uint8 ab[3] count bN uint8 bN }", "", "A.records:1: no bN stands before ab\n"},
             Case{"record X { uint8 bN since 2 uint8 ab[3] count bN }", "",
                  "A.records:1: ab is older than its bN\n"},
             Case{"record X { Y st } record Y { X st }", "", "A.records:1: X would hold itself\n"},
             Case{"record X {\n Y st }\nrecord Y { uint8 b }", "", "A.records:2: Y is declared further down\n"},
             Case{"record X { Y st } record V { uint8 b }", "record Y { uint8 b } record W { V st }",
                  "A.records:0: uses B.records, which uses it in turn\n"},
             Case{body, "record Z { uint8 b } record W { uint8 b }\nmessage 5 X message 5 Z message 7 W",
                  "B.records:2: message 5 is taken by X; 8 is free\n"},
             Case{body, "message 5 X message 6 X", "B.records:1: X is the body of another message too\n"},
             Case{body, "message 5 uint8", "B.records:1: the body of a message is a record\n"},
             Case{body, "record Z since 7 { uint8 b } message 5 Z since 6",
                  "B.records:1: message 5 is older than its Z\n"},
             Case{"record X { uint8 ab[n] }", "", "A.records:1: expected a capacity, found \"n\"\n"},
             Case{"record X { uint8 b", "", "A.records:1: expected a type, found \"end of file\"\n"},
         }) {
        EXPECT_EQ(complaint(first, second), expected) << first << " / " << second;
    }
}
