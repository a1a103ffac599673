#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/dialog/MapItemDialog.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/draw/Label.h"
#include "tests/towndialogs/TownWindows.h"

using namespace PelkoProtocol;

struct BuildingWindow : TownWindows {
    static const tagBuilding_Client* row(int id) { return config<BuildingConfigData>().getBuildingConfigByID(id); }
    void open(int building, ProduceState state, int left, uint64_t helper = 0) {
        map->showItemDialog(7, row(building), state, left, helper);
        run(0.4f);
    }
    bool isOpen() const { return map->getMapItemDialogUI()->isShowing(); }
    static bool shows(std::string_view text) { return engine::findText(text); }

    MapItemMgr* map = MapItemMgr::getInstance();
};

TEST_F(BuildingWindow, Looks) {
    open(mill, STATE_PRODUCING, 42);
    look("mill-producing");
    map->closeItemDialog();
    run(1);
    open(bakery, STATE_WANTS_SUPPLY, 0);
    look("bakery-waiting");
    map->closeItemDialog();
    run(1);
    open(bakery, STATE_BUILDING, 30);
    look("bakery-building");
    map->closeItemDialog();
    run(1);
    open(520001, STATE_FIELD_GROWING, 40);
    look("field");
    map->closeItemDialog();
    run(1);
    open(mill, STATE_PRODUCING, 30, 900);
    look("mill-helped");
    map->closeItemDialog();
    run(1);
    set({{BASEINFO_TYPE_LEVEL, 3}});
    open(bakery, STATE_WANTS_SUPPLY, 0);
    look("bakery-locked");
    set({{BASEINFO_TYPE_LEVEL, 30}});
    map->closeItemDialog();
    run(1);
    map->showItemHelpDialog(7, row(mill), 100, 50);
    run(0.4f);
    look("mill-help");
    map->closeItemDialog();
    run(1);
    map->showBatchOpDialog();
    run(0.4f);
    look("batch");
    DialogsManager::GetInstanse()->CloseAllDialog();
    run(1);
    map->showBuildUpgradeDialog();
    run(0.4f);
    look("mansion");
}
