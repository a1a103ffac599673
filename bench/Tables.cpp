// Loading all tables at the size of a real game, which happens while the player waits: under 150 ms.
#include <benchmark/benchmark.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "data/ConfigMgr.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"

namespace {

// A table to be written as CSV. Each row is its number, which serves as the key, followed by the
// same cells. So the cells begin with a comma and fill one column fewer than the header names.
struct Sheet {
    const char* name;
    int rows;
    const char* columns;
    const char* cells;  // behind the key
};

// About 63,000 rows in all. A cell that holds a comma itself needs quotes, as the text of
// QuestDialog does, or it would be split in two.
constexpr Sheet sheets[] = {
    {"Description", 10000, "dwID,szText", ",A text of some length that a dialog shows to the player"},
    {"Errno", 2000, "dwValue,szMsg", ",That did not work because of something"},
    {"Building", 2000, "dwID,szName,szDesc,bMainClass,astInput.1.dwItemID",
     ",Bakery,Bread for the whole street,2,5"},
    {"BuildingResource", 8000, "dwResID,bDir,dwLevel,iOffsetX", ",1,1,-10"},
    {"BuildingUpgrade", 8000, "dwID,bLevel,iGold", ",3,500"},
    {"Shop", 2000, "iCommodityID,iMainClass,bOnSale,iPrice", ",3,1,500"},
    {"Material", 2000, "dwID,szName,szDesc", ",Flour,Milled with care"},
    {"Quest", 3000, "iID,szDesc,astNode.2.szNodeDesc", ",Build a bakery,A bakery"},
    {"QuestDialog", 5000, "iID,iQuestID,iOrder,szText", ",9,3,\"Good morning, Mayor!\""},
    {"Car", 300, "dwID,szName,bMaxLevel", ",Beetle,60"},
    {"SailUpgrade", 5000, "dwShipID,wLevel", ",3"},
    {"PlaneLevel", 1000, "dwKey,dwGoldRate", ",700"},
    {"DrawingsMap", 5000, "iDrawingID,iBuildingID", ",7"},
    {"MallItemResource", 3000, "dwItemID,dwLevel,dwDir", ",1,0"},
    {"MallShop", 1000, "dwCommodityID,bOnSale,dwItemID", ",1,640001"},
    {"City", 3000, "dwAreaID,szProvince,szCity", ",The coast,Gull Harbour"},
    {"Guide", 2000, "dwID,dwActionType", ",3"},
    {"Medal", 500, "dwID,szName,szGrade", ",Master baker,3"},
    {"NPC", 300, "dwID,szName,szDesc,szWords", ",Rosie,She bakes.,Good morning!"},
};

void writeTables(const std::filesystem::path& folder) {
    std::filesystem::create_directories(folder / "sheets");
    for (const Sheet& sheet : sheets) {
        // The stream closes at the end of each round, so all sheets are complete on the disk
        // before the generator reads them.
        std::ofstream file(folder / "sheets" / (std::string(sheet.name) + ".csv"));
        file << sheet.columns << '\n';
        // Row 7 of Car becomes "7,Beetle,60". Keys start at 1 and no key comes twice in a table.
        for (int i = 1; i <= sheet.rows; ++i) file << i << sheet.cells << '\n';
    }
    // Not in the command: the folders' names may hold blanks and quotes.
    setenv("SOURCE", SOURCE_DIR, 1);
    setenv("BUILD", BUILD_DIR, 1);
    setenv("FOLDER", folder.c_str(), 1);
    // The pattern *.records stands outside the quotes, or the shell wouldn't expand it. Without
    // the generated tables there is nothing to measure, so a failure ends the program.
    if (std::system(R"(cd "$FOLDER" && "$BUILD/tablesgen" sheets Table "$SOURCE"/data/tables/*.records)"))
        std::abort();
}

void loadAllTables(benchmark::State& state) {
    const std::filesystem::path folder = BUILD_DIR "/tables-benchmark";
    // The tables are made before the loop, so neither writing nor generating them is in the
    // measured time.
    writeTables(folder);
    engine::Files::get().setSearchPaths({folder.string()});
    // This listener drops what is logged, so that printing doesn't count as loading.
    engine::setLogListener([](engine::LogKind, std::string_view) {});
    for (auto _ : state) {
        // LoadConfig answers zero when it succeeds. Any other result marks the run as failed, so
        // that the time of a broken load isn't taken for a good one.
        if (ConfigMgr::GetInstance()->LoadConfig()) state.SkipWithError("a table does not load");
    }
    engine::setLogListener(nullptr);
    std::filesystem::remove_all(folder);
}
BENCHMARK(loadAllTables)->Unit(benchmark::kMillisecond);

}  // namespace
