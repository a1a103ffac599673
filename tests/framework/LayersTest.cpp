#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <vector>

#include "Folders.h"

namespace fs = std::filesystem;

namespace {

// What the files of a place may include: the headers whose path begins with one of these, or ends with it.
using Places = std::map<std::string, std::vector<std::string_view>>;

// Each folder may include itself and what lies below it. Of the features, rules and server know what travels, and
// the grids of the maps.
const Places layers{
    {"engine/", {}},
    {"protocol/", {"engine/"}},
    {"connection/", {"protocol/"}},
    {"net/", {"connection/", "data/", "engine/", "protocol/"}},
    {"data/", {"connection/", "engine/", "net/", "protocol/"}},
    {"rules/", {"data/", "engine/", "protocol/", ".records.h", "/MallMapData.h"}},
    {"server/",
     {"connection/", "data/", "engine/", "protocol/", "rules/", ".records.h", "/MapData.h", "/MallMapData.h",
      "/MallPathFindingMgr.h"}},
    {"Classes/", {"connection/", "data/", "engine/", "idstorage/", "net/", "platform/", "protocol/", "rules/"}},
    // Messages, tips and the sign that the player has to wait are windows, but any code may show them.
    {"Classes/framework/",
     {"data/", "engine/", "net/", "protocol/", "Classes/funcmodules/MessageBoxModule/",
      "Classes/funcmodules/ProgressModule/", "Classes/funcmodules/TipModule/"}},
};

const std::vector<std::string_view> maps{"Classes/funcmodules/MapModule/", "Classes/funcmodules/MapItemModule/",
                                         "Classes/innergame/mall/MapModule/"};

const Places exceptions{
    // They compare what the game shows with what the server keeps.
    {"server/Comparison.cpp", {"Classes/"}},
    {"server/Possessions.cpp", {"Classes/"}},
    // It joins the server to a desktop's game.
    {"server/Partner.cpp", {"/MessageBoxMgr.h", "platform/"}},

    // The roof: it starts the features and changes the scenes.
    {"Classes/framework/app/", {"Classes/", "idstorage/", "platform/"}},
    {"Classes/framework/scene/", {"Classes/", "platform/"}},
    {"Classes/framework/ResourceManager/ResourceVersionManager.cpp", {"Classes/", "connection/", "platform/"}},

    {"Classes/framework/layer/", maps},
    {"Classes/framework/touchstate/", maps},
    {"Classes/framework/Requests.cpp", {"/MallDataMgr.h"}},         // in which mall the player asks
    {"Classes/framework/UIComponent/UIUtil.cpp", {"/PlaneMgr.h"}},  // whether he may see the button of the tours
    // How many of an item he has, and what he looks like in an outfit.
    {"Classes/framework/util/", {"/BagMgr.h", "/HeadMgr.h", "/IDStorageMgr.h", "/StorageMgr.h"}},
};

bool holds(const std::vector<std::string_view>& headers, const std::string& header) {
    return std::ranges::any_of(
        headers, [&](std::string_view part) { return header.starts_with(part) || header.ends_with(part); });
}

bool isExcepted(const std::string& file, const std::string& header) {
    return std::ranges::any_of(exceptions, [&](const auto& exception) {
        return file.starts_with(exception.first) && holds(exception.second, header);
    });
}

}  // namespace

TEST(Layers, KnowOnlyWhatLiesBelow) {
    constexpr std::string_view include = "#include \"";
    const fs::path root = SOURCE_DIR;
    for (const auto& [folder, below] : layers) {
        for (const auto& entry : fs::recursive_directory_iterator(root / folder)) {
            const std::string file = fs::relative(entry.path(), root).string();
            std::ifstream code(entry.path());
            for (std::string line; std::getline(code, line);) {
                if (!line.starts_with(include)) continue;
                const std::string header = line.substr(include.size(), line.rfind('"') - include.size());
                const bool isKnown =
                    header.starts_with(folder) || holds(below, header) || isExcepted(file, header);
                EXPECT_TRUE(isKnown) << file << ": " << line;
            }
        }
    }
}
