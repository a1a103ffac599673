#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <set>

#include "Folders.h"

namespace fs = std::filesystem;

// Which folders each may include besides itself: none of them knows the game's features or the server.
TEST(Layers, KnowOnlyWhatLiesBelow) {
    const std::map<std::string, std::set<std::string>> layers{
        {"engine", {}},
        {"protocol", {"engine"}},
        {"connection", {"protocol"}},
        {"net", {"connection", "data", "engine", "protocol"}},
        {"data", {"connection", "engine", "net", "protocol"}},
    };
    constexpr std::string_view include = "#include \"";
    for (const auto& [folder, below] : layers) {
        for (const auto& file : fs::recursive_directory_iterator(SOURCE_DIR "/" + folder)) {
            std::ifstream code(file.path());
            for (std::string line; std::getline(code, line);) {
                if (!line.starts_with(include)) continue;
                const std::string other = line.substr(include.size(), line.find('/') - include.size());
                EXPECT_TRUE(other == folder || below.contains(other)) << file.path().string() << ": " << line;
            }
        }
    }
}
