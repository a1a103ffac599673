/*
 * Turns CSV sheets into table files with tablesgen and keeps them in a temporary folder at the
 * front of the search paths. Both public ways to write sheets end in the private write, which runs
 * the generator, copies the wanted results to Table and makes the engine look up its paths anew.
 */
#include "tests/support/TestTables.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <fstream>
#include <sstream>

#include "engine/device/Files.h"
#include "tests/support/Shell.h"

namespace fs = std::filesystem;

TestTables::TestTables(std::initializer_list<Sheet> sheets)
    : folder_(fs::temp_directory_path() / ("tables" + std::to_string(getpid()))) {
    fs::create_directories(folder_ / "Table");
    auto paths = engine::Files::get().searchPaths();
    paths.insert(paths.begin(), folder_.string() + "/");
    engine::Files::get().setSearchPaths(paths);
    if (sheets.size()) write(sheets);
}

TestTables::~TestTables() {
    auto paths = engine::Files::get().searchPaths();
    // Must equal the string that the constructor added, slash included. The other paths stay as
    // they are now, even if they changed meanwhile.
    std::erase(paths, folder_.string() + "/");
    engine::Files::get().setSearchPaths(paths);
    fs::remove_all(folder_);
}

void TestTables::write(std::initializer_list<Sheet> sheets) {
    write(sheets, "");
}

void TestTables::change(std::initializer_list<Sheet> sheets) {
    write(sheets, "resources/Table:");
}

void TestTables::write(std::initializer_list<Sheet> sheets, const std::string& below) {
    const fs::path own = folder_ / "sheets", all = folder_ / "all";
    fs::create_directories(own);
    for (const auto& [name, csv] : sheets) std::ofstream(own / (name + ".csv")) << csv;
    // For change the first argument becomes "resources/Table:$FOLDER/sheets", whose first part is
    // relative to $SOURCE, hence the cd.
    const auto run = runInShell(folder_, R"(cd "$SOURCE" && tablesgen ")" + below +
                                             R"($FOLDER/sheets" "$FOLDER/all" data/tables/*.records)");
    ASSERT_EQ(run.code, 0) << run.said;
    for (const auto& [name, csv] : sheets) {
        // Cut at the first dot: a sheet "Green.x" replaces Green.bin, and "Green" without a dot
        // stays whole.
        const std::string file = name.substr(0, name.find('.')) + ".bin";
        fs::copy_file(all / file, folder_ / "Table" / file, fs::copy_options::overwrite_existing);
    }
    // Otherwise the next write would feed these sheets to the generator again.
    fs::remove_all(own);
    engine::Files::get().forgetPaths();
}

void TestTables::writeFile(const std::string& name, const std::string& bytes) {
    std::ofstream(folder_ / "Table" / name, std::ios::binary) << bytes;
    engine::Files::get().forgetPaths();
}

std::string TestTables::bytes(const std::string& table) const {
    std::stringstream text;
    text << std::ifstream(folder_ / "Table" / (table + ".bin"), std::ios::binary).rdbuf();
    return text.str();
}
