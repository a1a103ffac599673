#include "tests/support/TestTables.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <fstream>
#include <sstream>

#include "engine/device/Files.h"

namespace fs = std::filesystem;

TestTables::TestTables() : folder_(fs::temp_directory_path() / ("tables" + std::to_string(getpid()))) {
    fs::create_directories(folder_ / "sheets");
    fs::create_directories(folder_ / "Table");
    auto paths = engine::Files::get().searchPaths();
    paths.insert(paths.begin(), folder_.string() + "/");
    engine::Files::get().setSearchPaths(paths);
}

TestTables::~TestTables() {
    auto paths = engine::Files::get().searchPaths();
    std::erase(paths, folder_.string() + "/");
    engine::Files::get().setSearchPaths(paths);
    fs::remove_all(folder_);
}

void TestTables::write(const std::string& sheet, const std::string& csv) {
    std::ofstream(folder_ / "sheets" / (sheet + ".csv")) << csv;
    if (sheet.find('.') != std::string::npos) return;
    const std::string command = "cd " SOURCE_DIR " && " BUILD_DIR "/tablesgen " + (folder_ / "sheets").string() +
                                " " + (folder_ / "all").string() + " data/tables/*.records";
    ASSERT_EQ(std::system(command.c_str()), 0) << csv;
    fs::rename(folder_ / "all" / (sheet + ".bin"), fileOf(sheet));
    engine::Files::get().forgetPaths();
}

void TestTables::writeBytes(const std::string& table, const std::string& bytes) {
    std::ofstream(fileOf(table), std::ios::binary) << bytes;
    engine::Files::get().forgetPaths();
}

std::string TestTables::bytes(const std::string& table) const {
    std::stringstream text;
    text << std::ifstream(fileOf(table), std::ios::binary).rdbuf();
    return text.str();
}

fs::path TestTables::fileOf(const std::string& table) const {
    return folder_ / "Table" / (table + ".bin");
}
